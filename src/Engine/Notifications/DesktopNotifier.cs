using Tmds.DBus.Protocol;

namespace Harborside.Engine;

/// <summary>Shows notifications of the desktop, and hears what becomes of them. Every step may fail on a machine that has none.</summary>
internal abstract class DesktopNotifier
{
    /// <summary>In place of a number, where nobody will say what becomes of the notification.</summary>
    protected const uint Unheard = 0;

    private readonly Dictionary<uint, Action> _shown = [];

    /// <param name="icon">A small PNG file that stands beside every text.</param>
    public static async Task<DesktopNotifier> Connect(string icon)
    {
        if (OperatingSystem.IsWindows())
            return new WindowsNotifier(icon);
        if (OperatingSystem.IsMacOS())
            return new MacNotifier();
        return await LinuxNotifier.Connect(DBusAddress.Session ?? throw new NotSupportedException("There is no session bus"), icon)
            .ConfigureAwait(false);
    }

    /// <param name="onClicked">Called on another thread.</param>
    public async Task Notify(string title, string text, Action onClicked)
    {
        var id = await Show(title, text).ConfigureAwait(false);
        if (id == Unheard)
            return;
        lock (_shown)
            _shown[id] = onClicked;
    }

    /// <summary>Takes back what nobody has clicked on.</summary>
    public void CloseAll()
    {
        uint[] ids;
        lock (_shown)
            ids = [.. _shown.Keys];
        foreach (var id in ids)
        {
            Close(id);
            OnClosed(id);
        }
    }

    /// <summary>Returns when everything that was shown has been clicked or closed.</summary>
    public void WaitUntilSeen()
    {
        lock (_shown)
        {
            while (_shown.Count > 0)
                Monitor.Wait(_shown);
        }
    }

    /// <returns>The number under which the desktop knows it.</returns>
    protected abstract Task<uint> Show(string title, string text);

    protected abstract void Close(uint id);

    // Until a click has done its work the notification counts as not seen: whoever waits for that ends the program.
    protected void OnClicked(uint id)
    {
        Action? onClicked;
        lock (_shown)
            onClicked = _shown.GetValueOrDefault(id);
        try
        {
            onClicked?.Invoke();
        }
        finally
        {
            OnClosed(id);
        }
    }

    protected void OnClosed(uint id)
    {
        lock (_shown)
        {
            _shown.Remove(id);
            Monitor.PulseAll(_shown);
        }
    }
}
