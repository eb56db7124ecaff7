using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Device;

public sealed class NotificationTests : IDisposable
{
    private readonly TestTime _time = new();

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Who_is_away_is_reminded_only_if_he_allowed_it_and_a_click_leads_into_the_game_that_runs_then()
    {
        var heard = new List<string>();
        _time.Application.Desktop.Notified += (text, onClicked) =>
        {
            heard.Add(text);
            onClicked();
        };
        _time.EnterTown();
        var model = ((IModelSceneRequest)Loader.LastSceneRequest!).Model!;
        var (shown, alarms) = (new List<Harborside.Game.Core.Game>(), new Alarms());
        var manager = new LocalNotificationManager(new Settings(new StorageDictionary()), alarms);
        manager.RegisterNotificationProvider(new Reminder(3600, "later", _ => { }));
        manager.RegisterNotificationProvider(new Reminder(60, "soon", shown.Add));
        manager.ApplicationPaused(true);
        Assert.Equal(0, alarms.Set);

        manager.PermissionStatus = NotificationPermissionStatus.Allowed;
        LeaveFor(TimeSpan.FromMinutes(2));
        Assert.Equal(0, alarms.Set);
        Assert.Equal(["soon"], heard);
        Assert.Equal([model.Game!], shown);

        // After a long time a new session begins, and the old one leads nowhere.
        LeaveFor(TimeSpan.FromMinutes(40));
        _time.AwaitScene("Game");
        _time.Frames(2);
        Assert.Equal(2, shown.Distinct().Count());
        Assert.Same(model.Game, shown[^1]);

        void LeaveFor(TimeSpan time)
        {
            var before = heard.Count;
            manager.ApplicationPaused(true);
            alarms.Pass(TimeSpan.FromMinutes(2));
            Patience.Await(() => heard.Count > before);
            manager.ApplicationPaused(false);
            _time.Away(time);
            _time.Frames(2);
        }
    }

    [Theory]
    [InlineData(NotificationPermissionStatus.NotDetermined, true, 1)]
    [InlineData(NotificationPermissionStatus.NotDetermined, false, 0)]
    [InlineData(NotificationPermissionStatus.Denied, true, 0)]
    public void Whoever_opens_a_free_chest_is_asked_then_or_not_at_all(NotificationPermissionStatus decision, bool isRested, int questions)
    {
        var game = new Model().StartGame();
        TestTutorials.SkipBeginning(game);
        PlayOn(minutes: 120);
        if (!isRested)
            game.PopupManager.RequestSinglePopup(new DailyProgressPopupRequest());
        PlayOn(minutes: 1);
        var (storage, asked) = (new StorageDictionary(), 0);
        storage.GetStorageDict("DailyRewardTrigger").Set("TriggerHasBeenFired", true);
        LocalNotificationPermissionRequester.Create(storage, game).OnGameStarted();
        game.PopupManager.PopupOpenedEvent += request =>
            asked += request is GenericPopupRequest { AnalyticsScreenName: "notification_permission_request" } ? 1 : 0;
        game.GameStats.TreasureChestOpened(TreasureChestType.Wooden, new Currency(), isVideoWatched: false);
        Assert.Equal(0, asked);

        game.LocalNotificationManager.PermissionStatus = decision;
        game.PopupManager.RequestSinglePopup(new GenericPopupRequest("chest"));
        PlayOn(minutes: 30);
        Assert.Equal(questions, asked);

        void PlayOn(int minutes)
        {
            for (var minute = 0; minute < minutes; minute++)
            {
                game.PopupManager.CloseAllPopups();
                game.Get<TutorialManager>().QuitTutorial();
                _time.Pass(60);
            }
        }
    }

    [Fact]
    public void A_click_leads_to_what_the_reminder_tells_of()
    {
        var game = new Model().StartGame();
        game.CraneManager.AddTemporaryCranes(1, CurrencyType.Crane12h);
        var crane = game.CraneManager.GetNotifications().First()!;
        Assert.False(game.PopupManager.IsPopupRequested<ShopPopupRequest>());
        crane.OnClicked!(game);
        Assert.True(game.PopupManager.IsPopupRequested<ShopPopupRequest>());

        var (home, islands) = (game.IslandsManager.Islands[0], game.IslandsManager);
        for (var shop = 0; shop < 5; shop++)
            game.Place("lemonadeStand");
        islands.CloseCurrentIsland();
        home.GetNotifications().First()!.OnClicked!(game);
        Assert.Same(home, islands.CurrentIsland);
    }

    [Fact]
    public void Who_stays_away_for_days_finds_what_was_kept_for_him_once()
    {
        TestTutorials.SkipBeginning(new Model().StartGame());
        Assert.Equal(8, ComeBack(TimeSpan.FromDays(6)));
        Assert.Equal(0, ComeBack(TimeSpan.FromHours(1)));
    }

    [Fact]
    public void Who_moves_the_clock_finds_nothing_twice()
    {
        TestTutorials.SkipBeginning(new Model().StartGame());
        Assert.Equal(0, ComeBack(TimeSpan.FromHours(1), clockAhead: 14));

        // A machine that was started meanwhile has no better clock.
        Assert.Equal(8, ComeBack(TimeSpan.FromHours(1), clockAhead: 14, "second"));
        Assert.Equal(0, ComeBack(TimeSpan.FromHours(1), clockAhead: -14, "third"));
        Assert.Equal(0, ComeBack(TimeSpan.FromHours(1), clockAhead: 14, "fourth"));
    }

    /// <returns>The keys that were kept.</returns>
    private int ComeBack(TimeSpan later, int clockAhead = 0, string? bootId = null)
    {
        _time.Device.UtcNow += TimeSpan.FromDays(clockAhead);
        _time.Device.BootId = bootId ?? _time.Device.BootId;
        _time.Restart(later);
        var (game, keys) = (new Model().StartGame(), 0L);
        game.PopupManager.PopupEndedEvent += ended => keys +=
            ended is ReceiveRewardPopupRequest { CurrenciesEarnedReason: CurrenciesEarnedReason.ComeBackNotification } kept
                ? kept.Reward.Currencies.GetValue(CurrencyType.SilverKey)
                : 0;
        game.PopupManager.CloseAllPopups();
        return (int)keys;
    }

    /// <summary>Timers that ring when the test says so.</summary>
    private sealed class Alarms : TimeProvider
    {
        private readonly List<Alarm> _alarms = [];

        public int Set => _alarms.Count;

        public void Pass(TimeSpan time) => _alarms.Where(alarm => alarm.Due <= time).ToList().ForEach(alarm => alarm.Ring());

        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
        {
            var alarm = new Alarm(dueTime, () => callback(state), _alarms);
            _alarms.Add(alarm);
            return alarm;
        }

        private sealed record Alarm(TimeSpan Due, Action Ring, List<Alarm> All) : ITimer
        {
            public bool Change(TimeSpan dueTime, TimeSpan period) => true;

            public void Dispose() => All.Remove(this);

            public ValueTask DisposeAsync()
            {
                Dispose();
                return ValueTask.CompletedTask;
            }
        }
    }

    private sealed class Reminder(int seconds, string text, Action<Harborside.Game.Core.Game> onClicked) : INotificationProvider
    {
        public IEnumerable<NotificationData> GetNotifications() =>
            [new(NotificationId.ComeBack, NotificationChannelId.General, seconds, Localization.Literal(text), onClicked)];
    }
}
