using System.ComponentModel;
using System.Diagnostics;
using SDL;
using Tmds.DBus.Protocol;
using static SDL.SDL3;

namespace Harborside.Engine;

/// <summary>The real desktop, for a game with a window.</summary>
/// <param name="icon">A picture file: the window's icon, which also stands on notifications.</param>
public sealed class SystemDesktop(Window window, byte[]? icon) : Desktop
{
    private readonly Lock _connecting = new();
    private Task<DesktopNotifier>? _notifier;

    public override string ClipboardText
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    // Where there is none, Linux takes the address all the same, and nothing happens.
    public override bool HasMail => !OperatingSystem.IsLinux() || FindMailProgram().Length > 0;

    public override string PicturesFolder =>
        Environment.GetFolderPath(Environment.SpecialFolder.MyPictures) is { Length: > 0 } folder ? folder : base.PicturesFolder;

    /// <summary>Shows a message where there is no game yet that could, and waits until it is read.</summary>
    public static unsafe void ShowMessage(string title, string text) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);

    public override void Notify(string title, string text, Action onClicked)
    {
        base.Notify(title, text, onClicked);
        _ = Task.Run(() => Show(title, text, () =>
        {
            window.BringForward();
            onClicked();
        }));
    }

    public override void CloseNotifications()
    {
        if (_notifier is { IsCompletedSuccessfully: true } notifier)
            notifier.Result.CloseAll();
    }

    private static string FindMailProgram()
    {
        try
        {
            using var question = Process.Start(new ProcessStartInfo("xdg-mime", ["query", "default", "x-scheme-handler/mailto"])
            {
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            })!;
            return question.StandardOutput.ReadToEnd().Trim();
        }
        catch (Win32Exception)
        {
            return "";
        }
    }

    // Two messages may be due in the same second.
    private Task<DesktopNotifier> Connect(string bus)
    {
        lock (_connecting)
            return _notifier ??= DesktopNotifier.Connect(bus, icon);
    }

    // Where the desktop has no notifications, the window asks for attention.
    private async Task Show(string title, string text, Action onClicked)
    {
        try
        {
            if (OperatingSystem.IsLinux() && DBusAddress.Session is { } bus)
            {
                var notifier = await Connect(bus).ConfigureAwait(false);
                await notifier.Notify(title, text, onClicked).ConfigureAwait(false);
                return;
            }
        }
        catch (Exception exception)
        {
            Log.Warning($"[Desktop] There are no notifications here: {exception.Message}");
            _notifier = null;
        }
        window.AskForAttention();
    }

    protected override bool HandOver(string address)
    {
        if (SDL_OpenURL(address))
            return true;
        Log.Warning($"[Desktop] Can't open '{address}': {SDL_GetError()}");
        return false;
    }
}
