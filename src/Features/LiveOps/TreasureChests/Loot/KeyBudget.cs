using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>The keys with which the content of one chest is bought.</summary>
public sealed class KeyBudget
{
    private readonly bool _isSilver;

    public KeyBudget(Currencies value)
    {
        _isSilver = value.Contains(CurrencyType.SilverKey);
        Left = value.GetValue(_isSilver ? CurrencyType.SilverKey : CurrencyType.GoldKey);
    }

    /// <summary>The remaining keys. Negative if items that were added by chance cost more than the budget.</summary>
    public long Left { get; set; }

    /// <summary>Gets the price of a building in the type of keys that this budget has.</summary>
    public long GetCost(BuildingProperties building, TreasureChestBuildingItemProperties item, BuildingRarity rarity)
    {
        var isPricedInSilver = rarity is BuildingRarity.Common;
        var cost = isPricedInSilver ? building.SilverKeysConstructionCost : building.GoldKeysConstructionCost;
        if (isPricedInSilver == _isSilver)
            return cost.Value;
        return (cost * (_isSilver ? item.GoldKeyToSilverKeyConversionRate : item.SilverKeyToGoldKeyConversionRate)).Value;
    }
}
