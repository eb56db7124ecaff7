using Harborside.Game.Economy;
using Harborside.Game.Popups;

namespace Harborside.Game.Shop;

/// <summary>Offers ways to pay a price for which cash or gold is missing.</summary>
/// <param name="maxGoldPrice">What all the cash of the price costs in gold; missing cash costs its share of that.</param>
/// <param name="purchaseCallback">Told whether the price was paid.</param>
public sealed class MoreCashGoldPopupRequest(Currencies purchasePrice, long maxGoldPrice, Action<bool>? purchaseCallback) : PopupRequest
{
    public Currencies PurchasePrice => purchasePrice;

    public long MaxGoldPrice => maxGoldPrice;

    public Action<bool>? PurchaseCallback => purchaseCallback;
}
