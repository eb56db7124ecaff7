using Harborside.Game.Economy;

namespace Harborside.Game.UI;

/// <summary>Costs less than before. Where the player doesn't have the price, it is pale and the price red.</summary>
public sealed class CurrencySaleButton(QVBButton button, ComparisonCurrencyViews prices, TextBadge badge) : Component
{
    public QVBButton Button => button;

    public ComparisonCurrencyViews CurrencyViews => prices;

    /// <summary>What the player was shown. If it costs something else by now, he has to see that first.</summary>
    public Currency Price { get; private set; }

    /// <param name="sale">Says how much less it is, if it is less.</param>
    public void Initialize(Currency price, Currency oldPrice, Balance balance, IDiscountEvent? sale = null)
    {
        var canAfford = balance.CanAfford(price);
        Initialize(price, oldPrice, canAfford || Balance.CanPurchaseMissingCurrencies(price), sale);
        prices.NewCurrencyView.GetCurrencyComponent<ButtonCurrencyViewComponent>()?.ShowWhetherAffordable(canAfford);
    }

    /// <inheritdoc cref="Initialize(Currency, Currency, Balance, IDiscountEvent?)"/>
    public void Initialize(Currency price, Currency oldPrice, bool canAfford, IDiscountEvent? sale = null)
    {
        badge.ShowSale(price == oldPrice ? null : sale);
        Price = price;
        prices.Initialize(price, oldPrice);
        button.IsInteractable = canAfford;
        button.IsCostly = price.IsMatchingName(CurrencyType.Gold);
    }
}
