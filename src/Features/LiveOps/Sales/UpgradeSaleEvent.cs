using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Quests;

namespace Harborside.Game.LiveOps;

/// <summary>A sale in which upgrades of buildings cost less.</summary>
public sealed class UpgradeSaleEvent : BuildingLiveOpsEvent, IServerEvent
{
    private const string ActiveBuildingTypeKey = "ActiveBuildingType";

    public UpgradeSaleEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies) =>
        ActiveBuildingType = storage.GetEnum(ActiveBuildingTypeKey, BuildingType.Cash);

    private UpgradeSaleEvent(
        LiveOpsEventSettings settings,
        LiveOpsEventDependencies dependencies,
        BuildingType buildingType,
        DiscountType discountType,
        decimal discountMultiplier)
        : base(settings, dependencies, discountType, discountMultiplier) =>
        ActiveBuildingType = buildingType;

    /// <summary>Which buildings are reduced, by their rarity: common (Cash), rare (Gold) or legendary (Landmark).</summary>
    [Flags]
    public enum BuildingType
    {
        Invalid = 0,
        Cash = 1,
        Gold = 2,
        CashAndGold = 3,
        Landmark = 4,
        CashAndLandmark = 5,
        GoldAndLandmark = 6,
        CashAndGoldAndLandmark = 7,
    }

    public static LiveOpsEventType Type => LiveOpsEventType.Upgrade;

    public static string ServerName => "UpgradeSaleEvent";

    public BuildingType ActiveBuildingType { get; }

    public static LiveOpsEvent? FromJson(MiniJsonDictionary json, LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies) =>
        json.TryGetEnum("building_type", out BuildingType buildingType)
        && json.TryGetEnum("discount_type", out DiscountType discountType)
        && json.TryGetValue("discount_multiplier", out decimal multiplier)
            ? new UpgradeSaleEvent(settings, dependencies, buildingType, discountType, multiplier)
            : null;

    public static bool MatchBuildingType(BuildingType buildingType, BuildingRarity rarity) => rarity switch
    {
        BuildingRarity.Common => buildingType.HasFlag(BuildingType.Cash),
        BuildingRarity.Rare => buildingType.HasFlag(BuildingType.Gold),
        BuildingRarity.Legendary => buildingType.HasFlag(BuildingType.Landmark),
        _ => false,
    };

    public bool IsRelevantForBuilding(IBuildingProperties building) => MatchBuildingType(ActiveBuildingType, building.BuildingRarity);

    public override bool HasSameConfig(LiveOpsEvent other) =>
        base.HasSameConfig(other) && other is UpgradeSaleEvent sale && sale.ActiveBuildingType == ActiveBuildingType;

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.SetEnum(ActiveBuildingTypeKey, ActiveBuildingType);
        return storage;
    }

    protected override AnnouncementPopupRequest CreateStartAnnouncement(LoadedAsset loadedAsset, Action closeCallback) =>
        new BasicAnnouncementPopupRequest(loadedAsset, closeCallback)
        {
            EndTime = EndDateTime,
            Sale = this,
            OpenDestination = game => new ShowBuildingOnIslandQuestActions<Building>(game, building => building.CanUpgrade).Perform(),
            AnalyticsScreenName = "upgrade_sale_event_announcement",
        };
}
