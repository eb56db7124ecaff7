using System.Collections;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.World;

/// <summary>Shows the current island or the world map. During the transition, clouds cover the screen.</summary>
public sealed class IslandsManagerView(IslandsManager islandsManager) : Component
{
    // Views create some of their objects in their first frame, so everything exists in the second.
    private const int FramesToSettle = 2;

    // In seconds. Pictures that take longer appear while the clouds open.
    private const float MaxSecondsToWaitForPictures = 0.3f;

    private IslandViewDependencies? _islandViewDependencies;
    private Routine? _loadingRoutine;
    private string? _currentScreenName;
    private bool _isVisiting;

    /// <summary>Raised with the next island, or None for the world map.</summary>
    public event Action<IslandId>? IslandLoadingStartedEvent;

    /// <summary>Raised when the view of the new island exists; null means the world map. The clouds are still closed.</summary>
    public event Action<BaseIslandView?>? IslandChangedEvent;

    /// <summary>Raised when the player's own islands are back on the world map after a visit. The clouds are still closed.</summary>
    public event Action? ReturnedFromVisitingEvent;

    public bool IsLoading
    {
        get => islandsManager.IsTravelling;
        private set => islandsManager.IsTravelling = value;
    }

    public IslandsManager IslandsManager => islandsManager;

    public BaseIslandView? CurrentIslandView { get; private set; }

    public void Initialize(IslandViewDependencies islandViewDependencies)
    {
        _islandViewDependencies = islandViewDependencies;
        Listen(OnIslandChanged, on => islandsManager.IslandChangedEvent += on, on => islandsManager.IslandChangedEvent -= on);
        Listen(
            OnVisitingStoppedOnWorldMap, on => islandsManager.VisitingWorldMapStoppedEvent += on,
            on => islandsManager.VisitingWorldMapStoppedEvent -= on);
        if (islandsManager.CurrentIsland is { } island)
            LoadIsland(island, animateIn: false);
    }

    protected override void OnDestroyed()
    {
        IsLoading = false;
        ResetViewModes();
        SpinnerManager.PopSpinnerRequest(this);
    }

    // Ends the modes that hide buildings and show levels. Otherwise islands would look empty at the start of a visit and of the next game.
    private static void ResetViewModes()
    {
        IsometricGridView.TilesHidden = false;
        BuildingView.ToggleLevelIcons(active: false);
    }

    private void OnIslandChanged(BaseIsland? island) => LoadIsland(island, animateIn: true);

    private void OnVisitingStoppedOnWorldMap() => Start(ReturnFromVisitingRoutine());

    private void LoadIsland(BaseIsland? island, bool animateIn) => Start(LoadingRoutine(island, animateIn));

    // Starts a transition, and stops the previous one if it is still running.
    private void Start(IEnumerator routine)
    {
        _loadingRoutine?.Stop();
        _loadingRoutine = StartRoutine(routine);
    }

    private IEnumerator LoadingRoutine(BaseIsland? island, bool animateIn)
    {
        var entersIsland = island != null;
        var clouds = CinematicEffect.Instance!;
        IsLoading = true;
        IslandLoadingStartedEvent?.Invoke(island?.IslandId ?? IslandId.None);
        Application.Current.PrepareToLeave();
        if (island != null && animateIn)
            StartRoutine(IslandPreloader.FetchRoutine(island));

        // Trips to friends and to the event island have a transition with a plane.
        var startsVisit = CurrentIslandView is { Island: Island } && islandsManager.IsVisiting;
        var endsVisit = CurrentIslandView is { Island: VisitingIsland } && !islandsManager.IsVisiting;

        var fliesAway = startsVisit || island?.IslandId is IslandId.EventIsland01;
        var fliesBack = endsVisit || (!entersIsland && CurrentIslandView?.Island.IslandId is IslandId.EventIsland01);

        // The transition is also played if the clouds are only just closing: at the start of a visit, the current island is closed and
        // another one opened at almost the same time.
        if (animateIn && (clouds.IsClosing || !clouds.IsShowing))
        {
            AudioManager.PlayClip(entersIsland ? Clip.ToIsland : Clip.ToWorldMap);
            yield return clouds.ShowAnimated(
                entersIsland, fliesAway, fliesBack, startsVisit ? islandsManager.IslandsVisitingData?.Profile : null);
        }
        else
        {
            clouds.ShowInstant();
        }
        SpinnerManager.PushSpinnerRequest(this);

        if (CurrentIslandView.Exists())
            CurrentIslandView.Object.Destroy();
        CurrentIslandView = null;
        if (_isVisiting != islandsManager.IsVisiting)
            ResetViewModes();
        _isVisiting = islandsManager.IsVisiting;

        // Not needed at the start of the game: the pictures of the title screen are released with its scene.
        if (animateIn)
            Application.Current.LeavePlace();
        SetCurrentIslandView(island == null ? null : InstantiateIsland(island));
        if (CurrentIslandView != null)
            yield return CurrentIslandView.LoadIslandRoutine();
        IslandChangedEvent?.Invoke(CurrentIslandView);
        yield return WaitForViews();

        SpinnerManager.PopSpinnerRequest(this);
        yield return clouds.HideAnimated(scaleUp: entersIsland);
        IsLoading = false;
    }

    private IEnumerator ReturnFromVisitingRoutine()
    {
        var clouds = CinematicEffect.Instance!;
        IsLoading = true;
        yield return clouds.ShowAnimated(scaleUp: false, showEventIslandOutTransition: true);
        SpinnerManager.PushSpinnerRequest(this);
        yield return WaitForViews();
        ReturnedFromVisitingEvent?.Invoke();
        SpinnerManager.PopSpinnerRequest(this);
        yield return clouds.HideAnimated(scaleUp: false);
        IsLoading = false;
    }

    private static IEnumerator WaitForViews()
    {
        // Created before the first frame, so that missing pictures of the new views are requested at once.
        var pictures = new WaitForScreenPictures(MaxSecondsToWaitForPictures);
        for (var frame = 0; pictures.KeepWaiting || frame < FramesToSettle; frame++)
            yield return WaitForEndOfFrame.Instance;
    }

    private void SetCurrentIslandView(BaseIslandView? islandView)
    {
        if (_currentScreenName != null)
            ScreenView.RemoveBottomScreenView(_currentScreenName);
        CurrentIslandView = islandView;
        AudioManager.SetIsland(islandView?.Island.IslandId ?? IslandId.None);
        _currentScreenName = islandView == null ? null : $"island_{islandView.Island.IslandId}";
        if (_currentScreenName != null)
            ScreenView.SetBottomScreenView(_currentScreenName);
    }

    private BaseIslandView InstantiateIsland(BaseIsland island) => island is TownIsland town
        ? new IslandView(Object, town, _islandViewDependencies!)
        : new BaseIslandView(Object, island, _islandViewDependencies!);
}
