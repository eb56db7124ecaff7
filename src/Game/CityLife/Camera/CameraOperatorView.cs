using System.Numerics;
using Harborside.Game.Core;

namespace Harborside.Game.CityLife;

/// <summary>
/// Base of the cameras over an island and over the world map: automatic movements, movements that continue after a drag, and the arrow
/// keys.
/// </summary>
public abstract class CameraOperatorView : Component, IInputHandler
{
    /// <summary>In pixels per second: after a slower drag, the camera stops at once.</summary>
    protected const float VelocityStartMagnitudeThreshold = 30;

    private const float VelocityEndMagnitudeThreshold = 5;

    // The share of the velocity that is left after 1/60 second.
    private const float VelocityReductionFactor = 0.95f;

    // The speed of the arrow keys in screen heights per second, and the seconds until the camera stops after a key is released.
    private const float PanSpeed = 0.9f;
    private const float PanDecayDuration = 0.3f;

    private readonly Queue<CameraAnimationBuilder> _cameraAnimationQueue = [];
    private readonly ArrowKeys _arrowKeys = new();
    private readonly InputDisableRequestHandler _inputDisableRequestHandler;
    private CameraAnimation? _activeCameraAnimation;
    private Vector2 _panningVelocity;
    private bool _areFramesFluid;

    protected CameraOperatorView(Timing timing, InputDisableRequestHandler inputDisableRequestHandler, InputHandlerFlags flags)
    {
        Timing = timing;
        _inputDisableRequestHandler = inputDisableRequestHandler;
        Flags = flags;
        inputDisableRequestHandler.RegisterInputHandler(this);
    }

    public abstract Vector2 CameraPosition { get; set; }

    public abstract float Zoom { get; set; }

    public InputHandlerFlags Flags { get; }

    /// <summary>Whether the camera is moving automatically.</summary>
    public bool IsAnimating => _activeCameraAnimation != null;

    protected Timing Timing { get; }

    protected bool IsInputDisabled { get; private set; }

    /// <summary>Whether the camera is moving, which needs the full frame rate.</summary>
    protected virtual bool IsMoving => IsAnimating || _panningVelocity != Vector2.Zero;

    public void EnableInput() => IsInputDisabled = false;

    public void DisableInput()
    {
        IsInputDisabled = true;

        // Otherwise the camera would move on by itself when the input returns.
        _panningVelocity = Vector2.Zero;
        OnInputDisabled();
    }

    /// <summary>Starts an animation, or adds it to the queue while another one is running.</summary>
    public void StartAnimation(CameraAnimationBuilder cameraAnimationBuilder, bool stopQueuedAnimations)
    {
        if (stopQueuedAnimations)
            StopAllAnimations();
        if (IsAnimating)
            _cameraAnimationQueue.Enqueue(cameraAnimationBuilder);
        else
            Play(cameraAnimationBuilder);
    }

    public void StopAllAnimations()
    {
        _cameraAnimationQueue.Clear();
        StopAnimation();
    }

    public void ScrollTo(SceneObject target, float duration, float yOffset = 0, bool stopQueuedAnimations = true) =>
        StartAnimation(new CameraAnimationBuilder(duration).SetPosition(target, yOffset), stopQueuedAnimations);

    public void ScrollTo(Vector2? fromPosition, Vector2 toPosition, float duration, bool stopQueuedAnimations = true) =>
        StartAnimation(new CameraAnimationBuilder(duration).SetPosition(fromPosition, toPosition), stopQueuedAnimations);

    public void ZoomTo(float? fromZoom, float toZoom, float duration, bool stopQueuedAnimations = true) =>
        StartAnimation(new CameraAnimationBuilder(duration).SetZoom(fromZoom, toZoom), stopQueuedAnimations);

    public void ScrollAndZoom(Vector2? fromPosition, Vector2 toPosition, float? fromZoom, float toZoom, float duration) => StartAnimation(
        new CameraAnimationBuilder(duration).SetPosition(fromPosition, toPosition).SetZoom(fromZoom, toZoom), stopQueuedAnimations: true);

