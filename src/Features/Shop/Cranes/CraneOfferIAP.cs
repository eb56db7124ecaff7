using Harborside.Game.Analytics;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>A crane that comes by boat, sooner than usual.</summary>
public sealed class CraneOfferIAP : CraneOffer
{
    private readonly IAPStore _store;

    public CraneOfferIAP(CraneOfferIAPProperties properties, StorageDictionary? storage, IAPStore store)
        : base(properties, storage)
    {
        _store = store;
        Product = store.Catalog.FindProduct(StoreProductCategory.Crane, properties.IAP);
        store.PurchaseSucceededEvent += OnPurchased;
    }

    public KORV2StoreProduct? Product { get; }

    /// <summary>As many cranes in the usual time.</summary>
    public KORV2StoreProduct? RegularProduct => _store.Catalog
        .GetProducts(product => product.Category is StoreProductCategory.Crane && GetCranes(product) == Cranes).MaxBy(product => product.DollarPrice);

    public override bool CanBeShown => base.CanBeShown && Product != null;

    public override long Cranes => Product == null ? 0 : GetCranes(Product);

    private static long GetCranes(KORV2StoreProduct product) => product.Currencies.GetValue(CurrencyType.Crane);

    // The store hands the crane over.
    private void OnPurchased(KORV2StoreProduct product)
    {
        if (IsAwarded || product != Product)
            return;
        AnalyticsEvents.LogEvent("crane_offer_iap_purchased");
        AwardOffer();
    }
}
