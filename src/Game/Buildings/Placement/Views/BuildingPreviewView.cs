using System.Collections;
using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// The building in the player's hand: lifted with a piece of ground, red where it can't stand. The picture follows the finger while the
/// building itself jumps from tile to tile.
/// </summary>
public sealed class BuildingPreviewView : GridObjectBaseView, IDragBegin, IDrag, IDragEnd, IPointerEnter, IPointerClick, IPinchHandler
{
    private const float PulseDelay = 2, PulseDuration = 1;

    // From the edge of the ground, in tiles.
    private const float ArrowDistance = 0.72f;

    private static readonly Colour BoostColor = new(0.6f, 0.16f, 0.78f, 0.3f);
    private static readonly Colour BlockedColor = new(1, 0.4f, 0.38f);

    private BuildingPreview _buildingPreview = null!;
    private IsometricGridView _isometricGridView = null!;
    private IBuilding? _placedBuilding;
    private bool _transferDrag = true;

    public BuildingPreview Preview => _buildingPreview;

    /// <summary>What is lifted: the picture and its ground.</summary>
    public required SceneObject Hover { get; init; }

    public required SpriteRenderer Floor { get; init; }

    public required SpriteRenderer Hole { get; init; }

    /// <summary>They point away from the ground, each across one of its sides. A click moves the building by a tile.</summary>
    public required IReadOnlyList<(BoxCollider Arrow, Direction Direction)> Arrows { get; init; }

    public required PolygonCollider BuildingCollider { get; init; }

    public required PolygonCollider FloorCollider { get; init; }

    public required Tweener IntroTweener { get; init; }

    public required Tweener IdleTweener { get; init; }

    public required Tweener OutroTweener { get; init; }

    /// <summary>The first half of turning round, after which the picture is mirrored; played backwards it is the second.</summary>
    public required Tweener FlipTweener { get; init; }

    private GridObjectRendererGroup Pictures => RendererGroup!;

    public void Initialize(BuildingPreview buildingPreview, IsometricGridView isometricGridView)
    {
        (_buildingPreview, _isometricGridView) = (buildingPreview, isometricGridView);
        Object.Name = $"Preview of {buildingPreview.BuildingProperties.BaseKey}";
        ShowBuilding();
        ShowGround(buildingPreview.Area.Size);
        ShowBoost();
        Place();
        UpdateColor();

        if (buildingPreview.OriginalBuilding is { } building)
            isometricGridView.HideGridObject(building);
        AudioManager.PlayClip(buildingPreview.OriginalBuilding == null ? Clip.NewBuilding : Clip.LiftBuilding);
        BuildingParticles.PlayOnce(TownEffects.Lift, isometricGridView.Object, buildingPreview.Area);
        IntroTweener.FinishedPlaying += OnIntroFinished;
        OutroTweener.FinishedPlaying += OnOutroFinished;
        FlipTweener.FinishedPlaying += OnFlipFinished;
        buildingPreview.MovedEvent += OnMoved;
        buildingPreview.FlippedEvent += OnFlipped;
        IntroTweener.PlayFromStart();
    }

