using System.Numerics;

namespace Harborside.Game.CityLife;

/// <summary>
/// A camera that the player controls: one pointer moves it; two pointers, the wheel and keys zoom. The point under the pointers stays in
/// place. The camera can zoom a little beyond its limits, and then returns. A smaller zoom value is nearer.
/// </summary>
public abstract class TouchCameraOperatorView(
    Camera camera, Timing timing, InputDisableRequestHandler inputDisableRequestHandler, InputHandlerFlags flags)
    : CameraOperatorView(timing, inputDisableRequestHandler, flags)
{
    // The scale factor for a press of plus or minus.
    private const float KeyZoom = 1.3f;

    private readonly List<Hit> _hits = [];
    private bool _pinching;

    // The zoom that the pinch gesture asks for, regardless of the limits.
    private float _pinchingZoom;

    // The position and zoom to which the camera is moving smoothly.
    private Vector2 _target;
    private float _zoomTarget;

    // The point of the screen that stays in place while the zoom returns to its limit.
    private Vector2 _zoomCenter;

    /// <summary>The camera with which other classes convert between the screen and the world.</summary>
    public Camera CameraToOperate => camera;

    /// <summary>The centre of the area that the camera can show.</summary>
    public Vector2 CenterPosition => CameraBounds.Centre;

    public override Vector2 CameraPosition
    {
        get => new(CameraToOperate.Transform.Position.X, CameraToOperate.Transform.Position.Y);
        set => Jump(value - GetBeyond(value, Zoom), Zoom);
    }

    public sealed override float Zoom
    {
        get => CameraZoom;
        set => Jump(CameraPosition - GetBeyond(CameraPosition, value), MathF.Min(value, FarthestZoom));
    }

    protected override bool IsMoving => base.IsMoving || _pinching || _target != CameraPosition || _zoomTarget != Zoom;

    protected override bool CanPlayerReachWorld
    {
        get
        {
            _hits.Clear();
            Application.Current.Events.FindHits(CameraToOperate.PixelArea.Centre, _hits);
            return _hits is [var first, ..] && first.Camera == CameraToOperate;
        }
    }

    /// <summary>The area that the camera can show. A view that is larger shows more than that.</summary>
    protected Rect CameraBounds { get; private set; }

    /// <summary>The share of the lower half of the screen that is covered. That part of the view may lie beyond the edge.</summary>
    protected virtual float CoveredBottomShare => 0;

    /// <summary>
    /// Zooming with the wheel is smooth. In seconds: after each such time, about a third of the distance to the target is left.
    /// </summary>
    protected abstract float DefaultZoomSmoothTime { get; }

    /// <summary>The zoom in the unit of the derived class.</summary>
    protected abstract float CameraZoom { get; set; }

    protected abstract float NearestZoom { get; }

    /// <summary>The farthest zoom at which the camera can rest.</summary>
    protected abstract float FarthestZoom { get; }

    /// <summary>How far gestures can move the zoom beyond its nearest and farthest limit.</summary>
    protected abstract (float Nearer, float Farther) ZoomRange { get; }

    /// <summary>Connects the camera with the player's input. Derived classes call this at the end of their constructors.</summary>
    protected void ConnectInput(CameraInput input, Rect cameraBounds)
    {
        CameraBounds = cameraBounds;
        Jump(CameraPosition, Zoom);
        Listen(OnPointerDown, on => input.PointerDownEvent += on, on => input.PointerDownEvent -= on);
        Listen(OnBeginPinch, on => input.BeginPinchEvent += on, on => input.BeginPinchEvent -= on);
        Listen(OnPinch, on => input.PinchEvent += on, on => input.PinchEvent -= on);
        Listen(OnEndPinch, on => input.EndPinchEvent += on, on => input.EndPinchEvent -= on);
        Listen(OnScroll, on => input.ScrollEvent += on, on => input.ScrollEvent -= on);
    }

    /// <summary>Returns half of the visible height in units of the world.</summary>
    protected abstract float GetHalfHeight(float zoom);

    protected override void Drag(Vector2 pixels)
    {
        // After building, the camera may still be returning from beyond the edge. That movement stays smooth.
        var inside = CameraPosition - GetBeyond(CameraPosition, Zoom);
        var position = inside - (pixels * GetUnitsPerPixel(Zoom));
        var way = position - GetBeyond(position, Zoom) - inside;
        _target += way;
        Place(CameraPosition + way, Zoom);
    }

    protected override void OnLateUpdate()
    {
        var seconds = Application.Current.Clock.Delta;
        if (!_pinching)
            SpringBack(seconds);
        _target -= GetBeyond(_target, _zoomTarget);
        Glide(seconds);
        ApplyCameraAnimation();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Application.Current.Events.KeyPressed += OnKeyPressed;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Application.Current.Events.KeyPressed -= OnKeyPressed;
        _pinching = false;
    }

    protected override void OnInputDisabled() => _pinching = false;

    private void OnKeyPressed(InputEvent input)
    {
        var scale = input.Key switch
        {
            Key.Plus or Key.Equals or Key.KeypadPlus => KeyZoom,
            Key.Minus or Key.KeypadMinus => 1 / KeyZoom,
            _ => 1,
        };
        if (scale != 1 && input.Kind is InputKind.KeyDown && CanPlayerReachWorld)
            OnScroll(CameraToOperate.PixelArea.Centre, scale);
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
        if (!_pinching)
            return;
        _pinchingZoom /= pinchEvent.ScaleDelta;
        _zoomCenter = pinchEvent.Center;
        if (pinchEvent.ScaleDelta != 1)
        {
            var zoom = Stretch(_pinchingZoom);
            var position = FindPositionAround(pinchEvent.Center - pinchEvent.Delta, CameraPosition, Zoom, zoom);
            Jump(position - GetBeyond(position, zoom), zoom);
        }
        Drag(pinchEvent.Delta);
    }

    private void OnEndPinch(PinchEventData pinchEvent)
    {
        if (_pinching && !IsAnimating && pinchEvent.Velocity.Length() >= VelocityStartMagnitudeThreshold)
            SetVelocityAnimation(pinchEvent.Velocity);
        _pinching = false;
    }

    private void OnScroll(Vector2 center, float scale)
    {
        if (IsInputDisabled || _pinching)
            return;
        if (IsAnimating)
            StopAllAnimations();
        var zoom = Stretch(Unstretch(_zoomTarget) / scale);
        _target = FindPositionAround(center, _target, _zoomTarget, zoom);
        _zoomTarget = zoom;
        _zoomCenter = center;
    }

    private void SpringBack(float seconds)
    {
        var beyond = GetZoomBeyond(_zoomTarget);
        if (beyond == 0)
            return;
        var zoom = _zoomTarget - (beyond * (MathF.Abs(beyond) < 0.1f ? 1 : 1 - RubberBand.Return(seconds)));
        (_target, _zoomTarget) = (FindPositionAround(_zoomCenter, _target, _zoomTarget, zoom), zoom);
    }

    private void Glide(float seconds)
    {
        var (distance, zoomDistance) = (_target - CameraPosition, _zoomTarget - Zoom);
        if (distance == Vector2.Zero && zoomDistance == 0)
            return;
        // The camera would never reach its target exactly, so it jumps there when it is close.
        var hasArrived = distance.Length() < 0.05f * GetUnitsPerPixel(Zoom) && MathF.Abs(zoomDistance) < 0.0002f * Zoom;
        var share = hasArrived ? 1 : 1 - MathF.Exp(-seconds / DefaultZoomSmoothTime);
        Place(hasArrived ? _target : CameraPosition + (distance * share), hasArrived ? _zoomTarget : Zoom + (zoomDistance * share));
    }

    private void Jump(Vector2 position, float zoom)
    {
        (_target, _zoomTarget) = (position, zoom);
        Place(position, zoom);
    }

    private void Place(Vector2 position, float zoom)
    {
        CameraZoom = zoom;
        CameraToOperate.Transform.Position = new Vector3(position, CameraToOperate.Transform.Position.Z);
    }

    private Vector2 GetHalfView(float zoom) => GetHalfHeight(zoom) * new Vector2(CameraToOperate.Aspect, 1);

    private float GetUnitsPerPixel(float zoom) => 2 * GetHalfHeight(zoom) / CameraToOperate.PixelArea.Height;

    /// <summary>Returns the camera position at which the same part of the world stays at a point of the screen after zooming.</summary>
    private Vector2 FindPositionAround(Vector2 point, Vector2 position, float zoom, float newZoom) =>
        position + ((point - CameraToOperate.PixelArea.Centre) * (GetUnitsPerPixel(zoom) - GetUnitsPerPixel(newZoom)));

    /// <summary>
    /// Returns how far a view extends beyond the bounds. A view that is larger than the bounds should be centred on them.
    /// </summary>
    private Vector2 GetBeyond(Vector2 position, float zoom)
    {
        var half = GetHalfView(zoom);
        var (min, max) = (CameraBounds.Min + (half * new Vector2(1, 1 - CoveredBottomShare)), CameraBounds.Max - half);
        var middle = CameraBounds.Centre;
        return position - Vector2.Clamp(position, Vector2.Min(min, middle), Vector2.Max(max, middle));
    }

    private float GetZoomBeyond(float zoom) => zoom - QVBUtilities.Clamp(zoom, NearestZoom, FarthestZoom);

    private float GetZoomRange(float beyond) => beyond > 0 ? ZoomRange.Farther : ZoomRange.Nearer;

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
