using System.Collections;
using Harborside.Game.Device;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>
/// A timed event. Its state is computed from the trusted clock. A routine waits for the next state, raises the events of this class and
/// shows the announcements: before the start, at the start and after the end.
/// </summary>
public abstract partial class LiveOpsEvent : IStorable
{
    private const string PreStartDateTimeKey = "PreStartDateTime";
    private const string StartDateTimeKey = "StartDateTime";
    private const string EndDateTimeKey = "EndDateTime";
    private const string IdKey = "LiveOpsEventID";
    private const string ForceExpiredKey = "ForceExpired";
    private const string IsCancelledKey = "IsCancelled";

    // How long after the end of the event its asset packs are kept, and missing ones are awaited.
    private static readonly TimeSpan MaxAssetDelay = TimeSpan.FromDays(7);

    private readonly StorageDictionary _storage;
    private readonly RestartableRoutine _stateRoutine;
    private bool _forceExpired;

    protected LiveOpsEvent(LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies)
        : this(new StorageDictionary(), dependencies)
    {
        Id = settings.Id;
        StartDateTime = settings.StartDateTime;
        EndDateTime = settings.EndDateTime;
        PreStartDateTime = StartDateTime.AddDays(-settings.PreStartDays);
        RequestAssets(settings.PreStartAnnouncementKey, settings.StartAnnouncementKey, settings.EndAnnouncementKey);
    }

    protected LiveOpsEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
    {
        (_storage, Dependencies) = (storage, dependencies);
        Id = storage.Get(IdKey, 0L);
        PreStartDateTime = storage.GetDateTime(PreStartDateTimeKey, DateTime.MinValue);
        StartDateTime = storage.GetDateTime(StartDateTimeKey, DateTime.MinValue);
        EndDateTime = storage.GetDateTime(EndDateTimeKey, DateTime.MinValue);
        IsCancelled = storage.Get(IsCancelledKey, false);
        _forceExpired = storage.Get(ForceExpiredKey, false);
        _stateRoutine = new RestartableRoutine(dependencies.RoutineRunner, FollowState);
        _preStartAnnouncement = new EventAnnouncement(
            dependencies, storage, "PreStartAnnouncementAssetKey", "HasShownPreStartAnnouncement", Announce);
        _startAnnouncement = new EventAnnouncement(
            dependencies, storage, "RequestableAssetAnnouncementKey", "HasShownStartAnnouncement", Announce);
        _endAnnouncement = new EventAnnouncement(
            dependencies, storage, "EndAssetAnnouncementKey", "HasShownEndAnnouncement", Announce);
        RequestAssets(_preStartAnnouncement.StoredKey, _startAnnouncement.StoredKey, _endAnnouncement.StoredKey);
        if (this is INotificationProvider notifications)
            dependencies.LocalNotificationManager.RegisterNotificationProvider(notifications);
    }

    /// <summary>Raised when the event is announced, some time before it starts.</summary>
    public event Action<LiveOpsEvent>? LiveOpsEventPreStartedEvent;

    /// <summary>
    /// Raised when the event starts, and again when the routine restarts during the event: after a restart of the game, or when the end was
    /// moved.
    /// </summary>
    public event Action<LiveOpsEvent>? LiveOpsEventStartedEvent;

    public event Action<LiveOpsEvent>? LiveOpsEventExpiredEvent;

    public event Action<LiveOpsEvent>? LiveOpsEventEndedEvent;

    public event Action<LiveOpsEvent, State>? StateChangedEvent;

    /// <summary>Raised when the end was moved.</summary>
    public event Action<LiveOpsEvent>? TimingChangedEvent;

    public enum State
    {
        /// <summary>The event hasn't been announced yet, or the player hasn't finished the initial tutorial.</summary>
        Pending = 0,

        /// <summary>The event is announced, but hasn't begun.</summary>
        PreStart = 1,

        Active = 2,

        /// <summary>The time is over, but the player can still collect a reward or hasn't seen the end announcement.</summary>
        Expired = 3,

