using System.Globalization;
using System.Runtime.CompilerServices;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.UsageAnalytics;

/// <summary>
/// Sends analytics events to the developers, if the settings contain a server and the player has agreed. It starts before everything else,
/// so that no start of the game is missed, and continues when a game is replaced by another one.
/// </summary>
public sealed class LichenAnalytics : IStorageController
{
    private const string IdKey = "LichenId";
    private const string PropertiesKey = "Properties";
    private const string UserPropertiesKey = "UserProperties";
    private const string EventQueueKey = "EventQueue";
    private const string SpecialEventLoggerKey = "SpecialEventLogger";

    private readonly Application _application = Application.Current;
    private readonly SaveFile _file;
    private readonly string _id;
    private readonly PropertySets _sets;
    private readonly EventQueueHandlerProperties _properties;
    private readonly EventQueue _queue;
    private readonly SpecialEventLogger _specialEvents;
    private readonly Persistence.AutoSaver _autoSaver;

    private LichenAnalytics(string server)
    {
        var path = Path.Combine(ChosenServer.Current.DataFolder, "LichenAnalytics", "LichenAnalytics.dat");
        if (SaveFile.TryLoad(path, out _file) != SaveError.None)
            _file = SaveFile.New(path);
        _id = _file.Root.Get(IdKey, $"{Guid.NewGuid()}");
        _sets = new PropertySets(_file.Root.GetStorageDict(UserPropertiesKey));
        SetDefaultUserProperties();
        _properties = new EventQueueHandlerProperties(_file.Root.GetStorageDict(PropertiesKey), server);
        _queue = new EventQueue(_file.Root.GetStorageDict(EventQueueKey), server, _properties);
        Analytics.EventLogged += OnEventLogged;
        _specialEvents = new SpecialEventLogger(_file.Root.GetStorageDict(SpecialEventLoggerKey));
        _specialEvents.TrySendFirstOpen();
        TrySendConsent(ConsentAPI.Current.Data);
        _autoSaver = new Persistence.AutoSaver(this, intervalSeconds: 60);
    }

    /// <summary>The player's answer; null if the question hasn't been answered yet.</summary>
    public static bool? HasConsent => ConsentAPI.Current.Data.Status switch
    {
        ConsentStatus.Given => true,
        ConsentStatus.Denied => false,
        _ => null,
    };

    /// <summary>Whether analytics events are currently sent.</summary>
    public static bool IsAvailable => Current != null;

    private static ref LichenAnalytics? Current => ref Application.Current.GetSingleton<StrongBox<LichenAnalytics?>>().Value;

    /// <summary>
    /// Starts sending analytics, if there is a server and the player has agreed. Does nothing if it has already started. If its settings are
    /// invalid, the game runs without analytics.
    /// </summary>
    public static void Initialize()
    {
        if (!IsAvailable && ServerAddresses.Current.Analytics is { Length: > 0 } server && HasConsent == true)
            Application.Guard(() => Current = new LichenAnalytics(server));
    }

    /// <summary>Stores the player's answer, and starts or stops analytics. The player can change the answer at any time.</summary>
    public static void SetConsent(bool isAllowed)
    {
        ConsentAPI.Current.SetConsentStatus(isAllowed, AntiCheatDateTime.UtcNow);
        Initialize();
        Current?.TrySendConsent(ConsentAPI.Current.Data);
        if (!isAllowed)
            Release();
    }

    /// <summary>Stops sending analytics. Events that the server hasn't received yet are saved.</summary>
    public static void Release()
    {
        Current?.Stop();
        Current = null;
    }

    /// <summary>Sets a property that all following events contain, also after the next start. Does nothing while analytics are off.</summary>
    public static void SetUserProperty(LichenUserPropertyType type, string key, object? value) => Current?._sets.Set(type, key, value);

    public static void RemoveUserProperty(LichenUserPropertyType type, string key) => Current?._sets.Remove(type, key);

    /// <summary>Logs an event for the developers only. Use <see cref="Analytics"/> for the events of the game.</summary>
    public static void LogEvent(string name, IReadOnlyList<(string Key, object? Value)> parameters) => Current?.OnEventLogged(name, parameters);

    public SaveFile Serialize()
    {
        _file.Root.Set(IdKey, _id);
        _file.Root.Set(PropertiesKey, _properties);
        _file.Root.Set(UserPropertiesKey, _sets);
        _file.Root.Set(EventQueueKey, _queue);
        _file.Root.Set(SpecialEventLoggerKey, _specialEvents);
        return _file;
    }

    // Doesn't contain the name of the computer, because that often includes the name of a person.
    private void SetDefaultUserProperties()
    {
        // If a value is empty now, that of the last session must not stay.
        foreach (var (key, value) in UserProperties.Values)
        {
            _sets.Remove(LichenUserPropertyType.User, key);
            _sets.Set(LichenUserPropertyType.User, key, value);
        }
        var device = DeviceInfo.Current;
        foreach (var (type, key, value) in ((LichenUserPropertyType, string, object)[])
        [
            (LichenUserPropertyType.User, "lichen_id", _id),
            (LichenUserPropertyType.Device, "platform", Machine.Platform),
            (LichenUserPropertyType.Device, "device_model", device.DeviceModel),
            (LichenUserPropertyType.Device, "device_type", device.DeviceType),
            (LichenUserPropertyType.Device, "graphics_device_id", $"{device.GraphicsDeviceID}"),
            (LichenUserPropertyType.Device, "graphics_device_name", device.GraphicsDeviceName),
            (LichenUserPropertyType.Device, "graphics_memory_size", device.GraphicsMemorySize),
            (LichenUserPropertyType.Device, "processor_type", device.ProcessorType),
            (LichenUserPropertyType.Device, "system_memory_size", device.SystemMemorySize),
            (LichenUserPropertyType.Device, "screen_height", device.ScreenHeight),
            (LichenUserPropertyType.Device, "screen_width", device.ScreenWidth),
            (LichenUserPropertyType.App, "app_version", QVBGameConstants.VersionString),
            (LichenUserPropertyType.App, "bundle_name", QVBGameConstants.AppID),
        ])
            _sets.Set(type, key, value);
    }

    private void TrySendConsent(ConsentData consent)
    {
        _sets.Set(LichenUserPropertyType.User, "consent", consent.Status is ConsentStatus.Given);
        _specialEvents.TrySendConsent(consent.Status is ConsentStatus.Given, consent.Timestamp.ToString("s", CultureInfo.InvariantCulture));
    }

    private void OnEventLogged(string name, IReadOnlyList<(string Key, object? Value)> parameters)
    {
        var values = new Dictionary<string, object>();
        foreach (var (key, value) in parameters)
        {
            if (StoredEvent.Convert(value) is { } stored)
                values[key] = stored;
        }
        _queue.Add(new TXAnalyticsEvent(
            name, (AntiCheatDateTime.UtcNow - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMicrosecond, values, _sets[LichenUserPropertyType.User],
            _sets[LichenUserPropertyType.Device], _sets[LichenUserPropertyType.App], _sets[LichenUserPropertyType.Campaign]));
    }

    private void Stop()
    {
        _specialEvents.Release();
        Analytics.EventLogged -= OnEventLogged;
        _autoSaver.Release();
        _queue.Release();
        _properties.Release();
        Serialize().Save();
    }
}
