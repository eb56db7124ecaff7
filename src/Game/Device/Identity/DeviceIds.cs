using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Device;

/// <summary>Reports the ID of the installation and the machine to analytics: once, and again after a change.</summary>
public sealed class DeviceIds : IStorable
{
    private const string LastSentUUIDKey = "LastSentUUID";
    private const string LastSentDeviceInfoKey = "LastSentDeviceInfo";

    private readonly StorageDictionary _storage;
    private readonly string _installId;
    private readonly DeviceInfo _info = DeviceInfo.Current;
    private readonly bool _isAnalyticsAvailable = LichenAnalytics.IsAvailable;

    public DeviceIds(StorageDictionary storage, string installId)
    {
        (_storage, _installId) = (storage, installId);
        if (storage.Get(LastSentUUIDKey, "") != installId)
            Analytics.UUID(installId);
        if (storage.GetModelOrDefault(LastSentDeviceInfoKey, node => new DeviceInfo(node)) != _info)
            Analytics.DeviceInfo(_info);
    }

    public StorageDictionary Serialize()
    {
        if (!_isAnalyticsAvailable)
            return _storage;
        _storage.Set(LastSentUUIDKey, _installId);
        _storage.Set(LastSentDeviceInfoKey, _info);
        return _storage;
    }
}
