namespace Harborside.Game.Tests;

/// <summary>Replaces the random numbers of the game until it is disposed of, and returns the given ones in their order.</summary>
public sealed class ScriptedRandom : GameRandom, IDisposable
{
    private readonly GameRandom _previous = Shared;
    private readonly Queue<float> _draws;

    public ScriptedRandom(params IEnumerable<float> draws)
    {
        _draws = new Queue<float>(draws);
        Shared = this;
    }

    public int RemainingCount => _draws.Count;

    public override int Next(int minimum, int maximum)
    {
        var draw = (int)_draws.Dequeue();
        Assert.InRange(draw, minimum, maximum - 1);
        return draw;
    }

    public override float NextFloat(float minimum, float maximum)
    {
        var draw = _draws.Dequeue();
        Assert.InRange(draw, minimum, maximum);
        return draw;
    }

    public void Dispose() => Shared = _previous;
}
