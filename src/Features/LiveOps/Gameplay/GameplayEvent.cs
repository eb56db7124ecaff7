using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>The members of a gameplay event that its manager uses.</summary>
public interface IGameplayEvent : IStorable
{
    /// <summary>Save key of the id of the <see cref="LiveOpsEvent"/> that schedules this event.</summary>
    const string TrackedLiveOpsEventIdKey = "TrackedLiveOpsEventId";

    event Action<GameplayEventState>? StateChangedEvent;

    GameplayEventState CurrentState { get; }

    DateTime StartTime { get; }

    DateTime EndTime { get; }

    /// <summary>Null until the asset pack has been loaded.</summary>
    ILocalizedString? Title { get; }

    /// <summary>Picture for the HUD button; null until the asset pack has been loaded.</summary>
    Sprite? HUDImage { get; }

    /// <summary>Identifies this run of the event; different for each run.</summary>
    string UniqueIdentifier { get; }

    /// <summary>Starts to follow the state of the <see cref="LiveOpsEvent"/>.</summary>
    void StartEvent();

    bool IsTrackingLiveOpsEvent(LiveOpsEvent liveOpsEvent);

    void Release();
}

/// <summary>
/// One run of an event with gameplay of its own. It follows the state of its <see cref="LiveOpsEvent"/>, registers the event's currencies
/// while they are needed, and keeps the <see cref="LiveOpsEvent"/> from ending until the player has received all rewards.
/// </summary>
public abstract class GameplayEvent<TLiveOpsEvent, TProperties, TAssets> : IGameplayEvent
    where TLiveOpsEvent : GameplayLiveOpsEvent<TProperties, TAssets>
    where TProperties : class, IGameplayEventProperties
    where TAssets : class, IGameplayEventAssets
{
    private const string UniqueIdentifierKey = "UniqueIdentifier";
    private const string GamePlayEventAnalyticsKey = "GamePlayEventAnalytics";

    private readonly StorageDictionary _storage;
    private readonly Balance _balance;
    private readonly IReadOnlyList<CurrencyType> _eventCurrencies;
    private readonly GamePlayEventAnalytics _analytics;
    private GameplayEventState _currentState;

    protected GameplayEvent(
        StorageDictionary storage, TLiveOpsEvent liveOpsEvent, Balance balance, params IReadOnlyList<CurrencyType> eventCurrencies)
    {
        _storage = storage;
        LiveOpsEvent = liveOpsEvent;
        _balance = balance;
        _eventCurrencies = eventCurrencies;
        liveOpsEvent.BlockEnding();
        UniqueIdentifier = storage.Get(UniqueIdentifierKey, "") is { Length: > 0 } known ? known : $"{Guid.NewGuid()}";
        _analytics = new GamePlayEventAnalytics(storage.GetStorageDict(GamePlayEventAnalyticsKey), liveOpsEvent);
    }

    public event Action<GameplayEventState>? StateChangedEvent;

    /// <summary>Raised when the asset pack has been loaded, and again when it has been loaded in another language.</summary>
    public event Action<TAssets?>? AssetsLoadedEvent;

    public TLiveOpsEvent LiveOpsEvent { get; }

    public string UniqueIdentifier { get; }

    public DateTime StartTime => LiveOpsEvent.StartDateTime;

    public DateTime EndTime => LiveOpsEvent.EndDateTime;

    /// <summary>Never null here, because events without valid game data don't run.</summary>
    public TProperties Properties => LiveOpsEvent.Properties!;

    public TAssets? Assets => LiveOpsEvent.Assets;

    public bool HasLoadedAssets => LiveOpsEvent.AreAssetsLoaded;

    public ILocalizedString? Title => LiveOpsEvent.Title;

    public Sprite? HUDImage => Assets?.HUDImage;

    public GameplayEventState CurrentState => _currentState switch
    {
        GameplayEventState.Ended => GameplayEventState.Ended,
        _ when !HasLoadedAssets => GameplayEventState.LoadingAssets,

        // Other objects may read this before StartEvent is called for a saved event.
        GameplayEventState.None when LiveOpsEvent.IsActive => GameplayEventState.Enabled,
        GameplayEventState.None when LiveOpsEvent.HasExpired => GameplayEventState.Expired,
        var state => state,
    };

    /// <summary>Whether the player has nothing left to collect, so that the event can end when its time is over.</summary>
    protected abstract bool CanEndAfterExpire { get; }

    protected bool IsExpired => _currentState is GameplayEventState.Expired;

    public void StartEvent()
    {
        LiveOpsEvent.StateChangedEvent += OnLiveOpsStateChanged;
        FollowLiveOpsEvent();
        if (_currentState is GameplayEventState.Ended)
            return;
        LiveOpsEvent.AssetsLoadedEvent += OnLiveOpsAssetsLoaded;
        OnLiveOpsAssetsLoaded();
    }

    // Compares objects and not ids, because the advent calendars of all years have the same id.
    public bool IsTrackingLiveOpsEvent(LiveOpsEvent liveOpsEvent) => liveOpsEvent == LiveOpsEvent;

    public void TrackEventPopupShown() => LiveOpsEvent.TrackEventPopupShown();

    public virtual void Release()
    {
        LiveOpsEvent.StateChangedEvent -= OnLiveOpsStateChanged;
        LiveOpsEvent.AssetsLoadedEvent -= OnLiveOpsAssetsLoaded;
    }

    public virtual StorageDictionary Serialize()
    {
        _storage.Set(IGameplayEvent.TrackedLiveOpsEventIdKey, LiveOpsEvent.Id);
        _storage.Set(UniqueIdentifierKey, UniqueIdentifier);
        _storage.Set(GamePlayEventAnalyticsKey, _analytics);
        return _storage;
    }

    /// <summary>Ends the event for good. Subclasses must pay outstanding rewards first.</summary>
    protected void End()
    {
        if (_currentState is not GameplayEventState.Ended)
        {
            SetState(GameplayEventState.Ended);
            _analytics.EventEnded();
            foreach (var currency in _eventCurrencies)
                _balance.DeregisterCurrency(currency);
            EnterEndedState();
        }
        Release();
        LiveOpsEvent.End();
    }

    protected abstract void EnterEnabledState();

    protected abstract void EnterExpiredState();

    protected abstract void EnterEndedState();

    protected virtual void OnLiveOpsAssetsLoaded()
    {
        AssetsLoadedEvent?.Invoke(Assets);
        StateChangedEvent?.Invoke(CurrentState);
    }

    private void OnLiveOpsStateChanged(LiveOpsEvent liveOpsEvent, LiveOpsEvent.State state) => FollowLiveOpsEvent();

    private void FollowLiveOpsEvent()
    {
        if (LiveOpsEvent.IsActive)
            Enable();
        else if (LiveOpsEvent.HasExpired)
            Expire();
    }

    private void Enable()
    {
        if (_currentState is GameplayEventState.Enabled)
            return;
        SetState(GameplayEventState.Enabled);
        _analytics.EventStarted();
        RegisterCurrencies();
        EnterEnabledState();
    }

    private void Expire()
    {
        if (_currentState is not GameplayEventState.Expired)
        {
            SetState(GameplayEventState.Expired);
            _analytics.EventExpired();

            // The game may have been closed since before the start, so the currencies may not be registered yet.
            RegisterCurrencies();
            EnterExpiredState();
        }
        if (CanEndAfterExpire)
            End();
    }

    private void SetState(GameplayEventState state)
    {
        _currentState = state;
        StateChangedEvent?.Invoke(CurrentState);
    }

    private void RegisterCurrencies()
    {
        foreach (var currency in _eventCurrencies)
            _balance.RegisterCurrency(currency);
    }
}
