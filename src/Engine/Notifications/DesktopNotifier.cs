using Tmds.DBus.Protocol;

namespace Harborside.Engine;

/// <summary>
/// Shows notifications of the operating system, and handles clicks on them. Each call can fail on a system without notifications.
/// </summary>
internal abstract class DesktopNotifier
{
    /// <summary>Returned instead of an id by systems that don't report what happens to a notification.</summary>
    protected const uint NoId = 0;

    private readonly Dictionary<uint, Action> _shown = [];

    // Unknown ids that were clicked (true) or closed (false) since the last call of Show. It may be about to return one of them; most belong to other
    // programs.
    private readonly Dictionary<uint, bool> _unknown = [];

    /// <param name="icon">A small PNG file, shown beside every text.</param>
    public static async Task<DesktopNotifier> Connect(string icon)
    {
        if (OperatingSystem.IsWindows())
            return new WindowsNotifier(icon);
        if (OperatingSystem.IsMacOS())
            return new MacNotifier();
        return await LinuxNotifier.Connect(DBusAddress.Session ?? throw new NotSupportedException("There is no session bus"), icon)
            .ConfigureAwait(false);
    }

    /// <param name="onClicked">Called on any thread.</param>
    public async Task Notify(string title, string text, Action onClicked)
    {
        lock (_shown)
            _unknown.Clear();
        var id = await Show(title, text).ConfigureAwait(false);
        if (id == NoId)
            return;
        bool isClicked;
        lock (_shown)
        {
            if (!_unknown.Remove(id, out isClicked))
                _shown[id] = onClicked;
        }
        if (isClicked)
            onClicked();
    }

    /// <summary>Closes all notifications that the player hasn't clicked or closed.</summary>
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

    /// <summary>Blocks the thread until every notification has been clicked or closed.</summary>
    public void WaitUntilAllClosed()
    {
        lock (_shown)
        {
            while (_shown.Count > 0)
                Monitor.Wait(_shown);
        }
    }

    /// <returns>The system's id of the notification.</returns>
    protected abstract Task<uint> Show(string title, string text);

    protected abstract void Close(uint id);

    // The notification is only removed after its click was handled, because the program may end as soon as none is left.
    protected void OnClicked(uint id)
    {
        Action? onClicked;
        lock (_shown)
        {
            if (!_shown.TryGetValue(id, out onClicked))
            {
                _unknown[id] = true;
                return;
            }
        }
        try
        {
            onClicked();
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
            if (!_shown.Remove(id))
                _unknown.TryAdd(id, false);
            Monitor.PulseAll(_shown);
        }
    }
}
