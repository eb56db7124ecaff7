using Harborside.Game.Device;
using Harborside.Game.Persistence;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.LiveOps;

/// <summary>
/// The advent calendar. The player can open one door a day and gets a random reward. Days on which no door was opened can't be made up for.
/// </summary>
public sealed class AdventCalendarEvent
    : GameplayEvent<AdventCalendarLiveOpsEvent, AdventCalendarLiveOpsEventProperties, AdventCalendarEventAssets>, INotificationProvider
{
    /// <summary>Number of doors in a row of the popup.</summary>
    public const int ItemsInRow = 8;

    private const string HasClaimedRewardTodayKey = "HasClaimedRewardToday";
    private const string HasShownInitialHelpPopupKey = "_hasShownInitialHelpPopup";
    private const string RewardBagsKey = "weeks";
    private const string LastClaimedKey = "LastClaimed";
    private const string ItemColoursKey = "ItemColours";
    private const string DailyManagerKey = "AdventCalendarDailyManager";

    private static readonly PresentColours[] Colours = Enum.GetValues<PresentColours>();

    private readonly Game _game;
    private readonly AdventCalendarEventLocalProperties _properties;
    private readonly AdventCalendarDailyManager _dailyManager;
    private readonly AdventCalendarEventPopupRequest _eventPopupRequest;
    private readonly List<AdventCalendarRewardBag> _rewardBags;
    private readonly IReadOnlyList<PresentColours> _itemColours;
    private readonly EventIntroduction _introduction;
    private bool _hasClaimedRewardToday;
    private DateTime _lastClaimedDateTime;

    public AdventCalendarEvent(StorageDictionary storage, AdventCalendarLiveOpsEvent liveOpsEvent, Game game)
        : base(storage, liveOpsEvent, game.Balance)
    {
        (_game, _properties) = (game, game.Properties.AdventCalendarEventLocalProperties);
        _eventPopupRequest = new AdventCalendarEventPopupRequest(this);
        _hasClaimedRewardToday = storage.Get(HasClaimedRewardTodayKey, false);
        _introduction = new EventIntroduction(
            storage, HasShownInitialHelpPopupKey, game, this,
            onSeen => new AdventCalendarEventHelpPopupRequest(BaseEventHelpPopupRequest.ContentType.Announcement, this, onSeen));
        _rewardBags = storage.GetModels(RewardBagsKey, node => new AdventCalendarRewardBag(node, game.Properties.BuildingPropertiesList));
        _lastClaimedDateTime = storage.GetDateTime(LastClaimedKey, DateTime.MinValue);
        _itemColours = storage.Contains(ItemColoursKey) ? storage.GetEnums<PresentColours>(ItemColoursKey) : DrawItemColours(TotalEventDays);
        _dailyManager = new AdventCalendarDailyManager(
            storage.GetStorageDict(DailyManagerKey), game.GameRoutineRunner, _properties.DayRefreshTimeOffset);
        _dailyManager.DayLapsedEvent += OnDayLapsed;
        game.LocalNotificationManager.RegisterNotificationProvider(this);
    }

    public event Action<bool>? CanClaimRewardChangedEvent;

    public enum PresentColours
    {
        Blue = 0,
        Green = 1,
        Red = 2,
        Yellow = 3,
    }

    /// <summary>The rewards from which the next door gets one; null before the event has begun.</summary>
    public AdventCalendarRewardBag? CurrentRewardBag => _rewardBags.Last();

    public bool CanClaimReward => !_hasClaimedRewardToday && !AreAllDoorsOpen;

    /// <summary>When the next day of the calendar begins, and with it the next door can be opened.</summary>
    public DateTime? TimeTillNextDay => _dailyManager.EndTimestampUTC;

    /// <summary>The number of days, which is also the number of doors.</summary>
    public int TotalEventDays => (EndTime.Date - StartTime.Date).Days;

    /// <summary>Counted from 1.</summary>
    public int CurrentEventDay => (AntiCheatDateTime.UtcNow.Date - StartTime.Date).Days + 1;

    /// <summary>Whether no more doors can be opened, because all are open or no day is left.</summary>
    public bool HaveAllRewardsBeenClaimed => AreAllDoorsOpen || CurrentEventDay + (CanClaimReward ? 0 : 1) > TotalEventDays;

    /// <summary>Whether every door is open. After a missed day this never becomes true.</summary>
    public bool AreAllDoorsOpen => Enumerable.Range(0, TotalEventDays).All(door => HasIndexBeenClaimed(door) != null);

    /// <summary>The building that the help popup shows as the main reward.</summary>
    public Buildings.BuildingProperties HelpPopupBuilding => _properties.HelpPopupBuilding;

    protected override bool CanEndAfterExpire => true;

    public void OpenEventPopup()
    {
        if (!_game.PopupManager.IsPopupRequested(_eventPopupRequest))
            _game.PopupManager.RequestSinglePopup(_eventPopupRequest);
    }

    /// <summary>Picks a reward for today's door; null if the player has already opened a door today.</summary>
    public AdventCalendarReward? GetRandomReward() => CanClaimReward ? CurrentRewardBag?.GetRandomReward() : null;

    /// <summary>Opens a door and marks its reward as claimed. The caller pays the reward out.</summary>
    public bool ClaimReward(int popupItemIndex, AdventCalendarReward reward)
    {
        if (_hasClaimedRewardToday || reward.HasBeenClaimed || HasIndexBeenClaimed(popupItemIndex) != null)
            return false;
        reward.SetRewardClaimed(popupItemIndex);
        (_hasClaimedRewardToday, _lastClaimedDateTime) = (true, AntiCheatDateTime.UtcNow);
        CanClaimRewardChangedEvent?.Invoke(false);
        Analytics.AdventCalendarEventRewardClaimed(reward.Reward);
        TryCreateNextRewardBag();
        return true;
    }

    /// <summary>Gets the reward of an open door; null if the door is closed.</summary>
    public AdventCalendarReward? HasIndexBeenClaimed(int popupItemIndex) =>
        _rewardBags.SelectMany(bag => bag.ClaimedRewards).FirstOrDefault(reward => reward.PopupItemIndex == popupItemIndex);

    public PresentColours GetColour(int itemIndex) => itemIndex < _itemColours.Count ? _itemColours[itemIndex] : Colours[itemIndex % Colours.Length];

    /// <summary>Gets the pictures of a door. The asset pack must be loaded.</summary>
    public AdventCalendarEventPresentAssets GetPresentSpriteForItemIndex(int itemIndex) => GetColour(itemIndex) switch
    {
        PresentColours.Blue => Assets!.BluePresent,
        PresentColours.Green => Assets!.GreenPresent,
        PresentColours.Red => Assets!.RedPresent,
        _ => Assets!.YellowPresent,
    };

    public string NotificationPlace => "adventCalendar";

    public IEnumerable<NotificationData> GetNotifications()
    {
        if (Assets is not { } assets)
            yield break;
        var localNow = AntiCheatDateTime.Now;
        var untilNoonTomorrow = localNow.Date.AddHours(36) - localNow;
        if (CurrentEventDay < TotalEventDays - 2)
            yield return Notify(untilNoonTomorrow, assets.DailyNotificationKey);
        else if (AntiCheatDateTime.UtcNow - _lastClaimedDateTime >= TimeSpan.FromDays(1) && CurrentEventDay != TotalEventDays)
            yield return Notify(untilNoonTomorrow, assets.LastDaysNotificationKey);
        if (CanClaimReward)
            yield return Notify(TimeSpan.FromMinutes(30), assets.ForgotCollectNotificationKey);

        NotificationData Notify(TimeSpan delay, ILocalizedString text) => new(
            NotificationId.AdventCalendar, NotificationChannelId.Events, (int)delay.TotalSeconds, Localization.Format(text, assets.Title));
    }

    public void ShowNotificationPlace(Game game) => OpenEventPopup();

    public override void Release()
    {
        _dailyManager.Stop();
        _introduction.Release();
        _game.LocalNotificationManager.UnregisterNotificationProvider(this);
        base.Release();
    }

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.Set(HasClaimedRewardTodayKey, _hasClaimedRewardToday);
        _introduction.Serialize();
        storage.Set(RewardBagsKey, _rewardBags);
        storage.SetDateTime(LastClaimedKey, _lastClaimedDateTime);
        storage.SetEnums(ItemColoursKey, _itemColours);
        storage.Set(DailyManagerKey, _dailyManager);
        return storage;
    }

    protected override void EnterEnabledState()
    {
        _dailyManager.Start();
        TryCreateNextRewardBag();
        _introduction.TryShow();
    }

    protected override void EnterExpiredState()
    {
    }

    protected override void EnterEndedState()
    {
    }

    protected override void OnLiveOpsAssetsLoaded()
    {
        base.OnLiveOpsAssetsLoaded();
        _introduction.TryShow();
    }

    /// <summary>Picks random colours, so that no door has the colour of the door beside or above it.</summary>
    private static List<PresentColours> DrawItemColours(int count)
    {
        var colours = new List<PresentColours>();
        for (var index = 0; index < count; index++)
        {
            colours.Add(Colours.Where(colour =>
                (index == 0 || colours[index - 1] != colour) && (index < ItemsInRow || colours[index - ItemsInRow] != colour)).ToArray().PickRandom());
        }
        return colours;
    }

    private void OnDayLapsed()
    {
        _hasClaimedRewardToday = false;
        CanClaimRewardChangedEvent?.Invoke(CanClaimReward);
    }

    private void TryCreateNextRewardBag()
    {
        if (CurrentRewardBag is { HaveAllRewardsBeenClaimed: false })
            return;
        _rewardBags.Add(new AdventCalendarRewardBag(_properties.AllRewardBagProperties.GetElementClamped(_rewardBags.Count)!));
    }
}
