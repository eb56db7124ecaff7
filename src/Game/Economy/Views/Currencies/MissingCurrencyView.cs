using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>A row for a price that the player can't pay: the currency, the amount that they have, and the one that they need.</summary>
public sealed class MissingCurrencyView : Component
{
    private readonly CurrencyView _current;
    private readonly CurrencyAmountView _required;

    public MissingCurrencyView()
    {
        var icon = Build.Icon("", 64);
        var name = Build.Strong();
        var amount = Build.Strong().Ink(Palette.Warning);
        var price = Build.Strong();
        _current = new CurrencyView(new CurrencyIconView(icon), new CurrencyNameView(name), new CurrencyAmountView(amount));
        _required = new CurrencyAmountView(price);
        Build.Row(Build.Near, icon, name.Grow(), Build.Row(Build.Tight, amount, Build.Strong(UIText.Literal("/")), price)).Object.Add(this);
        Object.Add(_current);
    }

    public void Initialize(Currency required, long current)
    {
        _current.Initialize(required.ToCurrencyType(), current);
        _required.Initialize(required);
    }
}
