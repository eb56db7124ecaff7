using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>What goes into a conversion, and what comes out.</summary>
public sealed class CurrencyConversionLine : Component
{
    private const float IconSize = 48;

    public required CurrencyView FromView { get; init; }

    public required CurrencyView ToView { get; init; }

    public required Image Arrow { get; init; }

    public static CurrencyConversionLine Create(QVBText from, QVBText to)
    {
        var (fromView, toView) = (Build.Amount(Build.Icon("", IconSize), from), Build.Amount(Build.Icon("", IconSize), to));
        var arrow = Build.Icon("arrow", 36);
        return Build.Row(Build.Tight, fromView, arrow, toView).Object.Add(new CurrencyConversionLine
        {
            FromView = fromView,
            ToView = toView,
            Arrow = arrow,
        });
    }

    public void Initialize(Currency fromCurrency, Currency toCurrency)
    {
        FromView.Initialize(fromCurrency);
        ToView.Initialize(toCurrency);
        Arrow.Transform.SetFlipped(Reading.IsRightToLeft);
    }
}
