using System.Runtime.CompilerServices;
using Harborside.Game.Persistence;

namespace Harborside.Game.Foundation;

/// <summary>
/// The game's only source of the date and time. Changing the device clock while the machine runs doesn't affect it, and it stays the same
/// within a frame.
/// </summary>
public static class AntiCheatDateTime
{
    private const string FileName = "progress.dat";

    /// <summary>Raised whenever a server, the uptime or the device clock has confirmed the time.</summary>
    public static event Action<TimestampSource> LastConfirmedTimestampUpdateEvent
    {
        add => Clock.Confirmed += value;
        remove => Clock.Confirmed -= value;
    }

    public static DateTime UtcNow => Clock.UtcNow;

    /// <summary>The current time in the device's time zone.</summary>
    public static DateTime Now => UtcNow.ToLocalTime();

    /// <summary>The last midnight in the device's time zone.</summary>
    public static DateTime Today => Now.Date;

    /// <summary>The file with the time that was last confirmed with the current server. The clock of another one may be wrong.</summary>
    public static string SaveFilePath => Path.Combine(ChosenServer.Current.DataFolder, FileName);

    /// <summary>The file for players without a server of their own. The first start with another server takes the time from it.</summary>
    internal static string CommonFilePath => Path.Combine(Application.Current.DataFolder, FileName);

    public static TimestampSource LastConfirmedTimestampSource { get => Clock.Source; set => Clock.Source = value; }

    /// <summary>Whether a request for the time to a server is running. Always false if there is no such server.</summary>
    public static bool IsAskingServer => Clock.IsAskingServer;

    private static TrustedClock Clock =>
        Application.Current.GetSingleton<StrongBox<TrustedClock?>>().Value ??= new TrustedClock(Application.Current, ChosenServer.Current.Time);

    /// <summary>Raises <see cref="LastConfirmedTimestampUpdateEvent"/>, as if the time had just been confirmed.</summary>
    public static void FireLastConfirmedTimestampUpdateEvent(TimestampSource source) => Clock.RaiseConfirmed(source);

    /// <summary>
    /// Converts a trusted time to the time that the device clock will show then. Needed for things outside the game, such as notifications.
    /// </summary>
    public static DateTime ConvertToSystemDateTime(DateTime time, DateTimeKind kind)
    {
        var deviceUtc = Application.Current.Clock.DeviceUtc;
        return kind is DateTimeKind.Local ? deviceUtc.ToLocalTime() + (time - Now) : deviceUtc + (time - UtcNow);
    }

    /// <summary>
    /// Limits the saved end of a timer to the present time plus the longest possible duration. A later end was saved while the machine's
    /// clock was ahead, and the player shouldn't have to wait for it.
    /// </summary>
    public static DateTime LimitEnd(DateTime end, double longestSeconds) =>
        UtcNow.AddSeconds(longestSeconds) is var latest && end > latest ? latest : end;

    /// <summary>
    /// Reads the saved time of a past event. If the machine's clock was ahead at that time, the result is limited to the present time.
    /// </summary>
    public static DateTime GetPastDateTime(this StorageDictionary storage, string key, DateTime defaultValue) =>
        LimitEnd(storage.GetDateTime(key, defaultValue), longestSeconds: 0);
}
