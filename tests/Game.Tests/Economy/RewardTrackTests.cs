using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Economy;

public sealed class RewardTrackTests : IDisposable
{
    private const string TrackData =
        """
        track.last.type = rewardTrackMilestone
        track.last.milestone = 50
        track.last.currencyRewards = Gold,3
        track.first.type = rewardTrackMilestone
        track.first.milestone = 10
        track.first.currencyRewards = Gold,1
        track.empty.type = rewardTrackMilestone
        track.empty.milestone = 20
        track.second.type = rewardTrackMilestone
        track.second.milestone = 25
        track.second.roadRewards = [River]
        """;

    private readonly TestEconomy _economy = new();
    private readonly Report _report = new();
    private readonly RewardDistributor _distributor;

    public RewardTrackTests() => _distributor = new RewardDistributor(new StorageDictionary(), _economy.Buildings);

    public void Dispose() => _economy.Dispose();

    [Fact]
    public void Milestones_are_reached_by_what_was_gained_since_the_start()
    {
        _economy.Earn(CurrencyType.Token, 40);
        var properties = new RewardTrackProperties(TestEconomy.ParseGroup(TrackData), _economy.Buildings);
        var track = new RewardTrack(properties, _economy.Balance, _distributor, _report, CurrencyType.Token);
        _economy.Earn(CurrencyType.Token, 30);
        Assert.Equal(["achieved 10", "achieved 25"], _report.Lines);
        Assert.Equal((1 / 3f, 0.6f), (track.ProgressPercentage, track.TotalProgressPercentage));

        var collected = new List<bool>();
        track.RewardCollectedEvent += (_, isLast) => collected.Add(isLast);
        Collect(track.GetMostRelevantMilestone()!);
        Assert.Equal(2 / 3f, track.ProgressPercentage);
        _economy.Balance.SpendCurrencies(new Currency(CurrencyType.Token, 70), CurrenciesSpentReason.UnitTest);
        Assert.True(track.HasPendingRewards);
        track.SetLastShowProgress(0.5f);
        track.SetLastShowProgress(0.25f);
        track.Release();

        track = new RewardTrack(track.Serialize(), _distributor, _economy.Buildings, _economy.Balance, _report, CurrencyType.Token);
        track.RewardCollectedEvent += (_, isLast) => collected.Add(isLast);
        Assert.Equal(0.5f, track.LastShownProgressPercentage);
        _economy.Earn(CurrencyType.Token, 90);
        track.Rewards.Skip(1).ToList().ForEach(Collect);
        Assert.Equal([false, false, true], collected);
        Assert.Equal((true, 1f), (track.IsCompleted, track.ProgressPercentage));
        Collect(track.Rewards[0]);
        Assert.Equal(3, collected.Count);
        Assert.Single(_economy.Log.Take());
    }

    private static void Collect(RewardTrackMilestone milestone) =>
        milestone.Collect(BuildingObtainSource.Gift, CurrenciesEarnedReason.UnitTest);

    private sealed class Report : IRewardTrackAnalytics
    {
        public List<string> Lines { get; } = [];

        public void OnMilestoneAchieved(RewardTrackMilestone milestone) => Lines.Add($"achieved {milestone.Milestone}");

        public void OnMilestoneCollected(RewardTrackMilestone milestone) => Lines.Add($"collected {milestone.Milestone}");
    }
}
