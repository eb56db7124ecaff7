namespace Harborside.Simulator;

/// <summary>A random number generator that returns the same numbers in every run.</summary>
internal sealed class SeededRandom(int seed) : GameRandom
{
    private readonly Random _random = new(seed);

    public override int Next(int minimum, int maximum) => minimum < maximum ? _random.Next(minimum, maximum) : minimum;

    public override float NextFloat(float minimum, float maximum) => minimum + (maximum - minimum) * _random.NextSingle();
}
