using Harborside.Game.Backend;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.Tutorial;

namespace Harborside.Game.Tests.LiveOps;

/// <summary>A whole year with a player who looks in twice a day. The server inside the game tells what is on.</summary>
[TakesLong]
public sealed class EventYearTests : IDisposable
{
    private static readonly DateTime Start = new(2027, 1, 11, 7, 0, 0, DateTimeKind.Utc);

    private readonly TestTime _time = new(Start);
    private readonly LogCapture _log = new();
    private readonly List<Life> _lives = [];
    private int _announcements;
    private DateTime _lastCalendar;
    private readonly Harborside.Game.Core.Game _game;

    public EventYearTests()
    {
        ServerAddresses.Current.UseEmbeddedServer();
        TestTutorials.SkipBeginning(_game = new Model().StartGame());
        _game.Balance.EarnCurrencies(Currency.XPCurrency(_game.XPLevel.GetXpRequiredForLevel(3)), CurrenciesEarnedReason.Unknown);
        _game.XPLevel.EarnLevelUpReward(3, () => { });
        foreach (var liveOpsEvent in Timeline.LiveOpsEvents)
            Follow(liveOpsEvent);
        Timeline.LiveOpsEventAddedEvent += Follow;
        Events.TimelineUpdatedEvent += () => _lastCalendar = AntiCheatDateTime.UtcNow;
    }

    private LiveOpsEventsManager Events => _game.Get<Game.LiveOps.LiveOps>().LiveOpsEventsManager;

    private LiveOpsEventsTimeline Timeline => Events.Timeline;

    // The game asks once a day.
    private bool IsWaitingForCalendar => AntiCheatDateTime.UtcNow > _lastCalendar.AddDays(1).AddSeconds(1);

    public void Dispose()
    {
        _log.Dispose();
        _time.Dispose();
    }

    [Fact]
    public void Every_event_of_a_year_begins_speaks_pays_and_ends_once()
    {
        var mostAtATime = 0;
        var saved = new List<int>();
        for (var day = 0; day < 366; day++)
        {
            foreach (var hours in new[] { 11, 13 })
            {
                Visit();
                mostAtATime = Math.Max(mostAtATime, Timeline.LiveOpsEvents.Count(WantsAttention));
                _time.Pass(TimeSpan.FromHours(hours));
            }
            if (day % 90 == 89)
                saved.Add(StorageController.StorageToString(_game.Get<Game.LiveOps.LiveOps>().Serialize()).Length);
        }
        foreach (var life in _lives.OrderBy(life => life.Event.StartDateTime))
            Console.WriteLine($"{life.Event.StartDateTime:ddd dd.MM.} {life.Event.LiveOpsEventType,-16} {life}");

        Assert.Equal(2, mostAtATime);
        Assert.InRange(_announcements, 60, 140);
        var won = _game.BuildingWarehouseManager.NewBuildings.Select(building => building.BuildingProperties.BaseKey).ToHashSet();
        Assert.Superset(new HashSet<string> { "castle", "lanternTree", "roofVillage", "parcelTower", "stuckDoor", "streetClock" }, won);
        Assert.All(
            _lives.Where(life => life.Event.EndDateTime < AntiCheatDateTime.UtcNow.AddDays(-1)), life => Assert.Equal((1, 1), (life.Started, life.Ended)));
        Assert.DoesNotContain(_log.Entries, entry => entry.Type is LogType.Error or LogType.Exception);
        Assert.True(saved[^1] < 2 * saved[0], string.Join(' ', saved));
    }

    private static bool IsWaitingForPack(LiveOpsEvent liveOpsEvent) =>
        liveOpsEvent is { IsActive: true, IsAnnounced: false, StartAssetRequest.LoadedAsset: null };

    private static bool WantsAttention(LiveOpsEvent liveOpsEvent) => liveOpsEvent is { IsActive: true } and not ExtraXPEvent { StartAssetRequest: null };

    private void Follow(LiveOpsEvent liveOpsEvent)
    {
        var life = new Life(liveOpsEvent);
        _lives.Add(life);
        liveOpsEvent.StateChangedEvent += (_, state) => life.Started += state is LiveOpsEvent.State.Active ? 1 : 0;
        liveOpsEvent.LiveOpsEventEndedEvent += _ => life.Ended++;
    }

    private void Visit()
    {
        // Answers of the server and packs come while the player looks about.
        for (var frame = 0; frame < 12; frame++)
        {
            _time.Pass(60);

            // They come from a real server, for which a whole day here is over in a moment.
            _time.Await(() => !IsWaitingForCalendar && !Timeline.LiveOpsEvents.Any(IsWaitingForPack));
            for (var popups = 0; _game.PopupManager.TopPopupRequest is { } request; popups++)
            {
                Assert.True(popups < 20, $"{request.GetType().Name} can't be left");
                Answer(request);
            }
            for (var tutorials = _game.Get<TutorialManager>(); tutorials.HasActiveTutorial;)
                tutorials.QuitTutorial();

            // A new level may bring a postcard.
            _game.Get<DialogManager>().ActiveDialog?.SkipDialog();
        }
        Play();
    }

    /// <summary>Laps, slips and doors: enough for all of them in time.</summary>
    private void Play()
    {
        foreach (var type in new[] { CurrencyType.WeeklyChallengeEventScore, CurrencyType.Ticket })
        {
            if (_game.Balance.IsCurrencyRegistered(type))
                _game.Balance.EarnCurrencies(new Currency(type, 15), CurrenciesEarnedReason.UnitTest);
        }
        if (_game.Get<AdventCalendarEventManager>().CurrentEvent is { } calendar && calendar.GetRandomReward() is { } reward)
        {
            Assert.True(calendar.TryClaimReward(Enumerable.Range(0, calendar.TotalEventDays).First(door => calendar.TryGetReward(door) == null), reward));
            Pay(reward.Reward);
        }
        if (_game.Get<PresentsEventManager>().CurrentEvent is { } presents)
        {
            foreach (var milestone in presents.Milestones.Where(milestone => milestone.CanCollect).ToList())
                presents.Collect(milestone);
        }
    }

    private void Pay(Reward reward) => _game.RewardDistributor.AddPendingReward(reward, BuildingObtainSource.Unknown, CurrenciesEarnedReason.UnitTest);

    private void Answer(PopupRequest request)
    {
        if (request is PresentsEventPopupRequest { PresentsEvent: var presents })
            presents.IgnoreLastChanceReward();
        _announcements += request is AnnouncementPopupRequest or BaseEventHelpPopupRequest ? 1 : 0;
        _game.PopupManager.ClosePopup(request, instant: true);
        (request switch
        {
            AnnouncementPopupRequest announcement => announcement.CloseCallback,
            BaseEventHelpPopupRequest help => help.CloseCallback,
            EndOfEventPopupRequest end => end.CloseCallback,
            _ => null,
        })?.Invoke();
    }

    private sealed record Life(LiveOpsEvent Event)
    {
        public int Started { get; set; }

        public int Ended { get; set; }

        public override string ToString() => $"{Started} {Ended}";
    }
}
