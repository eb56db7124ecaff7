using System.Collections.Concurrent;
using SkiaSharp;
using Tmds.DBus.Protocol;

namespace Harborside.Engine;

/// <summary>Shows notifications of a Linux desktop. Every step may fail on a machine that has none; then there is none.</summary>
internal sealed class DesktopNotifier : IDisposable
{
    private const string Service = "org.freedesktop.Notifications";
    private const string Path = "/org/freedesktop/Notifications";

    private const int PictureSize = 96;

    // Its name is never shown: a click anywhere means it.
    private static readonly string[] DefaultAction = ["default", "Harborside"];

    private readonly DBusConnection _connection;
    private readonly Dictionary<string, VariantValue> _hints = [];
    private readonly ConcurrentDictionary<uint, Action> _clicked = [];

    private DesktopNotifier(DBusConnection connection, byte[]? icon)
    {
        _connection = connection;
        using var original = icon == null ? null : SKBitmap.Decode(icon);
        using var picture = original?.Resize(
            new SKImageInfo(PictureSize, PictureSize, SKColorType.Rgba8888, SKAlphaType.Unpremul), new SKSamplingOptions(SKCubicResampler.Mitchell));
        if (picture != null)
        {
            _hints["image-data"] = VariantValue.Struct(
                picture.Width, picture.Height, picture.RowBytes, true, 8, 4, VariantValue.Array(picture.Bytes));
        }
    }

    /// <param name="address">The session's bus.</param>
    /// <param name="icon">A picture file that stands beside every text.</param>
    public static async Task<DesktopNotifier> Connect(string address, byte[]? icon)
    {
        var connection = new DBusConnection(address);
        await connection.ConnectAsync().ConfigureAwait(false);
        var notifier = new DesktopNotifier(connection, icon);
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

    /// <summary>Takes back what nobody has clicked on.</summary>
    public void CloseAll()
    {
        foreach (var id in _clicked.Keys)
        {
            if (!_clicked.TryRemove(id, out _))
                continue;
            using var writer = _connection.GetMessageWriter();
            writer.WriteMethodCallHeader(Service, Path, Service, "CloseNotification", "u", MessageFlags.NoReplyExpected);
            writer.WriteUInt32(id);
            _connection.TrySendMessage(writer.CreateMessage());
        }
    }

    public void Dispose() => _connection.Dispose();

    private MessageBuffer Write(string title, string text)
    {
        using var writer = _connection.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, Path, Service, "Notify", "susssasa{sv}i");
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

    private void OnClicked(Notification<uint> signal)
    {
        if (signal.HasValue && _clicked.TryRemove(signal.Value, out var onClicked))
            onClicked();
    }
}
