using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>
/// The base of every tutorial. A tutorial decides when it may begin, moves through its states as the player goes along, and calls
/// <see cref="Finish"/> when he has learnt it. Its view shows the states. What was begun is forgotten with the session: it begins anew.
/// </summary>
/// <typeparam name="TIsland">The kind of island on which it can be taught.</typeparam>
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
    private string? _lastEvent;
    private bool _isPutOff;
    private TIsland? _island;

    protected Tutorial(TutorialDependencies dependencies)
    {
        (_storage, _sequence, TutorialType) = (dependencies.Storage, dependencies.Sequence, dependencies.TutorialType);
        (TutorialManager, Game) = (dependencies.TutorialManager, dependencies.Game);
        Properties = (TProperties)Game.Properties.Get<TutorialManagerProperties>()[TutorialType];
        _inputFilter = new TutorialInputFilter(this);
        _isCompleted = _storage.Get(IsCompletedKey, false);
        _hasSentBeginEvent = _storage.Get(HasSentBeginEventKey, false);
        _highestStepReached = _storage.Get(HighestStepReachedKey, 0);
        _lastEvent = _storage.Get(LastUniqueIdentifierKey, "");
    }

    public event Action? StateChangedEvent;

    public TutorialType TutorialType { get; }

    public TutorialSequenceType SequenceType => _sequence.SequenceType;

    public int TutorialNumber => _sequence.GetTutorialNumberInSequence(TutorialType);

    public bool IsEnabled => Properties.Enabled;

    public bool IsCompleted => _isCompleted && Events == null;

    public bool CanBegin => IsEnabled && !IsCompleted && !_isPutOff && IsItsTurn && IsItsTime
        && (HasNothingToTeach || (HasMetSoftStartRequirements && HasMetHardStartRequirements));

    public virtual bool IsUrgent => SequenceType is TutorialSequenceType.InitialSequence;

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

    protected Core.Game Game { get; }

    protected TutorialManager TutorialManager { get; }

    protected TProperties Properties { get; }

    protected PopupManager PopupManager => Game.PopupManager;

    /// <summary>The island that is open, if it can be taught there.</summary>
    protected TIsland? CurrentIsland => Game.IslandsManager.CurrentIsland as TIsland;

    /// <summary>False from the moment when it ends, whatever is said to it then.</summary>
    protected bool IsRunning { get; private set; }

    /// <summary>Whether reports tell of it.</summary>
    protected virtual bool IsTracked => true;

    /// <summary>The events that it is about, if any: it is taught once in each of them, and stops with it.</summary>
    protected virtual IGameplayEventManager? Events => null;

    /// <summary>Whether it can begin again when it was finished.</summary>
    protected virtual bool IsRepeatable => Events != null;

    /// <summary>Whether the player has done already what it is about. Then it is completed without a word.</summary>
    protected virtual bool HasNothingToTeach => false;

    /// <summary>Whether it has taught everything, so that whoever leaves the game now needn't hear it again.</summary>
    protected virtual bool IsOnlySayingGoodbye => false;

    /// <summary>How far the player must be; asked often, so it has to be cheap.</summary>
    protected virtual bool HasMetSoftStartRequirements => true;

    /// <summary>Whether all that it is about is there. May look for it.</summary>
    protected virtual bool HasMetHardStartRequirements => CanBeActiveOnIsland(CurrentIsland);

    private bool IsItsTime => Events is not { } events || (events.CurrentState is GameplayEventState.Enabled && events.UniqueIdentifier != _lastEvent);

    private bool IsItsTurn => _sequence.TutorialTypes.Take(TutorialNumber).All(TutorialManager.IsTutorialFinished);

    public virtual void OnGameStarted()
    {
    }

    public void Begin()
    {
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
        if (!IsRunning)
            return;
        if (IsTracked && _hasSentBeginEvent)
            Game.GameStats.TutorialRestarted(TutorialType, SequenceType, TutorialNumber);
        else if (IsTracked)
            Game.GameStats.TutorialStarted(TutorialType, SequenceType, TutorialNumber);
        _hasSentBeginEvent = true;
        OnBegun();
    }

    public virtual void TextDismissed() => SetState(CurrentState);

    public bool Quit()
    {
        if (!CanQuit)
            return false;
        Deinitialize();
        Complete();

        // The player was told that nobody explains this again. Only a tutorial about an event begins again, with the next event.
        _isCompleted = true;
        return true;
    }

    public void Interrupt() => Stop();

    public void Release() => Deinitialize();

    public StorageDictionary Serialize()
    {
        Serialize(_storage);
        return _storage;
    }

    /// <summary>Sets the first state.</summary>
    protected abstract void OnBegun();

    /// <summary>The player has learnt it.</summary>
    protected void Finish()
    {
        Deinitialize();
        Complete();
        if (IsTracked)
            Game.GameStats.TutorialFinished(TutorialType, SequenceType, TutorialNumber);
        TutorialManager.FinishTutorial(this);
    }

    /// <summary>It can't go on now, and may begin again later.</summary>
    protected void Stop()
    {
        Deinitialize();
        TutorialManager.StopTutorial();
        if (IsTracked)
            Game.GameStats.TutorialStopped(TutorialType, SequenceType, TutorialNumber);
    }

    /// <summary>The player has turned away from it. It may begin again at his next visit.</summary>
    protected void PutOff()
    {
        _isPutOff = true;
        Stop();
    }

    /// <summary>There was nothing to learn: nobody hears of it.</summary>
    protected void SilentFinish()
    {
        Complete();
        Deinitialize();
        TutorialManager.StopTutorial();
    }

    /// <summary>The player has done by himself what it is about.</summary>
    protected void Learn()
    {
        if (!IsRunning)
            Complete();
    }

    /// <summary>The player has learnt it. Those that come again remember here why they needn't at once.</summary>
    protected virtual void Complete() => (_isCompleted, _lastEvent) = (!IsRepeatable, Events?.UniqueIdentifier);

    /// <summary>Ends what it was doing. Also called for tutorials that never began.</summary>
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
        var step = Convert.ToInt32(state);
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

    /// <summary>Also when the tutorial ends, and for an island on which it couldn't stay.</summary>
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
        storage.Set(IsCompletedKey, IsCompleted || IsOnlySayingGoodbye);
        storage.Set(HasSentBeginEventKey, _hasSentBeginEvent);
        storage.Set(HighestStepReachedKey, _highestStepReached);
        if (Events != null)
            storage.Set(LastUniqueIdentifierKey, _lastEvent ?? "");
    }

    private void OnIslandChanged(BaseIsland? island)
    {
        LeaveIsland();
        _island = island as TIsland;

        // A friend's island, or one of another kind, isn't the map.
        if (island != _island || !CanBeActiveOnIsland(_island))
            Stop();
        else if (_island != null)
            OnIslandOpened(_island);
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
