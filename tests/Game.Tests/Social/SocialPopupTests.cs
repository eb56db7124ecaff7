using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.Social;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Social;

public sealed class SocialPopupTests
{
    /// <summary>There is no button while the game only can't reach the server, because it signs in by itself later.</summary>
    [Fact]
    public void Player_who_has_signed_out_can_sign_in_and_sees_a_spinner_until_that_is_done()
    {
        using var stage = new PopupStage(hasServer: true);
        stage.Popups.RequestSinglePopup(new SocialPopupRequest(SocialPopupTab.Rankings));
        stage.Window.Show("offline");
        var popup = (SocialPopup)stage.View.TopPopup!;
        var button = popup.Object.GetInChildren<QVBButton>().Single(button => button.Texts.Any(text => text.Text == "Sign in"));
        Assert.False(button.IsLive);
        stage.Game.GameServer.TavrinServer.AuthenticationController.SetSocialAuthenticationAllowed(false);
        stage.Window.Show("sign-in");
        Assert.True(button.IsLive);
        button.Click();
        Assert.Equal((false, true), (button.IsLive, popup.Object.GetInChildren<Spinner>().Any(spinner => spinner.IsLive)));
        Polling.Until(() => !popup.Object.GetInChildren<Spinner>().Any(spinner => spinner.IsLive), stage.Window.Application.RunFrame);
        Assert.True(stage.Game.GameServer.TavrinServer.IsAuthenticated);
    }

    /// <summary>Tessie can't be removed, so only the other friend has a button for it.</summary>
    [Fact]
    public void Friend_can_be_removed_after_a_confirmation()
    {
        using var stage = new PopupStage(hasServer: true);
        stage.SignIn();
        var friends = stage.Game.SocialFeaturesManager.FriendsModule;
        stage.Await(() => friends.GetConfirmedFriends().Count() == 2 && friends.State is TavrinFriendsState.Ready);
        stage.Popups.RequestSinglePopup(new SocialPopupRequest(SocialPopupTab.Friends));
        stage.Window.Show("friends");
        var tab = ((SocialPopup)stage.View.TopPopup!).Contents[0];
        Assert.Single(tab.Object.GetInChildren<QVBButton>(), button => button.IsLive && button.Object.GetInChildren<HoverTooltip>().Any()).Click();
        stage.Window.Show("remove-friend");
        Assert.Equal(2, friends.GetConfirmedFriends().Count());
        Assert.IsType<RemoveFriendPopup>(stage.View.TopPopup).RemoveButton.Click();
        stage.Await(() => friends.GetConfirmedFriends().Single().DisplayName == "Tessie");
    }

    /// <summary>Friend requests can only be accepted in the inbox.</summary>
    [Fact]
    public void Click_in_the_profile_of_a_player_does_not_accept_their_friend_request()
    {
        using var stage = new PopupStage(hasServer: true);
        stage.SignIn();
        var social = stage.Game.SocialFeaturesManager;
        stage.Await(() => social.FriendsModule.GetPendingFriends().Any() && !social.IsSyncing && social.FriendsModule.State is TavrinFriendsState.Ready);
        var harg = social.FriendsModule.GetPendingFriends().Single();
        stage.Popups.RequestSinglePopup(new ProfilePopupRequest(social.GetProfileData(harg.UserId)));
        foreach (var culture in Localization.AvailableCultures)
        {
            Localization.CurrentCulture = culture;
            stage.Window.Show($"profile-with-friend-request-{culture.Identifier}");
            stage.Window.AssertTextsFit();
        }
        stage.Window.Press(((ProfilePopup)stage.View.TopPopup!).Object.GetInChildren<FriendRequestButton>().Single());
        Assert.Equal(TavrinFriendsState.Ready, social.FriendsModule.State);
        Assert.Equal(EGameFriendStatus.IncomingPending, social.FriendsModule.GetFriend(harg.UserId)!.FriendStatus);
    }

    [Fact]
    public void Double_click_in_the_profile_of_a_friend_removes_them_without_a_new_request()
    {
        using var stage = new PopupStage(hasServer: true);
        stage.SignIn();
        var (social, friends) = (stage.Game.SocialFeaturesManager, stage.Game.SocialFeaturesManager.FriendsModule);
        stage.Await(() => friends.GetConfirmedFriends().Count() == 2 && !social.IsSyncing && friends.State is TavrinFriendsState.Ready);
        var userId = friends.GetConfirmedFriends().Single(friend => friend.IsRealFriend).UserId;
        stage.Popups.RequestSinglePopup(new ProfilePopupRequest(social.GetProfileData(userId)));
        stage.Window.Frames(60);

        // On a slow computer the server has already answered between the two halves.
        stage.Window.DoubleClick(
            ((ProfilePopup)stage.View.TopPopup!).Object.GetInChildren<FriendRequestButton>().Single(),
            () => stage.Await(() => friends.GetFriend(userId) == null && friends.State is TavrinFriendsState.Ready));
        Assert.Equal(TavrinFriendsState.Ready, friends.State);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Popup_that_waits_while_the_player_chooses_a_visit_opens_afterwards(bool isProfile)
    {
        using var stage = new PopupStage(hasServer: true);
        stage.SignIn();
        var social = stage.Game.SocialFeaturesManager;
        stage.Await(() => social.FriendsModule.GetConfirmedFriends().Count() == 2 && !social.IsSyncing);
        var friend = social.FriendsModule.GetConfirmedFriends().Single(friend => friend.IsRealFriend);
        stage.Popups.RequestSinglePopup(
            isProfile ? new ProfilePopupRequest(social.GetProfileData(friend.UserId)) : new SocialPopupRequest(SocialPopupTab.Friends));
        var notice = UpdateNotice.CreateRequest("");
        stage.Popups.RequestSinglePopup(notice);
        stage.Window.Frames(60);
        stage.View.TopPopup!.Object.GetInChildren<QVBButton>().First(button => button.IsLive && button.Texts is [{ Text: "Visit" }]).Click();
        stage.Await(() => stage.Game.IslandsManager.IsVisiting);
        Assert.Same(notice, Assert.Single(stage.Popups.OpenedPopupRequests));
    }

    [Fact]
    public void Message_with_a_friend_code_can_be_pasted_as_a_whole()
    {
        using var stage = new PopupStage(hasServer: true);
        stage.SignIn();
        var friends = stage.Game.SocialFeaturesManager.FriendsModule;
        stage.Await(() => friends.FriendInviteCode != null && friends.State is TavrinFriendsState.Ready);
        stage.Popups.RequestSinglePopup(new AddFriendPopupRequest());
        var popup = stage.View.TopPopup!.Object;
        popup.GetInChildren<QVBButton>().Single(button => button.Texts is [{ Text: "Copy" }, ..]).Click();
        var code = popup.GetInChildren<InputField>().Single();
        code.Text = stage.Window.Application.Desktop.ClipboardText;
        Assert.Equal(friends.FriendInviteCode, code.Text);
    }
}
