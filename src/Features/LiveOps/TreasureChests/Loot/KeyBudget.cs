using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>The keys that one chest spends on its own content.</summary>
public sealed class KeyBudget
{
    private readonly bool _isSilver;

    public KeyBudget(Currencies value)
    {
        _isSilver = value.Contains(CurrencyType.SilverKey);
        Left = value.GetValue(_isSilver ? CurrencyType.SilverKey : CurrencyType.GoldKey);
    }

    /// <summary>What luck has brought may push it below 0.</summary>
    public long Left { get; set; }

    /// <summary>What a building costs in keys of the chest's own colour.</summary>
    public long GetCost(BuildingProperties building, TreasureChestBuildingItemProperties item, BuildingRarity rarity)
    {
        var isPricedInSilver = rarity is BuildingRarity.Common;
        var cost = isPricedInSilver ? building.SilverKeysConstructionCost : building.GoldKeysConstructionCost;
        if (isPricedInSilver == _isSilver)
            return cost.Value;
        return (cost * (_isSilver ? item.GoldKeyToSilverKeyConversionRate : item.SilverKeyToGoldKeyConversionRate)).Value;
    }
}
