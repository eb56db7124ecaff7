using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>The camera over an island. Zoom is half of the height that it shows.</summary>
public sealed class IslandCameraOperatorView : TouchCameraOperatorView
{
    /// <summary>The farthest zoom, at which the whole town is visible.</summary>
    public const float MinZoom = 1000;

    public const float MaxZoom = 150;

    /// <summary>The nearest zoom that tutorials use.</summary>
    public const float TutorialMaxZoom = 250;

    /// <summary>The zoom at which an island opens.</summary>
    public const float CenterZoom = (MaxZoom + MinZoom) / 3;

    private const float OpeningDuration = 1.2f, FollowDuration = 8;

    // The share of the lower half of the screen that the bars for building cover.
    private const float ShareCoveredWhileBuilding = 0.5f;

    private readonly IsometricGridView _isometricGridView;
    private readonly IExpansionManager<IExpansionBlock>? _expansionManager;

    public IslandCameraOperatorView(
        Camera camera, Timing timing, InputDisableRequestHandler inputDisableRequestHandler, IslandCameraOperator islandCameraOperator, IslandInput islandInput,
        Rect islandBounds, IsometricGridView isometricGridView, IExpansionManager<IExpansionBlock>? expansionManager, GridPoint? townCentre)
        : base(camera, timing, inputDisableRequestHandler, InputHandlerFlags.IslandCamera)
    {
        (_isometricGridView, _expansionManager) = (isometricGridView, expansionManager);
        ConnectInput(islandInput, islandBounds);

        // At the farthest zoom, the camera can't centre a position near the edge of the island yet. It gets there while it zooms in.
        var start = (islandCameraOperator.TakeInitialPosition(() => FindClosestExpansion(townCentre)) ?? townCentre) is { } initialPosition
            ? isometricGridView.GridPointToWorldPosition(initialPosition)
            : CenterPosition;
        CameraPosition = start;
        ScrollAndZoom(null, start, MinZoom, CenterZoom, OpeningDuration);

        Listen(OnScrollTo, on => islandCameraOperator.ScrollToEvent += on, on => islandCameraOperator.ScrollToEvent -= on);
        Listen(
            OnScrollToClosestExpansion,
            on => islandCameraOperator.ScrollToClosestExpansionEvent += on, on => islandCameraOperator.ScrollToClosestExpansionEvent -= on);
    }

    /// <summary>
    /// Returns whether the player is building. Then the camera can move farther beyond the lower edge, where a bar covers the view.
    /// </summary>
    public Func<bool>? IsBuilding { get; set; }

    protected override float CoveredBottomShare => IsBuilding?.Invoke() == true ? ShareCoveredWhileBuilding : 0;

    protected override float DefaultZoomSmoothTime => 0.1f;

    protected override float CameraZoom
    {
        get => CameraToOperate.HalfHeight;
        set => CameraToOperate.HalfHeight = value;
    }

    protected override float NearestZoom => MaxZoom;

    // On small islands the farthest zoom is nearer, so that the edges don't show only sea.
    protected override float FarthestZoom =>
        MathF.Min(MinZoom, MathF.Min(CameraBounds.Height, CameraBounds.Width / CameraToOperate.Aspect) / 2);

    protected override (float Nearer, float Farther) ZoomRange => (MinZoom - MaxZoom, (MinZoom - MaxZoom) / 2);

    /// <summary>Follows a person, car or boat for a while. The player can stop the camera with a press.</summary>
    public void Follow(RoadAgent roadAgent) => StartAnimation(
        new CameraAnimationBuilder(FollowDuration).SetFollowTarget(
            () => _isometricGridView.GridPointToWorldPosition(roadAgent.Position), new Vector2(0, IsometricGridView.ElementSize.Y)),
        stopQueuedAnimations: true);

    protected override float GetHalfHeight(float zoom) => zoom;

    private void OnScrollTo(GridPoint target, float duration) =>
        ScrollTo(null, _isometricGridView.GridPointToWorldPosition(target), duration);

    private void OnScrollToClosestExpansion(float duration)
    {
        if (FindClosestExpansion(null) is { } land)
            OnScrollTo(land, duration);
    }

    private GridPoint? FindClosestExpansion(GridPoint? place) => _expansionManager?.GetClosestExpansionBlock(
        place ?? _isometricGridView.WorldPositionToGridPoint(CameraPosition))?.BuySign?.Area.Center;
}
