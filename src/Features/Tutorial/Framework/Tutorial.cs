using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>
/// The base class of all tutorials. A tutorial decides when it can begin, changes its state when the player does something, and calls
/// <see cref="Finish"/> at the end. Its view shows the states. An unfinished tutorial begins again after a restart of the game.
/// </summary>
/// <typeparam name="TProperties">The class of its game data.</typeparam>
/// <typeparam name="TState">The steps.</typeparam>
/// <typeparam name="TIsland">The kind of island on which it can run.</typeparam>
public abstract class Tutorial<TProperties, TState, TIsland> : IStateTutorial<TState>
    where TProperties : TutorialProperties
    where TState : struct, Enum
    where TIsland : BaseIsland
{
    private const string IsCompletedKey = "IsCompleted";
    private const string HighestStepReachedKey = "HighestStepReached";
    private const string HasSentBeginEventKey = "HasSentBeginEvent";
    private const string LastUniqueIdentifierKey = "LastUniqueIdentifier";

    private readonly StorageDictionary _storage;
    private readonly TutorialSequence _sequence;
    private readonly TutorialInputFilter _inputFilter;
    private bool _isCompleted;
    private bool _hasSentBeginEvent;
    private int _highestStepReached;
    private string? _lastEventIdentifier;
    private TIsland? _island;

    protected Tutorial(TutorialDependencies dependencies)
    {
        _storage = dependencies.Storage;
        _sequence = dependencies.Sequence;
        TutorialType = dependencies.TutorialType;
        TutorialManager = dependencies.TutorialManager;
        Game = dependencies.Game;
        Properties = (TProperties)Game.Properties.TutorialManagerProperties[TutorialType];
        _inputFilter = new TutorialInputFilter(this);
        _isCompleted = _storage.Get(IsCompletedKey, false);
        _hasSentBeginEvent = _storage.Get(HasSentBeginEventKey, false);
        _highestStepReached = _storage.Get(HighestStepReachedKey, 0);
        _lastEventIdentifier = _storage.Get(LastUniqueIdentifierKey, "");
    }

    public event Action? StateChangedEvent;

    public TutorialType TutorialType { get; }

    public TutorialSequenceType SequenceType => _sequence.SequenceType;

    public int TutorialNumber => _sequence.GetTutorialNumberInSequence(TutorialType);

    public bool IsEnabled => Properties.Enabled;

    public bool IsCompleted => _isCompleted && !IsRepeatable;

    public bool CanBegin => IsEnabled && !IsCompleted && !IsDrawingRoads && _sequence.CanStartTutorial(TutorialType, TutorialManager) && IsEventActive
        && (HasNothingToTeach || (HasMetSoftStartRequirements && HasMetHardStartRequirements));

    public virtual bool CanQuit => true;

    public TState CurrentState { get; private set; }

    public bool LocksInput
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (value)
                Game.InputFilters.RegisterInputFilter(_inputFilter);
            else
                Game.InputFilters.DeregisterInputFilter(_inputFilter);
        }
    }

    protected Game Game { get; }

    protected TutorialManager TutorialManager { get; }

    protected TProperties Properties { get; }

    protected PopupManager PopupManager => Game.PopupManager;

    /// <summary>The open island, or null if it is of another kind.</summary>
    protected TIsland? CurrentIsland => Game.IslandsManager.CurrentIsland as TIsland;

    /// <summary>Whether the tutorial has begun and not ended yet.</summary>
    protected bool IsRunning { get; private set; }

    /// <summary>Whether the progress of the tutorial is reported to analytics.</summary>
    protected virtual bool IsTracked => true;

    /// <summary>
    /// The manager of the event that it explains, or null. Such a tutorial runs once per event, and stops when the event ends.
    /// </summary>
    protected virtual IGameplayEventManager? Events => null;

    /// <summary>Whether the tutorial can begin again after it was finished.</summary>
    protected virtual bool IsRepeatable => Events != null;

    /// <summary>Whether there is nothing that the tutorial could teach. Then it is completed without being shown.</summary>
    protected virtual bool HasNothingToTeach => false;

    /// <summary>
    /// Whether the player has progressed far enough, such as to a level, or owns what the tutorial is about. Checked often, so it must be cheap.
    /// </summary>
    protected virtual bool HasMetSoftStartRequirements => true;

    /// <summary>
    /// Whether everything that the tutorial needs exists at the moment, for example a suitable building. Checked after
    /// <see cref="HasMetSoftStartRequirements"/>, so it may search.
    /// </summary>
    protected virtual bool HasMetHardStartRequirements => CanBeActiveOnIsland(CurrentIsland);

    // The tutorial would stop the player in the middle of it.
    private bool IsDrawingRoads => Game.IslandsManager.CurrentIsland is IRoadBuilderIsland { RoadBuilder.CurrentProcess: not null };

    private bool IsEventActive => Events is not { } events
        || (events.CurrentState is GameplayEventState.Enabled && events.UniqueIdentifier != _lastEventIdentifier);

    public virtual void OnGameStarted()
    {
        if (Events is { } events)
            events.StateChangedEvent += TryStartWithEvent;
    }

    public void Begin()
    {
        if (IsTracked && _hasSentBeginEvent)
            Game.GameStats.TutorialRestarted(TutorialType, SequenceType, TutorialNumber);
        else if (IsTracked)
            Game.GameStats.TutorialStarted(TutorialType, SequenceType, TutorialNumber);
        _hasSentBeginEvent = true;
        if (HasNothingToTeach)
        {
            SilentFinish();
            return;
        }
        IsRunning = true;
        LocksInput = true;
        PopupManager.PopupOpenedEvent += OnPopupOpened;
        PopupManager.PopupClosedEvent += OnPopupClosed;
        Game.IslandsManager.IslandChangedEvent += OnIslandChanged;
        if (Events is { } events)
            events.StateChangedEvent += OnEventStateChanged;
        OnIslandChanged(Game.IslandsManager.CurrentIsland);
        if (IsRunning)
            OnBegun();
    }

    public virtual void TextDismissed() => SetState(CurrentState);

    public bool Quit()
    {
        if (!CanQuit)
            return false;
        Deinitialize();
        Complete(isSkipped: true);
        return true;
    }

    public void Interrupt()
    {
        if (IsRepeatable)
            Complete(isSkipped: true);
        Stop();
    }

    public void Release() => Deinitialize();

    public StorageDictionary Serialize()
    {
        Serialize(_storage);
        return _storage;
    }

    /// <summary>Sets the first state.</summary>
    protected abstract void OnBegun();

    /// <summary>Ends the tutorial as completed.</summary>
    protected void Finish()
    {
        Deinitialize();
        Complete(isSkipped: false);
        if (IsTracked)
            Game.GameStats.TutorialFinished(TutorialType, SequenceType, TutorialNumber);
        TutorialManager.FinishTutorial(this);
    }

    /// <summary>Ends the tutorial because it can't continue now. It may begin again later.</summary>
    protected void Stop()
    {
        Deinitialize();
        TutorialManager.StopTutorial();
        if (IsTracked)
            Game.GameStats.TutorialStopped(TutorialType, SequenceType, TutorialNumber);
    }

    /// <summary>Completes the tutorial without events or analytics.</summary>
    protected void SilentFinish()
    {
        Complete(isSkipped: false);
        Deinitialize();
        TutorialManager.StopTutorial();
    }

    /// <summary>
    /// Marks the tutorial as completed. Repeatable ones override it to save for which situation they were shown, so that they don't begin
    /// again at once.
    /// </summary>
    protected virtual void Complete(bool isSkipped) => (_isCompleted, _lastEventIdentifier) = (!IsRepeatable, Events?.UniqueIdentifier);

    /// <summary>Resets the state and unsubscribes from all events. Also called for tutorials that haven't begun.</summary>
    protected virtual void Deinitialize()
    {
        IsRunning = false;
        CurrentState = default;
        LocksInput = false;
        PopupManager.PopupOpenedEvent -= OnPopupOpened;
        PopupManager.PopupClosedEvent -= OnPopupClosed;
        Game.IslandsManager.IslandChangedEvent -= OnIslandChanged;
        if (Events is { } events)
            events.StateChangedEvent -= OnEventStateChanged;
        LeaveIsland();
    }

    protected void SetState(TState state)
    {
        CurrentState = state;
        var step = state.ToInt();
        StateChangedEvent?.Invoke();
        if (step <= _highestStepReached)
            return;
        _highestStepReached = step;
        if (IsTracked)
            Game.GameStats.TutorialStepReached(TutorialType, SequenceType, TutorialNumber, step);
    }

    protected virtual bool CanBeActiveOnIsland(TIsland? island) => island != null;

    protected virtual void OnIslandOpened(TIsland island)
    {
    }

    /// <summary>
    /// Called when the island is closed or the tutorial ends. <see cref="OnIslandOpened"/> may not have been called before.
    /// </summary>
    protected virtual void OnIslandClosed(TIsland island)
    {
    }

    protected virtual void OnPopupOpened(PopupRequest request)
    {
    }

    protected virtual void OnPopupClosed(PopupRequest request, bool instant)
    {
    }

    protected virtual void Serialize(StorageDictionary storage)
    {
        storage.Set(IsCompletedKey, IsCompleted);
        storage.Set(HasSentBeginEventKey, _hasSentBeginEvent);
        storage.Set(HighestStepReachedKey, _highestStepReached);
        if (Events != null)
            storage.Set(LastUniqueIdentifierKey, _lastEventIdentifier ?? "");
    }

    private void OnIslandChanged(BaseIsland? island)
    {
        LeaveIsland();
        _island = island as TIsland;

        // Stops on islands of another kind, such as those of friends. No island means the world map, where some tutorials continue.
        if (island != _island || !CanBeActiveOnIsland(_island))
            Interrupt();
        else if (_island != null)
            OnIslandOpened(_island);
    }

    // After a restart of the game, an event continues when its pictures have been loaded.
    private void TryStartWithEvent(GameplayEventState state)
    {
        if (state is GameplayEventState.Enabled)
            TutorialManager.TryStartTutorial();
    }

    private void OnEventStateChanged(GameplayEventState state)
    {
        if (state is not GameplayEventState.Enabled)
            Stop();
    }

    private void LeaveIsland()
    {
        if (_island is not { } island)
            return;
        _island = null;
        OnIslandClosed(island);
    }
}
