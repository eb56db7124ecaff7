using Harborside.Game.Analytics;
using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

/// <summary>What belongs to this installation and never travels with the game to another device.</summary>
public sealed class Device(StorageDictionary storage) : IStorable
{
    private readonly QVBGameVersion _firstInstallVersion = QVBGameVersion.Load(storage, "FirstInstallVersion");

    public User User { get; } = new(storage.GetStorageDict("Device"));

    public Settings Settings { get; } = new(storage.GetStorageDict("Settings"));

    public LocalAbTestManager LocalAbTestManager { get; } = new(storage.GetStorageDict("LocalAbTestManager"));

    public StorageDictionary Serialize()
    {
        storage.Set("Device", User);
        storage.Set("Settings", Settings);
        storage.Set("LocalAbTestManager", LocalAbTestManager);
        storage.Set("FirstInstallVersion", _firstInstallVersion);
        return storage;
    }
}
