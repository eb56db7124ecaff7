using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>The sign and the chest on the block.</summary>
public abstract partial class ExpansionBlockBase
{
    private readonly ExpansionChestProperties? _chestProperties;
    private GridIndex _buySignIndex;
    private GridIndex _chestIndex;
    private bool _hasPlacedChest;

    /// <summary>Raised with the old and the new chest.</summary>
    public event Action<IExpansionBlock, ExpansionChest?, ExpansionChest?>? ChestChangedEvent;

    public ExpansionSign? BuySign => Grid.GetGridObject(_buySignIndex) as ExpansionSign;

    public ExpansionChest? Chest => Grid.GetGridObject(_chestIndex) as ExpansionChest;

    protected virtual bool CanDestroyBuySign => !IsPlayerUnlockable && BuySign != null;

    protected virtual bool CanPlaceExpansionChest =>
        IslandSetupExpansion.ExpansionChestType != ExpansionChestType.None && !_hasPlacedChest && _chestProperties != null;

    /// <summary>Called when the chest has left the grid.</summary>
    public void OnChestRemoved(ExpansionChest chest)
    {
        _chestIndex = GridIndex.Invalid;
        ChestChangedEvent?.Invoke(this, chest, null);
    }

    private void UpdateBuySign()
    {
        if (CanDestroyBuySign)
            BuySign!.Destroy();
        else if (IsPlayerUnlockable && BuySign == null)
            _buySignIndex = Place<ExpansionSign>(
                _dependencies.GridTilePropertiesList.ExpansionSignProperties, ExpansionUtilities.GetExpansionSignIndexCandidates(BuildableIndices));
    }

    private void UpdateChest()
    {
        if (!CanPlaceExpansionChest)
            return;
        _chestIndex = Place<ExpansionChest>(_chestProperties!, ExpansionUtilities.GetExpansionChestIndexCandidates(this));
        _hasPlacedChest = Chest != null;
        if (_hasPlacedChest)
            ChestChangedEvent?.Invoke(this, null, Chest);
        else
            Log.Warning(
                $"Failed to place expansion chest on expansion ({ExpansionIndex}). "
                + $"Make sure there is at least an {_chestProperties!.Size} area available.");
    }

    private GridIndex Place<T>(IAutoPlacedGridTileProperties properties, IEnumerable<GridIndex> centers)
        where T : class, IGridObject
    {
        foreach (var center in centers)
        {
            var frontCorner = center + new GridIndex((int)MathF.Round(properties.Size.U / 2f), (int)MathF.Round(properties.Size.V / 2f));
            if (TryClear(new GridArea(frontCorner, properties.Size))
                && _dependencies.BuildingBuilder.CreateAutoPlacedGridTile<T>(properties, frontCorner) != null)
            {
                return frontCorner;
            }
        }
        return GridIndex.Invalid;
    }

    // Removes scenery from the area. Fails if anything else stands there.
    private bool TryClear(GridArea area)
    {
        var occupants = Grid.GetGridObjects(area);
        if (!GridArea.IsWithinBounds(area) || !occupants.All(occupant => occupant is Scenery))
            return false;
        foreach (var scenery in occupants)
            scenery.Destroy();
        return true;
    }
}
