namespace Harborside.Game.Economy;

/// <summary>Shows one aspect of an amount of a currency: the number, the icon, the name or the colours.</summary>
public abstract class CurrencyViewComponent : Component
{
    /// <param name="shown">The view that changes with the amount.</param>
    protected CurrencyViewComponent(Component shown) => shown.Object.Add(this);

    public abstract void Initialize(CurrencyType type, long value);

    public void Initialize(Currency currency) => Initialize(currency.ToCurrencyType(), currency.Value);

    public void Initialize(string name, long value) => Initialize(new Currency(name, value));
}
