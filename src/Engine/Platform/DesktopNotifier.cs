using System.Collections.Concurrent;
using Tmds.DBus.Protocol;

namespace Harborside.Engine;

/// <summary>Shows notifications of a Linux desktop. Every step may fail on a machine that has none; then there is none.</summary>
internal sealed class DesktopNotifier : IDisposable
{
    private const string Service = "org.freedesktop.Notifications";
    private const string Path = "/org/freedesktop/Notifications";

    // Its name is never shown: a click anywhere means it.
    private static readonly string[] DefaultAction = ["default", "Harborside"];

    private readonly DBusConnection _connection;
    private readonly ConcurrentDictionary<uint, Action> _clicked = [];

    private DesktopNotifier(DBusConnection connection) => _connection = connection;

    /// <param name="address">The session's bus.</param>
    public static async Task<DesktopNotifier> Connect(string address)
    {
        var connection = new DBusConnection(address);
        await connection.ConnectAsync().ConfigureAwait(false);
        var notifier = new DesktopNotifier(connection);
        await connection.WatchSignalAsync(
            Service, Path, Service, "ActionInvoked", static (message, _) => message.GetBodyReader().ReadUInt32(), notifier.OnClicked,
            ObserverFlags.None, emitOnCapturedContext: false).ConfigureAwait(false);
        return notifier;
    }

    public async Task Notify(string title, string text, Action onClicked)
    {
        var id = await _connection.CallMethodAsync(Write(title, text), static (message, _) => message.GetBodyReader().ReadUInt32())
            .ConfigureAwait(false);
        _clicked[id] = onClicked;
    }

    public void Dispose() => _connection.Dispose();

    private MessageBuffer Write(string title, string text)
    {
        using var writer = _connection.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, Path, Service, "Notify", "susssasa{sv}i");
        writer.WriteString("Harborside");
        writer.WriteUInt32(0);
        writer.WriteString("harborside");
        writer.WriteString(title);
        writer.WriteString(text);
        writer.WriteArray(DefaultAction);
        var hints = writer.WriteDictionaryStart();
        writer.WriteDictionaryEnd(hints);
        writer.WriteInt32(-1);
        return writer.CreateMessage();
    }

    private void OnClicked(Notification<uint> signal)
    {
        if (signal.HasValue && _clicked.TryRemove(signal.Value, out var onClicked))
            onClicked();
    }
}
