using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Shop;

namespace Harborside.Game.LiveOps;

/// <summary>Creates the queries with which other code finds events. Equal queries share one object.</summary>
public sealed class LiveOpsEventQueryManager(LiveOpsEventsTimeline timeline)
{
    private readonly Dictionary<object, LiveOpsEventQuery> _queries = [];
    private readonly LiveOpsEventQuery _emptyQuery = new(timeline, _ => false);

    /// <summary>Sales of packs of this currency.</summary>
    public LiveOpsEventQuery GetQuery(CurrencyType type) =>
        GetOrCreate(type, liveOpsEvent => liveOpsEvent is IAPSaleEventBase sale && sale.IsRelevantForCurrency(type));

    /// <summary>Sales of products of this category.</summary>
    public LiveOpsEventQuery GetQuery(StoreProductCategory category) =>
        GetOrCreate(category, liveOpsEvent => liveOpsEvent is IAPSaleEventBase sale && sale.IsRelevantForCategory(category));

    /// <summary>Sales of new buildings of this type.</summary>
    public LiveOpsEventQuery GetQuery(BuildingType type) =>
        GetOrCreate(type, liveOpsEvent => liveOpsEvent is BuildingSaleEvent sale && sale.ActiveBuildingType == type);

    /// <summary>Sales of this product.</summary>
    public LiveOpsEventQuery GetQuery(KORV2StoreProduct? product) =>
        product == null
            ? _emptyQuery
            : GetOrCreate(product, liveOpsEvent => liveOpsEvent is IAPSaleEventBase sale && sale.IsRelevantForStoreProduct(product));

    public LiveOpsEventQuery GetQuery(LiveOpsEventType type) => GetOrCreate(type, liveOpsEvent => liveOpsEvent.LiveOpsEventType == type);

    /// <summary>Creates a query that isn't shared.</summary>
    public LiveOpsEventQuery GetQuery(Predicate<LiveOpsEvent> predicate) => new(timeline, predicate);

    /// <summary>Gets the multiplier for experience; 1 without an event.</summary>
    public decimal GetXPMultiplier() => GetQuery(LiveOpsEventType.ExtraXP).RunningEvent is ExtraXPEvent extra ? extra.Multiplier : 1;

    // One dictionary is enough for all, because values of different enum types are never equal.
    private LiveOpsEventQuery GetOrCreate(object key, Predicate<LiveOpsEvent> predicate) =>
        _queries.TryGetValue(key, out var query) ? query : _queries[key] = new LiveOpsEventQuery(timeline, predicate);
}
