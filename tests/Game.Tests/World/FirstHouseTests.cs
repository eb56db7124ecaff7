using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>A new player with nothing but a mouse.</summary>
[Collection("Window")]
public sealed class FirstHouseTests
{
    [Fact]
    public void A_house_is_bought_built_and_opened()
    {
        using var town = new Town(1920, 1080);
        var buildings = town.Island.GridObjectCollection.Buildings;
        var (before, cash) = (buildings.ToArray(), town.Game.Balance.GetValue(CurrencyType.Cash));

        town.Click(town.Find<HUDView>().ShopButton);
        town.Picture("shop");
        town.Click(town.Find<BuildingShopItemView>().Card);
        town.Picture("offer");
        town.Click(town.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
        town.Picture("ghost");
        town.Click(town.Find<BuildConfirmPopup>().ConfirmButton);

        var house = Assert.Single(buildings.Except(before));
        var price = house.BuildingProperties.BaseConstructionCost.Value;
        Assert.Equal(cash - price, town.Game.Balance.GetValue(CurrencyType.Cash));
        Assert.Equal(BuildingState.Constructing, house.State);
        town.Picture("building");

        town.Pass(house.ConstructionTimeLeft + 1);
        town.Frames(30);
        town.Picture("finished");
        town.Click(house);
        Assert.Equal(BuildingState.Normal, house.State);
        town.Picture("opened");
    }

    [Fact]
    public void A_road_is_drawn_in_one_stroke()
    {
        using var town = new Town(1920, 1080);
        var start = town.View.CurrentIslandView!.IsometricGridView.WorldPositionToGridIndex(town.Camera.CameraPosition);

        town.Click(town.Find<HUDView>().RoadsButton);
        town.Down(Middle(0));
        town.Frames(30);
        for (var tile = 1; tile <= 4; tile++)
        {
            town.Move(Middle(tile));
            town.Frames(2);
        }
        town.Up(Middle(4));
        town.Frames(30);
        town.Picture("road");
        Assert.Empty(town.Island.Roads);
        town.Click(town.Find<RoadSelectionPopup>().ApplyButton);
        Assert.Equal(Enumerable.Range(0, 5).Select(Tile).ToHashSet(), town.Island.Roads.Select(road => road.Area.Index).ToHashSet());
        town.Picture("road-laid");

        GridIndex Tile(int number) => start + new GridIndex(2 + number, 2);
        Vector2 Middle(int number) => town.ScreenAt(new GridArea(Tile(number), GridSize.One).Center);
    }
}
