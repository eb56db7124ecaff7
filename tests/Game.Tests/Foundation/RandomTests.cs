namespace Harborside.Game.Tests.Foundation;

public sealed class RandomTests : IDisposable
{
    private readonly TestTime _time = new();

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Random_numbers_stay_within_their_limits_and_reach_them()
    {
        var random = new GameRandom();
        var numbers = Enumerable.Range(0, 1000).Select(_ => random.Next(3, 6)).ToHashSet();
        Assert.Equal([3, 4, 5], numbers.Order());
        Assert.Equal(30, random.Next(30, 30));
        for (var draw = 0; draw < 1000; draw++)
            Assert.InRange(random.NextFloat(-1, 2.5f), -1, 2.5f);
    }

    [Fact]
    public void A_range_includes_both_its_ends()
    {
        using var random = new ScriptedRandom(1, 3, 0.5f, 0.25f);
        Assert.Equal([1, 3], [new Range<int>(1, 3).PickRandom(), new Range<int>(1, 3).PickRandom()]);
        Assert.Equal(0.5f, new Range<float>(0, 1).PickRandom());
        Assert.Equal(12.5m, new Range<decimal>(10, 20).PickRandom());
        Assert.Equal("[30 ~ 60]", new Range<int>(30, 60).ToString());
        Assert.Equal((1.5f, 2.5), (new Range<int>(1, 2).Average(), new Range<double>(2, 3).Average()));
    }

    [Theory]
    [InlineData(2, 4, true)]
    [InlineData(3, 3, true)]
    [InlineData(1, 3, false)]
    [InlineData(4, 3, false)]
    public void A_range_contains_another_one_only_if_both_are_valid(int minimum, int maximum, bool expected)
    {
        var range = new Range<int>(minimum, maximum);
        Assert.Equal(expected, range.IsInsideRange(new Range<int>(2, 4)));
        Assert.False(new Range<int>(9, 0).ContainsRange(range));
    }

    [Theory]
    [InlineData(1, 1, false, "")]
    [InlineData(1, 1, true, "1x")]
    [InlineData(3, 3, false, "3x")]
    [InlineData(2, 5, false, "2x - 5x")]
    public void A_range_of_amounts_is_shown_as_briefly_as_possible(int minimum, int maximum, bool showOne, string expected) =>
        Assert.Equal(expected, new Range<int>(minimum, maximum).ToLocalizedString(showOne).Translate());

    [Fact]
    public void Weighted_list_can_contain_an_element_several_times()
    {
        using var random = new ScriptedRandom(3.5f, 2, 3, 0, 0);
        var list = new WeightedList<string>();
        Assert.Null(list.PickRandom());
        list.Add("rain", 1);
        list.Add("sun", 2);
        list.Add("rain", 3);
        Assert.Equal("rain", list.PickRandom());
        list.Shuffle();
        Assert.Equal(["sun", "rain", "rain"], list);
        list.RemoveAll("rain");
        Assert.Equal(["sun"], list);
        Assert.Equal("sun", list.PickRandom());
    }
}
