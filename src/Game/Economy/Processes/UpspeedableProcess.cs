using Harborside.Game.Ads;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <inheritdoc cref="IUpspeedableProcess"/>
public abstract class UpspeedableProcess : TimingProcess, IUpspeedableProcess
{
    private const string SpedUpKey = "SpedUp";

    private readonly SpeedupTerms _terms;
    private bool _isSpedUp;

    protected UpspeedableProcess(Timing timing, double duration, SpeedupTerms terms)
        : base(timing, duration) =>
        _terms = terms;

    protected UpspeedableProcess(StorageDictionary storage, Timing timing, SpeedupTerms terms)
        : base(storage, timing)
    {
        _terms = terms;
        _isSpedUp = storage.Get(SpedUpKey, false);
    }

    protected enum SpeedupType
    {
        Currency = 0,
        Free = 1,
        Video = 2,
    }

    public BaseVideoAdsManager VideoAdsManager => _terms.VideoAdsManager;

    public Currency UpspeedCost => Currency.GoldCurrency(
        Math.Min(_terms.GoldCostBuckets.GetGoldCostForSeconds(TimeLeft), _terms.MaxGoldCost));

    public abstract bool CanSpeedUpWithCurrency { get; }

    public abstract bool CanSpeedupWithVideo { get; }

    public abstract bool CanHalfTimeWithVideo { get; }

    protected bool HalfTimeEnabled => _terms.HalfTimeEnabled;

    private bool CanSpeedup => !_isSpedUp && KeepWaiting;

    public void PaidSpeedup(Action? onCompleted = null)
    {
        if (CanSpeedup && CanSpeedUpWithCurrency)
            _terms.Balance.SpendCurrencies(UpspeedCost, _terms.SpentReason, OnPaid, isForSale: () => CanSpeedup);

        void OnPaid(bool success)
        {
            if (!success)
                return;
            FinishNow(SpeedupType.Currency);
            onCompleted?.Invoke();
        }
    }

    public void FreeSpeedup()
    {
        if (CanSpeedup)
            FinishNow(SpeedupType.Free);
    }

    public bool VideoSpeedup()
    {
        if (CanSpeedup && CanSpeedupWithVideo)
            return ShowVideo(_terms.SpeedupVideoSource, () => FinishNow(SpeedupType.Video));
        Log.Error($"Cannot speedup with video: CanSpeedup: {CanSpeedup}, CanSpeedupWithVideo: {CanSpeedupWithVideo}");
        return false;
    }

    public bool VideoHalfTime()
    {
        if (CanSpeedup && CanHalfTimeWithVideo)
            return ShowVideo(_terms.HalfTimeVideoSource, () => EndTime -= Math.Max(0, TimeLeft / 2));
        Log.Error($"Cannot half time with video: CanSpeedup: {CanSpeedup}, CanHalfTimeWithVideo: {CanHalfTimeWithVideo}");
        return false;
    }

    /// <summary>Called when the player has finished the process early.</summary>
    protected virtual void OnSpeedup(SpeedupType type)
    {
    }

    protected override void Serialize(StorageDictionary storage)
    {
        base.Serialize(storage);
        storage.Set(SpedUpKey, _isSpedUp);
    }

    private bool ShowVideo(VideoSource source, Action onWatched) => VideoAdsManager.ShowAd(
        success =>
        {
            if (success && CanSpeedup)
                onWatched();
        },
        source);

    private void FinishNow(SpeedupType type)
    {
        _isSpedUp = true;
        EndTime = CurrentTime;
        OnSpeedup(type);
    }
}
