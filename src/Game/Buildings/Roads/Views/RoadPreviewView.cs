using System.Numerics;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// The view of a road tile while the player draws. New roads are blue and drop into place; roads that will be removed are red. One-way
/// roads have arrows.
/// </summary>
public sealed class RoadPreviewView : GridObjectView
{
    private static readonly Colour PreviewColor = new(128 / 255f, 196 / 255f, 1);

    // Opaque, because mixed with the grass below it would look like mud.
    private static readonly Colour RemoveColor = new(1, 128 / 255f, 128 / 255f);

    // Drawn above the existing roads.
    private const int HoleOrder = 2;

    // The pictures of floors and holes are drawn for two by two tiles.
    private static readonly Vector2 OneTile = new(0.5f);

    private readonly RoadPreview _roadPreview;
    private readonly RoadRenderer _road;

    // The ground that drops together with the road, and the hole below.
    private readonly SpriteRenderer _floor, _hole;
    private readonly Dictionary<Direction, SceneObject> _arrows;
    private readonly Tweener _place, _turn;
    private bool _isAnimating;

    public RoadPreviewView(RoadPreview roadPreview, IsometricGridView grid)
        : base(roadPreview, grid)
    {
        _roadPreview = roadPreview;
        _hole = AddGround(Object, "Hole", HoleOrder);
        var piece = new SceneObject("Piece", Object);
        _floor = AddGround(piece, "Floor", HoleOrder + 1);
        _road = new RoadRenderer(piece, HoleOrder + 2);
        _arrows = new Dictionary<Direction, SceneObject>
        {
            [Direction.NE] = AddArrow(Object, "arrow-ne"),
            [Direction.SE] = AddArrow(Object, "arrow-se"),
            [Direction.SW] = AddArrow(Object, "arrow-sw"),
            [Direction.NW] = AddArrow(Object, "arrow-nw"),
        };
        _place = piece.Add(new Tweener(Tween.Shift(new Vector2(0, 26), Vector2.Zero).Over(0.2f, Ease.In)));
        _turn = piece.Add(new Tweener(Tween.Shift(Vector2.Zero, new Vector2(0, 14)).Over(0.26f, Ease.ThereAndBack)));
        if (roadPreview.ExistingRoad is { } road)
            grid.HideGridObject(road);
        var style = SurfaceTypeStyleSettingsAssetCollection.GetAsset(grid.IsometricGrid.GetSurfaceType(Index));
        (_floor.Sprite, _hole.Sprite) = (style.Floor, style.Hole);
        Listen(OnDirectionChanged, on => roadPreview.DirectionChangedEvent += on, on => roadPreview.DirectionChangedEvent -= on);
        Listen(UpdateSprites, on => roadPreview.RoadTileChangedEvent += on, on => roadPreview.RoadTileChangedEvent -= on);
        Listen(OnRoadLayersChanged, on => roadPreview.RoadLayersChangedEvent += on, on => roadPreview.RoadLayersChangedEvent -= on);
        _place.FinishedPlaying += OnAnimated;
        _turn.FinishedPlaying += OnAnimated;
        EndAnimation();
        UpdateSprites();
        UpdateColor();
        Object.SetParent(grid.Object);
    }

    public GridIndex Index => _roadPreview.Area.Index;

    public void PlayPlaceAnimation()
    {
        if (!_roadPreview.IsDestroyPreview)
            Animate(_place);
    }

    /// <summary>Removes the preview, and shows the existing road again.</summary>
    public void DestroyRoadPreview()
    {
        if (_roadPreview.ExistingRoad is { } road)
            IsometricGridView.ShowGridObject(road);
        Object.Destroy();
    }

    private static SpriteRenderer AddGround(SceneObject parent, string name, int order)
    {
        var ground = new SceneObject(name, parent).Add(new SpriteRenderer { SortingLayer = SortingLayer.Roads, SortingOrder = order });
        ground.Transform.Scale = OneTile;
        return ground;
    }

    private static SceneObject AddArrow(SceneObject root, string picture)
    {
        var arrow = new SceneObject(picture, root);
        arrow.Transform.Position = new Vector3(0, IsometricGridView.ElementSize.Y / 2, 0);
        arrow.Add(new SpriteRenderer { Sprite = Resources.Pictures[picture], SortingLayer = SortingLayer.Roads, SortingOrder = HoleOrder + 4 });
        return arrow;
    }

    private void OnRoadLayersChanged()
    {
        UpdateSprites();
        UpdateColor();
        UpdateDirection();
        if (_roadPreview.IsDestroyPreview)
        {
            AudioManager.PlayClip(Clip.Demolish);
        }
        else if (_roadPreview.IsDirty)
        {
            PlayPlaceAnimation();
            AudioManager.PlayClip(Clip.PlaceRoad);
        }
    }

    private void OnDirectionChanged()
    {
        UpdateColor();
        if (_isAnimating || _roadPreview.IsDestroyPreview)
            UpdateDirection();
        else
            Animate(_turn);
    }

    private void UpdateSprites()
    {
        if (!_roadPreview.IsDestroyPreview)
            _road.UpdateSprites(_roadPreview.RoadType, _roadPreview.Outline, IsOnWater);
        else if (_roadPreview.ExistingRoad is { } road)
            _road.UpdateSprites(road.RoadType, road.Outline, IsOnWater);
    }

    private void UpdateColor()
    {
        var type = _roadPreview.IsDirty ? MaterialType.Sprite_GreyscaleTint : MaterialType.Sprite_Transparent;
        var colour = _roadPreview.IsDestroyPreview ? RemoveColor : _roadPreview.IsDirty ? PreviewColor : Colour.White;
        _road.SetColor(colour);
        _road.SetMaterial(type);
    }

    private void UpdateDirection()
    {
        var direction = _isAnimating ? Direction.None : _roadPreview.GetOneWayRoadLayer()?.MoveDirection ?? Direction.None;
        foreach (var (side, arrow) in _arrows)
            arrow.IsActive = direction.HasFlag(side);
    }

    private void Animate(Tweener tweener)
    {
        _place.StopIfPlaying();
        _turn.StopIfPlaying();
        _isAnimating = true;
        _hole.IsEnabled = true;
        _floor.IsEnabled = true;
        UpdateDirection();
        tweener.PlayFromStart();
    }

    private void OnAnimated(Tweener tweener)
    {
        EndAnimation();
        BuildingParticles.PlayOnce(TownEffects.RoadPlacement, IsometricGridView.Object, _roadPreview.Area);
    }

    private void EndAnimation()
    {
        _isAnimating = false;
        _hole.IsEnabled = false;
        _floor.IsEnabled = false;
        UpdateDirection();
    }
}
