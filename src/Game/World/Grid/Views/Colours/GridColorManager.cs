using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>
/// Chooses the colour of each tile. While the player places a building, the ground on which it can stand is coloured; at all other times, the
/// free tiles of their land and the expansions for sale.
/// </summary>
public sealed class GridColorManager : Component
{
    // For surfaces without a colour of their own.
    private static readonly Colour DefaultTypeColor = Colour.White;

    private static readonly Colour BuildableTileColor = Colour.White.WithAlpha(0.4f);
    private static readonly Colour AvailableTileOddColor = Colour.White.WithAlpha(0.15f);
    private static readonly Colour AvailableTileEvenColor = Colour.White.WithAlpha(0.2f);

    // Neighbouring expansions for sale alternate between these, like the squares of a chessboard.
    private static readonly Colour AvailableExpansionEvenColor = Colour.White.WithAlpha(0.25f);
    private static readonly Colour AvailableExpansionOddColor = Colour.White.WithAlpha(0.4f);

    private static readonly Dictionary<SurfaceType, Colour> ElementTypeColors = new()
    {
        [SurfaceType.Grass] = new(0.53f, 0.54f, 0.12f),
        [SurfaceType.Beach] = new(0.69f, 0.57f, 0.32f),
        [SurfaceType.Water] = new(0, 0.28f, 0.34f),
        [SurfaceType.Sand] = new(0.71f, 0.59f, 0.24f),
        [SurfaceType.Rock] = new(0.31f, 0.41f, 0.49f),
        [SurfaceType.Mud] = new(0.36f, 0.23f, 0.13f),
        [SurfaceType.Snow] = new(0.42f, 0.64f, 0.79f),
    };

    private static readonly Dictionary<SurfaceType, Colour> BuildableElementTypeColors = new()
    {
        [SurfaceType.Grass] = new(0.94f, 0.95f, 0.42f),
        [SurfaceType.Beach] = new(1, 0.94f, 0.84f),
        [SurfaceType.Water] = new(0.21f, 0.8f, 0.99f),
        [SurfaceType.Sand] = new(1, 0.89f, 0.53f),
        [SurfaceType.Rock] = new(0.67f, 0.75f, 0.84f),
        [SurfaceType.Mud] = new(0.57f, 0.33f, 0.17f),
        [SurfaceType.Snow] = new(0.88f, 0.95f, 1),
    };

    private readonly IsometricGridView _isometricGridView;
    private readonly IExpansionManager<IExpansionBlock> _expansionManager;
    private readonly GridOverlay _gridOverlay;

    // The surfaces on which the building that is being placed can stand; None while the player isn't placing one.
    private SurfaceType _buildableTileType;

    public GridColorManager(IsometricGridView isometricGridView, TownIsland island, GridOverlay gridOverlay)
    {
        var grid = island.IsometricGrid;
        var land = island.ExpansionManager;
        var builder = island.BuildingBuilder;
        _isometricGridView = isometricGridView;
        _expansionManager = land;
        _gridOverlay = gridOverlay;
        PaintAll();
        Listen<Action<bool>>(
            _ => PaintAll(), on => IsometricGridView.TilesHiddenChangedEvent += on, on => IsometricGridView.TilesHiddenChangedEvent -= on);
        Listen(PaintObject, on => grid.GridObjectAddedEvent += on, on => grid.GridObjectAddedEvent -= on);
        Listen(PaintObject, on => grid.GridObjectRemovedEvent += on, on => grid.GridObjectRemovedEvent -= on);
        Listen(OnStartBuilding, on => builder.StartBuildingEvent += on, on => builder.StartBuildingEvent -= on);
        Listen(OnStopBuilding, on => builder.StopBuildingEvent += on, on => builder.StopBuildingEvent -= on);
        Listen(OnExpansionUnlocked, on => land.ExpansionUnlockedEvent += on, on => land.ExpansionUnlockedEvent -= on);
        Listen(PaintBlock, on => land.ExpansionCanUnlockChangedEvent += on, on => land.ExpansionCanUnlockChangedEvent -= on);
    }

    private IsometricGrid Grid => _isometricGridView.IsometricGrid;

    private void OnStartBuilding(BuildingPreview preview, bool moveCameraToTarget)
    {
        _buildableTileType = preview.BuildingProperties.SurfaceType;
        PaintAll();
    }

    private void OnStopBuilding(BuildingPreview preview)
    {
        _buildableTileType = SurfaceType.None;
        PaintAll();
    }

    private void OnExpansionUnlocked(IExpansionBlock block, Economy.Currency spent) => PaintBlock(block);

    private void PaintAll() => Paint(new GridArea(new GridIndex(Grid.Size.U - 1, Grid.Size.V - 1), Grid.Size));

    private void PaintObject(IGridObject gridObject) => Paint(gridObject.Area);

    private void PaintBlock(IExpansionBlock block) => Paint(block.GridArea);

    private void Paint(GridArea area)
    {
        foreach (var index in area.Indices)
        {
            if (Grid.IsWithinBounds(index))
                _gridOverlay.SetColor(index, GetColour(index));
        }
    }

    private Colour GetColour(GridIndex index)
    {
        var surface = Grid.GetSurfaceType(index);
        if (surface is SurfaceType.None || !Grid.IsBuildable(index) || _expansionManager.GetBlockForWorldIndex(index) is not { } block)
            return Colour.Clear;
        if (!block.Unlocked)
        {
            return _buildableTileType is SurfaceType.None && block.IsPlayerUnlockable
                ? GetColourForSale(surface, block.ExpansionIndex) : Colour.Clear;
        }

        var occupant = Grid.GetGridObject(index);
        if (IsometricGridView.TilesHidden && _isometricGridView.GetGridObjectView(occupant) is { IsLive: true })
            return Colour.Clear;
        if (_buildableTileType != SurfaceType.None)
        {
            return _buildableTileType.Contains(surface)
                ? BuildableElementTypeColors.GetValueOrDefault(surface, DefaultTypeColor) * BuildableTileColor : Colour.Clear;
        }
        if (occupant != null)
            return Colour.Clear;
        return (index.U + index.V) % 2 == 0 ? AvailableTileEvenColor : AvailableTileOddColor;
    }

    private Colour GetColourForSale(SurfaceType surface, GridIndex expansionIndex)
    {
        var tint = (expansionIndex.U + expansionIndex.V) % 2 == 0 ? AvailableExpansionEvenColor : AvailableExpansionOddColor;
        return ElementTypeColors.GetValueOrDefault(surface, DefaultTypeColor) * tint;
    }
}
