using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>
/// Button that takes a store product, with its waiting time. During a sale, the usual waiting time and the discount are shown, too.
/// </summary>
public sealed class IAPSaleButton : Component
{
    private readonly QVBText _oldPrice = Build.Small().Struck();
    private readonly TextBadge? _saleBadge;
    private bool _isReduced;

    /// <param name="isExplained"><see cref="IAPButton.IsExplained"/></param>
    /// <param name="hasBadge">Whether a badge shows the discount; false if the screen already does.</param>
    public IAPSaleButton(bool isExplained = false, bool hasBadge = true)
    {
        Button = new IAPButton { IsExplained = isExplained };
        if (hasBadge)
            Button.With(_saleBadge = Build.Burst(size: 68), 0, 0, 14, 0);
        Button.Button.InteractableChangedEvent += _ => UpdateOldPrice();
        var terms = Build.Row(Build.Tight, _oldPrice, Button.Terms.Middle()).Centred();
        Build.Column(Build.Tight, terms, Button.Align(CrossAlignment.Fill)).Object.Add(this);
    }

    public IAPButton Button { get; }

    /// <param name="onConsumed">Called when the player has received the content of the product.</param>
    public void Initialize(
        IAPStore store, KORV2StoreProduct normal, KORV2StoreProduct? sale, bool isOnSale, IapSource source, Action? onConsumed = null)
    {
        var product = isOnSale ? sale ?? normal : normal;
        _oldPrice.LocalizedString = Localization.Days((int)normal.DollarPrice);
        _isReduced = product.DollarPrice != normal.DollarPrice;
        _saleBadge?.TryShowSalePercentage(normal, product, animated: false);
        Button.Initialize(store, product, source, onConsumed);
        UpdateOldPrice();
    }

    // Products that have arrived have no waiting time with which the usual one could be compared.
    private void UpdateOldPrice()
    {
        _oldPrice.Object.IsActive = _isReduced && !Button.Button.IsInteractable;
        _saleBadge?.Object.IsActive = _oldPrice.Object.IsActive;
    }
}
