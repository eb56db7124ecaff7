using Harborside.Game.CityLife;
using Harborside.Game.World;

namespace Harborside.Game.Tests.CityLife;

public sealed class WildlifeTests
{
    [Fact]
    public void Boats_stay_away_from_shores_ice_and_tiles_where_the_player_can_build()
    {
        using var time = new TestTime();
        foreach (var setup in IslandSetupReader.LoadAll())
        {
            var boats = new SceneObject(setup.Key, time.Root).Add(new SailingBoats());
            var shore = new ShoreMap(setup);
            boats.Initialize(setup.Tiles, shore);
            Assert.NotEmpty(boats.Object.Children);
            for (var second = 0; second < 300; second++)
            {
                time.Pass(1);
                foreach (var boat in boats.Object.Children)
                {
                    var place = boat.Children[0].Transform.Position;
                    var tile = new GridIndex(IsometricGridView.LocalPositionToGridPoint(new(place.X, place.Y)));
                    Assert.True(
                        setup.Tiles.GetSurfaceType(tile) is SurfaceType.None or SurfaceType.Water && !setup.Tiles.IsBuildable(tile)
                        && shore.GetOffshore(tile) > 1,
                        $"{setup.Key}: {boat.Name} is at {tile}");
                }
            }
        }
    }
}
