using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The view of a road tile. Some straight streets have a lamp on their pavement.</summary>
public sealed class RoadView : GridObjectView
{
    private const int LampDistance = 6;

    // From the centre of the tile to the pavement behind the lanes, for streets to the lower right. Mirrored for other streets.
    private static readonly Vector2 ToPavement = new(20.5f, 10.25f);

    private readonly Road _road;
    private readonly RoadRenderer _pictures;
    private GridObjectRendererGroup? _lamp;
    private SpriteRenderer? _planks;

    public RoadView(Road road, IsometricGridView grid)
        : base(road, grid)
    {
        (_road, _pictures) = (road, new RoadRenderer(Object));
        UpdateSprites();

        // A direct subscription costs less than Listen, and there are thousands of road tiles.
        road.RoadTileChangedEvent += UpdateSprites;
    }

    /// <summary>Null if the tile has no lamp.</summary>
    public GridObjectRendererGroup? Lamp => _lamp is { Object.IsActive: true } ? _lamp : null;

    protected override void OnDestroyed() => _road.RoadTileChangedEvent -= UpdateSprites;

    private void UpdateSprites()
    {
        // A canal that ends at the sea is drawn open, without a wall.
        _pictures.UpdateSprites(_road.RoadType, _road.RoadType is RoadType.River ? _road.Outline.ExtendDeadEnd(IsSea) : _road.Outline, IsOnWater);
        UpdateLamp();
        UpdatePlanks();
    }

    private void UpdateLamp()
    {
        var (index, picture) = (_road.Area.Index, RoadTileAssetCollection.GetAsset(_road.RoadType, _road.RoadTile).Picture);
        var hasLamp = (index.U + index.V) % LampDistance == 0 && picture is ("road-street-nw-se" or "road-street-ne-sw");
        if (_lamp != null)
            _lamp.Object.IsActive = hasLamp;
        if (!hasLamp)
            return;
        if (_lamp == null)
        {
            _lamp = new GridObjectRendererGroup(Object);
            _lamp.Show("lamp");
            _lamp.SetSortingOrder(GridObjectBaseView.GetSortingOrder(new GridPoint(index), _road.Area.Size));
        }
        _lamp.Transform.Position = new Vector3(picture == "road-street-nw-se" ? ToPavement : ToPavement * new Vector2(-1, 1), 0);
    }

    // Where a footpath ends at a street on water, planks lead over the parapet of the street.
    private void UpdatePlanks()
    {
        var side = _road.Outline.FindExtension(_road.RoadTile);
        var hasPlanks = side != Direction.None && IsSea(side);
        if (_planks != null)
            _planks.IsEnabled = hasPlanks;
        if (!hasPlanks)
            return;
        _planks ??= new SceneObject("Planks", Object).Add(new SpriteRenderer { SortingLayer = SortingLayer.Roads, SortingOrder = 1 });
        _planks.Sprite = Resources.Pictures[$"road-planks-{side.Opposite()}".ToLowerInvariant()];
        var (from, to) = (_road.Area.Index, _road.Area.Index.GetNeighbour(side));
        _planks.Transform.Position = new Vector3(
            IsometricGridView.GridIndexToLocalPosition(to) - IsometricGridView.GridIndexToLocalPosition(from), 0);
    }

    private bool IsSea(Direction side) =>
        IsometricGridView.IsometricGrid.GetSurfaceType(_road.Area.Index.GetNeighbour(side)) is SurfaceType.Water;
}
