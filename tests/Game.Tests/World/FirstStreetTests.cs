using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>The first minutes of a new player, who builds a road with a few buildings. Everything is done with the mouse.</summary>
public sealed class FirstStreetTests : IDisposable
{
    private readonly Town _town = new(1920, 1080);
    private readonly GridIndex _corner;

    public FirstStreetTests() =>
        _corner = _town.View.CurrentIslandView!.IsometricGridView.WorldPositionToGridIndex(_town.Camera.CameraPosition) + new GridIndex(-6, 0);

    public void Dispose() => _town.Dispose();

    [Fact]
    public void Buildings_beside_a_road_earn_profit_and_are_still_there_after_a_restart()
    {
        _town.Click(_town.Find<HUDRoadsButton>());
        _town.Drag([.. Enumerable.Range(0, 7).Select(tile => _town.ScreenAt(Middle(tile, 0)))]);
        _town.Click(_town.Find<RoadSelectionPopup>().ApplyButton);
        Assert.Equal(7, _town.Island.Roads.Count());

        Build("postOffice", 0);
        var home = (ResidentialBuilding)Build("cottage", 3);
        var cafe = (CommercialBuilding)Build("cornerCafe", 6);
        _town.Picture("street");

        Pass(minutes: 5);
        _town.Picture("street-lives");
        Assert.NotEqual(0, home.People);
        Assert.NotEqual(0, cafe.Employees);
        Assert.NotNull(cafe.ProfitCollectBehaviour);
        var cash = _town.Game.Balance.GetValue(CurrencyType.Cash);

        // A click may hit the balloon of a walker, which gives cash, too, or may open a popup. So it is repeated.
        for (var tries = 5; tries > 0 && cafe.ProfitCollectBehaviour != null; tries--)
        {
            _town.Game.Get<Harborside.Game.Tutorial.TutorialManager>().QuitTutorial();
            _town.Frames(30);
            _town.Click(cafe);
            _town.Game.PopupManager.CloseAllPopups();
            _town.Frames(60);
        }
        Assert.Null(cafe.ProfitCollectBehaviour);
        Assert.InRange(_town.Game.Balance.GetValue(CurrencyType.Cash), cash + cafe.CurrentProfit.GetValue(CurrencyType.Cash), long.MaxValue);

        var (balance, buildings) = (_town.Game.Balance.GetValue(CurrencyType.Cash), Describe());
        _town.Restart(TimeSpan.FromHours(20));
        Assert.Equal(balance, _town.Game.Balance.GetValue(CurrencyType.Cash));
        Assert.Equal(buildings, Describe());
        _town.Picture("street-tomorrow");
    }

