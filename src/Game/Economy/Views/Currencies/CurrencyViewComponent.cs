
namespace Harborside.Game.Economy;

/// <summary>One part of the picture of an amount: the number, the icon, the name, the colours.</summary>
public abstract class CurrencyViewComponent : Component
{
    public abstract void Initialize(CurrencyType type, long value);

    public void Initialize(Currency currency) => Initialize(currency.ToCurrencyType(), currency.Value);
}
