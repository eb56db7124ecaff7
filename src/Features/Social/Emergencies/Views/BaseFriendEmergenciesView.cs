using System.Numerics;
using Harborside.Game.Analytics;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;
using static Harborside.Game.Social.BaseFriendEmergencyEvent;

namespace Harborside.Game.Social;

/// <summary>
/// Shows one kind of emergency from the first word to the last: its music, and while it is played its panel in place of the HUD. A kind adds
/// what it has on the island.
/// </summary>
public abstract class BaseFriendEmergenciesView<T> : Component, IInputHandler
    where T : BaseFriendEmergencyEvent
{
    // What clock and bars cover above and below, in halves of the screen's height, and what is left between the sides.
    private const float ClockShare = 0.46f, BarShare = 0.2f, SideShare = 0.92f;

    // The same for somebody who talks at the lower edge before and after play.
    private const float SpeakerShare = 0.8f;

    private const float FarthestZoom = 650;

    private readonly HUDRegionHideRequest _hideRequest = new(HUDRegionHideRequestSource.FriendEmergency, HUDRegionFlags.All);

    // While somebody talks, the island listens.
    private readonly InputDisableRequest _dialogInput =
        new(InputDisableRequestSource.Dialog, InputHandlerFlags.IslandInput | InputHandlerFlags.IslandOverlayInteraction);

    private readonly FriendEmergenciesManager _manager;
    private FriendEmergencyPanel? _panel;
    private BaseIslandView? _island;
    private EventState _state;
    private T? _event;

    // From the first word to the last, and what to do only as long as it can be done.
    private readonly CinematicHUDRequest _title, _task;

    /// <param name="type">How the bars look.</param>
    /// <param name="title">What they call it; a key.</param>
    /// <param name="task">What to do, in three words; a key.</param>
    protected BaseFriendEmergenciesView(GameStage stage, CinematicHUDType type, string title, string task)
    {
        (Stage, _manager) = (stage, stage.Game.Get<FriendEmergenciesManager>());
        var name = Localization.Key(title);
        (_title, _task) = (new(type) { TitleText = name }, new(type) { TitleText = name, BottomText = Localization.Key(task) });
    }

    InputHandlerFlags IInputHandler.Flags => PlayingInput.Flags;

    protected GameStage Stage { get; }

    /// <summary>What tells the time.</summary>
    protected abstract string ClockIcon { get; }

    protected abstract MusicScene Music { get; }

    /// <summary>Its name in reports.</summary>
    protected abstract string ScreenName { get; }

    /// <summary>What only this kind listens to. It is off unless it is played.</summary>
    protected abstract InputDisableRequest PlayingInput { get; }

    /// <summary>What the island must not hear from the first word to the last.</summary>
    protected abstract InputDisableRequest StartedInput { get; }

    /// <summary>The kind of things on the island that can be tapped only during play, if there are any.</summary>
    protected virtual string? Layer => null;

    void IInputHandler.EnableInput()
    {
        if (Layer != null)
            Stage.IslandInputLayerMask.EnableLayer(Layer);
    }

    void IInputHandler.DisableInput()
    {
        if (Layer != null)
            Stage.IslandInputLayerMask.DisableLayer(Layer);
    }

    protected override void OnCreated()
    {
        Stage.InputDisableRequestHandler.RegisterInputHandler(this);
        var islands = Stage.IslandsManagerView;
        Listen(
            Follow,
            on => _manager.FriendEmergenciesManagerStateChangedEvent += on,
            on => _manager.FriendEmergenciesManagerStateChangedEvent -= on);
        Listen(Follow, on => _manager.FriendEmergenciesStateChangedEvent += on, on => _manager.FriendEmergenciesStateChangedEvent -= on);
        Listen(ShowOnIsland, on => islands.IslandChangedEvent += on, on => islands.IslandChangedEvent -= on);
        Follow();
        Stage.InputDisableRequestHandler.RequestDisableInput(PlayingInput);
    }

    protected override void OnDestroyed()
    {
        Stage.InputDisableRequestHandler.UnregisterInputHandler(this);
        AudioManager.RemoveRequestMusic(Music);
        EndScreen();
    }

    /// <summary>The island can be seen, for the first time and long before play begins.</summary>
    protected virtual void OnIslandShown(T emergency, BaseIslandView island)
    {
    }

    /// <summary>Play begins. What is counted goes into the panel.</summary>
    protected abstract void OnShow(T emergency, FriendEmergencyPanel panel);

    /// <summary>Play is over, and somebody is about to say something.</summary>
    protected virtual void OnHide(T emergency)
    {
    }

    /// <summary>All is said. The island may be gone already.</summary>
    protected virtual void OnEnded()
    {
    }

    /// <summary>Moves the camera so that it shows all of these places, or as many neighbouring ones as fit.</summary>
    protected void LookAt(BaseIslandView island, IReadOnlyCollection<Rect> places)
    {
        if (places.Count == 0)
            return;
        var camera = island.CameraOperatorView;
        var foot = _state is EventState.Playing ? BarShare : SpeakerShare;
        var room = new Vector2(2 * SideShare * camera.CameraToOperate.Aspect, 2 - ClockShare - foot);
        var middle = places.Aggregate(Vector2.Zero, (sum, place) => sum + place.Centre) / places.Count;
        Rect[] sorted = [.. places.OrderBy(place => Vector2.DistanceSquared(place.Centre, middle))];
        var area = sorted.Aggregate((seen, place) => FindZoom(seen.Union(place)) <= FarthestZoom ? seen.Union(place) : seen);
        var zoom = Math.Clamp(FindZoom(area), IslandCameraOperatorView.TutorialMaxZoom, FarthestZoom);
        camera.StartAnimation(
            new CameraAnimationBuilder(1.2f).SetPosition(null, area.Centre + new Vector2(0, zoom * (ClockShare - foot) / 2)).SetZoom(null, zoom),
            stopQueuedAnimations: true);

        float FindZoom(Rect seen) => MathF.Max(seen.Height / room.Y, seen.Width / room.X);
    }

    /// <summary>Whether the player sees a place between the bars.</summary>
    protected static bool IsSeen(BaseIslandView island, Vector2 place)
    {
        var view = island.CameraOperatorView.CameraToOperate.GetView();
        var bar = view.Height / 2 * BarShare;
        return (view with { Y = view.Y + bar, Height = view.Height - (2 * bar) }).Contains(place);
    }

    private void Follow()
    {
        var active = _manager.ActiveEvent as T;
        var state = active is { HasStarted: true } ? active.CurrentState : EventState.None;
        if (state == _state)
            return;
        var (wasStarted, wasPlaying) = (_state is not EventState.None, _state is EventState.Playing);
        _state = state;
        Stage.CinematicHUD.Toggle(_task, state is EventState.Playing);
        if (wasPlaying)
            Hide();
        if (state is EventState.Playing)
            Show(active!);
        if (wasStarted != state is not EventState.None)
            Toggle(hasStarted: !wasStarted);
        Stage.InputDisableRequestHandler.ToggleInput(_dialogInput, state is not (EventState.None or EventState.Playing));
        ShowOnIsland(Stage.IslandsManagerView.CurrentIslandView);
    }

    // The emergency may begin before its island is there, or after.
    private void ShowOnIsland(BaseIslandView? island)
    {
        if (island == _island || _manager.ActiveEvent is not T { HasStarted: true } emergency || island?.Island != emergency.Island)
            return;
        _island = island;
        OnIslandShown(emergency, island);
    }

    private void Toggle(bool hasStarted)
    {
        Stage.InputDisableRequestHandler.ToggleInput(StartedInput, hasStarted);
        Stage.CinematicHUD.Toggle(_title, hasStarted);
        if (hasStarted)
        {
            Stage.HUDRegionUpdater.RequestHide(_hideRequest, hideInstant: false);
            AudioManager.RequestPlayMusic(Music);
        }
        else
        {
            Stage.HUDRegionUpdater.RequestShow(_hideRequest, showInstant: false);
            AudioManager.RemoveRequestMusic(Music);
            OnEnded();
        }
    }

    private void Show(T emergency)
    {
        _event = emergency;
        if (_panel == null)
        {
            _panel = new FriendEmergencyPanel(Stage.BehindPopups, ClockIcon);
            _panel.LeaveButton.Clicked += () => _event?.StopEvent(showEndDialog: true);
        }
        Stage.InputDisableRequestHandler.RequestEnableInput(PlayingInput);
        _panel.Score.Object.DestroyChildren();
        _panel.Show(Stage.Game.Get<SocialFeaturesManager>().GetProfileData(emergency.OtherPlayer.UserId));
        ScreenView.PushScreenView(ScreenName);
        FPSLimiter.PushUnlimitedFPSRequest(FPSLimitRequestSource.FriendEmergency);
        OnShow(emergency, _panel);
    }

    private void Hide()
    {
        Stage.InputDisableRequestHandler.RequestDisableInput(PlayingInput);
        _panel!.Clock.StopTimer();
        _panel.Invoke(_panel.Hide, OutroDelaySeconds);
        EndScreen();
        OnHide(_event!);
        _event = null;
    }

    private void EndScreen()
    {
        ScreenView.PopScreenView(ScreenName);
        FPSLimiter.PopUnlimitedFPSRequest(FPSLimitRequestSource.FriendEmergency);
    }
}
