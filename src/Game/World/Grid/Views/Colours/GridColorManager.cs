using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>
/// Decides which colour lies on every tile: where the building in the player's hand may stand, what is still free, and which land is for sale.
/// Who only looks sees the last one, softly.
/// </summary>
public sealed class GridColorManager : Component
{
    private const float BuildableAlpha = 0.4f;

    private static readonly Colour AvailableTileOddColor = Colour.White.WithAlpha(0.15f);
    private static readonly Colour AvailableTileEvenColor = Colour.White.WithAlpha(0.2f);

    // Blocks of land for sale alternate like the squares of a chessboard.
    private const float AvailableExpansionEvenAlpha = 0.25f;
    private const float AvailableExpansionOddAlpha = 0.4f;

    // At sea there are no seams, only buoys in somewhat darker water.
    private const float QuietWaterAlpha = 0.3f;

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

    // On sand and snow a lighter tone couldn't be seen.
    private static readonly Dictionary<SurfaceType, Colour> BuildableElementTypeColors = new()
    {
        [SurfaceType.Grass] = new(0.94f, 0.95f, 0.42f),
        [SurfaceType.Beach] = new(1, 0.94f, 0.84f),
        [SurfaceType.Water] = new(0.21f, 0.8f, 0.99f),
        [SurfaceType.Sand] = new(0.72f, 0.95f, 0.45f),
        [SurfaceType.Rock] = new(0.67f, 0.75f, 0.84f),
        [SurfaceType.Mud] = new(0.57f, 0.33f, 0.17f),
        [SurfaceType.Snow] = new(0.35f, 0.72f, 1),
    };

    private IsometricGridView _isometricGridView = null!;
    private BuildingBuilder _builder = null!;
    private IExpansionManager<IExpansionBlock> _expansionManager = null!;
    private GridOverlay _gridOverlay = null!;

    // Of the building that is being placed; none while the player places nothing.
    private SurfaceType _buildableTileType;

    private RoadBuilder? _roadBuilder;

    private bool IsQuiet =>
        _buildableTileType == SurfaceType.None && _roadBuilder?.CurrentProcess == null && !IsometricGridView.TilesHidden;

    private IsometricGrid Grid => _isometricGridView.IsometricGrid;

    /// <summary>To be called after the grid view has been, because what a tile looks like depends on the view that stands on it.</summary>
    public void Initialize(
        IsometricGridView isometricGridView, BuildingBuilder builder, IExpansionManager<IExpansionBlock> expansionManager, GridOverlay gridOverlay)
    {
        (_isometricGridView, _builder, _expansionManager, _gridOverlay) = (isometricGridView, builder, expansionManager, gridOverlay);
        PaintAll();
        IsometricGridView.TilesHiddenChangedEvent += OnTilesHiddenChanged;
        Grid.GridObjectAddedEvent += PaintObject;
        Grid.GridObjectRemovedEvent += PaintObject;
        builder.StartBuildingEvent += OnStartBuilding;
        builder.StopBuildingEvent += OnStopBuilding;
        expansionManager.ExpansionUnlockedEvent += OnExpansionUnlocked;
        expansionManager.ExpansionCanUnlockChangedEvent += PaintBlock;
    }

    /// <summary>Who lays roads sees the tiles, too.</summary>
    public void Follow(RoadBuilder roadBuilder)
    {
        _roadBuilder = roadBuilder;
        roadBuilder.ProcessStartedEvent += OnRoadProcessStarted;
        roadBuilder.ProcessEndedEvent += PaintAll;
    }

    protected override void OnDestroyed()
    {
        if (_roadBuilder != null)
        {
            _roadBuilder.ProcessStartedEvent -= OnRoadProcessStarted;
            _roadBuilder.ProcessEndedEvent -= PaintAll;
        }
        IsometricGridView.TilesHiddenChangedEvent -= OnTilesHiddenChanged;
        Grid.GridObjectAddedEvent -= PaintObject;
        Grid.GridObjectRemovedEvent -= PaintObject;
        _builder.StartBuildingEvent -= OnStartBuilding;
        _builder.StopBuildingEvent -= OnStopBuilding;
        _expansionManager.ExpansionUnlockedEvent -= OnExpansionUnlocked;
        _expansionManager.ExpansionCanUnlockChangedEvent -= PaintBlock;
    }

    private void OnTilesHiddenChanged(bool areHidden) => PaintAll();

    private void OnRoadProcessStarted(RoadBuilderProcess process) => PaintAll();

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

    private void PaintAll()
    {
        ShowTilesOrSeams();
        Paint(new GridArea(new GridIndex(Grid.Size.U - 1, Grid.Size.V - 1), Grid.Size));
    }

    private void PaintObject(IGridObject gridObject) => Paint(gridObject.Area);

    private void PaintBlock(IExpansionBlock block)
    {
        if (IsQuiet)
            ShowTilesOrSeams();
        Paint(block.GridArea);
    }

    private void ShowTilesOrSeams()
    {
        if (IsQuiet)
        {
            var blocks = _expansionManager.AllExpansionBlocks.Where(block => block.IsPlayerUnlockable);
            _gridOverlay.ShowSeams(blocks.Select(block => block.GridArea));
        }
        else
        {
            _gridOverlay.ShowTiles();
        }
    }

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
            // Whoever places a building can't put it there anyway, and in snow a seam looks like a road.
            return !block.IsPlayerUnlockable || _buildableTileType != SurfaceType.None || (IsQuiet && surface == SurfaceType.Snow) ? Colour.Clear
                : IsQuiet ? ElementTypeColors[surface].WithAlpha(surface == SurfaceType.Water ? QuietWaterAlpha : 1)
                : GetColourForSale(surface, block.ExpansionIndex);
        }
        if (IsQuiet)
            return Colour.Clear;

        var occupant = Grid.GetGridObject(index);
        if (IsometricGridView.TilesHidden && _isometricGridView.GetGridObjectView(occupant) is { IsLive: true })
            return Colour.Clear;
        if (_buildableTileType != SurfaceType.None)
            return _buildableTileType.Contains(surface) ? BuildableElementTypeColors[surface].WithAlpha(BuildableAlpha) : Colour.Clear;
        if (occupant != null)
            return Colour.Clear;
        var free = (index.U + index.V) % 2 == 0 ? AvailableTileEvenColor : AvailableTileOddColor;
        return surface == SurfaceType.Snow ? BuildableElementTypeColors[surface].WithAlpha(free.A) : free;
    }

    private static Colour GetColourForSale(SurfaceType surface, GridIndex expansionIndex) =>
        ElementTypeColors[surface].WithAlpha((expansionIndex.U + expansionIndex.V) % 2 == 0 ? AvailableExpansionEvenAlpha : AvailableExpansionOddAlpha);
}
