using Harborside.Game.Ads;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.Economy;

public enum DailyRewardState
{
    Locked = 0,

    /// <summary>The day of the reward has come, and the player can collect it.</summary>
    Pending = 1,

    Collected = 2,
}

/// <summary>
/// A reward for opening the game on a certain day. If the player doesn't collect it, it is paid when the next day begins.
/// </summary>
public sealed class DailyProgressReward : IStorable
{
    private const string RewardKey = "Reward";
    private const string StateKey = "State";
    private const string TargetKey = "Target";
    private const string StartKey = "Start";

    private readonly Balance _balance;
    private readonly PopupManager _popupManager;

    /// <param name="fullReward">The amount that the player gets with a video.</param>
    public DailyProgressReward(
        Currency fullReward, int start, int target, BaseVideoAdsManager videoAdsManager, XPLevel level, Balance balance,
        PopupManager popupManager)
    {
        Start = start;
        Target = target;
        _balance = balance;
        _popupManager = popupManager;
        Reward = new VideoMultipliedReward(videoAdsManager, fullReward, 2, VideoSource.DoubleDailyReward, level);
    }

    public DailyProgressReward(StorageDictionary storage, BaseVideoAdsManager videoAdsManager, Balance balance, PopupManager popupManager)
    {
        (_balance, _popupManager) = (balance, popupManager);
        (Start, Target) = (storage.Get(StartKey, int.MaxValue), storage.Get(TargetKey, int.MaxValue));
        Reward = new VideoMultipliedReward(storage.GetStorageDict(RewardKey), videoAdsManager, VideoSource.DoubleDailyReward);
        State = storage.GetEnum(StateKey, DailyRewardState.Locked);
    }

    public event Action? CollectedEvent;

    public VideoMultipliedReward Reward { get; }

    public DailyRewardState State { get; private set; }

    /// <summary>The day of the previous reward, where the progress towards this one begins.</summary>
    public int Start { get; }

    /// <summary>The day on which the player can collect the reward.</summary>
    public int Target { get; }

    /// <summary>Offers a video that increases the reward, and then pays it.</summary>
    public void Collect()
    {
        if (State == DailyRewardState.Pending)
            _popupManager.RequestInActiveSequence(new CollectVideoMultipliedRewardPopupRequest(Reward, Pay, PopupDismissableType.None));
    }

    public override string ToString() => $"{nameof(Reward)}={Reward}, {nameof(State)}={State}";

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(RewardKey, Reward);
        storage.SetEnum(StateKey, State);
        storage.Set(TargetKey, Target);
        storage.Set(StartKey, Start);
        return storage;
    }

    internal void UpdateState(int currentDay)
    {
        if (State != DailyRewardState.Collected)
            State = currentDay >= Target ? DailyRewardState.Pending : DailyRewardState.Locked;
    }

    /// <summary>Pays the reward if the player didn't collect it on its day.</summary>
    internal void TryAutoCollect(int currentDay)
    {
        if (currentDay > Target)
            Pay();
    }

    // At midnight, the reward may have been paid while its popup was open.
    private void Pay()
    {
        if (State != DailyRewardState.Pending)
            return;
        State = DailyRewardState.Collected;
        Reward.PayVideoBonusLater(Earn);
        Earn(Reward.Currency);
        CollectedEvent?.Invoke();
    }

    private void Earn(Currency currency) => _balance.EarnCurrencies(currency, CurrenciesEarnedReason.DailyReward);
}
