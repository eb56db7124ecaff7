namespace Harborside.Game.Economy;

/// <summary>Shows how much the player has of a currency.</summary>
public sealed class BalanceCurrencyView(CurrencyView view, CurrencyType type) : Component
{
    public void Initialize(Balance balance)
    {
        Deinitialize();
        Listen(
            (Currencies _, Currencies now, FlyingCurrenciesData _) => view.GetCurrencyComponent<CurrencyAmountView>()?.SetAmount(now.GetValue(type)),
            on => balance.BalanceChangedEvent += on, on => balance.BalanceChangedEvent -= on);
        view.Initialize(type, balance.GetValue(type));
    }

    public void Deinitialize() => StopListening();
}
