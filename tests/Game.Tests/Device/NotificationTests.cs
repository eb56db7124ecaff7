using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.Tests.Economy;
using Harborside.Game.Tests.LiveOps;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Device;

public sealed class NotificationTests : IDisposable
{
    private readonly TestTime _time = new();

    private static Game Current => ((IModelSceneRequest)Loader.LastSceneRequest!).Model!.Game!;

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Notifications_need_a_permission_and_a_click_on_one_works_in_the_current_session()
    {
        _time.EnterTown();
        var first = Current;
        first.CraneManager.AddTemporaryCranes(1, CurrencyType.Crane12h);
        first.LocalNotificationManager.RegisterNotificationProvider(new Reminder(200 * 86400, 0, 1));
        _time.Application.SetPaused(true);
        Assert.Empty(_time.Application.Desktop.Scheduled);

        first.LocalNotificationManager.PermissionStatus = NotificationPermissionStatus.Allowed;
        Assert.Same(first, ComeBackByClick(TimeSpan.FromMinutes(2)));

        // After a long absence a new session begins, in which the click must open the shop.
        Assert.NotSame(first, ComeBackByClick(TimeSpan.FromMinutes(40)));

        // Notifications are also scheduled when the player quits.
        _time.Application.Quit();
        var link = FindCranes();
        _time.Restart(TimeSpan.FromHours(2));
        _time.Application.OpenLink(link);
        _time.EnterTown();
        _time.Frames(2);
        Assert.True(Current.PopupManager.IsPopupRequested<ShopPopupRequest>(request => request.Tab is ShopMenuTabs.Residential));
        Assert.NotNull(Current.IslandsManager.CurrentIsland);
        Assert.Empty(_time.Application.Desktop.Scheduled);

        Game ComeBackByClick(TimeSpan later)
        {
            _time.Application.SetPaused(false);
            Current.PopupManager.CloseAllPopups();
            _time.Application.SetPaused(true);
            var scheduled = _time.Application.Desktop.Scheduled;
            Assert.Equal(scheduled.OrderBy(notification => notification.Time), scheduled);
            if (Current == first)
                Assert.Equal(["1", $"{200 * 86400}"], scheduled.Select(notification => notification.Text).Where(text => int.TryParse(text, out _)));
            _time.Application.OpenLink(FindCranes());
            _time.Minimise(later);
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
    public void Crash_causes_a_notification_if_the_player_allows_them()
    {
        var model = new Model();
        var game = model.StartGame();
        game.LocalNotificationManager.NotifyOfCrash();
        Assert.Empty(_time.Application.Desktop.Scheduled);
        game.LocalNotificationManager.PermissionStatus = NotificationPermissionStatus.Allowed;
        game.LocalNotificationManager.RegisterNotificationProvider(new Reminder(60));

        // The player has switched off all others.
        model.Device.Settings.ToggleNotifications(isOn: false);
        game.LocalNotificationManager.NotifyOfCrash();

        // The rest of the game still quits as usual, which must not remove the notification.
        _time.Application.Quit();
        var notification = Assert.Single(_time.Application.Desktop.Scheduled);
        Assert.Equal((Localization.Key("notification.crashed").Translate(), _time.Device.UtcNow.AddSeconds(3)), (notification.Text, notification.Time));
    }

    [Fact]
    public void Notifications_are_not_shown_again_when_a_minimised_game_is_closed()
    {
        var game = new Model().StartGame();
        game.LocalNotificationManager.PermissionStatus = NotificationPermissionStatus.Allowed;
        game.LocalNotificationManager.RegisterNotificationProvider(new Reminder(60));
        _time.Application.SetPaused(true);
        var scheduled = _time.Application.Desktop.Scheduled;
        _time.Application.Quit();
        Assert.Same(scheduled, _time.Application.Desktop.Scheduled);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Notification_with_a_faulty_text_does_not_prevent_the_last_save(bool isMinimised)
    {
        var game = new Model().StartGame();
        game.LocalNotificationManager.PermissionStatus = NotificationPermissionStatus.Allowed;
        game.LocalNotificationManager.RegisterNotificationProvider(new Reminder(60) { Text = "Starts in {0" });
        game.Balance.EarnCurrencies(Currency.GoldCurrency(7), CurrenciesEarnedReason.UnitTest);
        var gold = game.Balance.GetValue(CurrencyType.Gold);
        if (isMinimised)
            _time.Application.SetPaused(true);
        else
            _time.Application.Quit();

        Assert.Equal(gold, new StorageController().GameRoot.GetStorageDict("Balance").GetCurrencies("Balance").GetValue(CurrencyType.Gold));
    }

    [Fact]
    public void Permission_is_requested_after_the_first_daily_reward_and_again_a_day_later()
    {
        var game = new Model().StartGame();
        TestTutorials.SkipBeginning(game);
        ReachDailyRewards(game);
        OpenWoodenChest(game);
        Assert.Null(FindPermissionRequest(game));

        CollectDailyReward(game);
        FindPermissionRequest(game)!.RightButton!.Action!();
        game.PopupManager.CloseAllPopups();
        _time.Pass(TimeSpan.FromHours(25));

        // A chest from a reward isn't the free one.
        game.Balance.EarnCurrencies(new Currency(CurrencyType.WoodenTreasureChest, 1), CurrenciesEarnedReason.UnitTest);
        Assert.Null(FindPermissionRequest(game));

        OpenWoodenChest(game);
        FindPermissionRequest(game)!.LeftButton!.Action!();
        Assert.Equal(NotificationPermissionStatus.Allowed, game.LocalNotificationManager.PermissionStatus);
    }

    [Fact]
    public void Permission_is_requested_again_even_if_all_occasions_were_on_the_same_day()
    {
        var game = new Model().StartGame();
        TestTutorials.SkipBeginning(game);
        ReachDailyRewards(game);
        CollectDailyReward(game);
        Assert.NotNull(FindPermissionRequest(game));
        game.PopupManager.CloseAllPopups();

        OpenWoodenChest(game);
        var bank = (CommercialBuilding)game.Place("piggyBank");
        game.ConnectToRoad(bank);
        game.Balance.EarnCurrencies(Currency.CashCurrency(1_000_000), CurrenciesEarnedReason.UnitTest);
        bank.StartCurrencyConversion(
            game.CurrencyConversionManager.AvailableConversions.OfType<CurrencyConversionProperties>()
                .First(conversion => game.Balance.CanAfford(conversion.FromCurrency)));
        Assert.Null(FindPermissionRequest(game));

        _time.Pass(TimeSpan.FromHours(25));
        game.PopupManager.CloseAllPopups();
        OpenWoodenChest(game);
        Assert.NotNull(FindPermissionRequest(game));
    }

    [Fact]
    public void Click_on_the_notification_of_an_island_opens_it_if_it_is_unlocked()
    {
        var game = new Model().StartGame();
        var (home, islands) = (game.IslandsManager.Islands[0], game.IslandsManager);
        for (var shop = 0; shop < 5; shop++)
            game.Place("lemonadeStand");
        islands.CloseCurrentIsland();
        Assert.NotEmpty(home.GetNotifications());
        home.ShowNotificationPlace(game);
        islands.Islands[1].ShowNotificationPlace(game);
        Assert.Same(home, islands.CurrentIsland);
    }

    [Theory]
    [InlineData(NotificationPermissionStatus.Allowed, 8)]
    [InlineData(NotificationPermissionStatus.NotDetermined, 0)]
    public void Reward_for_coming_back_after_days_is_given_once_if_notifications_are_allowed(NotificationPermissionStatus decision, int keys)
    {
        Begin(decision);
        Assert.Equal(keys, ComeBack(TimeSpan.FromDays(6)));
        Assert.Equal(0, ComeBack(TimeSpan.FromHours(1)));
    }

    [Fact]
    public void Reward_for_coming_back_is_not_repeated_if_the_player_changes_the_clock()
    {
        Begin(NotificationPermissionStatus.Allowed);
        Assert.Equal(0, ComeBack(TimeSpan.FromHours(1), clockAhead: 14));

        // After a restart of the machine, the game has to rely on its clock.
        Assert.Equal(8, ComeBack(TimeSpan.FromHours(1), clockAhead: 14, "second"));
        Assert.Equal(0, ComeBack(TimeSpan.FromHours(1), clockAhead: -14, "third"));
        Assert.Equal(0, ComeBack(TimeSpan.FromHours(1), clockAhead: 14, "fourth"));
    }

    /// <summary>This player usually comes earlier than on the first day. The last session begins before that hour, and ends after it.</summary>
    [Fact]
    public void Reward_for_coming_back_is_due_at_the_usual_hour_and_given_once()
    {
        Begin(NotificationPermissionStatus.Allowed);
        Assert.Equal([0, 0, 3, 0, 0], new[] { 21, 4, 22, 2, 48 }.Select(hours => ComeBack(TimeSpan.FromHours(hours))));
        _time.Pass(TimeSpan.FromHours(22.9));
        Assert.Equal(5, ComeBack(TimeSpan.FromHours(27)));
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
        game.LocalNotificationManager.PermissionStatus = decision;
    }

    /// <returns>The number of silver keys that the player gets for coming back.</returns>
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

    private static void OpenWoodenChest(Game game)
    {
        var video = new ManualAdProvider();
        game.Ads.BuiltInAds.VideoPlayer = video;
        Assert.True(game.TreasureChestManager.OpenWoodenChest());
        video.End(isWatched: true);
    }

    private static void ReachDailyRewards(Game game)
    {
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(12)), CurrenciesEarnedReason.UnitTest);
        game.XPLevel.EarnLevelUpReward(12, () => { });
        game.PopupManager.CloseAllPopups();
    }

    private static void CollectDailyReward(Game game)
    {
        game.DailyProgressManager.PendingReward!.Collect();
        Assert.IsType<CollectVideoMultipliedRewardPopupRequest>(game.PopupManager.TopPopupRequest).OnCollect!();
    }

    private static GenericPopupRequest? FindPermissionRequest(Game game)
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

    private sealed class Reminder(params int[] seconds) : INotificationProvider
    {
        public string Text { get; init; } = "{0}";

        public IEnumerable<NotificationData> GetNotifications() => seconds.Select(delay => new NotificationData(
            NotificationId.ComeBack, NotificationChannelId.General, delay,
            Localization.Format(Localization.Literal(Text), Localization.Literal($"{delay}"))));
    }
}
