using Harborside.Game.Economy;

namespace Harborside.Game.UI;

/// <summary>Costs less than before.</summary>
public sealed class CurrencySaleButton : Component
{
    public required QVBButton Button { get; init; }

    public required ComparisonCurrencyViews CurrencyViews { get; init; }

    public void Initialize(Currency price, Currency oldPrice, Balance balance) =>
        Initialize(price, oldPrice, balance.CanAfford(price) || Balance.CanPurchaseMissingCurrencies(price));

    public void Initialize(Currency price, Currency oldPrice, bool canAfford)
    {
        CurrencyViews.Initialize(price, oldPrice);
        Button.IsInteractable = canAfford;
    }
}
