using Harborside.Game.Economy;

namespace Harborside.Game.UI;

/// <summary>Costs less than before. Where the player doesn't have the price, it is pale and the price red.</summary>
public sealed class CurrencySaleButton(QVBButton button, ComparisonCurrencyViews prices) : Component
{
    public QVBButton Button => button;

    public ComparisonCurrencyViews CurrencyViews => prices;

    /// <summary>What the player was shown. If it costs something else by now, he has to see that first.</summary>
    public Currency Price { get; private set; }

    public void Initialize(Currency price, Currency oldPrice, Balance balance)
    {
        var canAfford = balance.CanAfford(price);
        Initialize(price, oldPrice, canAfford || Balance.CanPurchaseMissingCurrencies(price));
        prices.NewCurrencyView.GetCurrencyComponent<ButtonCurrencyViewComponent>()?.ShowWhetherAffordable(canAfford);
    }

    public void Initialize(Currency price, Currency oldPrice, bool canAfford)
    {
        Price = price;
        prices.Initialize(price, oldPrice);
        button.IsInteractable = canAfford;
        button.IsCostly = price.IsMatchingName(CurrencyType.Gold);
    }
}
