using Harborside.Game.Economy;
using Harborside.Game.Popups;

namespace Harborside.Game.UI;

/// <summary>What the player has of one currency, always up to date.</summary>
public sealed class BalanceCurrencyView : Component
{
    private Balance? _balance;

    public required CurrencyView CurrencyView { get; init; }

    public required CurrencyType CurrencyType { get; init; }

    /// <summary>A counter for the HUD, and for windows in which something is sold.</summary>
    public static BalanceCurrencyView Create(CurrencyType type, string icon, float width)
    {
        var counter = Build.Counter(icon, width, getsMore: false);
        var amount = counter.Object.Add(new AnimatedCurrencyAmountView
        {
            AmountText = counter.Words!,
            NumberTweener = counter.Object.Add(new NumberTweener()),
            TweenToInitialValue = true,
        });
        return counter.Object.Add(new BalanceCurrencyView
        {
            CurrencyType = type,
            CurrencyView = counter.Object.Add(new CurrencyView { CurrencyComponents = [amount] }),
        });
    }

    public void Initialize(Balance balance)
    {
        Deinitialize();
        _balance = balance;
        balance.BalanceChangedEvent += OnBalanceChanged;
        CurrencyView.Initialize(balance.GetCurrency(CurrencyType));
    }

    public void Deinitialize()
    {
        if (_balance != null)
            _balance.BalanceChangedEvent -= OnBalanceChanged;
        _balance = null;
    }

    protected override void OnDestroyed() => Deinitialize();

    private void OnBalanceChanged(Currencies before, Currencies now, FlyingCurrenciesData flying) =>
        CurrencyView.GetCurrencyComponent<CurrencyAmountView>()?.SetAmount(now.GetValue(CurrencyType));
}
