namespace Harborside.Game.CityLife;

/// <summary>
/// While the player takes one thing after the other (coins, ribbons, what walkers bring), his next click is aimed already. What it hits by
/// mistake, a house beside the coin or a window that has just opened, isn't meant.
/// </summary>
public static class TakingRush
{
    /// <summary>Whether a click that takes nothing has only missed.</summary>
    public static bool IsOn => SecondsSinceTaking < 1;

    /// <summary>Whether he may still be at it, so that a window must be seen before it can be pressed.</summary>
    public static bool IsRecent => SecondsSinceTaking < 3;

    private static double SecondsSinceTaking => Application.Current.Clock.RealTime - Application.Current.Own<LastTaking>().Time;

    public static void GoOn() => Application.Current.Own<LastTaking>().Time = Application.Current.Clock.RealTime;

    private sealed class LastTaking
    {
        public double Time { get; set; } = double.NegativeInfinity;
    }
}
