using System.Numerics;

namespace Harborside.Game.CityLife;

/// <summary>
/// While the player takes one thing after the other (coins, ribbons, what walkers bring), one click more in the same place was meant for what
/// he has just taken there, not for the house behind it. What he presses elsewhere he means.
/// </summary>
public static class CollectClickFilter
{
    // A share of the screen's height.
    private const float Reach = 0.06f;

    /// <summary>Whether the click that is being handled was meant for what has just gone from there.</summary>
    public static bool IsOn =>
        SecondsSinceTaking < 1 && Vector2.Distance(Pointer, Last.Position) < Reach * Application.Current.Screen.Size.Y;

    /// <summary>Whether he may still be at it, so that a window must be seen before it can be pressed.</summary>
    public static bool IsRecent => SecondsSinceTaking < 3;

    private static double SecondsSinceTaking => Application.Current.Clock.RealTime - Last.Time;

    private static Vector2 Pointer => Application.Current.Events.LastPointer.Position;

    private static LastTaking Last => Application.Current.GetSingleton<LastTaking>();

    public static void GoOn() => (Last.Time, Last.Position) = (Application.Current.Clock.RealTime, Pointer);

    private sealed class LastTaking
    {
        public double Time { get; set; } = double.NegativeInfinity;

        public Vector2 Position { get; set; }
    }
}
