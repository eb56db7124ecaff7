using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Shop;

namespace Harborside.Game.LiveOps;

/// <summary>A sale in which one store product is replaced by a better one.</summary>
public sealed class SingleIAPSaleEvent : IAPSaleEventBase, IServerEvent
{
    private const string IAPSuffixKey = "IAPSuffix";

    public SingleIAPSaleEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies) =>
        IAPSuffix = storage.Get(IAPSuffixKey, "");

    private SingleIAPSaleEvent(LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies, string iapSuffix)
        : base(settings, dependencies) =>
        IAPSuffix = iapSuffix;

    public static LiveOpsEventType Type => LiveOpsEventType.SingleIAP;

    public static string ServerName => "SingleIAPSaleEvent";

    /// <summary>Text that the identifiers of both products contain.</summary>
    public string IAPSuffix { get; }

    // Looked up each time, because a new list of the store replaces the products.
    public KORV2StoreProduct? StoreProduct => Find(StoreProductCategory.Shop, StoreProductCategory.Chest);

    public KORV2StoreProduct? SaleEventStoreProduct => Find(StoreProductCategory.ShopSale, StoreProductCategory.ChestSale);

    public override bool IsValid => StoreProduct != null && SaleEventStoreProduct != null;

    public static LiveOpsEvent? FromJson(MiniJsonDictionary json, LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies) =>
        json.TryGetValue<string>("iap_suffix", out var suffix) ? new SingleIAPSaleEvent(settings, dependencies, suffix) : null;

    public override bool IsRelevantForStoreProduct(KORV2StoreProduct product) => product == StoreProduct || product == SaleEventStoreProduct;

    public override bool IsRelevantForCurrency(CurrencyType type) => StoreProduct?.Currencies.GetValue(type) > 0;

    public override bool IsRelevantForCategory(StoreProductCategory category) => StoreProduct?.Category == category;

    public override bool HasSameConfig(LiveOpsEvent other) =>
        base.HasSameConfig(other) && other is SingleIAPSaleEvent sale && sale.IAPSuffix == IAPSuffix;

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.Set(IAPSuffixKey, IAPSuffix);
        return storage;
    }

    protected override bool TryGetStartAnnouncementPopupRequest(Action closeCallback, out PopupRequest? request)
    {
        request = null;
        return IsValid && StoreProduct?.Category is StoreProductCategory.Shop && base.TryGetStartAnnouncementPopupRequest(closeCallback, out request);
    }

    protected override AnnouncementPopupRequest CreateStartAnnouncement(LoadedAsset loadedAsset, Action closeCallback) =>
        new IAPSaleEventAnnouncementPopupRequest(loadedAsset, closeCallback, StoreProduct!, SaleEventStoreProduct!) { EndTime = EndDateTime };

    private KORV2StoreProduct? Find(StoreProductCategory category, StoreProductCategory other) => Dependencies.IAPCatalog.FindProduct(
        product => (product.Category == category || product.Category == other) && product.Identifier.Contains(IAPSuffix, StringComparison.Ordinal));
}
