using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>The view of the active tutorial. It exists until the tutorial ends.</summary>
public abstract class BaseTutorialView
{
    /// <summary>
    /// Called in every frame. Shows the present state if that is possible now; otherwise it hides everything and unlocks the input.
    /// </summary>
    public abstract void Update();

    /// <summary>Called when the tutorial has ended.</summary>
    /// <param name="isDestroyed">Whether the scene is being destroyed, so that nothing has to be restored.</param>
    public abstract void Deinitialize(bool isDestroyed);
}

/// <summary>
/// The base class of all tutorial views. <see cref="ShowState"/> shows a state with <see cref="Tell"/>, <see cref="Explain"/> or
/// <see cref="Ask"/>, and with <see cref="PointTo"/>. While a state can't be shown, because a popup covers it or the player is elsewhere,
/// the input isn't locked.
/// </summary>
public abstract partial class TutorialView<TTutorial, TState> : BaseTutorialView
    where TTutorial : class, IStateTutorial<TState>
    where TState : struct, Enum
{
    // If nothing could be shown for so many seconds, the tutorial is interrupted. Longer than all pauses in which the player only watches.
    private const float MaxIdleSeconds = 20;

    private const float PauseSeconds = 1.5f;

    private readonly TutorialViewDependencies _dependencies;
    private readonly LevelBarView _levelBar;
    private readonly TutorialLocks _locks;
    private readonly double _start = Application.Current.Clock.Time;
    private bool _hasChanged = true;
    private bool _hasAdvisor;
    private bool _isTalking;
    private bool _isPointing;
    private Component? _target;
    private float _idleSeconds;
    private (bool IsShown, Popup? Popup, bool IsOpening, bool IsPausing, BaseIslandView? Island) _situation;

    protected TutorialView(TutorialViewDependencies dependencies)
    {
        _dependencies = dependencies;
        Tutorial = (TTutorial)Stage.Game.TutorialManager.ActiveTutorial!;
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

    private bool IsPopupOpening => TopPopup is { IsOpened: false };

    private bool IsPausing => BeginsWithPause && Application.Current.Clock.Time < _start + PauseSeconds;

    private bool IsInterrupted =>
        _levelBar.IsLevelingUp || CinematicEffect.Instance is { IsShowing: true } || Stage.Game.DialogManager.HasActiveDialog;

    public sealed override void Update()
    {
        OnUpdate();
        if ((_isTalking || _isPointing) && HUDHint.IsAnyOpen && !HUDHint.IsRequestedHintOpen)
            HUDHint.HideCurrent();
        if (HasTimedOut())
        {
            // The tutorial may begin again at once, with this view.
            _idleSeconds = 0;
            Tutorial.Interrupt();
            return;
        }
        var situation = (CanShow, TopPopup, IsPopupOpening, IsPausing, IslandView);
        if (!_hasChanged && situation == _situation)
            return;
        (_hasChanged, _situation) = (false, situation);
        HidePointers();
        _hasAdvisor = false;
        _isTalking = false;
        _isPointing = false;
        _target = null;
        if (situation.CanShow)
            Show(Tutorial.CurrentState);
        else if (!situation.IsPopupOpening)
            _locks.ReleaseAll();
        if (!_hasAdvisor)
            _dependencies.TutorialDialog.Hide();

        // While the player only watches, the camera and everything else can be used.
        Tutorial.LocksInput = _isTalking || _isPointing;
        if (!Tutorial.LocksInput)
            _locks.Set(_locks.HiddenRegions, InputHandlerFlags.None, _locks.HidesBuildings);
    }

    public override void Deinitialize(bool isDestroyed)
    {
        Tutorial.StateChangedEvent -= OnStateChanged;
        if (isDestroyed)
            return;
        HidePointers();
        _dependencies.TutorialDialog.Hide();
        _locks.ReleaseAll();
    }

    /// <summary>Whether a state can be shown now, for example because the right popup is open.</summary>
    protected virtual bool CanShowState(TState state) => CanShowOnIsland && TopPopup == null;

    protected abstract void ShowState(TState state);

    protected virtual HUDRegionFlags GetHUDRegionFlagsForState(TState state) => HUDRegionFlags.None;

    /// <summary>Returns the input that is disabled during a state.</summary>
    protected virtual InputHandlerFlags GetInputHandlerFlagsForState(TState state) => InputHandlerFlags.IslandTutorial;

    protected virtual bool GetShouldHideBuildingsForState(TState state) => false;

    protected virtual AdvisorPositionType GetAdvisorPositionForState(TState state) => AdvisorPositionType.Right;

    /// <summary>Whether the player first sees the result of what they have just done, before the advisor speaks.</summary>
    protected virtual bool BeginsWithPause => false;

    /// <summary>The character who speaks.</summary>
    protected virtual CharacterType Character => CharacterType.Jane;

    /// <summary>Called in every frame. Use it to tell the tutorial about changes in the UI that raise no events.</summary>
    protected virtual void OnUpdate()
    {
    }

    /// <summary>Called when the player continues after a text.</summary>
    protected virtual void OnContinueClicked() => Tutorial.TextDismissed();

    /// <summary>Finds a part of the HUD by its type.</summary>
    protected T Find<T>()
        where T : Component =>
        Stage.Screen.GetInChildren<T>().First();

    /// <summary>Shows a text with a continue button. A click anywhere continues, too.</summary>
    /// <param name="button">The text of the button.</param>
    /// <param name="about">A component that the speech balloon should not hide; by default the one to which the hand points.</param>
    protected void Tell(UIText text, UIText? button = null, Component? about = null) =>
        ShowSpeech(text, button ?? "continue_message_simple", hasOverlay: true, about);

    /// <summary>Shows a text with a continue button, about something that is visible on the screen.</summary>
    protected void Explain(UIText text, UIText? button = null, Component? about = null) =>
        ShowSpeech(text, button ?? "continue_message_simple", hasOverlay: false, about);

    /// <summary>Shows a text without a button: the tutorial continues when the player has done what it says.</summary>
    protected void Ask(UIText text, Component? about = null) => ShowSpeech(text, button: default, hasOverlay: false, about);

    protected static UIText Format(string key, params ILocalizedString[] arguments) => new(Localization.Format(Localization.Key(key), arguments));

    /// <summary>The advisor stays and says nothing while the player watches.</summary>
    protected void KeepAdvisor() => ShowSpeech(text: default, button: default, hasOverlay: false);

    // Interrupts a tutorial that the player has left behind, so that others can begin.
    private bool HasTimedOut()
    {
        var isIdle = !_isTalking && !_isPointing && !IsInterrupted && TopPopup == null && (CanShowOnIsland || CanShowOnWorldMap);
        _idleSeconds = isIdle ? _idleSeconds + Application.Current.Clock.Delta : 0;
        return _idleSeconds > MaxIdleSeconds;
    }

    private void Show(TState state)
    {
        // The player may have hidden the buildings.
        IsometricGridView.TilesHidden = GetShouldHideBuildingsForState(state);
        _locks.Set(GetHUDRegionFlagsForState(state), GetInputHandlerFlagsForState(state), GetShouldHideBuildingsForState(state));
        _dependencies.TutorialQuitButtons.Show(Tutorial, GetAdvisorPositionForState(state));
        (TopPopup as RoadSelectionPopup)?.HideHint();

        // Nothing points to a popup that is still moving.
        if (IsPopupOpening || IsPausing)
            return;
        ShowState(state);
        if (_isTalking || _isPointing)
            HUDHint.HideCurrent();
    }

    private void ShowSpeech(UIText text, UIText button, bool hasOverlay, Component? about = null)
    {
        (_hasAdvisor, _isTalking) = (true, !text.IsEmpty);
        var position = GetAdvisorPositionForState(Tutorial.CurrentState);

        // While the player builds, the popup is only a bar at the bottom, which the balloon doesn't have to avoid.
        var isBuilding = TopPopup is BuildConfirmPopup || (TopPopup is RoadSelectionPopup && position is not AdvisorPositionType.BottomRight);
        _dependencies.TutorialDialog.Show(
            new TutorialSpeech(
                text.Value, position, Character, hasOverlay, isBuilding ? null : TopPopup, button.Value, about ?? _target),
            OnContinueClicked);
    }

    private void OnStateChanged() => _hasChanged = true;
}