    /// <summary>A new building vanishes, one that was to be moved goes back to its place.</summary>
    public void CancelPreview()
    {
        if (_buildingPreview.OriginalBuilding is not { } building)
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

    /// <summary>Brings it to where the player points. Whoever hits a street or a wall means the free ground beside it.</summary>
    public void JumpTo(Vector2 point)
    {
        var index = FindIndex(FindCorner(point));
        if (!_buildingPreview.CanPlaceAt(index))
        {
            var place = _isometricGridView.WorldPositionToGridPoint(point);
            index = new GridArea(index + new GridIndex(1, 1), new GridSize(3, 3)).Indices.Where(_buildingPreview.CanPlaceAt)
                .DefaultIfEmpty(index).MinBy(near => (_buildingPreview.Area with { Index = near }).Center.DistanceTo(place));
        }
        MoveInside(index);
    }

    /// <summary>The building itself takes the click too, lest it go to the ground behind it.</summary>
    public void OnPointerClick(Pointer pointer)
    {
        foreach (var (arrow, direction) in Arrows)
        {
            if (pointer.Current.Object == arrow.Object)
                MoveInside(_buildingPreview.Area.Index.GetNeighbour(direction));
        }
    }

    public void OnDragBegin(Pointer pointer) => FPSLimiter.PushUnlimitedFPSRequest(FPSLimitRequestSource.BuildingBuilder);

    public void OnDrag(Pointer pointer)
    {
        var corner = FindCorner(pointer.Current.Point);
        MoveTo(FindIndex(corner));
        Hover.Transform.Position = new Vector3(corner - _isometricGridView.GridIndexToWorldPosition(_buildingPreview.Area.Index), 0);
    }

    public void OnDragEnd(Pointer pointer)
    {
        FPSLimiter.PopUnlimitedFPSRequest(FPSLimitRequestSource.BuildingBuilder);
        UpdateColor();
        Hover.Transform.Position = Vector3.Zero;
    }

    /// <summary>The finger that lifted a building by a long press goes on with dragging it.</summary>
    public void OnPointerEnter(Pointer pointer)
    {
        if (!_transferDrag || pointer.Pressed == null)
            return;
        _transferDrag = false;
        (pointer.Press, pointer.Pressed, pointer.Dragged, pointer.MayClick) = (pointer.Current, Object, Object, false);
    }

    // The camera stands still while a building is dragged.
    void IPinchHandler.OnPinch(PinchEventData pinchEvent)
    {
    }

    protected override void OnSortingOrderChanged(int sortingOrder)
    {
    }

    protected override void OnDestroyed()
    {
        FPSLimiter.PopUnlimitedFPSRequest(FPSLimitRequestSource.BuildingBuilder);
        if (_buildingPreview == null)
            return;
        _buildingPreview.MovedEvent -= OnMoved;
        _buildingPreview.FlippedEvent -= OnFlipped;
    }

    private void ShowBuilding()
    {
        Pictures.Show(_buildingPreview.BuildingProperties, _buildingPreview.BuildingImageData);
        Pictures.Transform.SetFlipped(_buildingPreview.IsFlipped);
        BuildingCollider.Paths = [[.. Resources.Pictures.GetTapArea(Pictures.Picture)]];
    }

    private void ShowGround(GridSize size)
    {
        var style = SurfaceTypeStyleSettingsAssetCollection.GetAsset(_buildingPreview.BuildingProperties.SurfaceType);
        (Floor.Sprite, Hole.Sprite) = (style.Floor, style.Hole);

        // Both are painted for two by two tiles.
        Floor.Transform.Scale = Hole.Transform.Scale = new Vector2(size.U, size.V) / 2;
        var tile = IsometricProjection.ElementSize;
        var centre = new Vector2(0, tile.Y * size.V / 2);
        var origin = IsometricProjection.GridPointToLocalPosition(default);
        foreach (var (arrow, direction) in Arrows)
        {
            var step = IsometricProjection.GridPointToLocalPosition(new GridPoint(default(GridIndex).GetNeighbour(direction))) - origin;
            arrow.Transform.Position = new Vector3(centre + (step * ((size.V / 2f) + ArrowDistance)), 0);
        }
        FloorCollider.Paths =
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
        if (_buildingPreview.BoostTiles is not (> 0 and var reach))
            return;
        var size = _buildingPreview.Area.Size;
        BuildingUnderlay.Create(Object, BoostColor, size, scaleOffset: 0).SetSize(size.U + (2 * reach), size.V, scaleOffset: 0);
        StartRoutine(PulseRoutine());
    }

    // The finger holds the middle of the ground, and the nearest tiles count.
    private Vector2 FindCorner(Vector2 middle) => middle - new Vector2(0, IsometricProjection.ElementSize.Y / 2 * _buildingPreview.Area.Size.V);

    private GridIndex FindIndex(Vector2 corner) =>
        _isometricGridView.WorldPositionToGridIndex(corner + new Vector2(0, IsometricProjection.ElementSize.Y / 2));

    private void MoveInside(GridIndex index)
    {
        var (size, grid) = (_buildingPreview.Area.Size, _isometricGridView.IsometricGrid.Size);
        MoveTo(new GridIndex(Math.Clamp(index.U, size.U - 1, grid.U - 1), Math.Clamp(index.V, size.V - 1, grid.V - 1)));
    }

    private void MoveTo(GridIndex index)
    {
        if (_isometricGridView.IsometricGrid.IsWithinBounds(index))
            _buildingPreview.MoveTo(index);
    }

    private void Place() => UpdatePosition(_buildingPreview.Area.Index, _buildingPreview.Area.Size);

    private void UpdateColor()
    {
        var colour = _buildingPreview.CanPlace ? Colour.White : BlockedColor;
        Pictures.SetColor(colour);
        Floor.Colour = Hole.Colour = colour;
    }

    private void Drop(IBuilding building)
    {
        _placedBuilding = building;
        IntroTweener.StopIfPlaying();
        IdleTweener.StopAndReset();
        Hover.Transform.Position = Vector3.Zero;
        BuildingCollider.IsEnabled = FloorCollider.IsEnabled = false;
        foreach (var (arrow, _) in Arrows)
            arrow.IsEnabled = false;
        OutroTweener.PlayFromStart();
    }

    private void OnMoved(IGridObject gridObject)
    {
        Place();
        UpdateColor();
        AudioManager.PlayClip(Clip.MoveBuilding);
    }

    private void OnFlipped(IGridObject gridObject)
    {
        FlipTweener.StopAndReset();
        FlipTweener.PlayFromStart();
        AudioManager.PlayClip(Clip.FlipBuilding);
    }

    private void OnIntroFinished(Tweener tweener) => IdleTweener.PlayFromStart();

    private void OnFlipFinished(Tweener tweener)
    {
        if (tweener.IsPlaybackReversed)
            return;
        Pictures.Transform.SetFlipped(_buildingPreview.IsFlipped);
        tweener.PlayReverseFromEnd();
    }

    private void OnOutroFinished(Tweener tweener)
    {
        BuildingParticles.PlayOnce(TownEffects.Bang, _isometricGridView.Object, _buildingPreview.Area);
        AudioManager.PlayClip(Clip.DropBuilding);
        if (_placedBuilding != null)
            _isometricGridView.ShowGridObject(_placedBuilding);
        Object.Destroy();
    }

    private IEnumerator PulseRoutine()
    {
        while (true)
        {
            yield return new WaitSeconds(PulseDelay);
            LandmarkBuildingView.PulseBoostedBuildingsInArea(
                _isometricGridView, LandmarkBuilding.GetBoostArea(_buildingPreview.Area, _buildingPreview.BoostTiles), PulseDuration);
        }
    }
}
