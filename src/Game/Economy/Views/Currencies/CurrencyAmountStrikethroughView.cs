using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>The former price, crossed out. Hidden if it equals the new one.</summary>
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
