namespace Harborside.Game.CityLife;

/// <summary>
/// Soft limits for the zoom. Beyond its limit, the camera follows the fingers less and less, and after the release it returns.
/// </summary>
internal static class RubberBand
{
    private const float Stiffness = 1.5f;

    // In seconds. During this time, the distance to the limit shrinks to about a third.
    private const float ReturnTime = 0.085f;

    /// <summary>Returns how far beyond its limit the zoom is if the player has pulled it this far beyond.</summary>
    /// <param name="range">The distance that is never exceeded.</param>
    public static float Stretch(float pull, float range) =>
        MathF.Sign(pull) * range * (1 - (1 / (1 + (MathF.Abs(pull) / (Stiffness * range)))));

    /// <summary>
    /// The inverse of <see cref="Stretch"/>: returns how far the player has pulled a zoom that is this far beyond its limit.
    /// </summary>
    public static float Unstretch(float shown, float range) =>
        MathF.Sign(shown) * Stiffness * range * ((1 / (1 - MathF.Min(MathF.Abs(shown) / range, 0.99f))) - 1);

    /// <summary>Returns the share of the distance beyond the limit that is left some seconds after the release.</summary>
    public static float Return(float seconds) => MathF.Exp(-seconds / ReturnTime);
}
