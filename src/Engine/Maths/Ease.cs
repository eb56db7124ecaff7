namespace Harborside.Engine;

/// <summary>
/// How a motion runs: each takes the share of the time that has passed, and returns the share of the way. Nothing else is needed to
/// write another one.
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
        const float TooFar = 1.70158f;
        var left = share - 1;
        return 1 + (left * left * (((TooFar + 1) * left) + TooFar));
    }

    /// <summary>Reaches the end in the middle and returns to the start: a breath, a bounce.</summary>
    public static float ThereAndBack(float share) => (1 - MathF.Cos(share * MathF.Tau)) / 2;
}
