using System.Runtime.CompilerServices;
using Harborside.Game.Backend;
using Harborside.Game.Persistence;

namespace Harborside.Game.Foundation;

/// <summary>The game's only source of wall-clock time. Setting the device clock doesn't move it; within a frame it stands still.</summary>
public static class AntiCheatDateTime
{
    public static DateTime UtcNow => Clock.UtcNow;

    /// <summary>In the device's time zone.</summary>
    public static DateTime Now => UtcNow.ToLocalTime();

    /// <summary>Local midnight.</summary>
    public static DateTime Today => Now.Date;

    public static TimestampSource LastConfirmedTimestampSource => Clock.Source;

    /// <summary>Whether a server is being asked for the time. Without a server there is nothing to wait for.</summary>
    public static bool IsAskingServer => Clock.IsAskingServer;

    private static TrustedClock Clock =>
        Application.Current.Own<StrongBox<TrustedClock?>>().Value ??= new TrustedClock(Application.Current, Servers.Current.Time);

    /// <summary>The device clock's time at a trusted time, for what must happen outside the game.</summary>
    public static DateTime ConvertToSystemDateTime(DateTime time, DateTimeKind kind)
    {
        var deviceUtc = Application.Current.Clock.DeviceUtc;
        return kind is DateTimeKind.Local ? deviceUtc.ToLocalTime() + (time - Now) : deviceUtc + (time - UtcNow);
    }

    /// <summary>
    /// The stored end of something that takes so long at most. It lies farther away when the machine's clock was ahead for a while, and
    /// nobody shall wait for that.
    /// </summary>
    public static DateTime LimitEnd(DateTime end, double longestSeconds) =>
        UtcNow.AddSeconds(longestSeconds) is var latest && end > latest ? latest : end;

    /// <summary>When something happened. A clock that was ahead then doesn't put it into the future.</summary>
    public static DateTime GetPastDateTime(this StorageDictionary storage, string key, DateTime defaultValue) =>
        LimitEnd(storage.GetDateTime(key, defaultValue), longestSeconds: 0);
}
