using System.Diagnostics;
using Tmds.DBus.Protocol;

namespace Harborside.Engine.Tests;

/// <summary>A desktop of its own: a private bus, and somebody on it who shows notifications.</summary>
public sealed class DesktopNotifierTests
{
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
            var shown = new Desktop();
            desktop.AddMethodHandler(shown);
            await desktop.RequestNameAsync("org.freedesktop.Notifications", RequestNameOptions.None);

            using var notifier = await DesktopNotifier.Connect(address, Texture.FromPixels(1, 1, [uint.MaxValue]).ToPng());
            var clicked = new TaskCompletionSource();
            await notifier.Notify("Harborside", "The Chair has saved your place.", clicked.SetResult);
            Assert.Equal(["Harborside", "The Chair has saved your place."], shown.Texts);
            Assert.Equal(96 * 96 * 4, shown.PictureBytes);

            Click(desktop);
            await clicked.Task.WaitAsync(TimeSpan.FromSeconds(10), TestContext.Current.CancellationToken);

            await notifier.Notify("Harborside", "There is tea.", () => { });
            notifier.CloseAll();
            Assert.Equal(7u, await shown.Closed.Task.WaitAsync(TimeSpan.FromSeconds(10), TestContext.Current.CancellationToken));
        }
        finally
        {
            daemon.Kill();
        }
    }

    private static void Click(DBusConnection desktop)
    {
        using var writer = desktop.GetMessageWriter();
        writer.WriteSignalHeader(null, "/org/freedesktop/Notifications", "org.freedesktop.Notifications", "ActionInvoked", "us");
        writer.WriteUInt32(7);
        writer.WriteString("default");
        desktop.TrySendMessage(writer.CreateMessage());
    }

    private sealed class Desktop : IPathMethodHandler
    {
        public List<string> Texts { get; } = [];

        public int PictureBytes { get; private set; }

        public TaskCompletionSource<uint> Closed { get; } = new();

        public string Path => "/org/freedesktop/Notifications";

        public bool HandlesChildPaths => false;

        public ValueTask HandleMethodAsync(MethodContext context)
        {
            var reader = context.Request.GetBodyReader();
            if (context.Request.MemberAsString == "CloseNotification")
            {
                Closed.SetResult(reader.ReadUInt32());
                return default;
            }
            reader.ReadString();
            reader.ReadUInt32();
            reader.ReadString();
            Texts.Add(reader.ReadString());
            Texts.Add(reader.ReadString());
            reader.ReadArrayOfString();
            PictureBytes = reader.ReadDictionaryOfStringToVariantValue()["image-data"].GetItem(6).Count;
            using var writer = context.CreateReplyWriter("u");
            writer.WriteUInt32(7);
            context.Reply(writer.CreateMessage());
            return default;
        }
    }
}
