using System.Security.Cryptography;
using System.Text;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Device;

/// <summary>The data of this installation, which isn't part of the cloud save.</summary>
public sealed class Device : IStorable
{
    private const string LowMemoryKey = "NumberOfLowMemoryWarnings";

    private readonly StorageDictionary _storage;
    private readonly QVBGameVersion _firstInstallVersion;
    private readonly DeviceIds _deviceIds;
    private bool _isMemoryShort;

    public Device(StorageDictionary storage)
    {
        _storage = storage;
        NumberOfLowMemoryWarnings = storage.Get(LowMemoryKey, 0);
        _firstInstallVersion = storage.GetVersion("FirstInstallVersion");
        User = new User(storage.GetStorageDict("Device"), Secrets);
        Settings = new Settings(storage.GetStorageDict("Settings"));
        UserProperties.SetInstallId(User.InstallId);
        ExceptionReporter.SetInstallId(User.InstallId);
        Application.Current.GetSingleton<LogHandler>().Secrets = Secrets;
        UserProperties.SetNotificationsEnabled(Settings.NotificationsEnabled);
        LocalAbTestManager = new LocalAbTestManager(storage.GetStorageDict("LocalAbTestManager"));
        _deviceIds = new DeviceIds(storage.GetStorageDict("DeviceIds"), User.InstallId);
    }

    /// <summary>
    /// Identifies this copy of the game to the server, which distinguishes the computers on which a player has a town. The ID depends on
    /// the computer and the data folder, so a copy of all files has another one, although it keeps the <see cref="User.InstallId"/>.
    /// </summary>
    public string Id => GetId(Machine.Id, Application.Current.DataFolder);

    public SecretStore Secrets { get; } = new();

    public User User { get; }

    public Settings Settings { get; }

    public LocalAbTestManager LocalAbTestManager { get; }

    /// <summary>How often memory has become short while the game was running.</summary>
    public int NumberOfLowMemoryWarnings { get; private set; }

    internal string GetId(string machine, string folder) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{User.InstallId}\n{machine}\n{Path.GetFullPath(folder)}")).AsSpan(0, 16));

    /// <summary>Called with each save, because desktop systems don't warn programs when memory becomes short.</summary>
    internal void CheckMemory(bool isShort)
    {
        if (isShort && !_isMemoryShort)
            NumberOfLowMemoryWarnings++;
        _isMemoryShort = isShort;
    }

    public StorageDictionary Serialize()
    {
        CheckMemory(Machine.IsMemoryShort);
        _storage.Set(LowMemoryKey, NumberOfLowMemoryWarnings);
        _storage.Set("Device", User);
        _storage.Set("Settings", Settings);
        _storage.Set("LocalAbTestManager", LocalAbTestManager);
        _storage.Set("FirstInstallVersion", _firstInstallVersion);
        _storage.Set("DeviceIds", _deviceIds);
        return _storage;
    }
}
