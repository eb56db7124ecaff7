using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Shop;

/// <summary>An offer of a store product that contains a crane and has a shorter waiting time than usual.</summary>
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

    /// <summary>The product with the same number of cranes and the usual waiting time.</summary>
    public KORV2StoreProduct? LowestValueProduct => _store.Catalog
        .GetProducts(product => product.Category is StoreProductCategory.Crane && GetCranes(product) == Cranes).MaxBy(product => product.DollarPrice);

    public override bool CanBeShown => base.CanBeShown && Product != null;

    public override long Cranes => Product == null ? 0 : GetCranes(Product);

    private static long GetCranes(KORV2StoreProduct product) => product.Currencies.GetValue(CurrencyType.Crane);

    // The store gives the crane to the player, so this only ends the offer.
    private void OnPurchased(KORV2StoreProduct product)
    {
        if (IsAwarded || product != Product)
            return;
        Analytics.CraneOfferIAPPurchased();
        AwardOffer();
    }
}
