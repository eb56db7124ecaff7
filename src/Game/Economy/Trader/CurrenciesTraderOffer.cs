using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Economy;

/// <summary>An exchange of currencies that the trader offers for a limited time.</summary>
public sealed class CurrenciesTraderOffer : IStorable
{
    private const string FromCurrencyKey = "FromCurrency";
    private const string ToCurrencyKey = "ToCurrency";
    private const string EndTimeKey = "EndTime";

    // The misspelling has to stay, because it is in every save.
    private const string CouldAffordOfferImmediatelyKey = "CouldAffordOfferImmedietly";
    private const string DidViewOfferKey = "DidViewOffer";
    private const string HasPurchasedOfferKey = "HasPurchasedOffer";

    private readonly Balance _balance;

    public CurrenciesTraderOffer(CurrenciesTraderOfferCurrencies currencies, DateTime endTime, Balance balance)
    {
        _balance = balance;
        (FromCurrencies, ToCurrencies) = currencies;
        EndTime = endTime;
        CouldAffordOfferImmediately = CanAfford;
    }

    public CurrenciesTraderOffer(StorageDictionary storage, CurrenciesTraderProperties properties, Balance balance)
    {
        _balance = balance;
        FromCurrencies = storage.GetCurrencies(FromCurrencyKey);
        ToCurrencies = storage.GetCurrencies(ToCurrencyKey);
        EndTime = AntiCheatDateTime.LimitEnd(
            storage.GetDateTime(EndTimeKey, AntiCheatDateTime.UtcNow), properties.OfferDurationSeconds);
        CouldAffordOfferImmediately = storage.Get(CouldAffordOfferImmediatelyKey, false);
        DidViewOffer = storage.Get(DidViewOfferKey, false);
        HasPurchasedOffer = storage.Get(HasPurchasedOfferKey, false);
    }

    /// <summary>Raised when the player sees the offer for the first time.</summary>
    public event Action? OfferViewedEvent;

    public event Action? OfferPurchasedEvent;

    public Currencies FromCurrencies { get; }

    public Currencies ToCurrencies { get; }

    public DateTime EndTime { get; }

    public bool HasExpired => AntiCheatDateTime.UtcNow > EndTime;

    public bool CanAfford => _balance.CanAfford(FromCurrencies);

    /// <summary>Whether the player could pay the price when the offer was made.</summary>
    public bool CouldAffordOfferImmediately { get; }

    public bool DidViewOffer { get; private set; }

    public bool HasPurchasedOffer { get; private set; }

    public void SetOfferViewed()
    {
        Analytics.LogViewingCurrenciesTraderDeal(this);
        if (DidViewOffer)
            return;
        DidViewOffer = true;
        OfferViewedEvent?.Invoke();
    }

    /// <param name="earnSource">The object from which the pictures of the received currencies fly.</param>
    public void Purchase(object? earnSource)
    {
        _balance.SpendCurrencies(
            FromCurrencies, CurrenciesSpentReason.CurrenciesTrader, OnPaid, isForSale: () => !HasPurchasedOffer && !HasExpired);

        void OnPaid(bool isPaid)
        {
            if (!isPaid)
                return;
            _balance.EarnCurrencies(ToCurrencies, CurrenciesEarnedReason.CurrenciesTrader, new FlyingCurrenciesData(earnSource));
            Analytics.LogAcceptedCurrenciesTraderOffer(this);
            HasPurchasedOffer = true;
            OfferPurchasedEvent?.Invoke();
        }
    }

    public override string ToString() => $"{FromCurrencies} -> {ToCurrencies} ({EndTime})";

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(FromCurrencyKey, FromCurrencies);
        storage.Set(ToCurrencyKey, ToCurrencies);
        storage.SetDateTime(EndTimeKey, EndTime);
        storage.Set(CouldAffordOfferImmediatelyKey, CouldAffordOfferImmediately);
        storage.Set(DidViewOfferKey, DidViewOffer);
        storage.Set(HasPurchasedOfferKey, HasPurchasedOffer);
        return storage;
    }
}
