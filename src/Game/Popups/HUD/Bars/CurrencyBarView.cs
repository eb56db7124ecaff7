using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>
/// Shows the balance of one currency. It counts down at once when the player pays, and counts up when the pictures of a gain arrive.
/// </summary>
public sealed class CurrencyBarView : Component
{
    private readonly Balance _balance;
    private readonly NumberTweener _numberTweener;
    private readonly Component? _plus;
    private decimal _currentValue;
    private decimal _endValue;

    /// <param name="getsMore">Whether a click offers more of the currency.</param>
    public CurrencyBarView(Balance balance, CurrencyType type, float width, bool getsMore = true)
    {
        var counter = CurrencyPicture.On(Build.Counter("", width, getsMore), type);
        (_balance, CurrencyType, CurrencyLabel, _plus) = (balance, type, counter.Words!, counter.Plus);
        _numberTweener = counter.Object.Add(new NumberTweener());
        CurrencyAnimationTarget = CurrencyAnimationTarget.Create(counter, counter.Picture!);
        CurrencyAnimationTarget.FlyingCurrencyFinishedPlayingEvent += data => Count(data.Value);
        PlusButton = FocusRing.Around(counter.Object.Add(new Button { IsInteractable = getsMore }));
        PlusButton.Clicked += () => AudioManager.PlayClip(Clip.ButtonClick);
        Listen(OnBalanceChanged, on => balance.BalanceChangedEvent += on, on => balance.BalanceChangedEvent -= on);
        ShowBalance();
        counter.Object.Add(this);
    }

    public CurrencyType CurrencyType { get; }

    public QVBText CurrencyLabel { get; }

    public CurrencyAnimationTarget CurrencyAnimationTarget { get; }

    /// <summary>The whole counter, which offers more of the currency when clicked.</summary>
    public Button PlusButton { get; }

    /// <summary>Makes the plus sign a region of the HUD. While it is hidden, a click on the counter doesn't open the shop.</summary>
    public void MakePlusRegion()
    {
        if (_plus == null)
            return;
        var region = HUDRegion.Create(HUDRegionType.HUDIAPButtons, _plus, away: Vector2.Zero).Object.Get<HUDRegion>()!;
        region.HudRegionUpdated += (_, isShowing) => PlusButton.IsInteractable = isShowing;
    }

    /// <summary>Shows the present balance at once, including gains whose pictures are still flying.</summary>
    public void ShowBalance()
    {
        _numberTweener.StopTweening();
        _endValue = _balance.GetValue(CurrencyType);
        Show(_endValue);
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

        // If the bar is newer than the gain, it already includes the amount that arrives.
        _endValue = Math.Min(_endValue + change, _balance.GetValue(CurrencyType));
        _numberTweener.StartTweening(_currentValue, _endValue, Show);
    }

    private void Show(decimal value)
    {
        _currentValue = value;
        CurrencyLabel.LocalizedString = Localization.Integer(Math.Max(0, value.ToLongSafe()));
    }
}
