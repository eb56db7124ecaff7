using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Shows a piece of road. Now and then a lamp stands on its pavement.</summary>
public sealed class RoadView : GridObjectView
{
    private const int BetweenLamps = 6;

    // From the middle of the tile to the pavement behind the lanes, for streets to the lower right; the others are its mirror.
    private static readonly Vector2 ToPavement = new(20.5f, 10.25f);

    private readonly Road _road;
    private readonly RoadRenderer _pictures;
    private GridObjectRendererGroup? _lamp;

    public RoadView(Road road, IsometricGridView grid)
        : base(road, grid)
    {
        (_road, _pictures) = (road, new RoadRenderer(Object));
        UpdateSprites();

        // There are thousands of them, for whom this costs less than to listen.
        road.RoadTileChangedEvent += UpdateSprites;
    }

    protected override void OnDestroyed() => _road.RoadTileChangedEvent -= UpdateSprites;

    private void UpdateSprites()
    {
        // No wall stands across the mouth of a canal.
        _pictures.UpdateSprites(_road.RoadType, _road.RoadType is RoadType.River ? _road.Outline.LeadOn(IsSea) : _road.Outline);
        var (index, picture) = (_road.Area.Index, RoadTileAssetCollection.GetAsset(_road.RoadType, _road.RoadTile).Picture);
        var hasLamp = (index.U + index.V) % BetweenLamps == 0 && picture is ("road-street-nw-se" or "road-street-ne-sw");
        if (_lamp != null)
            _lamp.Object.IsActive = hasLamp;
        if (!hasLamp)
            return;
        if (_lamp == null)
        {
            _lamp = GridObjectRendererGroup.Create(Object);
            _lamp.Show("lamp");
            _lamp.SetSortingOrder(IsometricProjection.GetSortingOrder(new GridPoint(index), _road.Area.Size));
        }
        _lamp.Transform.Position = new Vector3(picture == "road-street-nw-se" ? ToPavement : ToPavement * new Vector2(-1, 1), 0);
    }

    private bool IsSea(Direction side) =>
        IsometricGridView.IsometricGrid.GetSurfaceType(_road.Area.Index.GetNeighbour(side)) is SurfaceType.Water;
}
