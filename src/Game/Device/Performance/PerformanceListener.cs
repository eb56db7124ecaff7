using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

/// <summary>A feature that is disabled if the machine is too slow for it.</summary>
public sealed class PerformanceListener(StorageDictionary storage) : IStorable
{
    private const string IsFeatureActiveKey = "IsFeatureActive";
    private const string CooldownKey = "Cooldown";

    private double _cooldownEnd = storage.Get(CooldownKey, 0.0);

    /// <summary>Raised with whether the feature is enabled now.</summary>
    public event Action<bool>? FeatureToggledEvent;

    public bool IsFeatureActive { get; private set; } = storage.Get(IsFeatureActiveKey, true);

    public bool IsOnCooldown(double gameTime) => gameTime < _cooldownEnd;

    public void DisableFeature(double untilGameTime) => Set(isActive: false, untilGameTime);

    public void EnableFeature() => Set(isActive: true, cooldownEnd: 0);

    public StorageDictionary Serialize()
    {
        storage.Set(IsFeatureActiveKey, IsFeatureActive);
        storage.Set(CooldownKey, _cooldownEnd);
        return storage;
    }

    private void Set(bool isActive, double cooldownEnd)
    {
        (IsFeatureActive, _cooldownEnd) = (isActive, cooldownEnd);
        FeatureToggledEvent?.Invoke(isActive);
    }
}
