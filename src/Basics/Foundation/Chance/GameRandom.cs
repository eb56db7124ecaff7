using System.Runtime.CompilerServices;

namespace Harborside.Game.Foundation;

/// <summary>
/// The game's random number generator. Whatever affects the game uses <see cref="Shared"/>, so that tests can control the results.
/// </summary>
/// <param name="seed">The same seed gives the same sequence of numbers.</param>
public class GameRandom(int? seed = null)
{
    private const int FloatSteps = 1 << 24;

    private readonly Random _random = seed is { } known ? new Random(known) : new Random();

    public static GameRandom Shared { get => Own ??= new GameRandom(); set => Own = value; }

    private static ref GameRandom? Own => ref Application.Current.GetSingleton<StrongBox<GameRandom?>>().Value;

    /// <summary>A whole number from the minimum up to, but not including, the maximum. If the range is empty, the minimum.</summary>
    public virtual int Next(int minimum, int maximum) => minimum < maximum ? _random.Next(minimum, maximum) : minimum;

    /// <summary>A number between minimum and maximum; both are possible results.</summary>
    public virtual float NextFloat(float minimum, float maximum) =>
        minimum + (maximum - minimum) * (_random.Next(FloatSteps + 1) / (float)FloatSteps);
}
