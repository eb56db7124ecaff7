using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>
/// Runs the gameplay events of one type, one at a time. Continues a saved event, and starts a new one when its <see cref="LiveOpsEvent"/>
/// becomes active.
/// </summary>
/// <typeparam name="TLiveOpsEvent">The class that schedules the events.</typeparam>
public abstract class GameplayEventManager<TGameplayEvent, TLiveOpsEvent> : IGameplayEventManager, IGameFeature
    where TGameplayEvent : class, IGameplayEvent
    where TLiveOpsEvent : LiveOpsEvent, IGameplayLiveOpsEvent, ILiveOpsEventClass
{
    private const string CurrentEventKey = "CurrentEvent";

    private readonly StorageDictionary _storage;
    private readonly Func<StorageDictionary, TLiveOpsEvent, TGameplayEvent> _create;
    private readonly LiveOpsEventQuery _query;

    /// <param name="create">Creates an event from its save node, which is empty for new events, and its schedule.</param>
    protected GameplayEventManager(StorageDictionary storage, Game game, Func<StorageDictionary, TLiveOpsEvent, TGameplayEvent> create)
    {
        (_storage, _create) = (storage, create);
        _query = game.LiveOpsEventQueryManager.GetQuery(TLiveOpsEvent.Type);
        var tracked = _query.TrackedEvent as TLiveOpsEvent;
        CurrentEvent = storage.TryGetStorageDict(CurrentEventKey, out var saved) && ValidateLiveOpsEvent(tracked, saved) ? create(saved, tracked) : null;

        // If the saved event is missing or invalid, nothing else would ever let its schedule end.
        if (CurrentEvent == null)
            tracked?.UnblockEnding();
    }

    /// <summary>Raised when another event begins, or with null when the current one has ended.</summary>
    public event Action<TGameplayEvent?>? EventChangedEvent;

    public event Action<GameplayEventState>? StateChangedEvent;

    public TGameplayEvent? CurrentEvent { get; private set; }

    public GameplayEventState CurrentState => CurrentEvent?.CurrentState ?? GameplayEventState.None;

    public string? UniqueIdentifier => CurrentEvent?.UniqueIdentifier;

    public DateTime? StartTime => CurrentEvent?.StartTime;

    public virtual void OnGameStarted()
    {
        if (CurrentEvent is { } saved)
            Start(saved);
        _query.ActiveEventChangedEvent += OnActiveLiveOpsEventChanged;
        OnActiveLiveOpsEventChanged(_query.ActiveEvent);
    }

    public void Release() => CurrentEvent?.Release();

    public StorageDictionary Serialize()
    {
        _storage.SetOrRemove(CurrentEventKey, CurrentEvent);
        return _storage;
    }

    private static bool ValidateLiveOpsEvent([NotNullWhen(true)] TLiveOpsEvent? liveOpsEvent, StorageDictionary saved)
    {
        var id = saved.Get(IGameplayEvent.TrackedLiveOpsEventIdKey, -1L);
        if (liveOpsEvent?.Id == id)
            return true;
        var reason = liveOpsEvent == null
            ? $"There is no matching '{typeof(TLiveOpsEvent).Name}' live ops event. Expected an event with ID '{id}'"
            : $"The provided '{typeof(TLiveOpsEvent).Name}' live ops event id does not match the expected ID {liveOpsEvent.Id} != {id}";
        Log.Error($"Failed to load {typeof(TGameplayEvent).Name} from storage:\n{reason}");
        return false;
    }

    // An expired event still has something for the player, so the next one has to wait.
    private void OnActiveLiveOpsEventChanged(LiveOpsEvent? liveOpsEvent)
    {
        if (liveOpsEvent is not TLiveOpsEvent next
            || (CurrentEvent is { } current && (current.CurrentState is GameplayEventState.Expired || current.IsTrackingLiveOpsEvent(next))))
            return;
        Stop();
        CurrentEvent = _create(new StorageDictionary(), next);
        Start(CurrentEvent);
        EventChangedEvent?.Invoke(CurrentEvent);
        StateChangedEvent?.Invoke(CurrentState);
    }

    private void Start(TGameplayEvent gameplayEvent)
    {
        gameplayEvent.StateChangedEvent += OnStateChanged;
        gameplayEvent.StartEvent();
    }

    private void Stop()
    {
        if (CurrentEvent is not { } gameplayEvent)
            return;
        gameplayEvent.Release();
        gameplayEvent.StateChangedEvent -= OnStateChanged;
        CurrentEvent = null;
        EventChangedEvent?.Invoke(null);
        StateChangedEvent?.Invoke(CurrentState);
    }

    private void OnStateChanged(GameplayEventState state)
    {
        StateChangedEvent?.Invoke(state);
        if (state is GameplayEventState.Ended)
            Stop();
    }
}
