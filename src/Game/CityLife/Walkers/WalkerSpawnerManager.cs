using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Keeps the number of people, cars and boats in proportion to the roads of an island.</summary>
public sealed class WalkerSpawnerManager
{
    /// <summary>The share of walkers that are replaced by others when the player returns.</summary>
    public const float RefreshAgentRatio = 0.33f;

    private readonly IReadOnlyList<WalkerSpawner> _walkerSpawners;

    public WalkerSpawnerManager(Timing timing, WalkerManager walkerManager, RoadAgentManager roadAgentManager, BaseIsland island)
    {
        _walkerSpawners =
        [
            .. RoadToRoadAgentRatio.Select(kind => new WalkerSpawner(kind.Type, kind.Ratio, timing, walkerManager, roadAgentManager, island)),
        ];
        island.RoadsChangedEvent += () => SpawnRoadAgents(refresh: false);
        walkerManager.WalkerAvailableEvent += kind => GetSpawner(kind).TrySpawnWalker(kind);
        walkerManager.WalkerUnavailableEvent += kind => GetSpawner(kind).DespawnWalker(kind);
    }

    /// <summary>The number of walkers per road tile.</summary>
    public static IReadOnlyList<(WalkerType Type, float Ratio)> RoadToRoadAgentRatio { get; } =
        [(WalkerType.Car, 1 / 7f), (WalkerType.Pedestrian, 1 / 3f), (WalkerType.Boat, 0.08f)];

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
