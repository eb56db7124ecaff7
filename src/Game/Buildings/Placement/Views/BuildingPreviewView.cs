using System.Collections;
using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// The view of a building that is being placed: lifted together with a piece of ground, and red where it can't stand. During a drag, the
/// picture follows the pointer, while the building moves from tile to tile.
/// </summary>
public sealed partial class BuildingPreviewView : GridObjectBaseView
{
    private const float PulseDelay = 2, PulseDuration = 1;

    private const float Lift = 26;

    // Somewhat larger than the picture.
    private static readonly Rect ArrowTapArea = new(-32, -22, 64, 44);

    private readonly IsometricGridView _isometricGridView;
    private readonly Action _cancel;

    // The picture and its ground, lifted above the island.
    private readonly SceneObject _hover;
    private readonly SpriteRenderer _floor, _hole;

    // Shown above the picture while the building lacks a road.
    private readonly ButtonGridTileIcon _missingRoad;

    private readonly PolygonCollider _buildingCollider, _floorCollider;
    private readonly Tweener _intro, _idle, _outro;

    // Animates the first half of a flip. Then the picture is mirrored, and the animation runs backwards for the second half.
    private readonly Tweener _flip;
    private IBuilding? _placedBuilding;

    public BuildingPreviewView(BuildingPreview buildingPreview, IsometricGridView isometricGridView, Action cancel)
    {
        Preview = buildingPreview;
        _isometricGridView = isometricGridView;
        _cancel = cancel;
        var root = new SceneObject($"Preview of {buildingPreview.BuildingProperties.BaseKey}");

        // Part of the ground, so that buildings in front cover it.
        _hole = AddPicture(root, "Hole", GridOverlay.Order + 1);
        _hole.SortingLayer = SortingLayer.Background;

        // Drags move the outer object, animations the inner one.
        _hover = new SceneObject("Hover", root);
        var lifted = new SceneObject("Lifted", _hover);
        _floor = AddPicture(lifted, "Floor", order: 1);
        var turned = new SceneObject("Turned", lifted);
        RendererGroup = new GridObjectRendererGroup(turned);
        RendererGroup.SetSortingLayer(SortingLayer.BuildingPreview);
        (Pictures.ShadowRenderer.SortingLayer, Pictures.ShadowRenderer.SortingOrder) = (SortingLayer.BuildingPreview, 2);
        Pictures.MainRenderer.SortingOrder = 4;
        Arrows =
        [
            (AddArrow(lifted, "arrow-nw"), Direction.NW),
            (AddArrow(lifted, "arrow-ne"), Direction.NE),
            (AddArrow(lifted, "arrow-sw"), Direction.SW),
            (AddArrow(lifted, "arrow-se"), Direction.SE),
        ];
        _buildingCollider = Pictures.Object.Add(new PolygonCollider { Paths = [], Renderer = Pictures.MainRenderer });
        _floorCollider = root.Add(new PolygonCollider { Paths = [], Renderer = _floor });
        _intro = lifted.Add(new Tweener(Tween.Shift(Vector2.Zero, new Vector2(0, Lift)).Over(0.25f, Ease.BackOut)));
        _idle = lifted.Add(
            new Tweener(Tween.Shift(new Vector2(0, Lift), new Vector2(0, Lift + 8)).Over(1.4f, Ease.ThereAndBack)) { Loop = true });
        _outro = lifted.Add(new Tweener(Tween.Shift(new Vector2(0, Lift), Vector2.Zero).Over(0.16f, Ease.In)));
        _flip = turned.Add(new Tweener(Tween.Scale(Vector2.One, new Vector2(0.05f, 1)).Over(0.09f, Ease.In)));
        _intro.FinishedPlaying += _ => _idle.PlayFromStart();
        _outro.FinishedPlaying += OnOutroFinished;
        _flip.FinishedPlaying += OnFlipFinished;
        Listen(OnMoved, on => buildingPreview.MovedEvent += on, on => buildingPreview.MovedEvent -= on);
        Listen(OnFlipped, on => buildingPreview.FlippedEvent += on, on => buildingPreview.FlippedEvent -= on);
        root.Add(this);
        root.SetParent(isometricGridView.Object);
        _missingRoad = (ButtonGridTileIcon)isometricGridView.OverlayManager.CreateIcon(Pictures.Object, GridTileIconType.MissingRoadBalloon);
        _missingRoad.Initialize(onClicked: null);
        _missingRoad.HideInstant();

        ShowBuilding();
        ShowGround(buildingPreview.Area.Size);
        ShowBoost();
        Place();
        ShowProblems();
        if (buildingPreview.OriginalBuilding is { } building)
            isometricGridView.HideGridObject(building);
        AudioManager.PlayClip(buildingPreview.OriginalBuilding == null ? Clip.NewBuilding : Clip.LiftBuilding);
        BuildingParticles.PlayOnce(TownEffects.Lift, isometricGridView.Object, buildingPreview.Area);
        _intro.PlayFromStart();
    }

    public BuildingPreview Preview { get; }

    /// <summary>The arrows around the ground. A click on one moves the building by a tile in that direction.</summary>
    public IReadOnlyList<(BoxCollider Arrow, Direction Direction)> Arrows { get; }

    private GridObjectRendererGroup Pictures => RendererGroup!;

    /// <summary>Removes the preview of a new building, or returns a moved building to its former position.</summary>
    public void CancelPreview()
    {
        if (Preview.OriginalBuilding is not { } building)
        {
            AudioManager.PlayClip(Clip.DropBuilding);
            Object.Destroy();
            return;
        }
        MoveTo(building.Area.Index);
        Drop(building);
    }

