using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>
/// Shows the balance of one currency, without gains whose pictures are still flying. It counts down at once when the player pays, and counts
/// up when the pictures arrive.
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
        : this(balance, type, Build.Counter("", width, getsMore))
    {
    }

    public CurrencyBarView(Balance balance, CurrencyType type, IconLabel counter)
    {
        CurrencyPicture.On(counter, type);
        _balance = balance;
        CurrencyType = type;
        CurrencyLabel = counter.Words!;
        _plus = counter.Plus;
        _numberTweener = counter.Object.Add(new NumberTweener());
        CurrencyAnimationTarget = CurrencyAnimationTarget.Create(counter, counter.Picture!);
        PlusButton = FocusRing.Around(counter.Object.Add(new Button { IsInteractable = _plus != null }));
        PlusButton.Clicked += () => AudioManager.PlayClip(Clip.ButtonClick);
        counter.Object.Add(this);
    }

    public CurrencyType CurrencyType { get; }

    public QVBText CurrencyLabel { get; }

    public CurrencyAnimationTarget CurrencyAnimationTarget { get; }

    /// <summary>The whole counter, which offers more of the currency when clicked.</summary>
    public Button PlusButton { get; }

    private decimal Amount => _balance.GetValue(CurrencyType) - CurrencyAnimationSpawner.GetFlyingAmount(CurrencyType);

    /// <summary>Makes the plus sign a region of the HUD. While it is hidden, a click on the counter doesn't open the shop.</summary>
    public void MakePlusRegion()
    {
        if (_plus == null)
            return;
        var region = HUDRegion.Create(HUDRegionType.HUDIAPButtons, _plus, away: Vector2.Zero).Object.Get<HUDRegion>()!;
        region.HudRegionUpdated += (_, isShowing) => PlusButton.IsInteractable = isShowing;
    }

    protected override void OnEnabled()
    {
        _numberTweener.StopTweening();
        _endValue = Amount;
        Show(_endValue);
    }

    protected override void OnUpdate()
    {
        if (_endValue == Amount)
            return;
        _endValue = Amount;
        _numberTweener.StartTweening(_currentValue, _endValue, Show);
    }

    private void Show(decimal value)
    {
        _currentValue = value;
        CurrencyLabel.LocalizedString = Localization.Integer(Math.Max(0, value.ToLongSafe()));
    }
}
