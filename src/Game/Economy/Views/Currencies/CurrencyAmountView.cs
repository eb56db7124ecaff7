using Harborside.Game.UI;

namespace Harborside.Game.Economy;

public enum ZeroHandling
{
    Number,
    Free,
    Hide,
}

public class CurrencyAmountView(QVBText text) : CurrencyViewComponent(text)
{
    private CurrencyType _currencyType;

    /// <summary>Raised with the former amount.</summary>
    public event Action<long>? AmountChangedEvent;

    public QVBText AmountText => text;

    public NumberFormatting NumberFormatting { get; init; }

    public ZeroHandling ZeroHandling { get; init; }

    public long Amount { get; protected set; }

    public override void Initialize(CurrencyType type, long value)
    {
        _currencyType = type;
        SetAmount(value);
    }

    public static ILocalizedString GetText(CurrencyType type, long amount, NumberFormatting formatting = default) => type switch
    {
        CurrencyType.LevelUp => Localization.Format(Localization.PluralKey("iap.title.levels", amount), Localization.Integer(amount)),
        _ => Localization.Integer(amount, formatting),
    };

    public virtual void SetAmount(long amount)
    {
        var before = Amount;
        Amount = amount;
        Show(amount);
        FireAmountChangedEvent(before);
    }

    public virtual void UpdateVisibility() => Object.IsActive = Amount != 0 || ZeroHandling != ZeroHandling.Hide;

    protected void Show(long amount)
    {
        AmountText.LocalizedString = GetText(amount);
        UpdateVisibility();
    }

    protected void FireAmountChangedEvent(long before) => AmountChangedEvent?.Invoke(before);

    private ILocalizedString GetText(long amount) => (amount, ZeroHandling) switch
    {
        (0, ZeroHandling.Hide) => Localization.EmptyLocalizedString,
        (0, ZeroHandling.Free) => Localization.Key("free"),
        _ => GetText(_currencyType, amount, NumberFormatting),
    };
}
