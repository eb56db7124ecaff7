using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>The first minutes of a new player, who builds a road with a few buildings. Everything is done with the mouse.</summary>
public sealed class FirstRoadTests : IDisposable
{
    private readonly GameDriver _driver = new(1920, 1080);
    private readonly GridIndex _corner;

    public FirstRoadTests() =>
        _corner = _driver.View.CurrentIslandView!.IsometricGridView.WorldPositionToGridIndex(_driver.Camera.CameraPosition) + new GridIndex(-2, 0);

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void Buildings_beside_a_road_earn_profit_and_are_still_there_after_a_restart()
    {
        _driver.Click(_driver.Find<HUDRoadsButton>());
        _driver.Drag([.. Enumerable.Range(0, 7).Select(tile => _driver.ScreenAt(Middle(tile, 0)))]);
        _driver.Click(_driver.Find<RoadSelectionPopup>().ApplyButtonTutorialMask);
        Assert.Equal(7, _driver.Island.Roads.Count());

        Build("postOffice", 0);
        var home = (ResidentialBuilding)Build("cottage", 3);
        var cafe = (CommercialBuilding)Build("cornerCafe", 6);
        _driver.Picture("street");

        Pass(minutes: 5);
        _driver.Picture("street-lives");
        Assert.NotEqual(0, home.People);
        Assert.NotEqual(0, cafe.Employees);
        Assert.NotNull(cafe.ProfitCollectBehaviour);
        var cash = _driver.Game.Balance.GetValue(CurrencyType.Cash);

        // A click may hit the balloon of a walker, which gives cash, too, or may open a popup. So it is repeated.
        for (var tries = 5; tries > 0 && cafe.ProfitCollectBehaviour != null; tries--)
        {
            _driver.Game.Get<Harborside.Game.Tutorial.TutorialManager>().QuitTutorial();
            _driver.Frames(30);
            _driver.Click(cafe);
            _driver.Game.PopupManager.CloseAllPopups();
            _driver.Frames(60);
        }
        Assert.Null(cafe.ProfitCollectBehaviour);
        Assert.InRange(_driver.Game.Balance.GetValue(CurrencyType.Cash), cash + cafe.CurrentProfit.GetValue(CurrencyType.Cash), long.MaxValue);

        var (balance, buildings) = (_driver.Game.Balance.GetValue(CurrencyType.Cash), Describe());
        _driver.Restart(TimeSpan.FromHours(20));
        Assert.Equal(balance, _driver.Game.Balance.GetValue(CurrencyType.Cash));
        Assert.Equal(buildings, Describe());
        _driver.Picture("street-tomorrow");
    }

    [Fact]
    public void Building_follows_the_pointer_after_a_long_press()
    {
        _driver.Click(_driver.Find<HUDRoadsButton>());
        _driver.Drag([.. Enumerable.Range(0, 7).Select(tile => _driver.ScreenAt(Middle(tile, 0)))]);
        _driver.Click(_driver.Find<RoadSelectionPopup>().ApplyButtonTutorialMask);
        var home = Build("cottage", 3);
        var target = home.Area.Index + new GridIndex(2, 0);

        var confirm = _driver.Find<BuildConfirmPopup>;
        _driver.Drag(_driver.PointOn(home), _driver.ScreenAt(Middle(1, 0)));
        Assert.False(confirm().ConfirmButton.IsInteractable);

        // A drag that begins on the wall moves the building as far as the pointer.
        var wall = new Vector2(0, 45);
        _driver.Drag(
            _driver.ScreenAt(_driver.Find<BuildingPreviewView>().Preview.Area.Center) + wall,
            _driver.ScreenAt(new GridArea(target, home.Area.Size).Center) + wall);
        _driver.Picture("held");
        _driver.Click(confirm().ConfirmButton);
        Assert.Equal(target, home.Area.Index);

        _driver.Click(home);
        _driver.Click(_driver.Find<BuildingPopup>().ButtonsContent.DemolishButton);
        _driver.Picture("demolish");
        _driver.Click(_driver.Find<GenericPopup>().GenericPopupBody.LeftButton);
        Assert.Equal(BuildingState.Demolishing, home.State);
    }

