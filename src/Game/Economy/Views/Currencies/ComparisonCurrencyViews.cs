namespace Harborside.Game.Economy;

/// <summary>A price, and the one before.</summary>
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
