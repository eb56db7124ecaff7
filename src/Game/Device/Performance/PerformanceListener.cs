using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

/// <summary>A feature that is given up where the machine is too slow for it.</summary>
public sealed class PerformanceListener(StorageDictionary storage) : IStorable
{
    /// <summary>Tells whether the feature is on from now on.</summary>
    public event Action<bool>? FeatureToggledEvent
    {
        add { }
        remove { }
    }

    public bool IsFeatureActive => true;

    public StorageDictionary Serialize() => storage;
}
