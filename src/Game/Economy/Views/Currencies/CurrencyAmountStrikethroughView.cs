
namespace Harborside.Game.Economy;

/// <summary>The price before. It is there only while the new one is another.</summary>
public sealed class CurrencyAmountStrikethroughView : CurrencyAmountView
{
    public required CurrencyAmountView NewCurrencyAmountView
    {
        get;
        init
        {
            field = value;
            value.AmountChangedEvent += _ => UpdateVisibility();
        }
    }

    public override void UpdateVisibility()
    {
        base.UpdateVisibility();
        Object.IsActive &= Amount != NewCurrencyAmountView.Amount;
    }
}
