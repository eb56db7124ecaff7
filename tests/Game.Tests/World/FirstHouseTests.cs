using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>Places the first building and the first road with the mouse only.</summary>
public sealed class FirstHouseTests
{
    [Fact]
    public void Building_can_be_bought_constructed_upgraded_and_stored()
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
        MovePreviewWithClicks(town);
        town.Picture("preview");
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

        // Players who open several buildings quickly may click too often, which must not open the popup of the building.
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
    public void Escape_cancels_the_placement_of_a_building()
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
    public void Road_is_drawn_with_one_drag_and_built_after_the_confirmation()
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

    /// <summary>Moves the preview without dragging it: with clicks on the ground, then with each of its arrows.</summary>
    private static void MovePreviewWithClicks(Town town)
    {
        var view = town.Find<BuildingPreviewView>();
        var preview = view.Preview;
        var place = preview.Area with { Index = preview.Area.Index + new GridIndex(3, -3) };
        town.Click(town.ScreenAt(place.Center));
        Assert.Equal(place, preview.Area);

        // A click on a road moves the preview beside it.
        var road = place.Index + new GridIndex(-3, 0);
        town.Island.PlaceRoad(town.Game.Properties.BuildingPropertiesList.RoadProperties, road, [new RoadLayer(RoadType.Road, Direction.All)]);
        town.Click(town.ScreenAt(new GridArea(road, GridSize.One).Center));
        Assert.True(preview.CanPlace);
        Assert.InRange(preview.Area.Center.DistanceTo(place.Center), 1, 4.5f);
        town.Click(town.ScreenAt(place.Center));

        foreach (var (name, u, v) in new[] { ("arrow-nw", -1, 0), ("arrow-ne", 0, -1), ("arrow-se", 1, 0), ("arrow-sw", 0, 1) })
        {
            var next = preview.Area.Index + new GridIndex(u, v);
            var arrow = view.Arrows.Single(arrow => arrow.Arrow.Object.Name == name).Arrow;
            town.Click(town.Camera.CameraToOperate.WorldToScreen(arrow.Transform.WorldPosition));
            Assert.Equal(next, preview.Area.Index);
        }
        Assert.Equal(place, preview.Area);
    }
}
