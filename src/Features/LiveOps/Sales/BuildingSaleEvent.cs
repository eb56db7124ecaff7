using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>A sale of new buildings of one type.</summary>
public sealed class BuildingSaleEvent : BuildingLiveOpsEvent, IServerEvent
{
    private const string ActiveBuildingCostTypeKey = "ActiveBuildingCostType";
    private const string ActiveBuildingTypeKey = "ActiveBuildingType";

    public BuildingSaleEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies)
    {
        ActiveBuildingCostType = storage.GetEnum(ActiveBuildingCostTypeKey, BuildingCostType.Cash);
        ActiveBuildingType = storage.GetEnum(ActiveBuildingTypeKey, BuildingType.Residential);
    }

    private BuildingSaleEvent(
        LiveOpsEventSettings settings,
        LiveOpsEventDependencies dependencies,
        BuildingCostType costType,
        BuildingType buildingType,
        DiscountType discountType,
        decimal discountMultiplier)
        : base(settings, dependencies, discountType, discountMultiplier) =>
        (ActiveBuildingCostType, ActiveBuildingType) = (costType, buildingType);

    /// <summary>Which buildings are reduced, by the currency that they cost.</summary>
    public enum BuildingCostType
    {
        Cash = 0,
        Gold = 1,
        CashAndGold = 2,
    }

    public static LiveOpsEventType Type => LiveOpsEventType.Building;

    public static string ServerName => "BuildingSaleEvent";

    public BuildingCostType ActiveBuildingCostType { get; }

    public BuildingType ActiveBuildingType { get; }

    public static LiveOpsEvent? FromJson(MiniJsonDictionary json, LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies) =>
        json.TryGetEnum("building_cost_type", out BuildingCostType costType)
        && json.TryGetEnum("building_type", out BuildingType buildingType)
        && json.TryGetEnum("discount_type", out DiscountType discountType)
        && json.TryGetValue("discount_multiplier", out decimal multiplier)
            ? new BuildingSaleEvent(settings, dependencies, costType, buildingType, discountType, multiplier)
            : null;

    /// <summary>Whether a sale for this currency includes buildings of this rarity. Common ones cost cash, rare ones gold.</summary>
    public static bool MatchCostType(BuildingCostType costType, BuildingRarity rarity) => rarity switch
    {
        BuildingRarity.Common => costType is BuildingCostType.Cash or BuildingCostType.CashAndGold,
        BuildingRarity.Rare => costType is BuildingCostType.Gold or BuildingCostType.CashAndGold,
        _ => false,
    };

    public bool IsRelevantForBuilding(BuildingProperties building) =>
        building.BuildingType == ActiveBuildingType && MatchCostType(ActiveBuildingCostType, building.BuildingRarity);

    public override bool HasSameConfig(LiveOpsEvent other) =>
        base.HasSameConfig(other)
        && other is BuildingSaleEvent sale
        && (sale.ActiveBuildingCostType, sale.ActiveBuildingType) == (ActiveBuildingCostType, ActiveBuildingType);

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.SetEnum(ActiveBuildingCostTypeKey, ActiveBuildingCostType);
        storage.SetEnum(ActiveBuildingTypeKey, ActiveBuildingType);
        return storage;
    }

    protected override AnnouncementPopupRequest CreateStartAnnouncement(LoadedAsset loadedAsset, Action closeCallback) =>
        new BuildingSaleEventAnnouncementPopupRequest(loadedAsset, closeCallback, this) { EndTime = EndDateTime };
}
