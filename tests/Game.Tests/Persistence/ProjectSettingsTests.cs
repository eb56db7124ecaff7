using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Persistence;

public sealed class ProjectSettingsTests
{
    [Fact]
    public void Settings_are_loaded_once_from_the_file_that_their_class_names()
    {
        var constants = ProjectPropertiesManager.GetProperties<GameConstantProjectProperties>();
        Assert.Same(constants, ProjectPropertiesManager.GetProperties<GameConstantProjectProperties>());
        Assert.NotEmpty(constants.AppID);
        Assert.NotEmpty(constants.AndroidConstants.StoreIdentifier);
        Assert.Empty(ProjectPropertiesManager.GetProperties<HostsProjectProperties>().GamesApiUrl);
    }

    [Fact]
    public void A_missing_file_leaves_every_setting_empty()
    {
        using var log = new LogCapture();
        Assert.Equal("", ProjectPropertiesManager.GetProperties<Missing>().Anything);
        Assert.Equal(["Properties file at path not found: Properties/missing.game.properties"], log.Take());
    }

    [Fact]
    public void Settings_can_contain_local_times_colours_and_pairs_and_have_parsers_of_their_own()
    {
        var values = new PropertyValueParser(new Shouter());
        var root = PropertiesFileParser.ParsePropertyFileFormat(
            "[NotOverridable]store.opened = 2026-01-05 08:00\n# store.x = 1\nstore.colour = #ff0000\nstore.sign = open,5", settings: values);
        Assert.True(root.TryGetNestedPropertyDictionary("store", out var store));
        var opened = store.GetProperty<DateTime>("opened");
        Assert.Equal((DateTimeKind.Local, new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc)), (opened.Kind, opened.ToUniversalTime()));
        Assert.Equal(Colour.Hex(0xFF0000), store.GetProperty<Colour>("colour"));
        Assert.Equal(Colour.Hex(0xFF0000), values.Parse<Colour>("red"));
        Assert.Equal(KeyValuePair.Create("OPEN", 5), store.GetProperty<KeyValuePair<string, int>>("sign"));
        Assert.False(values.TryParse<Colour>("rot", out var error, out _));
        Assert.Equal("'rot' is not a valid HTML color string.", error);
        Assert.Equal(
            "Nested property dictionary does not exist 'android'",
            Assert.Throws<KeyNotFoundException>(() => root.GetPropertyDictionary("android")).Message);
    }

    [ProjectPropertiesStorage("missing")]
    private sealed class Missing(PropertyDictionary root) : ProjectProperties(root)
    {
        public string Anything => GetOptionalValue("anything", "");
    }

    private sealed class Shouter : IPropertyParser
    {
        public bool CanParse(Type type) => type == typeof(string);

        public object Parse(PropertyValueParser values, Type type, string text) => text.ToUpperInvariant();
    }
}
