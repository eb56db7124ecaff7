using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>A reminder of the desktop can call the player to another island, whatever he is doing.</summary>
public sealed class CalledAwayTests : IDisposable
{
    private readonly Town _town = new();

    public void Dispose() => _town.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_he_had_in_hand_stays_behind(bool isBuilding)
    {
        var (islands, home) = (_town.Game.IslandsManager, _town.Island);
        islands.GetIsland(IslandId.IslandB)!.StartUnlocking(Currency.Invalid, instant: true);
        if (isBuilding)
            BuildingPlacement.Start(_town.Game.PopupManager, islands, new ShopBuildingBuilderRequest(
                _town.Game.Properties.BuildingPropertiesList.GetBuildingProperties("cottage")!, new ManualBuildingImageData(-1, 0),
                Currency.CashCurrency(0), durationSeconds: 0, isCashBuilding: true, allowBuildMore: false));
        else
            home.RoadBuilder.StartProcess(RoadType.Road);
        _town.Frames(60);
        Assert.True(_town.Game.PopupManager.IsShowingPopup);

        islands.OpenIsland(IslandId.IslandB);
        _town.Frames(60);
        Patience.Await(() => !_town.View.IsLoading, () => _town.Frames());
        _town.Frames(300);
        Assert.False(_town.Game.PopupManager.IsShowingPopup);
        Assert.Null(home.RoadBuilder.CurrentProcess);
    }
}
