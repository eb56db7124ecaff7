using Harborside.Game.Persistence;

namespace Harborside.Game.Popups;

[BalancePropertyClass("hud", IsBaseKey = true)]
public sealed class HUDProperties(IPropertyDictionary group) : IPropertyGroup<HUDProperties>
{
    /// <summary>How long the city is content after a warning has gone.</summary>
    public double CityStatsWarningCooldownMinutes { get; } = group.GetProperty<double>("cityStatsWarningCooldownMinutes");

    /// <summary>Whether the bars of the city are narrow, and tell their figures only when they are tapped.</summary>
    public bool HudBarsCompactView { get; } = group.GetProperty<bool>("hudBarsCompactView");

    /// <summary>Whether a tap on a bar of the city tells what it is about.</summary>
    public bool HudBarsEnableTooltips { get; } = group.GetProperty<bool>("hudBarsEnableTooltips");

    public static HUDProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("hud"));
}
