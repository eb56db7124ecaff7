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
    private const int StreetLength = 12;

    // Distance of each road from the middle of the town, in tiles. Two large buildings fit between two roads.
    private static readonly int[] StreetOffsets = [3, -2, 8];

    // Buildings that are useful in any town, even several times.
    private static readonly string[] UsefulBuildings =
        ["cottage", "cornerCafe", "townhouse", "lemonadeStand", "bakery", "fountain", "fireStation", "clockRepair", "flowerBed", "oneTreePark"];

    // More copies of a building would look odd, and there isn't enough space beside the roads.
    private const int MaxCopies = 7;

    private readonly List<GridArea> _streets = [];

    /// <summary>Draws the next road with one drag.</summary>
    public void DrawStreet()
    {
        var street = new GridArea(
            _middle + new GridIndex(StreetLength / 2, StreetOffsets[_streets.Count]), new GridSize(StreetLength, 1));
        _streets.Add(street);
        LookAtStreets();
        Press(_town.Find<HUDRoadsButton>());
        _town.Drag([.. ((IEnumerable<GridIndex>)street.Indices).Select(tile => _town.ScreenAt(new GridArea(tile, GridSize.One).Center))]);
        Press(_town.Find<RoadSelectionPopup>().ApplyButton);
    }

    /// <summary>Buys a building, places it beside a road, waits for its construction and opens it.</summary>
    public void Build(string key)
    {
        var properties = GetProperties(key);
        var before = Buildings.ToArray();
        LookAtStreets();
        Press(_town.Find<HUDShopButton>());
        var tab = properties.BuildingType.ToShopMenuTab();
        if (_town.Find<ShopPopup>().LastOpenedTab != tab)
            Press(_town.Find<ShopPopup>().TabController.GetTab(tab)!);
        Press(_town.FindCard(key));
        Press(_town.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
        PlacePreview(properties);

        var building = Assert.Single(Buildings.Except(before));
        _town.Pass(building.ConstructionTimeLeft + 1);
        _town.Frames(30);
        if (building.State is BuildingState.WaitingForConstructionFinish)
            ClickUntil(building, () => building.State is BuildingState.Normal);
        TakeGifts();
        Assert.Equal(BuildingState.Normal, building.State);
    }

    /// <summary>Constructs buildings that the player can pay with cash until they reach a level.</summary>
    public void ReachLevel(int level)
    {
        for (var minutes = 0; Level < level; minutes++)
        {
            Assert.True(minutes < 300, $"Level {Level} with {Cash} and {string.Join(' ', Buildings)}, {_pupil.Step}");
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
    public void RunShort(string key)
    {
        while (CanPayCash(key))
        {
            var next = Buildings.Where(building => building.CanUpgrade).MinBy(building => building.TimedUpgradeCost.Value)!;
            Upgrade(next);
            _town.Pass(next.TimedUpgradeDuration + 1);
            _town.Frames(30);
            TakeGifts();
            Assert.False(next.IsUpgrading);
        }

        var gold = _town.Game.Balance.GetValue(CurrencyType.Gold);
        Build(key);
        Assert.True(_town.Game.Balance.GetValue(CurrencyType.Gold) < gold);
    }

    /// <summary>Starts the upgrade of a building, which takes some time.</summary>
    public void Upgrade(IBuilding building)
    {
        Open(building);
        Press(_town.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
        Assert.True(building.IsUpgrading);
    }

    /// <summary>Stores a building in the warehouse and places it again.</summary>
    public void StoreAndPlace(IBuilding building)
    {
        var properties = (BuildingProperties)building.BuildingProperties;
        Open(building);
        Press(_town.Find<BuildingPopup>().ButtonsContent.WarehouseButton);
        Assert.DoesNotContain(building, Buildings);

        LookAtStreets();
        Press(_town.Find<HUDWarehouseButton>());
        Press(_town.FindAll<TabView<BuildingWarehouseTab>>().Single(tab => tab.TabId is BuildingWarehouseTab.Stored));
        _town.Picture("hour-warehouse");
        Press(_town.Find<BuildingWarehouseItemView>().PlaceButton);
        PlacePreview(properties);
        Assert.Contains(Buildings, back => back.BuildingProperties == properties);
    }

    private BuildingProperties GetProperties(string key) => _town.Game.Properties.BuildingPropertiesList.GetBuildingProperties(key)!;

    private int Count(string key) => Buildings.Count(building => building.BuildingProperties.BaseKey == key);

    private bool CanPayCash(string key)
    {
        var price = _town.Game.BuildingsManager.GetConstructionCost(GetProperties(key));
        return price.IsMatchingName(CurrencyType.Cash) && _town.Game.Balance.CanAfford(price)
            && _town.Game.BuildingsManager.GetBuildingUnlockStatus(GetProperties(key)).UnlockStatusType is BuildingUnlockStatusType.Unlocked;
    }

    private void PlacePreview(BuildingProperties properties)
    {
        var preview = _town.Find<BuildingPreviewView>().Preview;

        // Moves the preview only if the building can't be placed where the game proposes.
        if (preview.Objection != null)
        {
            var size = preview.Area.Size;
            var place = _streets.SelectMany(street => (IEnumerable<GridIndex>)street.Indices)
                .SelectMany<GridIndex, GridArea>(tile => [new(tile - new GridIndex(0, 1), size), new(tile + new GridIndex(0, size.V), size)])
                .First(area => _town.Island.CanPlaceBuilding(properties, area, properties.SurfaceType, ignoreObject: null));
            _town.Drag(_town.ScreenAt(preview.Area.Center), _town.ScreenAt(place.Center));
            Assert.Equal(place, preview.Area);
        }

        Press(_town.Find<BuildConfirmPopup>().ConfirmButton);

        // The game goes on with another copy of the building. This cancels it.
        if (_town.Game.PopupManager.TopPopupRequest is BuildConfirmPopupRequest)
            _town.Find<BuildConfirmPopup>().OnBackButtonPressed();
        _town.Frames(30);
        if (_town.FindAll<MoreCashGoldPopup>().FirstOrDefault() is { } payment)
        {
            _town.Picture("hour-short");
            Press(payment.PaymentButtons[0]);
        }

        // After a decoration has been paid with gold, the game goes on with the next copy. This cancels it.
        if (_town.FindAll<BuildConfirmPopup>().FirstOrDefault() is { } next)
            Press(next.Object.GetInChildren<QVBButton>().First(button => button != next.PlaceButton)!);
    }
}
