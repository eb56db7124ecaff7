using Harborside.Game.Backend;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

public sealed class StringDictionaryTests
{
    private static readonly DateTime Noon = new(2026, 5, 4, 12, 0, 0, DateTimeKind.Utc);

    [Fact]
    public void Values_of_all_types_are_read_as_they_were_written()
    {
        var written = new StringDictionaryBuilder()
            .SetInt("int", -5).SetLong("long", long.MaxValue).SetFloat("float", 1.5f).SetDouble("double", 1e-20).SetDecimal("decimal", 0.1m)
            .SetBool("bool", true).SetDateTime("date", Noon).SetEnum("enum", DayOfWeek.Friday)
            .SetJson("list", new[] { "a", "b" }).SetJson("map", new Dictionary<string, int> { ["a"] = 1 });
        var profile = new TavrinGameProfile { CustomProfileData = written.Build() };
        Assert.Equal((-5, long.MaxValue, 1.5f), (profile.GetInt("int", 0), profile.GetLong("long", 0), profile.GetFloat("float", 0)));
        Assert.Equal((1e-20, 0.1m, true), (profile.GetDouble("double", 0), profile.GetDecimal("decimal", 0), profile.GetBool("bool", false)));
        Assert.Equal((Noon, DayOfWeek.Friday), (profile.GetDateTime("date", default), profile.GetEnum("enum", DayOfWeek.Monday)));
        Assert.Equal(["a", "b"], profile.GetList<string>("list"));
        Assert.Equal(1, profile.GetDictionary<string, int>("map")["a"]);
    }

    [Theory]
    [InlineData("1,000", 1000, false)]
    [InlineData(" 7 ", 7, false)]
    [InlineData("TRUE", -1, true)]
    [InlineData("9999999999999999999999", -1, false)]
    [InlineData("[", -1, false)]
    public void Invalid_texts_give_the_default(string text, int number, bool truth)
    {
        var profile = new TavrinGameProfile { CustomProfileData = new Dictionary<string, string> { ["key"] = text } };
        Assert.Equal((number, truth), (profile.GetInt("key", -1), profile.GetBool("key", false)));
        Assert.Empty(profile.GetList<string>("key"));
        if (number < 0)
            Assert.Equal(Noon, profile.GetDateTime("key", Noon));
    }
}
