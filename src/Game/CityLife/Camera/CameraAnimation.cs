using System.Numerics;

namespace Harborside.Game.CityLife;

/// <summary>An automatic movement of a camera. Position and zoom, if set, are functions of the progress from 0 to 1.</summary>
internal sealed class CameraAnimation(Timing timing, float duration)
{
    private readonly double _startTime = timing.AnimationTime;

    public Func<float, Vector2>? Position { get; init; }

    public Func<float, float>? Zoom { get; init; }

    /// <summary>The initial velocity in pixels of the screen per second. It decreases to 0.</summary>
    public Vector2? Velocity { get; init; }

    public required Func<float, float> VelocityCurve { get; init; }

    public Action<bool>? FinishedCallback { get; init; }

    public float Progress => duration > 0 ? Math.Clamp((float)((timing.AnimationTime - _startTime) / duration), 0, 1) : 1;

    public bool IsFinished => Progress >= 1;

    /// <summary>How far the velocity moves the camera in this frame, in pixels of the screen.</summary>
    public Vector2? Displacement => Velocity * (1 - VelocityCurve(Progress)) * timing.GetDeltaTime(DeltaTimeType.Animation);
}
