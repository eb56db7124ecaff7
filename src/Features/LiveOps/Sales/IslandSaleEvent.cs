using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Quests;

namespace Harborside.Game.LiveOps;

/// <summary>A sale of new islands.</summary>
public sealed class IslandSaleEvent : LiveOpsEvent, IDiscountEvent, IServerEvent
{
    private const string ActiveDiscountTypeKey = "ActiveDiscountType";
    private const string DiscountMultiplierKey = "DiscountMultiplier";

    public IslandSaleEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies)
    {
        ActiveDiscountType = storage.GetEnum(ActiveDiscountTypeKey, DiscountType.TimedPrice);
        DiscountMultiplier = storage.Get(DiscountMultiplierKey, 1m);
    }

    private IslandSaleEvent(
        LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies, DiscountType discountType, decimal discountMultiplier)
        : base(settings, dependencies) =>
        (ActiveDiscountType, DiscountMultiplier) = (discountType, Math.Clamp(discountMultiplier, 0.1m, 1));

    /// <summary>Which of the two prices of an island are reduced: the one with a waiting time, or the one without.</summary>
    [Flags]
    public enum DiscountType
    {
        All = -1,
        None = 0,
        TimedPrice = 1,
        InstantPrice = 2,
        TimedAndInstantPrice = 3,
    }

    public static LiveOpsEventType Type => LiveOpsEventType.Island;

    public static string ServerName => "IslandSaleEvent";

    public DiscountType ActiveDiscountType { get; }

    public decimal DiscountMultiplier { get; }

    public static LiveOpsEvent? FromJson(MiniJsonDictionary json, LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies) =>
        json.TryGetEnum("discount_type", out DiscountType type) && json.TryGetValue("discount_multiplier", out decimal multiplier)
            ? new IslandSaleEvent(settings, dependencies, type, multiplier)
            : null;

    /// <summary>Ends the sale early, because the player has bought all islands.</summary>
    public void EndEvent() => ForceExpireEvent();

    public override bool HasSameConfig(LiveOpsEvent other) =>
        base.HasSameConfig(other)
        && other is IslandSaleEvent sale
        && (sale.ActiveDiscountType, sale.DiscountMultiplier) == (ActiveDiscountType, DiscountMultiplier);

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.SetEnum(ActiveDiscountTypeKey, ActiveDiscountType);
        storage.Set(DiscountMultiplierKey, DiscountMultiplier);
        return storage;
    }

    protected override AnnouncementPopupRequest CreateStartAnnouncement(LoadedAsset loadedAsset, Action closeCallback) =>
        new BasicAnnouncementPopupRequest(loadedAsset, closeCallback)
        {
            EndTime = EndDateTime,
            OpenDestination = game => new ShowIslandOnWorldMapQuestActions(game).Perform(),
            AnalyticsScreenName = "island_sale_event_announcement",
        };
}
