using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Shows a road as the player is drawing it: new ones blue, those that will go red. A new piece falls into its hole, and one-way roads have
/// arrows.
/// </summary>
public sealed class RoadPreviewView : GridObjectView
{
    private static readonly Colour PreviewColor = new(128 / 255f, 196 / 255f, 1);
    private static readonly Colour RemoveColor = new(1, 128 / 255f, 128 / 255f, 120 / 255f);

    private RoadPreview _roadPreview = null!;
    private bool _isAnimating;

    public required RoadRenderer RoadRenderer { get; init; }

    /// <summary>The ground that falls with the road.</summary>
    public required SpriteRenderer Floor { get; init; }

    public required SpriteRenderer Hole { get; init; }

    public required IReadOnlyDictionary<Direction, SceneObject> Arrows { get; init; }

    public required Tweener PlaceTweener { get; init; }

    public required Tweener TurnTweener { get; init; }

    public required BuildingParticles Dust { get; init; }

    public GridIndex Index => _roadPreview.Area.Index;

    public void Initialize(RoadPreview roadPreview, IsometricGridView isometricGridView)
    {
        base.Initialize(roadPreview, isometricGridView);
        _roadPreview = roadPreview;
        if (roadPreview.ExistingRoad is { } road)
            isometricGridView.HideGridObject(road);
        var style = SurfaceTypeStyleSettingsAssetCollection.GetAsset(isometricGridView.IsometricGrid.GetSurfaceType(Index));
        (Floor.Sprite, Hole.Sprite) = (style.Floor, style.Hole);
        roadPreview.DirectionChangedEvent += OnDirectionChanged;
        roadPreview.RoadTileChangedEvent += UpdateSprites;
        roadPreview.RoadLayersChangedEvent += OnRoadLayersChanged;
        PlaceTweener.FinishedPlaying += OnAnimated;
        TurnTweener.FinishedPlaying += OnAnimated;
        Dust.Initialize(GridSize.One);
        EndAnimation();
        UpdateSprites();
        UpdateColor();
    }

    public void PlayPlaceAnimation()
    {
        if (!_roadPreview.IsDestroyPreview)
            Animate(PlaceTweener);
    }

    /// <summary>Gives the place back to the road that lies there.</summary>
    public void DestroyRoadPreview()
    {
        if (_roadPreview.ExistingRoad is { } road)
            IsometricGridView.ShowGridObject(road);
        Object.Destroy();
    }

    protected override void OnDestroyed()
    {
        _roadPreview.DirectionChangedEvent -= OnDirectionChanged;
        _roadPreview.RoadTileChangedEvent -= UpdateSprites;
        _roadPreview.RoadLayersChangedEvent -= OnRoadLayersChanged;
        base.OnDestroyed();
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
            Animate(TurnTweener);
    }

    private void UpdateSprites()
    {
        if (!_roadPreview.IsDestroyPreview)
            RoadRenderer.UpdateSprites(_roadPreview);
        else if (_roadPreview.ExistingRoad is { } road)
            RoadRenderer.UpdateSprites(road);
    }

    private void UpdateColor()
    {
        var type = _roadPreview.IsDirty || _roadPreview.IsDestroyPreview ? MaterialType.Sprite_GreyscaleTint : MaterialType.Sprite_Transparent;
        var colour = _roadPreview.IsDestroyPreview ? RemoveColor : _roadPreview.IsDirty ? PreviewColor : Colour.White;
        RoadRenderer.SetLook(colour, MaterialAssetCollection.GetAsset(type).Material);
    }

    private void UpdateDirection()
    {
        var direction = _isAnimating ? Direction.None : _roadPreview.GetOneWayRoadLayer()?.MoveDirection ?? Direction.None;
        foreach (var (way, arrow) in Arrows)
            arrow.IsActive = direction.HasFlag(way);
    }

    private void Animate(Tweener tweener)
    {
        PlaceTweener.StopIfPlaying();
        TurnTweener.StopIfPlaying();
        (_isAnimating, Hole.IsEnabled, Floor.IsEnabled) = (true, true, true);
        UpdateDirection();
        tweener.PlayFromStart();
    }

    private void OnAnimated(Tweener tweener)
    {
        EndAnimation();
        Dust.Play();
    }

    private void EndAnimation()
    {
        (_isAnimating, Hole.IsEnabled, Floor.IsEnabled) = (false, false, false);
        UpdateDirection();
    }
}
