using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>Draws roads, and constructs, upgrades and stores buildings.</summary>
internal sealed partial class Newcomer
{
    private const int RoadLength = 12;

    // Distance of each road from the middle of the town, in tiles. Two large buildings fit between two roads.
    private static readonly int[] RoadOffsets = [3, -2, 8];

    // Buildings that are useful in any town, even several times.
    private static readonly string[] UsefulBuildings =
        ["cottage", "cornerCafe", "townhouse", "lemonadeStand", "bakery", "fountain", "fireStation", "clockRepair", "flowerBed", "oneTreePark"];

    // More copies of a building would look odd, and there isn't enough space beside the roads.
    private const int MaxCopies = 7;

    private readonly List<GridArea> _roads = [];

    /// <summary>Draws the next road with one drag.</summary>
    public void DrawRoad()
    {
        var road = new GridArea(
            _middle + new GridIndex(RoadLength / 2, RoadOffsets[_roads.Count]), new GridSize(RoadLength, 1));
        _roads.Add(road);
        LookAtRoads();
        Press(_driver.Find<HUDRoadsButton>());
        _driver.Drag([.. ((IEnumerable<GridIndex>)road.Indices).Select(tile => _driver.ScreenAt(new GridArea(tile, GridSize.One).Center))]);
        Press(_driver.Find<RoadSelectionPopup>().ApplyButtonTutorialMask);
    }

    /// <summary>Buys a building, places it beside a road, waits for its construction and opens it.</summary>
    public void Build(string key)
    {
        var properties = GetProperties(key);
        var before = Buildings.ToArray();
        LookAtRoads();
        Press(_driver.Find<HUDShopButton>());
        var tab = properties.BuildingType.ToShopMenuTab();
        if (_driver.Find<ShopPopup>().LastOpenedTab != tab)
            Press(_driver.Find<ShopPopup>().TabController.GetTab(tab)!);
        Press(_driver.FindCard(key));
        Press(_driver.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
        PlacePreview(properties);

        var building = Assert.Single(Buildings.Except(before));
        _driver.Pass(building.ConstructionTimeLeft + 1);
        _driver.Frames(30);
        if (building.State is BuildingState.WaitingForConstructionFinish)
            ClickUntil(building, () => building.State is BuildingState.Normal);
        CollectRewards();
        Assert.Equal(BuildingState.Normal, building.State);
    }

    /// <summary>Constructs buildings that the player can pay with cash until they reach a level.</summary>
    public void ReachLevel(int level)
    {
        for (var minutes = 0; Level < level; minutes++)
        {
            Assert.True(minutes < 300, $"Level {Level} with {Cash} and {string.Join(' ', Buildings)}, {_follower.Step}");
            BuildSomething();
        }
    }

    /// <summary>Constructs a building that the player can pay with cash, or plays a minute to earn more.</summary>
    public void BuildSomething()
    {
        if (UsefulBuildings.Where(key => CanPayCash(key) && Count(key) < MaxCopies).MinBy(Count) is { } next)
            Build(next);
        else
            PlayMinute();
    }

    /// <summary>
    /// Spends cash on upgrades until it isn't enough for a building, then buys that building and pays the missing cash with gold.
    /// </summary>
    public void BuyWithMissingCash(string key)
    {
        while (CanPayCash(key))
        {
            var next = Buildings.Where(building => building.CanUpgrade).MinBy(building => building.TimedUpgradePrice.Value)!;
            Upgrade(next);
            _driver.Pass(next.TimedUpgradeDuration + 1);
            _driver.Frames(30);
            CollectRewards();
            Assert.False(next.IsUpgrading);

            // On the way, the drag may collect profit, which could be enough for the building.
            LookAtRoads();
        }

        var gold = _driver.Game.Balance.GetValue(CurrencyType.Gold);
        Build(key);
        Assert.True(_driver.Game.Balance.GetValue(CurrencyType.Gold) < gold);
    }

    /// <summary>Starts the upgrade of a building, which takes some time.</summary>
    public void Upgrade(IBuilding building)
    {
        Open(building);
        Press(_driver.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
        Assert.True(building.IsUpgrading);
    }

    /// <summary>Stores a building in the warehouse and places it again.</summary>
    public void StoreAndPlace(IBuilding building)
    {
        var properties = (BuildingProperties)building.BuildingProperties;
        Open(building);
        Press(_driver.Find<BuildingPopup>().ButtonsContent.WarehouseButton);
        Assert.DoesNotContain(building, Buildings);

        LookAtRoads();
        Press(_driver.Find<HUDWarehouseButton>());
        Press(_driver.FindAll<TabView<BuildingWarehouseTab>>().Single(tab => tab.TabId is BuildingWarehouseTab.Stored));
        _driver.Picture("hour-warehouse");
        Press(_driver.Find<BuildingWarehouseItemView>().PlaceButton);
        PlacePreview(properties);
        Assert.Contains(Buildings, back => back.BuildingProperties == properties);
    }

    private BuildingProperties GetProperties(string key) => _driver.Game.Properties.BuildingPropertiesList.GetBuildingProperties(key)!;

    private int Count(string key) => Buildings.Count(building => building.BuildingProperties.BaseKey == key);

    private bool CanPayCash(string key)
    {
        var price = _driver.Game.BuildingsManager.GetConstructionPrice(GetProperties(key));
        return price.IsMatchingName(CurrencyType.Cash) && _driver.Game.Balance.CanAfford(price)
            && _driver.Game.BuildingsManager.GetBuildingUnlockStatus(GetProperties(key)).UnlockStatusType is BuildingUnlockStatusType.Unlocked;
    }

    private void PlacePreview(BuildingProperties properties)
    {
        var preview = _driver.Find<BuildingPreviewView>().Preview;

        if (preview.LacksRoad)
        {
            var size = preview.Area.Size;
            var target = _roads.SelectMany(road => (IEnumerable<GridIndex>)road.Indices)
                .SelectMany<GridIndex, GridArea>(tile => [new(tile - new GridIndex(0, 1), size), new(tile + new GridIndex(0, size.V), size)])
                .First(area => _driver.Island.CanPlaceBuilding(properties, area, properties.SurfaceType, ignoreObject: null));
            _driver.Drag(_driver.ScreenAt(preview.Area.Center), _driver.ScreenAt(target.Center));
            Assert.Equal(target, preview.Area);
        }

        Press(_driver.Find<BuildConfirmPopup>().ConfirmButton);

        // The game goes on with another copy of a decoration. This cancels it.
        if (_driver.Game.PopupManager.TopPopupRequest is BuildConfirmPopupRequest)
            _driver.Find<BuildConfirmPopup>().OnBackButtonPressed();
        _driver.Frames(30);
        if (_driver.FindAll<MoreCashGoldPopup>().FirstOrDefault() is { } payment)
        {
            _driver.Picture("hour-short");
            Press(payment.PaymentButtons[0]);
        }

        // After a decoration has been paid with gold, the game goes on with the next copy. This cancels it.
        if (_driver.FindAll<BuildConfirmPopup>().FirstOrDefault() is { } next)
            Press(next.Object.GetInChildren<QVBButton>().First()!);
    }
}
