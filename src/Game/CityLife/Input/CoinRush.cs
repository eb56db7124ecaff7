namespace Harborside.Game.CityLife;

/// <summary>
/// While the player takes one coin after the other, his next click is aimed already. What it hits by mistake, a house beside the coin or a
/// window that has just opened, isn't meant.
/// </summary>
public static class CoinRush
{
    /// <summary>Whether a click that hits no coin has only missed one.</summary>
    public static bool IsOn => SecondsSinceCoin < 1;

    /// <summary>Whether he may still be at it, so that a window must be seen before it can be pressed.</summary>
    public static bool IsRecent => SecondsSinceCoin < 3;

    private static double SecondsSinceCoin => Application.Current.Clock.RealTime - Application.Current.Own<LastCoin>().Time;

    public static void GoOn() => Application.Current.Own<LastCoin>().Time = Application.Current.Clock.RealTime;

    private sealed class LastCoin
    {
        public double Time { get; set; } = double.NegativeInfinity;
    }
}
