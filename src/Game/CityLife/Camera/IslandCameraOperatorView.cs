using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>The camera over an island. Zoom is half of the height that it shows.</summary>
public sealed class IslandCameraOperatorView : TouchCameraOperatorView
{
    /// <summary>From so far away the whole town is seen.</summary>
    public const float MinZoom = 1000;

    public const float MaxZoom = 150;

    /// <summary>The nearest that tutorials go.</summary>
    public const float TutorialMaxZoom = 250;

    /// <summary>How an island opens.</summary>
    public const float CenterZoom = (MaxZoom + MinZoom) / 3;

    private const float OpeningDuration = 1.2f;

    // In halves of the screen: what lies farther above or below its middle may lie under a bar.
    private const float FreeHeight = 0.35f;

    private readonly IsometricGridView _isometricGridView;
    private readonly IExpansionManager<IExpansionBlock>? _expansionManager;

    public IslandCameraOperatorView(
        Camera camera, Timing timing, InputDisableRequestHandler inputDisableRequestHandler, IslandCameraOperator islandCameraOperator, IslandInput islandInput,
        Rect islandBounds, IsometricGridView isometricGridView, IExpansionManager<IExpansionBlock>? expansionManager, GridPoint? townCentre)
        : base(camera, timing, inputDisableRequestHandler, InputHandlerFlags.IslandCamera)
    {
        (_isometricGridView, _expansionManager) = (isometricGridView, expansionManager);
        FollowFingers(islandInput, islandBounds);

        // From far away it can't look at the edge of the island yet.
        var start = (islandCameraOperator.TakeBeginning() ?? townCentre) is { } beginning
            ? isometricGridView.GridPointToWorldPosition(beginning)
            : CenterPosition;
        CameraPosition = start;
        ScrollAndZoom(null, start, MinZoom, CenterZoom, OpeningDuration);

        Listen(OnScrollTo, on => islandCameraOperator.ScrollToEvent += on, on => islandCameraOperator.ScrollToEvent -= on);
        Listen(
            OnScrollToClosestExpansion,
            on => islandCameraOperator.ScrollToClosestExpansionEvent += on, on => islandCameraOperator.ScrollToClosestExpansionEvent -= on);
    }

    /// <summary>Goes to a place. At the edge of the island it comes nearer, until no bar lies over the place.</summary>
    public void Show(Vector2 place, float duration)
    {
        var toEdge = MathF.Min(place.Y - CameraBounds.Min.Y, CameraBounds.Max.Y - place.Y);
        var zoom = MathF.Min(Zoom, MathF.Max(MaxZoom, toEdge / (1 - FreeHeight)));
        ScrollAndZoom(null, place, null, zoom, duration);
    }

    protected override float CameraZoom
    {
        get => CameraToOperate.HalfHeight;
        set => CameraToOperate.HalfHeight = value;
    }

    protected override float NearestZoom => MaxZoom;

    // Small islands are not seen from so far that there is only sea at the edges.
    protected override float FarthestZoom =>
        MathF.Min(MinZoom, MathF.Min(CameraBounds.Height, CameraBounds.Width / CameraToOperate.Aspect) / 2);

    protected override (float Nearer, float Farther) ZoomRange => (MinZoom - MaxZoom, (MinZoom - MaxZoom) / 2);

    protected override float GetHalfHeight(float zoom) => zoom;

    private void OnScrollTo(GridPoint target, float duration) =>
        Show(_isometricGridView.GridPointToWorldPosition(target), duration);

    private void OnScrollToClosestExpansion(float duration)
    {
        var tile = _isometricGridView.WorldPositionToGridPoint(CameraPosition);
        if (_expansionManager?.GetClosestExpansionBlock(tile)?.BuySign is { } sign)
            OnScrollTo(sign.Area.Center, duration);
    }
}
