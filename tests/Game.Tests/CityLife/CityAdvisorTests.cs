using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tests.World;
using Harborside.Game.World;

namespace Harborside.Game.Tests.CityLife;

public sealed class CityAdvisorTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    [Theory]
    [InlineData(95, 100, 100, BuildingType.Community | BuildingType.AllDecorations, "People could smile more. *")]
    [InlineData(96, 100, 100, BuildingType.None, "Beds, jobs, smiles: all ticked. *")]
    [InlineData(2000, 1120, 20, BuildingType.Commercial, "1,100 people have nothing to do. *")]
    [InlineData(2000, 100, 101, BuildingType.Residential, "1 job is free. *")]
    [InlineData(101, 100, 100, BuildingType.Residential, "It is so nice here that people want to stay. *")]
    public void The_most_urgent_need_comes_first(int happiness, int housing, int jobs, BuildingType types, string text)
    {
        var state = _world.Economy.State;
        state.AddGlobalHappiness(happiness - state.GlobalHappiness.Value);
        state.AddGlobalHousing(housing);
        state.AddGlobalPopulation(housing);
        state.AddGlobalJobs(jobs);
        state.AddGlobalEmployees(Math.Min(housing, jobs));
        var advice = _world.Home.CityAdvisor.GenerateAdvice()!;
        Assert.StartsWith(text.TrimEnd('*'), advice.Body!.Text!.Translate());
        if (types == BuildingType.None)
            return;

        _world.Economy.Popups.RequestSinglePopup(advice);
        advice.LeftButton!.Action!();
        var offer = Assert.IsType<PurchaseBuildingPopupRequest>(_world.Economy.Popups.TopPopupRequest);
        var building = Assert.IsType<BuildingProperties>(offer.BuildingProperties, exactMatch: false);
        Assert.True(types.Contains(building.BuildingType));
        Assert.True(building.IsUnlocked(_world.Level.Level));
        Assert.Contains(building.LocalizedName.Translate(), advice.Body.Text!.Translate());
        Assert.Same(offer.BuildingImageData, Assert.IsType<BuildingIconSettings>(advice.IconSettings).ImageData);
    }

    [Fact]
    public void What_the_player_has_won_comes_before_what_he_could_buy()
    {
        _world.Economy.State.AddGlobalHousing(1000);
        foreach (var key in new[] { "school", "hospital", "hospital", "cottage", "cottage", "cottage" })
            _world.Warehouse.SaveBuilding(
                _world.Properties.BuildingPropertiesList.GetBuildingProperties(key)!, -1, 0, isNew: true, BuildingObtainSource.Chest, earnSource: null);
        var advice = _world.Home.CityAdvisor.GenerateAdvice()!;
        _world.Economy.Popups.RequestSinglePopup(advice);
        advice.LeftButton!.Action!();
        var won = Assert.IsType<WarehouseBuildingPopupRequest>(_world.Economy.Popups.TopPopupRequest, exactMatch: false);
        Assert.Equal("hospital", won.BuildingProperties.BaseKey);

        // What stands there already comes before both.
        _world.Home.BuyBuilding(
            _world.Properties.BuildingPropertiesList.GetBuildingProperties("school")!, new GridArea(new GridIndex(4, 4), new GridSize(3, 3)), Currency.Invalid,
            instant: true, isNewBuilding: true, isFlipped: false, BuildingObtainSource.ShopCash, _ => { });
        Assert.Equal("Two-Clock School would help. Cut its ribbon!", _world.Home.CityAdvisor.GenerateAdvice()!.Body!.Text!.Translate());
    }
}
