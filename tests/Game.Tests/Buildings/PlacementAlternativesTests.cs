using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tests.World;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

/// <summary>What the game offers when the island has no room for the building that the player wants to place.</summary>
public sealed class PlacementAlternativesTests : IDisposable
{
    private readonly GameDriver _driver = new();

    private IslandsManager Islands => _driver.Game.IslandsManager;

    public void Dispose() => _driver.Dispose();

    [Theory]
    [InlineData(IslandId.IslandB)]
    [InlineData(IslandId.IslandC)]
    public void Placement_continues_on_another_island_that_has_room(IslandId full)
    {
        Islands.GetIsland(full)!.StartUnlocking(Currency.Invalid, instant: true);
        Islands.OpenIsland(full);
        Travel();
        var cottage = _driver.Game.Properties.BuildingPropertiesList.GetBuildingProperties("cottage")!;
        BuildingPlacement.Start(_driver.Game.PopupManager, Islands, new ShopBuildingBuilderRequest(
            cottage, new ManualBuildingImageData(-1, 0), Currency.CashCurrency(0), durationSeconds: 0, allowBuildMore: false));
        _driver.Frames(60);

        // If land for sale has suitable ground, the preview is shown there first, and a button of its popup opens the question about the other island.
        if (_driver.FindAll<BuildConfirmPopup>().FirstOrDefault() is { } confirm)
            _driver.Click(confirm.PlaceButton);
        _driver.Picture($"elsewhere-{full}");
        _driver.Click(_driver.Find<GenericPopup>().GenericPopupBody.LeftButton);
        Islands.OpenIsland(IslandId.IslandA);
        Travel();
        Assert.Equal("cottage", _driver.View.CurrentIslandView!.Object.GetInChildren<BuildingPreviewView>().Single().Preview.BuildingProperties.BaseKey);
    }

    [Theory]
    [InlineData("cottage", "room_after_something")]
    [InlineData("scarfHouse", "unavailable_surface")]
    public void Player_who_owns_all_land_is_told_to_remove_something_or_that_the_island_lacks_the_right_ground(string building, string answer)
    {
        var island = Islands.GetIsland(IslandId.IslandA)!;
        while (island.ExpansionManager.AllExpansionBlocks.FirstOrDefault(block => block.CanPurchase) is { } land)
            land.TryPurchase(Currency.Invalid);
        _driver.Game.PopupManager.CloseAllPopups();
        var house = _driver.Game.Properties.BuildingPropertiesList.GetBuildingProperties(building)!;
        PlacementAlternatives.Offer(_driver.Game.PopupManager, Islands, island, new ShopBuildingBuilderRequest(
            house, new ManualBuildingImageData(-1, 0), Currency.CashCurrency(0), durationSeconds: 0, allowBuildMore: false), new GridIndex(40, 30));
        _driver.Frames(60);
        _driver.Picture(answer);
        Assert.Equal(answer, Assert.IsType<GenericPopupRequest>(_driver.Game.PopupManager.TopPopupRequest).AnalyticsScreenName);
    }

    private void Travel()
    {
        _driver.Frames(90);
        Polling.Until(() => !_driver.View.IsLoading && !CinematicEffect.Instance!.IsShowing, () => _driver.Frames());
        _driver.Frames(300);
    }
}
