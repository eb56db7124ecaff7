using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Cranes for a price.</summary>
public sealed class CraneOfferCurrency(CraneOfferCurrencyProperties properties, StorageDictionary? storage, Balance balance, CraneManager craneManager)
    : CraneOffer(properties, storage)
{
    public Currency Price => properties.Price;

    public override long Cranes => properties.Cranes;

    public void PurchaseOffer()
    {
        if (!CanBeShown)
            return;
        balance.SpendCurrencies(Price, CurrenciesSpentReason.CraneOffer, success =>
        {
            if (!success)
                return;
            craneManager.AddCranes(properties.Cranes);
            AwardOffer();
        });
    }
}
