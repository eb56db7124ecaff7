using System.Numerics;

namespace Harborside.Game.CityLife;

/// <summary>
/// Describes an automatic movement of a camera: to a position, following a target, or continuing with a velocity. Only the last of these
/// counts, but each can be combined with zooming. Values that aren't set are taken from the camera when the animation starts.
/// </summary>
/// <param name="duration">In seconds.</param>
public sealed class CameraAnimationBuilder(float duration)
{
    // In seconds until the camera has caught up with the target that it follows.
    private const float CatchUpDuration = 0.6f;

    private Func<CameraOperatorView, Func<float, Vector2>>? _position;
    private Func<CameraOperatorView, Func<float, float>>? _zoom;
    private Vector2? _velocity;
    private Func<float, float>? _velocityCurve;
    private Action<bool>? _finishedCallback;

    public CameraAnimationBuilder SetPosition(Vector2? fromPosition, Vector2 toPosition, Func<float, float>? curve = null)
    {
        _velocity = null;
        _position = camera =>
        {
            var start = fromPosition ?? camera.CameraPosition;
            return progress => Vector2.Lerp(start, toPosition, Evaluate(curve, progress));
        };
        return this;
    }

    /// <summary>Moves the camera to the centre of an object.</summary>
    /// <param name="yOffset">How far above the centre, in units of the world.</param>
    public CameraAnimationBuilder SetPosition(SceneObject target, float yOffset = 0, Func<float, float>? curve = null) => SetPosition(
        null, target.Transform.ToWorld(target.Get<Collider>()?.Bounds.Centre ?? Vector2.Zero) + new Vector2(0, yOffset), curve);

    /// <param name="findTarget">Returns the present position of the moving target.</param>
    /// <param name="followOffset">Where the camera is, seen from the target.</param>
    public CameraAnimationBuilder SetFollowTarget(Func<Vector2> findTarget, Vector2 followOffset = default)
    {
        _velocity = null;
        _position = camera =>
        {
            var behind = camera.CameraPosition - findTarget() - followOffset;
            return progress => findTarget() + followOffset + (behind * (1 - Ease.InOut(MathF.Min(1, progress * duration / CatchUpDuration))));
        };
        return this;
    }

    /// <param name="velocity">In pixels of the screen per second. Decreases to 0 within the duration.</param>
    public CameraAnimationBuilder SetVelocity(Vector2 velocity, Func<float, float>? curve = null)
    {
        _position = null;
        (_velocity, _velocityCurve) = (velocity, curve);
        return this;
    }

    public CameraAnimationBuilder SetZoom(float? fromZoom, float toZoom, Func<float, float>? curve = null)
    {
        _zoom = camera =>
        {
            var start = fromZoom ?? camera.Zoom;
            return progress => float.Lerp(start, toZoom, Evaluate(curve, progress));
        };
        return this;
    }

    /// <summary>Sets a callback that receives whether the animation has reached its end.</summary>
    public CameraAnimationBuilder SetFinishedCallback(Action<bool> callback)
    {
        _finishedCallback = callback;
        return this;
    }

    internal CameraAnimation Build(CameraOperatorView camera, Timing timing) => new(timing, duration)
    {
        Position = _position?.Invoke(camera),
        Velocity = _velocity,
        VelocityCurve = _velocityCurve ?? Ease.InOut,
        Zoom = _zoom?.Invoke(camera),
        FinishedCallback = _finishedCallback,
    };

    private static float Evaluate(Func<float, float>? curve, float progress) => (curve ?? Ease.InOut)(progress);
}
