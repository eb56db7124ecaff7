namespace Harborside.Protocol;

/// <summary>A friend whom the server inside the game simulates, for players who play alone.</summary>
/// <param name="Portrait">The number of the avatar picture.</param>
/// <param name="LevelsBehind">
/// If set, the neighbour levels up with the player, this many levels behind, and gets a larger town. Otherwise the level is fixed.
/// </param>
public sealed record Neighbour(string Id, string Name, int Portrait, int Level, int? LevelsBehind = null)
{
    /// <summary>Is a friend from the beginning.</summary>
    public static readonly Neighbour Wilma = new("neighbour-wilma", "Wilma Oats", 27, 4, LevelsBehind: 0);

    /// <summary>Sends a friend request at the beginning.</summary>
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
}
