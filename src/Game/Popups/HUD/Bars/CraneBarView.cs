using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>
/// How many cranes are free, of all that the player has. New ones count when they have flown here. While some are only lent, the number
/// is blue, and a tap tells for how long.
/// </summary>
public sealed class CraneBarView : Component
{
    private const string OnlyPermanentCranes = "{0}/{1}", SomeTemporaryCranes = "<color=#8EDCFF>{0}</color>/{1}";

    private CraneManager? _craneManager;
    private decimal _currentValue;
    private decimal _endValue;

    public required QVBText CraneCountText { get; init; }

    public required CurrencyAnimationTarget CurrencyAnimationTarget { get; init; }

    public required NumberTweener NumberTweener { get; init; }

    public required TemporaryCraneTooltipView Tooltip { get; init; }

    public required Button Button { get; init; }

    public static CraneBarView Create(float width)
    {
        var counter = Build.Counter("crane", width, getsMore: false);
        counter.Words!.Format = counter.Words.Format with { HasMarkup = true };
        return counter.Object.Add(new CraneBarView
        {
            CraneCountText = counter.Words!,
            CurrencyAnimationTarget = CurrencyAnimationTarget.Create(counter, counter.Picture!),
            NumberTweener = counter.Object.Add(new NumberTweener()),
            Tooltip = TemporaryCraneTooltipView.Create(counter),
            Button = FocusRing.Around(counter.Object.Add(new Button())),
        });
    }

    public void Initialize(CraneManager craneManager)
    {
        _craneManager = craneManager;
        _endValue = craneManager.TotalCraneCount;
        Show(_endValue);
        craneManager.BuildCountChangedEvent += OnBuildCountChanged;
        CurrencyAnimationTarget.FlyingCurrencyFinishedPlayingEvent += OnCraneLanded;
        Button.Clicked += () => Tooltip.Toggle(craneManager.TemporaryCranes);
    }

    protected override void OnDestroyed()
    {
        if (_craneManager != null)
            _craneManager.BuildCountChangedEvent -= OnBuildCountChanged;
    }

    // What is taken or lost shows at once, what is new only when it lands.
    private void OnBuildCountChanged()
    {
        _endValue = Math.Min(_currentValue, _craneManager!.TotalCraneCount);
        Show(_endValue);
    }

    private void OnCraneLanded(FlyingObjectData data)
    {
        _endValue = Math.Min(_endValue + data.Value, _craneManager!.TotalCraneCount);
        NumberTweener.StartTweening(_currentValue, _endValue, Show);
    }

    private void Show(decimal value)
    {
        _currentValue = value;
        var cranes = (int)value;
        var hasTemporary = _craneManager!.TemporaryCranesCount > 0;
        Button.IsInteractable = hasTemporary;
        CraneCountText.LocalizedString = Localization.Format(
            hasTemporary ? SomeTemporaryCranes : OnlyPermanentCranes,
            Localization.Integer(Math.Max(0, cranes - _craneManager.OccupiedCraneCount)),
            Localization.Integer(cranes));
    }
}
