namespace Harborside.Server;

/// <summary>
/// Somebody who lives on the server and answers as neighbours do. Everybody meets the same ones; what they did for him is a matter between
/// him and them.
/// </summary>
/// <param name="Portrait">The number of his picture.</param>
/// <param name="Behind">So many levels he stays behind the player who asks, while his town grows. Others don't rise.</param>
public sealed record Neighbour(string Id, string Name, int Portrait, int Level, int? Behind = null)
{
    // The levels from which a town that grows is larger.
    private static readonly int[] Growth = [30, 12];

    /// <summary>Is a friend from the first day on.</summary>
    public static readonly Neighbour Wilma = new("neighbour-wilma", "Wilma Oats", 27, 4, Behind: 0);

    /// <summary>Has asked to be one.</summary>
    public static readonly Neighbour Harg = new("neighbour-harg", "Honest Harg", 24, 12);

    public static readonly IReadOnlyList<Neighbour> All =
    [
        Wilma,
        new("neighbour-theo", "Theo Crumb", 2, 3, Behind: 1),
        new("neighbour-salome", "Salome Plait", 22, 5, Behind: 2),
        Harg,
        new("neighbour-oswin", "Captain Oswin", 12, 16),
        new("neighbour-bram", "Bram Hydrant", 23, 22) { Trouble = """["CatchingCrooks","TrafficTurmoil"]""" },
        new("neighbour-gus", "Gus Ladle", 7, 28),
        new("neighbour-fuse", "Professor Fuse", 29, 38),
        new("neighbour-kaya", "Kaya Updraft", 33, 47),
        new("neighbour-lotte", "Lotte Lastly", 9, 60),
    ];

    public static Neighbour? Find(string id) => All.FirstOrDefault(neighbour => neighbour.Id == id);

    /// <summary>With what he may need help, as a list in JSON. Only who has nine fire stations has no fires.</summary>
    public string Trouble { get; private init; } = """["BurningBuildings","CatchingCrooks","TrafficTurmoil"]""";

    public bool KeepsUp => Behind != null;

    public int GetLevel(int playerLevel) => Math.Max(Level, playerLevel - Behind ?? 0);

    /// <summary>The name of his town, as it is when he has come so far.</summary>
    public string GetTown(int level) => FindGrowth(level) is > 0 and var since ? $"{Id}-{since}" : Id;

    public TavrinGameProfile ToProfile(int playerLevel) => new()
    {
        UserId = Id,
        DisplayName = Name,
        PlayerLevel = GetLevel(playerLevel),
        CustomProfileData = Describe(Portrait, Portrait, Trouble),
    };

    /// <summary>What all who live here tell of themselves.</summary>
    internal static Dictionary<string, string> Describe(int portrait, int background, string trouble) => new()
    {
        ["AvatarPortrait"] = $"{portrait}",
        ["AvatarBackground"] = $"{background % 5}",
        ["VisitingIslandFlags"] = trouble,
    };

    private int FindGrowth(int level) => KeepsUp ? Growth.FirstOrDefault(since => level >= since) : 0;
}
