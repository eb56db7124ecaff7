using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;
using Harborside.Game.World;
using static Harborside.Game.Social.BaseFriendEmergencyEvent;

namespace Harborside.Game.Social;

/// <summary>
/// Shows one kind of emergency from the intro to the outro: music, cinematic bars, and during play a panel in place of the HUD. Derived
/// classes add what is special about their kind.
/// </summary>
public abstract class BaseFriendEmergenciesView<T> : Component, IInputHandler
    where T : BaseFriendEmergencyEvent
{
    // The parts of the screen that the clock covers at the top and the bar at the bottom, in halves of its height; and the usable part of
    // its width.
    private const float ClockShare = 0.46f, BarShare = 0.2f, SideShare = 0.92f;

    // The height at the bottom that the longest speech balloon covers during dialogs, in units of the interface.
    private const float SpeakerHeight = 490;

    private const float FarthestZoom = 650;

    private readonly HUDRegionHideRequest _hideRequest = new(HUDRegionHideRequestSource.FriendEmergency, HUDRegionFlags.All);

    // Disables the island during dialogs.
    private readonly InputDisableRequest _dialogInput =
        new(InputDisableRequestSource.Dialog, InputHandlerFlags.IslandInput | InputHandlerFlags.IslandOverlayInteraction);

    private readonly FriendEmergenciesManager _manager;
    private FriendEmergencyPanel? _panel;
    private BaseIslandView? _island;
    private EventState _state;
    private T? _event;

    // The bars show the title from the intro to the outro, and the task only during play.
    private readonly CinematicHUDRequest _title, _task;

    /// <param name="type">The style of the cinematic bars.</param>
    /// <param name="title">The text key of the title.</param>
    /// <param name="task">What the player should do.</param>
    /// <param name="playingTitle">The text key of the title during play, if it is different.</param>
    protected BaseFriendEmergenciesView(GameStage stage, CinematicHUDType type, string title, ILocalizedString task, string? playingTitle = null)
    {
        (Stage, _manager) = (stage, stage.Game.FriendEmergenciesManager);
        _title = new(type) { TitleText = Localization.Key(title) };
        _task = new(type) { TitleText = Localization.Key(playingTitle ?? title), BottomText = task };
    }

    InputHandlerFlags IInputHandler.Flags => PlayingStateDisableInputRequest.Flags;

    protected GameStage Stage { get; }

    private bool IsInDialog => _state is not (EventState.None or EventState.Playing);

    /// <summary>The icon in the middle of the clock.</summary>
    protected abstract string ClockIcon { get; }

    protected abstract MusicScene EventMusicScene { get; }

    /// <summary>The name of the screen in analytics.</summary>
    protected abstract string ScreenName { get; }

    /// <summary>The input that only this kind of emergency uses. It is disabled except during play.</summary>
    protected abstract InputDisableRequest PlayingStateDisableInputRequest { get; }

    /// <summary>The input that is disabled from the intro to the outro.</summary>
    protected abstract InputDisableRequest EventStartedDisableInputRequest { get; }

    /// <summary>The interaction layer of objects that can be clicked only during play, or null.</summary>
    protected virtual string? LayerId => null;

    void IInputHandler.EnableInput()
    {
        if (LayerId != null)
            Stage.IslandInputLayerMask.EnableLayer(LayerId);
    }

    void IInputHandler.DisableInput()
    {
        if (LayerId != null)
            Stage.IslandInputLayerMask.DisableLayer(LayerId);
    }

    protected override void OnCreated()
    {
        Stage.InputDisableRequestHandler.RegisterInputHandler(this);
        var islands = Stage.IslandsManagerView;
        Listen(
            OnStateChanged,
            on => _manager.FriendEmergenciesManagerStateChangedEvent += on,
            on => _manager.FriendEmergenciesManagerStateChangedEvent -= on);
        Listen(OnStateChanged, on => _manager.FriendEmergenciesStateChangedEvent += on, on => _manager.FriendEmergenciesStateChangedEvent -= on);
        Listen(ShowOnIsland, on => islands.IslandChangedEvent += on, on => islands.IslandChangedEvent -= on);
        OnStateChanged();
        Stage.InputDisableRequestHandler.RequestDisableInput(PlayingStateDisableInputRequest);
    }

    protected override void OnDestroyed()
    {
        Stage.InputDisableRequestHandler.UnregisterInputHandler(this);
        AudioManager.RemoveRequestMusic(EventMusicScene);
        EndScreen();
    }

    /// <summary>Called when the island appears, before or during the intro.</summary>
    protected virtual void OnIslandShown(T emergency, BaseIslandView island)
    {
    }

    /// <summary>Called when play begins. Add the score to <see cref="FriendEmergencyPanel.Score"/>.</summary>
    protected abstract void OnShow(T emergency, FriendEmergencyPanel panel);

    /// <summary>Called when play ends, before the outro.</summary>
    protected virtual void OnHide(T emergency)
    {
    }

    /// <summary>Called after the outro. The view of the island may be destroyed already.</summary>
    protected virtual void OnEnded()
    {
    }

    /// <summary>Moves the camera so that it shows all areas, or as many as fit, beginning with the most central ones.</summary>
    protected void LookAt(BaseIslandView island, IReadOnlyCollection<Rect> areas)
    {
        if (areas.Count == 0)
            return;
        var camera = island.CameraOperatorView;
        var bottomShare = _state is EventState.Playing ? BarShare : 2 * SpeakerHeight / Stage.BehindPopups.Rect.Size.Y;
        var room = new Vector2(2 * SideShare * camera.CameraToOperate.Aspect, 2 - ClockShare - bottomShare);
        var middle = areas.Aggregate(Vector2.Zero, (sum, place) => sum + place.Centre) / areas.Count;
        Rect[] sorted = [.. areas.OrderBy(place => Vector2.DistanceSquared(place.Centre, middle))];
        var area = sorted.Aggregate((seen, place) => FindZoom(seen.Union(place)) <= FarthestZoom ? seen.Union(place) : seen);
        var zoom = Math.Clamp(FindZoom(area), IslandCameraOperatorView.TutorialMaxZoom, FarthestZoom);
        camera.StartAnimation(
            new CameraAnimationBuilder(1.2f).SetPosition(null, area.Centre + new Vector2(0, zoom * (ClockShare - bottomShare) / 2)).SetZoom(null, zoom),
            stopQueuedAnimations: true);

        float FindZoom(Rect seen) => MathF.Max(seen.Height / room.Y, seen.Width / room.X);
    }

    /// <summary>Whether a position is visible between the lower bar and the clock.</summary>
    protected static bool IsSeen(BaseIslandView island, Vector2 place)
    {
        var view = island.CameraOperatorView.CameraToOperate.GetView();
        var half = view.Height / 2;
        return (view with { Y = view.Y + (half * BarShare), Height = half * (2 - BarShare - ClockShare) }).Contains(place);
    }

    private void OnStateChanged()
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
        Stage.InputDisableRequestHandler.ToggleInput(_dialogInput, IsInDialog);
        ShowOnIsland(Stage.IslandsManagerView.CurrentIslandView);
    }

    // Called for changes of both the emergency and the island, because either can come first.
    private void ShowOnIsland(BaseIslandView? island)
    {
        if (island == _island || _manager.ActiveEvent is not T { HasStarted: true } emergency || island?.Island != emergency.Island)
            return;
        _island = island;
        OnIslandShown(emergency, island);
    }

    private void Toggle(bool hasStarted)
    {
        Stage.InputDisableRequestHandler.ToggleInput(EventStartedDisableInputRequest, hasStarted);
        Stage.CinematicHUD.Toggle(_title, hasStarted);
        if (hasStarted)
        {
            Stage.HUDRegionUpdater.RequestHide(_hideRequest, hideInstant: false);
            AudioManager.RequestPlayMusic(EventMusicScene);
        }
        else
        {
            Stage.HUDRegionUpdater.RequestShow(_hideRequest, showInstant: false);
            AudioManager.RemoveRequestMusic(EventMusicScene);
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
        Stage.InputDisableRequestHandler.RequestEnableInput(PlayingStateDisableInputRequest);
        _panel.Score.Object.DestroyChildren();
        _panel.Show(Stage.Game.SocialFeaturesManager.GetProfileData(emergency.OtherPlayer.UserId));
        ScreenView.PushScreenView(ScreenName);
        FPSLimiter.PushUnlimitedFPSRequest(FPSLimitRequestSource.FriendEmergency);
        OnShow(emergency, _panel);
    }

    private void Hide()
    {
        Stage.InputDisableRequestHandler.RequestDisableInput(PlayingStateDisableInputRequest);
        _panel!.Clock.StopTimer();
        _panel.Invoke(_panel.Hide, _state is EventState.SuccessOutroDialog ? OutroDelaySeconds : 0);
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
