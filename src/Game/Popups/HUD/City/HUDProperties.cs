using Harborside.Game.Persistence;

namespace Harborside.Game.Popups;

[BalancePropertyClass("hud", IsBaseKey = true)]
public sealed class HUDProperties(IPropertyDictionary group) : IPropertyGroup<HUDProperties>
{
    /// <summary>The pause between the end of a warning and the next one.</summary>
    [BalanceProperty("cityStatsWarningCooldownMinutes")]
    public double CityStatsWarningCooldownMinutes { get; } = group.GetProperty<double>("cityStatsWarningCooldownMinutes");

    /// <summary>Whether the bars of the town are narrow, and show their values only after a click.</summary>
    [BalanceProperty("hudBarsCompactView")]
    public bool HudBarsCompactView { get; } = group.GetProperty<bool>("hudBarsCompactView");

    /// <summary>Whether a click on a bar of the town shows an explanation.</summary>
    [BalanceProperty("hudBarsEnableTooltips")]
    public bool HudBarsEnableTooltips { get; } = group.GetProperty<bool>("hudBarsEnableTooltips");

    public static HUDProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("hud"));
}
