using Harborside.Game.Economy;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Core;

public sealed partial class GameStats
{
    private readonly TrackedCurrenciesProperty _earned = counters.Currencies("CurrenciesEarned");
    private readonly TrackedCurrenciesProperty _earnedFromBalloons = counters.Currencies("CurrenciesEarnedWalkerBalloons");
    private readonly TrackedCurrenciesProperty _earnedFromWheelOfFortune = counters.Currencies("CurrenciesEarnedWheelOfFortune");
    private readonly TrackedCurrenciesProperty _earnedFromConversions = counters.Currencies("CurrenciesEarnedCurrencyConversions");
    private readonly TrackedCurrenciesProperty _earnedFromExpansionChests = counters.Currencies("CurrenciesEarnedExpansionChests");
    private readonly TrackedCurrenciesProperty _earnedFromUpgrades = counters.Currencies("CurrenciesEarnedUpgrades");
    private readonly TrackedIntProperty _goldPackagesBought = counters.Int("NumberOfGoldPackagesBought");

    private readonly TrackedCurrenciesProperty _spent = counters.Currencies("CurrenciesSpent");
    private readonly TrackedCurrenciesProperty _spentOnCash = counters.Currencies("CurrenciesSpentMoreCashGoldPopup");
    private readonly TrackedCurrenciesProperty _spentOnExpansions = counters.Currencies("CurrenciesSpentExpansions");
    private readonly TrackedCurrenciesProperty _spentOnWheelOfFortune = counters.Currencies("CurrenciesSpentWheelOfFortune");
    private readonly TrackedCurrenciesProperty _spentOnConversions = counters.Currencies("CurrenciesSpentCurrencyConversions");
    private readonly TrackedCurrenciesProperty _spentOnInstantBuild = counters.Currencies("CurrenciesSpentInstantBuild");
    private readonly TrackedCurrenciesProperty _spentOnCranes = counters.Currencies("CurrenciesSpentCraneHire");
    private readonly TrackedCurrenciesProperty _spentOnInstantUpgrades = counters.Currencies("CurrenciesSpentInstantUpgrades");
    private readonly TrackedCurrenciesProperty _spentOnGoldBuildings = counters.Currencies("CurrenciesSpentGoldBuildings");
    private readonly TrackedCurrenciesProperty _spentOnCashBuildings = counters.Currencies("CurrenciesSpentCashBuildings");

    private readonly TrackedIntProperty _speedups = counters.Int("SpeedupsExecuted");
    private readonly TrackedCurrenciesProperty _spentOnSpeedups = counters.Currencies("CurrenciesSpentSpeedups");
    private readonly TrackedCurrenciesProperty _spentOnBuildSpeedups = counters.Currencies("CurrenciesSpentBuildSpeedups");
    private readonly TrackedCurrenciesProperty _spentOnUpgradeSpeedups = counters.Currencies("CurrenciesSpentUpgradeSpeedups");
    private readonly TrackedCurrenciesProperty _spentOnUnlockSpeedups = counters.Currencies("CurrenciesSpentUnlockIslandSpeedups");
    private readonly TrackedCurrenciesProperty _spentOnDemolishSpeedups = counters.Currencies("CurrenciesSpentDemolishSpeedups");

    /// <summary>Raised when the player has paid to shorten a waiting time.</summary>
    public event Action? SpeedupExecutedEvent;

    public TrackedPropertyReadOnly<Currencies> TotalCurrenciesEarned => _earned;

    public Currencies CurrenciesEarnedWalkerBalloons => _earnedFromBalloons.Value;

    public Currencies CurrenciesEarnedExpansionChests => _earnedFromExpansionChests.Value;

    public Currencies CurrenciesEarnedCurrencyConversions => _earnedFromConversions.Value;

    public Currencies CurrenciesEarnedUpgrades => _earnedFromUpgrades.Value;

    public TrackedPropertyReadOnly<Currencies> TotalCurrenciesSpent => _spent;

    public Currencies CurrenciesSpentMoreCashGoldPopup => _spentOnCash.Value;

    public Currencies CurrenciesSpentExpansions => _spentOnExpansions.Value;

    public Currencies CurrenciesEarnedWheelOfFortune => _earnedFromWheelOfFortune.Value;

    public Currencies CurrenciesSpentWheelOfFortune => _spentOnWheelOfFortune.Value;

    public Currencies CurrenciesSpentCurrencyConversions => _spentOnConversions.Value;

    public Currencies CurrenciesSpentInstantBuild => _spentOnInstantBuild.Value;

    public Currencies CurrenciesSpentCraneHire => _spentOnCranes.Value;

    public Currencies CurrenciesSpentInstantUpgrades => _spentOnInstantUpgrades.Value;

    public Currencies CurrenciesSpentGoldBuildings => _spentOnGoldBuildings.Value;

