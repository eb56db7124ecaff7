namespace Harborside.Game.Tests.Foundation;

public sealed class ArithmeticTests
{
    [Theory]
    [InlineData(2.345, RoundingMethod.Nearest, 2, 2.34)]
    [InlineData(2.355, RoundingMethod.Nearest, 2, 2.36)]
    [InlineData(2.5, RoundingMethod.Nearest, 0, 2)]
    [InlineData(-1.21, RoundingMethod.Floor, 1, -1.3)]
    [InlineData(1.21, RoundingMethod.Ceiling, 1, 1.3)]
    [InlineData(2.5, RoundingMethod.Floor, -1, 2)]
    [InlineData(7.9, RoundingMethod.None, 0, 7.9)]
    public void Amounts_are_rounded_with_the_given_method(double value, RoundingMethod method, int precision, double expected) =>
        Assert.Equal((decimal)expected, QVBUtilities.Round((decimal)value, method, precision));

    [Fact]
    public void Whole_amounts_stay_within_their_range()
    {
        Assert.Equal([long.MaxValue, long.MinValue, -2], new[] { 1e20m, -1e20m, -2.9m }.Select(QVBUtilities.ToLongSafe));
        Assert.Equal(10, QVBUtilities.Clamp(5, 10, 3));
        Assert.Equal((25, 150), (QVBUtilities.Lerp(0, 100, 0.25f), QVBUtilities.Lerp(0, 100, 1.5f)));
    }

    [Fact]
    public void Texts_can_be_compared_without_their_white_space()
    {
        Assert.True(QVBUtilities.EqualsWithoutWhitespace(" a\n b", "ab"));
        Assert.False(QVBUtilities.EqualsWithoutWhitespace("AB", "ab"));
    }

    [Theory]
    [InlineData("", 757602046)]
    [InlineData("abc", 477254105)]
    public void Text_has_the_same_hash_on_every_machine(string text, int expected) =>
        Assert.Equal(expected, QVBUtilities.GetDeterministicHashCode(text));
}
