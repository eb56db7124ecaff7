using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>A desktop notification can open another island at any time, whatever the player is doing.</summary>
public sealed class IslandChangeTests : IDisposable
{
    private readonly GameDriver _driver = new();

    public void Dispose() => _driver.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Opening_another_island_cancels_placing_a_building_and_drawing_roads(bool isBuilding)
    {
        var (islands, home) = (_driver.Game.IslandsManager, _driver.Island);
        if (isBuilding)
            BuildingPlacement.StartBuildingBuilder(_driver.Game.PopupManager, islands, new ShopBuildingBuilderRequest(
                _driver.Game.Properties.BuildingPropertiesList.GetBuildingProperties("cottage")!, new ManualBuildingImageData(-1, 0),
                Currency.CashCurrency(0), durationSeconds: 0, allowBuildMore: false));
        else
            home.RoadBuilder.StartProcess(RoadType.Road);
        _driver.Frames(60);
        Assert.True(_driver.Game.PopupManager.IsShowingPopup);

        OpenAnotherIsland();
        Assert.False(_driver.Game.PopupManager.IsShowingPopup);
        Assert.Null(home.RoadBuilder.CurrentProcess);
    }

    [Fact]
    public void Opening_another_island_cancels_a_construction_that_waits_for_a_crane()
    {
        var (game, home) = (_driver.Game, _driver.Island);
        var cottage = game.Properties.BuildingPropertiesList.GetBuildingProperties("cottage")!;
        game.CraneManager.StartTracking("busy", finishTime: 1e9, game.CraneManager.TotalCraneCount, isUsingTemporaryCrane: false);
        BuildingPlacement.StartBuildingBuilder(game.PopupManager, game.IslandsManager, new ShopBuildingBuilderRequest(
            cottage, new ManualBuildingImageData(-1, 0), Currency.CashCurrency(0), durationSeconds: 5, allowBuildMore: false));
        _driver.Frames(60);
        _driver.Click(_driver.Find<BuildConfirmPopup>().ConfirmButton);
        Assert.IsType<CraneHireBuyPopupRequest>(game.PopupManager.TopPopupRequest);

        OpenAnotherIsland();
        Assert.False(game.PopupManager.IsShowingPopup);
        Assert.Empty(home.GridObjectCollection.FindBuildings<ResidentialBuilding>(static _ => true));
    }

    [Fact]
    public void Opening_another_island_closes_the_popup_of_a_building()
    {
        _driver.Open("cottage", 38, 39).OnPressed();
        _driver.Frames(60);
        OpenAnotherIsland();

        // The buttons of an open popup would move the building to the new island.
        Assert.False(_driver.Game.PopupManager.IsShowingPopup);
    }

    private void OpenAnotherIsland()
    {
        _driver.Game.IslandsManager.GetIsland(IslandId.IslandB)!.StartUnlocking(Currency.Invalid, instant: true);
        _driver.Game.IslandsManager.OpenIsland(IslandId.IslandB);
        _driver.Frames(60);
        Polling.Until(() => !_driver.View.IsLoading, () => _driver.Frames());
        _driver.Frames(300);
    }
}
