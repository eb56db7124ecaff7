namespace Harborside.Engine;

/// <summary>
/// Easing functions for animations. Each takes the fraction of the time that has passed, and returns the fraction of the change that is
/// done. Any function of this form can be used as well.
/// </summary>
public static class Ease
{
    public static float Linear(float share) => share;

    /// <summary>Begins slowly.</summary>
    public static float In(float share) => share * share * share;

    /// <summary>Ends slowly.</summary>
    public static float Out(float share) => 1 - In(1 - share);

    /// <summary>Begins and ends slowly.</summary>
    public static float InOut(float share) => share * share * (3 - (2 * share));

    /// <summary>Goes a tenth too far and comes back.</summary>
    public static float BackOut(float share)
    {
        const float Overshoot = 1.70158f;
        var left = share - 1;
        return 1 + (left * left * (((Overshoot + 1) * left) + Overshoot));
    }

    /// <summary>Reaches the end after half of the time and then returns to the start, as for pulsing or bouncing.</summary>
    public static float ThereAndBack(float share) => (1 - MathF.Cos(share * MathF.Tau)) / 2;
}
