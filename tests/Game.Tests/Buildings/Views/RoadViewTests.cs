using Harborside.Game.Buildings;
using Harborside.Game.Tests.World;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

public sealed class RoadViewTests : IDisposable
{
    private const int Length = 8;

    private readonly GameDriver _driver = new();
    private readonly GridIndex _corner;

    // Finds free tiles in the sea.
    public RoadViewTests()
    {
        var grid = _driver.Island.IsometricGrid;
        _corner = new GridArea(new GridIndex(grid.Size.U - 1, grid.Size.V - 1), grid.Size).Indices.First(corner =>
            new GridArea(corner + new GridIndex(Length - 1, Length - 1), new GridSize(Length, Length)).Indices
                .All(tile => grid.IsWithinBounds(tile) && grid.GetSurfaceType(tile) is SurfaceType.Water && !grid.IsOccupied(tile)));
    }

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void Planks_lead_from_a_footpath_over_the_parapet_of_a_street_on_water()
    {
        Place(RoadType.Path, new GridIndex(3, 0), new GridIndex(3, 1));
        Assert.Equal(0, CountPlanks());
        Place(RoadType.Road, new GridIndex(2, 2), new GridIndex(3, 2), new GridIndex(4, 2));
        Assert.Equal(1, CountPlanks());
        _driver.Island.IsometricGrid.GetGridObject(_corner + new GridIndex(3, 2))!.Destroy();
        Assert.Equal(0, CountPlanks());

        int CountPlanks() => _driver.FindAll<RoadView>().SelectMany(view => view.Object.GetInChildren<SpriteRenderer>())
            .Count(picture => picture.IsEnabled && picture.Sprite == Resources.Pictures["road-planks-ne"]);
    }

    [Fact]
    public void Streets_have_lamps_that_glow()
    {
        Place(RoadType.Road, [.. Enumerable.Range(0, Length).Select(u => new GridIndex(u, 0))]);
        var lamps = _driver.View.CurrentIslandView!.IsometricGridView.StreetLamps.ToList();
        Assert.NotEmpty(lamps);
        Assert.Contains(Resources.Pictures.GetMarks(lamps[0].Picture), mark => mark.Kind == "glow");
    }

    [Fact]
    public void Road_of_an_unknown_type_leaves_its_tile_empty_until_the_player_draws_another()
    {
        var tile = new GridIndex(36, 40);
        _driver.Island.PlaceRoad(_driver.Game.Properties.BuildingPropertiesList.RoadProperties, tile, []);
        _driver.Restart(TimeSpan.Zero);
        var road = _driver.Island.IsometricGrid.GetGridObject(tile);
        var view = _driver.View.CurrentIslandView!.IsometricGridView.GetGridObjectView(road)!;
        Assert.All(view.Object.GetInChildren<SpriteRenderer>(), picture => Assert.Null(picture.Sprite));

        _driver.Island.RoadBuilder.StartProcess(RoadType.Road);
        _driver.Island.RoadBuilder.CurrentProcess!.PlaceRoad(tile, canRotate: true, canRemove: true);
        _driver.Island.RoadBuilder.CurrentProcess.ApplyRoads();
        Assert.Equal(RoadType.Road, Assert.IsType<Road>(_driver.Island.IsometricGrid.GetGridObject(tile)).RoadType);
    }

    private void Place(RoadType roadType, params GridIndex[] tiles) => _driver.Island.ChangeRoads(() =>
    {
        foreach (var tile in tiles)
        {
            _driver.Island.PlaceRoad(
                _driver.Game.Properties.BuildingPropertiesList.RoadProperties, _corner + tile, [new RoadLayer(roadType, Direction.All)]);
        }
    });
}
