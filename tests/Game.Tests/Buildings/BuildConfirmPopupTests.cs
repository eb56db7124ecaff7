using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tests.World;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

/// <summary>Places buildings in the running game with the mouse.</summary>
public sealed class BuildConfirmPopupTests : IDisposable
{
    private readonly Town _town = new();

    public void Dispose() => _town.Dispose();

    [Fact]
    public void Counters_lead_to_the_shop_only_while_nothing_is_being_placed()
    {
        var cash = _town.FindAll<CurrencyBarView>().First(bar => bar.CurrencyType is CurrencyType.Cash);
        _town.Hold("cottage", Currency.CashCurrency(0));
        _town.Picture("placing-without-plus-signs");
        _town.Click(cash.PlusButton);
        Assert.IsType<BuildConfirmPopupRequest>(_town.Game.PopupManager.TopPopupRequest);
        _town.Island.BuildingBuilder.CancelProcess();
        _town.Frames(60);
        _town.Picture("plus-signs-again");
        _town.Click(cash.PlusButton);
        Assert.IsType<ShopPopupRequest>(_town.Game.PopupManager.TopPopupRequest);

        // The shop hides the whole counter, and with it the plus sign.
        _town.Game.PopupManager.CloseAllPopups();
        _town.Frames(60);
        Assert.True(Assert.Single(cash.Object.GetInChildren<HUDRegion>()).IsVisible);
    }

    [Fact]
    public void Player_without_the_keys_for_a_building_is_told_where_to_get_them()
    {
        _town.Hold("cottage", new Currency(CurrencyType.SilverKey, 50));
        _town.Click(_town.Find<BuildConfirmPopup>().ConfirmButton);
        _town.Picture("placing-without-keys");
        Assert.True(HUDHint.IsAnyOpen);
        Assert.Equal(0, _town.Game.IslandsManager.GetBuildingCount("cottage"));
    }

    /// <param name="height">Where the building is held, as a share of the window's height. The buttons appear in its lowest third.</param>
    [Theory]
    [InlineData(0.14f)]
    [InlineData(0.5f)]
    public void Building_that_is_held_follows_the_pointer_also_where_the_buttons_appear(float height)
    {
        var tower = _town.Game.Properties.BuildingPropertiesList.GetBuildingProperties("roundTower")!;
        IBuilding? placed = null;
        _town.Island.BuyBuilding(
            tower, new GridArea(new GridIndex(36, 39), tower.Size), Currency.Invalid, instant: true, isNewBuilding: true, isFlipped: false,
            BuildingObtainSource.Initial, building => placed = building);
        placed!.FinishConstruction(isNewBuilding: false);
        _town.Frames(60);
        var pointer = _town.Application.Screen.Size * new Vector2(0.5f, height);
        _town.Camera.CameraPosition += _town.WorldAt(_town.PointOn(placed)) - _town.WorldAt(pointer);
        _town.Frames(60);

        _town.Down(pointer);
        _town.Frames(80);
        var preview = _town.Find<BuildingPreviewView>().Preview;
        var before = preview.Area;
        for (var step = 0; step < 40; step++)
        {
            _town.Move(pointer + new Vector2(0, 6 * step));
            _town.Frames();
        }
        Assert.NotEqual(before, preview.Area);
    }

    [Fact]
    public void Decoration_without_room_is_placed_on_the_land_that_the_player_buys_for_it()
    {
        var (warehouse, island) = (_town.Game.BuildingWarehouseManager, _town.Island);
        var tower = _town.Game.Properties.BuildingPropertiesList.GetBuildingProperties("parcelTower")!;
        Stack<IBuilding> towers = [];
        while (Place() is { } placed)
            towers.Push(placed);
        towers.Pop().Destroy();
        for (var count = 0; count < 2; count++)
        {
            warehouse.SaveBuilding(tower, accessoryIndex: -1, level: 0, isNew: true, BuildingObtainSource.Gift, earnSource: null);
        }
        _town.Game.PopupManager.CloseAllPopups(instant: true);
        _town.Frames(60);
        BuildingPlacement.Start(_town.Game.PopupManager, _town.Game.IslandsManager, new WarehouseBuildingBuilderRequest<BuildingProperties>(
            warehouse, warehouse.NewBuildings[0], Currency.Invalid, durationSeconds: 0, isNewBuilding: true));
        _town.Frames(90);
        _town.Click(_town.Find<BuildConfirmPopup>().ConfirmButton);
        Assert.Single(warehouse.NewBuildings);

        _town.Click(_town.Find<BuildConfirmPopup>().PlaceButton);
        _town.Frames(200);
        var land = Assert.IsType<BuyExpansionPopupRequest>(_town.Game.PopupManager.TopPopupRequest).Block;
        _town.Game.Balance.EarnCurrencies(land.CashPrice, CurrenciesEarnedReason.UnitTest);
        _town.Click(_town.Find<BuyExpansionPopup>().CashButton);
        _town.Frames(120);
        Assert.True(land.Unlocked);

        // What the player gets for buying land comes first.
        while (_town.Game.PopupManager.TopPopupRequest is { } other and not BuildConfirmPopupRequest)
        {
            _town.Game.PopupManager.ClosePopup(other);
            _town.Frames(60);
        }
        Assert.Equal(tower, _town.Find<BuildingPreviewView>().Preview.BuildingProperties);

        IBuilding? Place()
        {
            IBuilding? placed = null;
            var request = new ShopBuildingBuilderRequest(
                tower, new ManualBuildingImageData(-1, 0), Currency.CashCurrency(0), durationSeconds: 0, allowBuildMore: false);
            island.BuildingBuilder.StartBuilding(request, GridIndex.Invalid, moveCameraToTarget: false);
            island.BuildingBuilder.FinishProcess(building => placed = building);
            island.BuildingBuilder.CancelProcess();
            return placed;
        }
    }
}
