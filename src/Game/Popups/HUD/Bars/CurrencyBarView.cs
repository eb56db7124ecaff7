using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>What the player has of one currency. Prices count down at once, gains count up when their pictures land.</summary>
public sealed class CurrencyBarView : Component
{
    private Balance? _balance;
    private decimal _currentValue;
    private decimal _endValue;

    public required CurrencyType CurrencyType { get; init; }

    public required QVBText CurrencyLabel { get; init; }

    public required CurrencyAnimationTarget CurrencyAnimationTarget { get; init; }

    public required NumberTweener NumberTweener { get; init; }

    /// <summary>For those who want more.</summary>
    public required Button PlusButton { get; init; }

    /// <param name="getsMore">Whether there is a way to get more of it.</param>
    public static CurrencyBarView Create(CurrencyType type, string icon, float width, bool getsMore = true)
    {
        var counter = Build.Counter(icon, width, getsMore);
        return counter.Object.Add(new CurrencyBarView
        {
            CurrencyType = type,
            CurrencyLabel = counter.Words!,
            CurrencyAnimationTarget = CurrencyAnimationTarget.Create(counter, counter.Picture!),
            NumberTweener = counter.Object.Add(new NumberTweener()),
            PlusButton = FocusRing.Around(counter.Object.Add(new Button { IsInteractable = getsMore })),
        });
    }

    public void Initialize(Balance balance)
    {
        _balance = balance;
        ShowBalance();
        PlusButton.Clicked += () => AudioManager.PlayClip(Clip.ButtonClick);
        balance.BalanceChangedEvent += OnBalanceChanged;
        CurrencyAnimationTarget.FlyingCurrencyFinishedPlayingEvent += data => Count(data.Value);
    }

    /// <summary>At once, whatever is still on its way.</summary>
    public void ShowBalance()
    {
        NumberTweener.StopTweening();
        _endValue = _balance!.GetValue(CurrencyType);
        Show(_endValue);
    }

    protected override void OnDestroyed()
    {
        if (_balance != null)
            _balance.BalanceChangedEvent -= OnBalanceChanged;
    }

    private void OnBalanceChanged(Currencies before, Currencies now, FlyingCurrenciesData flying)
    {
        var change = now.GetValue(CurrencyType) - before.GetValue(CurrencyType);
        if (change < 0 || flying.AmountOfFlyingCurrencies == 0)
            Count(change);
    }

    private void Count(long change)
    {
        if (change == 0)
            return;

        // What lands may have been booked before this bar was there.
        _endValue = Math.Min(_endValue + change, _balance!.GetValue(CurrencyType));
        NumberTweener.StartTweening(_currentValue, _endValue, Show);
    }

    private void Show(decimal value)
    {
        _currentValue = value;
        CurrencyLabel.LocalizedString = Localization.Integer(Math.Max(0, value.ToLongSafe()));
    }
}
