using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>Shows one run of the tutorial that has begun.</summary>
public abstract class TutorialView
{
    /// <summary>Called in every frame: shows the state if it can be shown now, and else gives everything back.</summary>
    public abstract void Update();

    /// <summary>How many seconds belong to what the player has just done, before anybody speaks again.</summary>
    public virtual float Afterglow => 0;

    /// <summary>Called in every frame of the afterglow: the screen stays as it was, but for hands and words.</summary>
    public abstract void Rest();

    /// <param name="isDestroyed">Whether the scene is gone, and with it all that was shown.</param>
    public abstract void Release(bool isDestroyed);
}

/// <summary>
/// The base of the views of all tutorials. It is found by the class of its tutorial. Each state says what is to be seen and done:
/// <see cref="Tell"/>, <see cref="Explain"/> or <see cref="Ask"/>, and <see cref="PointTo"/>. As long as a state can't be shown, because a
/// popup covers it or the player is elsewhere, nothing is locked either.
/// </summary>
public abstract partial class TutorialView<TTutorial, TState> : TutorialView
    where TTutorial : class, IStateTutorial<TState>
    where TState : struct, Enum
{
    // Longer than anything that the player only watches.
    private const float LongestSilence = 20;

    private static readonly TState LastState = Enum.GetValues<TState>().Max();

    private readonly HashSet<TState> _formerStates = [];
    private readonly TutorialViewDependencies _dependencies;
    private readonly LevelBarView _levelBar;
    private readonly TutorialLocks _locks;
    private TState _state;
    private bool _hasChanged = true;
    private bool _isTalking;
    private bool _isPointing;
    private float _silence;
    private (bool IsShown, Popup? Popup, BaseIslandView? Island) _situation;

    protected TutorialView(TutorialViewDependencies dependencies)
    {
        _dependencies = dependencies;
        Tutorial = (TTutorial)Stage.Game.Get<TutorialManager>().ActiveTutorial!;
        (_levelBar, _locks) = (Find<HUDLevel>().Bar, new TutorialLocks(Stage));
        Tutorial.StateChangedEvent += OnStateChanged;
    }

    protected TTutorial Tutorial { get; }

    protected GameStage Stage => _dependencies.Stage;

    protected Popup? TopPopup => Stage.PopupManagerView.TopPopup;

    protected bool CanShowOnIsland =>
        Stage.WorldMapView is not { IsVisible: true } && IslandView is { } island && (island as IslandView)?.IslandCinematicView.IsShowingCinematic != true;

    protected bool CanShowOnWorldMap => Stage.WorldMapView is { IsVisible: true, IsShowingNewIslands: false };

    protected BaseIslandView? IslandView => Stage.IslandsManagerView.CurrentIslandView;

    private bool CanShow => !Tutorial.IsCompleted && !IsInterrupted && CanShowState(Tutorial.CurrentState);

    private bool IsInterrupted =>
        _levelBar.IsLevelingUp || CinematicEffect.Instance is { IsShowing: true } || Stage.Game.Get<DialogManager>().ActiveDialog != null;

    public sealed override void Update()
    {
        OnUpdate();
        if ((_isTalking || _isPointing) && HUDHint.IsAnyOpen && !HUDHint.IsAsking)
            HUDHint.HideCurrent();
        if (IsForgotten())
        {
            Tutorial.Interrupt();
            return;
        }
        var situation = (CanShow, TopPopup, IslandView);
        if (!_hasChanged && situation == _situation)
            return;
        (_hasChanged, _situation) = (false, situation);
        HidePointers();
        (_isTalking, _isPointing) = (false, false);
        if (situation.CanShow)
            Show(Tutorial.CurrentState);
        else
            _locks.Open();
        if (!_isTalking)
            _dependencies.TutorialDialog.Hide();

        // Who only watches may do it as he likes.
        Tutorial.LocksInput = _isTalking || _isPointing;
        if (!Tutorial.LocksInput)
            _locks.Set(_locks.HiddenRegions, InputHandlerFlags.None, _locks.HidesBuildings);
    }

    public sealed override void Rest()
    {
        HidePointers();
        _dependencies.TutorialDialog.Hide();
        _locks.Set(_locks.HiddenRegions, InputHandlerFlags.None, hidesBuildings: false);
    }

    public override void Release(bool isDestroyed)
    {
        Tutorial.StateChangedEvent -= OnStateChanged;
        if (isDestroyed)
            return;
        HidePointers();
        _dependencies.TutorialDialog.Hide();
        _locks.Open();
    }

    /// <summary>Whether the player can see now what the state is about.</summary>
    protected virtual bool CanShowState(TState state) => CanShowOnIsland && TopPopup == null;

    protected abstract void ShowState(TState state);

    protected virtual HUDRegionFlags GetHUDRegionFlagsForState(TState state) => HUDRegionFlags.None;

    /// <summary>What the player can't use meanwhile.</summary>
    protected virtual InputHandlerFlags GetInputHandlerFlagsForState(TState state) => InputHandlerFlags.IslandTutorial;

    protected virtual bool GetShouldHideBuildingsForState(TState state) => false;

    protected virtual AdvisorPositionType GetAdvisorPositionForState(TState state) => AdvisorPositionType.Right;

    /// <summary>Who speaks.</summary>
    protected virtual CharacterType Character => CharacterType.Jane;

    /// <summary>For what the tutorial can only learn from the screen.</summary>
    protected virtual void OnUpdate()
    {
    }

    /// <summary>A part of the HUD, whichever the island has.</summary>
    protected T Find<T>()
        where T : Component =>
        Stage.Screen.GetInChildren<T>().First();

    /// <summary>Says something that is all that matters now; the player presses on.</summary>
    /// <param name="about">What he has to read meanwhile, if not the whole window.</param>
    protected void Tell(UIText text, UIText? button = null, Component? about = null) =>
        Say(text, button ?? "continue_message_simple", hasOverlay: true, about);

    /// <summary>Says something about what is seen; the player presses on.</summary>
    protected void Explain(UIText text, UIText? button = null, Component? about = null) =>
        Say(text, button ?? "continue_message_simple", hasOverlay: false, about);

    /// <summary>
    /// Says what the player could do now. It goes on when he has done it. Whoever comes back to where he was is only shown it again.
    /// </summary>
    protected void Ask(UIText text, Component? about = null)
    {
        if (!_isPointing || !_formerStates.Contains(Tutorial.CurrentState))
            Say(text, button: default, hasOverlay: false, about);
    }

    // Wherever the player has gone, what he left behind keeps nobody else from speaking.
    private bool IsForgotten()
    {
        var isSilent = !_isTalking && !_isPointing && !IsInterrupted && TopPopup == null && (CanShowOnIsland || CanShowOnWorldMap);
        _silence = isSilent ? _silence + Application.Current.Clock.Delta : 0;
        return _silence > LongestSilence;
    }

    private void Show(TState state)
    {
        _locks.Set(GetHUDRegionFlagsForState(state), GetInputHandlerFlagsForState(state), GetShouldHideBuildingsForState(state));
        _dependencies.TutorialQuitButton.Show(Tutorial);
        ShowState(state);
        if (_isTalking || _isPointing)
        {
            HUDHint.HideCurrent();

            // Brings back the parts of the HUD that the tutorial may point to.
            BuildingView.ToggleLevelIcons(active: false);
        }

        // Nobody has to be sent away who has nothing more to say.
        if (state.Equals(LastState) ? !_isPointing : !_isPointing && !_isTalking)
            _dependencies.TutorialQuitButton.Hide();
    }

    private void Say(UIText text, UIText button, bool hasOverlay, Component? about = null)
    {
        _isTalking = true;
        var position = GetAdvisorPositionForState(Tutorial.CurrentState);

        // Where the player builds, only a small advisor has room beside the bar.
        var isBuilding = TopPopup is BuildConfirmPopup || (TopPopup is RoadSelectionPopup && position is not AdvisorPositionType.BottomRight);
        _dependencies.TutorialDialog.Show(
            new TutorialSpeech(
                text.Value!, position, Character, hasOverlay, isBuilding ? null : about ?? TopPopup, button.Value),
            Tutorial.TextDismissed);
    }

    private void OnStateChanged()
    {
        if (!_state.Equals(Tutorial.CurrentState))
            _formerStates.Add(_state);
        (_state, _hasChanged) = (Tutorial.CurrentState, true);
    }
}
