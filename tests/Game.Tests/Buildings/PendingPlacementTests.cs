using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tests.World;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

/// <summary>Placements that are interrupted because the player buys land or draws a road first. Runs without graphics.</summary>
public sealed class PendingPlacementTests : IDisposable
{
    private readonly TestWorld _world = new();

    private PopupManager Popups => _world.Economy.Popups;

    private BuildingBuilderRequest Cottage => new ShopBuildingBuilderRequest(
        _world.Properties.BuildingPropertiesList.GetBuildingProperties("cottage")!, new ManualBuildingImageData(-1, 0), Currency.CashCurrency(0),
        durationSeconds: 0, allowBuildMore: false);

    public void Dispose() => _world.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Placement_continues_only_if_the_player_buys_the_land_for_it(bool buys)
    {
        var land = _world.Home.ExpansionManager.AllExpansionBlocks.First(static block => block.IsPlayerUnlockable)!;
        _world.Islands.PendingPlacement.ContinueAfterBuyingLand(Cottage, _world.Home, land);
        _world.Economy.Time.Frames(5);
        Assert.IsType<BuyExpansionPopupRequest>(Popups.TopPopupRequest);
        if (buys)
            land.TryPurchase(Currency.Invalid);
        Popups.CloseAllPopups();
        _world.Economy.Time.Frames(5);
        Assert.Equal(buys, Popups.TopPopupRequest is BuildConfirmPopupRequest);
    }

    [Fact]
    public void Building_that_was_placed_in_the_meantime_is_not_placed_again()
    {
        var warehouse = _world.Warehouse;
        warehouse.SaveBuilding(
            _world.Properties.BuildingPropertiesList.GetBuildingProperties("cottage")!, accessoryIndex: -1, level: 0, isNew: true,
            BuildingObtainSource.Gift, earnSource: null);
        var won = warehouse.NewBuildings[0];
        _world.Islands.PendingPlacement.ContinueAfterBuildingRoad(Take(), _world.Home, new GridArea(new GridIndex(5, 5), GridSize.One));
        _world.Home.RoadBuilder.CurrentProcess!.Cancel();
        Popups.CloseAllPopups();
        _world.Home.BuildingBuilder.StartBuilding(Take(), new GridIndex(1, 4), moveCameraToTarget: false);
        _world.Home.BuildingBuilder.FinishProcess();
        _world.Economy.Time.Frames(5);
        Assert.Empty(warehouse.NewBuildings);
        Assert.False(Popups.IsShowingPopup);

        BuildingBuilderRequest Take() => new WarehouseBuildingBuilderRequest<BuildingProperties>(
            warehouse, won, Currency.Invalid, durationSeconds: 0, isNewBuilding: true);
    }

    [Fact]
    public void Planned_area_is_kept_until_the_player_stops_drawing_the_road_to_it()
    {
        var (placement, place) = (_world.Islands.PendingPlacement, new GridArea(new GridIndex(5, 5), GridSize.One));
        placement.ContinueAfterBuildingRoad(Cottage, _world.Home, place);
        _world.Economy.Time.Frames(5);
        Assert.Equal(place, placement.Place);
        _world.Home.RoadBuilder.CurrentProcess!.Cancel();
        Popups.CloseAllPopups();
        _world.Economy.Time.Frames(5);
        Assert.Null(placement.Place);
        Assert.IsType<BuildConfirmPopupRequest>(Popups.TopPopupRequest);
    }
}
