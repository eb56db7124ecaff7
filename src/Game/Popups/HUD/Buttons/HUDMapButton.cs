using Harborside.Game.Economy;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Popups;

/// <summary>Leads to the map. Its badge tells of a new island, or that the trader has something new on another one.</summary>
public sealed class HUDMapButton : Component
{
    private const float ZoomDuration = 1.2f, FarthestZoom = 1000;

    private WorldMap? _worldMap;
    private CurrenciesTrader _currenciesTrader = null!;
    private IslandsManagerView _islandsManagerView = null!;
    private IslandsManager _islandsManager = null!;

    public required QVBButton Button { get; init; }

    public required BadgeView Badge { get; init; }

    private bool HasTraderNewsElsewhere =>
        _currenciesTrader.RequiresAttention
        && _islandsManager.CurrentIsland is { } current
        && _islandsManager.Islands.First(island => HasTrader(island) && (island == current || island.IsActive)) is { } home
        && home != current;

    public static HUDMapButton Create()
    {
        var (button, badge) = (Build.Round("map"), Build.Badge());
        return button.With(badge, 0.87f, 0.12f).Object.Add(new HUDMapButton { Button = button, Badge = badge });
    }

    public void Initialize(
        WorldMap worldMap, CurrenciesTrader currenciesTrader, IslandsManager islandsManager, IslandsManagerView islandsManagerView)
    {
        (_worldMap, _currenciesTrader) = (worldMap, currenciesTrader);
        (_islandsManager, _islandsManagerView) = (islandsManager, islandsManagerView);
        Button.Clicked += OnMapClicked;
        _islandsManager.IslandUnlockedEvent += OnIslandUnlocked;
        worldMap.VisibilityChangedEvent += OnNews;
        currenciesTrader.AttentionRequiredChangedEvent += OnNews;
        UpdateBadge();
    }

    protected override void OnDestroyed()
    {
        if (_worldMap == null)
            return;
        _islandsManager.IslandUnlockedEvent -= OnIslandUnlocked;
        _worldMap.VisibilityChangedEvent -= OnNews;
        _currenciesTrader.AttentionRequiredChangedEvent -= OnNews;
    }

    private static bool HasTrader(Island island) => island.GridObjectCollection.GridObjects.Any(tile => tile is CurrenciesTraderBuilding);

    private void OnMapClicked()
    {
        var view = _islandsManagerView.CurrentIslandView;
        _islandsManager.CloseCurrentIsland();
        view?.CameraOperatorView.ZoomTo(fromZoom: null, FarthestZoom, ZoomDuration, stopQueuedAnimations: true);
    }

    private void OnIslandUnlocked(IslandId islandId) => UpdateBadge();

    private void OnNews(bool isNew) => UpdateBadge();

    private void UpdateBadge() => Badge.Object.IsActive = _worldMap!.NewIslandToOpen != null || HasTraderNewsElsewhere;
}
