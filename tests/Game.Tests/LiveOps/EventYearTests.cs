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

/// <summary>A whole year with a player who starts the game twice a day. The server inside the game provides the events.</summary>
[TakesLong]
public sealed class EventYearTests : IDisposable
{
    private static readonly DateTime Start = new(2027, 1, 11, 7, 0, 0, DateTimeKind.Utc);

    private readonly TestTime _time = new(Start);
    private readonly LogCapture _log = new();
    private readonly List<EventProgress> _progress = [];
    private int _announcements;
    private DateTime _lastCalendar;
    private readonly Game _game;

    public EventYearTests()
    {
        ServerAddresses.Current.UseEmbeddedServer();
        TestTutorials.SkipBeginning(_game = new Model().StartGame());
        EventStarter.ReachLevelOfCalendar(_game);
        foreach (var liveOpsEvent in Timeline.LiveOpsEvents)
            Follow(liveOpsEvent);
        Timeline.LiveOpsEventAddedEvent += Follow;
        Events.TimelineUpdatedEvent += () => _lastCalendar = AntiCheatDateTime.UtcNow;
    }

    private LiveOpsEventsManager Events => _game.Get<Harborside.Game.LiveOps.LiveOps>().LiveOpsEventsManager;

    private LiveOpsEventsTimeline Timeline => Events.Timeline;

    // The game requests the calendar once a day.
    private bool IsWaitingForCalendar => AntiCheatDateTime.UtcNow > _lastCalendar.AddDays(1).AddSeconds(1);

    public void Dispose()
    {
        _log.Dispose();
        _time.Dispose();
    }

    [Fact]
    public void Each_event_of_a_year_starts_and_ends_once_and_gives_its_rewards()
    {
        var maxSimultaneous = 0;
        var saved = new List<int>();
        for (var day = 0; day < 366; day++)
        {
            foreach (var hours in new[] { 11, 13 })
            {
                Visit();
                maxSimultaneous = Math.Max(maxSimultaneous, Timeline.LiveOpsEvents.Count(WantsAttention));
                _time.Pass(TimeSpan.FromHours(hours));
            }
            if (day % 90 == 89)
                saved.Add(StorageController.StorageToString(_game.Get<Harborside.Game.LiveOps.LiveOps>().Serialize()).Length);
        }
        foreach (var progress in _progress.OrderBy(progress => progress.Event.StartDateTime))
            Console.WriteLine($"{progress.Event.StartDateTime:ddd dd.MM.} {progress.Event.LiveOpsEventType,-16} {progress}");

        Assert.Equal(2, maxSimultaneous);
        Assert.InRange(_announcements, 60, 140);
        var won = _game.BuildingWarehouseManager.NewBuildings.Select(building => building.BuildingProperties.BaseKey).ToHashSet();
        Assert.Superset(new HashSet<string> { "castle", "lanternTree", "roofVillage", "parcelTower", "stuckDoor", "streetClock" }, won);
        Assert.All(
            _progress.Where(progress => progress.Event.EndDateTime < AntiCheatDateTime.UtcNow.AddDays(-1)),
            progress => Assert.Equal((1, 1), (progress.Started, progress.Ended)));
        Assert.DoesNotContain(_log.Entries, entry => entry.Type is LogType.Error or LogType.Exception);
        Assert.True(saved[^1] < 2 * saved[0], string.Join(' ', saved));
    }

    private static bool IsWaitingForPack(LiveOpsEvent liveOpsEvent) =>
        liveOpsEvent is { IsActive: true, ShouldShowStartAnnouncement: true, StartAssetRequest.LoadedAsset: null };

    private static bool WantsAttention(LiveOpsEvent liveOpsEvent) => liveOpsEvent is { IsActive: true } and not ExtraXPEvent { StartAssetRequest: null };

    private void Follow(LiveOpsEvent liveOpsEvent)
    {
        var progress = new EventProgress(liveOpsEvent);
        _progress.Add(progress);
        liveOpsEvent.LiveOpsEventStartedEvent += _ => progress.Started++;
        liveOpsEvent.LiveOpsEventEndedEvent += _ => progress.Ended++;
    }

    private void Visit()
    {
        // Responses of the server and asset packs arrive during this time.
        for (var frame = 0; frame < 12; frame++)
        {
            _time.Pass(60);

            // The server runs in real time, in which a simulated day takes only a moment.
            _time.Await(() => !IsWaitingForCalendar && !Timeline.LiveOpsEvents.Any(IsWaitingForPack));
            for (var popups = 0; _game.PopupManager.TopPopupRequest is { } request; popups++)
            {
                Assert.True(popups < 20, $"{request.GetType().Name} can't be left");
                Leave(request);
            }
            for (var tutorials = _game.TutorialManager; tutorials.HasActiveTutorial;)
                tutorials.QuitTutorial();

            // A new level can start a dialog.
            _game.DialogManager.ActiveDialog?.SkipDialog();
        }
        Play();
    }

    /// <summary>Earns enough in each event to complete it in time.</summary>
    private void Play()
    {
        foreach (var type in new[] { CurrencyType.WeeklyChallengeEventScore, CurrencyType.Ticket })
        {
            if (_game.Balance.IsCurrencyRegistered(type))
                _game.Balance.EarnCurrencies(new Currency(type, 15), CurrenciesEarnedReason.UnitTest);
        }
        if (_game.AdventCalendarEventManager.CurrentEvent is { } calendar && calendar.GetRandomReward() is { } reward)
        {
            Assert.True(calendar.ClaimReward(Enumerable.Range(0, calendar.TotalEventDays).First(door => calendar.HasIndexBeenClaimed(door) == null), reward));
            Pay(reward.Reward);
        }
        if (_game.PresentsEventManager.CurrentEvent is { } presents)
        {
            foreach (var milestone in presents.Milestones.Where(milestone => milestone.CanCollect).ToList())
                presents.Collect(milestone);
        }
    }

    private void Pay(Reward reward) => _game.RewardDistributor.AddPendingReward(reward, BuildingObtainSource.Unknown, CurrenciesEarnedReason.UnitTest);

    private void Leave(PopupRequest request)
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

    private sealed record EventProgress(LiveOpsEvent Event)
    {
        public int Started { get; set; }

        public int Ended { get; set; }

        public override string ToString() => $"{Started} {Ended}";
    }
}
