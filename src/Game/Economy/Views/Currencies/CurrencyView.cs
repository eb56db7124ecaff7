namespace Harborside.Game.Economy;

/// <summary>Shows an amount of a currency, using any combination of components.</summary>
public sealed class CurrencyView(params IReadOnlyList<CurrencyViewComponent> parts) : Component
{
    public void Initialize(CurrencyType type, long value)
    {
        foreach (var part in parts)
            part.Initialize(type, value);
    }

    public void Initialize(Currency currency) => Initialize(currency.ToCurrencyType(), currency.Value);

    public void Initialize(string name, long value) => Initialize(new Currency(name, value));

    public void Initialize(TreasureChestType type, long value) => Initialize(type.ToCurrencyType(), value);

    /// <summary>Returns the first component of this type.</summary>
    public T? GetCurrencyComponent<T>(Func<T, bool>? predicate = null)
        where T : CurrencyViewComponent =>
        parts.OfType<T>().FirstOrDefault(part => predicate?.Invoke(part) != false);
}
