namespace Harborside.Game.Economy;

/// <summary>Shows a price beside the former price.</summary>
public sealed class ComparisonCurrencyViews(CurrencyView newView, CurrencyView oldView) : Component
{
    public CurrencyView NewCurrencyView => newView;

    public CurrencyView OldCurrencyView => oldView;

    public void Initialize(Currency newCurrency, Currency oldCurrency)
    {
        newView.Initialize(newCurrency);
        oldView.Initialize(oldCurrency);
    }
}
