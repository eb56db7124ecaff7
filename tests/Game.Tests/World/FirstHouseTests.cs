using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;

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
}
