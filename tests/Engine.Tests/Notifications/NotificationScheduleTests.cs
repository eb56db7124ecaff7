namespace Harborside.Engine.Tests;

public sealed class NotificationScheduleTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("harborside-test-").FullName;
    private readonly List<string> _shown = [];

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Each_notification_is_shown_once_at_its_time_even_if_the_program_restarts()
    {
        Schedule(Due("chest", 0.3), Due("cranes", 0.3), Due("profit", 0.6), Due("come back", 9e6));
        using var killed = new CancellationTokenSource();
        Tell(notification =>
        {
            Assert.True(DateTime.UtcNow >= notification.Time);
            if (_shown.Count == 2)
                killed.Cancel();
        }, killed.Token);
        Assert.Equal(["chest", "cranes"], _shown);

        using var next = new CancellationTokenSource(TimeSpan.FromMinutes(1));
        Tell(_ => next.Cancel(), next.Token);
        Assert.Equal(["chest", "cranes", "profit"], _shown);
    }

    [Fact]
    public void After_days_with_the_computer_off_only_the_last_valid_notification_is_shown()
    {
        Schedule(Due("chest", -3 * 86400), Due("come back", -2 * 86400), Due("the event ends tomorrow", -86400, passesSoon: true));
        Tell(_ => { }, TestContext.Current.CancellationToken);
        Tell(_ => { }, TestContext.Current.CancellationToken);
        Assert.Equal(["come back"], _shown);
    }

    [Fact]
    public void No_more_notifications_are_shown_when_the_player_is_back()
    {
        Schedule(Due("chest", 0.1), Due("cranes", 0.3));
        Tell(_ => new NotificationSchedule(_folder).Clear(), TestContext.Current.CancellationToken);
        Assert.Equal(["chest"], _shown);
        Assert.Empty(Directory.GetFiles(_folder));
    }

    private static ScheduledNotification Due(string text, double seconds, bool passesSoon = false) =>
        new(DateTime.UtcNow.AddSeconds(seconds), "Harborside", text, "harborside:show", passesSoon);

    private void Schedule(params ScheduledNotification[] notifications) => new NotificationSchedule(_folder).Write(notifications);

    private void Tell(Action<ScheduledNotification> onShown, CancellationToken end) => new NotificationSchedule(_folder).ShowWhenDue(
        notification =>
        {
            _shown.Add(notification.Text);
            onShown(notification);
        }, end);
}
