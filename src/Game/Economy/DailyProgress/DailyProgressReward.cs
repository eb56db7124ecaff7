using Harborside.Game.Ads;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.Economy;

public enum DailyRewardState
{
    Locked = 0,

    /// <summary>Its day has come, and the player may take it.</summary>
    Pending = 1,

    Collected = 2,
}

/// <summary>A reward for coming back on a certain day. If the player leaves it, it is paid when the next day begins.</summary>
public sealed class DailyProgressReward : IStorable
{
    private const string RewardKey = "Reward";
    private const string StateKey = "State";
    private const string TargetKey = "Target";
    private const string StartKey = "Start";

    private readonly Balance _balance;
    private readonly PopupManager _popupManager;
    private CollectVideoMultipliedRewardPopupRequest? _popupRequest;

    public DailyProgressReward(VideoMultipliedReward reward, int start, int target, Balance balance, PopupManager popupManager)
    {
        Reward = reward;
        Start = start;
        Target = target;
        _balance = balance;
        _popupManager = popupManager;
    }

    public DailyProgressReward(StorageDictionary storage, BaseVideoAdsManager videoAdsManager, Balance balance, PopupManager popupManager)
        : this(
            new VideoMultipliedReward(storage.GetStorageDict(RewardKey), videoAdsManager, VideoSource.DoubleDailyReward),
            storage.Get(StartKey, int.MaxValue),
            storage.Get(TargetKey, int.MaxValue),
            balance,
            popupManager) =>
        State = storage.GetEnum(StateKey, DailyRewardState.Locked);

    public event Action? CollectedEvent;

    public VideoMultipliedReward Reward { get; }

    public DailyRewardState State { get; private set; }

    /// <summary>The day of the reward before, where the progress towards this one begins.</summary>
    public int Start { get; }

    /// <summary>The day on which it is due.</summary>
    public int Target { get; }

    /// <summary>Offers to raise the reward, then pays it.</summary>
    public void Collect()
    {
        if (State != DailyRewardState.Pending || _popupManager.IsPopupRequested(_popupRequest))
            return;
        _popupRequest = new CollectVideoMultipliedRewardPopupRequest(Reward, Pay, PopupDismissableType.None);
        _popupManager.RequestInActiveSequence(_popupRequest);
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

    /// <summary>Pays what was left lying on its day.</summary>
    internal void TryAutoCollect(int currentDay)
    {
        if (currentDay > Target)
            Pay();
    }

    // Midnight may have paid it while the popup was open.
    private void Pay()
    {
        if (State != DailyRewardState.Pending)
            return;
        State = DailyRewardState.Collected;
        _balance.EarnCurrencies(Reward.Currency, CurrenciesEarnedReason.DailyReward);
        CollectedEvent?.Invoke();
    }
}
