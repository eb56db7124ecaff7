using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

public sealed class IslandTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_new_island_has_its_portal_its_scenery_and_a_sign_on_land_for_sale()
    {
        var home = _world.Home;
        Assert.Equal(IslandLockState.Unlocked, home.LockState);
        Assert.Equal(home, _world.Islands.CurrentIsland);
        Assert.Equal([IslandId.IslandB], home.LinkedIslands);
        Assert.NotEqual(0, Count<Scenery>());
        // One on the meadow and one on the sea. The last expansion is free and unlocks by itself, so it has no sign.
        Assert.Equal(2, Count<ExpansionSign>());
        Assert.Equal(1, Count<ExpansionChest>());
        Assert.All(home.GridObjectCollection.GridObjects.OfType<Scenery>(), scenery => Assert.False(home.IsAreaUnlocked(scenery.Area)));
        Assert.Equal(_world.Properties.IslandPropertiesList.GetProperties(IslandId.IslandA)!.BaseHappiness,
            _world.Economy.State.GlobalHappiness.Value);
        Assert.Empty(_world.Economy.Log.Take());
    }

    [Fact]
    public void Saved_island_is_loaded_unchanged()
    {
        _world.Home.PlaceRoad(_world.Properties.BuildingPropertiesList.RoadProperties, new GridIndex(1, 1),
            [new RoadLayer(RoadType.Road, Direction.All)]);
        Buy(1, 0);
        var before = Describe();
        var saved = _world.Save();
        _world.Reload();
        Assert.Equal(before, Describe());
        Assert.Equal(StorageController.StorageToString(saved), StorageController.StorageToString(_world.Save()));
        Assert.Empty(_world.Economy.Log.Take());

        string Describe() =>
            string.Join('\n', _world.Home.GridObjectCollection.GridObjects.Select(tile => $"{tile} {tile.Area} {tile.IsFlipped}").Order());
    }

    [Fact]
    public void Failed_save_leaves_nothing_out_of_the_next_one()
    {
        var road = _world.Properties.BuildingPropertiesList.RoadProperties;
        var storage = new StorageController();
        var isBroken = false;
        storage.SerializeEvent += () =>
        {
            storage.GameRoot.Set(IslandsManager.StorageKey, _world.Islands);
            if (isBroken)
                throw new InvalidOperationException("Broken manager");
        };
        _world.Home.PlaceRoad(road, new GridIndex(1, 1), [new RoadLayer(RoadType.Road, Direction.All)]);
        storage.Save();

        // Since the last successful save, one road has been moved and another one added.
        _world.Home.IsometricGrid.GetGridObject(new GridIndex(1, 1))!.MoveTo(new GridIndex(2, 2));
        _world.Home.PlaceRoad(road, new GridIndex(3, 1), [new RoadLayer(RoadType.Road, Direction.All)]);
        isBroken = true;
        storage.Save();

        // A session that begins now still gets the island of the last successful save.
        Assert.Equal(["(1,1)"], GetGrid(storage).InternalDictionary.Keys.Intersect(["(1,1)", "(2,2)", "(3,1)"]));
        isBroken = false;
        storage.Save();
        Assert.Equal(
            _world.Home.IsometricGrid.FindGridObjects(_ => true).Select(tile => $"{tile.Area.Index}").Order(),
            GetGrid(new StorageController()).InternalDictionary.Keys.Order());

        static StorageDictionary GetGrid(StorageController storage) =>
            storage.GameRoot.GetStorageDict(IslandsManager.StorageKey).GetStorageDict("IslandA").GetStorageDict("IsometricGrid");
    }

    [Fact]
    public void Objects_cannot_be_placed_on_others_on_the_wrong_surface_or_outside_the_island()
    {
        var home = _world.Home;
        home.PlaceRoad(_world.Properties.BuildingPropertiesList.RoadProperties, new GridIndex(2, 2), []);
        var road = Assert.Single(home.Roads);
        Assert.Same(road, home.RoadsGrid.GetRoad(new GridIndex(2, 2)));
        Assert.False(CanPlace(3, 3, SurfaceType.Grass));
        Assert.True(CanPlace(4, 4, SurfaceType.Grass));
        Assert.True(home.CanPlaceGridObject(new GridArea(new GridIndex(3, 3), new GridSize(2, 2)), SurfaceType.Grass, ignoreBuildable: false, road));
        Assert.False(CanPlace(4, 7, SurfaceType.Grass));
        Assert.True(CanPlace(4, 7, SurfaceType.AnyTypeOfLand));
        Assert.False(CanPlace(0, 4, SurfaceType.Grass));
        Assert.False(CanPlace(9, 3, SurfaceType.Grass));

        road.Destroy();
        Assert.True(CanPlace(3, 3, SurfaceType.Grass));
        Assert.Empty(home.Roads);
        Assert.Null(home.RoadsGrid.GetRoad(new GridIndex(2, 2)));

        bool CanPlace(int u, int v, SurfaceType surface) =>
            home.CanPlaceGridObject(new GridArea(new GridIndex(u, v), new GridSize(2, 2)), surface, ignoreBuildable: false, null);
    }

    [Fact]
    public void Preview_on_the_wrong_surface_names_a_suitable_one_that_the_island_has()
    {
        var grid = _world.Home.IsometricGrid;
        var building = _world.Properties.BuildingPropertiesList.GetBuildingProperties("streetClock")!;
        var wrong = new GridArea(new GridIndex(grid.Size.U - 1, grid.Size.V - 1), grid.Size).Indices.First(index =>
            _world.Home.IsAreaUnlocked(new GridArea(index, GridSize.One)) && !grid.IsSurfaceType(index, building.SurfaceType));
        var preview = new BuildingPreview(
            building, null, new GridArea(wrong, GridSize.One), false, _world.Home, default, new ManualBuildingImageData(-1, 0));
        Assert.Equal("placing_on_wrong_ground", preview.PlacementProblem);
        Assert.Equal(grid.GetSurfaceType(wrong), preview.WrongSurface);
        Assert.True(grid.HasSurfaceType(preview.NeededSurface) && building.SurfaceType.HasFlag(preview.NeededSurface));
    }

    [Fact]
    public void Objects_that_cannot_be_loaded_stay_in_the_save()
    {
        _world.Home.PlaceRoad(_world.Properties.BuildingPropertiesList.RoadProperties, new GridIndex(1, 1), []);
        _world.Reload(storage =>
        {
            var grid = storage.GetStorageDict("IslandA").GetStorageDict("IsometricGrid");
            grid.GetStorageDict("(1,1)").Set("ViewAssetName", "castleInTheAir");
            grid.GetStorageDict("(3,11)").SetGridIndex("Index", new GridIndex(40, 40));
        });
        Assert.Empty(_world.Home.Roads);
        Assert.Empty(_world.Home.GridObjectCollection.SpecialBuildings);
        Assert.Equal(
            [
                "[IslandA] The game data has no 'castleInTheAir'. It stays in the save.",
                "[IslandA] GridObject's 'portTarry' Area ((40,40);(3x3)) is out of bounds.",
            ],
            _world.Economy.Log.Take().Where(line => line.StartsWith('[')));

        _world.Reload(storage =>
        {
            var grid = storage.GetStorageDict("IslandA").GetStorageDict("IsometricGrid");
            foreach (var node in grid.InternalDictionary.Keys.ToList().ConvertAll(grid.GetStorageDict))
            {
                if (node.Get("ViewAssetName", "") == "castleInTheAir")
                    node.Set("ViewAssetName", "road");
                if (node.GetGridIndex("Index") == new GridIndex(40, 40))
                    node.SetGridIndex("Index", new GridIndex(3, 11));
            }
        });
        Assert.Single(_world.Home.Roads);
        Assert.Single(_world.Home.GridObjectCollection.SpecialBuildings);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Scenery_that_the_map_or_the_game_data_no_longer_allows_is_removed_from_the_save(bool isUnknown)
    {
        var tree = _world.Home.GridObjectCollection.GridObjects.OfType<Scenery>().First();
        var elsewhere = (from u in Enumerable.Range(0, 8)
                         from v in Enumerable.Range(0, 8)
                         select new GridIndex(u, v))
            .First(index => !tree.Properties.SurfaceType.Contains(_world.Home.IsometricGrid.GetSurfaceType(index)));
        _world.Reload(storage =>
        {
            var node = FindGrid(storage).GetStorageDict($"({tree.Area.Index.U},{tree.Area.Index.V})");
            if (isUnknown)
                node.Set("ViewAssetName", "rockPine");
            else
                node.SetGridIndex("Index", elsewhere);
        });
        Assert.False(_world.Home.IsometricGrid.GetGridObject(elsewhere) is Scenery);
        Assert.DoesNotContain(_world.Economy.Log.Take(), line => line.StartsWith('['));
        _world.Reload(storage => Assert.DoesNotContain(FindGrid(storage).InternalDictionary.Keys, key => key.StartsWith("unreadable")));

        static StorageDictionary FindGrid(StorageDictionary storage) => storage.GetStorageDict("IslandA").GetStorageDict("IsometricGrid");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Scenery_does_not_hide_signs_and_chests(bool isReloaded)
    {
        Buy(1, 0);
        if (isReloaded)
            _world.Reload();
        GridIndex[] tilesInFront = [new(1, 0), new(0, 1), new(1, 1)];
        foreach (var marker in Find<ExpansionSign>().Concat<IGridObject>(Find<ExpansionChest>()))
            Assert.DoesNotContain(tilesInFront, step => _world.Home.IsometricGrid.GetGridObject(marker.Area.Index + step) is Scenery);
    }

    [Fact]
    public void Bought_expansion_is_cleared_and_unlocks_its_free_neighbours()
    {
        var manager = _world.Home.ExpansionManager;
        var unlocked = new List<GridIndex>();
        manager.ExpansionUnlockedEvent += (block, _) => unlocked.Add(block.ExpansionIndex);
        var meadow = manager.GetBlockForWorldIndex(new GridIndex(12, 3))!;
        Assert.True(meadow.IsPlayerUnlockable);
        Assert.NotNull(meadow.BuySign);
        var price = meadow.SaleCashPrice;
        var cash = _world.Economy.Balance.GetValue(CurrencyType.Cash);

        meadow.TryPurchase(price);
        Assert.Equal([new GridIndex(1, 1), new GridIndex(1, 0)], unlocked);
        Assert.Equal(cash - price.Value, _world.Economy.Balance.GetValue(CurrencyType.Cash));
        Assert.Null(meadow.BuySign);
        Assert.NotNull(meadow.Chest);
        // Only buildable tiles are cleared.
        Assert.DoesNotContain(meadow.BuildableIndices, index => _world.Home.IsometricGrid.GetGridObject(index) is Scenery);
        Assert.True(_world.Home.IsAreaUnlocked(new GridArea(new GridIndex(8, 3), new GridSize(2, 2))));

        meadow.TryPurchase(price);
        Assert.Equal(2, unlocked.Count);
    }

    [Fact]
    public void Chest_gives_its_reward_once_even_if_the_game_is_reloaded_before()
    {
        Buy(1, 0);
        var chest = Block(1, 0).Chest!;
        var opened = 0;
        chest.OpenedEvent += () => opened++;
        chest.OnPressed();
        chest.OnPressed();
        Assert.Equal(1, opened);

        _world.Reload();
        var collected = new List<Reward>();
        chest = Block(1, 0).Chest!;
        chest.CollectedEvent += (reward, _, _) => collected.Add(reward);
        var cash = _world.Economy.Balance.GetValue(CurrencyType.Cash);
        chest.EarnRewardWithPopup();
        chest.EarnRewardWithPopup();
        Assert.Equal(cash + Assert.Single(collected).Currencies.GetValue(CurrencyType.Cash),
            _world.Economy.Balance.GetValue(CurrencyType.Cash));
        Assert.Null(Block(1, 0).Chest);

        _world.Reload();
        Assert.Null(Block(1, 0).Chest);
    }

    [Fact]
    public void Click_on_a_chest_on_a_locked_expansion_offers_to_buy_the_expansion()
    {
        Block(1, 0).Chest!.OnPressed();
        var offer = Assert.IsType<Harborside.Game.Popups.GenericPopupRequest>(_world.Economy.Popups.TopPopupRequest);
        offer.LeftButton!.Action!();
        Assert.Equal(Block(1, 0), Assert.IsType<BuyExpansionPopupRequest>(_world.Economy.Popups.TopPopupRequest).Block);
    }

    [Theory]
    [InlineData(1, 4)]
    [InlineData(100, 3)] // Outside the island.
    public void Portals_of_existing_games_move_with_the_map_unless_the_new_position_is_invalid(int offset, int expectedU)
    {
        _world.Setups =
        [
            .. _world.Setups.Select(setup => new IslandSetup
            {
                Key = setup.Key,
                IslandId = setup.IslandId,
                IslandName = setup.IslandName,
                Tiles = setup.Tiles,
                Expansions = setup.Expansions,
                SpecialBuildings =
                    [.. setup.SpecialBuildings.Select(building => building with { Index = building.Index + new GridIndex(offset, 0) })],
                BuildingsVersion = 1,
            }),
        ];
        _world.Reload();
        Assert.Equal(new GridIndex(expectedU, 11), Assert.Single(_world.Home.GridObjectCollection.SpecialBuildings).Area.Index);
    }

    private ExpansionBlock Block(int u, int v) => _world.Home.ExpansionManager.GetBlockForExpansionIndex(new GridIndex(u, v))!;

    private void Buy(int u, int v) => Block(u, v).TryPurchase(Block(u, v).SaleCashPrice);

    private List<T> Find<T>() => [.. _world.Home.GridObjectCollection.GridObjects.OfType<T>()];

    private int Count<T>() => _world.Home.GridObjectCollection.GridObjects.Count(gridObject => gridObject is T);
}
