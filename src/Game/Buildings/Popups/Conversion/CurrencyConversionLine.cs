using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Shows the amounts before and after a conversion.</summary>
public sealed class CurrencyConversionLine : Component
{
    private readonly CurrencyView _from, _to;
    private readonly Image _arrow;

    public CurrencyConversionLine(QVBText from, QVBText to, float iconSize = 48)
    {
        (_from, _to) = (Build.Amount(Build.Icon("", iconSize), from), Build.Amount(Build.Icon("", iconSize), to));
        _arrow = Build.Icon("arrow", iconSize * 0.75f);
        Build.Row(Build.Tight, _from, _arrow, _to).Object.Add(this);
    }

    public void Initialize(Currency fromCurrency, Currency toCurrency)
    {
        _from.Initialize(fromCurrency);
        _to.Initialize(toCurrency);
        _arrow.Transform.SetFlipped(TextDirection.IsRightToLeft);
    }
}
