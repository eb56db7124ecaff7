namespace Harborside.Game.Economy;

/// <summary>One part of the picture of an amount: the number, the icon, the name, the colours.</summary>
public abstract class CurrencyViewComponent : Component
{
    /// <param name="shown">What changes with the amount.</param>
    protected CurrencyViewComponent(Component shown) => shown.Object.Add(this);

    public abstract void Initialize(CurrencyType type, long value);

    public void Initialize(Currency currency) => Initialize(currency.ToCurrencyType(), currency.Value);
}
