using System.Collections;
using Harborside.Game.Ads;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>Unlocking an island: at once for gold, or for cash after some time.</summary>
public sealed partial class Island
{
    private const string UnlockProcessKey = "UnlockUpspeedableProcess";
    private const string LockStateKey = "LockState";

    private CurrencyUpspeedableProcess? _unlockProcess;

    public event Action<IslandId, IslandLockState>? LockStateChangedEvent;

    public IslandLockState LockState { get; private set; }

    public Currency SaleTimedPrice => TimedPrice.ApplyDiscount(Services.Sales.FindIslandSale(instant: false));

    /// <summary>The sale that currently lowers one of the prices, or null.</summary>
    public IDiscountEvent? Sale =>
        Services.Sales.FindIslandSale(instant: false) ?? Services.Sales.FindIslandSale(instant: true);

    /// <summary>The price in cash without a sale.</summary>
    public Currency TimedPrice => _properties.CashCost;

    public int UnlockDurationSeconds => _properties.UnlockTime;

    public Currency SaleInstantPrice => InstantPrice.ApplyDiscount(Services.Sales.FindIslandSale(instant: true));

    /// <summary>The price in gold without a sale.</summary>
    public Currency InstantPrice => _properties.GoldCost;

    /// <summary>The waiting time after the player has paid in cash; null if the island isn't being unlocked.</summary>
    public IUpspeedableProcess? UnlockUpspeedableProcess => _unlockProcess;

    /// <param name="price">The invalid currency if the island is free; then it is unlocked at once.</param>
    public void StartUnlocking(Currency price, bool instant)
    {
        if (LockState != IslandLockState.Locked)
        {
            LogWrongLockState(nameof(StartUnlocking));
            return;
        }
        if (price.IsValid)
            Services.Balance.SpendCurrencies(
                price, CurrenciesSpentReason.UnlockIsland, isPaid => OnPaid(isPaid, price, instant),
                isForSale: () => LockState == IslandLockState.Locked);
        else
            FinishUnlocking();
    }

    /// <summary>Unlocks the island, and ends the waiting time if there is one.</summary>
    public void FinishUnlocking()
    {
        if (LockState is IslandLockState.Unlocked)
        {
            LogWrongLockState(nameof(FinishUnlocking));
            return;
        }
        SetLockState(IslandLockState.Unlocked);
        IslandState.AddHappiness(_properties.BaseHappiness);
        _unlockProcess = null;
    }

    private void OnPaid(bool isPaid, Currency price, bool instant)
    {
        if (!isPaid)
            return;
        _dependencies.GameStats.IslandUnlocked(IslandId, price);
        _dependencies.GameStats.IslandPurchased(IslandId, price);
        if (instant || UnlockDurationSeconds < 1)
        {
            FinishUnlocking();
            return;
        }
        _unlockProcess = new CurrencyUpspeedableProcess(Services.Timing, UnlockDurationSeconds, CreateSpeedupTerms());
        SetLockState(IslandLockState.Unlocking);
        Services.RoutineRunner.BeginRoutine(WaitForUnlock());
    }

    private SpeedupTerms CreateSpeedupTerms() => new(
        Services.Balance, Services.GoldCostBucketsProperties.IslandUnlockBuckets, CurrenciesSpentReason.Speedup_IslandUnlock,
        Services.VideoAds2Manager, VideoSource.Speedup_IslandUnlock, VideoSource.HalfTime_IslandUnlock,
        _dependencies.FeatureFlagProperties.CutTimeInHalfIslandUnlockEnabled);

    private IEnumerator WaitForUnlock()
    {
        yield return _unlockProcess;
        if (_unlockProcess != null)
            FinishUnlocking();
    }

    private void SetLockState(IslandLockState lockState)
    {
        if (lockState <= LockState)
            return;
        LockState = lockState;
        LockStateChangedEvent?.Invoke(IslandId, lockState);
    }

    private void LoadLockState(StorageDictionary storage)
    {
        LockState = storage.GetEnum(LockStateKey, IslandLockState.Locked);
        _unlockProcess = storage.GetModelOrDefault(
            UnlockProcessKey, node => new CurrencyUpspeedableProcess(node, Services.Timing, CreateSpeedupTerms()));
        if (_unlockProcess != null)
            Services.RoutineRunner.BeginRoutine(WaitForUnlock());
    }

    private void SaveLockState(StorageDictionary storage)
    {
        storage.SetOrRemove(UnlockProcessKey, _unlockProcess);
        storage.SetEnum(LockStateKey, LockState);
    }

    private void LogWrongLockState(string operation) =>
        Log.Error($"Trying to {operation} {IslandId} while its {nameof(IslandLockState)} is '{LockState}'");
}
