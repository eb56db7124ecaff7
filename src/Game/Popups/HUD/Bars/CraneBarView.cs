using Harborside.Game.Economy;
using Harborside.Game.Shop;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>
/// How many of the player's cranes are free. New ones count when they have flown here. While some are only lent, the number is blue,
/// and a tap tells for how long.
/// </summary>
public sealed class CraneBarView : Component
{
    private static readonly TextStyleSettings TemporaryCraneColorStyle = TextStyleSettings.Outlined(Colour.Hex(0x8EDCFF), Tints.Outline);
    private static readonly TextStyleSettings RegularCraneColorStyle = TextStyleSettings.Outlined(Colour.White, Tints.Outline);

    private CraneManager? _craneManager;
    private decimal _currentValue;
    private decimal _endValue;

    public required QVBText CraneCountText { get; init; }

    public required CurrencyAnimationTarget CurrencyAnimationTarget { get; init; }

    public required NumberTweener NumberTweener { get; init; }

    public required TemporaryCraneTooltipView Tooltip { get; init; }

    public required Button Button { get; init; }

    public required HUDCraneOffer CraneOffer { get; init; }

    public static CraneBarView Create(float width)
    {
        var (counter, offer) = (Build.Counter("crane", width, getsMore: false), HUDCraneOffer.Create());
        return counter.With(offer, 0.5f, 1, down: 36).Object.Add(new CraneBarView
        {
            CraneCountText = counter.Words!,
            CurrencyAnimationTarget = CurrencyAnimationTarget.Create(counter, counter.Picture!),
            NumberTweener = counter.Object.Add(new NumberTweener()),
            Tooltip = TemporaryCraneTooltipView.Create(counter),
            Button = counter.Object.Add(new Button()),
            CraneOffer = offer,
        });
    }

    public void Initialize(CraneManager craneManager, CraneOfferManager craneOfferManager)
    {
        CraneOffer.Initialize(craneOfferManager);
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
        var free = Math.Max(0, (int)value - _craneManager!.OccupiedCraneCount);
        var hasTemporary = _craneManager.TemporaryCranesCount > 0;
        Button.IsInteractable = hasTemporary;
        CraneCountText.ApplyStyle(hasTemporary ? TemporaryCraneColorStyle : RegularCraneColorStyle);
        CraneCountText.LocalizedString = Localization.Format(
            "{0}/{1}", Localization.Integer(free), Localization.Integer((int)value));
    }
}
