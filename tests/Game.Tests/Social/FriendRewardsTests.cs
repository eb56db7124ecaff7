using Harborside.Game.Economy;
using Harborside.Game.Social;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Social;

public sealed class FriendRewardsTests
{
    [Fact]
    public void Reward_tracks_follow_each_other_without_losing_points_or_rewards()
    {
        using var stage = new PopupStage();
        var rewards = stage.Game.FriendPointRewardsManager;
        Assert.False(rewards.CurrentTrack.Milestones[0].TryCollect());

        Earn(stage, 40);
        Assert.Equal(3, rewards.MilestonesCollectableCount);
        Assert.True(rewards.CurrentTrack.Milestones[0].TryCollect());
        rewards = FriendPointRewardsManager.Create(rewards.Serialize(), stage.Game);
        Assert.Equal([true, false, false, false, false], rewards.CurrentTrack.Milestones.Select(milestone => milestone.IsCollected));

        Earn(stage, 80);
        var gold = stage.Game.Balance.GetValue(CurrencyType.Gold);
        Assert.True(rewards.CurrentTrack.LastMilestone.TryCollect());
        Assert.Equal((1, 100L, 130L), (rewards.FriendRewardTracksCompleted, rewards.RewardTrackStartValue, rewards.CurrentTrack.Milestones[0].Milestone));
        Assert.Equal(gold + 5, stage.Game.Balance.GetValue(CurrencyType.Gold));

        // Completes two more tracks. After the last one, the second one begins again.
        Earn(stage, 480);
        Assert.True(rewards.CurrentTrack.LastMilestone.TryCollect());
        Assert.True(rewards.CurrentTrack.LastMilestone.TryCollect());
        Assert.Equal((600L, 630L), (rewards.RewardTrackStartValue, rewards.CurrentTrack.Milestones[0].Milestone));
        Assert.Equal(0, rewards.MilestonesCollectableCount);
    }

    /// <summary>The list begins at the progress that the player saw last, and scrolls on after each collected reward.</summary>
    [Fact]
    public void List_of_rewards_scrolls_to_the_next_one_after_collecting()
    {
        using var stage = new PopupStage();
        Earn(stage, 45);
        stage.Popups.RequestSinglePopup(new SocialPopupRequest(SocialPopupTab.Rewards));
        stage.Window.Show("rewards");
        var popup = Assert.IsType<SocialPopup>(stage.View.TopPopup);
        Assert.Equal("3", popup.RewardsBadge.Object.GetInChildren<QVBText>().Single().Text);
        var list = popup.Object.GetInChildren<FriendPointRewardsMilestoneViewRecyclerLayout>().Single();
        stage.Window.Frames(180);
        var (rewards, start) = (stage.Game.FriendPointRewardsManager, list.Position.X);
        Assert.Equal((10, true), (rewards.LastShownProgress, list.TakesPointers));

        FindButton().Click();
        FindButton().Click();
        stage.Window.Frames(300);
        stage.Window.Show("rewards-taken");
        Assert.Equal([true, true, false, false, false], rewards.CurrentTrack.Milestones.Select(milestone => milestone.IsCollected));
        Assert.True(list.Position.X > start);
        Assert.Equal(40, rewards.LastShownProgress);

        QVBButton FindButton() => Assert.Single(list.Object.GetInChildren<QVBButton>(), button => button is { IsLive: true, IsUsable: true, Texts.Count: > 0 });
    }

    [Fact]
    public void Collected_reward_has_no_button_even_before_the_server_answers()
    {
        using var stage = new PopupStage(hasServer: true);
        stage.SignIn();
        Earn(stage, 15);
        stage.Popups.RequestSinglePopup(new SocialPopupRequest(SocialPopupTab.Rewards));
        stage.Window.Frames(60);
        var friends = stage.Game.SocialFeaturesManager.FriendsModule;
        stage.Await(() => friends.State is TavrinFriendsState.Ready);
        friends.RefreshFriends(forceRefresh: true);
        Assert.Equal(TavrinFriendsState.Busy, friends.State);
        Assert.Single(FindButtons()).Click();
        Assert.Empty(FindButtons());

        IEnumerable<QVBButton> FindButtons() => stage.View.TopPopup!.Object.GetInChildren<FriendPointRewardsMilestoneView>()
            .SelectMany(reward => reward.Object.GetInChildren<QVBButton>()).Where(button => button is { IsLive: true, IsUsable: true, Texts.Count: > 0 });
    }

    [Fact]
    public void Building_that_only_a_newer_version_has_leaves_the_card_of_its_reward_empty()
    {
        using var stage = new PopupStage(changes: "friendPointRewardsTrack1.milestone3.buildingReward = newerBuilding");
        stage.Popups.RequestSinglePopup(new SocialPopupRequest(SocialPopupTab.Rewards));
        stage.Window.Show("rewards-unknown");
        Assert.Equal(5, stage.View.TopPopup!.Object.GetInChildren<FriendPointRewardsMilestoneView>().Count());
    }

    [Fact]
    public void Rewards_of_the_same_currency_never_decrease_within_a_track()
    {
        using var stage = new PopupStage();
        foreach (var track in stage.Game.Properties.FriendPointRewardsProperties.AllRewardTrackProperties)
        {
            foreach (var amounts in track.AllMilestoneProperties.OrderBy(milestone => milestone.Milestone)
                .SelectMany(milestone => milestone.Reward.Currencies).GroupBy(currency => currency.Name, currency => currency.Value))
                Assert.Equal(amounts.Order(), amounts);
        }
    }

    [Fact]
    public void Button_shows_the_progress_to_the_next_reward_and_the_number_of_uncollected_ones()
    {
        using var stage = new PopupStage();
        var (button, ring) =
            (stage.FindHUDPart<HUDFriendRewardsButton>(), stage.FindHUDPart<HUDFriendRewardsButton>().Object.GetInChildren<SegmentedRing>().Single());
        Earn(stage, 5);
        Assert.Equal((ring.Parts / 2, false), (ring.Lit, button.Badge.IsLive));
        stage.Window.Show("hud-friend-rewards");
        Earn(stage, 20);
        Assert.Equal((ring.Parts, "2"), (ring.Lit, button.Badge.Text.Text));
        stage.Window.Show("hud-friend-rewards-waiting");
        button.Button.Click();
        Assert.Equal(SocialPopupTab.Rewards, Assert.IsType<SocialPopupRequest>(stage.Popups.TopPopupRequest).TargetTab);

        var rewards = stage.Game.FriendPointRewardsManager;
        Assert.True(rewards.CurrentTrack.Milestones[0].TryCollect() && rewards.CurrentTrack.Milestones[1].TryCollect());
        Assert.Equal((ring.Parts / 4, false), (ring.Lit, button.Badge.Object.IsActive));

        // The next track begins where this one ends.
        Earn(stage, 75);
        Assert.True(rewards.CurrentTrack.LastMilestone.TryCollect());
        Assert.Equal(0, ring.Lit);
    }

    private static void Earn(PopupStage stage, long points) =>
        stage.Game.Balance.EarnCurrencies(new Currencies(new Currency(CurrencyType.FriendPoint, points)), CurrenciesEarnedReason.NewFriend);
}
