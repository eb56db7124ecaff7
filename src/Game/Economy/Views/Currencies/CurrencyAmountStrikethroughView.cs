using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>The price before. It is there only while the new one is another.</summary>
public sealed class CurrencyAmountStrikethroughView : CurrencyAmountView
{
    private readonly CurrencyAmountView _newAmount;

    public CurrencyAmountStrikethroughView(QVBText text, CurrencyAmountView newAmount)
        : base(text)
    {
        _newAmount = newAmount;
        newAmount.AmountChangedEvent += _ => UpdateVisibility();
    }

    public override void UpdateVisibility()
    {
        base.UpdateVisibility();
        Object.IsActive &= Amount != _newAmount.Amount;
    }
}
