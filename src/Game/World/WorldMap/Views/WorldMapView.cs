using System.Collections;
using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.World;

/// <summary>
/// Shows the world map while the player isn't on an island. Islands that have become reachable are uncovered one after the other.
/// </summary>
public sealed class WorldMapView : Component
{
    private const string ScreenName = "worldmap";
    private const float FlightDuration = 1.2f;

    // In seconds: the camera's movement to a newly visible island, and the pause there while the clouds fade out.
    private const float RevealFlightDuration = 0.6f;
    private const float RevealDuration = 2;

    private static readonly HUDRegionFlags WorldmapHiddenRegions = ~(HUDRegionFlags.LiveOpsEventButtons | new HUDRegionFlags(
        HUDRegionType.CurrencyBars, HUDRegionType.Level, HUDRegionType.SettingsButton, HUDRegionType.PopulationBars,
        HUDRegionType.HUDIAPButtons, HUDRegionType.AdventCalendarEventButton, HUDRegionType.HUDFriendProfile, HUDRegionType.VisitingHUD,
        HUDRegionType.HomeButton));

    private readonly HUDRegionHideRequest _hudRegionHideRequest = new(HUDRegionHideRequestSource.WorldMap, WorldmapHiddenRegions);
    private readonly InputDisableRequest _inputDisableRequest =
        new(InputDisableRequestSource.IslandRevealAnimation, InputHandlerFlags.WorldMap);

    private readonly WorldMap _worldMap;
    private readonly IslandsManagerView _islandsManagerView;
    private readonly PopupManager _popupManager;
    private readonly InputDisableRequestHandler _inputDisableRequestHandler;
    private readonly HUDRegionUpdater _hudRegionUpdater;
    private readonly SceneObject _trader;

    public WorldMapView(GameStage stage)
    {
        _worldMap = stage.Game.WorldMap;
        _islandsManagerView = stage.IslandsManagerView;
        _popupManager = stage.Game.PopupManager;
        _inputDisableRequestHandler = stage.InputDisableRequestHandler;
        _hudRegionUpdater = stage.HUDRegionUpdater;
        var map = new SceneObject("WorldMap", stage.World);
        Root = new SceneObject("Root", map) { IsRenderRoot = true, IsActive = false };
        CameraOperatorView = WorldMapScene.AddCamera(Root, stage.Game.Timing, _inputDisableRequestHandler);
        WorldMapScene.AddSea(Root);
        var land = WorldMapScene.AddLand(Root);
        var signs = new SceneObject("Signs", new UIRect { Size = new(6000, 4000) }, Root);
        signs.Add(new Canvas());
        new SceneObject("Wind", Root).Add(new DriftingClouds());
        OverlayManager = new OverlayManager(
            Root, InputHandlerFlags.WorldMapOverlayInteraction, InputHandlerFlags.WorldMapOverlayVisibility, _inputDisableRequestHandler);
        _trader = WorldMapScene.AddTrader(land, stage.Game.CurrenciesTrader, OverlayManager);
        Islands = [.. WorldMapLayout.Islands.Select(island => new WorldMapIslandView(stage, CameraOperatorView, land, signs, island))];
        CloudController = new WorldMapCloudController(Root, stage.Game.Timing, WorldMapLayout.CloudBounds);
        foreach (var sea in WorldMapLayout.OpenSea)
        {
            var view = Root.Add(new WorldMapObjectView(sea));
            view.SetVisible(true);
            CloudController.RegisterObject(view);
        }
        foreach (var island in Islands)
            CloudController.RegisterObject(island);
        map.Add(this);

        var islandsManager = _islandsManagerView.IslandsManager;
        var islands = _islandsManagerView;
        var worldMap = _worldMap;
        Listen(OnIslandUnlocked, on => islandsManager.IslandUnlockedEvent += on, on => islandsManager.IslandUnlockedEvent -= on);
        Listen(OnIslandLoadingStarted, on => islands.IslandLoadingStartedEvent += on, on => islands.IslandLoadingStartedEvent -= on);
        Listen(OnIslandChanged, on => islands.IslandChangedEvent += on, on => islands.IslandChangedEvent -= on);
        Listen(OnReturnedFromVisiting, on => islands.ReturnedFromVisitingEvent += on, on => islands.ReturnedFromVisitingEvent -= on);
        Listen(OnVisibilityChanged, on => worldMap.VisibilityChangedEvent += on, on => worldMap.VisibilityChangedEvent -= on);
        Listen(OnIslandSelected, on => worldMap.IslandSelectedEvent += on, on => worldMap.IslandSelectedEvent -= on);
        OnIslandChanged(islands.CurrentIslandView);
        OnVisibilityChanged(worldMap.IsVisible);
    }

    public event Action<bool>? VisibilityChangedEvent;

    public event Action<bool>? ShowNewIslandsAnimationPlayingChangedEvent;

    /// <summary>The parent object of everything visible on the map.</summary>
    public SceneObject Root { get; }

    public WorldMapCameraOperatorView CameraOperatorView { get; }

    public WorldMapCloudController CloudController { get; }

