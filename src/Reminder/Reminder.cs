using System.Diagnostics;
using System.Runtime.InteropServices;
using Harborside.Engine;

namespace Harborside.Reminder;

/// <summary>
/// Shows notifications while the game is closed. It ends when all of them have been shown and closed, or when the game runs again.
/// </summary>
/// <param name="folder">The game's data folder.</param>
/// <param name="game">The program that starts when a notification is clicked.</param>
/// <param name="arguments">The command line that starts the game with this folder.</param>
internal sealed class Reminder(string folder, string game, IReadOnlyList<string> arguments)
{
    private const int Attempts = 6;

    private static readonly TimeSpan BetweenAttempts = TimeSpan.FromSeconds(10);

    private readonly NotificationSchedule _schedule = new(folder);
    private readonly AutostartEntry _entry = AutostartEntry.Of(folder, []);

    public void Run()
    {
        // Continues after the terminal is closed from which the game was started.
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, static context => context.Cancel = true);
        using var isOnlyOne = TryLock();
        if (isOnlyOne == null)
            return;
        using var end = new CancellationTokenSource();
        using var watcher = Watch(end.Cancel);
        var desktop = new Lazy<DesktopNotifier>(Connect);
        try
        {
            _schedule.ShowWhenDue(Show, end.Token);
            if (!end.IsCancellationRequested)
                _entry.Remove();
            if (!desktop.IsValueCreated)
                return;

            // If the player is back already, this closes everything at once, also a notification that has only just appeared.
            using var closing = end.Token.Register(desktop.Value.CloseAll);
            desktop.Value.WaitUntilAllClosed();
        }
        catch (Exception exception)
        {
            Log.Warning($"[Reminder] Notifications aren't available: {exception.Message}");
            _entry.Remove();
        }

        void Show(ScheduledNotification notification)
        {
            // A game that the player has deleted must not show notifications.
            if (!File.Exists(game))
            {
                _entry.Remove();
                end.Cancel();
                return;
            }
            desktop.Value.Notify(notification.Title, notification.Text, () => Play(notification.Link)).GetAwaiter().GetResult();
        }
    }

    // Right after the player has signed in, the desktop may not be ready yet.
    private DesktopNotifier Connect()
    {
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                return DesktopNotifier.Connect(_schedule.IconPath).GetAwaiter().GetResult();
            }
            catch (Exception) when (attempt < Attempts)
            {
                Thread.Sleep(BetweenAttempts);
            }
        }
    }

    private void Play(string link)
    {
        using var process = Process.Start(new ProcessStartInfo(game, [.. arguments, link]));
    }

    private FileStream? TryLock()
    {
        try
        {
            return new FileStream(Path.Combine(folder, "Reminder.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    // The game deletes the file as soon as the player is back.
    private FileSystemWatcher? Watch(Action onBack)
    {
        try
        {
            var watcher = new FileSystemWatcher(folder, NotificationSchedule.FileName) { NotifyFilter = NotifyFilters.FileName };
            watcher.Deleted += (_, _) => onBack();
            watcher.EnableRaisingEvents = true;
            return watcher;
        }
        catch (IOException)
        {
            // The system only watches a limited number of folders. Then the deletion is noticed when the next notification is due.
            return null;
        }
    }
}
