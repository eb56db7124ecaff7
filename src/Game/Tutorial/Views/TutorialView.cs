using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>Shows one run of a tutorial.</summary>
public abstract class TutorialView
{
    public abstract ITutorial Tutorial { get; }

    public abstract void Initialize(ITutorial tutorial, TutorialViewDependencies dependencies);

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
/// popup covers it or the player is elsewhere, nothing is locked either. After the beginning the advisor is a guest: in the open town nothing
/// is dark or locked, and who turns to something else is left alone.
/// </summary>
public abstract class TutorialView<TTutorial, TState> : TutorialView
    where TTutorial : class, IStateTutorial<TState>
    where TState : struct, Enum
{
    private const float ScrollDuration = 0.6f;

    // As a share of half the screen.
    private const float HeightAboveWords = 0.12f;

    private TTutorial _tutorial = null!;
    private TutorialViewDependencies _dependencies = null!;
    private LevelBarView _levelBar = null!;
    private TutorialAttention _attention = null!;
    private HUDRegionHideRequest? _hideRequest;
    private InputDisableRequest? _disableRequest;
    private bool _hasChanged = true;
    private bool _isTalking;
    private bool _isPointing;
    private bool _hidesBuildings;
    private (bool IsShown, Popup? Popup, BaseIslandView? Island) _situation;

    public sealed override TTutorial Tutorial => _tutorial;

    protected GameStage Stage => _dependencies.Stage;

    protected Popup? TopPopup => Stage.PopupManagerView.TopPopup;

    protected bool CanShowOnIsland =>
        Stage.WorldMapView is not { IsVisible: true } && IslandView is { } island && (island as IslandView)?.IslandCinematicView.IsShowingCinematic != true;

    protected bool CanShowOnWorldMap => Stage.WorldMapView is { IsVisible: true, IsShowingNewIslands: false };

    protected BaseIslandView? IslandView => Stage.IslandsManagerView.CurrentIslandView;

    private bool IsGuest => _tutorial.SequenceType is not TutorialSequenceType.InitialSequence && TopPopup == null;

    private bool CanShow =>
        !_tutorial.IsCompleted && !_levelBar.IsLevelingUp && CinematicEffect.Instance is not { IsShowing: true }
        && Stage.Game.Get<DialogManager>().ActiveDialog == null && CanShowState(_tutorial.CurrentState);

    public sealed override void Initialize(ITutorial tutorial, TutorialViewDependencies dependencies)
    {
        (_tutorial, _dependencies) = ((TTutorial)tutorial, dependencies);
        _levelBar = Find<HUDLevel>().Bar;
        _attention = new TutorialAttention(dependencies.TutorialDialog.Object.Parent!);
        _tutorial.StateChangedEvent += OnStateChanged;
        OnInitialized();
    }

    public sealed override void Update()
    {
        OnUpdate();
        var situation = (CanShow, TopPopup, IslandView);
        if (_attention.IsLost(isShown: situation.CanShow && IsGuest))
        {
            _tutorial.Postpone();
            return;
        }
        if (!_hasChanged && situation == _situation)
            return;
        (_hasChanged, _situation) = (false, situation);
        HidePointers();
        _isTalking = _isPointing = false;
        if (situation.CanShow)
            Show(_tutorial.CurrentState);
        else
            Lock(HUDRegionFlags.None, InputHandlerFlags.None, hidesBuildings: false);
        if (!_isTalking)
            _dependencies.TutorialDialog.Hide();

        // Who only watches may do it as he likes.
        _tutorial.LocksInput = (_isTalking || _isPointing) && !IsGuest;
        if (!_tutorial.LocksInput)
            Lock(_hideRequest?.HUDRegionFlags ?? HUDRegionFlags.None, InputHandlerFlags.None, _hidesBuildings);
    }

    public sealed override void Rest()
    {
        HidePointers();
        _dependencies.TutorialDialog.Hide();
        Lock(_hideRequest?.HUDRegionFlags ?? HUDRegionFlags.None, InputHandlerFlags.None, hidesBuildings: false);
    }

    public override void Release(bool isDestroyed)
    {
        _tutorial.StateChangedEvent -= OnStateChanged;
        if (isDestroyed)
            return;
        HidePointers();
        _dependencies.TutorialDialog.Hide();
        Lock(HUDRegionFlags.None, InputHandlerFlags.None, hidesBuildings: false);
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

    /// <summary>Once, when the tutorial begins.</summary>
    protected virtual void OnInitialized()
    {
    }

    /// <summary>For what the tutorial can only learn from the screen.</summary>
    protected virtual void OnUpdate()
    {
    }

    /// <summary>A part of the HUD, whichever the island has.</summary>
    protected T Find<T>()
        where T : Component =>
        Stage.Screen.GetInChildren<T>().First();

    /// <summary>Says something that is all that matters now; the player presses on.</summary>
    protected void Tell(UIText text, string button = "continue_message_simple") => Say(text, button, hasOverlay: true);

    /// <summary>Says something about what is seen; the player presses on.</summary>
    protected void Explain(UIText text) => Say(text, "continue_message_simple", hasOverlay: false);

    /// <summary>Says what the player could do now. It goes on when he has done it.</summary>
    protected void Ask(UIText text) => Say(text, button: null, hasOverlay: false);

    /// <summary>Shows what to press.</summary>
    /// <param name="caption">A few words, where the advisor would stand in the way.</param>
    /// <param name="isAlone">Whether everything else may sleep.</param>
    protected void PointTo(Component target, UIText caption = default, bool isAlone = true)
    {
        if (isAlone)
            Frame(target, canClickInside: true);
        (_isPointing, _attention.Target) = (true, GetWhole(target).Object);
        if (!caption.IsEmpty)
            _dependencies.TutorialCaption.ShowOnUI(target, caption, IslandView is IslandView { BuildingBuilderView.PreviewView: { } inHand } island ? (island, inHand) : null);
        var around = TopPopup ?? target;
        _dependencies.TutorialPointer.ShowOnUI(
            target, [.. around.Object.GetInChildren<QVBText>()],
            [_dependencies.TutorialCaption.Text, .. (isAlone ? target : around).Object.GetInChildren<QVBText>()]);
    }

    /// <summary>Lights up what is talked about.</summary>
    protected void Frame(Component target, bool canClickInside = false)
    {
        LightUp(canClickInside);
        _dependencies.TutorialMask.ShowOnUI(GetWhole(target));
    }

    /// <summary>Lets the player watch how something is built, and then cut its ribbon.</summary>
    protected void ShowSite(IBuilding? site, UIText invitation)
    {
        if (site is { State: BuildingState.WaitingForConstructionFinish })
        {
            PointToGridObject(site);
            Ask(invitation);
        }
        else if (site != null)
        {
            ScrollTo(site.Area, IslandCameraOperatorView.TutorialMaxZoom, isAboveWords: true);
        }
    }

    /// <summary>Lights up something on the island and goes there.</summary>
    protected void PointToGridObject(IGridObject? gridObject, bool showPointer = true, float? zoom = IslandCameraOperatorView.TutorialMaxZoom)
    {
        if (gridObject == null || IslandView is not { } island || island.IsometricGridView.GetGridObjectView(gridObject) is not { } view)
            return;
        LightUp(canClickInside: true);
        _attention.Target = view.Object;
        _dependencies.TutorialMask.ShowOnIsland(island, view);
        if (showPointer)
            _dependencies.TutorialPointer.ShowOnIsland(island, view);
        ScrollTo(gridObject.Area, zoom, isAboveWords: true);
    }

    /// <inheritdoc cref="PointToGridObject"/>
    protected void PointToGridArea(
        GridArea area, bool showPointer = true, float? zoom = IslandCameraOperatorView.TutorialMaxZoom, UIText caption = default)
    {
        if (IslandView is not { } island)
            return;
        LightUp(canClickInside: true);
        _dependencies.TutorialMask.ShowOnIsland(island, area);
        if (showPointer)
            _dependencies.TutorialPointer.ShowOnIsland(island, area);
        if (!caption.IsEmpty)
            _dependencies.TutorialCaption.ShowOnIsland(island, area, caption);
        ScrollTo(area, zoom);
    }

    /// <summary>Lights up the balloon above something on the island.</summary>
    protected void PointToBalloon<T>(IGridObject gridObject)
        where T : GridTileIcon
    {
        if (IslandView is not { } island
            || island.IsometricGridView.GetGridObjectView(gridObject)?.Object.GetInChildren<GridTileIconManager>().First().FindIcon<T>() is not { } balloon)
        {
            return;
        }
        LightUp(canClickInside: true);
        _dependencies.TutorialMask.ShowOnIsland(island, balloon);
        _dependencies.TutorialPointer.ShowOnIsland(island, balloon);
        ScrollTo(gridObject.Area, IslandCameraOperatorView.TutorialMaxZoom, isAboveWords: true);
    }

    /// <summary>Shows a stroke from one tile to another.</summary>
    protected void PointFromTo(GridArea from, GridArea to)
    {
        if (IslandView is { } island)
            _dependencies.TutorialSwipingPointer.ShowGridAreaToGridArea(island, from, to);
    }

    /// <param name="isQueued">Whether the camera first ends what it is doing.</param>
    /// <param name="isAboveWords">Whether it shall lie higher than the middle of the screen, where nobody talks.</param>
    protected void ScrollTo(
        GridArea area, float? zoom, float duration = ScrollDuration, bool isQueued = false, bool isAboveWords = false, Action? onArrived = null)
    {
        if (IslandView is not { } island)
            return;
        var place = island.IsometricGridView.GridPointToWorldPosition(area.Center);
        if (isAboveWords)
            place.Y -= (zoom ?? 0) * HeightAboveWords;
        var way = new CameraAnimationBuilder(duration).SetPosition(null, place);
        if (zoom is { } near)
            way.SetZoom(null, near);
        way.SetFinishedCallback(hasArrived =>
        {
            if (hasArrived)
                onArrived?.Invoke();
        });
        island.CameraOperatorView.StartAnimation(way, stopQueuedAnimations: !isQueued);
    }

    private static Component GetWhole(Component target) => target is HUDButton button ? button.Whole : target;

    private void LightUp(bool canClickInside)
    {
        _isPointing = true;
        _dependencies.TutorialMask.CanClickInside = canClickInside || IsGuest;
        _dependencies.TutorialMask.Spotlight.HasNight = !IsGuest;
    }

    private void Show(TState state)
    {
        if (IsGuest)
            Lock(HUDRegionFlags.None, InputHandlerFlags.None, hidesBuildings: false);
        else
            Lock(GetHUDRegionFlagsForState(state), GetInputHandlerFlagsForState(state), GetShouldHideBuildingsForState(state));
        _dependencies.TutorialQuitButton.Show(_tutorial);
        ShowState(state);
    }

    private void Say(UIText text, string? button, bool hasOverlay)
    {
        _isTalking = true;
        _dependencies.TutorialDialog.Show(
            new TutorialSpeech(
                text.Value!, GetAdvisorPositionForState(_tutorial.CurrentState), Character, hasOverlay && !IsGuest,
                IsLow: TopPopup is not (null or BuildConfirmPopup or RoadSelectionPopup),
                button == null ? null : Localization.Key(button)),
            _tutorial.TextDismissed);
    }

    private void HidePointers()
    {
        _dependencies.TutorialMask.Hide();
        _dependencies.TutorialPointer.Hide();
        _dependencies.TutorialSwipingPointer.Hide();
        _dependencies.TutorialCaption.Hide();
        _dependencies.TutorialQuitButton.Hide();
    }

    private void Lock(HUDRegionFlags regions, InputHandlerFlags input, bool hidesBuildings)
    {
        if ((_hideRequest?.HUDRegionFlags ?? HUDRegionFlags.None) != regions)
        {
            var former = _hideRequest;
            _hideRequest = regions.IsEmpty ? null : new HUDRegionHideRequest(HUDRegionHideRequestSource.Tutorial, regions);
            if (_hideRequest != null)
                Stage.HUDRegionUpdater.RequestHide(_hideRequest, hideInstant: false);
            if (former != null)
                Stage.HUDRegionUpdater.RequestShow(former, showInstant: false);
        }
        if ((_disableRequest?.Flags ?? InputHandlerFlags.None) != input)
        {
            if (_disableRequest != null)
                Stage.InputDisableRequestHandler.RequestEnableInput(_disableRequest);
            _disableRequest = input is InputHandlerFlags.None ? null : new InputDisableRequest(InputDisableRequestSource.Tutorial, input);
            if (_disableRequest != null)
                Stage.InputDisableRequestHandler.RequestDisableInput(_disableRequest);
        }
        if (_hidesBuildings != hidesBuildings)
            IsometricGridView.TilesHidden = _hidesBuildings = hidesBuildings;
    }

    private void OnStateChanged()
    {
        _hasChanged = true;
        _attention.Renew();
    }
}
