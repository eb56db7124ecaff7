using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Economy;

public sealed class RewardTrackTests : IRewardTrackAnalytics
{
    private const string Track =
        """
        track.last.type = rewardTrackMilestone
        track.last.milestone = 50
        track.last.currencyRewards = [Gold,5,XP,20]
        track.first.type = rewardTrackMilestone
        track.first.milestone = 10
        track.first.currencyRewards = [Cash,100]
        track.second.type = rewardTrackMilestone
        track.second.milestone = 25
        track.second.roadRewards = [River]
        track.empty.type = rewardTrackMilestone
        track.empty.milestone = 30
        """;

    private readonly List<string> _reports = [];

    [Fact]
    public void Milestones_are_reached_by_earning_and_stay_reached_after_spending()
    {
        using var economy = new TestEconomy();
        var distributor = new RewardDistributor(new StorageDictionary(), economy.Buildings);
        economy.Earn(CurrencyType.Token, 40);
        var track = StartTrack(economy.Balance, distributor, economy.Buildings);
        Assert.Equal([10L, 25, 50], track.Rewards.Select(milestone => milestone.Milestone));

        economy.Earn(CurrencyType.Token, 30);
        Assert.Equal([true, true, false], track.Rewards.Select(milestone => milestone.CanCollect));
        Assert.Equal((1 / 3f, 0.6f), (track.ProgressPercentage, track.TotalProgressPercentage));

        Collect(track, 0);
        Collect(track, 0);
        Assert.Equal(2 / 3f, track.ProgressPercentage);
        Assert.Same(track.Rewards[1], track.GetMostRelevantMilestone());

        // Progress continues after a restart, even if the currency was spent in between.
        track.SetLastShowProgress(0.5f);
        track.SetLastShowProgress(0.4f);
        track.Release();
        economy.Balance.SpendCurrencies(Currency.TokenCurrency(70), CurrenciesSpentReason.UnitTest);
        track = new RewardTrack(track.Serialize(), distributor, economy.Buildings, economy.Balance, this, "Token");
        Assert.Equal([false, true, false], track.Rewards.Select(milestone => milestone.CanCollect));
        Assert.Equal((1 / 3f, 0.5f), (track.ProgressPercentage, track.LastShownProgressPercentage));

        economy.Earn(CurrencyType.Token, 90);
        Collect(track, 1);
        Assert.False(track.IsCompleted);
        Collect(track, 2);
        Assert.True(track is { IsCompleted: true, HasPendingRewards: false, ProgressPercentage: 1 });
        Assert.Equal(["reached 10", "reached 25", "collected 10", "reached 50", "collected 25", "collected 50"], _reports);
        Assert.Equal("RewardTrackMilestone has already been collected. It cannot be earned again.", Assert.Single(economy.Log.Take()));
    }

    [Fact]
    public void Progress_bar_continues_from_the_progress_that_was_last_shown()
    {
        using var stage = new PopupStage();
        var (game, window) = (stage.Game, stage.Window);
        var track = StartTrack(game.Balance, game.RewardDistributor, game.Properties.BuildingPropertiesList);
        Earn(18);
        Collect(track, 0);
        track.SetLastShowProgress(0.2f);
        var pressed = new List<RewardTrackMilestone>();
        var view = new RewardTrackView();
        window.Put(view, 60, 60, 1100, 320);
        view.Initialize(track, pressed.Add, TextStyleType.None);
        Assert.Equal(0.2f, view.ShownProgress);
        window.Frames(60, seconds: 0.1);
        window.Show("reward-track");
        Assert.Equal((track.ProgressPercentage, track.ProgressPercentage), (view.ShownProgress, track.LastShownProgressPercentage));

        window.Press(view.Milestones[1].BalloonButton);
        view.SelectMilestone(track.Rewards[1], playTweener: true);
        Earn(10);
        window.Show("reward-track-selected");
        Assert.Equal(track.Rewards[1], Assert.Single(pressed));
        Assert.Equal([1, 1.12f, 1], view.Milestones.Select(milestone => milestone.Balloon.Transform.Scale.X));

        view.HideBalloonsIfInProgress();
        Assert.Equal([true, true, false], view.Milestones.Select(milestone => milestone.Balloon.Object.IsActive));
        view.Initialize(track, onClick: null, TextStyleType.None);
        Assert.Equal(2 / 3f, view.ShownProgress);
        Assert.All(view.Milestones, milestone => Assert.False(milestone.BalloonButton.IsInteractable));

        void Earn(long tokens) => game.Balance.EarnCurrencies(Currency.TokenCurrency(tokens), CurrenciesEarnedReason.UnitTest);
    }

    void IRewardTrackAnalytics.OnMilestoneAchieved(RewardTrackMilestone milestone) => _reports.Add($"reached {milestone.Milestone}");

    void IRewardTrackAnalytics.OnMilestoneCollected(RewardTrackMilestone milestone) => _reports.Add($"collected {milestone.Milestone}");

    private static void Collect(RewardTrack track, int index) =>
        track.Rewards[index].Collect(BuildingObtainSource.FriendPointRewardsTrack, CurrenciesEarnedReason.UnitTest);

    private RewardTrack StartTrack(Balance balance, RewardDistributor distributor, BuildingPropertiesList buildings) =>
        new(new RewardTrackProperties(TestEconomy.ParseGroup(Track), buildings), balance, distributor, this, "Token");
}
