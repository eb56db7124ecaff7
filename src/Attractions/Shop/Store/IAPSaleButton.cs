using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Takes a product, and says how many days of waiting it costs: during a sale fewer than before.</summary>
public sealed class IAPSaleButton : Component
{
    private readonly QVBText _price = Build.Small(), _oldPrice = Build.Small().Struck();

    public IAPSaleButton() =>
        Build.Column(2, Build.Row(Build.Tight, Build.Icon("clock", 28), _oldPrice, _price).Centred(), Button.Stand(Stand.Fill)).Object.Add(this);

    public IAPButton Button { get; } = new();

    /// <param name="onConsumed">Called when the player has taken everything that the product brings.</param>
    public void Initialize(IAPStore store, KORV2StoreProduct normal, KORV2StoreProduct? sale, bool isOnSale, Action? onConsumed = null)
    {
        var product = isOnSale ? sale ?? normal : normal;
        _price.LocalizedString = Localization.Days((int)product.DollarPrice);
        _oldPrice.LocalizedString = Localization.Days((int)normal.DollarPrice);
        _oldPrice.Object.IsActive = product.DollarPrice != normal.DollarPrice;
        Button.Initialize(store, product, onConsumed);
    }
}
