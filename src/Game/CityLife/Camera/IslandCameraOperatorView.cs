using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>
/// The camera over an island. One finger moves it, two fingers and the wheel bring it nearer, always around the point that they touch. Zoom is
/// half of the height that it shows: less is nearer.
/// </summary>
public sealed class IslandCameraOperatorView : CameraOperatorView
{
    /// <summary>From so far away the whole town is seen.</summary>
    public const float MinZoom = 1000;

    public const float MaxZoom = 150;

    /// <summary>The nearest that tutorials go.</summary>
    public const float TutorialMaxZoom = 250;

    /// <summary>How an island opens.</summary>
    public const float CenterZoom = (MaxZoom + MinZoom) / 3;

    private const float OpeningDuration = 1.2f;

    // Steps of the wheel glide: what is left after each such time is a third.
    private const float GlideTime = 0.06f;

    // In shares of what is seen.
    private const float SoftEdge = 0.12f;

    private IslandCameraOperator _islandCameraOperator = null!;
    private IslandInput _islandInput = null!;
    private IsometricGridView _isometricGridView = null!;
    private IExpansionManager<IExpansionBlock>? _expansionManager;
    private Rect _cameraBounds;
    private bool _pinching;

    // What the fingers ask for, whatever the limits.
    private float _pinchingZoom;

    // Where the camera glides to.
    private Vector2 _target;
    private float _zoomTarget = CenterZoom;

    // The point of the screen that stays when the zoom springs back.
    private Vector2 _zoomCenter;

    /// <summary>Others find places on the screen with it.</summary>
    public required Camera CameraToOperate { get; init; }

    /// <summary>The middle of the island.</summary>
    public Vector2 CenterPosition => _cameraBounds.Centre;

    public override Vector2 CameraPosition
    {
        get => new(CameraToOperate.Transform.Position.X, CameraToOperate.Transform.Position.Y);
        set => Jump(value - GetBeyond(value, Zoom), Zoom);
    }

    public override float Zoom
    {
        get => CameraToOperate.HalfHeight;
        set => Jump(CameraPosition - GetBeyond(CameraPosition, value), MathF.Min(value, FarthestZoom));
    }

    protected override bool IsMoving => base.IsMoving || _pinching || _target != CameraPosition || _zoomTarget != Zoom;

    // Small islands are not seen from so far that there is only sea at the edges.
    private float FarthestZoom => MathF.Min(MinZoom, MathF.Min(_cameraBounds.Height, _cameraBounds.Width / CameraToOperate.Aspect) / 2);

    private Vector2 HalfView => new(Zoom * CameraToOperate.Aspect, Zoom);

    public void Initialize(
        Timing timing, InputDisableRequestHandler inputDisableRequestHandler, IslandCameraOperator islandCameraOperator, IslandInput islandInput,
        Rect islandBounds, IsometricGridView isometricGridView, IExpansionManager<IExpansionBlock>? expansionManager)
    {
        InitializeCameraOperator(timing, inputDisableRequestHandler, InputHandlerFlags.IslandCamera);
        (_islandCameraOperator, _islandInput, _isometricGridView) = (islandCameraOperator, islandInput, isometricGridView);
        (_expansionManager, _cameraBounds) = (expansionManager, islandBounds);

        CameraPosition = expansionManager != null && ExpansionUtilities.TryGetLargestUnlockedExpansionGroupCenter(expansionManager, out var centre)
            ? isometricGridView.GridPointToWorldPosition(centre)
            : CenterPosition;
        ScrollAndZoom(null, CameraPosition, MinZoom, CenterZoom, OpeningDuration);

        _islandCameraOperator.ScrollToEvent += OnScrollTo;
        _islandCameraOperator.ScrollToClosestExpansionEvent += OnScrollToClosestExpansion;
        _islandInput.PointerDownEvent += OnPointerDown;
        _islandInput.BeginPinchEvent += OnBeginPinch;
        _islandInput.PinchEvent += OnPinch;
        _islandInput.EndPinchEvent += OnEndPinch;
        _islandInput.ScrollEvent += OnScroll;
    }

    protected override void Drag(Vector2 pixels)
    {
        var range = HalfView * 2 * SoftEdge;
        var beyond = GetBeyond(CameraPosition, Zoom);
        var pulled = CameraPosition - beyond + RubberBand.Unstretch(beyond, range) - (pixels * GetUnitsPerPixel(Zoom));
        var pull = GetBeyond(pulled, Zoom);
        Jump(pulled - pull + RubberBand.Stretch(pull, range), Zoom);
    }

    protected override void OnLateUpdate()
    {
        var seconds = Application.Current.Clock.Delta;
        if (!_pinching)
            SpringBack(seconds);
        Glide(seconds);
        ApplyCameraAnimation();
    }

    protected override void OnDestroyed()
    {
        _islandCameraOperator.ScrollToEvent -= OnScrollTo;
        _islandCameraOperator.ScrollToClosestExpansionEvent -= OnScrollToClosestExpansion;
        _islandInput.PointerDownEvent -= OnPointerDown;
        _islandInput.BeginPinchEvent -= OnBeginPinch;
        _islandInput.PinchEvent -= OnPinch;
        _islandInput.EndPinchEvent -= OnEndPinch;
        _islandInput.ScrollEvent -= OnScroll;
        base.OnDestroyed();
    }

