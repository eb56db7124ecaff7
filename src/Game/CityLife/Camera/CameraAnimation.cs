using System.Numerics;

namespace Harborside.Game.CityLife;

/// <summary>A movement that a camera makes by itself. Each part that it has tells where the camera is after a share of the time.</summary>
internal sealed class CameraAnimation(Timing timing, float duration)
{
    private readonly double _startTime = timing.AnimationTime;

    public Func<float, Vector2>? Position { get; init; }

    public Func<float, float>? Zoom { get; init; }

    /// <summary>With which it begins, in pixels of the screen a second.</summary>
    public Vector2? Velocity { get; set; }

    public Action<bool>? FinishedCallback { get; init; }

    public float Progress => duration > 0 ? Math.Clamp((float)((timing.AnimationTime - _startTime) / duration), 0, 1) : 1;

    public bool IsFinished => Progress >= 1;

    /// <summary>How far the last frame flung the camera, in pixels of the screen.</summary>
    public Vector2? Displacement => Velocity * (1 - Ease.InOut(Progress)) * timing.GetDeltaTime(DeltaTimeType.Animation);
}
