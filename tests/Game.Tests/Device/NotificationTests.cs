using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.Tests.Economy;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Device;

public sealed class NotificationTests : IDisposable
{
    private readonly TestTime _time = new();

    private static Harborside.Game.Core.Game Current => ((IModelSceneRequest)Loader.LastSceneRequest!).Model!.Game!;

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Who_is_away_is_reminded_only_if_he_allowed_it_and_a_click_leads_into_the_game_that_runs_then()
    {
        _time.EnterTown();
        var first = Current;
        first.CraneManager.AddTemporaryCranes(1, CurrencyType.Crane12h);
        first.LocalNotificationManager.RegisterNotificationProvider(new Reminder(200 * 86400, 0, 1));
        _time.Application.SetPaused(true);
        Assert.Empty(_time.Application.Desktop.Scheduled);

        first.LocalNotificationManager.PermissionStatus = NotificationPermissionStatus.Allowed;
        Assert.Same(first, ComeBackByClick(TimeSpan.FromMinutes(2)));

        // After a long time a new session begins, and the old one leads nowhere.
        Assert.NotSame(first, ComeBackByClick(TimeSpan.FromMinutes(40)));

        // Whoever closes the game is reminded too.
        _time.Application.Quit();
        var link = FindCranes();
        _time.Restart(TimeSpan.FromHours(2));
        _time.Application.OpenLink(link);
        _time.EnterTown();
        _time.Frames(2);
        Assert.True(Current.PopupManager.IsPopupRequested<ShopPopupRequest>());
        Assert.Empty(_time.Application.Desktop.Scheduled);

        Harborside.Game.Core.Game ComeBackByClick(TimeSpan later)
        {
            _time.Application.SetPaused(false);
            Current.PopupManager.CloseAllPopups();
            _time.Application.SetPaused(true);
            var scheduled = _time.Application.Desktop.Scheduled;
            Assert.Equal(scheduled.OrderBy(notification => notification.Time), scheduled);
            if (Current == first)
                Assert.Equal(["1", $"{200 * 86400}"], scheduled.Select(notification => notification.Text).Where(text => int.TryParse(text, out _)));
            _time.Application.OpenLink(FindCranes());
            _time.Away(later);
            Polling.Until(() => !Loader.IsLoading, () => _time.Frames());
            _time.Frames(2);
            Assert.Empty(_time.Application.Desktop.Scheduled);
            Assert.True(Current.PopupManager.IsPopupRequested<ShopPopupRequest>());
            return Current;
        }

        string FindCranes() =>
            _time.Application.Desktop.Scheduled.Select(notification => notification.Link).First(link => link.EndsWith("cranes", StringComparison.Ordinal))!;
    }

    [Fact]
    public void Who_wants_to_be_told_hears_of_a_fall()
    {
        var game = new Model().StartGame();
        game.LocalNotificationManager.NotifyOfCrash();
        Assert.Empty(_time.Application.Desktop.Scheduled);
        game.LocalNotificationManager.PermissionStatus = NotificationPermissionStatus.Allowed;
        game.LocalNotificationManager.NotifyOfCrash();

        // What is left of the game still ends as usual.
        _time.Application.Quit();
        var notification = _time.Application.Desktop.Scheduled[0];
        Assert.Equal((Localization.Key("notification.crashed").Translate(), _time.Device.UtcNow.AddSeconds(3)), (notification.Text, notification.Time));
    }

    [Fact]
    public void Whoever_takes_his_first_daily_present_is_asked_at_once_and_again_when_a_day_has_passed()
    {
        var game = new Model().StartGame();
        TestTutorials.SkipBeginning(game);
        OpenChest();
        Assert.Null(FindQuestion());

        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(12)), CurrenciesEarnedReason.UnitTest);
        game.XPLevel.EarnLevelUpReward(12, () => { });
        game.PopupManager.CloseAllPopups();
        game.DailyProgressManager.PendingReward!.Collect();
        Assert.IsType<CollectVideoMultipliedRewardPopupRequest>(game.PopupManager.TopPopupRequest).OnCollect!();
        FindQuestion()!.RightButton!.Action!();
        game.PopupManager.CloseAllPopups();
        _time.Pass(TimeSpan.FromHours(25));
        Assert.Null(FindQuestion());

        OpenChest();
        FindQuestion()!.LeftButton!.Action!();
        Assert.Equal(NotificationPermissionStatus.Allowed, game.LocalNotificationManager.PermissionStatus);

        void OpenChest() => game.GameStats.TreasureChestOpened(TreasureChestType.Wooden, new Currency(), isVideoWatched: false);

        GenericPopupRequest? FindQuestion()
        {
            GenericPopupRequest? found = null;
            game.PopupManager.IsPopupRequested<GenericPopupRequest>(request =>
            {
                if (request.AnalyticsScreenName == "notification_permission_request")
                    found = request;
                return found != null;
            });
            return found;
        }
    }

    [Fact]
    public void A_click_on_what_an_island_says_leads_there()
    {
        var game = new Model().StartGame();
        var (home, islands) = (game.IslandsManager.Islands[0], game.IslandsManager);
        for (var shop = 0; shop < 5; shop++)
            game.Place("lemonadeStand");
        islands.CloseCurrentIsland();
        Assert.NotEmpty(home.GetNotifications());
        home.ShowNotificationPlace(game);
        Assert.Same(home, islands.CurrentIsland);
    }

    [Theory]
    [InlineData(NotificationPermissionStatus.Allowed, 8)]
    [InlineData(NotificationPermissionStatus.NotDetermined, 0)]
    public void Who_may_be_reminded_and_stays_away_for_days_finds_what_was_kept_for_him_once(NotificationPermissionStatus decision, int keys)
    {
        Begin(decision);
        Assert.Equal(keys, ComeBack(TimeSpan.FromDays(6)));
        Assert.Equal(0, ComeBack(TimeSpan.FromHours(1)));
    }

    [Fact]
    public void Who_moves_the_clock_finds_nothing_twice()
    {
        Begin(NotificationPermissionStatus.Allowed);
        Assert.Equal(0, ComeBack(TimeSpan.FromHours(1), clockAhead: 14));

        // A machine that was started meanwhile has no better clock.
        Assert.Equal(8, ComeBack(TimeSpan.FromHours(1), clockAhead: 14, "second"));
        Assert.Equal(0, ComeBack(TimeSpan.FromHours(1), clockAhead: -14, "third"));
        Assert.Equal(0, ComeBack(TimeSpan.FromHours(1), clockAhead: 14, "fourth"));
    }

    [Fact]
    public void Come_back_reward_can_be_a_kind_of_road()
    {
        var group = TestEconomy.ParseGroup("two.days = 2\ntwo.enabled = true\ntwo.roadReward = [MuddyPath]");
        var buildings = new Model().StartGame().Properties.BuildingPropertiesList;
        Assert.Equal([RoadType.MuddyPath], new ComeBackRewardProperties(group, buildings).Reward.Roads);
    }

    private static void Begin(NotificationPermissionStatus decision)
    {
        var game = new Model().StartGame();
        TestTutorials.SkipBeginning(game);
        game.LocalNotificationManager.PermissionStatus = decision;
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

    private sealed class Reminder(params int[] seconds) : INotificationProvider
    {
        public IEnumerable<NotificationData> GetNotifications() => seconds.Select(static delay =>
            new NotificationData(NotificationId.ComeBack, NotificationChannelId.General, delay, Localization.Literal($"{delay}")));
    }
}
