namespace Harborside.Game.Tests.Foundation;

public sealed class ListTests : IDisposable
{
    private static readonly IReadOnlyList<string> Empty = [];
    private static readonly IReadOnlyList<string> Letters = ["a", "b", "c"];

    private readonly TestTime _time = new();

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Queries_never_fail_on_an_empty_list()
    {
        using var noDraws = new ScriptedRandom();
        Assert.Null(Empty.First());
        Assert.Null(Empty.Last());
        Assert.Null(Empty.GetElementClamped(3));
        Assert.Null(Empty.PickRandom());
        Assert.Null(Empty.PickWeightedRandom(_ => 1));
        Assert.Null(Empty.MaxElement(text => text.Length));
        Assert.Equal(0, Empty.Max(text => text.Length));
        Assert.True(Empty.None(_ => true));
    }

    [Fact]
    public void A_search_without_a_match_gives_nothing()
    {
        Assert.Equal("b", Letters.First(text => text != "a"));
        Assert.Null(Letters.First(text => text == "d"));
        Assert.Equal([1, -1], [Letters.IndexOf("b"), Letters.IndexOf("d")]);
    }

    [Theory]
    [InlineData(-5, "a")]
    [InlineData(1, "b")]
    [InlineData(7, "c")]
    public void Index_beyond_the_ends_gives_the_first_or_last_element(int index, string expected) =>
        Assert.Equal(expected, Letters.GetElementClamped(index));

    [Fact]
    public void First_of_several_equal_maximums_or_minimums_is_returned()
    {
        IReadOnlyList<(string Name, int Key)> entries = [("a", 3), ("b", 7), ("c", 7), ("d", 1), ("e", 1)];
        Assert.Equal("b", entries.MaxElement(entry => entry.Key).Name);
        Assert.Equal("d", entries.MinElement(entry => entry.Key).Name);
        Assert.Equal((7, 1), (entries.Max(entry => entry.Key), entries.Min(entry => entry.Key)));
    }

    [Theory]
    [InlineData(new[] { 2f, 3f }, 1.9f, 0)]
    [InlineData(new[] { 2f, 3f }, 2f, 1)]
    [InlineData(new[] { 2f, 3f }, 5f, 1)]
    [InlineData(new[] { 1f, 0f, 0f }, 1f, 2)]
    [InlineData(new[] { 0f, 0f }, 0f, 1)]
    public void Weighted_pick_uses_one_random_number(float[] weights, float draw, int expected)
    {
        using var random = new ScriptedRandom(draw);
        IReadOnlyList<int> indices = [.. Enumerable.Range(0, weights.Length)];
        Assert.Equal(expected, indices.PickWeightedRandom(index => weights[index]));
        Assert.Equal(0, random.RemainingCount);
    }

    [Fact]
    public void Shuffles_depend_only_on_the_random_numbers_and_do_not_change_their_source()
    {
        using var random = new ScriptedRandom(0, 1, 0, 0, 0, 4, 0, 0);
        Assert.Equal(["c", "b", "a"], Letters.Shuffle());
        Assert.Equal(["c", "b", "a"], Letters.WeightedShuffle(_ => 0));
        Assert.Equal(["b", "c", "a"], Letters.WeightedShuffle(text => text == "b" ? 5 : 0));
        Assert.Equal(0, random.RemainingCount);
        Assert.Equal(["a", "b", "c"], Letters);
    }

    [Fact]
    public void List_is_filtered_and_shortened_in_place()
    {
        List<int> list = [5, 2, 8, 3, 9, 1];
        Assert.Same(list, list.WhereNonAlloc(number => number != 9).TakeNonAlloc(3));
        Assert.Equal([5, 2, 8], list);
    }

    [Theory]
    [InlineData(2, "ab")]
    [InlineData(-1, "abc")]
    [InlineData(-9, "")]
    [InlineData(0, "")]
    [InlineData(9, "abcd")]
    public void Taking_a_negative_number_drops_from_the_end(int take, string expected) =>
        Assert.Equal(expected, string.Concat(new List<char>("abcd").TakeNonAlloc(take)));

    [Fact]
    public void Elements_are_removed_in_place()
    {
        List<int> list = [1, 2, 1, 3, 2];
        Assert.Same(list, list.DistinctNonAlloc((a, b) => a == b).SkipNonAlloc(-2).WhereNonAlloc(null));
        Assert.Equal([1, 2, 3], list);
        Assert.Equal([2, 3], list.SkipNonAlloc(1));
        Assert.Equal((0, 0, 3), (list.Pop(-1), list.Pop(2), list.PopLast()));
        Assert.Equal([2], list);
        Assert.Empty(list.SkipNonAlloc(5));
        Assert.Equal(0, list.PopLast());
    }

    [Fact]
    public void Elements_with_equal_keys_are_sorted_by_the_next_one()
    {
        List<(int, char)> list = [(1, 'a'), (0, 'b'), (1, 'c'), (0, 'b')];
        list.OrderByNonAlloc(pair => pair.Item1, true, pair => pair.Item2, false);
        Assert.Equal([(0, 'b'), (0, 'b'), (1, 'c'), (1, 'a')], list);
        List<string> words = ["bb", "c", "a", "aa"];
        words.OrderByNonAlloc(word => word.Length, false, word => word[0], true, word => word, true);
        Assert.Equal(["aa", "bb", "a", "c"], words);
        Assert.Equal(["c", "bb", "aa", "a"], words.OrderByDescendingNonAlloc(word => word));
    }

    [Fact]
    public void Queries_and_in_place_operations_allocate_nothing()
    {
        List<int> list = [.. Enumerable.Range(0, 50)];
        IReadOnlyList<int> readOnly = list.AsReadOnly();
        Use();
        Assert.Equal(0, Allocations.Count(Use));

        void Use()
        {
            readOnly.First(static number => number == 40);
            readOnly.MaxElement(static number => -number);
            readOnly.PickRandom();
            readOnly.PickWeightedRandom(static number => number);
            list.ShuffleNonAlloc().WhereNonAlloc(static number => number >= 0).TakeNonAlloc(50);
        }
    }

    [Fact]
    public void A_dictionary_is_filtered_in_place()
    {
        var prices = new Dictionary<string, int> { ["a"] = 1, ["b"] = 2, ["c"] = 3 };
        Assert.Equal(2, prices.FindValue(entry => entry.Key != "a"));
        prices.RemoveAll((_, price) => price == 3).WhereNonAlloc((_, price) => price == 2).WhereNonAlloc(null);
        Assert.Equal(["b"], prices.Keys);
    }

    [Fact]
    public void A_union_only_leaves_out_what_the_first_array_contains() =>
        Assert.Equal([1, 1, 2, 3, 3], new[] { 1, 1, 2 }.Union([2, 3, 3], (a, b) => a == b));
}
