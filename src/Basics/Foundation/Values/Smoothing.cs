using System.Numerics;

namespace Harborside.Game.Foundation;

/// <summary>
/// Moves a position towards its target like a critically damped spring: it starts and stops softly, and doesn't overshoot.
/// </summary>
public static class Smoothing
{
    /// <param name="velocity">The velocity after the last step; the caller stores it between calls.</param>
    /// <param name="smoothTime">Roughly how many seconds the position lags behind the target.</param>
    public static Vector2 Follow(Vector2 current, Vector2 target, ref Vector2 velocity, float smoothTime, float deltaTime)
    {
        var omega = 2 / smoothTime;
        var x = omega * deltaTime;
        var decay = 1 / (1 + x + (0.48f * x * x) + (0.235f * x * x * x));
        var offset = current - target;
        var push = (velocity + (omega * offset)) * deltaTime;
        velocity = (velocity - (omega * push)) * decay;
        var result = target + ((offset + push) * decay);
        if (Vector2.Dot(target - current, result - target) <= 0)
            return result;
        velocity = Vector2.Zero;
        return target;
    }
}
