using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>Places the first building and the first road with the mouse only.</summary>
public sealed class FirstBuildingTests
{
    [Fact]
    public void Building_can_be_bought_constructed_upgraded_and_stored()
    {
        using var driver = new GameDriver(1920, 1080);
        var buildings = driver.Island.GridObjectCollection.Buildings;
        var (before, cash) = (buildings.ToArray(), driver.Game.Balance.GetValue(CurrencyType.Cash));

        driver.Click(driver.Find<HUDShopButton>());
        driver.Click(driver.Find<ShopPopup>().TabController.GetTab(ShopMenuTabs.Residential)!);
        driver.Picture("shop");
        driver.Click(driver.Find<BuildingShopItemView>());
        driver.Picture("offer");
        driver.Click(driver.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
        driver.Drag(driver.Centre, driver.Centre + new Vector2(100, -150));
        MovePreviewWithClicks(driver);
        driver.Picture("preview");
        driver.Click(driver.Find<BuildConfirmPopup>().ConfirmButton);

        var house = Assert.Single(buildings.Except(before));
        var price = house.BuildingProperties.BaseConstructionCost.Value;
        Assert.Equal(cash - price, driver.Game.Balance.GetValue(CurrencyType.Cash));
        Assert.Equal(BuildingState.Constructing, house.State);
        driver.Picture("building");

        driver.Pass(house.ConstructionTimeLeft + 1);
        driver.Frames(30);
        driver.Picture("finished");
        var door = driver.PointOn(house);
        PressQuickly(driver, door);
        Assert.Equal(BuildingState.Normal, house.State);
        driver.Picture("opened");

        driver.Frames(60);
        driver.Click(house);
        driver.Picture("house");
        driver.Click(driver.Find<BuildingPopup>().PurchaseButtonsContent.InstantButton);
        Assert.Equal(1, house.CurrentLevel);
        driver.Frames(60);
        Assert.False(driver.Game.PopupManager.IsShowingPopup);
        driver.Click(house);
        driver.Click(driver.Find<BuildingPopup>().PurchaseButtonsContent.InstantButton);
        Assert.Equal(2, house.CurrentLevel);
        driver.Frames(60);
        driver.Click(house);
        driver.Click(driver.Find<BuildingPopup>().ButtonsContent.WarehouseButton);
        Assert.DoesNotContain(house, buildings);
        Assert.Equal(1, driver.Game.BuildingWarehouseManager.GetBuildingCount(house.BuildingProperties.BaseKey, includeStored: true, includeNew: true));
    }

    [Fact]
    public void Escape_cancels_the_placement_of_a_building()
    {
        using var driver = new GameDriver();
        driver.Click(driver.Find<HUDShopButton>());
        driver.Click(driver.Find<ShopPopup>().TabController.GetTab(ShopMenuTabs.Residential)!);
        driver.Click(driver.Find<BuildingShopItemView>());
        driver.Click(driver.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
        Assert.IsType<BuildConfirmPopupRequest>(driver.Game.PopupManager.TopPopupRequest);

        driver.Application.Input.Add(new InputEvent(InputKind.KeyDown) { Key = Key.Escape });
        driver.Frames(30);
        Assert.Null(driver.Game.PopupManager.TopPopupRequest);
    }

    [Fact]
    public void Road_is_drawn_with_one_drag_and_built_after_the_confirmation()
    {
        using var driver = new GameDriver(1920, 1080);
        var start = driver.View.CurrentIslandView!.IsometricGridView.WorldPositionToGridIndex(driver.Camera.CameraPosition);

        driver.Click(driver.Find<HUDRoadsButton>());
        driver.Drag(Middle(0), Middle(1), Middle(2), Middle(3), Middle(4));
        driver.Picture("road");
        Assert.Empty(driver.Island.Roads);
        driver.Click(driver.Find<RoadSelectionPopup>().ApplyButtonTutorialMask);
        Assert.Equal(Enumerable.Range(0, 5).Select(Tile).ToHashSet(), driver.Island.Roads.Select(road => road.Area.Index).ToHashSet());
        driver.Picture("road-laid");

        GridIndex Tile(int number) => start + new GridIndex(2 + number, 2);
        Vector2 Middle(int number) => driver.ScreenAt(new GridArea(Tile(number), GridSize.One).Center);
    }

    private static void PressQuickly(GameDriver driver, Vector2 point)
    {
        driver.Down(point);
        driver.Frames(1);
        driver.Up(point);
        driver.Frames(20);
    }

    /// <summary>Moves the preview without dragging it: with clicks on the ground, then with each of its arrows.</summary>
    private static void MovePreviewWithClicks(GameDriver driver)
    {
        var view = driver.Find<BuildingPreviewView>();
        var preview = view.Preview;
        var target = preview.Area with { Index = preview.Area.Index + new GridIndex(3, -3) };
        driver.Click(driver.ScreenAt(target.Center));
        Assert.Equal(target, preview.Area);

        foreach (var (name, u, v) in new[] { ("arrow-nw", -1, 0), ("arrow-ne", 0, -1), ("arrow-se", 1, 0), ("arrow-sw", 0, 1) })
        {
            var next = preview.Area.Index + new GridIndex(u, v);
            var arrow = view.Arrows.Single(arrow => arrow.Arrow.Object.Name == name).Arrow;
            driver.Click(driver.Camera.CameraToOperate.WorldToScreen(arrow.Transform.WorldPosition));
            Assert.Equal(next, preview.Area.Index);
        }
        Assert.Equal(target, preview.Area);
    }
}
