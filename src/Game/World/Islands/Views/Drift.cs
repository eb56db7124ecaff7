using System.Numerics;

namespace Harborside.Game.World;

/// <summary>
/// Moves the patterns of water and clouds. Most are slow and soft: so they go in steps that are too small to be seen, and between two steps
/// nothing needs to be drawn.
/// </summary>
internal static class Drift
{
    private const double StepsPerSecond = 5;

    /// <summary>How far patterns have come now, in shares of their length.</summary>
    /// <param name="speed">In lengths a second.</param>
    /// <param name="isFast">Whether it moves with every frame.</param>
    public static Vector4 Find(Vector4 speed, bool isFast = false)
    {
        var time = Application.Current.Clock.Time;
        if (!isFast)
            time = Math.Floor(time * StepsPerSecond) / StepsPerSecond;
        return new Vector4(Share(speed.X), Share(speed.Y), Share(speed.Z), Share(speed.W));

        // So that it never jumps, however long the game runs.
        float Share(float speed) => (float)(time * speed % 1);
    }
}
