using Harborside.Game.Economy;

namespace Harborside.Game.Popups;

/// <summary>Shows earned currencies, one after the other. Cranes have their own trigger.</summary>
public sealed class BalanceCurrencyAnimatorTrigger : CurrencyAnimatorTrigger
{
    private readonly Balance _balance;

    public BalanceCurrencyAnimatorTrigger(Balance balance)
    {
        _balance = balance;
        balance.BalanceChangedEvent += OnBalanceChanged;
    }

    public override void Release() => _balance.BalanceChangedEvent -= OnBalanceChanged;

    private void OnBalanceChanged(Currencies before, Currencies now, FlyingCurrenciesData flying)
    {
        var delay = 0f;
        foreach (var currency in (now - before).OnlyPositive())
        {
            if (!currency.ToCurrencyType().IsCrane())
                delay = ShowCurrencies(
                    currency, flying.AmountOfFlyingCurrencies, flying.CurrenciesEarnedReason, flying.Multiplier, delay, flying.EarnSource);
        }
    }
}
