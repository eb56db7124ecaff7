using System.Collections;
using Harborside.Game.Ads;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>
/// The fortune wheel. The winning segment is chosen when a spin begins. The reward is saved until the player collects it, and then the
/// wheel gets new rewards.
/// </summary>
public sealed class WheelOfFortune : IGameFeature<WheelOfFortune>
{
    private const string CurrentRewardsKey = "CurrentRewards";
    private const string PendingRewardKey = "PendingReward";
    private const string LastDoubleRewardDateTimeKey = "LastDoubleRewardDateTime";
    private const string LastFreeSpinDateTimeKey = "LastFreeSpinDateTime";
    private const string LastExtraSpinDateTimeKey = "LastExtraSpinDateTime";

    // Limits exponential growth, which would lead to absurd amounts.
    private const float MaxExponent = 50;

    private readonly StorageDictionary _storage;
    private readonly Game _game;
    private readonly WheelOfFortuneProperties _properties;
    private readonly RestartableRoutine _freeSpinWait;
    private PopupRequest? _doublingRequest;
    private DateTime _lastDoubleReward;
    private DateTime _lastFreeSpin;
    private DateTime _lastExtraSpin;

    private WheelOfFortune(StorageDictionary storage, Game game)
    {
        _storage = storage;
        _game = game;
        _properties = game.Properties.WheelOfFortuneProperties;
        _freeSpinWait = new RestartableRoutine(game.GameRoutineRunner, WaitForFreeSpin);
        CurrentRewards = storage.GetModelOrDefault(CurrentRewardsKey, node => new WheelOfFortuneRewards(node)) is { Rewards.Count: > 0 } rewards
            ? rewards
            : GetRandomRewards();
        PendingReward = storage.GetModelOrDefault(PendingRewardKey, node => new WheelOfFortuneReward(node, VideoAdsManager));
        _lastDoubleReward = storage.GetPastDateTime(LastDoubleRewardDateTimeKey, DateTime.MinValue);
        _lastFreeSpin = storage.GetPastDateTime(LastFreeSpinDateTimeKey, DateTime.MinValue);
        _lastExtraSpin = storage.GetPastDateTime(LastExtraSpinDateTimeKey, DateTime.MinValue);
    }

    public event Action? CanPlayChangedEvent;

    /// <summary>Raised when the wheel has got new rewards without a spin, for example because an event has begun.</summary>
    public event Action? RewardsChangedEvent;

    /// <summary>Raised when a spin begins. The argument is the index of the winning segment.</summary>
    public event Action<int>? SpinEvent;

    /// <summary>Raised when a reward has been paid out.</summary>
    public event Action<WheelOfFortuneReward>? RewardCollectedEvent;

    public static string StorageKey => "WheelOfFortune";

    /// <summary>The name within a sentence.</summary>
    public static ILocalizedString LocalizedName { get; } = Localization.Key("fortune_spinner");

    public WheelOfFortuneRewards CurrentRewards { get; private set; }

    public WheelOfFortuneReward? PendingReward { get; private set; }

    public BaseVideoAdsManager VideoAdsManager => _game.VideoAdsManager;

    public Currency NormalCost => _properties.NormalPrice;

    public Currency PremiumCost => _properties.PremiumPrice;

    public bool CanAffordNormalCost => _game.Balance.CanAfford(NormalCost);

    public double FreeSpinCooldownSeconds => GetCooldown(_lastFreeSpin, _properties.FreeSpinCooldownSeconds);

    public double ExtraSpinCooldownSeconds => GetCooldown(_lastExtraSpin, _properties.ExtraSpinCooldownSeconds);

    public double DoubleRewardCooldownSeconds => GetCooldown(_lastDoubleReward, _properties.DoubleRewardCooldownSeconds);

    public bool IsFreeSpinOnCooldown => FreeSpinCooldownSeconds > 0;

    public bool IsExtraSpinOnCooldown => ExtraSpinCooldownSeconds > 0;

    /// <summary>By how much a video multiplies a reward.</summary>
    public decimal RewardMultiplier => _properties.DoubleRewardMultiplier;

    public bool CanFreeSpin => !IsFreeSpinOnCooldown && VideoAdsManager.IsReady;

    public bool CanExtraSpin => !CanAffordNormalCost && !IsExtraSpinOnCooldown && _game.RewardedInterstitialAdsManager.IsReady;

