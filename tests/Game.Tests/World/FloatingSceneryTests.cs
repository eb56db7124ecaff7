using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

public sealed class FloatingSceneryTests
{
    [Fact]
    public void Floating_scenery_is_placed_near_the_shore_even_if_an_older_save_has_it_elsewhere()
    {
        var (beach, water) = (new string('B', 64), new string('W', 64));
        using var world = new TestWorld([IslandSetupReader.Read("home", $"""
            island = IslandA
            name = home
            version = 0
            [ground]
            {beach}
            {string.Join('\n', Enumerable.Repeat(water, 7))}
            [land]
            sale5 sale5 sale5 sale5 sale5 sale5 sale5 sale5
            """)]);
        var afloat = Find();
        Assert.NotEmpty(afloat);
        Assert.All(afloat, index => Assert.InRange(index.V, 1, 2));
        var farFromShore = new GridIndex(6, 6);
        world.Reload(storage => storage.GetStorageDict("IslandA").GetStorageDict("IsometricGrid")
            .GetStorageDict($"({afloat[0].U},{afloat[0].V})").SetGridIndex("Index", farFromShore));
        Assert.Equal(afloat.ToHashSet(), Find().ToHashSet());

        List<GridIndex> Find() =>
            [.. world.Home.GridObjectCollection.GridObjects.OfType<Scenery>().Select(scenery => scenery.Area.Index).Where(index => index.V > 0)];
    }
}
