using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>Whoever sells the building finds its price: the shop in cash or gold, deals in the keys of its rarity.</summary>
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
