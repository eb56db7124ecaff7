using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Backend;

/// <summary>What a postcard shows of a saved town. It is read from the save without creating a game.</summary>
internal sealed record SavedTown(int Level, DateTime SaveTime, int Islands, long People, IslandId LargestIsland, IReadOnlyList<SavedObject> Objects)
{
    /// <summary>Reads the cloud root of a save. This can be slow, so call it on a worker thread.</summary>
    public static SavedTown Read(StorageDictionary root, int level, DateTime saveTime)
    {
        var manager = root.GetStorageDict(StorageController.GameRootKey).GetStorageDict("IslandsManager");
        var islands = Enum.GetValues<IslandId>()
            .Where(id => manager.Contains($"{id}"))
            .Select(id => (Id: id, Node: manager.GetStorageDict($"{id}")))
            .Where(island => island.Node.Get("LockState", 0) == (int)IslandLockState.Unlocked)
            .Select(island => (island.Id, People: GetPeople(island.Node), island.Node))
            .OrderByDescending(island => island.People)
            .ToList();
        return islands is [var largest, ..]
            ? new SavedTown(level, saveTime, islands.Count, islands.Sum(island => island.People), largest.Id, [.. SavedObject.ReadAll(largest.Node)])
            : new SavedTown(level, saveTime, 0, 0, default, []);
    }

    private static long GetPeople(StorageDictionary island) =>
        island.GetStorageDict("IslandState").InternalDictionary.GetValueOrDefault("Population") switch
        {
            int people => people,
            long people => people,
            _ => 0,
        };
}

/// <summary>A building, road or other object of a saved town.</summary>
/// <param name="Picture">The name of the object's picture.</param>
internal sealed record SavedObject(string Picture, GridIndex Index, bool IsFlipped)
{
    private const string Road = "road";
    private const string RoadPicture = "road-street";

    public bool IsRoad => Picture.StartsWith(RoadPicture, StringComparison.Ordinal);

    /// <summary>Reads the objects of an island in the order in which they are drawn: first the roads, then all others from back to front.</summary>
    public static IEnumerable<SavedObject> ReadAll(StorageDictionary island)
    {
        var entries = island.GetStorageDict("IsometricGrid").InternalDictionary.Values.OfType<Dictionary<string, object?>>()
            .Select(entry => new StorageDictionary(entry))
            .Select(entry => (Name: entry.Get("ViewAssetName", ""), Index: entry.GetGridIndex("Index"), IsFlipped: entry.Get("Mirrored", false)))
            .ToList();
        var roads = entries.Where(entry => entry.Name == Road).Select(entry => entry.Index).ToHashSet();
        return entries
            .Select(entry => new SavedObject(entry.Name == Road ? GetRoadPicture(entry.Index, roads) : entry.Name, entry.Index, entry.IsFlipped))
            .OrderBy(thing => thing.IsRoad ? 0 : 1).ThenBy(thing => thing.Index.U + thing.Index.V);
    }

    private static string GetRoadPicture(GridIndex at, HashSet<GridIndex> roads) => string.Concat(
        RoadPicture,
        roads.Contains(new GridIndex(at.U - 1, at.V)) ? "-nw" : "",
        roads.Contains(new GridIndex(at.U, at.V - 1)) ? "-ne" : "",
        roads.Contains(new GridIndex(at.U, at.V + 1)) ? "-sw" : "",
        roads.Contains(new GridIndex(at.U + 1, at.V)) ? "-se" : "");
}
