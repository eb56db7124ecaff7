using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tests.World;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

/// <summary>The player takes a house along, where nothing is drawn.</summary>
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
    public void It_is_in_his_hand_again_when_he_has_bought_land_for_it(bool buys)
    {
        var land = _world.Home.ExpansionManager.AllExpansionBlocks.First(static block => block.IsPlayerUnlockable)!;
        _world.Islands.PendingPlacement.TakeToLand(Cottage, _world.Home, land);
        _world.Economy.Time.Frames(5);
        Assert.IsType<BuyExpansionPopupRequest>(Popups.TopPopupRequest);
        if (buys)
            land.TryPurchase(Currency.Invalid);
        Popups.CloseAllPopups();
        _world.Economy.Time.Frames(5);
        Assert.Equal(buys, Popups.TopPopupRequest is BuildConfirmPopupRequest);
    }

    [Fact]
    public void What_he_has_placed_on_the_way_is_not_in_his_hand_again()
    {
        var warehouse = _world.Warehouse;
        warehouse.SaveBuilding(
            _world.Properties.BuildingPropertiesList.GetBuildingProperties("cottage")!, accessoryIndex: -1, level: 0, isNew: true,
            BuildingObtainSource.Gift, earnSource: null);
        var won = warehouse.NewBuildings[0];
        _world.Islands.PendingPlacement.TakeToStreet(Take(), _world.Home, new GridArea(new GridIndex(5, 5), GridSize.One));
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
    public void Where_it_shall_stand_is_known_until_the_street_to_it_is_drawn()
    {
        var (carrier, place) = (_world.Islands.PendingPlacement, new GridArea(new GridIndex(5, 5), GridSize.One));
        carrier.TakeToStreet(Cottage, _world.Home, place);
        _world.Economy.Time.Frames(5);
        Assert.Equal(place, carrier.Place);
        _world.Home.RoadBuilder.CurrentProcess!.Cancel();
        Popups.CloseAllPopups();
        _world.Economy.Time.Frames(5);
        Assert.Null(carrier.Place);
        Assert.IsType<BuildConfirmPopupRequest>(Popups.TopPopupRequest);
    }
}
