using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.World;
using static Harborside.Game.Shop.ShopMenuTabs;

namespace Harborside.Game.Tests.World;

/// <summary>The first hour of a newcomer, with nothing but the mouse.</summary>
[Collection("Window")]
public sealed class FirstHourTests : IDisposable
{
    private static readonly string[] Plan =
    [
        "cottage", "cornerCafe", "postOffice", "cottage", "lemonadeStand", "townhouse", "flowerBed", "cornerCafe", "townhouse", "oneTreePark",
        "lemonadeStand", "bakery", "cottage", "fountain", "fireStation",
    ];

    private readonly Town _town = new(1920, 1080);
    private readonly Newcomer _player;

    public FirstHourTests() => _player = new Newcomer(_town);

    public void Dispose() => _town.Dispose();

    [Fact]
    public void A_town_grows_and_is_still_there_tomorrow()
    {
        _player.DrawStreet();
        _player.DrawStreet();
        Build("cottage", "cornerCafe", "postOffice", "cottage", "lemonadeStand", "townhouse", "flowerBed");
        _player.BuyLand(new GridIndex(36, 52));
        _town.Picture("hour-land");
        _player.OpenChest(new GridIndex(36, 52));
        Build("lemonadeStand", "townhouse", "oneTreePark");
        _town.Picture("hour");
        Assert.InRange(_player.Level, 3, 5);

        var (cash, buildings) = (_player.Cash, _town.Island.GridObjectCollection.Buildings.Count());
        _town.Restart(TimeSpan.FromMinutes(1));
        Assert.Equal((cash, buildings), (_player.Cash, _town.Island.GridObjectCollection.Buildings.Count()));
    }

    private void Build(params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys)
            _player.Build(key);
    }
}