    public void PlaceBuilding(IBuilding building)
    {
        _isometricGridView.HideGridObject(building);
        Drop(building);
    }

    // What stands in the way can disappear at any moment. A building that has been placed occupies the tiles itself.
    protected override void OnUpdate()
    {
        if (_placedBuilding == null)
            ShowProblems();
    }

    protected override void OnSortingOrderChanged(int sortingOrder)
    {
    }

    protected override void OnDestroyed() => FPSLimiter.PopUnlimitedFPSRequest(FPSLimitRequestSource.BuildingBuilder);

    private static SpriteRenderer AddPicture(SceneObject parent, string name, int order) =>
        new SceneObject(name, parent).Add(new SpriteRenderer { SortingLayer = SortingLayer.BuildingPreview, SortingOrder = order });

    private static BoxCollider AddArrow(SceneObject lifted, string picture)
    {
        var arrow = AddPicture(lifted, picture, order: 3);
        arrow.Sprite = Resources.Pictures[picture];
        return arrow.Object.Add(new BoxCollider { Area = ArrowTapArea, Renderer = arrow });
    }

    private void ShowBuilding()
    {
        Pictures.Show(Preview.BuildingProperties, Preview.BuildingImageData);
        Pictures.Transform.SetFlipped(Preview.IsFlipped);
        _buildingCollider.Paths = [Resources.Pictures.GetClickableArea(Pictures.Picture)];
    }

    private void ShowGround(GridSize size)
    {
        var style = SurfaceTypeStyleSettingsAssetCollection.GetAsset(Preview.BuildingProperties);
        (_floor.Sprite, _hole.Sprite) = (style.Floor, style.Hole);

        // Both pictures are drawn for two by two tiles.
        _floor.Transform.Scale = _hole.Transform.Scale = new Vector2(size.U, size.V) / 2;
        var tile = IsometricGridView.ElementSize;
        var centre = new Vector2(0, tile.Y * size.V / 2);
        var origin = IsometricGridView.GridPointToLocalPosition(default);

        // Larger buildings have larger arrows, farther out, because they would hide those behind them.
        foreach (var (arrow, direction) in Arrows)
        {
            var step = IsometricGridView.GridIndexToLocalPosition(default(GridIndex).GetNeighbour(direction)) - origin;
            arrow.Transform.Position = new Vector3(centre + (step * (size.V + 0.25f)), 0);
            arrow.Transform.Scale = new Vector2(0.8f + (size.V / 5f));
        }
        _floorCollider.Paths =
        [
            [
                Vector2.Zero,
                new Vector2(tile.X * size.U / 2, tile.Y * size.V / 2),
                new Vector2(0, tile.Y * size.V),
                new Vector2(-tile.X * size.U / 2, tile.Y * size.V / 2),
            ],
        ];
    }

    private void ShowBoost()
    {
        if (Preview.BoostTiles is not (> 0 and var reach))
            return;
        var size = Preview.Area.Size;
        var underlay = new BuildingUnderlay(Object, LandmarkBuildingView.BoostColor, size, scaleOffset: 0);
        underlay.SetSize(size.U + (2 * reach), size.V, scaleOffset: 0);
        StartRoutine(PulseRoutine());
    }

    private void Place() => UpdatePosition(Preview.Area.Index, Preview.Area.Size);

    private void ShowProblems()
    {
        var colour = Preview.CanPlace ? Colour.White : new Colour(1, 0, 0);
        Pictures.SetColor(colour);
        _floor.Colour = _hole.Colour = colour;
        _missingRoad.Toggle(Preview.LacksRoad);
    }

    private void Drop(IBuilding building)
    {
        _placedBuilding = building;
        _intro.StopIfPlaying();
        _idle.StopAndReset();
        _hover.Transform.Position = Vector3.Zero;
        _buildingCollider.IsEnabled = _floorCollider.IsEnabled = false;
        foreach (var (arrow, _) in Arrows)
            arrow.Object.IsActive = false;
        _outro.PlayFromStart();
    }

    private void OnMoved(IGridObject gridObject)
    {
        Place();
        ShowProblems();
        AudioManager.PlayClip(Clip.MoveBuilding);
    }

    private void OnFlipped(IGridObject gridObject)
    {
        _flip.StopAndReset();
        _flip.PlayFromStart();
        AudioManager.PlayClip(Clip.FlipBuilding);
    }

    private void OnFlipFinished(Tweener tweener)
    {
        if (tweener.IsPlaybackReversed)
            return;
        Pictures.Transform.SetFlipped(Preview.IsFlipped);
        tweener.PlayReverseFromEnd();
    }

    private void OnOutroFinished(Tweener tweener)
    {
        BuildingParticles.PlayOnce(TownEffects.Bang, _isometricGridView.Object, Preview.Area);
        AudioManager.PlayClip(Clip.DropBuilding);
        StartRoutine(MakeWay());
    }

    // Stays until the building or its construction site can be drawn. Otherwise the ground would be empty for some frames.
    private IEnumerator MakeWay()
    {
        if (_placedBuilding != null)
        {
            var parts = _isometricGridView.GetGridObjectView(_placedBuilding)?.Object.GetInChildren<SpriteRenderer>() ?? [];
            yield return new WaitForPictures(parts.Select(static part => part.Sprite).OfType<Sprite>());
            _isometricGridView.ShowGridObject(_placedBuilding);
        }
        Object.Destroy();
    }

    private IEnumerator PulseRoutine()
    {
        while (true)
        {
            yield return new WaitSeconds(PulseDelay);
            LandmarkBuildingView.PulseBoostedBuildingsInArea(
                _isometricGridView, LandmarkBuilding.GetBoostArea(Preview.Area, Preview.BoostTiles), PulseDuration);
        }
    }
}
