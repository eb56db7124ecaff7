using Harborside.Game.Popups;

namespace Harborside.Game.Economy;

/// <summary>Offers ways to pay a price for which cash or gold is missing. The buyer is answered once; who closes it hasn't paid.</summary>
/// <param name="maxGoldPrice">What all the cash of the price costs in gold; missing cash costs its share of that.</param>
/// <param name="purchaseCallback">Told whether the price was paid.</param>
/// <param name="isForSale">Whether what the player wants to pay is still to be had.</param>
public sealed class MoreCashGoldPopupRequest(
    Currencies purchasePrice, long maxGoldPrice, Action<bool> purchaseCallback, Func<bool> isForSale)
    : PopupRequest
{
    private Action<bool>? _purchaseCallback = purchaseCallback;

    public Currencies PurchasePrice => purchasePrice;

    public long MaxGoldPrice => maxGoldPrice;

    public override bool IsValid => _purchaseCallback != null && isForSale();

    /// <summary>Pays, if the buyer still waits: whoever was told that he hasn't paid doesn't pay any more.</summary>
    /// <param name="price">What the player gives for the price, or just that.</param>
    public void Pay(PopupManager popupManager, Balance balance, Currencies price)
    {
        if (TakeCallback() is not { } callback)
            return;

        // What the buyer does next may ask for money again.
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
