using Harborside.Game.UI;

namespace Harborside.Game.Economy;

public static class CurrencyExtensions
{
    /// <summary>Multiplies a price. The result is at least 1.</summary>
    public static Currency ApplyDiscount(this Currency price, decimal multiplier) => (price * multiplier).MaxValue(1);

    /// <summary>Applies the discount of an event. Without an event the price stays the same, and free things stay free.</summary>
    public static Currency ApplyDiscount(this Currency price, IDiscountEvent? discountEvent) =>
        discountEvent == null || price.Value <= 0 ? price : price.ApplyDiscount(discountEvent.DiscountMultiplier);

    /// <summary>Removes the currencies that the balance doesn't accept at the moment from this set.</summary>
    public static Currencies RemoveAllUnregistered(this Currencies currencies, Balance balance)
    {
        currencies.RemoveAll(currency => !balance.IsCurrencyRegistered(currency.Name));
        return currencies;
    }

    /// <summary>Gives a button the colour of a currency.</summary>
    /// <param name="small">Whether to use the style of small buttons.</param>
    public static void SetInteractableStyle(this QVBButton button, Currency currency, bool small)
    {
        var settings = CurrencySpriteAssetCollection.GetAsset(currency);
        button.SetInteractableStyle(small ? settings.SmallButtonStyleSettings : settings.LargeButtonStyleSettings);
    }

    /// <summary>Shows the discount of a sale, or hides the badge if there is none.</summary>
    public static bool TryShowSalePercentage(this TextBadge badge, IDiscountEvent? sale, bool animated) =>
        badge.TryShowSalePercentage(sale == null ? 1 : (float)(1 - sale.DiscountMultiplier), animated);
}
