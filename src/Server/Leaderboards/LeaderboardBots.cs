namespace Harborside.Server;

/// <summary>
/// The simulated players in the leaderboard: two hundred bots, so that it is never empty, and the neighbours. Neighbours who level up with
/// the player have a score near that of the player who requests the leaderboard.
/// </summary>
internal static class LeaderboardBots
{
    private const int Count = 200;

    // The highest level of the game.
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

    private static readonly IReadOnlyList<SimpleLeaderboardsEntry> WithFixedLevel =
    [
        .. Neighbour.All.Where(neighbour => !neighbour.LevelsUpWithPlayer).Select(neighbour => Create(neighbour, neighbour.Level)),
        .. Enumerable.Range(0, Count).Select(number => Create($"local-{number}", GetName(number), GetLevel(number), number)),
    ];

    /// <summary>All simulated players, in descending order of their scores.</summary>
    /// <param name="playerLevel">The level of the player who requests the leaderboard.</param>
    public static List<SimpleLeaderboardsEntry> Rank(int playerLevel) =>
    [
        .. Neighbour.All.Where(neighbour => neighbour.LevelsUpWithPlayer).Select(neighbour => Create(neighbour, neighbour.GetLevel(playerLevel)))
            .Concat(WithFixedLevel).OrderByDescending(entry => entry.TotalScore),
    ];

    /// <summary>The profile of a simulated player; null for all others.</summary>
    /// <param name="playerLevel">The level of the player who requests the profile.</param>
    public static TavrinGameProfile? FindProfile(string user, int playerLevel)
    {
        if (Neighbour.Find(user) is { } neighbour)
            return Describe(user, neighbour.Name, neighbour.GetLevel(playerLevel), neighbour.Portrait, neighbour.Portrait, neighbour.Emergencies);
        if (WithFixedLevel.FirstOrDefault(entry => entry.UserId == user) is not { } bot)
            return null;
        var number = GetNumber(user);
        return Describe(user, bot.DisplayName, bot.XPLevel, 1 + (number * 7 % 36), number, FindTownOwner(user)!.Emergencies);
    }

    /// <summary>Whether the id belongs to a neighbour or to another simulated player from the leaderboards, and not to an account.</summary>
    public static bool IsSimulated(string user) => FindTownOwner(user) != null;

    /// <summary>
    /// The neighbour whose town is shown when this simulated player is visited. Neighbours have their own. Bots use that of a neighbour who
    /// levels up with the player, or of the neighbour whose level is nearest to theirs. Returns null for all other players.
    /// </summary>
    public static Neighbour? FindTownOwner(string user)
    {
        if (Neighbour.Find(user) is { } neighbour)
            return neighbour;
        if (WithFixedLevel.FirstOrDefault(entry => entry.UserId == user) is not { } bot)
            return null;
        Neighbour[] owners =
            [.. Neighbour.All.Where(owner => owner.LevelsUpWithPlayer), Neighbour.All.Where(owner => !owner.LevelsUpWithPlayer)
                .MinBy(owner => Math.Abs(owner.Level - bot.XPLevel))!];
        return owners[GetNumber(user) % owners.Length];
    }

    private static TavrinGameProfile Describe(string user, string name, int level, int portrait, int background, string emergencies) => new()
    {
        UserId = user,
        DisplayName = name,
        PlayerLevel = level,
        CustomProfileData = new Dictionary<string, string>
        {
            ["AvatarPortrait"] = $"{portrait}",
            ["AvatarBackground"] = $"{background % 5}",
            ["VisitingIslandFlags"] = emergencies,
            [VisitingGameProfileData.DataVersionKey] = "0",
        },
    };

    private static int GetNumber(string user) => int.Parse(user["local-".Length..]);

    // The factors mix the names. All pairs are different, because they only repeat after 200 bots.
    private static string GetName(int number) => $"{FirstNames[number * 17 % FirstNames.Length]} {LastNames[number * 11 % LastNames.Length]}";

    // Most bots have a low level, and few a high one.
    private static double GetLevel(int number) => 2 + ((HighestLevel - 2) * Math.Pow(number / (double)(Count - 1), 2.2));

    private static SimpleLeaderboardsEntry Create(Neighbour neighbour, int level) => Create(neighbour.Id, neighbour.Name, level, neighbour.Portrait);

    /// <param name="level">The level, with the progress towards the next one as its fraction.</param>
    /// <param name="variation">A number that makes the scores of players with the same level differ.</param>
    private static SimpleLeaderboardsEntry Create(string id, string name, double level, int variation)
    {
        var factor = 0.8 + (variation * 37 % 41 / 100.0);

        // Players have no fully upgraded buildings at the first levels.
        var upgradeLevels = Math.Max(0, level - 4);
        var (upgradedKinds, upgradedBuildings, employees) = (
            (int)(upgradeLevels * factor), (int)(upgradeLevels * upgradeLevels * factor / 5), (int)(level * level * factor * 2.4) + (variation % 7));
        return new SimpleLeaderboardsEntry
        {
            UserId = id,
            DisplayName = name,
            XPLevel = (int)level,
            PrimaryScore = upgradedKinds,
            SecondaryScore = upgradedBuildings,
            TertiaryScore = employees,
            TotalScore = LeaderboardsUtils.CalcTotalScore(upgradedKinds, upgradedBuildings, employees),
        };
    }
}
