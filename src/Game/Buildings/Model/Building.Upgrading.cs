using System.Collections;
using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>The upgrades of a building: after a wait for cash, or at once for gold.</summary>
public abstract partial class Building
{
    private Routine? _upgradeRoutine;

    public event Action<IBuilding>? UpgradeStartedEvent;

    public event Action<bool>? UpgradeFinishedEvent;

    public int CurrentLevel { get; private set; }

    /// <summary>Whether the building has all its upgrades. Always false for buildings with a single upgrade.</summary>
    public bool IsMaxLevel => BuildingProperties.MaximumLevel >= 2 && CurrentLevel >= BuildingProperties.MaximumLevel;

    public virtual bool CanUpgrade => State is BuildingState.Normal && !IsUpgrading && CurrentLevel < BuildingProperties.MaximumLevel;

    public Currency TimedUpgradeCost => BuildingProperties.TimedUpgradeCosts.GetElementClamped(CurrentLevel);

    public Currency TimedUpgradePrice => TimedUpgradeCost.ApplyDiscount(Dependencies.Sales.FindUpgradeSale(BuildingProperties, instant: false));

    public Currency TimedUpgradeReward => BuildingProperties.TimedUpgradeRewards.GetElementClamped(CurrentLevel);

    public int TimedUpgradeDuration => BuildingProperties.TimedUpgradeDurationsSeconds.GetElementClamped(CurrentLevel);

    public Currency InstantUpgradeCost => BuildingProperties.InstantUpgradeCosts.GetElementClamped(CurrentLevel);

    public Currency InstantUpgradePrice => InstantUpgradeCost.ApplyDiscount(Dependencies.Sales.FindUpgradeSale(BuildingProperties, instant: true));

    public Currency InstantUpgradeReward => BuildingProperties.InstantUpgradeRewards.GetElementClamped(CurrentLevel);

    public bool IsUpgrading => UpgradeUpspeedableProcess != null;

    public BuildingUpspeedableProcess? UpgradeUpspeedableProcess { get; private set; }

    /// <summary>The price of the instant upgrade in gold, or 0. No other way to get this upgrade costs more gold.</summary>
    private long InstantUpgradeGold => InstantUpgradePrice.IsMatchingName(CurrencyType.Gold) ? InstantUpgradePrice.Value : 0;

    /// <summary>The price in gold for which the player can buy the timed upgrade if cash is missing, or 0.</summary>
    private long TimedUpgradeGold =>
        InstantUpgradeGold > 0 ? Math.Min(BuildingProperties.GoldCostAtMax, InstantUpgradeGold) : BuildingProperties.GoldCostAtMax;

    private SpeedupTerms UpgradeTerms => CreateTerms(
        Dependencies.GoldCostBucketsProperties.BuildingUpgradeBuckets, Dependencies.Reasons.UpgradeSpeedup,
        Dependencies.CutTimeInHalfProperties.CutTimeInHalfUpgradingEnabled) with
    {
        MaxGoldCost = InstantUpgradeGold > 0 ? InstantUpgradeGold : long.MaxValue,
    };

    public void StartUpgrade(Currency price, bool instant)
    {
        if (!CanUpgrade)
            return;
        if (instant)
            Dependencies.Balance.SpendCurrencies(price, Dependencies.Reasons.UpgradeInstant, OnInstantUpgradePaid, IsForSale);
        else
            Dependencies.CraneManager.CheckCraneAvailable(PayTimedUpgrade, onCancel: null, BuildingProperties.TimedUpgradeCranes);

        void PayTimedUpgrade(Currency hireCost)
        {
            var useTemporaryCrane = hireCost.IsValid || Dependencies.CraneManager.HasTemporaryCraneAvailable;
            List<(Currencies Cost, CurrenciesSpentReason Reason)> costs = [(new Currencies(price), Dependencies.Reasons.Upgrade)];
            if (hireCost is { IsValid: true, Value: > 0 })
                costs.Add((new Currencies(hireCost), Dependencies.Reasons.CraneHire));
            Dependencies.Balance.SpendMultipleCurrencies(
                costs, isPaid => OnTimedUpgradePaid(isPaid, useTemporaryCrane), IsForSale, TimedUpgradeGold);
        }

        bool IsForSale() => CanUpgrade && price == (instant ? InstantUpgradePrice : TimedUpgradePrice);
    }

    /// <summary>Called when an upgrade starts, and after loading when a saved one continues.</summary>
    protected virtual void OnUpgradeStarted()
    {
        UpgradeStartedEvent?.Invoke(this);
        FireAnyStateChangedEvent();
    }

    /// <param name="completionTime">On the game clock. In the past if the upgrade ended while the game was closed.</param>
    /// <param name="instant">Whether the player paid for not having to wait.</param>
    protected virtual void OnUpgradeCompleted(double completionTime, bool instant) => FireAnyStateChangedEvent();

    /// <summary>Called when the running upgrade was cancelled. The building keeps its level.</summary>
    protected virtual void OnUpgradeCancelled()
    {
        UpgradeUpspeedableProcess = null;
        Dependencies.CraneManager.FinishTracking(UniqueIdentifier);
        StateChangedEvent?.Invoke(State);
        FireAnyStateChangedEvent();
    }

    private void OnInstantUpgradePaid(bool isPaid)
    {
        if (!isPaid)
            return;
        EarnUpgradeReward(InstantUpgradeReward);
        CompleteUpgrade(Dependencies.Timing.GameTime, instant: true);
    }

    private void OnTimedUpgradePaid(bool isPaid, bool useTemporaryCrane)
    {
        if (!isPaid)
            return;
        EarnUpgradeReward(TimedUpgradeReward);
        Upgrade(useTemporaryCrane);
        if (Dependencies.CutTimeInHalfProperties.CutTimeInHalfUpgradingPopupEnabled)
            OnPressed();
    }

    private void EarnUpgradeReward(Currency reward)
    {
        if (reward.Value > 0)
        {
            Dependencies.Balance.EarnCurrencies(
                reward, CurrenciesEarnedReason.BuildingUpgrade, new FlyingCurrenciesData(this, (int)reward.Value));
        }
    }

    private void Upgrade(bool useTemporaryCrane)
    {
        _upgradeRoutine?.Stop();
        _upgradeRoutine = Dependencies.RoutineRunner.BeginRoutine(WaitForUpgrade(useTemporaryCrane));
    }

    private IEnumerator WaitForUpgrade(bool useTemporaryCrane)
    {
        var process = UpgradeUpspeedableProcess ??= StartCraneWork(
            TimedUpgradeDuration, UpgradeTerms, BuildingProperties.TimedUpgradeCranes, useTemporaryCrane);
        OnUpgradeStarted();
        yield return process;
        if (process.Cancelled)
            OnUpgradeCancelled();
        else
            CompleteUpgrade(process.EndTime, instant: false);
    }

    private void CompleteUpgrade(double completionTime, bool instant)
    {
        UpgradeUpspeedableProcess = null;
        CurrentLevel++;
        Dependencies.CraneManager.FinishTracking(UniqueIdentifier);
        Dependencies.GameStats?.BuildingUpgraded(CurrentLevel);
        OnUpgradeCompleted(completionTime, instant);
        UpgradeFinishedEvent?.Invoke(instant);
    }
}
