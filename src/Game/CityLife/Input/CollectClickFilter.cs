using System.Numerics;

namespace Harborside.Game.CityLife;

/// <summary>
/// Recognizes superfluous clicks while the player quickly collects one thing after the other, such as coins, ribbons and balloons. Another
/// click at the position where something has just been collected shouldn't open the building behind. Clicks elsewhere count as usual.
/// </summary>
public static class CollectClickFilter
{
    // As a share of the screen's height.
    private const float Reach = 0.06f;

    /// <summary>
    /// Whether the present click is at the position where the player has just collected something, and should be ignored.
    /// </summary>
    public static bool ShouldIgnoreClick =>
        SecondsSinceTaking < 1 && Vector2.Distance(Pointer, Last.Position) < Reach * Application.Current.Screen.Size.Y;

    /// <summary>
    /// Whether the player may still be collecting. A popup that opens now must not accept clicks before the player has seen it.
    /// </summary>
    public static bool IsPlayerCollecting => SecondsSinceTaking < 3;

    private static double SecondsSinceTaking => Application.Current.Clock.RealTime - Last.Time;

    private static Vector2 Pointer => Application.Current.Events.LastPointer.Position;

    private static LastTaking Last => Application.Current.GetSingleton<LastTaking>();

    public static void RecordCollection() => (Last.Time, Last.Position) = (Application.Current.Clock.RealTime, Pointer);

    private sealed class LastTaking
    {
        public double Time { get; set; } = double.NegativeInfinity;

        public Vector2 Position { get; set; }
    }
}
