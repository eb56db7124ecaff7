using System.Collections;
using Harborside.Game.Analytics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Shows the island on which the player is. While one goes and the next one comes, clouds cover the screen.</summary>
public sealed class IslandsManagerView(IslandsManager islandsManager) : Component
{
    // In the second one everything is there that views make in their first frame.
    private const int FramesToSettle = 2;

    // Whoever is late comes while the clouds open.
    private const float LongestWaitForPictures = 0.3f;

    private IslandViewDependencies? _islandViewDependencies;
    private Routine? _loadingRoutine;
    private string? _currentScreenName;
    private bool _isVisiting;

    /// <summary>Hands over the island that comes; none for the world map.</summary>
    public event Action<IslandId>? IslandLoadingStartedEvent;

    /// <summary>The view of the new island is there, or none for the world map. The clouds are still closed.</summary>
    public event Action<BaseIslandView?>? IslandChangedEvent;

    /// <summary>A visit that had ended on the map is over. The clouds are still closed.</summary>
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
        ShowTown();
        SpinnerManager.PopSpinnerRequest(this);
    }

    // The views of ground and levels don't follow anybody to other towns, nor into the next game.
    private static void ShowTown()
    {
        IsometricGridView.TilesHidden = false;
        BuildingView.ToggleLevelIcons(active: false);
    }

    private void OnIslandChanged(BaseIsland? island) => LoadIsland(island, animateIn: true);

    private void OnVisitingStoppedOnWorldMap() => Start(ReturnFromVisitingRoutine());

    private void LoadIsland(BaseIsland? island, bool animateIn) => Start(LoadingRoutine(island, animateIn));

    // The last wish counts.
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
            StartRoutine(FirstSight.FetchRoutine(island));

        // Friends and the island that passes by are reached by plane.
        var startsVisit = CurrentIslandView is IslandView && islandsManager.IsVisiting;
        var endsVisit = CurrentIslandView is { Island: VisitingIsland } && !islandsManager.IsVisiting;

        // A visit closes one island and opens another in the same moment, when the clouds have just begun to close.
        if (animateIn && (clouds.IsClosing || !clouds.IsShowing))
        {
            AudioManager.PlayClip(entersIsland ? Clip.ToIsland : Clip.ToWorldMap);
            yield return clouds.ShowAnimated(
                entersIsland, startsVisit || island?.IslandId is IslandId.EventIsland01,
                endsVisit || (!entersIsland && CurrentIslandView?.Island.IslandId is IslandId.EventIsland01),
                startsVisit ? islandsManager.IslandsVisitingData?.Profile : null);
        }
        else
            clouds.ShowInstant();
        SpinnerManager.PushSpinnerRequest(this);

        if (CurrentIslandView.Exists())
            CurrentIslandView.Object.Destroy();
        CurrentIslandView = null;
        if (_isVisiting != islandsManager.IsVisiting)
            ShowTown();
        _isVisiting = islandsManager.IsVisiting;

        // What the title leaves behind goes with its scene.
        if (animateIn)
            Application.Current.LeavePlace();
        SetCurrentIslandView(island == null ? null : CreateView(island));
        if (CurrentIslandView != null)
            yield return CurrentIslandView.LoadIslandRoutine();
        IslandChangedEvent?.Invoke(CurrentIslandView);
        yield return Settle();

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
        yield return Settle();
        ReturnedFromVisitingEvent?.Invoke();
        SpinnerManager.PopSpinnerRequest(this);
        yield return clouds.HideAnimated(scaleUp: false);
        IsLoading = false;
    }

    private static IEnumerator Settle()
    {
        // Asked first, so that what the new views lack is sent for at once.
        var pictures = new WaitForWholeScreen(LongestWaitForPictures);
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

    private BaseIslandView CreateView(BaseIsland island) => island is TownIsland town
        ? new IslandView(Object, town, _islandViewDependencies!)
        : new BaseIslandView(Object, island, _islandViewDependencies!);
}
