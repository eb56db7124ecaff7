using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// Reminds the player while the game is closed: the same program once more, without window and game. It begins when the game ends and whenever
/// the player signs in, and ends when everything was told and seen, or the game runs again.
/// </summary>
/// <param name="folder">Where the game keeps everything. Each folder has a program of its own.</param>
/// <param name="arguments">What starts the game on this folder.</param>
public sealed class ReminderProgram(string folder, IReadOnlyList<string> arguments)
{
    /// <summary>The first word behind the program's name.</summary>
    public const string Option = "--remind";

    private const int Attempts = 6;

    private static readonly TimeSpan BetweenAttempts = TimeSpan.FromSeconds(10);

    private readonly SignInEntry _entry = new(GetName(folder), "Harborside", [Option, .. arguments]);
    private bool _isExpected;

    internal NotificationSchedule Schedule { get; } = new(folder);

    /// <summary>To be called when the game has ended.</summary>
    public void Start()
    {
        if (!_isExpected || Machine.Program is not { } program || !File.Exists(program))
            return;

        // Whoever reads what the game says needn't wait for this one.
        using var process = Process.Start(new ProcessStartInfo(program, [Option, .. arguments])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        });
    }

    /// <summary>Waits and reminds. This is all that the program does then.</summary>
    public void Run()
    {
        // Nothing here depends on a language, and what .NET knows of them needs a tenth of the memory.
        AppContext.SetSwitch("System.Globalization.Invariant", isEnabled: true);

        // A terminal that is closed takes only its own programs along.
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, static context => context.Cancel = true);
        using var isOnlyOne = TryLock();
        if (isOnlyOne == null || Machine.Program is not { } program)
            return;
        using var end = new CancellationTokenSource();
        using var watcher = Watch(end.Cancel);
        var desktop = new Lazy<DesktopNotifier>(Connect);
        using var closing = end.Token.Register(() =>
        {
            if (desktop.IsValueCreated)
                desktop.Value.CloseAll();
        });
        try
        {
            Schedule.Tell(Show, end.Token);
            if (end.IsCancellationRequested)
                return;
            _entry.Remove();
            if (desktop.IsValueCreated)
                desktop.Value.WaitUntilSeen();
        }
        catch (Exception exception)
        {
            Log.Warning($"[ReminderProgram] There are no notifications here: {exception.Message}");
            _entry.Remove();
        }

        void Show(ScheduledNotification notification)
        {
            // Nobody is called back to a game that he has thrown away.
            if (!File.Exists(program))
            {
                _entry.Remove();
                end.Cancel();
                return;
            }
            desktop.Value.Notify(notification.Title, notification.Text, () => Play(program, notification.Link)).GetAwaiter().GetResult();
        }
    }

    /// <summary>Sees that it begins when the game ends, and at the next sign-in.</summary>
    internal void Expect()
    {
        if (Machine.Program is not { } program)
            return;
        _entry.Add(program);
        _isExpected = true;
    }

    internal void Cancel()
    {
        _isExpected = false;
        Schedule.Clear();
        _entry.Remove();
    }

    private static string GetName(string folder) =>
        $"Harborside-{Path.GetFullPath(folder).Aggregate(0u, static (sum, letter) => BitOperations.Crc32C(sum, letter)):x8}";

    // Right after a sign-in the desktop may still be getting ready.
    private DesktopNotifier Connect()
    {
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                return DesktopNotifier.Connect(Schedule.IconPath).GetAwaiter().GetResult();
            }
            catch (Exception) when (attempt < Attempts)
            {
                Thread.Sleep(BetweenAttempts);
            }
        }
    }

    private void Play(string program, string link)
    {
        using var game = Process.Start(new ProcessStartInfo(program, [.. arguments, link]));
    }

    private FileStream? TryLock()
    {
        try
        {
            return new FileStream(Path.Combine(folder, "Notifications.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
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
            // Systems watch only so many folders. Then it finds out when the next reminder is due.
            return null;
        }
    }
}
