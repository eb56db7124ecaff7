using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Takes a product, and says how many days of waiting it costs: during a sale fewer than before.</summary>
public sealed class IAPSaleButton : Component
{
    public required IAPButton Button { get; init; }

    public required QVBText Price { get; init; }

    public required QVBText OldPrice { get; init; }

    public static IAPSaleButton Create()
    {
        var (price, old, button) = (Build.Small(), Build.Small().Struck(), IAPButton.Create().Stand(Stand.Fill));
        return Build.Column(2, Build.Row(Build.Tight, Build.Icon("clock", 28), old, price).Centred(), button)
            .Object.Add(new IAPSaleButton { Button = button, Price = price, OldPrice = old });
    }

    /// <param name="onConsumed">Called when the player has taken everything that the product brings.</param>
    public void Initialize(IAPStore store, KORV2StoreProduct normal, KORV2StoreProduct? sale, bool isOnSale, Action? onConsumed = null)
    {
        var product = isOnSale ? sale ?? normal : normal;
        Price.LocalizedString = Localization.Days((int)product.DollarPrice);
        OldPrice.LocalizedString = Localization.Days((int)normal.DollarPrice);
        OldPrice.Object.IsActive = product.DollarPrice != normal.DollarPrice;
        Button.Initialize(store, product, onConsumed);
    }
}
