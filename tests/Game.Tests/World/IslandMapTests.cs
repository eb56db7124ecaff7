using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

public sealed class IslandMapTests
{
    private static readonly Properties Properties = Properties.Load(new PropertyOverrideProviders([]));

    [Fact]
    public void The_maps_have_no_faults()
    {
        var setups = IslandSetupReader.LoadAll();
        Assert.Equal([IslandId.IslandA, IslandId.IslandB, IslandId.IslandC, IslandId.IslandD, IslandId.IslandE],
            setups.Select(setup => setup.IslandId));
        var faults = new IslandMapValidator(setups, Properties).FindFaults().ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void All_islands_and_expansions_can_be_unlocked()
    {
        using var world = new TestWorld(IslandSetupReader.LoadAll());
        world.Economy.Earn(CurrencyType.Gold, 1_000_000);
        Assert.Empty(world.Economy.Log.Take());
        var map = new WorldMap(new StorageDictionary(), world.Islands, new Tutorial.TestTutorials().Intermediary);

        while (!world.Islands.HasUnlockedAllExpansions || !world.Islands.AllIslandsUnlocked)
        {
            var land = world.Islands.Islands.SelectMany(island => island.ExpansionManager.AllExpansionBlocks)
                .Where(block => block.IsPlayerUnlockable).ToList();
            land.ForEach(block => block.TryPurchase(block.SaleGoldPrice));
            Assert.DoesNotContain(land, block => block.IsPlayerUnlockable);
            var islands = world.Islands.Islands.Where(island => map.CanIslandBeUnlocked(island.IslandId)).ToList();
            islands.ForEach(island => island.StartUnlocking(island.SaleInstantPrice, instant: true));
            Assert.True(land.Count + islands.Count > 0, "There is nothing left to buy.");
        }
        Assert.Equal(0, world.Islands.GetTotalLockedExpansionCount());
    }

    [Fact]
    public void First_island_has_space_for_the_mail_ship()
    {
        var island = IslandSetupReader.LoadAll()[0];
        var occupied = island.SpecialBuildings.SelectMany(building =>
            new GridArea(building.Index, Properties.BuildingPropertiesList.GetGridTileProperties(building.BaseKey)!.Size).Indices)
            .ToHashSet();
        Assert.Contains(new GridArea(new GridIndex(63, 63), island.Tiles.Size).Indices,
            corner => new GridArea(corner, new GridSize(5, 5)).Indices.All(tile =>
                island.Tiles.IsBuildable(tile) && island.Tiles.GetSurfaceType(tile) == SurfaceType.Water && !occupied.Contains(tile)));
    }

    [Fact]
    public void Map_can_contain_starting_buildings_with_their_saved_state()
    {
        var state = new StorageDictionary();
        state.SetEnum(Building.StateKey, BuildingState.Normal);
        state.Set("level", 2);
        var map = $"""
            island = IslandA
            name = home
            version = 0
            [ground]
            {string.Join('\n', Enumerable.Repeat("GGGGGGGG", 8))}
            [land]
            start
            [start]
            cottage 2,2
            cottage 5,5 mirrored {StorageController.StorageToString(state)}
            """;
        using var world = new TestWorld([IslandSetupReader.Read("home", map)]);
        Assert.Equal([(0, false), (2, true)], world.Home.GridObjectCollection.Buildings.Select(house => (house.CurrentLevel, house.IsFlipped)).Order());
    }

    [Fact]
    public void Map_says_where_chests_stand_and_which_land_is_never_for_sale()
    {
        var map = $"""
            island = IslandA
            name = home
            version = 0
            bounds = -400,-900 600,-50
            [ground]
            {string.Join('\n', Enumerable.Repeat("GGGGGGGG GGGGGGGG GGGGGGGG", 16))}
            [land]
            start sale*@2,5 -
            sale*@centre never never+portal
            """;
        using var world = new TestWorld([IslandSetupReader.Read("home", map)]);
        var land = world.Home.ExpansionManager;
        Assert.Equal(new Rect(-400, -900, 1000, 850), world.Home.IslandSetup.IslandBounds);
        Assert.Equal([new(10, 5), new(3, 11)], new[] { new GridIndex(1, 0), new(0, 1) }.Select(FindChest));
        foreach (var block in land.AllExpansionBlocks.Where(block => block.IsPlayerUnlockable).ToList())
            block.TryPurchase(Currency.Invalid);
        Assert.True(land.GetBlockForExpansionIndex(new GridIndex(2, 1))!.TryPortalUnlock());
        Assert.Equal((false, false, 1), (
            land.HasExpansionsLeft, land.GetBlockForExpansionIndex(new GridIndex(1, 1))!.CanPurchase, land.GetLockedExpansionCount()));

        GridIndex FindChest(GridIndex block) => land.GetBlockForExpansionIndex(block)!.Chest!.Area.Index;
    }

    [Fact]
    public void Faults_are_reported_with_their_island()
    {
        const string Map =
            """
            island = IslandB
            name = sample
            version = 0
            [ground]
            GGGGGGGG mmmmmmmm
            [land]
            sale1 - start1
            [places]
            portTarry 3,0
            castle 1,1
            """;
        var faults = new IslandMapValidator([IslandSetupReader.Read("sample", Map)], Properties).FindFaults().ToList();
        Assert.Contains("IslandB: portTarry can't stand on (1,0)", faults);
        Assert.Contains("IslandB: portTarry belongs to IslandA", faults);
        Assert.Contains("IslandB: the game data has no 'castle' to place", faults);
        Assert.Contains("IslandB: no portal stands on 'portal' land, so nobody could begin there", faults);
        Assert.Contains("IslandB: the land at (2,0) can't be reached", faults);
        Assert.Contains("IslandB: the land at (2,0) lies beyond the map", faults);
    }

    [Theory]
    [InlineData("[ground]\nGG\nG", "x(6) has 1 tiles, but the first row has 2")]
    [InlineData("[ground]\nGX", "x(5) has an unknown ground 'X'")]
    [InlineData("[land]\nsail3", "x(5) has unknown land 'sail3'")]
    [InlineData("[places]\nport 1", "x(5) is no building such as 'portTarry 47,55 mirrored'")]
    public void Syntax_errors_are_reported_with_their_line(string text, string message) => Assert.Equal(
        message,
        Assert.Throws<FormatException>(() => IslandSetupReader.Read("x", $"island = IslandA\nname = x\nversion = 0\n{text}")).Message);
}
