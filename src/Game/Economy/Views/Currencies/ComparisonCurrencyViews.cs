namespace Harborside.Game.Economy;

/// <summary>A price, and the one before.</summary>
public sealed class ComparisonCurrencyViews : Component
{
    public required CurrencyView NewCurrencyView { get; init; }

    public required CurrencyView OldCurrencyView { get; init; }

    public void Initialize(Currency newCurrency, Currency oldCurrency)
    {
        NewCurrencyView.Initialize(newCurrency);
        OldCurrencyView.Initialize(oldCurrency);
    }
}