        Ended = 4,
    }

    public LiveOpsEventType LiveOpsEventType => LiveOpsEventFactory.GetType(this);

    public long Id { get; }

    public DateTime PreStartDateTime { get; }

    public DateTime StartDateTime { get; }

    public DateTime EndDateTime { get; private set; }

    public bool IsCancelled { get; private set; }

    public double TimeRemainingSeconds => (EndDateTime - AntiCheatDateTime.UtcNow).TotalSeconds;

    public State CurrentState
    {
        get
        {
            var now = AntiCheatDateTime.UtcNow;
            if (!Dependencies.TutorialIntermediary.InitialTutorialFinished)
                return State.Pending;
            if (EndDateTime <= now || _forceExpired || IsCancelled)
                return CanEnd ? State.Ended : State.Expired;
            if (StartDateTime <= now)
                return State.Active;
            return PreStartDateTime <= now ? State.PreStart : State.Pending;
        }
    }

    public bool HasPreStarted => CurrentState is not State.Pending;

    public bool IsPreStart => CurrentState is State.PreStart;

    public bool IsActive => CurrentState is State.Active;

    /// <summary>Whether the event has started, even if it is over by now.</summary>
    public bool HasBeenActive => CurrentState is State.Active or State.Expired or State.Ended;

    /// <summary>Whether the time of the event is over.</summary>
    public bool HasExpired => CurrentState is State.Expired or State.Ended;

    public bool HasEnded => CurrentState is State.Ended;

    /// <summary>Whether the event ended for another reason than its time.</summary>
    public bool HasEndedEarly => _forceExpired || IsCancelled || !IsValid;

    /// <summary>Whether the event ended so long ago that it doesn't wait any more for asset packs that don't arrive.</summary>
    public bool HasEndedLongAgo => AntiCheatDateTime.UtcNow - EndDateTime > MaxAssetDelay;

    /// <summary>Whether the event can run in this game. Invalid events are ignored.</summary>
    public virtual bool IsValid => true;

    /// <summary>Whether several events of this type can run at the same time.</summary>
    public virtual bool CanRunMultipleInstances => false;

    /// <summary>Whether nothing keeps the event from changing to <see cref="State.Ended"/> when its time is over.</summary>
    protected virtual bool CanEnd =>
        !IsValid || IsCancelled || !ShouldShowEndAnnouncement || (HasEndedLongAgo && _endAnnouncement.IsAssetMissing);

    protected LiveOpsEventDependencies Dependencies { get; }

    public static implicit operator LiveOpsAnalyticsData(LiveOpsEvent liveOpsEvent) => liveOpsEvent.GetLiveOpsAnalyticsData();

    public LiveOpsAnalyticsData GetLiveOpsAnalyticsData() => new(Id, LiveOpsEventType, TimeRemainingSeconds, GetExtraAnalyticsParameters());

    /// <summary>
    /// Starts the routine that follows the state. If it runs already, it starts again and enters the current state once more.
    /// </summary>
    public void StartStateRoutine() => _stateRoutine.StartRoutine(restartIfPlaying: true);

    public void UpdateEndTime(DateTime newEndTime)
    {
        EndDateTime = newEndTime;
        StartStateRoutine();
        TimingChangedEvent?.Invoke(this);
    }

    public void UpdateIsCancelled(bool isCancelled)
    {
        IsCancelled = isCancelled;
        StartStateRoutine();
    }

    /// <summary>
    /// Ends the event before its time, so that later changes of its end have no effect. Does nothing if its time is over: if that is only so
    /// because the clock is ahead, the event continues when the clock is right again.
    /// </summary>
    public void ForceExpireEvent()
    {
        var now = AntiCheatDateTime.UtcNow;
        if (now >= EndDateTime)
            return;
        _forceExpired = true;
        UpdateEndTime(now);
    }

