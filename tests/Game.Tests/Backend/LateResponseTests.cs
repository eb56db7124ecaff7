using Harborside.Game.Backend;
using Harborside.Game.Device;
using Harborside.Game.Social;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

public sealed class LateResponseTests
{
    [Fact]
    public void An_answer_that_comes_between_two_sessions_disturbs_nobody()
    {
        using var stage = new PopupStage(hasServer: true);
        stage.SignIn();
        stage.Popups.RequestSinglePopup(new SettingsPopupRequest(SettingsTabs.Settings));
        stage.Look.Frames(20);
        var drawer = stage.View.TopPopup!.Object.GetInChildren<AccountSettings>().Single().Archive;
        using var log = new LogCapture();
        drawer.Click();
        Assert.False(drawer.IsInteractable);

        // Whoever comes back after hours gets a new session at once.
        stage.Model.StopGame();
        stage.Await(() => drawer.IsInteractable);
        Assert.DoesNotContain(log.Entries, entry => entry.Type is LogType.Exception);
    }

    [Fact]
    public void Whoever_has_left_the_settings_is_not_shown_his_drawer_any_more()
    {
        using var stage = new PopupStage(hasServer: true);
        stage.SignIn();
        stage.Popups.RequestSinglePopup(new SettingsPopupRequest(SettingsTabs.Settings));
        stage.Look.Frames(20);
        var drawer = stage.View.TopPopup!.Object.GetInChildren<AccountSettings>().Single().Archive;
        drawer.Click();
        stage.Popups.CloseAllPopups(instant: true);
        stage.Await(() => drawer.IsInteractable);
        Assert.False(stage.Popups.IsShowingPopup);
    }

    [Fact]
    public void What_one_player_has_asked_is_not_answered_to_the_next()
    {
        using var client = new BackendTestClient();
        client.SignUp("Amelie");
        TavrinAPIResponseCode? answer = null;
        client.Users.GetAccountLinkCode(response => answer = response.ResponseCode, error => answer = error.ErrorCode);
        client.Credentials.SetAuthenticated(
            client.Credentials.AuthenticationToken, client.Credentials.CurrentAuthenticationData! with { MasterAccountId = "Bruno" });
        client.Await(() => answer != null);
        Assert.Equal(TavrinAPIResponseCode.InvalidCredential, answer);
    }

    [Fact]
    public void A_code_is_not_sent_again_before_its_answer_has_come()
    {
        using var stage = new PopupStage(hasServer: true);
        stage.SignIn();
        var friends = stage.Game.Get<SocialFeaturesManager>().FriendsModule;
        stage.Await(() => friends.FriendSuggestions.Count > 0 && friends.State is TavrinFriendsState.Ready);
        stage.Popups.RequestSinglePopup(new AddFriendPopupRequest());
        stage.Look.Frames(20);
        var popup = stage.View.TopPopup!.Object;
        popup.GetInChildren<InputField>().Single().Text = "NOBODY";
        var send = popup.GetInChildren<QVBButton>().Single(button => button.Texts is [{ Text: "Ask" }, ..]);
        send.Click();
        Assert.False(send.IsInteractable);
        stage.Await(() => send.IsInteractable);
    }
}
