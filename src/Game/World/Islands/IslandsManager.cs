using Harborside.Game.CityLife;
using Harborside.Game.Device;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>The player's islands, and which one is shown. None of them is while the player looks at the world map.</summary>
public sealed class IslandsManager
{
    private readonly List<Island> _islands = [];

    public IslandsManager(StorageDictionary storage, IReadOnlyList<IslandSetup> islandSetups, Properties properties, IslandDependencies dependencies)
    {
    }

    /// <summary>Null for the world map.</summary>
    public event Action<BaseIsland?>? IslandChangedEvent;

    public IReadOnlyList<Island> Islands => _islands;

    public BaseIsland? CurrentIsland { get; private set; }

    /// <summary>Copies on all islands.</summary>
    public int GetBuildingCount(string baseKey) => 0;

    public void CloseCurrentIsland()
    {
        CurrentIsland = null;
        IslandChangedEvent?.Invoke(null);
    }
}
