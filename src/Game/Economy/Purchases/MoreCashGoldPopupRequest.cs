using Harborside.Game.Popups;

namespace Harborside.Game.Economy;

/// <summary>Offers ways to pay a price for which cash or gold is missing. The buyer is answered once; who closes it hasn't paid.</summary>
/// <param name="maxGoldPrice">What all the cash of the price costs in gold; missing cash costs its share of that.</param>
/// <param name="purchaseCallback">Told whether the price was paid.</param>
/// <param name="isForSale">Whether what the player wants to pay is still to be had.</param>
public sealed class MoreCashGoldPopupRequest(
    Currencies purchasePrice, long maxGoldPrice, Action<bool>? purchaseCallback, Func<bool>? isForSale = null)
    : PopupRequest
{
    private Action<bool>? _purchaseCallback = purchaseCallback;

    public Currencies PurchasePrice => purchasePrice;

    public long MaxGoldPrice => maxGoldPrice;

    public Func<bool>? IsForSale => isForSale;

    public override bool IsValid => isForSale?.Invoke() != false;

    /// <summary>Leaves it to the caller to answer the buyer.</summary>
    public Action<bool>? TakeCallback()
    {
        var callback = _purchaseCallback;
        _purchaseCallback = null;
        return callback;
    }

    public override void End() => TakeCallback()?.Invoke(false);
}
