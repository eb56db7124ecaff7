using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Shows one of the totals of the town. Each click shows another tooltip: the warning, the value, or an explanation.</summary>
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

    // The suggestion in the tooltip. The warning can change while the tooltip is open.
    private CityAdvice? _shownAdvice;

    /// <param name="getAdvice">Returns the suggestion for the present warning.</param>
    /// <param name="nameKey">The text key of the bar's name. The key of its description has "_description" added.</param>
    /// <param name="warnings">The warnings that concern this total.</param>
    public HUDProgressBar(
        Game game, Func<CityAdvice> getAdvice, string icon, Tone tone, string nameKey, IReadOnlyList<WarningState> warnings)
    {
        _popupManager = game.PopupManager;
        _getAdvice = getAdvice;
        _nameKey = nameKey;
        _warnings = warnings;
        Gauge = Build.Stat(icon, tone);
        Description = Localization.Key($"{nameKey}_description");
        TooltipView = new HUDTooltip(Gauge);
        TooltipView.ShopButton.Clicked += OnShopButtonClicked;
        Button = FocusRing.Around(Gauge.Object.Add(new Button { IsSwitch = true }));
        Button.Clicked += OnOpenNextTooltipClicked;
        _numberTweener = Gauge.Object.Add(new NumberTweener());
        var properties = game.Properties.HUDProperties;
        if (properties.HudBarsCompactView)
        {
            _enabledTooltips.Add(Tooltip.Value);
            Gauge.Wide(CompactWidth);
        }
        if (properties.HudBarsEnableTooltips)
        {
            _enabledTooltips.Add(Tooltip.Description);
            HoverTooltip.On(Gauge, () => new UIText(HasWarning ? getAdvice().Description : Description));
        }
        Gauge.Words.Object.IsActive = !properties.HudBarsCompactView;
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

    /// <summary>Explains the total.</summary>
    public ILocalizedString Description { get; set; }

    private bool HasWarning => Gauge.Warning!.Object.IsActive;

    public void UpdateProgress(float progress, ILocalizedString label, bool instant) => UpdateProgress(progress, progress, label, instant);

    /// <param name="progressTwo">The fainter fill behind the other one, which never moves gradually.</param>
    public void UpdateProgress(float progressOne, float progressTwo, ILocalizedString label, bool instant)
    {
        Gauge.Words.LocalizedString = label;
        if (_activeTooltip is Tooltip.Value)
            TooltipView.Description.LocalizedString = label;
        Gauge.BackgroundFill.Amount = progressTwo;
        if (instant)
            Gauge.Fill.Amount = progressOne;
        else
            _numberTweener.StartTweening((decimal)Gauge.Fill.Amount, (decimal)progressOne, value => Gauge.Fill.Amount = (float)value);
    }

    public void CloseTooltip(bool instant)
    {
        if (instant)
            TooltipView.Hint.HideInstant();
        else
            TooltipView.Hint.Hide();
    }

    public void UpdateWarningState(WarningState warningState)
    {
        var isAffected = _warnings.Contains(warningState);
        Gauge.Warning!.Object.IsActive = isAffected;
        _enabledTooltips.Remove(Tooltip.Warning);
        if (isAffected)
            _enabledTooltips.Insert(0, Tooltip.Warning);
    }

    // The shop would wait until the open popup has closed, for example after placing a building. By then the player doesn't expect it any
    // more.
    private void OnShopButtonClicked()
    {
        CloseTooltip(instant: false);
        if (!_popupManager.IsShowingPopup)
            _shownAdvice?.Follow();
    }

    // After the last tooltip, a click closes it. The next click shows the first one again.
    private void OnOpenNextTooltipClicked()
    {
        var next = TooltipView.Hint.IsVisible && _activeTooltip is { } active ? _enabledTooltips.IndexOf(active) + 1 : 0;
        _activeTooltip = next < _enabledTooltips.Count ? _enabledTooltips[next] : null;
        switch (_activeTooltip)
        {
            case Tooltip.Warning:
                _shownAdvice = _getAdvice();
                var (icon, title, description, _) = _shownAdvice;
                TooltipView.Show(Resources.Pictures[$"icon-{icon}"], title, description, hasShopButton: !_popupManager.IsShowingPopup);
                break;
            case Tooltip.Value:
                TooltipView.Show(Gauge.Picture.Sprite, Localization.Key(_nameKey), Gauge.Words.LocalizedString!, hasShopButton: false);
                break;
            case Tooltip.Description:
                TooltipView.Show(Gauge.Picture.Sprite, Localization.Key(_nameKey), Description, hasShopButton: false);
                break;
            default:
                CloseTooltip(instant: false);
                break;
        }
    }
}