    /// <summary>Takes over the settings of a newer version of the same event.</summary>
    public void TryUpdateEventConfig(LiveOpsEvent other)
    {
        if (other.GetType() == GetType())
            UpdateEventConfig(other);
    }

    /// <summary>Whether both events have the same settings. <see cref="IsCancelled"/> isn't compared.</summary>
    public virtual bool HasSameConfig(LiveOpsEvent other) =>
        other.GetType() == GetType()
        && (other.Id, other.PreStartDateTime, other.StartDateTime, other.EndDateTime) == (Id, PreStartDateTime, StartDateTime, EndDateTime)
        && other._preStartAnnouncement.Key == _preStartAnnouncement.Key
        && other._startAnnouncement.Key == _startAnnouncement.Key
        && other._endAnnouncement.Key == _endAnnouncement.Key;

    public virtual void Release()
    {
        if (this is INotificationProvider notifications)
            Dependencies.LocalNotificationManager.UnregisterNotificationProvider(notifications);
        _stateRoutine.StopRoutine();
        _preStartAnnouncement.Release();
        _startAnnouncement.Release();
        _endAnnouncement.Release();
    }

    public virtual StorageDictionary Serialize()
    {
        _storage.SetEnum(LiveOpsEventFactory.TypeKey, LiveOpsEventType);
        _storage.SetDateTime(PreStartDateTimeKey, PreStartDateTime);
        _storage.SetDateTime(StartDateTimeKey, StartDateTime);
        _storage.SetDateTime(EndDateTimeKey, EndDateTime);
        _storage.Set(IdKey, Id);
        _storage.Set(ForceExpiredKey, _forceExpired);
        _storage.Set(IsCancelledKey, IsCancelled);
        _preStartAnnouncement.Serialize(_storage);
        _startAnnouncement.Serialize(_storage);
        _endAnnouncement.Serialize(_storage);
        return _storage;
    }

    /// <summary>Gets what this type of event adds to each of its analytics events.</summary>
    protected virtual IReadOnlyDictionary<string, object?> GetExtraAnalyticsParameters() => new Dictionary<string, object?>();

    protected virtual void UpdateEventConfig(LiveOpsEvent other)
    {
        if (EndDateTime != other.EndDateTime && !_forceExpired)
            UpdateEndTime(other.EndDateTime);
        if (IsCancelled != other.IsCancelled)
            UpdateIsCancelled(other.IsCancelled);
        RequestAssets(other._preStartAnnouncement.Key, other._startAnnouncement.Key, other._endAnnouncement.Key);
    }

    /// <summary>Tells subscribers that something about the event has changed, although it may still be in the same state.</summary>
    protected void RefreshState() => StateChangedEvent?.Invoke(this, CurrentState);

    private IEnumerator FollowState()
    {
        while (true)
        {
            switch (CurrentState)
            {
                case State.Pending:
                    yield return PreStartDateTime > AntiCheatDateTime.UtcNow
                        ? new WaitUntilUTCDateTime(PreStartDateTime)
                        : new WaitForUnscaledTimeSeconds(1);
                    break;
                case State.PreStart:
                    Enter(State.PreStart, LiveOpsEventPreStartedEvent);
                    yield return new WaitUntilUTCDateTime(StartDateTime);
                    break;
                case State.Active:
                    Enter(State.Active, LiveOpsEventStartedEvent);
                    yield return new WaitUntilUTCDateTime(EndDateTime);
                    break;
                case State.Expired:
                    Enter(State.Expired, LiveOpsEventExpiredEvent);
                    while (CurrentState is State.Expired)
                        yield return null;
                    break;
                case State.Ended:
                    LiveOpsEventEndedEvent?.Invoke(this);
                    yield break;
            }
        }
    }

    // The routine continues even if a listener fails.
    private void Enter(State state, Action<LiveOpsEvent>? enteredEvent)
    {
        Application.Guard(() => enteredEvent?.Invoke(this));
        Application.Guard(() => StateChangedEvent?.Invoke(this, state));
        Application.Guard(Announce);
    }
}
