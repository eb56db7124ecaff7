using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Social;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Social;

public sealed class FriendRewardsTests
{
    [Fact]
    public void Tracks_follow_each_other_and_nothing_that_was_earned_is_lost()
    {
        using var stage = new PopupStage();
        var rewards = stage.Game.Get<FriendPointRewardsManager>();
        Assert.False(rewards.TryCollect(rewards.CurrentTrack.Milestones[0]));

        Earn(stage, 40);
        Assert.Equal(3, rewards.MilestonesCollectableCount);
        Assert.True(rewards.TryCollect(rewards.CurrentTrack.Milestones[0]));
        rewards = FriendPointRewardsManager.Create(rewards.Serialize(), stage.Game);
        Assert.Equal([true, false, false, false, false], rewards.CurrentTrack.Milestones.Select(milestone => milestone.IsCollected));

        Earn(stage, 80);
        var gold = stage.Game.Balance.GetValue(CurrencyType.Gold);
        Assert.True(rewards.TryCollect(rewards.CurrentTrack.LastMilestone));
        Assert.Equal((1, 100L, 130L), (rewards.FriendRewardTracksCompleted, rewards.RewardTrackStartValue, rewards.CurrentTrack.Milestones[0].Milestone));
        Assert.Equal(gold + 5, stage.Game.Balance.GetValue(CurrencyType.Gold));

        // Two more tracks, then the second one again.
        Earn(stage, 480);
        Assert.True(rewards.TryCollect(rewards.CurrentTrack.LastMilestone));
        Assert.True(rewards.TryCollect(rewards.CurrentTrack.LastMilestone));
        Assert.Equal((600L, 630L), (rewards.RewardTrackStartValue, rewards.CurrentTrack.Milestones[0].Milestone));
        Assert.Equal(0, rewards.MilestonesCollectableCount);
    }

    [Fact]
    public void Rewards_are_taken_one_after_the_other()
    {
        using var stage = new PopupStage();
        Earn(stage, 45);
        stage.Popups.RequestSinglePopup(new SocialPopupRequest(SocialPopupTab.Rewards));
        stage.Look.Show("rewards");
        var popup = Assert.IsType<SocialPopup>(stage.View.TopPopup);
        Assert.Equal("3", popup.RewardsBadge.Object.GetInChildren<QVBText>().Single().Text);

        FindButton().Click();
        FindButton().Click();
        stage.Look.Show("rewards-taken");
        Assert.Equal(
            [true, true, false, false, false],
            stage.Game.Get<FriendPointRewardsManager>().CurrentTrack.Milestones.Select(milestone => milestone.IsCollected));

        QVBButton FindButton() => Assert.Single(
            popup.Contents.OfType<SocialPopupRewardsView>().Single().List.GetInChildren<QVBButton>(), button => button.IsLive && button.Texts.Count > 0);
    }

    private static void Earn(PopupStage stage, long points) =>
        stage.Game.Balance.EarnCurrencies(new Currencies(new Currency(CurrencyType.FriendPoint, points)), CurrenciesEarnedReason.NewFriend);
}
