using Harborside.Game.Ads;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Economy;

public sealed class XPLevelTests : IDisposable
{
    private readonly TestEconomy _economy = new();
    private readonly TestInterstitials _ads = new();
    private readonly XPLevel _level;

    public XPLevelTests() => _level = Load(new StorageDictionary());

    public void Dispose() => _economy.Dispose();

    [Fact]
    public void Level_rises_step_by_step_with_the_experience()
    {
        var steps = new List<(int, int)>();
        _level.LevelTracker.ValueChangedEvent += (old, level) => steps.Add((old, level));
        _economy.Earn(CurrencyType.XP, 50);
        Assert.Equal((1, 0.5f, 50), (_level.Level, _level.LevelProgress, _level.GetRemainingXpUntilLevelUp()));
        _economy.Earn(CurrencyType.XP, 200);
        Assert.Equal([(1, 2), (2, 3)], steps);
        _economy.Earn(CurrencyType.XP, 900);
        Assert.Equal((4, 1f, 0), (_level.Level, _level.LevelProgress, _level.GetRemainingXpUntilLevelUp()));
        Assert.Equal(4, Load(_level.Serialize()).Level);
    }

    [Theory]
    [InlineData(0, 1, 100)]
    [InlineData(0, 2.5, 300)]
    [InlineData(50, 0.25, 25)]
    [InlineData(50, 1, 100)]
    [InlineData(266, 0.5, 100)]
    [InlineData(266, 5, 134)]
    [InlineData(400, 0.5, 0)]
    public void Levels_are_converted_to_the_experience_that_they_need_from_the_current_one(long xp, decimal levels, long expected)
    {
        _economy.Earn(CurrencyType.XP, xp);
        Assert.Equal(expected, _level.ConvertLevelsUpToXP(levels));
    }

    [Fact]
    public void Player_keeps_the_level_and_the_experience_if_levels_need_more_than_before()
    {
        _economy.Earn(CurrencyType.XP, 120);
        var storage = _level.Serialize();
        storage.Set("Level", 3);
        var level = Load(storage);
        Assert.Equal((3, 0, 280), (level.Level, level.LevelProgress, level.GetRemainingXpUntilLevelUp()));
    }

    [Fact]
    public void Level_reward_is_paid_once()
    {
        var completed = 0;
        var rewarded = new List<int>();
        _level.LevelUpEvent += rewarded.Add;
        _economy.Earn(CurrencyType.XP, 200);
        foreach (var level in new[] { 4, 3, 3, 2 })
            _level.EarnLevelUpReward(level, () => completed++);
        Assert.Equal((4, 3, 5), (completed, _level.LastRewardedLevel, _economy.Balance.GetValue(CurrencyType.Gold)));
        Assert.Equal([3], rewarded);
        Assert.Equal(
            [
                "Can't earn level reward for level 4, as the player has not reached this level yet.",
                "The player has skipped a level up reward (LastRewardedLevel = 1, level = 3).",
                "Can't earn reward for level 3, as it was already rewarded.",
                "Can't earn reward for level 2, as it was already rewarded.",
            ],
            _economy.Log.Take());
    }

    [Theory]
    [InlineData(true, false, 1500)]
    [InlineData(false, false, 1000)]
    [InlineData(true, true, 1500)]
    [InlineData(false, true, 1000)]
    public void Video_increases_the_cash_of_a_level_reward_even_if_its_popup_was_closed(bool isWatched, bool isGone, long cash)
    {
        _ads.IsAvailable = true;
        _economy.Earn(CurrencyType.XP, 100);
        _level.EarnLevelUpReward(2, () => { });
        _level.EarnLevelUpReward(2, () => { });
        Assert.Equal(0, _economy.Balance.GetValue(CurrencyType.Cash));
        foreach (var request in _economy.Popups.OpenedPopupRequests.Cast<RewardedInterstitialPopupRequest>().ToList())
        {
            Assert.Equal(new Currencies("Cash", 500), request.Currencies);
            request.Watch(static _ => { });
            if (isGone)
                _economy.Popups.ClosePopup(request);
            _ads.Finish(isWatched);
            _economy.Popups.ClosePopup(request);
        }
        Assert.Equal((cash, 1), (_economy.Balance.GetValue(CurrencyType.Cash), _economy.Balance.GetValue(CurrencyType.Gold)));
    }

    private XPLevel Load(StorageDictionary storage) => _economy.CreateLevel(storage, _ads);

    private sealed class TestInterstitials : RewardedInterstitialAdsManager
    {
        private Action<bool>? _callback;

        public bool IsAvailable { get; set; }

        public override bool IsReady => IsAvailable;

        public override bool ShowAd(Action<bool>? callback, VideoSource source)
        {
            _callback = callback;
            return true;
        }

        public void Finish(bool isWatched) => _callback!(isWatched);
    }
}
