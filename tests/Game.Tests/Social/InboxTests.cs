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

    /// <summary>Harg has sent a friend request, Theo has received one, and Wilma has sent a gift.</summary>
    [Fact]
    public void Rows_of_the_inbox_fit_in_all_languages_and_keep_their_positions_after_they_were_answered()
    {
        using var stage = new PopupStage(1024, 768, hasServer: true);
        stage.SignIn();
        var friends = stage.Game.Get<SocialFeaturesManager>().FriendsModule;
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
        var rows = FindRows();
        Assert.Equal(["Honest Harg", "Theo Crumb", "Wilma Oats"], rows.Select(row => row.Name));
        rows[0].Buttons[^1].Click();
        stage.Await(() => friends.GetPendingFriends().Single().FriendStatus is EGameFriendStatus.OutgoingPending && FindRows()[0].Buttons.Count == 0);
        rows[2].Buttons.Single().Click();
        stage.Await(() => FindRows()[2].Buttons.Count == 0);
        stage.Await(() => stage.Popups.TopPopupRequest is ReceiveRewardPopupRequest);
        stage.Popups.ClosePopup(stage.Popups.TopPopupRequest!);
        stage.Window.Show("inbox-answered");
        Assert.Equal(rows.Select(row => (row.Name, row.Height)), FindRows().Select(row => (row.Name, row.Height)));

        List<(string Name, float Height, List<QVBButton> Buttons)> FindRows() =>
        [
            .. stage.View.Object.GetInChildren<InboxMessageView>().Where(row => row.IsLive).OrderByDescending(row => row.Object.Rect.GetWorldRect().Y)
                .Select(row => (row.Object.GetInChildren<QVBText>().First().Text, row.Object.Rect.GetWorldRect().Y, row.Object.GetInChildren<QVBButton>()
                    .Where(button => button.IsLive).ToList())),
        ];
    }
}
