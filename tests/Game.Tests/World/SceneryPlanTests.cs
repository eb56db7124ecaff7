using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

public sealed class SceneryPlanTests
{
    private static readonly string Rows = string.Join('\n', Enumerable.Repeat(new string('G', 32), 16));

    [Fact]
    public void Amount_of_scenery_follows_the_map_and_woods_continue_across_expansions()
    {
        using var world = CreateWorld("""
            sale20 sale20 sale3 sale3
            sale20 sale20 sale3 sale3
            """);
        var groves = world.Home.GridObjectCollection.GridObjects.OfType<Scenery>()
            .Where(scenery => scenery.Properties is SceneryProperties { IsWide: true }).Select(scenery => scenery.Area.Index).ToList();
        Assert.InRange(groves.Count(index => index.U < 16), 60, 128);
        Assert.InRange(groves.Count(index => index.U > 19), 0, 8);
        Assert.Contains(groves, index => index.U is 7 or 8);
    }

    [Fact]
    public void Sight_stays_where_the_map_places_it_until_its_expansion_is_bought()
    {
        using var world = CreateWorld("""
            start sale20 sale3 sale3
            sale3 sale20 sale3 sale3
            [sights]
            jungleCrag 13,1
            """);
        Assert.Equal("jungleCrag", GetSight()?.Properties.BaseKey);
        world.Economy.Earn(CurrencyType.Gold, 100_000);
        var block = world.Home.ExpansionManager.AllExpansionBlocks.Single(block => block.ExpansionIndex == new GridIndex(1, 0));
        block.TryPurchase(block.GoldPrice);
        Assert.Null(GetSight());

        IGridObject? GetSight() => world.Home.IsometricGrid.GetGridObject(new GridIndex(13, 1));
    }

    /// <param name="land">Two rows of four blocks, and the sections after them.</param>
    private static TestWorld CreateWorld(string land) => new([IslandSetupReader.Read("home", $"""
        island = IslandA
        name = home
        version = 0
        [ground]
        {Rows}
        [land]
        {land}
        """)]);
}
