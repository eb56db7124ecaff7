using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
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
        var isShown = false;
        var (soon, later) = (new Reminder(1, "soon", () => isShown = true), new Reminder(5, "later", () => { }));
        _game.LocalNotificationManager.RegisterNotificationProvider(later);
        _game.LocalNotificationManager.RegisterNotificationProvider(soon);
        _time.Application.SetPaused(true);
        Thread.Sleep(1200);
        _time.Application.SetPaused(false);
        Assert.Empty(heard);

        _game.LocalNotificationManager.PermissionStatus = NotificationPermissionStatus.Allowed;
        _time.Application.SetPaused(true);
        Patience.Await(() => heard.Count > 0);
        _time.Application.SetPaused(false);
        Thread.Sleep(5000);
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

        kept.OnCollect!(kept.Reward);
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

    private sealed class Reminder(int seconds, string text, Action onClicked) : INotificationProvider
    {
        public IEnumerable<NotificationData> GetNotifications() =>
            [new(NotificationId.ComeBack, NotificationChannelId.General, seconds, Localization.Literal(text), onClicked)];
    }
}
