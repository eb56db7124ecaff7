using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

[BalancePropertyClass("performanceMonitor", IsBaseKey = true)]
public sealed class PerformanceMonitorProperties(IPropertyDictionary group) : IPropertyGroup<PerformanceMonitorProperties>
{
    /// <summary>If the average frame rate is lower, a feature is disabled.</summary>
    [BalanceProperty("minimumAcceptableFrameRate")]
    public float MinimumAcceptableFrameRate { get; } = group.GetProperty<float>("minimumAcceptableFrameRate");

    /// <summary>The number of seconds over which the frame rate is averaged.</summary>
    [BalanceProperty("rollingAverageFrameRateSeconds")]
    public int RollingAverageFrameRateSeconds { get; } = group.GetProperty<int>("rollingAverageFrameRateSeconds");

    /// <summary>The minimum time for which a feature stays disabled, in seconds of game time.</summary>
    [BalanceProperty("featureDisabledCooldownSeconds")]
    public double FeatureDisabledCooldownSeconds { get; } = group.GetProperty<double>("featureDisabledCooldownSeconds");

    public static PerformanceMonitorProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("performanceMonitor"));
}
