using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

public static class CurrencyExtensions
{
    /// <summary>A discounted price is never below 1.</summary>
    public static Currency ApplyDiscount(this Currency price, decimal multiplier) => (price * multiplier).MaxValue(1);

    /// <summary>Without an event the price stays as it is, and what is free stays free.</summary>
    public static Currency ApplyDiscount(this Currency price, IDiscountEvent? discountEvent) =>
        discountEvent == null || price.Value <= 0 ? price : price.ApplyDiscount(discountEvent.DiscountMultiplier);

    /// <summary>Removes in place what the balance doesn't accept at the moment.</summary>
    public static Currencies RemoveAllUnregistered(this Currencies currencies, Balance balance)
    {
        currencies.RemoveAll(currency => !balance.IsCurrencyRegistered(currency.Name));
        return currencies;
    }

    /// <summary>The stored currency, or the invalid one.</summary>
    public static Currency GetCurrency(this StorageDictionary storage, string key) =>
        storage.TryGetStorageDict(key, out var node) ? new Currency(node) : Currency.Invalid;

    /// <summary>The stored set, or an empty one.</summary>
    public static Currencies GetCurrencies(this StorageDictionary storage, string key) =>
        storage.TryGetStorageDict(key, out var node) ? new Currencies(node) : new Currencies();
}
