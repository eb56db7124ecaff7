using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Shop;

namespace Harborside.Game.LiveOps;

/// <summary>A sale in which all packs of cash or gold are replaced by better ones.</summary>
public sealed class MultiCurrencyIAPSaleEvent : IAPSaleEventBase, IServerEvent
{
    private const string ActiveIAPTypeKey = "ActiveIAPType";

    public MultiCurrencyIAPSaleEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies) =>
        ActiveIAPType = storage.GetEnum(ActiveIAPTypeKey, IAPType.Cash);

    public MultiCurrencyIAPSaleEvent(LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies, IAPType iapType)
        : base(settings, dependencies) =>
        ActiveIAPType = iapType;

    public enum IAPType
    {
        Cash = 0,
        Gold = 1,
        CashAndGold = 2,
    }

    public static LiveOpsEventType Type => LiveOpsEventType.MultiCurrencyIAP;

    public static string ServerName => "MultiCurrencyIAPSaleEvent";

    public IAPType ActiveIAPType { get; }

    /// <summary>Whether the game data allows sales from this source. Only sales of the older game service have no id.</summary>
    public override bool IsValid =>
        Dependencies.MultiCurrencyIAPSaleEventTriggerProperties.SaleSource.Value.HasFlag(Id == 0 ? SaleSource.HaldenServer : SaleSource.LiveOps);

    public static LiveOpsEvent? FromJson(
        MiniJsonDictionary json, LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies) =>
        json.TryGetValue<string>("iap_type", out var name) && Enum.TryParse<IAPType>(name, out var type) && Enum.IsDefined(type)
            ? new MultiCurrencyIAPSaleEvent(settings, dependencies, type)
            : null;

    public override bool IsRelevantForStoreProduct(KORV2StoreProduct product) =>
        IsOnSale(product, CurrencyType.Cash) || IsOnSale(product, CurrencyType.Gold);

    public override bool IsRelevantForCurrency(CurrencyType type) =>
        Dependencies.IAPCatalog.FindProduct(product => IsOnSale(product, type)) != null;

    public override bool IsRelevantForCategory(StoreProductCategory category) =>
        category is StoreProductCategory.Shop && (IsRelevantForCurrency(CurrencyType.Cash) || IsRelevantForCurrency(CurrencyType.Gold));

    public override bool HasSameConfig(LiveOpsEvent other) =>
        base.HasSameConfig(other) && other is MultiCurrencyIAPSaleEvent sale && sale.ActiveIAPType == ActiveIAPType;

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.SetEnum(ActiveIAPTypeKey, ActiveIAPType);
        return storage;
    }

    // The first currency of a product is what it is bought for. The others are extras.
    private bool IsOnSale(KORV2StoreProduct product, CurrencyType type) =>
        product.Category is StoreProductCategory.ShopSale && product.Currencies[0].IsMatchingName(type) && type switch
        {
            CurrencyType.Cash => ActiveIAPType is IAPType.Cash or IAPType.CashAndGold,
            CurrencyType.Gold => ActiveIAPType is IAPType.Gold or IAPType.CashAndGold,
            _ => false,
        };
}
