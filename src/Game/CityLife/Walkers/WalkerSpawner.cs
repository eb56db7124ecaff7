using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Keeps the number of walkers of one type in proportion to the roads of an island.</summary>
/// <param name="walkersPerTile">The number of walkers per road tile.</param>
internal sealed class WalkerSpawner(
    WalkerType walkerType, float walkersPerTile, Timing timing, WalkerManager walkerManager, RoadAgentManager roadAgentManager,
    BaseIsland island)
{
    private readonly List<Walker> _activeWalkers = [];

    public WalkerType WalkerType => walkerType;

    public IReadOnlyList<Walker> ActiveWalkers => _activeWalkers;

    public void SpawnRoadAgents(bool refresh)
    {
        var maximum = (int)(walkersPerTile * roadAgentManager.GetSpawnableIndices(walkerType).Count);
        while (_activeWalkers.Count > maximum)
            RemoveWalker(_activeWalkers.PickRandom()!);
        if (refresh && maximum > 0)
            RemoveNewestWalkers((int)Math.Max(1, WalkerSpawnerManager.RefreshAgentRatio * maximum));
        var kinds = walkerManager.GetAvailableWalkers(walkerType);
        while (_activeWalkers.Count < maximum && kinds.Count > 0 && TrySpawnWalker(kinds.PickRandom()!))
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

    /// <summary>Removes all walkers of this kind and replaces them by others.</summary>
    public void DespawnWalker(WalkerProperties kind)
    {
        var leaving = _activeWalkers.FindAll(walker => walker.WalkerProperties == kind);
        leaving.ForEach(RemoveWalker);
        if (leaving.Count > 0)
            SpawnRoadAgents(refresh: false);
    }

    private void RemoveNewestWalkers(int count) =>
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
