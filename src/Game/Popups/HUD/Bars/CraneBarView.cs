using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>
/// Shows how many cranes are free, out of the permanent ones. New cranes count when their flying picture has arrived. While there are
/// temporary cranes, the number is blue and has a clock, and a click shows how long they stay.
/// </summary>
public sealed class CraneBarView : Component
{
    private static readonly Colour TemporaryCraneColour = Colour.Hex(0x8EDCFF);

    private readonly CraneManager _craneManager;
    private readonly NumberTweener _numberTweener;
    private readonly Button _button;
    private readonly Image _temporaryCraneIcon = Build.Icon("clock", 36);
    private decimal _currentValue;
    private decimal _endValue;

    public CraneBarView(CraneManager craneManager, float width)
    {
        _craneManager = craneManager;
        var counter = Build.Counter("crane", width, getsMore: false);
        var picture = counter.Picture!.With(_temporaryCraneIcon, 0.17f, 0.76f);
        CraneCountText = counter.Words!;
        CraneCountText.Format = CraneCountText.Format with { HasMarkup = true };
        _numberTweener = counter.Object.Add(new NumberTweener());
        CurrencyAnimationTarget = CurrencyAnimationTarget.Create(counter, picture);
        var tooltip = new TemporaryCraneTooltipView(counter);
        _button = FocusRing.Around(counter.Object.Add(new Button { IsSwitch = true }));
        _button.Clicked += () => tooltip.Toggle(craneManager.TemporaryCranes);
        Listen(OnBuildCountChanged, on => craneManager.BuildCountChangedEvent += on, on => craneManager.BuildCountChangedEvent -= on);
        counter.Object.Add(this);
    }

    public QVBText CraneCountText { get; }

    public CurrencyAnimationTarget CurrencyAnimationTarget { get; }

    private decimal Amount => _craneManager.TotalCraneCount - CurrencyAnimationSpawner.GetFlyingAmount(CurrencyType.Crane);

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

    // Losses are shown at once, and new cranes when their pictures arrive.
    private void OnBuildCountChanged() => Show(Math.Min(_currentValue, _craneManager.TotalCraneCount));

    private void Show(decimal value)
    {
        _currentValue = value;
        SetValues(Math.Max(0, (int)value - _craneManager.OccupiedCraneCount), _craneManager.PermanentCranes);
    }

    private void SetValues(int current, int max)
    {
        var hasTemporary = _craneManager.TemporaryCranesCount > 0;
        _button.IsInteractable = _temporaryCraneIcon.Object.IsActive = hasTemporary;
        var free = Localization.Integer(current);
        CraneCountText.LocalizedString = Localization.Format(
            "{0}/{1}", hasTemporary ? Localization.Colored(free, TemporaryCraneColour) : free, Localization.Integer(max));
    }
}
