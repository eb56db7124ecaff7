using System.Numerics;

namespace Harborside.Game.LiveOps;

/// <summary>
/// Simulates the movement of a chest with gravity and springs: it falls, hops, is squashed, leans to a side, and its lid swings. Each
/// movement can begin at any time, because none is an animation that has to end first.
/// </summary>
public sealed class ChestMotion
{
    // In canvas units and seconds.
    private const float Gravity = 6400, MinBounceSpeed = 420, BounceShare = 0.3f;
    private const float SquashPerImpact = 0.00016f, BodyStiffness = 520, BodyDamping = 17;
    private const float LeanStiffness = 380, LeanDamping = 11;
    private const float LidStiffness = 240, LidDamping = 14;

    private const float MaxStepSeconds = 1 / 60f;

    // After this time the chest lies still, so longer updates aren't simulated to their end.
    private const float RestSeconds = 5;

    private float _verticalSpeed;
    private float _squash;
    private float _squashSpeed;
    private float _leanSpeed;
    private float _lidSpeed;

    /// <summary>Raised when the chest hits the ground. The argument is its speed.</summary>
    public event Action<float>? Landed;

    /// <summary>Height above the ground, in canvas units.</summary>
    public float Height { get; private set; }

    /// <summary>Angle in degrees, counter-clockwise.</summary>
    public float Lean { get; private set; }

    /// <summary>Position of the lid: 0 is closed, 1 is open. It may swing a little beyond 1.</summary>
    public float Lid { get; private set; }

    /// <summary>The position to which the lid moves.</summary>
    public float LidTarget { get; set; }

    public Vector2 Scale => new(1 + (_squash * 0.6f), 1 - _squash);

    /// <summary>Puts the chest above the ground, closed and at rest.</summary>
    public void Reset(float height)
    {
        Height = height;
        _verticalSpeed = 0;
        _squash = 0;
        _squashSpeed = 0;
        Lean = 0;
        _leanSpeed = 0;
        Lid = 0;
        _lidSpeed = 0;
        LidTarget = 0;
    }

    public void Hop(float speed) => _verticalSpeed = MathF.Max(_verticalSpeed, speed);

    public void Squeeze(float speed) => _squashSpeed += speed;

    /// <param name="speed">Degrees per second; a positive value tilts the chest to the left.</param>
    public void Push(float speed) => _leanSpeed += speed;

    /// <summary>Makes the lid jump up.</summary>
    public void KickLid(float speed) => _lidSpeed += speed;

    public void Step(float seconds)
    {
        for (var left = MathF.Min(seconds, RestSeconds); left > 0; left -= MaxStepSeconds)
            StepOnce(MathF.Min(left, MaxStepSeconds));
    }

    private static float Spring(ref float speed, float from, float to, float stiffness, float damping, float seconds)
    {
        speed += (((to - from) * stiffness) - (speed * damping)) * seconds;
        return from + (speed * seconds);
    }

    private void StepOnce(float seconds)
    {
        _squash = Math.Clamp(Spring(ref _squashSpeed, _squash, 0, BodyStiffness, BodyDamping, seconds), -0.25f, 0.3f);
        Lean = Spring(ref _leanSpeed, Lean, 0, LeanStiffness, LeanDamping, seconds);
        Lid = Spring(ref _lidSpeed, Lid, LidTarget, LidStiffness, LidDamping, seconds);
        if (Lid < 0)
            (Lid, _lidSpeed) = (0, MathF.Abs(_lidSpeed) * BounceShare);
        if (Height <= 0 && _verticalSpeed <= 0)
            return;
        _verticalSpeed -= Gravity * seconds;
        Height += _verticalSpeed * seconds;
        if (Height > 0)
            return;
        var impact = -_verticalSpeed;
        (Height, _verticalSpeed) = (0, impact > MinBounceSpeed / BounceShare ? impact * BounceShare : 0);
        Squeeze(impact * impact * SquashPerImpact / 100);
        Landed?.Invoke(impact);
    }
}