    public IReadOnlyList<WorldMapIslandView> Islands { get; }

    public OverlayManager OverlayManager { get; }

    public bool IsVisible => _worldMap.IsVisible;

    public bool IsShowingNewIslands { get; private set; }

    public WorldMapIslandView? GetWorldMapIslandView(IslandId islandId)
    {
        var view = Islands.FirstOrDefault(island => island.IslandId == islandId);
        if (view == null)
            Log.Error($"WorldMapIsland for island `{islandId}` could not be found.");
        return view;
    }

    /// <summary>The place of an island on the map; zero if the map doesn't show it.</summary>
    public Vector2 GetWorldMapIslandPosition(IslandId islandId) =>
        GetWorldMapIslandView(islandId)?.Transform.Position is { } place ? new(place.X, place.Y) : default;

    /// <summary>Shows the state of the islands. During a visit they are those of the visited player, to whom the trader doesn't come.</summary>
    public void UpdateVisuals()
    {
        foreach (var island in Islands)
            island.UpdateVisuals();
        _trader.IsActive = !_islandsManagerView.IslandsManager.IsVisiting;
    }

    protected override void OnDestroyed()
    {
        _inputDisableRequestHandler.RequestEnableInput(_inputDisableRequest);
        ScreenView.RemoveBottomScreenView(ScreenName);
    }

    private void OnVisibilityChanged(bool isVisible)
    {
        Root.IsActive = isVisible;
        if (isVisible)
        {
            ScreenView.SetBottomScreenView(ScreenName);
            UpdateVisuals();

            // Clouds that were fading out when the player left the map are still half visible.
            CloudController.UpdateCloudVisibility();
            TryStartShowNewVisibleIslandsRoutine();
            CameraOperatorView.ZoomTo(WorldMapCameraOperatorView.SoftMaxZoom, WorldMapCameraOperatorView.SoftCenterZoom, FlightDuration);
            _hudRegionUpdater.RequestHide(_hudRegionHideRequest, hideInstant: false);
        }
        else
        {
            ScreenView.RemoveBottomScreenView(ScreenName);
            _hudRegionUpdater.RequestShow(_hudRegionHideRequest, showInstant: false);
            _inputDisableRequestHandler.RequestEnableInput(_inputDisableRequest);
        }
        VisibilityChangedEvent?.Invoke(isVisible);
    }

    private void TryStartShowNewVisibleIslandsRoutine()
    {
        if (IsVisible && !IsShowingNewIslands && _worldMap.AllowNewIslandsToBecomeVisible && !_islandsManagerView.IslandsManager.IsVisiting)
            StartRoutine(ShowNewVisibleIslandsRoutine());
    }

    private IEnumerator ShowNewVisibleIslandsRoutine()
    {
        IsShowingNewIslands = true;

        // Waits until nothing covers the map, because the player would miss the animation.
        while (IsVisible && (CinematicEffect.Instance is { IsShowing: true } || _popupManager.IsShowingPopup))
            yield return null;
        ShowNewIslandsAnimationPlayingChangedEvent?.Invoke(true);
        _inputDisableRequestHandler.RequestDisableInput(_inputDisableRequest);
        foreach (var island in Islands)
        {
            if (IsVisible && island.WorldMapIsland.ShouldBeRevealed)
                yield return Reveal(island);
        }
        _inputDisableRequestHandler.RequestEnableInput(_inputDisableRequest);
        IsShowingNewIslands = false;
        ShowNewIslandsAnimationPlayingChangedEvent?.Invoke(false);
    }

    private IEnumerator Reveal(WorldMapIslandView island)
    {
        island.SetVisible(true);
        if (CloudController.GetCloudsAround(island).Any())
        {
            CameraOperatorView.ScrollAndZoomTo(island.Object, null, WorldMapCameraOperatorView.SoftCenterZoom, RevealFlightDuration);
            yield return new WaitSeconds(RevealFlightDuration);
            CloudController.FadeCloudsAround(island);
            yield return new WaitSeconds(RevealDuration);
        }
        island.WorldMapIsland.SetRevealed();
    }

    private void OnIslandUnlocked(IslandId islandId) => TryStartShowNewVisibleIslandsRoutine();

    private void OnIslandLoadingStarted(IslandId islandId)
    {
        if (islandId == IslandId.None)
            StartRoutine(WorldMapScene.FetchRoutine(Root, CameraOperatorView.CameraToOperate));
        else if (IslandExtensions.AllRegularIslandIds.Contains(islandId) && GetWorldMapIslandView(islandId) is { } island)
            CameraOperatorView.ScrollAndZoomTo(island.Object, null, WorldMapCameraOperatorView.SoftMaxZoom, FlightDuration);
    }

    private void OnIslandChanged(BaseIslandView? islandView) => _worldMap.ToggleWorldMap(islandView == null);

    private void OnReturnedFromVisiting()
    {
        UpdateVisuals();
        TryStartShowNewVisibleIslandsRoutine();
        _hudRegionUpdater.RequestRefresh(instant: false);
    }

    private void OnIslandSelected(IslandId islandId) => GetWorldMapIslandView(islandId)?.SelectIsland();
}
