using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>
/// Something that runs from one day to another. Its state is worked out from the trusted clock whenever it is asked for; a routine sleeps
/// until the next one begins, tells everybody, and lets the event speak: before its start, at its start and after its end.
/// </summary>
public abstract partial class LiveOpsEvent : IStorable
{
    private const string PreStartDateTimeKey = "PreStartDateTime";
    private const string StartDateTimeKey = "StartDateTime";
    private const string EndDateTimeKey = "EndDateTime";
    private const string IdKey = "LiveOpsEventID";
    private const string ForceExpiredKey = "ForceExpired";
    private const string IsCancelledKey = "IsCancelled";

    // Who comes back later has forgotten what it was.
    private static readonly TimeSpan LongestGoodbye = TimeSpan.FromDays(7);

    private readonly StorageDictionary _storage;
    private readonly RestartableRoutine _stateRoutine;
    private bool _forceExpired;

    protected LiveOpsEvent(LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies)
        : this(new StorageDictionary(), dependencies)
    {
        (Id, StartDateTime, EndDateTime) = (settings.Id, settings.StartDateTime, settings.EndDateTime);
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
        if (this is INotificationProvider reminders)
            dependencies.LocalNotificationManager.RegisterNotificationProvider(reminders);
    }

    public event Action<LiveOpsEvent>? LiveOpsEventPreStartedEvent;

    /// <summary>Raised again when the routine begins anew during the event: after a restart of the game, or when the end was moved.</summary>
    public event Action<LiveOpsEvent>? LiveOpsEventStartedEvent;

    public event Action<LiveOpsEvent>? LiveOpsEventExpiredEvent;

    public event Action<LiveOpsEvent>? LiveOpsEventEndedEvent;

    public event Action<LiveOpsEvent>? TimingChangedEvent;

    public event Action<LiveOpsEvent, State>? StateChangedEvent;

    public enum State
    {
        /// <summary>Not yet, or the player is still learning the game.</summary>
        Pending = 0,

        /// <summary>Announced.</summary>
        PreStart = 1,

        Active = 2,

        /// <summary>Its time is over, but it has something left to do or to say.</summary>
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

    public bool IsActive => CurrentState is State.Active;

    /// <summary>Whether its time is over.</summary>
    public bool HasExpired => CurrentState is State.Expired or State.Ended;

    public bool HasEnded => CurrentState is State.Ended;

    /// <summary>Whether there is something in it for the player: it runs, or still owes him something.</summary>
    public virtual bool IsUnderway => IsActive;

    /// <summary>Whether it has been over for so long that the player isn't told any more.</summary>
    public bool IsForgotten => AntiCheatDateTime.UtcNow - EndDateTime > LongestGoodbye;

    /// <summary>Whether it can run in this game. Others are left out.</summary>
    public virtual bool IsValid => true;

    /// <summary>Whether it may go when its time is over.</summary>
    protected virtual bool CanEnd =>
        !IsValid || IsCancelled || !CanSayGoodbye || _endAnnouncement.HasBeenShown || IsForgotten;

    protected LiveOpsEventDependencies Dependencies { get; }

    /// <summary>Enters the current state, once more if it runs already.</summary>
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

    /// <summary>Ends it early, for good.</summary>
    public void ForceExpireEvent()
    {
        _forceExpired = true;
        if (AntiCheatDateTime.UtcNow is var now && now < EndDateTime)
            UpdateEndTime(now);
    }

    /// <summary>Takes over what a newer version of the same event says.</summary>
    public void TryUpdateEventConfig(LiveOpsEvent other)
    {
        if (other.GetType() == GetType())
            UpdateEventConfig(other);
    }

    /// <summary>Whether both say the same; being cancelled doesn't count.</summary>
    public virtual bool HasSameConfig(LiveOpsEvent other) =>
        other.GetType() == GetType()
        && (other.Id, other.PreStartDateTime, other.StartDateTime, other.EndDateTime) == (Id, PreStartDateTime, StartDateTime, EndDateTime)
        && other._preStartAnnouncement.Key == _preStartAnnouncement.Key
        && other._startAnnouncement.Key == _startAnnouncement.Key
        && other._endAnnouncement.Key == _endAnnouncement.Key;

    public virtual void Release()
    {
        if (this is INotificationProvider reminders)
            Dependencies.LocalNotificationManager.UnregisterNotificationProvider(reminders);
        _stateRoutine.StopRoutine();
        Dependencies.InterruptionQueue.GiveUp(TryAnnounce);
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

    protected virtual void UpdateEventConfig(LiveOpsEvent other)
    {
        if (EndDateTime != other.EndDateTime && !_forceExpired)
            UpdateEndTime(other.EndDateTime);
        if (IsCancelled != other.IsCancelled)
            UpdateIsCancelled(other.IsCancelled);
        RequestAssets(other._preStartAnnouncement.Key, other._startAnnouncement.Key, other._endAnnouncement.Key);
    }

    /// <summary>Its state is the same, but not all that comes with it.</summary>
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
                    Enter(LiveOpsEventPreStartedEvent, State.PreStart);
                    yield return new WaitUntilUTCDateTime(StartDateTime);
                    break;
                case State.Active:
                    Enter(LiveOpsEventStartedEvent, State.Active);
                    yield return new WaitUntilUTCDateTime(EndDateTime);
                    break;
                case State.Expired:
                    Enter(LiveOpsEventExpiredEvent, State.Expired);
                    while (CurrentState is State.Expired)
                        yield return null;
                    break;
                case State.Ended:
                    LiveOpsEventEndedEvent?.Invoke(this);
                    yield break;
            }
        }
    }

    private void Enter(Action<LiveOpsEvent>? stateEvent, State state)
    {
        stateEvent?.Invoke(this);
        StateChangedEvent?.Invoke(this, state);
        Announce();
    }
}
