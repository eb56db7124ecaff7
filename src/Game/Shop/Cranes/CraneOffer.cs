/*
 * Keeps a crane offer that runs until EndDateTime and sells it for a currency price. A new offer
 * counts its end from now, while a stored one reads back the date that Serialize wrote.
 * PurchaseOffer asks the balance to spend the price, and only its success leads to AwardOffer,
 * which ends the offer, adds the cranes and tells the listeners.
 */
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Cranes that are for sale for a while.</summary>
public sealed class CraneOffer : IStorable
{
    private const string EndDateTimeKey = "EndDateTime";

    private readonly Balance _balance;
    private readonly CraneManager _craneManager;

    public CraneOffer(CraneOfferCurrencyProperties properties, Balance balance, CraneManager craneManager)
    {
        (Properties, _balance, _craneManager) = (properties, balance, craneManager);
        // A duration of 3600 seconds, for example, ends the offer one hour after it is created.
        EndDateTime = AntiCheatDateTime.UtcNow.AddSeconds(properties.DurationSeconds);
    }

    public CraneOffer(StorageDictionary storage, CraneOfferCurrencyProperties properties, Balance balance, CraneManager craneManager)
    {
        (Properties, _balance, _craneManager) = (properties, balance, craneManager);
        EndDateTime = AntiCheatDateTime.LimitEnd(storage.GetDateTime(EndDateTimeKey, DateTime.MinValue), properties.DurationSeconds);
    }

    public event Action? OfferAwardedEvent;

    public CraneOfferCurrencyProperties Properties { get; }

    public DateTime EndDateTime { get; private set; }

    /// <summary>
    /// The comparison is strict, so at EndDateTime itself the offer is already over.
    /// </summary>
    public bool CanBeShown => AntiCheatDateTime.UtcNow < EndDateTime;

    public void PurchaseOffer()
    {
        if (!CanBeShown)
            return;
        _balance.SpendCurrencies(Properties.Price, CurrenciesSpentReason.CraneOffer, success =>
        {
            if (success)
                AwardOffer();
        });
    }

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.SetDateTime(EndDateTimeKey, EndDateTime);
        return storage;
    }

    private void AwardOffer()
    {
        // Ending the offer comes first: CanBeShown is then false for a listener that asks, and an
        // offer stored from now on keeps the early end.
        EndDateTime = AntiCheatDateTime.UtcNow;
        _craneManager.AddCranes(Properties.Cranes);
        OfferAwardedEvent?.Invoke();
    }
}
