using Harborside.Game.Buildings;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.World;

/// <summary>
/// A port, an airport or the like, with a connection to a portal on another island. Clicking it opens the popup for unlocking that island.
/// </summary>
public sealed class PortalBuilding : GridTile<IBaseIsland>, IIslandSetupBuilding
{
    private readonly PopupManager _popupManager;
    private readonly bool _isVisiting;

    /// <param name="isVisiting">Whether the portal stands on a friend's island, where clicks have no effect.</param>
    public PortalBuilding(
        StorageDictionary storage, PortalBuildingProperties properties, BuildingDependencies dependencies, GridIndex index, bool isVisiting)
        : base(storage, properties, index)
    {
        PortalBuildingProperties = properties;
        _popupManager = dependencies.PopupManager;
        _isVisiting = isVisiting;
    }

    /// <summary>Raised once, when all land under the portal is unlocked.</summary>
    public event Action? ExpansionUnlockedEvent;

    public PortalBuildingProperties PortalBuildingProperties { get; }

    public IslandId UnlocksIslandId => PortalBuildingProperties.ToIsland;

    public bool IsMainBuilding => PortalBuildingProperties.IsMainBuilding;

    public bool IsOnUnlockedExpansion => Island?.IsAreaUnlocked(Area) == true;

    /// <summary>The expansion blocks of the island; null on a friend's island.</summary>
    public IExpansionManager<IExpansionBlock>? Land => (Island as IExpansionIsland)?.ExpansionManager;

    public override void OnPressed()
    {
        base.OnPressed();
        if (!_isVisiting)
            _popupManager.RequestSinglePopup(new IslandPopupRequest(this));
    }

    /// <summary>
    /// Unlocks the portal's own block, and all adjacent blocks that portals unlock. It doesn't continue beyond blocks that are already
    /// unlocked.
    /// </summary>
    public void UnlockSurroundingExpansions() => UnlockFrom(ExpansionUtilities.GetExpansionIndex(Area.Index));

    protected override void OnIslandChanged(IBaseIsland? previous, IBaseIsland? current)
    {
        (previous as IExpansionIsland)?.ExpansionManager.ExpansionUnlockedEvent -= OnExpansionUnlocked;
        if (!IsOnUnlockedExpansion)
            Land?.ExpansionUnlockedEvent += OnExpansionUnlocked;
    }

    private void OnExpansionUnlocked(IExpansionBlock block, Economy.Currency spent)
    {
        if (!IsOnUnlockedExpansion)
            return;
        Land!.ExpansionUnlockedEvent -= OnExpansionUnlocked;
        ExpansionUnlockedEvent?.Invoke();
    }

    private void UnlockFrom(GridIndex expansionIndex)
    {
        if (Land?.GetBlockForExpansionIndex(expansionIndex) is not { } block || !block.TryPortalUnlock())
            return;
        foreach (var neighbour in ExpansionUtilities.GetNeighbours(expansionIndex))
            UnlockFrom(neighbour);
    }
}