    [Fact]
    public void New_building_begins_in_the_middle_of_the_screen()
    {
        _driver.Camera.CameraPosition += new Vector2(1200, 0);
        _driver.Frames();
        Place("cottage");
        var distance = _driver.ScreenAt(_driver.Find<BuildingPreviewView>().Preview.Area.Center) - _driver.Centre;
        Assert.InRange(MathF.Abs(distance.X), 0, 340);
        Assert.InRange(MathF.Abs(distance.Y), 0, 250);
    }

    [Fact]
    public void Each_further_copy_of_a_rare_decoration_costs_as_much_as_the_first()
    {
        var game = _driver.Game;
        game.Balance.EarnCurrencies(Currencies.Parse("Cash,10000,Gold,100"), CurrenciesEarnedReason.Unknown);
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(3)), CurrenciesEarnedReason.Unknown);
        game.XPLevel.EarnLevelUpReward(3, () => { });
        game.PopupManager.CloseAllPopups(instant: true);
        var bathtub = game.Properties.BuildingPropertiesList.GetBuildingProperties("captainsBathtub")!;
        game.PopupManager.RequestSinglePopup(new PurchaseBuildingPopupRequest(
            bathtub, new ManualBuildingImageData(-1, 0), BuildingObtainSource.ShopCash));
        _driver.Frames(60);
        _driver.Click(_driver.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);

        List<Currency> prices = [];
        for (var copy = 0; copy < 3; copy++)
        {
            prices.Add(_driver.Island.BuildingBuilder.CurrentRequest!.Price);
            _driver.Frames(60);
            _driver.Picture($"bathtub-{copy}");
            _driver.Click(_driver.Find<BuildConfirmPopup>().ConfirmButton);
        }
        Assert.Equal(Enumerable.Repeat(bathtub.BaseConstructionCost, 3), prices);
        Assert.Equal(3, game.BuildingsManager.GetTotalBuildingCount((BuildingProperties)bathtub));
    }

    private void Place(string key)
    {
        BuildingPlacement.StartBuildingBuilder(_driver.Game.PopupManager, _driver.Game.IslandsManager, new ShopBuildingBuilderRequest(
            _driver.Game.Properties.BuildingPropertiesList.GetBuildingProperties(key)!, new ManualBuildingImageData(-1, 0), Currency.CashCurrency(250),
            durationSeconds: 5, allowBuildMore: true));
        _driver.Frames(60);
    }

    /// <summary>Buys a building in the shop, places it beside the road, waits for its construction and opens it.</summary>
    private IBuilding Build(string key, int tile)
    {
        var tab = _driver.Game.Properties.BuildingPropertiesList.GetBuildingProperties(key)!.BuildingType.ToShopMenuTab();
        var before = _driver.Island.GridObjectCollection.Buildings.ToArray();
        _driver.Click(_driver.Find<HUDShopButton>());
        if (_driver.Find<ShopPopup>().LastOpenedTab != tab)
            _driver.Click(_driver.Find<ShopPopup>().TabController.GetTab(tab)!);
        _driver.Click(_driver.FindCard(key));
        _driver.Click(_driver.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
        var preview = _driver.Find<BuildingPreviewView>().Preview;
        var size = preview.Area.Size;
        var target = new GridArea(_corner + new GridIndex(tile, -1), size);
        _driver.Drag(_driver.ScreenAt(preview.Area.Center), _driver.ScreenAt(target.Center));
        Assert.Equal(target, preview.Area);
        _driver.Click(_driver.Find<BuildConfirmPopup>().ConfirmButton);

        var building = Assert.Single(_driver.Island.GridObjectCollection.Buildings.Except(before));
        _driver.Pass(building.ConstructionTimeLeft + 1);
        _driver.Frames(30);
        _driver.Click(building);
        Assert.Equal((BuildingState.Normal, true), (building.State, building.HasRoad));
        return building;
    }

    private GridPoint Middle(int u, int v) => new GridArea(_corner + new GridIndex(u, v), GridSize.One).Center;

    private void Pass(int minutes)
    {
        for (var second = 0; second < 60 * minutes; second += 5)
            _driver.Pass(5);
        _driver.Frames(30);
    }

    private string[] Describe() =>
        [.. _driver.Island.GridObjectCollection.Buildings.Select(building => $"{building.Properties.BaseKey} {building.Area} {building.State}").Order()];
}