    public bool CanPlay => CanAffordNormalCost || CanFreeSpin;

    public static WheelOfFortune Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted()
    {
        _game.PresentsEventManager.StateChangedEvent += _ => ValidateRewards();
        VideoAdsManager.AvailabilityChangedEvent += () => CanPlayChangedEvent?.Invoke();
        _game.Balance.BalanceChangedEvent += (_, _, _) => CanPlayChangedEvent?.Invoke();
        if (IsFreeSpinOnCooldown)
            _freeSpinWait.StartRoutine(restartIfPlaying: true);
        ValidateRewards();
    }

    /// <summary>Returns what the player gets for a reward now. Events can multiply experience.</summary>
    public Currency GetPayment(WheelOfFortuneReward reward) => reward.VideoReward.Currency * GetMultiplier(reward);

    public DateTime GetNextFreeSpinTime() => AntiCheatDateTime.UtcNow.AddSeconds(FreeSpinCooldownSeconds);

    public void NormalSpin() => PaidSpin(NormalCost);

    public void PremiumSpin() => PaidSpin(PremiumCost);

    /// <summary>Shows a video, and then spins the wheel. Returns whether the video has started.</summary>
    public bool TryFreeSpin()
    {
        if (PendingReward != null)
        {
            Log.Error("Cannot free spin, as there are pending rewards!");
            return false;
        }
        return VideoAdsManager.ShowAd(
            isWatched =>
            {
                if (!isWatched || PendingReward != null)
                    return;
                Spin();
                _lastFreeSpin = AntiCheatDateTime.UtcNow;
                _freeSpinWait.StartRoutine(restartIfPlaying: true);
            },
            VideoSource.WheelOfFortuneFreeSpin);
    }

    /// <summary>Offers another spin for a video to a player who can't pay for one.</summary>
    /// <param name="winnings">What the player has won so far, which is shown in the offer.</param>
    public void TryExtraSpin(Currencies winnings)
    {
        if (PendingReward != null || !CanExtraSpin)
            return;
        _game.PopupManager.RequestInActiveSequence(new RewardedInterstitialPopupRequest(
            _game.RewardedInterstitialAdsManager, winnings, VideoSource.WheelOfFortuneExtraSpin, Localization.Key("rewards.winnings_title"),
            Localization.Key("extra_spin"),
            isWatched =>
            {
                if (!isWatched || PendingReward != null)
                    return;
                _lastExtraSpin = AntiCheatDateTime.UtcNow;
                Spin();
            }));
    }

    public bool CanDoubleReward(WheelOfFortuneReward reward) =>
        !reward.VideoReward.IsMultiplied
        && _game.Properties.FeatureFlagProperties.WheelOfFortuneDoubleRewardsWithVideoEnabled
        && DoubleRewardCooldownSeconds <= 0
        && VideoAdsManager.HasOffer;

    /// <summary>Pays out the pending reward. If a video can double it, offers that first.</summary>
    /// <param name="earnSource">The object from which the currencies fly to the player's balance.</param>
    public void CollectReward(object? earnSource)
    {
        if (PendingReward is not { } reward)
            return;
        if (!CanDoubleReward(reward))
        {
            PayOut(reward, earnSource);
            return;
        }
        if (_game.PopupManager.IsPopupRequested(_doublingRequest))
            return;
        reward.VideoReward.RewardMultipliedEvent += _game.SaveSoon;
        _game.PopupManager.RequestInActiveSequence(_doublingRequest = new CollectVideoMultipliedRewardPopupRequest(
            reward.VideoReward,
            () =>
            {
                _lastDoubleReward = AntiCheatDateTime.UtcNow;
                PayOut(reward, earnSource);
            },
            PopupDismissableType.None));
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(CurrentRewardsKey, CurrentRewards);
        _storage.SetOrRemove(PendingRewardKey, PendingReward);
        _storage.SetDateTime(LastDoubleRewardDateTimeKey, _lastDoubleReward);
        _storage.SetDateTime(LastFreeSpinDateTimeKey, _lastFreeSpin);
        _storage.SetDateTime(LastExtraSpinDateTimeKey, _lastExtraSpin);
        return _storage;
    }

    private static double GetCooldown(DateTime last, double seconds) =>
        Math.Max(0, seconds - (AntiCheatDateTime.UtcNow - last).TotalSeconds);

