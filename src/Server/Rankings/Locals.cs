namespace Harborside.Server;

/// <summary>The neighbours and two hundred others who were there before, so that nobody climbs an empty ladder.</summary>
internal static class Locals
{
    private const int Count = 200;

    private static readonly string[] FirstNames =
    [
        "Ada", "Bo", "Cleo", "Dario", "Edda", "Finn", "Greta", "Hugo", "Ines", "Jasper", "Kiki", "Lorenz", "Mina", "Nils", "Odette", "Pip", "Quentin",
        "Rosa", "Silas", "Tilda",
    ];

    private static readonly string[] LastNames =
        ["Anchor", "Barnacle", "Crumpet", "Dinghy", "Ebb", "Fogg", "Gull", "Herring", "Inkwell", "Jetty"];

    /// <summary>The best first.</summary>
    public static readonly IReadOnlyList<SimpleLeaderboardsEntry> All =
    [
        .. Neighbour.All.Select(neighbour => Create(neighbour.Id, neighbour.Name, neighbour.Level))
            .Concat(Enumerable.Range(0, Count).Select(number => Create(
                $"local-{number}", $"{FirstNames[number % FirstNames.Length]} {LastNames[number / FirstNames.Length]}", GetLevel(number))))
            .OrderByDescending(entry => entry.TotalScore),
    ];

    public static TavrinGameProfile? FindProfile(string user)
    {
        if (!user.StartsWith("local-") || All.FirstOrDefault(entry => entry.UserId == user) is not { } local)
            return null;
        var number = int.Parse(user["local-".Length..]);
        return new TavrinGameProfile
        {
            UserId = user,
            DisplayName = local.DisplayName,
            PlayerLevel = local.XPLevel,
            CustomProfileData = new Dictionary<string, string> { ["AvatarPortrait"] = $"{1 + (number * 7 % 36)}", ["AvatarBackground"] = $"{number % 5}" },
        };
    }

    /// <summary>Neighbours live in their own towns, and all others with the one who is about as far as they are.</summary>
    public static Neighbour? FindHost(string user) => Neighbour.Find(user)
        ?? (All.FirstOrDefault(entry => entry.UserId == user) is { } local
            ? Neighbour.All.MinBy(neighbour => Math.Abs(neighbour.Level - local.XPLevel))
            : null);

    // Most have just begun, few have seen everything.
    private static int GetLevel(int number) => 2 + (int)(68 * Math.Pow(number / (double)Count, 2.2));

    private static SimpleLeaderboardsEntry Create(string id, string name, int level)
    {
        var (gold, silver, bronze) = (Math.Max(0, (level - 8) / 3), Math.Max(0, (level - 8) * 2 / 3), level * level * 3 / 2);
        return new SimpleLeaderboardsEntry
        {
            UserId = id,
            DisplayName = name,
            XPLevel = level,
            PrimaryScore = gold,
            SecondaryScore = silver,
            TertiaryScore = bronze,
            TotalScore = LeaderboardsUtils.CalcTotalScore(gold, silver, bronze),
        };
    }
}
