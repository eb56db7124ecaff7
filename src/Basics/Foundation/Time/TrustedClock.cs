using System.Collections;
using System.Globalization;
using Harborside.Game.Persistence;

namespace Harborside.Game.Foundation;

/// <summary>
/// Stores a confirmed time and counts from there. The time is confirmed at the start and whenever the window gets the focus: first from the
/// machine's uptime, or from the device clock if the machine was restarted, then from a server if there is one.
/// </summary>
internal sealed class TrustedClock
{
    private const int MaxServerRequests = 100;
    private const long MaxUptimeSeconds = 100L * 366 * 24 * 60 * 60;

    private static readonly DebugUtility Debug = new(nameof(AntiCheatDateTime));

    // With less uptime than this, the machine may have been restarted without being noticed.
    private static readonly TimeSpan ShortUptime = TimeSpan.FromSeconds(120);

    private readonly SaveFile _file;
    private readonly string _server;
    private DateTime _confirmedUtc;
    private DateTime _confirmedDeviceUtc;
    private TimeSpan _confirmedUptime;
    private double _confirmedRealTime;
    private string? _bootId;
    private Task _saving = Task.CompletedTask;
    private Routine? _serverRoutine;
    private int _serverRequests;

    /// <param name="server">The address of a web server whose time is trusted; "" if there is none.</param>
    public TrustedClock(Application application, string server)
    {
        Application = application;
        _server = server;
        if (SaveFile.TryLoad(AntiCheatDateTime.SaveFilePath, out _file) != SaveError.None)
            _file = SaveFile.New(AntiCheatDateTime.SaveFilePath);
        TryReadConfirmation(_file.Root);

        // Otherwise a wrong clock of the computer would count at the first start with another server.
        if (_confirmedUtc == DateTime.MinValue && SaveFile.TryLoad(AntiCheatDateTime.CommonFilePath, out var common) is SaveError.None)
            TryReadConfirmation(common.Root);
        application.FocusChanged += OnFocusChanged;
        application.Quitting += () => _saving.Wait();
        Refresh();
    }

    public event Action<TimestampSource>? Confirmed;

    public Application Application { get; }

    public TimestampSource Source { get; set; }

    public DateTime UtcNow => _confirmedUtc.AddSeconds(Application.Clock.RealTime - _confirmedRealTime);

    public bool IsAskingServer => _serverRoutine is { IsRunning: true };

    public void RaiseConfirmed(TimestampSource source) => Confirmed?.Invoke(source);

    // Ignores impossible values. Then the device clock is used, as at the first start.
    private void TryReadConfirmation(SaveObject root)
    {
        var (utc, deviceUtc) = (root.Get("LastConfirmedDateTime", DateTime.MinValue), root.Get("LastConfirmedSystemDateTime", DateTime.MinValue));
        if (!IsPossible(utc) || !IsPossible(deviceUtc) || !root.TryGet("LastConfirmedDeviceUptime", out long uptime)
            || uptime is < 0 or > MaxUptimeSeconds)
            return;
        _confirmedUtc = utc;
        _confirmedDeviceUtc = deviceUtc;
        _confirmedUptime = TimeSpan.FromSeconds(uptime);

        // On a system without boot ids, the machine may always have been restarted since the last run.
        _bootId = root.TryGet("BootId", out string? bootId) ? bootId : "";

        static bool IsPossible(DateTime date) => date.Year is >= 1970 and < 2200;
    }

    private void OnFocusChanged(bool hasFocus)
    {
        if (hasFocus)
            Refresh();
        else
            _serverRoutine?.Stop();
    }

    private void Refresh()
    {
        ConfirmByDevice();
        if (_server == "" || IsAskingServer || _serverRequests == MaxServerRequests)
            return;
        _serverRequests++;
        _serverRoutine = Application.StartRoutine(AskServer());
    }

    private void ConfirmByDevice()
    {
        var clock = Application.Clock;
        if (_confirmedUtc == DateTime.MinValue)
            Confirm(clock.DeviceUtc, clock.DeviceUtc, TimestampSource.Guess);
        else if (clock.BootId != _bootId || clock.Uptime < _confirmedUptime || clock.Uptime < ShortUptime)
            Confirm(_confirmedUtc + (clock.DeviceUtc - _confirmedDeviceUtc), clock.DeviceUtc, TimestampSource.Guess);
        else
            AdvanceBy(clock.Uptime - _confirmedUptime);
    }

    // Advances the stored device time too, instead of reading the device clock. If the player corrects a wrong device clock meanwhile, the
    // trusted time is corrected as well when the machine restarts.
    private void AdvanceBy(TimeSpan time) => Confirm(_confirmedUtc + time, _confirmedDeviceUtc + time, TimestampSource.Device);

    private IEnumerator AskServer()
    {
        using var request = WebRequest.Head($"{_server}/time.html");
        yield return request.Send();
        if (request.Result is not WebResult.Success)
            yield break;
        var date = request.GetHeader("Date");
        if (DateTime.TryParse(date, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out var utc))
            Confirm(utc, Application.Clock.DeviceUtc, TimestampSource.Server);
        else
            Debug.LogWarning($"Could not parse '{date}' to a 'DateTime'.");
    }

    private void Confirm(DateTime utc, DateTime deviceUtc, TimestampSource source)
    {
        var clock = Application.Clock;
        _confirmedUtc = utc;
        _confirmedDeviceUtc = deviceUtc;
        _confirmedUptime = clock.Uptime;
        _confirmedRealTime = clock.RealTime;
        _bootId = clock.BootId;
        Save();
        Source = source;
        RaiseConfirmed(source);
    }

    private void Save()
    {
        // The uptime is saved in whole seconds, so the saved times must be those of the last full second too.
        var sinceFullSecond = new TimeSpan(_confirmedUptime.Ticks % TimeSpan.TicksPerSecond);
        _file.Root.Set("LastConfirmedDateTime", _confirmedUtc - sinceFullSecond);
        _file.Root.Set("LastConfirmedSystemDateTime", _confirmedDeviceUtc - sinceFullSecond);
        _file.Root.Set("LastConfirmedDeviceUptime", (long)_confirmedUptime.TotalSeconds);
        _file.Root.Set("LastConfirmedPlayTime", (float)_confirmedRealTime);
        _file.Root.Set("BootId", _bootId);
        _saving = _file.SaveInBackground();
    }
}