    private void PaidSpin(Currency cost) => _game.Balance.SpendCurrencies(cost, CurrenciesSpentReason.WheelOfFortune, isPaid =>
    {
        if (isPaid)
            Spin();
    }, isForSale: () => PendingReward == null);

    private void Spin()
    {
        var index = GameRandom.Shared.Next(0, CurrentRewards.Rewards.Count);
        PendingReward = new WheelOfFortuneReward(index, new VideoMultipliedReward(
            VideoAdsManager, CurrentRewards.Rewards[index].Multiply(RewardMultiplier, RoundingMethod.Ceiling), RewardMultiplier,
            VideoSource.DoubleWheelOfFortuneReward, _game.XPLevel));
        SpinEvent?.Invoke(index);
        _game.SaveSoon();
    }

    // Resets PendingReward before paying, so that a second click can't collect the reward again.
    private void PayOut(WheelOfFortuneReward reward, object? earnSource)
    {
        if (PendingReward != reward)
            return;
        PendingReward = null;
        var multiplier = GetMultiplier(reward);
        var flyingData = new FlyingCurrenciesData(
            earnSource, (int)QVBUtilities.Round(multiplier, RoundingMethod.Nearest), multiplier);
        _game.Balance.EarnCurrencies(GetPayment(reward), CurrenciesEarnedReason.WheelOfFortune, flyingData);
        CurrentRewards = GetRandomRewards();
        RewardCollectedEvent?.Invoke(reward);
        _game.SaveSoon();
    }

    private decimal GetMultiplier(WheelOfFortuneReward reward) =>
        reward.VideoReward.Currency.IsMatchingName(CurrencyType.XP) ? _game.Sales.GetXPMultiplier() : 1;

    private bool ShouldContainPresents =>
        _properties.PresentsEnabled && _game.PresentsEventManager.CurrentState is GameplayEventState.Enabled;

    private WheelOfFortuneRewards GetRandomRewards()
    {
        var rewards = ShouldContainPresents && _properties.PresentEventStreaks.PickRandom() is { } streak
            ? streak.Rewards.ToList()
            : _properties.Streaks.PickRandom()?.Rewards.Shuffle() ?? [NormalCost];
        return new WheelOfFortuneRewards([.. rewards.Select(Scale)]);
    }

    private Currency Scale(Currency reward)
    {
        if ((!_properties.UseExponential && !_properties.UseLogarithmic) || _properties.GetCurrencyData(reward.Name) is not { } data)
            return reward;
        var scaled = (data.ScaleMultiplier > 0 ? reward * (data.ScaleMultiplier * GetGrowth(data)) : reward) + data.Offset;
        return data.Cap > 0 ? scaled.MinValue(data.Cap) : scaled;
    }

    private decimal GetGrowth(WheelOfFortuneCurrencyProperties data) => _properties.UseExponential
        ? (decimal)MathF.Exp(MathF.Min((float)(_game.XPLevel.Level * data.Power), MaxExponent))
        : 1 + (decimal)MathF.Log(_game.XPLevel.Level);

    /// <summary>
    /// Replaces the rewards when the presents event begins or ends, because presents are on the wheel only meanwhile. A pending reward keeps
    /// the wheel as it is, unless the reward has become worthless.
    /// </summary>
    private void ValidateRewards()
    {
        // Whether the event runs is known only when its asset pack has been loaded.
        if (_game.PresentsEventManager.CurrentState is GameplayEventState.LoadingAssets)
            return;
        var hasPresents = CurrentRewards.Rewards.Any(reward => reward.IsMatchingName(CurrencyType.Present));
        var isWorthless = !ShouldContainPresents && PendingReward?.VideoReward.Currency.IsMatchingName(CurrencyType.Present) == true;
        if (hasPresents == ShouldContainPresents || (PendingReward != null && !isWorthless))
            return;
        CurrentRewards = GetRandomRewards();
        RewardsChangedEvent?.Invoke();

        // Presents have no use after their event, so the player gets another spin in place of them.
        if (isWorthless)
            Spin();
    }

    private IEnumerator WaitForFreeSpin()
    {
        yield return new WaitUntilUTCDateTime(GetNextFreeSpinTime());
        CanPlayChangedEvent?.Invoke();
    }
}
