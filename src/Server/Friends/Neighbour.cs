namespace Harborside.Server;

/// <summary>A friend whom the server simulates. All players have the same neighbours, but each has friendships and gifts of their own with them.</summary>
/// <param name="Portrait">The number of the avatar picture.</param>
/// <param name="LevelsBehind">
/// If set, the neighbour levels up with each player, this many levels behind, and gets a larger town. Otherwise the level is fixed.
/// </param>
public sealed record Neighbour(string Id, string Name, int Portrait, int Level, int? LevelsBehind = null)
{
    // At these levels, neighbours who level up with the player get a larger town. The names of the town files contain them.
    private static readonly int[] Growth = [30, 12];

    /// <summary>Is a friend of every player from the beginning.</summary>
    public static readonly Neighbour Wilma = new("neighbour-wilma", "Wilma Oats", 27, 4, LevelsBehind: 0);

    /// <summary>Sends every new player a friend request.</summary>
    public static readonly Neighbour Harg = new("neighbour-harg", "Honest Harg", 24, 12);

    public static readonly IReadOnlyList<Neighbour> All =
    [
        Wilma,
        new("neighbour-theo", "Theo Crumb", 2, 3, LevelsBehind: 1),
        new("neighbour-salome", "Salome Plait", 22, 5, LevelsBehind: 2),
        Harg,
        new("neighbour-oswin", "Captain Oswin", 12, 16),
        new("neighbour-bram", "Bram Hydrant", 23, 22) { Emergencies = """["CatchingCrooks","TrafficTurmoil"]""" },
        new("neighbour-gus", "Gus Ladle", 7, 28),
        new("neighbour-fuse", "Professor Fuse", 29, 38),
        new("neighbour-kaya", "Kaya Updraft", 33, 47),
        new("neighbour-lotte", "Lotte Lastly", 9, 60),
    ];

    public static Neighbour? Find(string id) => All.FirstOrDefault(neighbour => neighbour.Id == id);

    /// <summary>The emergencies that their town can have, as a JSON list. A town full of fire stations has no fires.</summary>
    public string Emergencies { get; private init; } = """["BurningBuildings","CatchingCrooks","TrafficTurmoil"]""";

    /// <summary>Whether the neighbour levels up with the player.</summary>
    public bool LevelsUpWithPlayer => LevelsBehind != null;

    public int GetLevel(int playerLevel) => Math.Max(Level, playerLevel - LevelsBehind ?? 0);

    /// <summary>The name of the file with the neighbour's town at this level, without its extension.</summary>
    public string GetTownFile(int level) => FindGrowth(level) is > 0 and var since ? $"{Id}-{since}" : Id;

    public TavrinGameProfile ToProfile(int playerLevel) => new()
    {
        UserId = Id,
        DisplayName = Name,
        PlayerLevel = GetLevel(playerLevel),
        CustomProfileData = Describe(Portrait, Portrait, Emergencies),
    };

    /// <summary>The profile data that the game needs of each simulated player.</summary>
    internal static Dictionary<string, string> Describe(int portrait, int background, string trouble) => new()
    {
        ["AvatarPortrait"] = $"{portrait}",
        ["AvatarBackground"] = $"{background % 5}",
        ["VisitingIslandFlags"] = trouble,
    };

    private int FindGrowth(int level) => LevelsUpWithPlayer ? Growth.FirstOrDefault(since => level >= since) : 0;
}
