using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>What an event manager has to know of the event that it runs.</summary>
public interface IGameplayEvent : IStorable
{
    /// <summary>Where its saved state names its schedule.</summary>
    const string TrackedLiveOpsEventIdKey = "TrackedLiveOpsEventId";

    event Action<GameplayEventState>? StateChangedEvent;

    GameplayEventState CurrentState { get; }

    DateTime StartTime { get; }

    DateTime EndTime { get; }

    /// <summary>Absent until its pack is there.</summary>
    Sprite? HUDImage { get; }

    /// <summary>Tells this run from all others.</summary>
    string UniqueIdentifier { get; }

    /// <summary>Follows the schedule from now on.</summary>
    void StartEvent();

    bool IsTrackingLiveOpsEvent(LiveOpsEvent liveOpsEvent);

    /// <summary>Explains itself to whoever comes before he has been told of it, and leads on by itself.</summary>
    /// <returns>Whether it does so now.</returns>
    bool TryIntroduce();

    void Release();
}

/// <summary>
/// One run of an event with gameplay of its own. It follows its schedule, has its currencies accepted while it runs, and keeps the schedule
/// from ending until the player has had what is his.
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
        (_storage, LiveOpsEvent, _balance, _eventCurrencies) = (storage, liveOpsEvent, balance, eventCurrencies);
        liveOpsEvent.BlockEnding();
        UniqueIdentifier = storage.Get(UniqueIdentifierKey, "") is { Length: > 0 } known ? known : $"{Guid.NewGuid()}";
        _analytics = new GamePlayEventAnalytics(storage.GetStorageDict(GamePlayEventAnalyticsKey), liveOpsEvent);
    }

    public event Action<GameplayEventState>? StateChangedEvent;

    /// <summary>Also raised when the pack comes in another language.</summary>
    public event Action<TAssets?>? AssetsLoadedEvent;

    public TLiveOpsEvent LiveOpsEvent { get; }

    public string UniqueIdentifier { get; }

    public DateTime StartTime => LiveOpsEvent.StartDateTime;

    public DateTime EndTime => LiveOpsEvent.EndDateTime;

    /// <summary>An event without them never runs.</summary>
    public TProperties Properties => LiveOpsEvent.Properties!;

    public TAssets? Assets => LiveOpsEvent.Assets;

    public ILocalizedString? Title => LiveOpsEvent.Title;

    public Sprite? HUDImage => Assets?.HUDImage;

    public GameplayEventState CurrentState => _currentState switch
    {
        GameplayEventState.Ended => GameplayEventState.Ended,
        _ when Assets == null => GameplayEventState.LoadingAssets,

        // Others ask before a restored event has begun to follow its schedule.
        GameplayEventState.None when LiveOpsEvent.IsActive => GameplayEventState.Enabled,
        GameplayEventState.None when LiveOpsEvent.HasExpired => GameplayEventState.Expired,
        var state => state,
    };

    /// <summary>Whether nothing is left for the player when the time is over.</summary>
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

    // Calendars of all years have the same id.
    public bool IsTrackingLiveOpsEvent(LiveOpsEvent liveOpsEvent) => liveOpsEvent == LiveOpsEvent;

    public virtual bool TryIntroduce() => LiveOpsEvent.TryShowStartAnnouncementPopup();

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

    /// <summary>Ends it for good. Whoever still has something for the player pays it first.</summary>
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

            // The game may have been closed during all of it.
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
