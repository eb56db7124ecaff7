using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Tmds.DBus.Protocol;
using static SDL.SDL3;

namespace Harborside.Engine;

/// <summary>The real desktop, for a game with a window.</summary>
/// <param name="icon">A picture file: the window's icon, which also stands on notifications.</param>
public sealed class SystemDesktop(Window window, byte[]? icon) : Desktop
{
    private static unsafe void* _copy;
    private static nuint _copyLength;
    private readonly Lock _connecting = new();
    private Task<DesktopNotifier>? _notifier;

    public override string ClipboardText
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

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

    public override unsafe void CopyPicture(byte[] png)
    {
        base.CopyPicture(png);
        ReleaseCopy();
        _copy = NativeMemory.Alloc((nuint)png.Length);
        _copyLength = (nuint)png.Length;
        png.CopyTo(new Span<byte>(_copy, png.Length));
        fixed (byte* type = "image/png\0"u8)
        {
            var types = type;
            if (!SDL_SetClipboardData(&GiveCopy, null, 0, &types, 1))
                Log.Warning($"[Desktop] Can't copy a picture: {SDL_GetError()}");
        }
    }

    // Whoever pastes it asks for it then.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe nint GiveCopy(nint data, byte* type, nuint* size)
    {
        *size = _copyLength;
        return (nint)_copy;
    }

    private static unsafe void ReleaseCopy()
    {
        NativeMemory.Free(_copy);
        _copy = null;
    }

    protected override void HandOver(string address)
    {
        if (!SDL_OpenURL(address))
            Log.Warning($"[Desktop] Can't open '{address}': {SDL_GetError()}");
    }
}
