using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>One total of the city. Each tap tells something else about it: what is wrong, how much it is, what it is about.</summary>
public sealed class HUDProgressBar : Component
{
    private const float CompactWidth = 150;

    private readonly string _nameKey;
    private readonly IReadOnlyList<WarningState> _warnings;
    private readonly NumberTweener _numberTweener;
    private readonly List<Tooltip> _enabledTooltips = [];
    private readonly PopupManager _popupManager;
    private readonly Func<CityAdvice> _getAdvice;
    private Tooltip? _activeTooltip;

    /// <param name="getAdvice">What helps against a warning that shows.</param>
    /// <param name="nameKey">The key of its name; its description has the same with "_description".</param>
    /// <param name="warnings">Those that have to do with it.</param>
    public HUDProgressBar(
        Core.Game game, Func<CityAdvice> getAdvice, string icon, Tone tone, string nameKey, IReadOnlyList<WarningState> warnings)
    {
        (_popupManager, _getAdvice) = (game.PopupManager, getAdvice);
        (_nameKey, _warnings, Gauge) = (nameKey, warnings, Build.Stat(icon, tone));
        Description = Localization.Key($"{nameKey}_description");
        TooltipView = new HUDTooltip(Gauge);
        TooltipView.ShopButton.Clicked += OnShopButtonClicked;
        Button = FocusRing.Around(Gauge.Object.Add(new Button()));
        Button.Clicked += OnOpenNextTooltipClicked;
        _numberTweener = Gauge.Object.Add(new NumberTweener());
        var properties = game.Properties.Get<HUDProperties>();
        if (properties.HudBarsCompactView)
        {
            _enabledTooltips.Add(Tooltip.Value);
            Gauge.Wide(CompactWidth);
        }
        if (properties.HudBarsEnableTooltips)
            _enabledTooltips.Add(Tooltip.Description);
        Gauge.Words.Object.IsActive = !properties.HudBarsCompactView;
        HoverTooltip.On(Gauge, () => new UIText(HasWarning ? getAdvice().Description : Description));
        Gauge.Object.Add(this);
    }

    private enum Tooltip
    {
        Warning,
        Value,
        Description,
    }

    public Gauge Gauge { get; }

    public HUDTooltip TooltipView { get; }

    public Button Button { get; }

    /// <summary>What it is about.</summary>
    public ILocalizedString Description { get; set; }

    private bool HasWarning => Gauge.Warning!.Object.IsActive;

    public void UpdateProgress(float progress, ILocalizedString label, bool instant)
    {
        Gauge.Words.LocalizedString = label;
        if (instant)
            Gauge.Fill.Amount = progress;
        else
            _numberTweener.StartTweening((decimal)Gauge.Fill.Amount, (decimal)progress, value => Gauge.Fill.Amount = (float)value);
    }

    public void UpdateWarningState(WarningState warningState)
    {
        var concernsIt = _warnings.Contains(warningState);
        Gauge.Warning!.Object.IsActive = concernsIt;
        _enabledTooltips.Remove(Tooltip.Warning);
        if (concernsIt)
            _enabledTooltips.Insert(0, Tooltip.Warning);
    }

    // While something is being placed the shop would open only afterwards, when nobody asks for it any more.
    private void OnShopButtonClicked()
    {
        TooltipView.Hint.Hide();
        if (!_popupManager.IsShowingPopup)
            _getAdvice().Follow();
    }

    // After the last one comes nothing, then the first again.
    private void OnOpenNextTooltipClicked()
    {
        var next = TooltipView.Hint.IsVisible && _activeTooltip is { } active ? _enabledTooltips.IndexOf(active) + 1 : 0;
        _activeTooltip = next < _enabledTooltips.Count ? _enabledTooltips[next] : null;
        switch (_activeTooltip)
        {
            case Tooltip.Warning:
                var (icon, title, description, _) = _getAdvice();
                TooltipView.Show(Resources.Pictures[$"icon-{icon}"], title, description, hasShopButton: !_popupManager.IsShowingPopup);
                break;
            case Tooltip.Value:
                TooltipView.Show(Gauge.Picture.Sprite, Localization.Key(_nameKey), Gauge.Words.LocalizedString!, hasShopButton: false);
                break;
            case Tooltip.Description:
                TooltipView.Show(Gauge.Picture.Sprite, Localization.Key(_nameKey), Description, hasShopButton: false);
                break;
            default:
                TooltipView.Hint.Hide();
                break;
        }
    }
}