    public Currencies CurrenciesSpentCashBuildings => _spentOnCashBuildings.Value;

    public TrackedPropertyReadOnly<int> SpeedupsExecuted => _speedups;

    public Currencies CurrenciesSpentSpeedups => _spentOnSpeedups.Value;

    public Currencies CurrenciesSpentBuildSpeedups => _spentOnBuildSpeedups.Value;

    public Currencies CurrenciesSpentUpgradeSpeedups => _spentOnUpgradeSpeedups.Value;

    public Currencies CurrenciesSpentUnlockIslandSpeedups => _spentOnUnlockSpeedups.Value;

    public Currencies CurrenciesSpentDemolishSpeedups => _spentOnDemolishSpeedups.Value;

    /// <param name="currencies">The full amount, even if some of it exceeds the maximum balance.</param>
    /// <param name="balance">The player's balance afterwards.</param>
    public void CurrenciesEarned(Currencies currencies, CurrenciesEarnedReason reason, Currencies balance)
    {
        foreach (var currency in currencies)
            Analytics.EarnVirtualCurrency(currency, reason, balance.GetValue(currency.Name));
        _earned.Increment(currencies);
        switch (reason)
        {
            case CurrenciesEarnedReason.CurrencyConversion:
                _earnedFromConversions.Increment(currencies);
                break;
            case CurrenciesEarnedReason.WalkerBalloon:
                _earnedFromBalloons.Increment(currencies);
                break;
            case CurrenciesEarnedReason.BuildingUpgrade:
                _earnedFromUpgrades.Increment(currencies);
                break;
            case CurrenciesEarnedReason.ExpansionChest:
                _earnedFromExpansionChests.Increment(currencies);
                break;
            case CurrenciesEarnedReason.WheelOfFortune:
                _earnedFromWheelOfFortune.Increment(currencies);
                Analytics.WheelOfFortuneEarned(currencies);
                break;
            case CurrenciesEarnedReason.IAP when currencies.Contains(CurrencyType.Gold):
                _goldPackagesBought.Increment();
                break;
        }
    }

    public void CurrenciesSpent(Currencies currencies, CurrenciesSpentReason reason)
    {
        foreach (var currency in currencies)
            Analytics.SpendVirtualCurrency(currency, reason);
        var oldGold = _spent.Value.GetValue(CurrencyType.Gold);
        _spent.Increment(currencies);
        Analytics.GoldSpent(oldGold, _spent.Value.GetValue(CurrencyType.Gold), SessionCount);
        foreach (var total in GetSpentTotals(reason))
            total.Increment(currencies);
        if (reason is CurrenciesSpentReason.WheelOfFortune)
            Analytics.WheelOfFortuneSpent(currencies);
        if (reason is CurrenciesSpentReason.Speedup_BuildingConstruction or CurrenciesSpentReason.Speedup_BuildingUpgrade
            or CurrenciesSpentReason.Speedup_BuildingDemolish)
            CountSpeedup(currencies);
    }

    private IReadOnlyList<TrackedCurrenciesProperty> GetSpentTotals(CurrenciesSpentReason reason) => reason switch
    {
        CurrenciesSpentReason.Speedup_BuildingConstruction => [_spentOnBuildSpeedups],
        CurrenciesSpentReason.Speedup_BuildingUpgrade => [_spentOnUpgradeSpeedups],
        CurrenciesSpentReason.Speedup_BuildingDemolish => [_spentOnDemolishSpeedups],
        CurrenciesSpentReason.Speedup_IslandUnlock => [_spentOnUnlockSpeedups],
        CurrenciesSpentReason.GoldBuilding => [_spentOnGoldBuildings],
        CurrenciesSpentReason.GoldBuildingInstant => [_spentOnGoldBuildings, _spentOnInstantBuild],
        CurrenciesSpentReason.CashBuilding => [_spentOnCashBuildings],
        CurrenciesSpentReason.CashBuildingInstant => [_spentOnCashBuildings, _spentOnInstantBuild],
        CurrenciesSpentReason.Expansion => [_spentOnExpansions],
        CurrenciesSpentReason.CashExchange => [_spentOnCash],
        CurrenciesSpentReason.CraneHire => [_spentOnCranes],
        CurrenciesSpentReason.BuildingUpgradeInstant => [_spentOnInstantUpgrades],
        CurrenciesSpentReason.CurrencyConversion => [_spentOnConversions],
        CurrenciesSpentReason.WheelOfFortune => [_spentOnWheelOfFortune],
        _ => [],
    };

    private void CountSpeedup(Currencies currencies)
    {
        _speedups.Increment();
        _spentOnSpeedups.Increment(currencies);
        Analytics.Speedup(_speedups.Value, SessionCount, currencies.Contains(CurrencyType.Gold));
        SpeedupExecutedEvent?.Invoke();
    }
}
