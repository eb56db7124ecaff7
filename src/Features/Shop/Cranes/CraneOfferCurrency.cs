using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Cranes for a price.</summary>
public sealed class CraneOfferCurrency(CraneOfferCurrencyProperties properties, StorageDictionary? storage, Balance balance, CraneManager craneManager)
    : CraneOffer(properties, storage)
{
    public Currency Price => properties.Price;

    public override long Cranes => properties.Cranes;

    /// <summary>Also when its time has run out while the player was thinking about it.</summary>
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
