using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Popups;

/// <summary>Opens the world map. The badge marks a new island, or a new offer of the trader on another island.</summary>
public sealed class HUDMapButton : HUDButton, IHUDPart
{
    private const float ZoomDuration = 1.2f, FarZoom = 1000;

    private readonly WorldMap _worldMap;
    private readonly CurrenciesTrader _currenciesTrader;
    private readonly IslandsManager _islandsManager;
    private readonly IslandsManagerView _islandsManagerView;

    public HUDMapButton(GameStage stage)
        : base("map", caption: "hud_map")
    {
        var game = stage.Game;
        _worldMap = game.WorldMap;
        _currenciesTrader = game.CurrenciesTrader;
        _islandsManager = game.IslandsManager;
        _islandsManagerView = stage.IslandsManagerView;
        Button.Clicked += () => OpenWorldMap(_islandsManagerView);
        Listen(OnIslandUnlocked, on => _islandsManager.IslandUnlockedEvent += on, on => _islandsManager.IslandUnlockedEvent -= on);
        Listen(OnNews, on => _worldMap.VisibilityChangedEvent += on, on => _worldMap.VisibilityChangedEvent -= on);
        Listen(OnNews, on => _currenciesTrader.AttentionRequiredChangedEvent += on, on => _currenciesTrader.AttentionRequiredChangedEvent -= on);
        Listen<Action<BaseIsland?>>(
            _ => UpdateBadge(), on => _islandsManager.IslandChangedEvent += on, on => _islandsManager.IslandChangedEvent -= on);
        UpdateBadge();
    }

    public static HUDPlacement Place => new(HUDCorner.Building, 20, HUDRegionType.MapButton);

    /// <summary>Leaves the island, while the camera rises from it.</summary>
    public static void OpenWorldMap(IslandsManagerView islands)
    {
        var view = islands.CurrentIslandView;
        islands.IslandsManager.CloseCurrentIsland();
        view?.CameraOperatorView.ZoomTo(fromZoom: null, FarZoom, ZoomDuration);
    }

    private bool HasTraderNewsElsewhere =>
        _currenciesTrader.RequiresAttention
        && _islandsManager.CurrentIsland is { } current
        && _islandsManager.Islands.First(island => HasTrader(island) && (island == current || island.IsActive)) is { } home
        && home != current;

    private static bool HasTrader(Island island) => island.GridObjectCollection.HasSpecialBuilding<CurrenciesTraderBuilding>();

    private void OnIslandUnlocked(IslandId islandId) => UpdateBadge();

    private void OnNews(bool isNew) => UpdateBadge();

    // During a visit, the map shows the islands of the other player.
    private void UpdateBadge() => Badge.SetNews(
        !_islandsManager.IsVisiting && (_worldMap.NewIslandToOpen != null || HasTraderNewsElsewhere));
}
