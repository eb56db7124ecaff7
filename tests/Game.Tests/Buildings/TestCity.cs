using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tests.World;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

/// <summary>A small home island with a road along its sixth row, and a player who can afford buildings.</summary>
internal sealed class TestCity : IDisposable
{
    public const int StreetRow = 5;

    public TestCity() => PlaceStreet();

    public TestWorld World { get; } = new();

    public Island Island => World.Home;

    public Balance Balance => World.Economy.Balance;

    public PopupManager Popups => World.Economy.Popups;

    public BuildingProperties this[string key] => World.Properties.BuildingPropertiesList.GetBuildingProperties(key)!;

    public void Dispose() => World.Dispose();

    public void PlaceStreet()
    {
        var road = World.Properties.BuildingPropertiesList.RoadProperties;
        for (var u = 0; u < 8; u++)
            Island.PlaceRoad(road, new GridIndex(u, StreetRow), [new RoadLayer(RoadType.Road, Direction.All)]);
    }

    /// <summary>Places a building without construction time and opens it with a click.</summary>
    public T Build<T>(string key, int u, int v)
        where T : Building
    {
        var building = Place<T>(key, u, v, instant: true);
        building.OnPressed();
        return building;
    }

    public T Place<T>(string key, int u, int v, bool instant = false)
        where T : Building
    {
        IBuilding? placed = null;
        Island.BuyBuilding(
            this[key], new GridArea(new GridIndex(u, v), this[key].Size), Currency.Invalid, instant, isNewBuilding: true, isFlipped: false,
            BuildingObtainSource.ShopCash, building => placed = building);
        return Assert.IsType<T>(placed, exactMatch: false);
    }

    /// <summary>Finds the building on a tile, also after the game was loaded again.</summary>
    public T Find<T>(int u, int v)
        where T : Building =>
        Assert.IsType<T>(Island.IsometricGrid.GetGridObject(new GridIndex(u, v)));

    /// <summary>Lets time pass in frames of a second.</summary>
    public void Pass(int seconds)
    {
        for (var second = 0; second < seconds; second++)
            World.Economy.Time.Pass(1);
    }

    /// <summary>Lets time pass until the condition is true, at most five minutes.</summary>
    public void PassUntil(Func<bool> condition)
    {
        for (var second = 0; second < 300 && !condition(); second++)
            Pass(1);
        Assert.True(condition());
    }

    /// <summary>Closes the popup on top and returns its request.</summary>
    public T TakePopup<T>()
        where T : PopupRequest
    {
        var request = Assert.IsType<T>(Popups.TopPopupRequest);
        Popups.ClosePopup(request);
        return request;
    }

    public long Get(CurrencyType type) => Balance.GetValue(type);
}
