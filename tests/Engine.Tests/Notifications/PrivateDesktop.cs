using System.Diagnostics;
using Tmds.DBus.Protocol;

namespace Harborside.Engine.Tests;

/// <summary>A private D-Bus session, with a notification service that starts with <see cref="ShowNotifications"/>.</summary>
internal sealed class PrivateDesktop : IPathMethodHandler, IDisposable
{
    public static readonly TimeSpan Timeout = TimeSpan.FromSeconds(30);

    private const string Service = "org.freedesktop.Notifications";

    private readonly Process _daemon;
    private readonly DBusConnection _connection;
    private uint _lastId = 6;

    private PrivateDesktop(Process daemon, string address)
    {
        _daemon = daemon;
        Address = address;
        _connection = new DBusConnection(address);
    }

    public string Address { get; }

    public List<string> Texts { get; } = [];

    public TaskCompletionSource<uint> Closed { get; } = new();

    /// <summary>The signal that is sent for each notification even before its id is returned, such as that of a click; null for none.</summary>
    public string? Reaction { get; set; }

    public string Path => "/org/freedesktop/Notifications";

    public bool HandlesChildPaths => false;

    public static async Task<PrivateDesktop> Open()
    {
        Assert.SkipUnless(File.Exists("/usr/bin/dbus-daemon"), "Needs dbus-daemon");
        var daemon = Process.Start(new ProcessStartInfo("dbus-daemon", "--session --nofork --print-address") { RedirectStandardOutput = true })!;
        var desktop = new PrivateDesktop(daemon, (await daemon.StandardOutput.ReadLineAsync())!);
        await desktop._connection.ConnectAsync();
        return desktop;
    }

    public async Task ShowNotifications()
    {
        _connection.AddMethodHandler(this);
        await _connection.RequestNameAsync(Service, RequestNameOptions.None);
    }

    public void Signal(string name, uint id)
    {
        using var writer = _connection.GetMessageWriter();
        writer.WriteSignalHeader(null, Path, Service, name, "us");
        writer.WriteUInt32(id);
        writer.WriteString("default");
        _connection.TrySendMessage(writer.CreateMessage());
    }

    public ValueTask HandleMethodAsync(MethodContext context)
    {
        var reader = context.Request.GetBodyReader();
        if (context.Request.MemberAsString == "CloseNotification")
            Closed.SetResult(reader.ReadUInt32());
        else if (context.Request.MemberAsString == "Notify")
            Show(context, reader);
        else
            context.Reply(context.CreateReplyWriter(null).CreateMessage());
        return default;
    }

    /// <summary>Ends the session, as when the player signs out.</summary>
    public void End() => _daemon.Kill();

    public void Dispose()
    {
        _connection.Dispose();
        End();
        _daemon.Dispose();
    }

    private void Show(MethodContext context, Reader reader)
    {
        reader.ReadString();
        reader.ReadUInt32();
        reader.ReadString();
        Texts.Add(reader.ReadString());
        Texts.Add(reader.ReadString());
        reader.ReadArrayOfString();
        Texts.Add(reader.ReadDictionaryOfStringToVariantValue()["image-path"].GetString());
        using var writer = context.CreateReplyWriter("u");
        writer.WriteUInt32(++_lastId);
        if (Reaction != null)
            Signal(Reaction, _lastId);
        context.Reply(writer.CreateMessage());
    }
}
