using Harborside.Game.Popups;
using Harborside.Game.Social;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Social;

public sealed class SocialPopupTests
{
    [Fact]
    public void Whoever_presses_sign_in_sees_that_it_is_under_way()
    {
        using var stage = new PopupStage(hasServer: true);
        stage.Popups.RequestSinglePopup(new SocialPopupRequest(SocialPopupTab.Rankings));
        stage.Look.Show("sign-in");
        var popup = (SocialPopup)stage.View.TopPopup!;
        var button = popup.Object.GetInChildren<QVBButton>().Single(button => button.IsLive && button.Texts.Any(text => text.Text == "Sign in"));
        button.Click();
        Assert.Equal((false, true), (button.IsLive, popup.Object.GetInChildren<Spinner>().Any(spinner => spinner.IsLive)));
        stage.Await(() => stage.Game.GameServer.TavrinServer.IsAuthenticated);
        stage.Await(() => !popup.Object.GetInChildren<Spinner>().Any(spinner => spinner.IsLive));
    }

    /// <summary>Tessie stays.</summary>
    [Fact]
    public void A_friends_card_ends_the_friendship_once_the_player_is_sure()
    {
        using var stage = new PopupStage(hasServer: true);
        stage.SignIn();
        var friends = stage.Game.Get<SocialFeaturesManager>().FriendsModule;
        stage.Await(() => friends.GetConfirmedFriends().Count() == 2 && friends.State is TavrinFriendsState.Ready);
        stage.Popups.RequestSinglePopup(new SocialPopupRequest(SocialPopupTab.Friends));
        stage.Look.Show("friends");
        var tab = ((SocialPopup)stage.View.TopPopup!).Contents[0];
        Assert.Single(tab.Object.GetInChildren<QVBButton>(), button => button.IsLive && button.Object.GetInChildren<HoverTooltip>().Any()).Click();
        stage.Look.Show("remove-friend");
        Assert.Equal(2, friends.GetConfirmedFriends().Count());
        Assert.IsType<RemoveFriendPopup>(stage.View.TopPopup).RemoveButton.Click();
        stage.Await(() => friends.GetConfirmedFriends().Single().DisplayName == "Tessie");
    }

    /// <summary>Only the inbox answers.</summary>
    [Fact]
    public void A_press_beside_somebody_who_has_asked_accepts_nothing()
    {
        using var stage = new PopupStage(hasServer: true);
        stage.SignIn();
        var social = stage.Game.Get<SocialFeaturesManager>();
        stage.Await(() => social.FriendsModule.GetPendingFriends().Any() && !social.IsSyncing && social.FriendsModule.State is TavrinFriendsState.Ready);
        var harg = social.FriendsModule.GetPendingFriends().Single();
        stage.Popups.RequestSinglePopup(new ProfilePopupRequest(social.GetProfileData(harg.UserId)));
        foreach (var culture in Localization.AvailableCultures)
        {
            Localization.CurrentCulture = culture;
            stage.Look.Show($"profile-of-somebody-who-asks-{culture.Identifier}");
            stage.Look.AssertTextsFit();
        }
        stage.Look.Press(((ProfilePopup)stage.View.TopPopup!).Object.GetInChildren<FriendRequestButton>().Single());
        Assert.Equal(TavrinFriendsState.Ready, social.FriendsModule.State);
        Assert.Equal(EGameFriendStatus.IncomingPending, social.FriendsModule.GetFriend(harg.UserId)!.FriendStatus);
    }
}
