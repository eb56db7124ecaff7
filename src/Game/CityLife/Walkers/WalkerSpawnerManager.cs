using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Keeps as many walkers on an island as its roads can take.</summary>
public sealed class WalkerSpawnerManager
{
    public WalkerSpawnerManager(Timing timing, WalkerManager walkerManager, RoadAgentManager roadAgentManager, BaseIsland island)
    {
    }

    /// <param name="refresh">Whether some of the old faces make room for new ones.</param>
    public void SpawnRoadAgents(bool refresh)
    {
    }
}
