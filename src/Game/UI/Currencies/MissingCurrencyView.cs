using Harborside.Game.Economy;

namespace Harborside.Game.UI;

/// <summary>What the player has of what is needed.</summary>
public sealed class MissingCurrencyView : Component, IObjectPoolElement
{
    public required CurrencyView CurrentCurrencyView { get; init; }

    public required CurrencyAmountView RequiredAmountView { get; init; }

    public void Initialize(Currency required, long current)
    {
        CurrentCurrencyView.Initialize(required.ToCurrencyType(), current);
        RequiredAmountView.Initialize(required);
    }

    void IObjectPoolElement.Deinitialize()
    {
    }
}
