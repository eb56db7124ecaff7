using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Knows which kinds of walkers are seen on an island: some come only with a building.</summary>
public sealed class WalkerManager
{
    public WalkerManager(BaseIsland island, WalkerPropertiesList walkerPropertiesList)
    {
    }
}
