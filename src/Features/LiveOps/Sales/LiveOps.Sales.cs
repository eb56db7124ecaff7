using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>Implements <see cref="ISales"/>: finds the running sales that change a price.</summary>
public sealed partial class LiveOps
{
    public IDiscountEvent? FindBuildingSale(IBuildingProperties building, bool instant) =>
        building is BuildingProperties properties
        && LiveOpsEventQueryManager.GetQuery(properties.BuildingType).RunningEvent is BuildingSaleEvent sale
        && sale.IsRelevantForBuilding(properties)
        && Contains(sale, instant)
            ? sale
            : null;

    public IDiscountEvent? FindUpgradeSale(IBuildingProperties building, bool instant) =>
        LiveOpsEventQueryManager.GetQuery(LiveOpsEventType.Upgrade).RunningEvent is UpgradeSaleEvent sale
        && sale.IsRelevantForBuilding(building)
        && Contains(sale, instant)
            ? sale
            : null;

    public IDiscountEvent? FindExpansionSale(Currency price) =>
        LiveOpsEventQueryManager.GetQuery(LiveOpsEventType.Expansion).RunningEvent is ExpansionSaleEvent sale
        && sale.ActiveDiscountType.HasFlag(ExpansionSaleEvent.GetDiscountType(price))
            ? sale
            : null;

    public IReadOnlyList<Sprite>? FindExpansionSigns(bool isAfloat) =>
        LiveOpsEventQueryManager.GetQuery(LiveOpsEventType.Expansion).RunningEvent is ExpansionSaleEvent sale
        && sale.TryGetSignAnimationSprites(isAfloat, out var signs)
            ? signs
            : null;

    public IDiscountEvent? FindIslandSale(bool instant)
    {
        var type = instant ? IslandSaleEvent.DiscountType.InstantPrice : IslandSaleEvent.DiscountType.TimedPrice;
        return LiveOpsEventQueryManager.GetQuery(LiveOpsEventType.Island).RunningEvent is IslandSaleEvent sale && sale.ActiveDiscountType.HasFlag(type)
            ? sale
            : null;
    }

    public decimal GetXPMultiplier() => LiveOpsEventQueryManager.GetXPMultiplier();

    public DateTime? FindExtraXPEnd(IBuilding? building, IBuildingProperties properties, BuildingObtainSource obtainSource) =>
        ExtraXPEvent.IsRelevantForBuilding(building, properties, obtainSource)
            ? LiveOpsEventQueryManager.GetQuery(LiveOpsEventType.ExtraXP).RunningEvent?.EndDateTime
            : null;

    private static bool Contains(BuildingLiveOpsEvent sale, bool instant) => sale.ActiveDiscountType.HasFlag(
        instant ? BuildingLiveOpsEvent.DiscountType.InstantPrice : BuildingLiveOpsEvent.DiscountType.PurchasePrice);
}
