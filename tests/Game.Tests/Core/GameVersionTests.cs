using Harborside.Game.Core;

namespace Harborside.Game.Tests.Core;

public sealed class GameVersionTests
{
    [Theory]
    [InlineData("1.10.0", "1.9.9", -1)]
    [InlineData("01.2.3", "1.2.3", 0)]
    [InlineData("1.2.3", "1.2.4", 1)]
    [InlineData("2.0.0", "1.9.9", -1)]
    public void Newer_versions_are_greater_and_sorted_first(string left, string right, int order)
    {
        Assert.True(QVBGameVersion.TryParse(left, out var version) & QVBGameVersion.TryParse(right, out var other));
        Assert.Equal((order, order < 0, order > 0), (version!.CompareTo(other), version > other, version < other));
        Assert.Equal((order <= 0, order >= 0), (version >= other, version <= other));
    }

    [Theory]
    [InlineData("1.2")]
    [InlineData("1.2.3.4")]
    [InlineData("1.2.x")]
    public void Anything_but_three_numbers_is_no_version(string text) => Assert.False(QVBGameVersion.TryParse(text, out _));
}
