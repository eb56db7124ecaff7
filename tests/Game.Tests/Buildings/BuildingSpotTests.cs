using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Tests.World;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

/// <summary>Where the game proposes to build.</summary>
public sealed class BuildingSpotTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void The_first_three_houses_find_room_round_one_piece_of_street_and_all_are_seen()
    {
        var cottage = Build("cottage", new GridIndex(3, 3));
        var street = cottage.Area.Index + new GridIndex(1, 0);
        _world.Home.PlaceRoad(_world.Properties.BuildingPropertiesList.RoadProperties, street, [new RoadLayer(RoadType.Road, Direction.All)]);
        // In front of the street, so that the post office finds its place behind it.
        var cafe = Build("cornerCafe", street);
        var post = Build("postOffice", street);
        Assert.Equal(street + new GridIndex(1, 0), cafe.Area.Index);
        Assert.Equal(street.V - 1, post.Area.Index.V);
        Assert.All([cottage, cafe, post], building => Assert.True(building.HasRoad));
    }

    private IBuilding Build(string key, GridIndex middle)
    {
        var properties = _world.Properties.BuildingPropertiesList.GetBuildingProperties(key)!;
        IBuilding? built = null;
        _world.Home.BuyBuilding(
            properties, new GridArea(_world.Home.BuildingBuilder.FindSpot(properties, middle), properties.Size), Currency.Invalid,
            instant: true, isNewBuilding: true, isFlipped: false, BuildingObtainSource.ShopCash, building => built = building);
        return built!;
    }
}