    [Fact]
    public void Building_follows_the_pointer_after_a_long_press()
    {
        _town.Click(_town.Find<HUDRoadsButton>());
        _town.Drag([.. Enumerable.Range(0, 7).Select(tile => _town.ScreenAt(Middle(tile, 0)))]);
        _town.Click(_town.Find<RoadSelectionPopup>().ApplyButton);
        var home = Build("cottage", 3);
        var target = home.Area.Index + new GridIndex(2, 0);

        var confirm = _town.Find<BuildConfirmPopup>;
        _town.Drag(_town.PointOn(home), _town.ScreenAt(Middle(1, 0)));
        Assert.False(confirm().ConfirmButton.IsInteractable);

        // A drag that begins on the wall moves the building as far as the pointer.
        var wall = new Vector2(0, 45);
        _town.Drag(
            _town.ScreenAt(_town.Find<BuildingPreviewView>().Preview.Area.Center) + wall, _town.ScreenAt(new GridArea(target, home.Area.Size).Center) + wall);
        _town.Picture("held");
        _town.Click(confirm().ConfirmButton);
        Assert.Equal(target, home.Area.Index);

        _town.Click(home);
        _town.Click(_town.Find<BuildingPopup>().ButtonsContent.DemolishButton);
        _town.Picture("demolish");
        _town.Click(_town.Find<GenericPopup>().GenericPopupBody.LeftButton);
        Assert.Equal(BuildingState.Demolishing, home.State);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Building_without_space_leads_to_an_expansion_and_can_be_placed_there_after_the_purchase(bool buys)
    {
        var game = _town.Game;
        game.Balance.EarnCurrencies(Currency.CashCurrency(1_000_000), CurrenciesEarnedReason.Unknown);
        Place("steamOrgan");
        _town.Click(_town.Find<BuildConfirmPopup>().PlaceButton);
        _town.Frames(60);
        Assert.True(Assert.IsType<BuyExpansionPopupRequest>(game.PopupManager.TopPopupRequest).Block.IsPlayerUnlockable);
        Assert.Empty(_town.FindAll<BuildingPreviewView>());

        if (buys)
            _town.Click(_town.Find<BuyExpansionPopup>().CashButton);
        else
            game.PopupManager.CloseAllPopups();
        _town.Frames(120);
        _town.Picture($"land-{buys}");
        Assert.Equal(buys ? ["steamOrgan"] : [], _town.FindAll<BuildingPreviewView>().Select(static view => view.Preview.BuildingProperties.BaseKey));
    }

    [Fact]
    public void Another_building_of_the_same_kind_can_be_placed_right_after_the_first()
    {
        var game = _town.Game;
        game.Balance.EarnCurrencies(Currency.CashCurrency(10_000), CurrenciesEarnedReason.Unknown);
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(2)), CurrenciesEarnedReason.Unknown);
        game.XPLevel.EarnLevelUpReward(2, () => { });
        game.PopupManager.CloseAllPopups(instant: true);
        Place("cottage");
        var another = _town.PointOn(_town.Find<BuildConfirmPopup>().AnotherButton);
        _town.Click(another);
        _town.Frames(60);
        _town.Picture("another");

        ClickAnother();
        _town.Click(_town.Find<BuildConfirmPopup>().ConfirmButton);
        _town.Frames(60);
        Assert.Empty(_town.FindAll<BuildingPreviewView>());
        Assert.Equal(2, _town.Island.GridObjectCollection.FindBuildings<ResidentialBuilding>(static _ => true).Count);

        // A third one isn't allowed, so the button is hidden. A click where it was must not cancel the placement.
        Place("cottage");
        Assert.False(_town.Find<BuildConfirmPopup>().AnotherButton.Object.IsActive);
        ClickAnother();

