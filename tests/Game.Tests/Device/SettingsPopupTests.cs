using Harborside.Game.Backend;
using Harborside.Game.Device;
using Harborside.Game.Tests.Backend;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Device;

public sealed class SettingsPopupTests
{
    [Fact]
    public void The_settings_reopen_on_the_tab_that_was_seen_last()
    {
        using var stage = new PopupStage();
        var last = SettingsTabs.Settings;
        foreach (var next in new[] { SettingsTabs.Community, SettingsTabs.Settings })
        {
            stage.Popups.RequestSinglePopup(new SettingsPopupRequest());
            stage.Window.Frames(60);
            var popup = Assert.IsType<SettingsPopup>(stage.View.TopPopup);
            Assert.Equal($"settings_{last}", popup.AnalyticsScreenName);
            stage.Window.Show($"settings-{last}");
            Assert.False(popup.TabController.GetTab(SettingsTabs.MoreGames)!.Object.IsActive);
            Assert.Equal(last, Assert.Single(popup.Object.GetInChildren<SettingsPopupContentBase>(), content => content.IsLive).Tab);
            stage.Window.Press(popup.TabController.GetTab(next)!);
            popup.OnCloseClicked();
            stage.Window.Frames(60);
            last = next;
        }
    }

    [Fact]
    public void Only_players_who_are_signed_in_can_link_a_computer()
    {
        using var stage = new PopupStage();
        stage.Popups.RequestSinglePopup(new SettingsPopupRequest(SettingsTabs.Settings));
        stage.Window.Frames(60);
        stage.View.TopPopup!.Object.GetInChildren<AccountSettings>().Single().Linking.Object.GetInChildren<QVBButton>().Single().Click();
        Assert.IsType<SettingsPopupRequest>(stage.Popups.TopPopupRequest);
    }

    [Fact]
    public void Account_settings_fit_into_the_popup_in_every_language()
    {
        using var server = new TestServer();
        using var stage = new PopupStage(1024, 768, server: server.Address);
        var isReady = false;
        stage.Game.GameServer.TavrinServer.AuthenticationController.RegisterUsernamePassword(
            "Wilmamina Oatsworth", SecurityUtils.ToHashedString("oatmeal"), () => isReady = true, error => Assert.Fail(error.ErrorMessage));
        stage.Await(() => isReady);
        stage.SignIn();
        stage.Popups.CloseAllPopups(instant: true);
        stage.Popups.RequestSinglePopup(new SettingsPopupRequest(SettingsTabs.Settings));
        stage.Window.Frames(60);
        var account = stage.View.TopPopup!.Object.GetInChildren<AccountSettings>().Single();
        AssertFit("settings-account");
        account.Linking.Object.GetInChildren<QVBButton>().Single().Click();
        stage.Window.Frames(60);
        AssertFit("settings-linking");
        stage.Popups.ClosePopup(stage.Popups.TopPopupRequest!, instant: true);
        account.Deletion.Object.GetInChildren<QVBButton>().Single().Click();
        stage.Window.Frames(60);
        AssertFit("settings-deletion");

        void AssertFit(string name)
        {
            foreach (var culture in Localization.AvailableCultures)
            {
                Localization.CurrentCulture = culture;
                stage.Window.Show($"{name}-{culture.Identifier}");
                stage.Window.AssertTextsFit();
            }
        }
    }

    [Fact]
    public void Promoted_games_count_as_viewed_if_they_are_visible_in_the_list()
    {
        using var server = new TestServer();
        File.WriteAllBytes(server.GetPath("Promotion/hens.png"), Texture.FromPixels(450, 150, new uint[450 * 150]).ToPng());
        File.WriteAllText(
            server.GetPath("Promotion/rules.json"),
            $$"""
            { "version": "0.2", "lifetime": "200000", "uuid": "winter",
              "games": [
                { "id": 1, "name": "Hen House", "app_id": "hens", "download_url": "https://hens.example" },
                { "id": 2, "name": "Teapot Races", "app_id": "teapots", "download_url": "https://teapots.example" },
                { "id": 3, "name": "Oats", "app_id": "oats", "download_url": "https://oats.example" }],
              "ads": { "banner": [
                { "id": 10, "game": 1, "asset": "{{server.Address}}/promotion/hens.png" },
                { "id": 11, "game": 2, "asset": "{{server.Address}}/promotion/hens.png" },
                { "id": 12, "game": 3, "asset": "{{server.Address}}/promotion/hens.png" }] } }
            """);
        using var stage = new PopupStage(server: server.Address);
        stage.Await(() => stage.Game.GameServer.CrossPromo!.Banners.Count == 3);
        stage.Popups.CloseAllPopups(instant: true);
        stage.Popups.RequestSinglePopup(new SettingsPopupRequest(SettingsTabs.MoreGames));
        stage.Window.Frames(60);
        stage.Window.Show("settings-other-games");
        var games = stage.View.TopPopup!.Object.GetInChildren<PromotedGame>().ToList();
        Assert.Equal([true, true, false], games.Select(game => game.Ad!.IsViewed));
    }

    [Fact]
    public void The_settings_reopen_on_the_first_tab_if_no_other_games_are_left_for_today()
    {
        using var server = new TestServer();
        File.WriteAllBytes(server.GetPath("Promotion/hens.png"), Texture.FromPixels(450, 150, new uint[450 * 150]).ToPng());
        File.WriteAllText(
            server.GetPath("Promotion/rules.json"),
            $$"""
            { "version": "0.2", "lifetime": "200000", "uuid": "winter",
              "games": [{ "id": 1, "name": "Hen House", "app_id": "hens", "download_url": "https://hens.example" }],
              "ads": { "banner": [{ "id": 10, "game": 1, "cap": 1, "asset": "{{server.Address}}/promotion/hens.png" }] } }
            """);
        using var stage = new PopupStage(server: server.Address);
        stage.Await(() => stage.Game.GameServer.CrossPromo!.HasBanners);
        stage.Popups.CloseAllPopups(instant: true);
        foreach (var (asked, opened) in new[] { (SettingsTabs.MoreGames, SettingsTabs.MoreGames), (default(SettingsTabs?), SettingsTabs.Settings) })
        {
            stage.Popups.RequestSinglePopup(new SettingsPopupRequest(asked));
            stage.Window.Frames(60);
            Assert.Equal(opened, Assert.IsType<SettingsPopup>(stage.View.TopPopup).TabController.SelectedTabId);
            stage.Popups.CloseAllPopups(instant: true);
        }
    }
}
