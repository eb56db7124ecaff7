using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Shop;

/// <summary>An offer of a store product that contains a crane and has a shorter waiting time than usual.</summary>
public sealed class CraneOfferIAP : CraneOffer
{
    private readonly string _gameProductName;

    public CraneOfferIAP(CraneOfferIAPProperties properties, StorageDictionary? storage, Game game)
        : base(properties, storage, game)
    {
        _gameProductName = properties.IAP;
        game.Get<IAPStore>().PurchaseSucceededEvent += OnPurchased;
        OfferExpiredEvent += () => game.Get<IAPStore>().PurchaseSucceededEvent -= OnPurchased;
    }

    public KORV2StoreProduct? Product => field ??= Game.Get<IAPStore>().Catalog.FindProduct(StoreProductCategory.Crane, _gameProductName);

    /// <summary>The product with the same number of cranes and the usual waiting time.</summary>
    public KORV2StoreProduct? LowestValueProduct => field ??= Game.Get<IAPStore>().Catalog.GetLowestValueProduct(Product);

    public override bool CanBeShown => base.CanBeShown && Product != null;

    public override long Cranes => Product?.Currencies.GetValue(CurrencyType.Crane) ?? 0;

    public override void ViewOffer()
    {
        Game.GameStats.IAPViewed();
        Analytics.PresentOffer("crane_offer_iap");
    }

    // The store gives the crane to the player.
    protected override void AwardOfferInternal() => Analytics.CraneOfferIAPPurchased();

    private void OnPurchased(KORV2StoreProduct product)
    {
        if (product == Product)
            AwardOffer();
    }
}
