using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>The rare decorations, which the player digs up in a fixed order. The shop sells them only afterwards.</summary>
public sealed partial class BuildingsManager
{
    private readonly List<string> _currencyUnlockedBuildings;

    /// <summary>In the order in which the player digs them up.</summary>
    private readonly List<RareDecorationBuildingProperties> _buriedDecorations;

    public event Action<BuildingProperties>? BuildingUnlockedWithCurrencyEvent;

    /// <summary>Raised when the player becomes able to pay for the next decoration, or unable.</summary>
    public event Action? UnlockableBuildingAmountChangedEvent;

    public event Action? CanCollectShovelsChangedEvent;

    /// <summary>Whether the player doesn't have enough shovels yet for all decorations that are still buried.</summary>
    public bool CanCollectShovels =>
        _featureFlagProperties.RareDecorationsEnabled && _balance.GetValue(CurrencyType.Shovel) < ShovelsRemaining;

    private long ShovelsRemaining => _buriedDecorations.Sum(
        decoration => decoration.UnlockCurrency.IsMatchingName(CurrencyType.Shovel) ? decoration.UnlockCurrency.Value : 0);

    /// <summary>Gets the next decoration to dig up. Returns false if there is none.</summary>
    public bool TryGetFirstLockedRareDecoration([NotNullWhen(true)] out RareDecorationBuildingProperties? decoration)
    {
        decoration = _buriedDecorations.First();
        return decoration != null;
    }

    public void SpendCurrencyToUnlockRareDecoration(RareDecorationBuildingProperties decoration, Currency cost)
    {
        _balance.SpendCurrencies(
            cost, CurrenciesSpentReason.UnlockBuilding, OnPaid, isForSale: () => _buriedDecorations.First() == decoration);

        void OnPaid(bool isPaid)
        {
            if (!isPaid)
                return;
            var couldCollectShovels = CanCollectShovels;
            _currencyUnlockedBuildings.Add(decoration.BaseKey);
            _buriedDecorations.Remove(decoration);
            if (CanCollectShovels != couldCollectShovels)
                CanCollectShovelsChangedEvent?.Invoke();
            BuildingUnlockedWithCurrencyEvent?.Invoke(decoration);
        }
    }

    private List<RareDecorationBuildingProperties> FindBuriedDecorations() =>
    [
        .. _buildingPropertiesList.RareDecorationBuildingPropertiesList
            .Where(decoration => !_currencyUnlockedBuildings.Contains(decoration.BaseKey))
            .OrderBy(decoration => decoration.UnlockIndex).ThenBy(decoration => decoration.BaseKey, StringComparer.Ordinal),
    ];

    private BuildingUnlockStatus GetBuriedStatus(RareDecorationBuildingProperties decoration)
    {
        var place = _buriedDecorations.IndexOf(decoration);
        if (place < 0)
            return UnlockedStatus;
        var type = place == 0 ? BuildingUnlockStatusType.CurrencyLocked : BuildingUnlockStatusType.PreviousLocked;
        return new BuildingUnlockStatus(type, 0, decoration.UnlockCurrency);
    }

    private void OnBalanceChanged(Currencies old, Currencies current)
    {
        if (_buriedDecorations is [{ UnlockCurrency: var price }, ..] && IsCovered(old, price) != IsCovered(current, price))
            UnlockableBuildingAmountChangedEvent?.Invoke();
        var shovels = Currency.ShovelCurrency(ShovelsRemaining);
        if (IsCovered(old, shovels) != IsCovered(current, shovels))
            CanCollectShovelsChangedEvent?.Invoke();

        static bool IsCovered(Currencies balance, Currency cost) => balance.GetValue(cost.Name) >= cost.Value;
    }
}