    public void ScrollAndZoomTo(SceneObject target, float? fromZoom, float toZoom, float duration, float yOffset = 0) => StartAnimation(
        new CameraAnimationBuilder(duration).SetPosition(target, yOffset).SetZoom(fromZoom, toZoom), stopQueuedAnimations: true);

    /// <summary>Whether the player can reach the world at the moment, because no popup is in front of it.</summary>
    protected abstract bool CanPlayerReachWorld { get; }

    /// <summary>Moves the camera by pixels of the screen, like a drag of the player.</summary>
    protected abstract void Drag(Vector2 pixels);

    protected virtual void OnInputDisabled()
    {
    }

    /// <summary>Continues the movement of a drag that has ended, and slows it down.</summary>
    protected void SetVelocityAnimation(Vector2 velocity)
    {
        var speed = MathF.Max(velocity.Length(), VelocityEndMagnitudeThreshold);
        var duration = MathF.Log(VelocityEndMagnitudeThreshold / speed) / MathF.Log(VelocityReductionFactor) / 60;
        StartAnimation(new CameraAnimationBuilder(duration).SetVelocity(velocity), stopQueuedAnimations: true);
    }

    /// <summary>Ends the running animation, and starts the next one in the queue.</summary>
    protected void StopAnimation()
    {
        var animation = _activeCameraAnimation;
        _activeCameraAnimation = null;
        animation?.FinishedCallback?.Invoke(animation.IsFinished);
        if (!IsAnimating && _cameraAnimationQueue.TryDequeue(out var next))
            Play(next);
    }

    /// <summary>
    /// Applies the running animation. Must be called once per frame, after all input. Returns whether an animation was running.
    /// </summary>
    protected bool ApplyCameraAnimation()
    {
        if (_activeCameraAnimation is not { } animation)
            return false;
        if (animation.Position is { } position)
            CameraPosition = position(animation.Progress);
        if (animation.Displacement is { } displacement)
            Drag(displacement);
        if (animation.Zoom is { } zoom)
            Zoom = zoom(animation.Progress);
        if (animation.IsFinished)
            StopAnimation();
        return true;
    }

    protected override void OnEnabled() => _arrowKeys.Listen();

    protected override void OnDisabled()
    {
        _arrowKeys.StopListening();
        RequestFrames(areFluid: false);
    }

    protected override void OnUpdate()
    {
        if (!IsInputDisabled)
            FollowArrowKeys(Application.Current.Clock.Delta);
        RequestFrames(areFluid: IsMoving);
    }

    protected override void OnDestroyed() => _inputDisableRequestHandler.UnregisterInputHandler(this);

    private void Play(CameraAnimationBuilder builder) => _activeCameraAnimation = builder.Build(this, Timing);

    private void RequestFrames(bool areFluid)
    {
        if (_areFramesFluid == areFluid)
            return;
        _areFramesFluid = areFluid;
        if (areFluid)
            FPSLimiter.PushUnlimitedFPSRequest(FPSLimitRequestSource.CameraOperator);
        else
            FPSLimiter.PopUnlimitedFPSRequest(FPSLimitRequestSource.CameraOperator);
    }

    private void FollowArrowKeys(float seconds)
    {
        var direction = _arrowKeys.Direction;
        if (direction != Vector2.Zero && !CanPlayerReachWorld)
            direction = Vector2.Zero;
        if (direction == Vector2.Zero && _panningVelocity == Vector2.Zero)
            return;
        var speed = Application.Current.Screen.Size.Y * PanSpeed;
        var slowdown = speed * seconds / PanDecayDuration;
        _panningVelocity = new Vector2(Follow(_panningVelocity.X, direction.X), Follow(_panningVelocity.Y, direction.Y));
        if (IsAnimating)
            StopAllAnimations();
        Drag(-_panningVelocity * seconds);

        float Follow(float current, float wanted) =>
            wanted != 0 ? wanted * speed : MathF.Sign(current) * MathF.Max(0, MathF.Abs(current) - slowdown);
    }
}