        void ClickAnother()
        {
            var place = _town.Find<BuildingPreviewView>().Preview.Area;
            _town.Click(another);
            Assert.Equal(place, _town.Find<BuildingPreviewView>().Preview.Area);
        }
    }

    [Fact]
    public void Each_further_copy_of_a_rare_decoration_costs_the_current_price_of_the_shop()
    {
        var game = _town.Game;
        game.Balance.EarnCurrencies(Currencies.Parse("Cash,10000,Gold,100"), CurrenciesEarnedReason.Unknown);
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(3)), CurrenciesEarnedReason.Unknown);
        game.XPLevel.EarnLevelUpReward(3, () => { });
        game.PopupManager.CloseAllPopups(instant: true);
        var bathtub = game.Properties.BuildingPropertiesList.GetBuildingProperties("captainsBathtub")!;
        game.PopupManager.RequestSinglePopup(new PurchaseBuildingPopupRequest(
            bathtub, new ManualBuildingImageData(-1, 0), BuildingObtainSource.ShopCash, buildingSaleEvent: null, allowPurchasing: true));
        _town.Frames(60);
        _town.Click(_town.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);

        List<Currency> prices = [];
        for (var copy = 0; copy < 3; copy++)
        {
            prices.Add(_town.Island.BuildingBuilder.CurrentRequest!.Price);
            Assert.Equal(game.BuildingsManager.GetConstructionCost(bathtub), prices[^1]);
            _town.Frames(60);
            _town.Picture($"bathtub-{copy}");
            _town.Click(_town.Find<BuildConfirmPopup>().ConfirmButton);
        }
        Assert.Equal([Currency.CashCurrency(350), Currency.GoldCurrency(15), Currency.GoldCurrency(17)], prices);
        Assert.Equal(3, game.BuildingsManager.GetTotalBuildingCount((BuildingProperties)bathtub));
    }

    [Fact]
    public void Placement_without_a_road_lets_the_player_draw_one_and_then_continues()
    {
        _town.Island.PlaceRoad(_town.Game.Properties.BuildingPropertiesList.RoadProperties, _corner, [new RoadLayer(RoadType.Road, Direction.All)]);
        Place("cottage");
        var confirm = _town.Find<BuildConfirmPopup>();
        Assert.False(confirm.RoadButton.Object.IsActiveInScene);
        _town.Find<BuildingPreviewView>().Preview.MoveTo(_corner + new GridIndex(4, -1));
        _town.Frames(30);
        _town.Picture("no-street");
        _town.Click(confirm.RoadButton);
        _town.Frames(60);
        Assert.Empty(_town.FindAll<BuildingPreviewView>());
        _town.Picture("street-wanted");

        _town.Drag([.. Enumerable.Range(0, 6).Select(tile => _town.ScreenAt(Middle(tile, 0)))]);
        _town.Click(_town.Find<RoadSelectionPopup>().ApplyButton);
        _town.Frames(60);
        _town.Picture("street-drawn");
        var preview = _town.Find<BuildingPreviewView>().Preview;
        Assert.Equal(("cottage", true, null), (preview.BuildingProperties.BaseKey, preview.CanPlace, preview.Objection));
    }

    private void Place(string key)
    {
        BuildingPlacement.Start(_town.Game.PopupManager, _town.Game.IslandsManager, new ShopBuildingBuilderRequest(
            _town.Game.Properties.BuildingPropertiesList.GetBuildingProperties(key)!, new ManualBuildingImageData(-1, 0), Currency.CashCurrency(250),
            durationSeconds: 5, allowBuildMore: true));
        _town.Frames(60);
    }

    /// <summary>Buys a building in the shop, places it beside the road, waits for its construction and opens it.</summary>
    private IBuilding Build(string key, int tile)
    {
        var tab = _town.Game.Properties.BuildingPropertiesList.GetBuildingProperties(key)!.BuildingType.ToShopMenuTab();
        var before = _town.Island.GridObjectCollection.Buildings.ToArray();
        _town.Click(_town.Find<HUDShopButton>());
        if (_town.Find<ShopPopup>().LastOpenedTab != tab)
            _town.Click(_town.Find<ShopPopup>().TabController.GetTab(tab)!);
        _town.Click(_town.FindCard(key));
        _town.Click(_town.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
        var preview = _town.Find<BuildingPreviewView>().Preview;
        var size = preview.Area.Size;
        var place = new GridArea(_corner + new GridIndex(tile, -1), size);
        _town.Drag(_town.ScreenAt(preview.Area.Center), _town.ScreenAt(place.Center));
        Assert.Equal(place, preview.Area);
        _town.Click(_town.Find<BuildConfirmPopup>().ConfirmButton);

        var building = Assert.Single(_town.Island.GridObjectCollection.Buildings.Except(before));
        _town.Pass(building.ConstructionTimeLeft + 1);
        _town.Frames(30);
        _town.Click(building);
        Assert.Equal((BuildingState.Normal, true), (building.State, building.HasRoad));
        return building;
    }

    private GridPoint Middle(int u, int v) => new GridArea(_corner + new GridIndex(u, v), GridSize.One).Center;

    private void Pass(int minutes)
    {
        for (var second = 0; second < 60 * minutes; second += 5)
            _town.Pass(5);
        _town.Frames(30);
    }

    private string[] Describe() =>
        [.. _town.Island.GridObjectCollection.Buildings.Select(building => $"{building.Properties.BaseKey} {building.Area} {building.State}").Order()];
}
