using Tmds.DBus.Protocol;

namespace Harborside.Engine;

/// <summary>The service of Linux desktops.</summary>
internal sealed class LinuxNotifier : DesktopNotifier, IDisposable
{
    private const string Service = "org.freedesktop.Notifications";
    private const string Place = "/org/freedesktop/Notifications";

    // Its name is never shown: a click anywhere means it.
    private static readonly string[] DefaultAction = ["default", "Harborside"];

    private readonly DBusConnection _connection;
    private readonly Dictionary<string, VariantValue> _hints;

    private LinuxNotifier(DBusConnection connection, string icon) =>
        (_connection, _hints) = (connection, new() { ["image-path"] = VariantValue.String(new Uri(Path.GetFullPath(icon)).AbsoluteUri) });

    /// <param name="address">The session's bus.</param>
    /// <param name="icon"><inheritdoc cref="DesktopNotifier.Connect" path="/param[@name='icon']"/></param>
    public static async Task<LinuxNotifier> Connect(string address, string icon)
    {
        var connection = new DBusConnection(address);
        try
        {
            await connection.ConnectAsync().ConfigureAwait(false);

            // A bus alone shows nothing.
            await connection.CallMethodAsync(Ask(connection)).ConfigureAwait(false);
            var notifier = new LinuxNotifier(connection, icon);
            await notifier.Watch("ActionInvoked", notifier.OnClicked).ConfigureAwait(false);
            await notifier.Watch("NotificationClosed", notifier.OnClosed).ConfigureAwait(false);
            return notifier;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    public void Dispose() => _connection.Dispose();

    protected override Task<uint> Show(string title, string text) =>
        _connection.CallMethodAsync(Write(title, text), static (message, _) => message.GetBodyReader().ReadUInt32());

    protected override void Close(uint id)
    {
        using var writer = _connection.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, Place, Service, "CloseNotification", "u", MessageFlags.NoReplyExpected);
        writer.WriteUInt32(id);
        _connection.TrySendMessage(writer.CreateMessage());
    }

    private static MessageBuffer Ask(DBusConnection connection)
    {
        using var writer = connection.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, Place, Service, "GetServerInformation");
        return writer.CreateMessage();
    }

    private async Task Watch(string signal, Action<uint> handle) => await _connection.WatchSignalAsync(
        Service, Place, Service, signal, static (message, _) => message.GetBodyReader().ReadUInt32(),
        id =>
        {
            if (id.HasValue)
                handle(id.Value);
        },
        ObserverFlags.None, emitOnCapturedContext: false).ConfigureAwait(false);

    private MessageBuffer Write(string title, string text)
    {
        using var writer = _connection.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, Place, Service, "Notify", "susssasa{sv}i");
        writer.WriteString("Harborside");
        writer.WriteUInt32(0);
        writer.WriteString("");
        writer.WriteString(title);
        writer.WriteString(text);
        writer.WriteArray(DefaultAction);
        writer.WriteDictionary(_hints);
        writer.WriteInt32(-1);
        return writer.CreateMessage();
    }
}
