using System.Collections;
using Harborside.Game.Analytics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>The map, as long as the player is on no island. Islands that he can reach by now are uncovered together.</summary>
public sealed class WorldMapView : Component
{
    private const string ScreenName = "worldmap";
    private const float FlightDuration = 1.2f;

    // New islands: the way there, from one to the next, and until the last cloud has gone.
    private const float RevealFlightDuration = 0.6f;
    private const float PauseBetweenIslands = 0.3f;
    private const float FadeDuration = 1.2f;

    private static readonly HUDRegionFlags WorldmapHiddenRegions = ~(HUDRegionFlags.LiveOpsEventButtons | new HUDRegionFlags(
        HUDRegionType.CurrencyBars, HUDRegionType.Level, HUDRegionType.SettingsButton, HUDRegionType.PopulationBars,
        HUDRegionType.HUDIAPButtons, HUDRegionType.AdventCalendarEventButton, HUDRegionType.HUDFriendProfile, HUDRegionType.VisitingHUD,
        HUDRegionType.HomeButton));

    private readonly HUDRegionHideRequest _hudRegionHideRequest = new(HUDRegionHideRequestSource.WorldMap, WorldmapHiddenRegions);
    private readonly InputDisableRequest _inputDisableRequest =
        new(InputDisableRequestSource.IslandRevealAnimation, InputHandlerFlags.WorldMap);

    private WorldMap? _worldMap;
    private IslandsManagerView _islandsManagerView = null!;
    private PopupManager _popupManager = null!;
    private InputDisableRequestHandler _inputDisableRequestHandler = null!;
    private HUDRegionUpdater _hudRegionUpdater = null!;

    public event Action<bool>? VisibilityChangedEvent;

    public event Action<bool>? ShowNewIslandsAnimationPlayingChangedEvent;

    /// <summary>Everything that can be seen.</summary>
    public required SceneObject Root { get; init; }

    public required CameraInput Input { get; init; }

    public required WorldMapCameraOperatorView CameraOperatorView { get; init; }

    public required WorldMapCloudController CloudController { get; init; }

    public required Sea Sea { get; init; }

    public required IReadOnlyList<WorldMapIslandView> Islands { get; init; }

    public required OverlayManager OverlayManager { get; init; }

    public required TraderPlace Trader { get; init; }

    /// <summary>The known sea, which no cloud covers.</summary>
    public required IReadOnlyList<WorldMapObjectView> OpenSea { get; init; }

    public bool IsVisible => _worldMap is { IsVisible: true };

    public bool IsShowingNewIslands { get; private set; }

    public void Initialize(
        Timing timing, PopupManager popupManager, IslandsManagerView islandsManagerView, WorldMap worldMap, CurrenciesTrader currenciesTrader,
        InputDisableRequestHandler inputDisableRequestHandler, HUDRegionUpdater hudRegionUpdater)
    {
        (_worldMap, _islandsManagerView, _popupManager) = (worldMap, islandsManagerView, popupManager);
        (_inputDisableRequestHandler, _hudRegionUpdater) = (inputDisableRequestHandler, hudRegionUpdater);
        var islandsManager = islandsManagerView.IslandsManager;
        OverlayManager.Initialize(inputDisableRequestHandler);
        Sea.Initialize(Resources.Pictures.ReadTexture("map-shore", isPrecise: true), WorldMapLayout.BuildSea());
        CameraOperatorView.Initialize(timing, inputDisableRequestHandler, Input, WorldMapLayout.CameraBounds);
        CloudController.Initialize(timing);
        foreach (var sea in OpenSea)
        {
            sea.SetVisible(true);
            CloudController.RegisterObject(sea);
        }
        foreach (var island in Islands)
        {
            island.Initialize(
                worldMap.GetIsland(island.IslandId)!, popupManager, islandsManager, inputDisableRequestHandler, CameraOperatorView);
            CloudController.RegisterObject(island);
        }
        Trader.Initialize(currenciesTrader, OverlayManager, currenciesTrader.ShowOffer);

        islandsManager.IslandUnlockedEvent += OnIslandUnlocked;
        islandsManagerView.IslandLoadingStartedEvent += OnIslandLoadingStarted;
        islandsManagerView.IslandChangedEvent += OnIslandChanged;
        islandsManagerView.ReturnedFromVisitingEvent += OnReturnedFromVisiting;
        worldMap.VisibilityChangedEvent += OnVisibilityChanged;
        worldMap.IslandSelectedEvent += OnIslandSelected;
        OnIslandChanged(islandsManagerView.CurrentIslandView);
        OnVisibilityChanged(worldMap.IsVisible);
    }

