using Harborside.Game.Economy;

namespace Harborside.Game.UI;

/// <summary>Costs less than before. A price that the player doesn't have is red.</summary>
public sealed class CurrencySaleButton : Component
{
    public required QVBButton Button { get; init; }

    public required ComparisonCurrencyViews CurrencyViews { get; init; }

    public void Initialize(Currency price, Currency oldPrice, Balance balance)
    {
        var canAfford = balance.CanAfford(price);
        Initialize(price, oldPrice, canAfford || Balance.CanPurchaseMissingCurrencies(price));
        if (!canAfford)
            ColourPrice(CurrencyButton.Missing);
    }

    public void Initialize(Currency price, Currency oldPrice, bool canAfford)
    {
        CurrencyViews.Initialize(price, oldPrice);
        Button.IsInteractable = canAfford;
        ColourPrice(Colour.White);
    }

    private void ColourPrice(Colour colour)
    {
        if (CurrencyViews.NewCurrencyView.GetCurrencyComponent<CurrencyAmountView>() is { } amount)
            amount.AmountText.Colour = colour;
    }
}
