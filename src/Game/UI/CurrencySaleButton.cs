using Harborside.Game.Economy;

namespace Harborside.Game.UI;

/// <summary>A button that shows a reduced price beside the old one. If the player can't afford it, the price is red.</summary>
public sealed class CurrencySaleButton(QVBButton button, ComparisonCurrencyViews prices, TextBadge badge) : Component
{
    public QVBButton Button => button;

    public ComparisonCurrencyViews CurrencyViews => prices;

    /// <summary>The displayed price.</summary>
    public Currency Price { get; private set; }

    /// <summary>Shows the prices.</summary>
    /// <param name="price">The present price.</param>
    /// <param name="oldPrice">The price without the sale.</param>
    /// <param name="balance">The player's balance.</param>
    /// <param name="sale">The sale, whose discount is shown if the prices differ.</param>
    public void Initialize(Currency price, Currency oldPrice, Balance balance, IDiscountEvent? sale = null)
    {
        var canAfford = balance.CanAfford(price);
        Initialize(price, oldPrice, canAfford || Balance.CanPurchaseMissingCurrencies(price), sale);
        prices.NewCurrencyView.GetCurrencyComponent<ButtonCurrencyViewComponent>()?.ShowWhetherAffordable(canAfford);
    }

    /// <inheritdoc cref="Initialize(Currency, Currency, Balance, IDiscountEvent?)"/>
    public void Initialize(Currency price, Currency oldPrice, bool canAfford, IDiscountEvent? sale = null)
    {
        badge.TryShowSalePercentage(price == oldPrice ? null : sale, animated: false);
        Price = price;
        prices.Initialize(price, oldPrice);
        button.IsInteractable = canAfford;
        button.IsCostly = price.Value > 0;
    }
}
