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
    public void Settings_can_contain_protected_groups_and_local_dates()
    {
        var root = ProjectPropertyDictionary.Parse("[NotOverridable]store.links.opened = 2026-01-05 08:00\n# store.x = 1");
        var opened = root.GetNestedPropertyDictionary("store").GetNestedPropertyDictionary("links").GetOptionalProperty("opened", default(DateTime));
        Assert.Equal((DateTimeKind.Local, new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc)), (opened.Kind, opened.ToUniversalTime()));
        var error = Assert.Throws<KeyNotFoundException>(() => root.GetNestedPropertyDictionary("android"));
        Assert.Equal("Nested property dictionary does not exist 'android'", error.Message);
    }

    [ProjectPropertiesStorage("missing")]
    private sealed class Missing(ProjectPropertyDictionary root) : ProjectProperties(root)
    {
        public string Anything => GetOptionalValue("anything", "");
    }
}
