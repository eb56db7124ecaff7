using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>Finds the sale that lowers a price, if one is running.</summary>
public static class SaleFinder
{
    /// <param name="instant">Whether it is the price of having it at once.</param>
    public static IDiscountEvent? FindBuildingSale(this LiveOpsEventQueryManager events, IBuildingProperties building, bool instant) =>
        building is BuildingProperties properties
        && events.GetQuery(properties.BuildingType).RunningEvent is BuildingSaleEvent sale
        && sale.IsRelevantForBuilding(properties)
        && Contains(sale, instant)
            ? sale
            : null;

    /// <inheritdoc cref="FindBuildingSale"/>
    public static IDiscountEvent? FindUpgradeSale(this LiveOpsEventQueryManager events, IBuildingProperties building, bool instant) =>
        building is BuildingProperties properties
        && events.GetQuery(LiveOpsEventType.Upgrade).RunningEvent is UpgradeSaleEvent sale
        && sale.IsRelevantForBuilding(properties)
        && Contains(sale, instant)
            ? sale
            : null;

    /// <param name="price">Cash and gold can be on sale apart from each other.</param>
    /// <param name="allowed">Which prices of the island a sale may lower.</param>
    public static IDiscountEvent? FindExpansionSale(
        this LiveOpsEventQueryManager events, Currency price, ExpansionSaleEvent.DiscountType allowed = ExpansionSaleEvent.DiscountType.CashAndGold)
    {
        var type = price.IsMatchingName(CurrencyType.Gold) ? ExpansionSaleEvent.DiscountType.Gold : ExpansionSaleEvent.DiscountType.Cash;
        return (allowed & type) != 0 && events.GetQuery(LiveOpsEventType.Expansion).RunningEvent is ExpansionSaleEvent sale
            && sale.ActiveDiscountType.HasFlag(type) ? sale : null;
    }

    /// <inheritdoc cref="FindBuildingSale"/>
    public static IDiscountEvent? FindIslandSale(this LiveOpsEventQueryManager events, bool instant)
    {
        var type = instant ? IslandSaleEvent.DiscountType.InstantPrice : IslandSaleEvent.DiscountType.TimedPrice;
        return events.GetQuery(LiveOpsEventType.Island).RunningEvent is IslandSaleEvent sale && sale.ActiveDiscountType.HasFlag(type) ? sale : null;
    }

    private static bool Contains(BuildingLiveOpsEvent sale, bool instant) => sale.ActiveDiscountType.HasFlag(
        instant ? BuildingLiveOpsEvent.DiscountType.InstantPrice : BuildingLiveOpsEvent.DiscountType.PurchasePrice);
}
