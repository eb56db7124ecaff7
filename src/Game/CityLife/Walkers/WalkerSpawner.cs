using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Keeps as many walkers of one type on an island as its roads can take.</summary>
/// <param name="walkersPerTile">How many come on each tile of road.</param>
internal sealed class WalkerSpawner(
    WalkerType walkerType, float walkersPerTile, Timing timing, WalkerManager walkerManager, RoadAgentManager roadAgentManager,
    BaseIsland island)
{
    // The share of walkers that make room for new faces when the player returns.
    private const float RefreshRatio = 0.33f;

    private readonly List<Walker> _activeWalkers = [];

    public WalkerType WalkerType => walkerType;

    public IReadOnlyList<Walker> ActiveWalkers => _activeWalkers;

    public void SpawnRoadAgents(bool refresh)
    {
        var maximum = (int)(walkersPerTile * roadAgentManager.GetSpawnableIndices(walkerType).Count);
        while (_activeWalkers.Count > maximum)
            RemoveWalker(_activeWalkers.PickRandom()!);
        if (refresh && maximum > 0)
            MakeRoom((int)Math.Max(1, RefreshRatio * maximum));
        var kinds = walkerManager.GetAvailableWalkers(walkerType);
        while (_activeWalkers.Count < maximum && kinds.Count > 0 && TrySpawnWalker(PickKind(kinds)))
        {
        }
    }

    public bool TrySpawnWalker(WalkerProperties kind)
    {
        var walker = new Walker(kind, timing, island.RoadsGrid, island.IslandId);
        if (!roadAgentManager.TrySpawnRoadAgent(walker))
            return false;
        _activeWalkers.Add(walker);
        walker.RemovedEvent += OnWalkerLeft;
        return true;
    }

    /// <summary>Others take the places of those of this kind.</summary>
    public void DespawnWalkers(WalkerProperties kind)
    {
        _activeWalkers.FindAll(walker => walker.WalkerProperties == kind).ForEach(RemoveWalker);
        SpawnRoadAgents(refresh: false);
    }

    // The same taxi three times in a row looks odd.
    private WalkerProperties PickKind(IReadOnlyList<WalkerProperties> kinds)
    {
        var fewest = kinds.Min(Count);
        return kinds.Where(kind => Count(kind) == fewest).ToList().PickRandom()!;

        int Count(WalkerProperties kind) => _activeWalkers.Count(walker => walker.WalkerProperties == kind);
    }

    private void MakeRoom(int count) =>
        _activeWalkers.FindAll(walker => walker.WalkerBalloon == null).TakeLast(count).ToList().ForEach(RemoveWalker);

    private void RemoveWalker(Walker walker)
    {
        ForgetWalker(walker);
        walker.Remove();
    }

    private void OnWalkerLeft(RoadAgent walker)
    {
        ForgetWalker((Walker)walker);
        SpawnRoadAgents(refresh: false);
    }

    private void ForgetWalker(Walker walker)
    {
        walker.RemovedEvent -= OnWalkerLeft;
        _activeWalkers.Remove(walker);
    }
}
