using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

public sealed class PerformanceMonitorProperties(IPropertyDictionary group) : IPropertyGroup<PerformanceMonitorProperties>
{
    /// <summary>Below it a feature is given up.</summary>
    public float MinimumAcceptableFrameRate { get; } = group.GetProperty<float>("minimumAcceptableFrameRate");

    /// <summary>How long it must be so.</summary>
    public int RollingAverageFrameRateSeconds { get; } = group.GetProperty<int>("rollingAverageFrameRateSeconds");

    /// <summary>In game time, until the feature may come back.</summary>
    public double FeatureDisabledCooldownSeconds { get; } = group.GetProperty<double>("featureDisabledCooldownSeconds");

    public static PerformanceMonitorProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("performanceMonitor"));
}
