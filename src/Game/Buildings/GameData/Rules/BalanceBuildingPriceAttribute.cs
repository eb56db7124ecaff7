using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>
/// Checks that a building has a price wherever it is sold: cash or gold in the shop, the keys of its rarity in key deals.
/// </summary>
public sealed class BalanceBuildingPriceAttribute : BalanceRuleAttribute
{
    public override IEnumerable<(string Key, string Fault)> FindFaults(PropertyDictionary group)
    {
        var availability = group.GetOptionalProperty("availability", BuildingAvailability.Nowhere);
        var price = group.GetOptionalProperty("constructionCost", Currency.Invalid);
        var isForSale = price.Value > 0 && price.ToCurrencyType() is CurrencyType.Cash or CurrencyType.Gold;
        if (availability.HasFlag(BuildingAvailability.Shop) && !isForSale)
            yield return ("constructionCost", $"must be cash or gold, because the shop sells it, but is {price}");
        var isCommon = group.GetOptionalProperty("rarity", BuildingRarity.Common) is BuildingRarity.Common;
        var keys = isCommon ? "constructionCostKeysSilver" : "constructionCostKeysGold";
        if (availability.HasFlag(BuildingAvailability.KeyDeal) && group.GetOptionalProperty(keys, 0L) <= 0)
            yield return (keys, "is missing, although key deals offer the building");
    }
}
