using Tmds.DBus.Protocol;

namespace Harborside.Engine;

/// <summary>Shows notifications with the D-Bus service of Linux desktops.</summary>
internal sealed class LinuxNotifier : DesktopNotifier, IDisposable
{
    private const string Service = "org.freedesktop.Notifications";
    private const string ObjectPath = "/org/freedesktop/Notifications";

    // The action of a click on the notification. Its label, the second text, is never shown.
    private static readonly string[] DefaultAction = ["default", "Harborside"];

    private readonly DBusConnection _connection;
    private readonly Dictionary<string, VariantValue> _hints;

    private LinuxNotifier(DBusConnection connection, string icon) =>
        (_connection, _hints) = (connection, new() { ["image-path"] = VariantValue.String(new Uri(Path.GetFullPath(icon)).AbsoluteUri) });

    /// <param name="address">The address of the session bus.</param>
    /// <param name="icon"><inheritdoc cref="DesktopNotifier.Connect" path="/param[@name='icon']"/></param>
    public static async Task<LinuxNotifier> Connect(string address, string icon)
    {
        var connection = new DBusConnection(address);
        try
        {
            await connection.ConnectAsync().ConfigureAwait(false);

            // The bus can exist without a notification service; this call fails if there is none.
            await connection.CallMethodAsync(CreateServiceCheck(connection)).ConfigureAwait(false);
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
        _connection.CallMethodAsync(CreateNotification(title, text), static (message, _) => message.GetBodyReader().ReadUInt32());

    protected override void Close(uint id)
    {
        using var writer = _connection.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, ObjectPath, Service, "CloseNotification", "u", MessageFlags.NoReplyExpected);
        writer.WriteUInt32(id);
        _connection.TrySendMessage(writer.CreateMessage());
    }

    private static MessageBuffer CreateServiceCheck(DBusConnection connection)
    {
        using var writer = connection.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, ObjectPath, Service, "GetServerInformation");
        return writer.CreateMessage();
    }

    // Without a connection, nothing reports any more what happens to the notifications, so they count as closed.
    private async Task Watch(string signal, Action<uint> handle) => await _connection.WatchSignalAsync(
        Service, ObjectPath, Service, signal, static (message, _) => message.GetBodyReader().ReadUInt32(),
        id =>
        {
            if (id.HasValue)
                handle(id.Value);
            else
                CloseAll();
        },
        ObserverFlags.EmitOnConnectionFailed, emitOnCapturedContext: false).ConfigureAwait(false);

    private MessageBuffer CreateNotification(string title, string text)
    {
        using var writer = _connection.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, ObjectPath, Service, "Notify", "susssasa{sv}i");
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
