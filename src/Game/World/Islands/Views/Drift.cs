using System.Numerics;

namespace Harborside.Game.World;

/// <summary>
/// Moves the patterns of water and clouds. They are slow: so they go in steps much smaller than a pixel is wide, and between two steps nothing
/// needs to be drawn.
/// </summary>
internal static class Drift
{
    private const double StepsPerSecond = 15;

    /// <summary>How far patterns have come now, in shares of their length.</summary>
    /// <param name="speed">In lengths a second.</param>
    public static Vector4 Find(Vector4 speed)
    {
        var time = Math.Floor(Application.Current.Clock.Time * StepsPerSecond) / StepsPerSecond;
        return new Vector4(Share(speed.X), Share(speed.Y), Share(speed.Z), Share(speed.W));

        // So that it never jumps, however long the game runs.
        float Share(float speed) => (float)(time * speed % 1);
    }
}
