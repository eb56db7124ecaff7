using Harborside.Game.Ads;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Economy;

/// <summary>
/// The player's level, which rises with the experience. Its reward is paid later, from a popup, and many features are unlocked only then.
/// </summary>
public sealed class XPLevel : IStorable
{
    private const string LevelKey = "Level";
    private const string LastRewardedLevelKey = "LastRewardedLevel";

    private readonly StorageDictionary _storage;
    private readonly XPLevelsProperties _levels;
    private readonly Balance _balance;
    private readonly GameState _gameState;
    private readonly GameStats _gameStats;
    private readonly PopupManager _popupManager;
    private readonly RewardedInterstitialAdsManager _adsManager;
    private readonly TrackedProperty<int> _level;

    public XPLevel(
        StorageDictionary storage, XPLevelsProperties levels, Balance balance, GameState gameState, GameStats gameStats,
        PopupManager popupManager, RewardedInterstitialAdsManager adsManager)
    {
        _storage = storage;
        _levels = levels;
        _balance = balance;
        _gameState = gameState;
        _gameStats = gameStats;
        _popupManager = popupManager;
        _adsManager = adsManager;
        _level = new TrackedProperty<int>(Math.Clamp(storage.Get(LevelKey, 1), 1, levels.MaxLevel));
        LastRewardedLevel = Math.Clamp(storage.Get(LastRewardedLevelKey, 1), 1, Level);
        UserProperties.SetLevelUserProperty(Level);
        balance.CurrenciesEarnedEvent += (_, _) => CheckLevel();
        CheckLevel();
    }

    /// <summary>Raised when the reward of a level has been paid. <see cref="LevelTracker"/> reports the rise itself.</summary>
    public event Action<int>? LevelUpEvent;

    public int Level => _level.Value;

    public TrackedPropertyReadOnly<int> LevelTracker => _level;

    public int LastRewardedLevel { get; private set; }

    public int MaxLevel => _levels.MaxLevel;

    public bool HasReachedMaxLevel => Level >= MaxLevel;

    public long CurrentXP => _balance.GetValue(CurrencyType.XP);

    /// <summary>The progress within the current level, from 0 to 1.</summary>
    public float LevelProgress => HasReachedMaxLevel ? 1 : Math.Clamp((float)ExactProgress, 0, 1);

    private decimal ExactProgress
    {
        get
        {
            var (start, end) = (GetXpRequiredForLevel(Level), GetXpRequiredForLevel(Level + 1));
            // There is no next level after the last one, and a server can let two levels need the same experience.
            return end > start ? (CurrentXP - start) / (decimal)(end - start) : 0;
        }
    }

    private decimal BonusFactor => _levels.LevelUpBonusCashRewardAdMultiplier - 1;

    public XPLevelProperties? GetLevelProperties(int level) => _levels.GetLevelProperties(level);

    public long GetXpRequiredForLevel(int level) => GetLevelProperties(level)?.XpNeeded ?? 0;

    public long GetRemainingXpUntilLevelUp() => HasReachedMaxLevel ? 0 : GetXpRequiredForLevel(Level + 1) - CurrentXP;

    /// <summary>
    /// Returns the experience that raises the player by a number of levels from the present progress, but not beyond the last level.
    /// </summary>
    public long ConvertLevelsUpToXP(decimal levels) =>
        Math.Max(0, (long)decimal.Ceiling(GetXpAt(Math.Min(Level + ExactProgress + levels, MaxLevel))) - CurrentXP);

    /// <summary>Pays the reward of a level once. A video can increase its cash.</summary>
    /// <param name="onCompleted">Always called, even if there is nothing to pay.</param>
    public void EarnLevelUpReward(int level, Action onCompleted)
    {
        if (FindRewardOf(level) is not { } reward)
        {
            onCompleted();
            return;
        }
        if (!_levels.LevelUpBonusCashRewardAdEnabled || BonusFactor <= 0 || !_adsManager.IsReady || !reward.Contains(CurrencyType.Cash))
        {
            GrantReward(level, reward, flyingCurrencies: 1);
            onCompleted();
            return;
        }
        var bonus = reward.GetCurrency(CurrencyType.Cash) * BonusFactor;
        _popupManager.RequestInActiveSequence(new RewardedInterstitialPopupRequest(
            _adsManager, new Currencies(bonus), VideoSource.LevelUp, Localization.Key("reward_congratulations"),
            Localization.Key("increase_reward_watch_ad"),
            watched =>
            {
                if (watched)
                    GrantReward(level, reward + bonus, flyingCurrencies: 2);
                else
                    GrantReward(level, reward, flyingCurrencies: 1);
                onCompleted();
            }));
    }

    /// <summary>Pays the reward of a level if the player hasn't collected it.</summary>
    public void PayLevelUpReward(int level)
    {
        if (LastRewardedLevel < level && Level >= level && FindRewardOf(level) is { } reward)
            GrantReward(level, reward, flyingCurrencies: 1);
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(LevelKey, Level);
        _storage.Set(LastRewardedLevelKey, LastRewardedLevel);
        return _storage;
    }

    // The fraction is the progress within a level: 12.5 is halfway from level 12 to level 13.
    private decimal GetXpAt(decimal exactLevel)
    {
        var level = Math.Min((int)exactLevel, MaxLevel - 1);
        var (start, end) = (GetXpRequiredForLevel(level), GetXpRequiredForLevel(level + 1));
        // Rounding removes the error of the division, which could otherwise add a whole point.
        return decimal.Round(start + (exactLevel - level) * (end - start), 6);
    }

    private void CheckLevel()
    {
        while (GetLevelProperties(Level + 1) is { } next && CurrentXP >= next.XpNeeded)
        {
            // A server can name a level twice. Then the table is longer than its last level.
            if (HasReachedMaxLevel)
            {
                Log.Warning("Can't level up because the maximum level has been reached already.");
                return;
            }
            _level.UpdateValue(Level + 1);
            UserProperties.SetLevelUserProperty(Level);
            _gameStats.LevelUp(
                Level - 1, Level, _gameState.GlobalPopulation.Value, _gameState.GlobalHappiness.Value, _gameState.GlobalJobs.Value,
                _gameState.TotalMinutesPlayed.Value);
        }
    }

    private Currencies? FindRewardOf(int level)
    {
        if (LastRewardedLevel >= level)
        {
            Log.Warning($"Can't earn reward for level {level}, as it was already rewarded.");
            return null;
        }
        if (Level < level)
        {
            Log.Warning($"Can't earn level reward for level {level}, as the player has not reached this level yet.");
            return null;
        }
        if (level != LastRewardedLevel + 1)
            Log.Warning($"The player has skipped a level up reward (LastRewardedLevel = {LastRewardedLevel}, level = {level}).");
        var properties = GetLevelProperties(level);
        if (properties == null)
            Log.Warning($"Can't earn reward for level {level}, as there are no available properties.");
        return properties?.Reward;
    }

    private void GrantReward(int level, Currencies reward, int flyingCurrencies)
    {
        // A second click may have opened a second popup.
        if (LastRewardedLevel >= level)
            return;
        LastRewardedLevel = level;
        _balance.EarnCurrencies(
            reward, CurrenciesEarnedReason.LevelUp, new FlyingCurrenciesData(amountOfFlyingCurrencies: flyingCurrencies));
        LevelUpEvent?.Invoke(level);
    }
}
