using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Device;

public sealed class NotificationTests : IDisposable
{
    private readonly TestTime _time = new();
    private Harborside.Game.Core.Game _game = new Model().StartGame();

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Who_is_away_is_reminded_only_if_he_allowed_it_and_only_until_he_is_back()
    {
        var heard = new List<string>();
        _time.Application.Desktop.Notified += (text, onClicked) =>
        {
            heard.Add(text);
            onClicked();
        };
        var (isShown, alarms) = (false, new Alarms());
        var manager = new LocalNotificationManager(new Settings(new StorageDictionary()), alarms);
        manager.RegisterNotificationProvider(new Reminder(3600, "later", () => { }));
        manager.RegisterNotificationProvider(new Reminder(60, "soon", () => isShown = true));
        manager.ApplicationPaused(true);
        Assert.Equal(0, alarms.Set);

        manager.PermissionStatus = NotificationPermissionStatus.Allowed;
        manager.ApplicationPaused(true);
        alarms.Pass(TimeSpan.FromMinutes(2));
        Patience.Await(() => heard.Count > 0);
        manager.ApplicationPaused(false);
        Assert.Equal(0, alarms.Set);
        Assert.Equal(["soon"], heard);
        _time.Frames(2);
        Assert.True(isShown);
    }

    [Fact]
    public void A_click_leads_to_what_the_reminder_tells_of()
    {
        _game.CraneManager.AddTemporaryCranes(1, CurrencyType.Crane12h);
        var crane = _game.CraneManager.GetNotifications().First()!;
        Assert.False(_game.PopupManager.IsPopupRequested<ShopPopupRequest>());
        crane.OnClicked!();
        Assert.True(_game.PopupManager.IsPopupRequested<ShopPopupRequest>());

        var (home, islands) = (_game.IslandsManager.Islands[0], _game.IslandsManager);
        for (var shop = 0; shop < 5; shop++)
            _game.Place("lemonadeStand");
        islands.CloseCurrentIsland();
        home.GetNotifications().First()!.OnClicked!();
        Assert.Same(home, islands.CurrentIsland);
    }

    [Fact]
    public void Who_stays_away_for_days_finds_what_was_kept_for_him_once()
    {
        TestTutorials.SkipBeginning(_game);
        _time.Restart(later: TimeSpan.FromDays(6));
        _game = new Model().StartGame();
        var kept = Assert.Single(
            _game.PopupManager.OpenedPopupRequests.Concat(Waiting()).OfType<ReceiveRewardPopupRequest>(),
            request => request.CurrenciesEarnedReason == CurrenciesEarnedReason.ComeBackNotification);
        Assert.Equal(8, kept.Reward.Currencies.GetValue(CurrencyType.SilverKey));

        _game.PopupManager.CloseAllPopups();
        _time.Restart(later: TimeSpan.FromHours(1));
        _game = new Model().StartGame();
        Assert.False(_game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(
            request => request.CurrenciesEarnedReason == CurrenciesEarnedReason.ComeBackNotification));

        // Whatever waits behind others.
        IEnumerable<PopupRequest> Waiting()
        {
            while (_game.PopupManager.TopPopupRequest is { } top)
            {
                _game.PopupManager.ClosePopup(top);
                if (_game.PopupManager.TopPopupRequest is { } next)
                    yield return next;
            }
        }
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

    private sealed class Reminder(int seconds, string text, Action onClicked) : INotificationProvider
    {
        public IEnumerable<NotificationData> GetNotifications() =>
            [new(NotificationId.ComeBack, NotificationChannelId.General, seconds, Localization.Literal(text), onClicked)];
    }
}
