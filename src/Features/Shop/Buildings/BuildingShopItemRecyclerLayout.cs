using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Shop;

/// <summary>Lists the cards of all buildings of one type: those that can be bought, and those that a later level unlocks.</summary>
public sealed class BuildingShopItemRecyclerLayout : RecyclerScrollRect<BuildingShopItemView, BuildingShopItemElement>
{
    private static readonly ShopPopupComparer Comparer = new();

    private readonly Game _game;

    private BuildingType _buildingType;
    private IBaseIsland? _filterIsland;

    private BuildingShopItemRecyclerLayout(Game game)
    {
        _game = game;
        var manager = game.BuildingsManager;
        Listen(OnBuildingUnlocked, on => manager.BuildingUnlockedWithCurrencyEvent += on, on => manager.BuildingUnlockedWithCurrencyEvent -= on);
    }

    public static BuildingShopItemRecyclerLayout Create(Game game) => Build.Scrolled(new BuildingShopItemRecyclerLayout(game)
    {
        Template = new(() => new BuildingShopItemView(game)),
        Layout = new RecyclerLayout { Columns = 5, Spacing = new Vector2(Build.Near), ForceExpand = true },
    });

    /// <param name="filterIsland">Hides buildings for which this island has no surface; null shows all.</param>
    public void Initialize(BuildingType type, IBaseIsland? filterIsland)
    {
        (_buildingType, _filterIsland) = (type, filterIsland);
        Initialize([.. CreateElements().Order(Comparer)]);
    }

    public void Refresh() => Initialize(_buildingType, _filterIsland);

    /// <summary>Scrolls to the card of a building and returns it. If there is none, scrolls to the first card.</summary>
    public BuildingShopItemView? ScrollToBuilding(BuildingProperties building)
    {
        var element = Elements?.FirstOrDefault(element => element.BuildingProperties == building);
        return element == null ? ScrollToElement(0) : ScrollToElement(element, offsetWithPadding: true);
    }

    protected override void InitializeElementView(BuildingShopItemView view, BuildingShopItemElement element)
    {
        view.Initialize(element);
        if (element.IsForSale)
            _game.BuildingsManager.AddViewedShopBuilding(element.BuildingProperties);
    }

    private IEnumerable<BuildingShopItemElement> CreateElements()
    {
        var manager = _game.BuildingsManager;
        foreach (var building in _game.Properties.BuildingPropertiesList.GetBuildings(BuildingAvailability.Shop, _buildingType))
        {
            if (building.UnlockLevels.First() > _game.XPLevel.MaxLevel
                || _filterIsland?.IsometricGrid.HasSurfaceType(building.SurfaceType) == false)
            {
                continue;
            }
            var status = manager.GetBuildingUnlockStatus(building);
            var image = new ManualBuildingImageData(_game.AccessoryIndexRegistrar.GetNextAccessoryIndex(building), 0);
            var isOnSale = status.UnlockStatusType is BuildingUnlockStatusType.Unlocked
                && (_game.Sales.FindBuildingSale(building, instant: false) ?? _game.Sales.FindBuildingSale(building, instant: true)) != null;
            var isNew = building.BuildingType is not BuildingType.Decoration
                && status.UnlockStatusType is BuildingUnlockStatusType.Unlocked
                && !manager.HasViewedShopBuilding(building);
            var element = new BuildingShopItemElement(building, image, isNew, isOnSale, status);
            yield return element;
            if (element.IsForSale && manager.TryGetNextBuildingUnlockStatus(building, out var next))
                yield return new BuildingShopItemElement(building, image, IsNew: false, IsOnSale: false, next);
        }
    }

    private void OnBuildingUnlocked(BuildingProperties building)
    {
        if (Elements?.Any(element => element.BuildingProperties == building) == true)
            Refresh();
    }
}
