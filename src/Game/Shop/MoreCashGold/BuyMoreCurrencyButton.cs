/*
 * Shows one way to pay, in gold alone or in gold and cash, and keeps the amounts for the click.
 * MoreCashGoldPopup creates the buttons, gives each visible one an option through Initialize, and
 * spends its Currencies when it is pressed. The button itself pays nothing.
 */
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>One way to pay: in gold, or in what the player has left and gold for the rest.</summary>
public sealed class BuyMoreCurrencyButton : Component
{
    public required QVBButton Button { get; init; }

    public required CurrencyView GoldView { get; init; }

    public required CurrencyView CashView { get; init; }

    public required QVBText PlusSymbol { get; init; }

    /// <summary>
    /// Empty until Initialize. The popup reads it at the click, so what is spent is the option the
    /// button was last given.
    /// </summary>
    public Currencies Currencies { get; private set; } = [];

    public static BuyMoreCurrencyButton Create()
    {
        var (goldIcon, gold, cashIcon, cash) = (Build.Icon("", 48), Build.Heading(), Build.Icon("", 48), Build.Heading());
        var plus = Build.Heading(UIText.Literal("+"));
        var (goldView, cashView) = (Build.Amount(goldIcon, gold), Build.Amount(cashIcon, cash));
        var content = Build.Row(Build.Tight, goldView, plus, cashView);
        var button = Build.Pressable(Tone.Gold, content, 22, 76, [gold, plus, cash], [goldIcon, cashIcon]);
        return button.Object.Add(new BuyMoreCurrencyButton
        {
            Button = button,
            GoldView = goldView,
            CashView = cashView,
            PlusSymbol = plus,
        });
    }

    public void Initialize(Currencies currencies)
    {
        Currencies = currencies;
        // Decides the whole look: 30 gold with 200 cash shows both amounts, the plus and the green
        // style, while 50 gold alone shows one amount in the gold style.
        var hasCash = currencies.Contains(CurrencyType.Cash);
        CashView.Object.IsActive = PlusSymbol.Object.IsActive = hasCash;
        GoldView.Initialize(currencies.GetCurrency(CurrencyType.Gold));
        // Filled even when there is no cash; the view is hidden in that case.
        CashView.Initialize(currencies.GetCurrency(CurrencyType.Cash));
        Button.SetInteractableStyle(hasCash ? ButtonStyleType.RectangleLarge_Green : ButtonStyleType.RectangleLarge_Gold);
    }
}
