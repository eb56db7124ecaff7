using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Keeps the number of people, cars and boats in proportion to the roads of an island.</summary>
public sealed class WalkerSpawnerManager
{
    private readonly IReadOnlyList<WalkerSpawner> _walkerSpawners;

    public WalkerSpawnerManager(Timing timing, WalkerManager walkerManager, RoadAgentManager roadAgentManager, BaseIsland island)
    {
        _walkerSpawners =
        [
            CreateSpawner(WalkerType.Car, 1 / 7f),
            CreateSpawner(WalkerType.Pedestrian, 1 / 3f),
            CreateSpawner(WalkerType.Boat, 0.08f),
        ];
        island.RoadsChangedEvent += () => SpawnRoadAgents(refresh: false);
        walkerManager.WalkerAvailableEvent += kind => GetSpawner(kind).TrySpawnWalker(kind);
        walkerManager.WalkerUnavailableEvent += kind => GetSpawner(kind).DespawnWalkers(kind);

        WalkerSpawner CreateSpawner(WalkerType walkerType, float walkersPerTile) =>
            new(walkerType, walkersPerTile, timing, walkerManager, roadAgentManager, island);
    }

    /// <summary>Cars first, then people and boats.</summary>
    public IEnumerable<Walker> AllActiveRoadAgents => _walkerSpawners.SelectMany(spawner => spawner.ActiveWalkers);

    /// <param name="refresh">Whether some of the walkers are replaced by others.</param>
    public void SpawnRoadAgents(bool refresh)
    {
        foreach (var spawner in _walkerSpawners)
            spawner.SpawnRoadAgents(refresh);
    }

    public Walker? FindWalker(Func<Walker, bool> predicate) => AllActiveRoadAgents.FirstOrDefault(predicate);

    public IReadOnlyList<Walker> FindWalkers(Func<Walker, bool> predicate) => [.. AllActiveRoadAgents.Where(predicate)];

    private WalkerSpawner GetSpawner(WalkerProperties kind) => _walkerSpawners.First(spawner => spawner.WalkerType == kind.WalkerType)!;
}
