using System.Text;

namespace Harborside.Engine;

/// <summary>
/// A file with all that the player is to be told while he is away. Only the game writes it, and deletes it when he is back. Up to when he was
/// told is the date of the file: whoever sets that can't bring back a file that was deleted.
/// </summary>
internal sealed class NotificationSchedule(string folder)
{
    public const string FileName = "Notifications.txt";

    private static readonly TimeSpan Moment = TimeSpan.FromHours(1);

    private readonly string _path = Path.Combine(folder, FileName);

    /// <summary>A small PNG file that stands beside every text.</summary>
    public string IconPath { get; } = Path.Combine(folder, "Notifications.png");

    /// <param name="notifications">All that the player is to be told.</param>
    /// <param name="icon">The content of <see cref="IconPath"/>; when empty, the old one stays.</param>
    public void Write(IReadOnlyList<ScheduledNotification> notifications, ReadOnlySpan<byte> icon = default)
    {
        try
        {
            if (!icon.IsEmpty)
                File.WriteAllBytes(IconPath, icon);
            SafeFile.Write(_path, Encoding.UTF8.GetBytes(string.Join('\n', notifications.Select(static notification => notification.ToLine()))));

            // Something may have fallen due while a slow disk wrote this.
            TrySetTold(DateTime.UnixEpoch);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[NotificationSchedule] Nobody will remind the player: {exception.Message}");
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
            Log.Warning($"[NotificationSchedule] The player will be reminded though he is back: {exception.Message}");
        }
    }

    /// <summary>Hands over everything at its time. Returns when nothing is left, or at the end.</summary>
    public void Tell(Action<ScheduledNotification> show, CancellationToken end)
    {
        while (!end.IsCancellationRequested && GetLeft() is [var next, ..] left)
        {
            var now = DateTime.UtcNow;
            if (next.Time > now)
            {
                // Then it looks again: the player may have been back and left once more.
                WallClock.Wait(next.Time, end);
                continue;
            }
            foreach (var notification in Choose([.. left.TakeWhile(notification => notification.Time <= now)], now))
                show(notification);
            if (!TrySetTold(now))
                return;
        }
    }

    // Whoever was away with his computer wants to hear one thing, and not all of a week.
    private static IEnumerable<ScheduledNotification> Choose(List<ScheduledNotification> due, DateTime now)
    {
        var fresh = due.Where(notification => now - notification.Time < Moment).ToList();
        return fresh.Count > 0 ? fresh : due.Where(static notification => !notification.PassesSoon).TakeLast(1);
    }

    private List<ScheduledNotification> GetLeft()
    {
        try
        {
            var told = File.GetLastWriteTimeUtc(_path);
            var all = Encoding.UTF8.GetString(SafeFile.Read(_path)).Split('\n').Select(ScheduledNotification.Parse).OfType<ScheduledNotification>();
            return [.. all.Where(notification => notification.Time > told).OrderBy(static notification => notification.Time)];
        }
        catch (Exception exception) when (exception is FileNotFoundException or DirectoryNotFoundException)
        {
            return [];
        }
        catch (IOException exception)
        {
            Log.Warning($"[NotificationSchedule] Nobody knows what is due: {exception.Message}");
            return [];
        }
    }

    private bool TrySetTold(DateTime time)
    {
        try
        {
            File.SetLastWriteTimeUtc(_path, time);
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The player is back.
            return false;
        }
    }
}
