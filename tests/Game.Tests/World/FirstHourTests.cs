using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>Plays the first hour of a new player with the mouse only. Saves screenshots if HARBORSIDE_PICTURES names a folder.</summary>
[TakesLong]
public sealed class FirstHourTests : IDisposable
{
    private static readonly GridIndex LandWithChest = new(36, 52), LandOfTrader = new(36, 60);

    private readonly GameDriver _driver = new(1920, 1080, isBeginning: true);
    private readonly Newcomer _player;

    public FirstHourTests() => _player = new Newcomer(_driver);

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void New_player_can_do_everything_that_the_first_levels_offer()
    {
        _player.FollowAdvisor();
        for (var road = 0; road < 3; road++)
            _player.DrawRoad();
        _player.BuyExpansion(LandWithChest);
        _player.OpenChest(LandWithChest);
        _player.ReachLevel(3);
        _player.StoreAndPlace(Find("cornerCafe"));

        _player.ReachLevel(4);
        _player.BuyWithMissingCash("bakery");
        var level = Find("postOffice").CurrentLevel;
        _player.Upgrade(Find("postOffice"));
        RestartGame();
        Assert.Equal(level + 1, Find("postOffice").CurrentLevel);

        _player.ReachLevel(6);
        _driver.Picture("hour-town");
        _player.BuyExpansion(LandOfTrader);
        _player.Trade();
    }

    // Quits during the upgrade of a building and starts the game again.
    private void RestartGame()
    {
        var (cash, buildings) = (_player.Cash, CountBuildings());
        _driver.Restart(TimeSpan.FromMinutes(1));
        Assert.Equal((cash, buildings), (_player.Cash, CountBuildings()));
    }

    private int CountBuildings() => _driver.Island.GridObjectCollection.Buildings.Count();

    private IBuilding Find(string key) =>
        _driver.Island.GridObjectCollection.Buildings.First(building => building.BuildingProperties.BaseKey == key)!;
}