    protected override void OnDestroyed()
    {
        if (_worldMap == null)
            return;
        _islandsManagerView.IslandsManager.IslandUnlockedEvent -= OnIslandUnlocked;
        _islandsManagerView.IslandLoadingStartedEvent -= OnIslandLoadingStarted;
        _islandsManagerView.IslandChangedEvent -= OnIslandChanged;
        _islandsManagerView.ReturnedFromVisitingEvent -= OnReturnedFromVisiting;
        _worldMap.VisibilityChangedEvent -= OnVisibilityChanged;
        _worldMap.IslandSelectedEvent -= OnIslandSelected;
        _inputDisableRequestHandler.RequestEnableInput(_inputDisableRequest);
        ScreenView.RemoveBottomScreenView(ScreenName);
    }

    private void OnVisibilityChanged(bool isVisible)
    {
        Root.IsActive = isVisible;
        if (isVisible)
        {
            ScreenView.SetBottomScreenView(ScreenName);
            UpdateIslands();
            TryStartShowNewVisibleIslandsRoutine();
            CameraOperatorView.ZoomTo(
                WorldMapCameraOperatorView.SoftMaxZoom, WorldMapCameraOperatorView.SoftCenterZoom, FlightDuration, stopQueuedAnimations: true);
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
        if (IsVisible && !IsShowingNewIslands && _worldMap!.AllowNewIslandsToBecomeVisible && !_islandsManagerView.IslandsManager.IsVisiting)
            StartRoutine(ShowNewVisibleIslandsRoutine());
    }

    private IEnumerator ShowNewVisibleIslandsRoutine()
    {
        IsShowingNewIslands = true;

        // Behind a popup the player would miss it.
        while (IsVisible && (CinematicEffect.Instance is { IsShowing: true } || _popupManager.IsShowingPopup))
            yield return null;
        ShowNewIslandsAnimationPlayingChangedEvent?.Invoke(true);
        _inputDisableRequestHandler.RequestDisableInput(_inputDisableRequest);
        WorldMapIslandView[] islands = IsVisible ? [.. Islands.Where(island => island.WorldMapIsland.ShouldBeRevealed)] : [];
        if (islands.Length > 0)
            yield return Reveal(islands);
        _inputDisableRequestHandler.RequestEnableInput(_inputDisableRequest);
        IsShowingNewIslands = false;
        ShowNewIslandsAnimationPlayingChangedEvent?.Invoke(false);
    }

    private IEnumerator Reveal(WorldMapIslandView[] islands)
    {
        CameraOperatorView.ShowArea(islands.Select(island => island.CloudArea).Aggregate((all, area) => all.Union(area)), RevealFlightDuration);
        yield return new WaitSeconds(RevealFlightDuration);
        foreach (var island in islands)
        {
            island.SetVisible(true);
            CloudController.FadeCloudsAround(island);
            yield return new WaitSeconds(PauseBetweenIslands);
        }
        yield return new WaitSeconds(FadeDuration - PauseBetweenIslands);
        foreach (var island in islands)
            island.WorldMapIsland.SetRevealed();
    }

    private WorldMapIslandView? GetWorldMapIslandView(IslandId islandId)
    {
        var view = Islands.FirstOrDefault(island => island.IslandId == islandId);
        if (view == null)
            Log.Error($"WorldMapIsland for island `{islandId}` could not be found.");
        return view;
    }

    private void OnIslandUnlocked(IslandId islandId) => TryStartShowNewVisibleIslandsRoutine();

    private void OnIslandLoadingStarted(IslandId islandId)
    {
        if (IslandExtensions.AllRegularIslandIds.Contains(islandId) && GetWorldMapIslandView(islandId) is { } island)
            CameraOperatorView.ScrollAndZoomTo(island.Object, null, WorldMapCameraOperatorView.SoftMaxZoom, yOffset: 0, FlightDuration);
    }

    private void OnIslandChanged(BaseIslandView? islandView) => _worldMap!.ToggleWorldMap(islandView == null);

    private void OnReturnedFromVisiting()
    {
        UpdateIslands();
        _hudRegionUpdater.RequestRefresh(instant: false);
    }

    private void UpdateIslands()
    {
        foreach (var island in Islands)
            island.UpdateVisuals();
    }

    private void OnIslandSelected(IslandId islandId) => GetWorldMapIslandView(islandId)?.SelectIsland();
}
