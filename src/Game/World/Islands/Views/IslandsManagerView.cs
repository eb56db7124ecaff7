using System.Collections;
using Harborside.Game.Buildings;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Shows the island on which the player is. While one goes and the next one comes, clouds cover the screen.</summary>
public sealed class IslandsManagerView : Component
{
    private const int FramesToSettle = 3;

    private IslandViewDependencies _islandViewDependencies = null!;
    private Routine? _loadingRoutine;

    /// <summary>Hands over the island that comes; none for the world map.</summary>
    public event Action<IslandId>? IslandLoadingStartedEvent;

    /// <summary>The view of the new island is there, or none for the world map. The clouds are still closed.</summary>
    public event Action<BaseIslandView?>? IslandChangedEvent;

    public bool IsLoading { get; private set; }

    public IslandsManager IslandsManager { get; private set; } = null!;

    public BaseIslandView? CurrentIslandView { get; private set; }

    public void Initialize(IslandsManager islandsManager, IslandViewDependencies islandViewDependencies)
    {
        (IslandsManager, _islandViewDependencies) = (islandsManager, islandViewDependencies);
        islandsManager.IslandChangedEvent += OnIslandChanged;
        if (islandsManager.CurrentIsland is { } island)
            LoadIsland(island, animateIn: false);
    }

    protected override void OnDestroyed()
    {
        // Whoever comes back finds the town as usual.
        IsometricGridView.TilesHidden = false;
        BuildingView.ToggleLevelIcons(active: false);
        if (IslandsManager != null)
            IslandsManager.IslandChangedEvent -= OnIslandChanged;
    }

    private void OnIslandChanged(BaseIsland? island) => LoadIsland(island, animateIn: true);

    private void LoadIsland(BaseIsland? island, bool animateIn)
    {
        _loadingRoutine?.Stop();
        _loadingRoutine = StartRoutine(LoadingRoutine(island, animateIn));
    }

    private IEnumerator LoadingRoutine(BaseIsland? island, bool animateIn)
    {
        var entersIsland = island != null;
        var clouds = CinematicEffect.Instance!;
        IsLoading = true;
        IslandLoadingStartedEvent?.Invoke(island?.IslandId ?? IslandId.None);
        if (animateIn && !clouds.IsShowing)
            yield return clouds.ShowAnimated(scaleUp: entersIsland);
        else
            clouds.ShowInstant();
        SpinnerManager.PushSpinnerRequest(this);

        if (CurrentIslandView.Exists())
            CurrentIslandView.Object.Destroy();
        CurrentIslandView = island == null ? null : CreateView(island);
        if (CurrentIslandView != null)
            yield return CurrentIslandView.LoadIslandRoutine();
        IslandChangedEvent?.Invoke(CurrentIslandView);
        for (var frame = 0; frame < FramesToSettle; frame++)
            yield return WaitForEndOfFrame.Instance;

        SpinnerManager.PopSpinnerRequest(this);
        yield return clouds.HideAnimated(scaleUp: entersIsland);
        IsLoading = false;
    }

    private BaseIslandView? CreateView(BaseIsland baseIsland)
    {
        if (baseIsland is not Island island)
            return null;
        var view = IslandViewTemplate.Template.Instantiate(Object);
        view.Initialize(island, _islandViewDependencies);
        return view;
    }
}
