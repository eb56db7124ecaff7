using Harborside.Game.UI;

namespace Harborside.Game.Tests.UI;

public sealed class NumberTweenerTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly List<decimal> _values = [];
    private int _finished;

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Number_ends_at_exactly_its_target()
    {
        var tweener = Add(1);
        tweener.StartTweening(100, 200.5m, _values.Add);
        Assert.Empty(_values);
        for (var step = 0; step < 6; step++)
            _time.Pass(0.25);
        Assert.Equal(4, _values.Count);
        Assert.Equal(_values.Order(), _values);
        Assert.InRange(_values[0], 150, 170);
        Assert.Equal(200.5m, _values[^1]);
        Assert.Equal((1, false), (_finished, tweener.IsTweening));
    }

    [Fact]
    public void Event_is_raised_only_after_a_completed_animation()
    {
        var tweener = Add(1);
        tweener.StartTweening(0, 10, _values.Add);
        tweener.StartTweening(0, 20, value => tweener.StopTweening());
        _time.Pass(0.5);
        _time.Pass(1);
        Add(0).StartTweening(0, 30, _values.Add);
        _time.Pass(1);
        Assert.Equal([30], _values);
        Assert.Equal(0, _finished);
    }

    private NumberTweener Add(float duration)
    {
        var tweener = _time.Root.Add(new NumberTweener { Duration = duration });
        tweener.FinishedTweeningEvent += () => _finished++;
        return tweener;
    }
}
