using System.Text;

namespace Harborside.Engine;

/// <summary>
/// The file with the notifications that are shown while the game isn't played. Only the game writes it, and deletes it when the player
/// returns. The file's modification time says until when notifications have been shown: changing it can't bring back a file that was just
/// deleted.
/// </summary>
internal sealed class NotificationSchedule(string folder)
{
    public const string FileName = "Notifications.txt";

    private static readonly TimeSpan RecentTime = TimeSpan.FromHours(1);

    private readonly string _path = Path.Combine(folder, FileName);

    /// <summary>A small PNG file, shown beside every text.</summary>
    public string IconPath { get; } = Path.Combine(folder, "Notifications.png");

    /// <param name="notifications">All notifications to show.</param>
    /// <param name="icon">The content of <see cref="IconPath"/>. If empty, the old file is kept.</param>
    public void Write(IReadOnlyList<ScheduledNotification> notifications, ReadOnlySpan<byte> icon = default)
    {
        try
        {
            if (!icon.IsEmpty)
                File.WriteAllBytes(IconPath, icon);
            SafeFile.Write(_path, Encoding.UTF8.GetBytes(string.Join('\n', notifications.Select(static notification => notification.ToLine()))));

            // All notifications count as not shown yet, also those that became due while a slow disk was writing.
            TrySetShownUntil(DateTime.UnixEpoch);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[NotificationSchedule] The player won't get notifications: {exception.Message}");
        }
    }

    public void Clear()
    {
        try
        {
            File.Delete(_path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[NotificationSchedule] Notifications may be shown although the player is back: {exception.Message}");
        }
    }

    /// <summary>Shows each notification at its time. Returns when none is left, or when it is cancelled.</summary>
    public void ShowWhenDue(Action<ScheduledNotification> show, CancellationToken end)
    {
        while (!end.IsCancellationRequested && GetPending() is [var next, ..] pending)
        {
            var now = DateTime.UtcNow;
            if (next.Time > now)
            {
                // Then the file is read again, because the player may have played in the meantime.
                WallClock.Wait(next.Time, end);
                continue;
            }
            foreach (var notification in Choose([.. pending.TakeWhile(notification => notification.Time <= now)], now))
            {
                show(notification);
                if (!TrySetShownUntil(notification.Time) || end.IsCancellationRequested)
                    return;
            }
            if (!TrySetShownUntil(now))
                return;
        }
    }

    // If the computer was off for long, the player only gets the last notification, not all of a week.
    private static IEnumerable<ScheduledNotification> Choose(List<ScheduledNotification> due, DateTime now)
    {
        var fresh = due.Where(notification => now - notification.Time < RecentTime).ToList();
        return fresh.Count > 0 ? fresh : due.Where(static notification => !notification.ExpiresAfterAnHour).TakeLast(1);
    }

    private List<ScheduledNotification> GetPending()
    {
        try
        {
            var shownUntil = File.GetLastWriteTimeUtc(_path);
            var all = Encoding.UTF8.GetString(SafeFile.Read(_path)).Split('\n').Select(ScheduledNotification.Parse).OfType<ScheduledNotification>();
            return [.. all.Where(notification => notification.Time > shownUntil).OrderBy(static notification => notification.Time)];
        }
        catch (Exception exception) when (exception is FileNotFoundException or DirectoryNotFoundException)
        {
            return [];
        }
        catch (IOException exception)
        {
            Log.Warning($"[NotificationSchedule] Can't read the notifications: {exception.Message}");
            return [];
        }
    }

    private bool TrySetShownUntil(DateTime time)
    {
        try
        {
            File.SetLastWriteTimeUtc(_path, time);
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The game has deleted the file, because the player is back.
            return false;
        }
    }
}
