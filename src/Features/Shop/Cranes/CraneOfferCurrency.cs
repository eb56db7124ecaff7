using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Shop;

/// <summary>An offer of cranes that cost a currency.</summary>
public sealed class CraneOfferCurrency(CraneOfferCurrencyProperties properties, StorageDictionary? storage, Game game)
    : CraneOffer(properties, storage, game)
{
    public Currency Price => properties.Price;

    public override long Cranes => properties.Cranes;

    /// <summary>Buys the cranes, even if the offer ended while the player was deciding.</summary>
    public void PurchaseOffer() => Game.Balance.SpendCurrencies(
        Price, CurrenciesSpentReason.CraneOffer,
        isPaid =>
        {
            if (isPaid)
                AwardOffer();
        },
        isForSale: () => !IsAwarded);

    public override void ViewOffer() => Analytics.PresentOffer("crane_offer_currency");

    protected override void AwardOfferInternal() => Game.CraneManager.AddCranes(properties.Cranes);
}
