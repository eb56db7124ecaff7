
namespace Harborside.Game.Economy;

/// <summary>The price before. It is there only while the new one is another.</summary>
public sealed class CurrencyAmountStrikethroughView : CurrencyAmountView
{
    public required CurrencyAmountView NewCurrencyAmountView { get; init; }

    public override void Initialize(CurrencyType type, long value)
    {
        NewCurrencyAmountView.AmountChangedEvent -= OnNewAmountChanged;
        base.Initialize(type, value);
        NewCurrencyAmountView.AmountChangedEvent += OnNewAmountChanged;
    }

    public override void UpdateVisibility()
    {
        base.UpdateVisibility();
        Object.IsActive &= Amount != NewCurrencyAmountView.Amount;
    }

    private void OnNewAmountChanged(long before) => UpdateVisibility();
}
