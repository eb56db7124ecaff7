using Harborside.Game.Analytics;
using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

/// <summary>What belongs to this installation and never travels with the game to another device.</summary>
public sealed class Device : IStorable
{
    private readonly StorageDictionary _storage;
    private readonly QVBGameVersion _firstInstallVersion;

    public Device(StorageDictionary storage)
    {
        _storage = storage;
        _firstInstallVersion = QVBGameVersion.Load(storage, "FirstInstallVersion");
        User = new User(storage.GetStorageDict("Device"), Secrets);
        Settings = new Settings(storage.GetStorageDict("Settings"));
        LocalAbTestManager = new LocalAbTestManager(storage.GetStorageDict("LocalAbTestManager"));
    }

    public SecretStore Secrets { get; } = new();

    public User User { get; }

    public Settings Settings { get; }

    public LocalAbTestManager LocalAbTestManager { get; }

    public StorageDictionary Serialize()
    {
        _storage.Set("Device", User);
        _storage.Set("Settings", Settings);
        _storage.Set("LocalAbTestManager", LocalAbTestManager);
        _storage.Set("FirstInstallVersion", _firstInstallVersion);
        return _storage;
    }
}
