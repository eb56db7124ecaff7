using System.Diagnostics;
using Tmds.DBus.Protocol;

namespace Harborside.Engine.Tests;

/// <summary>A desktop of its own: a private bus, and somebody on it who shows notifications.</summary>
public sealed class LinuxNotifierTests
{
    private const string Service = "org.freedesktop.Notifications";

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    [Fact]
    public async Task A_notification_reaches_the_desktop_and_a_click_on_it_the_game()
    {
        Assert.SkipUnless(File.Exists("/usr/bin/dbus-daemon"), "Needs dbus-daemon");
        using var daemon = Process.Start(new ProcessStartInfo("dbus-daemon", "--session --nofork --print-address") { RedirectStandardOutput = true })!;
        try
        {
            var address = (await daemon.StandardOutput.ReadLineAsync(TestContext.Current.CancellationToken))!;
            using var desktop = new DBusConnection(address);
            await desktop.ConnectAsync();

            // A bus on which nobody shows anything.
            await Assert.ThrowsAsync<DBusErrorReplyException>(() => LinuxNotifier.Connect(address, "icon.png"));
            var shown = new Desktop();
            desktop.AddMethodHandler(shown);
            await desktop.RequestNameAsync(Service, RequestNameOptions.None);

            using var notifier = await LinuxNotifier.Connect(address, "/games/my icon.png");
            var clicked = new TaskCompletionSource();
            await notifier.Notify("Harborside", "The Chair has saved your place.", clicked.SetResult);
            Assert.Equal(["Harborside", "The Chair has saved your place.", "file:///games/my%20icon.png"], shown.Texts);
            Signal(desktop, "ActionInvoked", 7);
            await clicked.Task.WaitAsync(Patience, TestContext.Current.CancellationToken);

            await notifier.Notify("Harborside", "There is tea.", () => { });
            notifier.CloseAll();
            Assert.Equal(8u, await shown.Closed.Task.WaitAsync(Patience, TestContext.Current.CancellationToken));

            await notifier.Notify("Harborside", "There is cake.", () => { });
            var seen = Task.Run(notifier.WaitUntilSeen, TestContext.Current.CancellationToken);
            await Task.Delay(100, TestContext.Current.CancellationToken);
            Assert.False(seen.IsCompleted);
            Signal(desktop, "NotificationClosed", 9);
            await seen.WaitAsync(Patience, TestContext.Current.CancellationToken);
        }
        finally
        {
            daemon.Kill();
        }
    }

    private static void Signal(DBusConnection desktop, string name, uint id)
    {
        using var writer = desktop.GetMessageWriter();
        writer.WriteSignalHeader(null, "/org/freedesktop/Notifications", Service, name, "us");
        writer.WriteUInt32(id);
        writer.WriteString("default");
        desktop.TrySendMessage(writer.CreateMessage());
    }

    private sealed class Desktop : IPathMethodHandler
    {
        private uint _lastId = 6;

        public List<string> Texts { get; } = [];

        public TaskCompletionSource<uint> Closed { get; } = new();

        public string Path => "/org/freedesktop/Notifications";

        public bool HandlesChildPaths => false;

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
            context.Reply(writer.CreateMessage());
        }
    }
}
