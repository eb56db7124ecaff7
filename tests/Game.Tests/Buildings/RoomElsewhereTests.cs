using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tests.World;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

/// <summary>Someone holds a house for which an island has no room.</summary>
public sealed class RoomElsewhereTests : IDisposable
{
    private readonly Town _town = new();

    private IslandsManager Islands => _town.Game.IslandsManager;

    public void Dispose() => _town.Dispose();

    [Theory]
    [InlineData(IslandId.IslandB)]
    [InlineData(IslandId.IslandC)]
    public void It_is_in_his_hand_on_the_island_that_has_some(IslandId full)
    {
        Islands.GetIsland(full)!.StartUnlocking(Currency.Invalid, instant: true);
        Islands.OpenIsland(full);
        Travel();
        var cottage = _town.Game.Properties.BuildingPropertiesList.GetBuildingProperties("cottage")!;
        BuildingPlacement.Start(_town.Game.PopupManager, Islands, new ShopBuildingBuilderRequest(
            cottage, new ManualBuildingImageData(-1, 0), Currency.CashCurrency(0), durationSeconds: 0, allowBuildMore: false));
        _town.Frames(60);

        // Where there is grass on land for sale he has looked for a place already.
        if (_town.FindAll<BuildConfirmPopup>().FirstOrDefault() is { } confirm)
            _town.Click(confirm.PlaceButton);
        _town.Picture($"elsewhere-{full}");
        _town.Click(_town.Find<GenericPopup>().GenericPopupBody.LeftButton);
        Islands.OpenIsland(IslandId.IslandA);
        Travel();
        Assert.Equal("cottage", _town.View.CurrentIslandView!.Object.GetInChildren<BuildingPreviewView>().Single().Preview.BuildingProperties.BaseKey);
    }

    [Theory]
    [InlineData("cottage", "room_after_something")]
    [InlineData("scarfHouse", "unavailable_surface")]
    public void Where_all_land_is_his_something_has_to_go_first_if_there_is_such_ground(string building, string answer)
    {
        var island = Islands.GetIsland(IslandId.IslandA)!;
        while (island.ExpansionManager.AllExpansionBlocks.FirstOrDefault(block => block.CanPurchase) is { } land)
            land.TryPurchase(Currency.Invalid);
        _town.Game.PopupManager.CloseAllPopups();
        var house = _town.Game.Properties.BuildingPropertiesList.GetBuildingProperties(building)!;
        RoomElsewhere.Offer(_town.Game.PopupManager, Islands, island, new ShopBuildingBuilderRequest(
            house, new ManualBuildingImageData(-1, 0), Currency.CashCurrency(0), durationSeconds: 0, allowBuildMore: false), new GridIndex(40, 30));
        _town.Frames(60);
        _town.Picture(answer);
        Assert.Equal(answer, Assert.IsType<GenericPopupRequest>(_town.Game.PopupManager.TopPopupRequest).AnalyticsScreenName);
    }

    private void Travel()
    {
        _town.Frames(90);
        Patience.Await(() => !_town.View.IsLoading && !CinematicEffect.Instance!.IsShowing, () => _town.Frames());
        _town.Frames(300);
    }
}
