using System.Runtime.CompilerServices;

namespace Harborside.Game.Foundation;

/// <summary>The game's dice. Everything that is left to chance draws from <see cref="Shared"/>, so that a test can lay out every draw.</summary>
/// <param name="seed">The same one lets them fall the same way again.</param>
public class GameRandom(int? seed = null)
{
    private const int FloatSteps = 1 << 24;

    private readonly Random _random = seed is { } known ? new Random(known) : new Random();

    public static GameRandom Shared { get => Own ??= new GameRandom(); set => Own = value; }

    private static ref GameRandom? Own => ref Application.Current.Own<StrongBox<GameRandom?>>().Value;

    /// <summary>A whole number from the minimum up to, but without, the maximum. An empty span gives its minimum.</summary>
    public virtual int Next(int minimum, int maximum) => minimum < maximum ? _random.Next(minimum, maximum) : minimum;

    /// <summary>A number between both ends, each of which may come up itself.</summary>
    public virtual float NextFloat(float minimum, float maximum) =>
        minimum + (maximum - minimum) * (_random.Next(FloatSteps + 1) / (float)FloatSteps);
}
