using Harborside.Game.Core;

namespace Harborside.Game.Economy;

/// <summary>Lets the player hear that something was paid.</summary>
public sealed class BalanceView : Component
{
    private Balance? _balance;

    public void Initialize(Balance balance)
    {
        _balance = balance;
        balance.CurrenciesSpentEvent += OnCurrenciesSpent;
    }

    protected override void OnDestroyed()
    {
        if (_balance != null)
            _balance.CurrenciesSpentEvent -= OnCurrenciesSpent;
    }

    private static void OnCurrenciesSpent(Currencies cost) => AudioManager.PlayClip(Clip.CoinsCashSpent);
}
