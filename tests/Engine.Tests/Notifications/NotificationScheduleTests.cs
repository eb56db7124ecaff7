namespace Harborside.Engine.Tests;

public sealed class NotificationScheduleTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("harborside-test-").FullName;
    private readonly List<string> _told = [];

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Everything_is_told_at_its_time_and_once_whoever_waits()
    {
        Schedule(Due("chest", 0.3), Due("cranes", 0.3), Due("profit", 0.6), Due("come back", 9e6));
        using var killed = new CancellationTokenSource();
        Tell(notification =>
        {
            Assert.True(DateTime.UtcNow >= notification.Time);
            if (_told.Count == 2)
                killed.Cancel();
        }, killed.Token);
        Assert.Equal(["chest", "cranes"], _told);

        using var next = new CancellationTokenSource(TimeSpan.FromSeconds(1));
        Tell(_ => { }, next.Token);
        Assert.Equal(["chest", "cranes", "profit"], _told);
    }

    [Fact]
    public void After_days_with_the_computer_off_one_thing_is_told_that_still_holds()
    {
        Schedule(Due("chest", -3 * 86400), Due("come back", -2 * 86400), Due("the event ends tomorrow", -86400, passesSoon: true));
        Tell(_ => { }, TestContext.Current.CancellationToken);
        Tell(_ => { }, TestContext.Current.CancellationToken);
        Assert.Equal(["come back"], _told);
    }

    [Fact]
    public void Nobody_is_reminded_once_the_player_is_back()
    {
        Schedule(Due("chest", 0.1), Due("cranes", 0.3));
        Tell(_ => new NotificationSchedule(_folder).Clear(), TestContext.Current.CancellationToken);
        Assert.Equal(["chest"], _told);
        Assert.Empty(Directory.GetFiles(_folder));
    }

    private static ScheduledNotification Due(string text, double seconds, bool passesSoon = false) =>
        new(DateTime.UtcNow.AddSeconds(seconds), "Harborside", text, "harborside:show", passesSoon);

    private void Schedule(params ScheduledNotification[] notifications) => new NotificationSchedule(_folder).Write(notifications);

    private void Tell(Action<ScheduledNotification> onTold, CancellationToken end) => new NotificationSchedule(_folder).Tell(
        notification =>
        {
            _told.Add(notification.Text);
            onTold(notification);
        }, end);
}
