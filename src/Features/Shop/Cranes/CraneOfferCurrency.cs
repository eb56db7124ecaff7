using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>An offer of cranes that cost a currency.</summary>
public sealed class CraneOfferCurrency(CraneOfferCurrencyProperties properties, StorageDictionary? storage, Balance balance, CraneManager craneManager)
    : CraneOffer(properties, storage)
{
    public Currency Price => properties.Price;

    public override long Cranes => properties.Cranes;

    /// <summary>Buys the cranes, even if the offer ended while the player was deciding.</summary>
    public void PurchaseOffer()
    {
        balance.SpendCurrencies(Price, CurrenciesSpentReason.CraneOffer, OnPaid, isForSale: () => !IsAwarded);

        void OnPaid(bool isPaid)
        {
            if (!isPaid)
                return;
            craneManager.AddCranes(properties.Cranes);
            AwardOffer();
        }
    }
}
