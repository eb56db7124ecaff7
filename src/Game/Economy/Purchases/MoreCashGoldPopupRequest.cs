using Harborside.Game.Popups;

namespace Harborside.Game.Economy;

/// <summary>
/// Offers ways to pay a price if cash or gold is missing. Calls the callback exactly once. Closing the popup means that the price isn't
/// paid.
/// </summary>
/// <param name="maxGoldPrice">The gold price of the whole cash amount. Missing cash costs its share of that.</param>
/// <param name="purchaseCallback">Receives whether the price was paid.</param>
/// <param name="isForSale">Returns whether the item that the player wants to buy is still available.</param>
public sealed class MoreCashGoldPopupRequest(
    Currencies purchasePrice, long maxGoldPrice, Action<bool> purchaseCallback, Func<bool> isForSale)
    : PopupRequest
{
    private Action<bool>? _purchaseCallback = purchaseCallback;

    public Currencies PurchasePrice => purchasePrice;

    public long MaxGoldPrice => maxGoldPrice;

    public override bool IsValid => _purchaseCallback != null && isForSale();

    /// <summary>Pays the price, unless the callback has already been called.</summary>
    /// <param name="price">What the player pays: the original price, or another one in its place.</param>
    public void Pay(PopupManager popupManager, Balance balance, Currencies price)
    {
        if (TakeCallback() is not { } callback)
            return;

        // Closed first, because the callback may open a popup for another payment.
        popupManager.ClosePopup(this);
        balance.SpendCurrencies(price, CurrenciesSpentReason.CashExchange, callback, isForSale);
    }

    public override void End() => TakeCallback()?.Invoke(false);

    private Action<bool>? TakeCallback()
    {
        var callback = _purchaseCallback;
        _purchaseCallback = null;
        return callback;
    }
}
