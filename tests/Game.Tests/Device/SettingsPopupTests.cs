using Harborside.Game.Device;
using Harborside.Game.Tests.Popups;

namespace Harborside.Game.Tests.Device;

public sealed class SettingsPopupTests
{
    [Fact]
    public void The_settings_reopen_on_the_tab_that_was_seen_last()
    {
        using var stage = new PopupStage();
        var last = SettingsTabs.Settings;
        foreach (var next in new[] { SettingsTabs.Community, SettingsTabs.MoreGames, SettingsTabs.Settings })
        {
            stage.Popups.RequestSinglePopup(new SettingsPopupRequest());
            stage.Look.Frames(60);
            var popup = Assert.IsType<SettingsPopup>(stage.View.TopPopup);
            Assert.Equal($"settings_{last}", popup.AnalyticsScreenName);
            stage.Look.Show($"settings-{last}");
            Assert.Equal(last, Assert.Single(popup.Object.GetInChildren<SettingsPopupContentBase>(), content => content.IsLive).Tab);
            stage.Look.Press(popup.TabController.GetTab(next)!);
            popup.OnCloseClicked();
            stage.Look.Frames(60);
            last = next;
        }
    }
}
