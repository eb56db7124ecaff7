using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>How a newcomer builds.</summary>
internal sealed partial class Newcomer
{
    private const int StreetLength = 12;

    // How far they lie below the middle of the town: between two is room for two large buildings.
    private static readonly int[] StreetPlaces = [3, -2, 8];

    // What any town can use more of.
    private static readonly string[] Usual =
        ["cottage", "cornerCafe", "townhouse", "lemonadeStand", "bakery", "fountain", "fireStation", "clockRepair", "flowerBed", "oneTreePark"];

    // More would look odd, and the streets are short.
    private const int MostOfAKind = 7;

    private readonly List<GridArea> _streets = [];

    /// <summary>Draws the next street in one go.</summary>
    public void DrawStreet()
    {
        var street = new GridArea(
            _middle + new GridIndex(StreetLength / 2, StreetPlaces[_streets.Count]), new GridSize(StreetLength, 1));
        _streets.Add(street);
        LookAtStreets();
        Press(_driver.Find<HUDRoadsButton>());
        _driver.Drag([.. ((IEnumerable<GridIndex>)street.Indices).Select(tile => _driver.ScreenAt(new GridArea(tile, GridSize.One).Center))]);
        Press(_driver.Find<RoadSelectionPopup>().ApplyButton);
    }

    /// <summary>Buys a building, puts it beside a street, waits for it and opens it.</summary>
    public void Build(string key)
    {
        var wish = GetWish(key);
        var before = Buildings.ToArray();
        LookAtStreets();
        Press(_driver.Find<HUDShopButton>());
        var tab = wish.BuildingType.ToShopMenuTab();
        if (_driver.Find<ShopPopup>().LastOpenedTab != tab)
            Press(_driver.Find<ShopPopup>().TabController.GetTab(tab)!);
        Press(_driver.FindCard(key));
        Press(_driver.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
        PutDown(wish);

        var building = Assert.Single(Buildings.Except(before));
        _driver.Pass(building.ConstructionTimeLeft + 1);
        _driver.Frames(30);
        if (building.State is BuildingState.WaitingForConstructionFinish)
            ClickUntil(building, () => building.State is BuildingState.Normal);
        TakeGifts();
        Assert.Equal(BuildingState.Normal, building.State);
    }

    /// <summary>Builds whatever cash can buy until a level is reached.</summary>
    public void ReachLevel(int level)
    {
        for (var minutes = 0; Level < level; minutes++)
        {
            Assert.True(minutes < 300, $"Level {Level} with {Cash} and {string.Join(' ', Buildings)}, {_follower.Step}");
            BuildSomething();
        }
    }

    /// <summary>Builds whatever cash can buy, or waits for more.</summary>
    public void BuildSomething()
    {
        if (Usual.Where(key => CanPayCash(key) && Count(key) < MostOfAKind).MinBy(Count) is { } next)
            Build(next);
        else
            PlayMinute();
    }

    /// <summary>Spends his cash on upgrades, wants a building nevertheless, and pays in gold.</summary>
    public void RunShort(string key)
    {
        while (CanPayCash(key))
        {
            var next = Buildings.Where(building => building.CanUpgrade).MinBy(building => building.TimedUpgradeCost.Value)!;
            Upgrade(next);
            _driver.Pass(next.TimedUpgradeDuration + 1);
            _driver.Frames(30);
            TakeGifts();
            Assert.False(next.IsUpgrading);
        }

        var gold = _driver.Game.Balance.GetValue(CurrencyType.Gold);
        Build(key);
        Assert.True(_driver.Game.Balance.GetValue(CurrencyType.Gold) < gold);
    }

    /// <summary>Has a building grow by a level, which takes a while.</summary>
    public void Upgrade(IBuilding building)
    {
        Open(building);
        Press(_driver.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
        Assert.True(building.IsUpgrading);
    }

    /// <summary>Puts a building away, and back where there is room.</summary>
    public void StoreAndPlace(IBuilding building)
    {
        var wish = (BuildingProperties)building.BuildingProperties;
        Open(building);
        Press(_driver.Find<BuildingPopup>().ButtonsContent.WarehouseButton);
        Assert.DoesNotContain(building, Buildings);

        LookAtStreets();
        Press(_driver.Find<HUDWarehouseButton>());
        Press(_driver.FindAll<TabView<BuildingWarehouseTab>>().Single(tab => tab.TabId is BuildingWarehouseTab.Stored));
        _driver.Picture("hour-warehouse");
        Press(_driver.Find<BuildingWarehouseItemView>().PlaceButton);
        PutDown(wish);
        Assert.Contains(Buildings, back => back.BuildingProperties == wish);
    }

    private BuildingProperties GetWish(string key) => _driver.Game.Properties.BuildingPropertiesList.GetBuildingProperties(key)!;

    private int Count(string key) => Buildings.Count(building => building.BuildingProperties.BaseKey == key);

    private bool CanPayCash(string key)
    {
        var price = _driver.Game.BuildingsManager.GetConstructionCost(GetWish(key));
        return price.IsMatchingName(CurrencyType.Cash) && _driver.Game.Balance.CanAfford(price)
            && _driver.Game.BuildingsManager.GetBuildingUnlockStatus(GetWish(key)).UnlockStatusType is BuildingUnlockStatusType.Unlocked;
    }

    private void PutDown(BuildingProperties wish)
    {
        var ghost = _driver.Find<BuildingPreviewView>().Preview;

        // He only looks for another place when something speaks against the proposed one.
        if (ghost.Objection != null)
        {
            var size = ghost.Area.Size;
            var place = _streets.SelectMany(street => (IEnumerable<GridIndex>)street.Indices)
                .SelectMany<GridIndex, GridArea>(tile => [new(tile - new GridIndex(0, 1), size), new(tile + new GridIndex(0, size.V), size)])
                .First(area => _driver.Island.CanPlaceBuilding(wish, area, wish.SurfaceType, ignoreObject: null));
            _driver.Drag(_driver.ScreenAt(ghost.Area.Center), _driver.ScreenAt(place.Center));
            Assert.Equal(place, ghost.Area);
        }

        Press(_driver.Find<BuildConfirmPopup>().ConfirmButton);

        // He could go on with another one.
        if (_driver.Game.PopupManager.TopPopupRequest is BuildConfirmPopupRequest)
            _driver.Find<BuildConfirmPopup>().OnBackButtonPressed();
        _driver.Frames(30);
        if (_driver.FindAll<MoreCashGoldPopup>().FirstOrDefault() is { } help)
        {
            _driver.Picture("hour-short");
            Press(help.PaymentButtons[0]);
        }

        // Whoever places a decoration is handed the next one.
        if (_driver.FindAll<BuildConfirmPopup>().FirstOrDefault() is { } next)
            Press(next.Object.GetInChildren<QVBButton>().First(button => button != next.PlaceButton)!);
    }
}
