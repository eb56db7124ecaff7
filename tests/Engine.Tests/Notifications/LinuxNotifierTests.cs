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

    [Theory]
    [InlineData("ActionInvoked", 2)]
    [InlineData("NotificationClosed", 0)]
    public async Task Click_or_closing_is_handled_even_if_it_is_reported_before_the_id(string signal, int expectedClicks)
    {
        using var desktop = await PrivateDesktop.Open();
        await desktop.ShowNotifications();
        using var notifier = await LinuxNotifier.Connect(desktop.Address, "icon.png");
        desktop.Reaction = signal;
        var clicks = 0;
        await notifier.Notify("Harborside", "There is tea.", () => clicks++);
        await notifier.Notify("Harborside", "There is cake.", () => clicks++);
        await Task.Run(notifier.WaitUntilAllClosed, TestContext.Current.CancellationToken)
            .WaitAsync(PrivateDesktop.Timeout, TestContext.Current.CancellationToken);
        Assert.Equal(expectedClicks, clicks);
    }

    [Fact]
    public async Task Nothing_waits_for_a_click_after_the_session_of_the_desktop_has_ended()
    {
        using var desktop = await PrivateDesktop.Open();
        await desktop.ShowNotifications();
        using var notifier = await LinuxNotifier.Connect(desktop.Address, "icon.png");
        await notifier.Notify("Harborside", "There is tea.", () => { });
        desktop.End();
        await Task.Run(notifier.WaitUntilAllClosed, TestContext.Current.CancellationToken)
            .WaitAsync(PrivateDesktop.Timeout, TestContext.Current.CancellationToken);
    }
}
