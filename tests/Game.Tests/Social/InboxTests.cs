using Harborside.Game.Economy;
using Harborside.Game.Social;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Social;

public sealed class InboxTests
{
    [Fact]
    public void Social_button_opens_the_leaderboards_and_its_badge_counts_collectable_rewards()
    {
        using var stage = new PopupStage();
        var button = stage.FindHUDPart<SocialPopupHUDButton>();
        Assert.False(button.Badge.Object.IsActive);
        stage.Game.Balance.EarnCurrencies(new Currency(CurrencyType.FriendPoint, 1000), CurrenciesEarnedReason.UnitTest);
        Assert.True(button.Badge.Object.IsActive);
        button.Button.Click();
        stage.Window.Frames(30);
        Assert.Equal(SocialPopupTab.Rankings, Assert.IsType<SocialPopupRequest>(stage.Popups.TopPopupRequest).TargetTab);
    }

    /// <summary>The gift of Wilma moves to the place of the friend request.</summary>
    [Fact]
    public void Double_click_only_answers_one_row()
    {
        using var stage = new PopupStage(hasServer: true);
        stage.SignIn();
        var friends = stage.Game.SocialFeaturesManager.FriendsModule;
        stage.Await(() => friends.GetPendingFriends().Any() && friends.State is TavrinFriendsState.Ready);
        stage.Popups.RequestSinglePopup(new SocialPopupRequest(SocialPopupTab.Inbox));
        stage.Window.Frames(60);
        var request = stage.View.Object.GetInChildren<InboxMessageView>().First(row => row.IsLive);
        stage.Window.DoubleClick(
            request.Object.GetInChildren<QVBButton>().Last(button => button.IsLive),
            () => stage.Await(() => !friends.GetPendingFriends().Any() && friends.State is TavrinFriendsState.Ready));
        Assert.Equal(TavrinFriendsState.Ready, friends.State);
    }

    /// <summary>Harg has sent a friend request, Theo has received one, and Wilma has sent a gift.</summary>
    [Fact]
    public void Rows_of_the_inbox_fit_in_all_languages_and_disappear_when_they_are_answered()
    {
        using var stage = new PopupStage(1024, 768, hasServer: true);
        stage.SignIn();
        var friends = stage.Game.SocialFeaturesManager.FriendsModule;
        stage.Await(() => friends.FriendSuggestions.Count > 0 && friends.State is TavrinFriendsState.Ready);
        friends.InviteFriendSuggestion("neighbour-theo", onSuccess: null);
        stage.Await(() => friends.GetPendingFriends().Count() == 2);

        stage.Popups.RequestSinglePopup(new SocialPopupRequest(SocialPopupTab.Inbox));
        stage.Window.Frames(60);
        foreach (var culture in Localization.AvailableCultures.Reverse())
        {
            Localization.CurrentCulture = culture;
            stage.Window.Show($"inbox-{culture.Identifier}");
            stage.Window.AssertTextsFit();
        }
        Assert.Equal(["Honest Harg", "Theo Crumb", "Wilma Oats"], FindRows().Keys.Order());
        FindRows()["Honest Harg"][^1].Click();
        stage.Await(() => friends.GetPendingFriends().Single().FriendStatus is EGameFriendStatus.OutgoingPending);
        stage.Await(() => !FindRows().ContainsKey("Honest Harg"));
        FindRows()["Wilma Oats"].Single().Click();
        stage.Await(() => stage.Popups.TopPopupRequest is ReceiveRewardPopupRequest);
        stage.Popups.ClosePopup(stage.Popups.TopPopupRequest!);
        stage.Window.Show("inbox-answered");
        Assert.Equal(["Theo Crumb"], FindRows().Keys);

        Dictionary<string, List<QVBButton>> FindRows() => stage.View.Object.GetInChildren<InboxMessageView>().Where(row => row.IsLive).ToDictionary(
            row => row.Object.GetInChildren<QVBText>().First().Text,
            row => row.Object.GetInChildren<QVBButton>().Where(button => button.IsLive).ToList());
    }
}
