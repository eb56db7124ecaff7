using System.Numerics;

namespace Harborside.Game.World;

/// <summary>
/// Calculates how far the patterns of water and clouds have moved. Slow patterns move in steps that are too small to be noticed, so that
/// nothing has to be redrawn between two steps.
/// </summary>
internal static class Drift
{
    private const double StepsPerSecond = 5;

    /// <summary>The current offsets of several patterns, as fractions of their size.</summary>
    /// <param name="speed">The speeds, in pattern sizes per second.</param>
    /// <param name="isFast">Whether the patterns move in every frame.</param>
    public static Vector4 GetOffsets(Vector4 speed, bool isFast = false)
    {
        var time = Application.Current.Clock.Time;
        if (!isFast)
            time = Math.Floor(time * StepsPerSecond) / StepsPerSecond;
        return new Vector4(GetOffset(speed.X), GetOffset(speed.Y), GetOffset(speed.Z), GetOffset(speed.W));

        // Uses the remainder, so that the precision doesn't decrease while the game runs.
        float GetOffset(float speed) => (float)(time * speed % 1);
    }
}
