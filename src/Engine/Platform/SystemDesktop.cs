using System.ComponentModel;
using System.Diagnostics;
using SDL;
using static SDL.SDL3;

namespace Harborside.Engine;

/// <summary>The player's real desktop, for a game with a window.</summary>
public sealed class SystemDesktop : Desktop
{
    private static readonly TimeSpan ConnectTimeout = TimeSpan.FromSeconds(2);

    private readonly Application _application;
    private readonly Window _window;
    private readonly WindowOptions _options;
    private readonly PluginBreadcrumbs _calls;
    private readonly Lock _connecting = new();
    private Task<DesktopNotifier>? _notifier;
    private CancellationTokenSource _notificationsCancelled = new();
    private bool _hasWarned;

    internal SystemDesktop(Application application, Window window, WindowOptions options)
    {
        _application = application;
        _window = window;
        _options = options;
        _calls = application.GetSingleton<PluginBreadcrumbs>();
    }

    public override string ClipboardText
    {
        get => _calls.Follow("clipboard_get", SDL_GetClipboardText) ?? "";
        set => _calls.Follow("clipboard_set", () => SDL_SetClipboardText(value));
    }

    // Without a mail program, Linux accepts the address as well, but nothing happens.
    public override bool HasMail => !OperatingSystem.IsLinux() || _calls.Follow("desktop_find_mail_program", FindMailProgram).Length > 0;

    public override string PicturesFolder =>
        Environment.GetFolderPath(Environment.SpecialFolder.MyPictures) is { Length: > 0 } folder ? folder : base.PicturesFolder;

    /// <summary>Shows a message box, for errors that the game itself can't show yet. Blocks until the player has closed it.</summary>
    public static unsafe void ShowMessage(string title, string text) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);

    public override void Schedule(IReadOnlyList<ScheduledNotification> notifications)
    {
        CancelNotifications();
        base.Schedule(notifications);
        if (_options.Reminders is not { } reminders || notifications.Count == 0)
            return;
        var call = _calls.AddBreadcrumb("local_notification_scheduler_schedule_notifcation");
        call.AddMetadata("count", $"{notifications.Count}");
        reminders.Write(notifications, _options.Icon);
        call.Complete();
        if (HasNotifications())
            reminders.Enable();

        // When the game ends, the reminder program takes over.
        if (_application.HasQuit)
            return;
        var cancelled = (_notificationsCancelled = new CancellationTokenSource()).Token;
        new Thread(() => reminders.Schedule.ShowWhenDue(Show, cancelled)) { IsBackground = true }.Start();
    }

    public override void CancelNotifications()
    {
        base.CancelNotifications();
        _notificationsCancelled.Cancel();
        _calls.Follow("local_notification_scheduler_cancel_all_notifications", () =>
        {
            _options.Reminders?.Cancel();
            if (_notifier is { IsCompletedSuccessfully: true } notifier)
                notifier.Result.CloseAll();
        });
    }

    private static string FindMailProgram()
    {
        try
        {
            using var process = Process.Start(new ProcessStartInfo("xdg-mime", ["query", "default", "x-scheme-handler/mailto"])
            {
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            })!;
            return process.StandardOutput.ReadToEnd().Trim();
        }
        catch (Win32Exception)
        {
            return "";
        }
    }

    private bool HasNotifications()
    {
        try
        {
            if (_calls.Follow("local_notification_scheduler_create_notifier", () => Connect().Wait(ConnectTimeout)))
                return true;
            Warn("the notification service doesn't respond");
        }
        catch (AggregateException exception)
        {
            Warn(exception.InnerException!.Message);
        }
        return false;
    }

    // Called on several threads.
    private Task<DesktopNotifier> Connect()
    {
        lock (_connecting)
            return _notifier = _notifier is null or { IsFaulted: true } ? DesktopNotifier.Connect(_options.Reminders!.Schedule.IconPath) : _notifier;
    }

    // If the desktop has no notifications, the window asks for attention instead.
    private void Show(ScheduledNotification notification)
    {
        try
        {
            Connect().Result.Notify(notification.Title, notification.Text, OnClicked).Wait();
        }
        catch (AggregateException exception)
        {
            Warn(exception.InnerException!.Message);
            _window.RequestAttention();
        }

        void OnClicked()
        {
            _window.BringForward();
            _application.OpenLink(notification.Link);
        }
    }

    private void Warn(string reason)
    {
        if (!Interlocked.Exchange(ref _hasWarned, true))
            Log.Warning($"[Desktop] Notifications aren't available: {reason}");
    }

    protected override bool OpenExternally(string address)
    {
        if (_calls.Follow("desktop_open_address", () => (bool)SDL_OpenURL(address)))
            return true;
        Log.Warning($"[Desktop] Can't open '{address}': {SDL_GetError()}");
        return false;
    }
}
