using System.Numerics;

namespace Harborside.Game.LiveOps;

/// <summary>
/// How a chest moves: it falls, hops and comes down with its weight, leans away from what pushes it, and its lid swings. All of this can
/// happen at any time, so nothing is an animation that must end first.
/// </summary>
public sealed class ChestMotion
{
    // Per second, or per second twice; heights are units of the screen.
    private const float Gravity = 6400, LeastBounce = 420, BounceShare = 0.3f;
    private const float Give = 0.00016f, BodyStiffness = 520, BodyDamping = 17;
    private const float LeanStiffness = 380, LeanDamping = 11;
    private const float LidStiffness = 240, LidDamping = 14;

    private const float LongestStep = 1 / 60f;

    // However long nobody looked: by then it lies still.
    private const float RestSeconds = 5;

    private float _rise;
    private float _squash;
    private float _squashSpeed;
    private float _leanSpeed;
    private float _lidSpeed;

    /// <summary>It has come down; hands over how fast it was.</summary>
    public event Action<float>? Landed;

    /// <summary>Above the ground.</summary>
    public float Height { get; private set; }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Lean { get; private set; }

    /// <summary>0 is closed, 1 as open as it stands; it may swing a little further.</summary>
    public float Lid { get; private set; }

    /// <summary>Where the lid wants to be.</summary>
    public float LidTarget { get; set; }

    public Vector2 Scale => new(1 + (_squash * 0.6f), 1 - _squash);

    /// <summary>Begins closed, above the ground.</summary>
    public void Reset(float height) =>
        (Height, _rise, _squash, _squashSpeed, Lean, _leanSpeed, Lid, _lidSpeed, LidTarget) = (height, 0, 0, 0, 0, 0, 0, 0, 0);

    public void Hop(float speed) => _rise = MathF.Max(_rise, speed);

    public void Squeeze(float speed) => _squashSpeed += speed;

    /// <param name="speed">Degrees a second; positive is to the left.</param>
    public void Push(float speed) => _leanSpeed += speed;

    /// <summary>Throws the lid up.</summary>
    public void KickLid(float speed) => _lidSpeed += speed;

    public void Step(float seconds)
    {
        for (var left = MathF.Min(seconds, RestSeconds); left > 0; left -= LongestStep)
            StepOnce(MathF.Min(left, LongestStep));
    }

    private static float Pull(ref float speed, float from, float to, float stiffness, float damping, float seconds)
    {
        speed += (((to - from) * stiffness) - (speed * damping)) * seconds;
        return from + (speed * seconds);
    }

    private void StepOnce(float seconds)
    {
        _squash = Math.Clamp(Pull(ref _squashSpeed, _squash, 0, BodyStiffness, BodyDamping, seconds), -0.25f, 0.3f);
        Lean = Pull(ref _leanSpeed, Lean, 0, LeanStiffness, LeanDamping, seconds);
        Lid = Pull(ref _lidSpeed, Lid, LidTarget, LidStiffness, LidDamping, seconds);
        if (Lid < 0)
            (Lid, _lidSpeed) = (0, MathF.Abs(_lidSpeed) * BounceShare);
        if (Height <= 0 && _rise <= 0)
            return;
        _rise -= Gravity * seconds;
        Height += _rise * seconds;
        if (Height > 0)
            return;
        var impact = -_rise;
        (Height, _rise) = (0, impact > LeastBounce / BounceShare ? impact * BounceShare : 0);
        Squeeze(impact * impact * Give / 100);
        Landed?.Invoke(impact);
    }
}
