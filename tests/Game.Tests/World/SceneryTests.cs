using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

public sealed class SceneryTests
{
    private static readonly string Meadow = string.Join('\n', Enumerable.Repeat(new string('G', 32), 8));

    [Fact]
    public void Locked_expansion_has_as_much_scenery_as_its_map_says_even_if_a_save_has_less()
    {
        using var world = CreateWorld("start sale3 sale20 sale3");
        var trees = Find();
        Assert.Equal(20, trees.Count);
        world.Reload(storage =>
        {
            foreach (var index in trees.Skip(5))
                storage.GetStorageDict("IslandA").GetStorageDict("IsometricGrid").Remove($"({index.U},{index.V})");
        });
        Assert.Equal(20, Find().Count);
        Assert.Empty(trees.Take(5).Except(Find()));

        List<GridIndex> Find() =>
            [.. world.Home.GridObjectCollection.GridObjects.OfType<Scenery>().Select(tree => tree.Area.Index).Where(index => index.U is >= 16 and < 24)];
    }

    [Fact]
    public void Sight_stays_where_the_map_places_it_until_its_expansion_is_bought()
    {
        using var world = CreateWorld("""
            start sale20 sale3 sale3
            [sights]
            jungleCrag 13,1
            """);
        Assert.Equal("jungleCrag", GetSight()?.Properties.BaseKey);
        world.Economy.Earn(CurrencyType.Gold, 100_000);
        var block = world.Home.ExpansionManager.AllExpansionBlocks.Single(block => block.ExpansionIndex == new GridIndex(1, 0));
        block.TryPurchase(block.SaleGoldPrice);
        Assert.Null(GetSight());

        IGridObject? GetSight() => world.Home.IsometricGrid.GetGridObject(new GridIndex(13, 1));
    }

    [Fact]
    public void Wood_hides_neither_portals_nor_hot_springs_nor_what_is_built_behind_it()
    {
        var rows = Enumerable.Repeat(new string('M', 32), 8).ToArray();
        rows[3] = rows[3][..18] + 'H' + rows[3][19..];
        using var world = CreateWorld("""
            start sale64 sale64 sale64
            [places]
            airportKettle 13,5
            """, string.Join('\n', rows));
        var portal = Assert.Single(world.Home.GridObjectCollection.GridObjects.OfType<PortalBuilding>());
        world.Home.PlaceRoad(world.Properties.BuildingPropertiesList.RoadProperties, new GridIndex(7, 3), [new RoadLayer(RoadType.Road, Direction.All)]);
        GridIndex[] visible = [.. portal.Area.Indices, new(18, 3), new(7, 3)];
        GridIndex[] steps = [new(0, 0), new(1, 0), new(0, 1), new(1, 1), new(2, 2)];
        Assert.DoesNotContain(visible.SelectMany(tile => steps.Select(step => tile + step)), tile => world.Home.IsometricGrid.GetGridObject(tile) is Scenery);
    }

    /// <param name="land">A row of four blocks, and the sections after it.</param>
    private static TestWorld CreateWorld(string land, string? ground = null) => new([IslandSetupReader.Read("home", $"""
        island = IslandA
        name = home
        version = 0
        [ground]
        {ground ?? Meadow}
        [land]
        {land}
        """)]);
}
