using System.ComponentModel;
using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// Shows balloons beside the taskbar's clock, which newer versions of Windows display as notifications. Each also has an icon there while
/// it is shown.
/// </summary>
internal sealed unsafe partial class WindowsNotifier : DesktopNotifier
{
    // NIM_ADD, NIM_MODIFY and NIM_DELETE.
    private const int Add = 0;
    private const int Change = 1;
    private const int Delete = 2;

    // NIF_MESSAGE, NIF_ICON and NIF_TIP; NIF_INFO; NIIF_USER and NIIF_LARGE_ICON.
    private const int HasIcon = 1 | 2 | 4;
    private const int HasText = 0x10;
    private const int OwnIcon = 4 | 0x20;

    // WM_APP; WM_LBUTTONUP on the icon, NIN_BALLOONHIDE, NIN_BALLOONTIMEOUT and NIN_BALLOONUSERCLICK.
    private const int IconMessage = 0x8000;
    private const int IconClicked = 0x202;
    private const int Hidden = 0x403;
    private const int TimedOut = 0x404;
    private const int Clicked = 0x405;

    // HWND_MESSAGE, GWLP_WNDPROC and IDI_APPLICATION.
    private const nint MessageWindow = -3;
    private const int Procedure = -4;
    private const nint DefaultIcon = 32512;

    private readonly TaskCompletionSource<nint> _window = new();
    private readonly WindowProcedure _procedure;
    private readonly nint _icon;
    private uint _lastId;

    public WindowsNotifier(string icon)
    {
        (_procedure, _icon) = (Handle, CreateIcon(icon));
        new Thread(Listen) { IsBackground = true }.Start();
    }

    private delegate nint WindowProcedure(nint window, uint message, nint id, nint what);

    protected override Task<uint> Show(string title, string text)
    {
        var id = Interlocked.Increment(ref _lastId);
        var data = new IconData
        {
            Size = sizeof(IconData),
            Window = _window.Task.Result,
            Id = id,
            Flags = HasIcon,
            Message = IconMessage,
            Icon = _icon,
            InfoFlags = OwnIcon,
            BalloonIcon = _icon,
        };
        Write(title, new Span<char>(data.Tip, 128));
        Write(title, new Span<char>(data.Title, 64));
        Write(text, new Span<char>(data.Info, 256));
        if (Shell_NotifyIconW(Add, &data) == 0)
            throw new Win32Exception("The notification area isn't available");
        data.Flags = HasText;
        Shell_NotifyIconW(Change, &data);
        return Task.FromResult(id);
    }

    protected override void Close(uint id)
    {
        var data = new IconData { Size = sizeof(IconData), Window = _window.Task.Result, Id = id };
        Shell_NotifyIconW(Delete, &data);
    }

    private static nint CreateIcon(string path)
    {
        var file = File.Exists(path) ? File.ReadAllBytes(path) : [];
        var icon = CreateIconFromResourceEx(file, file.Length, 1, 0x30000, 0, 0, 0);
        return icon == 0 ? LoadIconW(0, DefaultIcon) : icon;
    }

    private static void Write(string text, Span<char> target) =>
        text.AsSpan(0, Math.Min(text.Length, target.Length - 1)).CopyTo(target);

    // Windows only sends messages to a window, and only on the thread that created it.
    private void Listen()
    {
        var window = CreateWindowExW(0, "STATIC", "", 0, 0, 0, 0, 0, MessageWindow, 0, 0, 0);
        SetWindowLongPtrW(window, Procedure, Marshal.GetFunctionPointerForDelegate(_procedure));
        _window.SetResult(window);
        var message = stackalloc byte[64];
        while (GetMessageW(message, 0, 0, 0) > 0)
            DispatchMessageW(message);
    }

    private nint Handle(nint window, uint message, nint id, nint what)
    {
        if (message != IconMessage)
            return DefWindowProcW(window, message, id, what);
        if (what is not (IconClicked or Hidden or TimedOut or Clicked))
            return 0;
        Close((uint)id);
        if (what is IconClicked or Clicked)
            OnClicked((uint)id);
        else
            OnClosed((uint)id);
        return 0;
    }

    [LibraryImport("shell32")]
    private static partial int Shell_NotifyIconW(int action, IconData* data);

    [LibraryImport("user32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial nint CreateWindowExW(
        int extendedStyle, string type, string name, int style, int x, int y, int width, int height, nint parent, nint menu, nint instance, nint data);

    [LibraryImport("user32")]
    private static partial nint SetWindowLongPtrW(nint window, int index, nint value);

    [LibraryImport("user32")]
    private static partial int GetMessageW(byte* message, nint window, uint first, uint last);

    [LibraryImport("user32")]
    private static partial nint DispatchMessageW(byte* message);

    [LibraryImport("user32")]
    private static partial nint DefWindowProcW(nint window, uint message, nint id, nint what);

    [LibraryImport("user32")]
    private static partial nint CreateIconFromResourceEx(byte[] file, int length, int isIcon, int version, int width, int height, int flags);

    [LibraryImport("user32")]
    private static partial nint LoadIconW(nint instance, nint name);

    /// <summary>NOTIFYICONDATAW.</summary>
    private struct IconData
    {
        public int Size;
        public nint Window;
        public uint Id;
        public int Flags;
        public int Message;
        public nint Icon;
        public fixed char Tip[128];
        public int State;
        public int StateMask;
        public fixed char Info[256];
        public int Timeout;
        public fixed char Title[64];
        public int InfoFlags;
        public Guid Item;
        public nint BalloonIcon;
    }
}
