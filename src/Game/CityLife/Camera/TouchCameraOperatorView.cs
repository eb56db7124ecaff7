using System.Numerics;

namespace Harborside.Game.CityLife;

/// <summary>
/// A camera that follows the player's fingers. One moves it, two and the wheel bring it nearer, always around the point that they touch. It
/// can be pulled a little beyond its limits and comes back. Less zoom is nearer.
/// </summary>
public abstract class TouchCameraOperatorView(
    Camera camera, Timing timing, InputDisableRequestHandler inputDisableRequestHandler, InputHandlerFlags flags)
    : CameraOperatorView(timing, inputDisableRequestHandler, flags)
{
    // Steps of the wheel glide: what is left after each such time is a third.
    private const float GlideTime = 0.06f;

    // What a press of plus or minus brings.
    private const float KeyZoom = 1.3f;

    // In shares of what is seen.
    private const float SoftEdge = 0.12f;

    private readonly List<Hit> _hits = [];
    private bool _pinching;

    // What the fingers ask for, whatever the limits.
    private float _pinchingZoom;

    // Where the camera glides to.
    private Vector2 _target;
    private float _zoomTarget;

    // The point of the screen that stays when the zoom springs back.
    private Vector2 _zoomCenter;

    /// <summary>Others find places on the screen with it.</summary>
    public Camera CameraToOperate => camera;

    /// <summary>The middle of what can be seen.</summary>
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

    protected override bool IsWithinReach
    {
        get
        {
            _hits.Clear();
            Application.Current.Events.FindHits(CameraToOperate.PixelArea.Centre, _hits);
            return _hits is [var first, ..] && first.Camera == CameraToOperate;
        }
    }

    /// <summary>Nothing beyond is seen, as far as there is room for the picture.</summary>
    protected Rect CameraBounds { get; private set; }

    /// <summary>How much of the lower half of the screen is hidden, so that it may lie beyond the edge.</summary>
    protected virtual float HiddenFoot => 0;

    /// <summary>The zoom as the camera knows it.</summary>
    protected abstract float CameraZoom { get; set; }

    protected abstract float NearestZoom { get; }

    /// <summary>From where the camera rests at most.</summary>
    protected abstract float FarthestZoom { get; }

    /// <summary>How far fingers can pull the zoom beyond its limits, nearer and farther.</summary>
    protected abstract (float Nearer, float Farther) ZoomRange { get; }

    /// <summary>The last thing that an heir does when it is made.</summary>
    protected void FollowFingers(CameraInput input, Rect cameraBounds)
    {
        CameraBounds = cameraBounds;
        Jump(CameraPosition, Zoom);
        Listen(OnPointerDown, on => input.PointerDownEvent += on, on => input.PointerDownEvent -= on);
        Listen(OnBeginPinch, on => input.BeginPinchEvent += on, on => input.BeginPinchEvent -= on);
        Listen(OnPinch, on => input.PinchEvent += on, on => input.PinchEvent -= on);
        Listen(OnEndPinch, on => input.EndPinchEvent += on, on => input.EndPinchEvent -= on);
        Listen(OnScroll, on => input.ScrollEvent += on, on => input.ScrollEvent -= on);
    }

    /// <summary>Half of the height that is seen.</summary>
    protected abstract float GetHalfHeight(float zoom);

    protected override void Drag(Vector2 pixels)
    {
        var range = GetHalfView(Zoom) * 2 * SoftEdge;
        var beyond = GetBeyond(CameraPosition, Zoom);
        var pulled = CameraPosition - beyond + RubberBand.Unstretch(beyond, range) - (pixels * GetUnitsPerPixel(Zoom));
        var pull = GetBeyond(pulled, Zoom);
        var position = pulled - pull + RubberBand.Stretch(pull, range);
        // Wherever it glides to, it goes on from here.
        _target += position - CameraPosition;
        Place(position, Zoom);
    }

    protected override void OnLateUpdate()
    {
        var seconds = Application.Current.Clock.Delta;
        if (!_pinching)
            SpringBack(seconds);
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
        if (scale != 1 && input.Kind is InputKind.KeyDown && IsWithinReach)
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
        var zoom = Stretch(_pinchingZoom);
        if (pinchEvent.ScaleDelta != 1)
            Jump(FindPositionAround(pinchEvent.Center - pinchEvent.Delta, CameraPosition, Zoom, zoom), zoom);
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
        if (beyond == Vector2.Zero)
            return;
        _target -= beyond * (beyond.Length() < 0.1f ? 1 : 1 - kept);
        // Whoever is flung against the edge bounces off, but still slides along it.
        BrakeFling(new Vector2(beyond.X == 0 ? 1 : kept, beyond.Y == 0 ? 1 : kept));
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
        CameraZoom = zoom;
        CameraToOperate.Transform.Position = new Vector3(position, CameraToOperate.Transform.Position.Z);
    }

    private Vector2 GetHalfView(float zoom) => GetHalfHeight(zoom) * new Vector2(CameraToOperate.Aspect, 1);

    private float GetUnitsPerPixel(float zoom) => 2 * GetHalfHeight(zoom) / CameraToOperate.PixelArea.Height;

    /// <summary>Where the camera must go so that the same thing stays at a point of the screen.</summary>
    private Vector2 FindPositionAround(Vector2 point, Vector2 position, float zoom, float newZoom) =>
        position + ((point - CameraToOperate.PixelArea.Centre) * (GetUnitsPerPixel(zoom) - GetUnitsPerPixel(newZoom)));

    /// <summary>How far a view lies beyond the edges. Where there is no room for it, it belongs into the middle.</summary>
    private Vector2 GetBeyond(Vector2 position, float zoom)
    {
        var half = GetHalfView(zoom);
        var (min, max) = (CameraBounds.Min + (half * new Vector2(1, 1 - HiddenFoot)), CameraBounds.Max - half);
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
