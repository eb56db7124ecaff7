using System.Numerics;

namespace Harborside.Game.Foundation;

/// <summary>Lets something follow its target like a damped spring: it starts and stops softly, and never swings past it.</summary>
public static class Smoothing
{
    /// <param name="velocity">Of the last step; kept by the caller.</param>
    /// <param name="smoothTime">About how many seconds it stays behind.</param>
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
