namespace Harborside.Server;

/// <summary>
/// Two hundred who were there before, so that nobody climbs an empty ladder, and the neighbours. Those who keep up with every player stand
/// where he sees them: a little beside him.
/// </summary>
internal static class LeaderboardBots
{
    private const int Count = 200;

    // Nobody gets further in this game.
    private const int HighestLevel = 60;

    private static readonly string[] FirstNames =
    [
        "Ada", "Bo", "Cleo", "Dario", "Edda", "Finn", "Greta", "Hugo", "Ines", "Jasper", "Kiki", "Lorenz", "Mina", "Nils", "Odette", "Pip", "Quentin",
        "Rosa", "Silas", "Tilda", "Ulla", "Viggo", "Wanda", "Xaver", "Yara", "Zeno", "Alma", "Benno", "Carla", "Dunja", "Emil", "Frida", "Gero", "Hilma",
        "Ivo", "Juna", "Klaus", "Leni", "Moritz", "Nora",
    ];

    private static readonly string[] LastNames =
    [
        "Anchor", "Barnacle", "Crumpet", "Dinghy", "Ebb", "Fogg", "Gull", "Herring", "Inkwell", "Jetty", "Kipper", "Lantern", "Marsh", "Nettle", "Oakum",
        "Pebble", "Quill", "Reed", "Sandbank", "Thimble", "Underhill", "Vane", "Wicker", "Yarrow", "Zander",
    ];

    private static readonly IReadOnlyList<SimpleLeaderboardsEntry> Settled =
    [
        .. Neighbour.All.Where(neighbour => !neighbour.KeepsUp).Select(neighbour => Create(neighbour, neighbour.Level)),
        .. Enumerable.Range(0, Count).Select(number => Create($"local-{number}", GetName(number), GetLevel(number), number)),
    ];

    /// <summary>All of them as a player sees them, the best first.</summary>
    /// <param name="playerLevel">How far he is.</param>
    public static List<SimpleLeaderboardsEntry> Rank(int playerLevel) =>
    [
        .. Neighbour.All.Where(neighbour => neighbour.KeepsUp).Select(neighbour => Create(neighbour, neighbour.GetLevel(playerLevel)))
            .Concat(Settled).OrderByDescending(entry => entry.TotalScore),
    ];

    public static TavrinGameProfile? FindProfile(string user)
    {
        if (!user.StartsWith("local-") || Settled.FirstOrDefault(entry => entry.UserId == user) is not { } local)
            return null;
        var number = GetNumber(user);
        return new TavrinGameProfile
        {
            UserId = user,
            DisplayName = local.DisplayName,
            PlayerLevel = local.XPLevel,
            CustomProfileData = Neighbour.Describe(1 + (number * 7 % 36), number, FindHost(user)!.Trouble),
        };
    }

    /// <summary>
    /// In whose town somebody lives: neighbours in their own, all others with one whose town has grown like theirs, or with the one who is about as
    /// far as they are.
    /// </summary>
    public static Neighbour? FindHost(string user)
    {
        if (Neighbour.Find(user) is { } neighbour)
            return neighbour;
        if (Settled.FirstOrDefault(entry => entry.UserId == user) is not { } local)
            return null;
        Neighbour[] hosts =
            [.. Neighbour.All.Where(host => host.KeepsUp), Neighbour.All.Where(host => !host.KeepsUp).MinBy(host => Math.Abs(host.Level - local.XPLevel))!];
        return hosts[GetNumber(user) % hosts.Length];
    }

    private static int GetNumber(string user) => int.Parse(user["local-".Length..]);

    // Mixed, and no two have the same: there are as many pairs as people.
    private static string GetName(int number) => $"{FirstNames[number * 17 % FirstNames.Length]} {LastNames[number * 11 % LastNames.Length]}";

    // Most have just begun, few have seen everything.
    private static double GetLevel(int number) => 2 + ((HighestLevel - 2) * Math.Pow(number / (double)(Count - 1), 2.2));

    private static SimpleLeaderboardsEntry Create(Neighbour neighbour, int level) => Create(neighbour.Id, neighbour.Name, level, neighbour.Portrait);

    /// <param name="level">With what is missing to the next one.</param>
    /// <param name="taste">Some build homes and some build shops, so two of the same level don't have the same.</param>
    private static SimpleLeaderboardsEntry Create(string id, string name, double level, int taste)
    {
        var diligence = 0.8 + (taste * 37 % 41 / 100.0);

        // Nobody has a grown building in the first levels.
        var grown = Math.Max(0, level - 4);
        var (gold, silver, bronze) = (
            (int)(grown * diligence), (int)(grown * grown * diligence / 5), (int)(level * level * diligence * 2.4) + (taste % 7));
        return new SimpleLeaderboardsEntry
        {
            UserId = id,
            DisplayName = name,
            XPLevel = (int)level,
            PrimaryScore = gold,
            SecondaryScore = silver,
            TertiaryScore = bronze,
            TotalScore = LeaderboardsUtils.CalcTotalScore(gold, silver, bronze),
        };
    }
}
