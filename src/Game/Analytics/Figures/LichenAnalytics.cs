using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.Analytics;

/// <summary>
/// Sends the makers what happens in the game: only to a server that the settings name, and only after the player said yes. Until it has
/// been received, an event waits on the disk.
/// </summary>
public sealed class LichenAnalytics : IStorageController
{
    private const string ConsentKey = "FiguresConsent";
    private const string IdKey = "LichenId";
    private const string FirstOpenKey = "HasSentFirstOpenEvent";
    private const string PendingKey = "PendingEvents";
    private const string TablePrefix = "harborside";
    private const double SendIntervalSeconds = 10;
    private const int MaxQueueLength = 1000;
    private const int ChunkSize = 100;
    private const double FirstBackOff = 2;
    private const double LongestBackOff = 300;

    private readonly string _server;
    private readonly int _thread = Environment.CurrentManagedThreadId;
    private readonly Application _application = Application.Current;
    private readonly SaveFile _file;
    private readonly List<FigureEvent> _pending = [];
    private readonly string _id;
    private readonly Persistence.AutoSaver _autoSaver;
    private readonly Routine? _sending;

    /// <param name="server">Where the figures go.</param>
    public LichenAnalytics(string server, RoutineRunner routineRunner)
    {
        _server = server;
        var path = Path.Combine(_application.DataFolder, "LichenAnalytics", "LichenAnalytics.dat");
        if (SaveFile.TryLoad(path, out _file) != SaveError.None)
            _file = SaveFile.New(path);
        _id = _file.Root.Get(IdKey, $"{Guid.NewGuid()}");
        _pending.AddRange(_file.Root.GetQueueModel(PendingKey, StoredEvent.Read));
        AnalyticsEvents.EventLogged += OnEventLogged;
        _autoSaver = new Persistence.AutoSaver(this, intervalSeconds: 60);
        if (!_file.Root.Get(FirstOpenKey, false))
        {
            _file.Root.Set(FirstOpenKey, true);
            AnalyticsEvents.LogEvent("first_open");
        }
        _sending = routineRunner.BeginRoutine(Send());
    }

    /// <summary>What the player answered; null as long as nobody has asked.</summary>
    public static bool? HasConsent
    {
        get => Application.Current.Preferences.GetInt(ConsentKey, -1) is >= 0 and var answer ? answer > 0 : null;
        set => Application.Current.Preferences.SetInt(ConsentKey, value == null ? -1 : value.Value ? 1 : 0);
    }

    public SaveFile Serialize()
    {
        _file.Root.Set(IdKey, _id);
        _file.Root.Data[PendingKey] = _pending.ConvertAll(object? (figure) => StoredEvent.Write(figure));
        return _file;
    }

    public void Release()
    {
        AnalyticsEvents.EventLogged -= OnEventLogged;
        _autoSaver.Release();
        _sending?.Stop();
        Serialize().Save();
    }

    // Tests and simulators play many games at once, each on a thread of its own.
    private void OnEventLogged(string name, IReadOnlyList<(string Key, object? Value)> parameters)
    {
        if (Environment.CurrentManagedThreadId != _thread)
            return;
        _pending.Add(new FigureEvent(
            name, (AntiCheatDateTime.UtcNow - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMicrosecond,
            Convert(parameters), new Dictionary<string, object>(UserProperties.Values) { ["lichen_id"] = _id, ["consent"] = true },
            new Dictionary<string, object>
            {
                ["platform"] = Machine.Platform,
                ["device_type"] = $"{Machine.Type}",
                ["processor_type"] = Machine.Processor,
                ["system_memory_size"] = (long)Machine.Memory,
                ["graphics_device_name"] = _application.Window?.GraphicsName ?? "",
                ["screen_width"] = (long)_application.Screen.Size.X,
                ["screen_height"] = (long)_application.Screen.Size.Y,
            },
            new Dictionary<string, object> { ["app_version"] = QVBGameConstants.VersionString }));

        static Dictionary<string, object> Convert(IReadOnlyList<(string Key, object? Value)> parameters)
        {
            var values = new Dictionary<string, object>();
            foreach (var (key, value) in parameters)
            {
                if (StoredEvent.Convert(value) is { } stored)
                    values[key] = stored;
            }
            return values;
        }
    }

    private IEnumerator Send()
    {
        var backOff = FirstBackOff;
        while (true)
        {
            var lastSend = _application.Clock.RealTime;
            if (_pending.Count > 0)
            {
                var batch = _pending.Take(ChunkSize + 1).ToList();
                using var request = WebRequest.Post($"{_server}/events", FigureFormat.Write(TablePrefix, batch), "application/octet-stream");
                yield return request.Send();
                if (request.Result is WebResult.Success)
                {
                    _pending.RemoveRange(0, batch.Count);
                    backOff = FirstBackOff;
                }
                else
                {
                    Log.Warning($"[LichenAnalytics] POST request failed with status code {request.ResponseCode}.");
                    yield return new WaitRealSeconds(backOff);
                    backOff = Math.Min(backOff * 2, LongestBackOff);
                }
            }
            while (_pending.Count < MaxQueueLength && _application.Clock.RealTime < lastSend + SendIntervalSeconds)
                yield return null;
        }
    }
}
