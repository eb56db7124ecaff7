using System.Text.RegularExpressions;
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
    [InlineData(266, 5, 1000)]
    [InlineData(400, 0.5, 100)]
    public void Levels_are_converted_to_the_experience_that_they_need_from_the_current_one(long xp, decimal levels, long expected)
    {
        _economy.Earn(CurrencyType.XP, xp);
        Assert.Equal(expected, _level.ConvertLevelsUpToXP(levels));
    }

    /// <summary>The last step, to level 4, needs 200 experience.</summary>
    [Theory]
    [InlineData(CurrenciesEarnedReason.CurrencyConversion, 400, 30, 15)]
    [InlineData(CurrenciesEarnedReason.WeeklyChallengesEventChallenge, 390, 11, 1)]
    [InlineData(CurrenciesEarnedReason.WheelOfFortune, 300, 100, 0)]
    [InlineData(CurrenciesEarnedReason.LevelUpCurrency, 300, 200, 50)]
    [InlineData(CurrenciesEarnedReason.BuildingCollect, 400, 30, 0)]
    public void Rewarded_experience_beyond_the_highest_level_becomes_silver_keys(CurrenciesEarnedReason reason, long known, long prize, long keys)
    {
        _economy.Earn(CurrencyType.XP, known);
        _economy.Balance.EarnCurrencies(Currency.XPCurrency(prize), reason);
        Assert.Equal((400, keys), (_level.CurrentXP, _economy.Balance.GetValue(CurrencyType.SilverKey)));
    }

    [Theory]
    [InlineData(3, 143, 0.33f)]
    [InlineData(24, 36_850, 0.5f)]
    [InlineData(59, 539_999, 1)]
    [InlineData(60, 540_000, 1)]
    public void Old_save_keeps_its_level_and_progress_even_if_the_level_table_changes(int level, long oldXp, float progress)
    {
        var data = Resources.Content.ReadText("Properties/korv2.objects.properties")!;
        var save = new StorageDictionary();
        save.GetStorageDict("XPLevel").Set("Level", level);
        save.GetStorageDict("Balance").Set("Balance", new Currencies("XP", oldXp));

        var experience = LoadAndSave(data);
        Assert.Equal(experience, LoadAndSave(data));
        Assert.InRange(LoadAndSave(Regex.Replace(data, @"xpNeeded = \d+", "${0}0")), experience * 10, experience * 10 + 9);
        Assert.Equal(experience, LoadAndSave(data));

        long LoadAndSave(string data)
        {
            Migrator.CreateGameMigrator(save.InternalDictionary).Migrate();
            var levels = new XPLevelsProperties(
                TestEconomy.Parse(data).GetPropertyDictionary("xpLevels"), MultiplierProperties.CreateEmpty(), _economy.Buildings);
            var balance = new Balance(save.GetStorageDict("Balance"), levels, _economy.Popups, _economy.Stats);
            var loaded = new XPLevel(save.GetStorageDict("XPLevel"), levels, balance, _economy.State, _economy.Stats, _economy.Popups, _ads);
            Assert.Equal(level, loaded.Level);
            Assert.Equal(progress, loaded.LevelProgress, 0.001f);
            save.Set("Balance", balance);
            save.Set("XPLevel", loaded);
            return loaded.CurrentXP;
        }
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
