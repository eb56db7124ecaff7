using System.Numerics;

namespace Harborside.Game.CityLife;

/// <summary>
/// The soft edge of everything that fingers can pull too far: the further they pull, the less follows, and when they let go it comes back.
/// </summary>
internal static class RubberBand
{
    private const float Stiffness = 1.5f;

    // In seconds: what is left of the way back after each of them is a third.
    private const float ReturnTime = 0.085f;

    /// <summary>How far something shows that is pulled that far beyond its limit.</summary>
    /// <param name="range">It never gets further than this.</param>
    public static float Stretch(float pull, float range) =>
        MathF.Sign(pull) * range * (1 - (1 / (1 + (MathF.Abs(pull) / (Stiffness * range)))));

    /// <summary>How far something is pulled that shows that far beyond its limit.</summary>
    public static float Unstretch(float shown, float range) =>
        MathF.Sign(shown) * Stiffness * range * ((1 / (1 - MathF.Min(MathF.Abs(shown) / range, 0.99f))) - 1);

    public static Vector2 Stretch(Vector2 pull, Vector2 range) => new(Stretch(pull.X, range.X), Stretch(pull.Y, range.Y));

    public static Vector2 Unstretch(Vector2 shown, Vector2 range) => new(Unstretch(shown.X, range.X), Unstretch(shown.Y, range.Y));

    /// <summary>The share that is left beyond the limit after some seconds without a finger.</summary>
    public static float Return(float seconds) => MathF.Exp(-seconds / ReturnTime);
}