    private void OnScrollTo(GridPoint target, float duration) =>
        ScrollTo(null, _isometricGridView.GridPointToWorldPosition(target), duration, stopQueuedAnimations: true);

    private void OnScrollToClosestExpansion(float duration)
    {
        var tile = _isometricGridView.WorldPositionToGridPoint(CameraPosition);
        if (_expansionManager?.GetClosestExpansionBlock(tile)?.BuySign is { } sign)
            OnScrollTo(sign.Area.Center, duration);
    }

    private void OnPointerDown(Pointer pointer)
    {
        if (IsInputDisabled)
            return;
        StopAnimation();
        Jump(CameraPosition, Zoom);
    }

    private void OnBeginPinch(PinchEventData pinchEvent)
    {
        if (IsInputDisabled)
            return;
        StopAnimation();
        _pinching = true;
        _pinchingZoom = Unstretch(Zoom);
    }

    private void OnPinch(PinchEventData pinchEvent)
    {
        if (IsInputDisabled || !_pinching)
            return;
        _pinchingZoom /= pinchEvent.ScaleDelta;
        _zoomCenter = pinchEvent.Center;
        var zoom = Stretch(_pinchingZoom);
        if (pinchEvent.ScaleDelta != 1)
            Jump(FindPositionAround(pinchEvent.Center - pinchEvent.Delta, CameraPosition, Zoom, zoom), zoom);
        Drag(pinchEvent.Delta);
    }

    private void OnEndPinch(PinchEventData pinchEvent)
    {
        _pinching = false;
        if (IsInputDisabled)
            return;
        if (!IsAnimating && pinchEvent.Velocity.Length() >= VelocityStartMagnitudeThreshold)
            SetVelocityAnimation(pinchEvent.Velocity);
    }

    private void OnScroll(Vector2 center, float scale)
    {
        if (IsInputDisabled || _pinching)
            return;
        if (IsAnimating)
            StopAllAnimations();
        var zoom = Stretch(Unstretch(_zoomTarget) / scale);
        (_target, _zoomTarget, _zoomCenter) = (FindPositionAround(center, _target, _zoomTarget, zoom), zoom, center);
    }

    private void SpringBack(float seconds)
    {
        var kept = RubberBand.Return(seconds);
        var beyondZoom = GetZoomBeyond(_zoomTarget);
        if (beyondZoom != 0)
        {
            var zoom = _zoomTarget - (beyondZoom * (MathF.Abs(beyondZoom) < 0.1f ? 1 : 1 - kept));
            (_target, _zoomTarget) = (FindPositionAround(_zoomCenter, _target, _zoomTarget, zoom), zoom);
        }
        var beyond = GetBeyond(_target, _zoomTarget);
        if (beyond != Vector2.Zero)
            _target -= beyond * (beyond.Length() < 0.1f ? 1 : 1 - kept);
    }

    private void Glide(float seconds)
    {
        var (way, zoomWay) = (_target - CameraPosition, _zoomTarget - Zoom);
        if (way == Vector2.Zero && zoomWay == 0)
            return;
        // Near its end it arrives, or it would be on its way for ever.
        var isThere = way.Length() < 0.05f * GetUnitsPerPixel(Zoom) && MathF.Abs(zoomWay) < 0.0002f * Zoom;
        var share = isThere ? 1 : 1 - MathF.Exp(-seconds / GlideTime);
        Place(isThere ? _target : CameraPosition + (way * share), isThere ? _zoomTarget : Zoom + (zoomWay * share));
    }

    private void Jump(Vector2 position, float zoom)
    {
        (_target, _zoomTarget) = (position, zoom);
        Place(position, zoom);
    }

    private void Place(Vector2 position, float zoom)
    {
        CameraToOperate.HalfHeight = zoom;
        CameraToOperate.Transform.Position = new Vector3(position, CameraToOperate.Transform.Position.Z);
    }

    private float GetUnitsPerPixel(float zoom) => 2 * zoom / CameraToOperate.PixelArea.Height;

    /// <summary>Where the camera must go so that the same thing stays at a point of the screen.</summary>
    private Vector2 FindPositionAround(Vector2 point, Vector2 position, float zoom, float newZoom) =>
        position + ((point - CameraToOperate.PixelArea.Centre) * (GetUnitsPerPixel(zoom) - GetUnitsPerPixel(newZoom)));

    /// <summary>How far a view lies beyond the edges of the island.</summary>
    private Vector2 GetBeyond(Vector2 position, float zoom)
    {
        var half = new Vector2(zoom * CameraToOperate.Aspect, zoom);
        var (min, max) = (_cameraBounds.Min + half, _cameraBounds.Max - half);
        var middle = _cameraBounds.Centre;
        return position - Vector2.Clamp(position, Vector2.Min(min, middle), Vector2.Max(max, middle));
    }

    private float GetZoomBeyond(float zoom) => zoom - Math.Clamp(zoom, MaxZoom, FarthestZoom);

    private float GetZoomRange(float beyond) => beyond > 0 ? (MinZoom - MaxZoom) / 2 : MinZoom - MaxZoom;

    private float Stretch(float zoom)
    {
        var pull = GetZoomBeyond(zoom);
        return zoom - pull + RubberBand.Stretch(pull, GetZoomRange(pull));
    }

    private float Unstretch(float zoom)
    {
        var beyond = GetZoomBeyond(zoom);
        return zoom - beyond + RubberBand.Unstretch(beyond, GetZoomRange(beyond));
    }
}
