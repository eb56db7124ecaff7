using Tmds.DBus.Protocol;

namespace Harborside.Engine.Tests;

public sealed class LinuxNotifierTests
{
    [Fact]
    public async Task Notification_is_shown_and_a_click_on_it_is_handled()
    {
        using var desktop = await PrivateDesktop.Open();

        // The bus exists, but has no notification service yet.
        await Assert.ThrowsAsync<DBusErrorReplyException>(() => LinuxNotifier.Connect(desktop.Address, "icon.png"));
        await desktop.ShowNotifications();

        using var notifier = await LinuxNotifier.Connect(desktop.Address, "/games/my icon.png");
        var (clicked, started) = (new TaskCompletionSource(), new TaskCompletionSource());
        await notifier.Notify("Harborside", "The Chair has saved your place.", () =>
        {
            clicked.SetResult();
            started.Task.Wait();
        });
        Assert.Equal(["Harborside", "The Chair has saved your place.", "file:///games/my%20icon.png"], desktop.Texts);
        desktop.Signal("ActionInvoked", 7);
        await clicked.Task.WaitAsync(PrivateDesktop.Timeout, TestContext.Current.CancellationToken);

        // The notification stays until its click has been handled, because the program may end after that.
        await AssertSeenAfter(started.SetResult);

        await notifier.Notify("Harborside", "There is tea.", () => { });
        notifier.CloseAll();
        Assert.Equal(8u, await desktop.Closed.Task.WaitAsync(PrivateDesktop.Timeout, TestContext.Current.CancellationToken));

        await notifier.Notify("Harborside", "There is cake.", () => { });
        await AssertSeenAfter(() => desktop.Signal("NotificationClosed", 9));

        async Task AssertSeenAfter(Action see)
        {
            var seen = Task.Run(notifier.WaitUntilAllClosed, TestContext.Current.CancellationToken);
            await Task.Delay(100, TestContext.Current.CancellationToken);
            Assert.False(seen.IsCompleted);
            see();
            await seen.WaitAsync(PrivateDesktop.Timeout, TestContext.Current.CancellationToken);
        }
    }
}
