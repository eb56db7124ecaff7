using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>A new player with nothing but a mouse.</summary>
public sealed class FirstHouseTests
{
    [Fact]
    public void A_house_is_bought_built_and_opened()
    {
        using var town = new Town(1920, 1080);
        var buildings = town.Island.GridObjectCollection.Buildings;
        var (before, cash) = (buildings.ToArray(), town.Game.Balance.GetValue(CurrencyType.Cash));

        town.Click(town.Find<HUDShopButton>());
        town.Click(town.Find<ShopPopup>().TabController.GetTab(ShopMenuTabs.Residential)!);
        town.Picture("shop");
        town.Click(town.Find<BuildingShopItemView>());
        town.Picture("offer");
        town.Click(town.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
        town.Drag(town.Centre, town.Centre + new Vector2(300, 0));
        PointToPlaces(town);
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
        var door = town.PointOn(house);
        PressQuickly(town, door);
        Assert.Equal(BuildingState.Normal, house.State);
        town.Picture("opened");

        // Whoever looks for the next ribbon already has only missed it.
        PressQuickly(town, door);
        Assert.False(town.Game.PopupManager.IsShowingPopup);
        town.Frames(60);

        town.Click(house);
        town.Picture("house");
        town.Click(town.Find<BuildingPopup>().PurchaseButtonsContent.InstantButton);
        Assert.Equal(1, house.CurrentLevel);
        town.Frames(60);
        Assert.False(town.Game.PopupManager.IsShowingPopup);
        town.Click(house);
        town.Click(town.Find<BuildingPopup>().PurchaseButtonsContent.InstantButton);
        Assert.Equal(2, house.CurrentLevel);
        town.Frames(60);
        town.Click(house);
        town.Click(town.Find<BuildingPopup>().ButtonsContent.WarehouseButton);
        Assert.DoesNotContain(house, buildings);
        Assert.Equal(1, town.Game.BuildingWarehouseManager.GetBuildingCount(house.BuildingProperties.BaseKey, includeStored: true, includeNew: true));
    }

    [Fact]
    public void Escape_gives_up_what_is_being_placed()
    {
        using var town = new Town();
        town.Click(town.Find<HUDShopButton>());
        town.Click(town.Find<ShopPopup>().TabController.GetTab(ShopMenuTabs.Residential)!);
        town.Click(town.Find<BuildingShopItemView>());
        town.Click(town.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
        Assert.IsType<BuildConfirmPopupRequest>(town.Game.PopupManager.TopPopupRequest);

        town.Application.Input.Add(new InputEvent(InputKind.KeyDown) { Key = Key.Escape });
        town.Frames(30);
        Assert.Null(town.Game.PopupManager.TopPopupRequest);
    }

    [Fact]
    public void A_road_is_drawn_in_one_stroke()
    {
        using var town = new Town(1920, 1080);
        var start = town.View.CurrentIslandView!.IsometricGridView.WorldPositionToGridIndex(town.Camera.CameraPosition);

        town.Click(town.Find<HUDRoadsButton>());
        town.Drag(Middle(0), Middle(1), Middle(2), Middle(3), Middle(4));
        town.Picture("road");
        Assert.Empty(town.Island.Roads);
        town.Click(town.Find<RoadSelectionPopup>().ApplyButton);
        Assert.Equal(Enumerable.Range(0, 5).Select(Tile).ToHashSet(), town.Island.Roads.Select(road => road.Area.Index).ToHashSet());
        town.Picture("road-laid");

        GridIndex Tile(int number) => start + new GridIndex(2 + number, 2);
        Vector2 Middle(int number) => town.ScreenAt(new GridArea(Tile(number), GridSize.One).Center);
    }

    private static void PressQuickly(Town town, Vector2 point)
    {
        town.Down(point);
        town.Frames(1);
        town.Up(point);
        town.Frames(20);
    }

    /// <summary>Whoever doesn't drag clicks: on the ground, then once round on the arrows.</summary>
    private static void PointToPlaces(Town town)
    {
        var view = town.Find<BuildingPreviewView>();
        var ghost = view.Preview;
        var place = ghost.Area with { Index = ghost.Area.Index + new GridIndex(3, -3) };
        town.Click(town.ScreenAt(place.Center));
        Assert.Equal(place, ghost.Area);

        // A click on a street means the ground beside it.
        var street = place.Index + new GridIndex(-3, 0);
        town.Island.PlaceRoad(town.Game.Properties.BuildingPropertiesList.RoadProperties, street, [new RoadLayer(RoadType.Road, Direction.All)]);
        town.Click(town.ScreenAt(new GridArea(street, GridSize.One).Center));
        Assert.True(ghost.CanPlace);
        Assert.InRange(ghost.Area.Center.DistanceTo(place.Center), 1, 4.5f);
        town.Click(town.ScreenAt(place.Center));

        foreach (var (name, u, v) in new[] { ("arrow-nw", -1, 0), ("arrow-ne", 0, -1), ("arrow-se", 1, 0), ("arrow-sw", 0, 1) })
        {
            var next = ghost.Area.Index + new GridIndex(u, v);
            var arrow = view.Arrows.Single(arrow => arrow.Arrow.Object.Name == name).Arrow;
            town.Click(town.Camera.CameraToOperate.WorldToScreen(arrow.Transform.WorldPosition));
            Assert.Equal(next, ghost.Area.Index);
        }
        Assert.Equal(place, ghost.Area);
    }
}
