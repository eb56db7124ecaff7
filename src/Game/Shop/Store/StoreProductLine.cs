using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>A product that would help right now, on one line.</summary>
public sealed class StoreProductLine : Component
{
    public required CurrencyView CurrencyView { get; init; }

    public required IAPButton IAPButton { get; init; }

    /// <param name="text">Says what it is where the amount doesn't.</param>
    /// <param name="more">Stands after the button.</param>
    public static StoreProductLine Create(UIText text = default, Component? more = null)
    {
        var (icon, words, button) = (Build.Icon("", 64), Build.Strong(text), IAPButton.Create());
        List<CurrencyViewComponent> parts = [icon.Object.Add(new CurrencyIconView { Icon = icon })];
        if (text.IsEmpty)
            parts.Add(words.Object.Add(new CurrencyAmountView { AmountText = words }));
        return Build.Line(icon, words, button.AtLeast(220), more).High(96).Object.Add(new StoreProductLine
        {
            CurrencyView = icon.Object.Add(new CurrencyView { CurrencyComponents = parts }),
            IAPButton = button,
        });
    }

    /// <param name="product">Without one the line is hidden.</param>
    /// <param name="onConsumed">Called when the player has taken everything that it brings.</param>
    public void Initialize(Core.Game game, KORV2StoreProduct? product, Action onConsumed)
    {
        Object.IsActive = product != null;
        if (product == null)
            return;
        CurrencyView.Initialize(product.Currencies.First());
        IAPButton.Initialize(game.IAPStore, product, onConsumed);
        game.GameStats.IAPViewed();
    }
}
