using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

public sealed class WarehouseTests : IDisposable
{
    private readonly TestCity _city = new();

    private BuildingWarehouseManager Warehouse => _city.World.Warehouse;

    public void Dispose() => _city.Dispose();

    [Fact]
    public void Slots_can_be_bought_until_none_is_locked()
    {
        var (slots, cash) = (new List<int>(), _city.Get(CurrencyType.Cash));
        Warehouse.SlotUnlockedEvent += slots.Add;
        Save("cottage", isNew: true);
        Save("cottage", isNew: false);
        Assert.Equal((0, 2), (Warehouse.VacantUnlockedSlots, Warehouse.LockedSlots));
        for (var slot = 0; slot < 3; slot++)
        {
            Warehouse.UnlockSlot();
            (_city.World.Economy.Popups.TopPopupRequest as GenericPopupRequest)?.LeftButton!.Action!();
            _city.World.Economy.Popups.CloseAllPopups();
        }
        Assert.Equal((2, 0, 0), (Warehouse.VacantUnlockedSlots, Warehouse.LockedSlots, Warehouse.GetNextUnlockPrice().Value));
        Assert.Equal(cash - 350, _city.Get(CurrencyType.Cash));
        Assert.Equal([2, 3], slots);
    }

    [Fact]
    public void Building_from_the_warehouse_keeps_its_level_and_its_accessory()
    {
        var cafe = _city.Build<CommercialBuilding>("cornerCafe", 1, 4);
        cafe.SetAccessoryIndex(2);
        cafe.StartUpgrade(cafe.InstantUpgradePrice, instant: true);
        Assert.True(cafe.CanMoveToWarehouse);
        cafe.MoveToWarehouse();
        Assert.Null(_city.Island.IsometricGrid.GetGridObject(new GridIndex(1, 4)));

        var experience = _city.Get(CurrencyType.XP);
        Place(Warehouse.StoredBuildings[0], isNew: false);
        var back = _city.Find<CommercialBuilding>(1, 4);
        Assert.Equal((BuildingState.Normal, 1, 2), (back.State, back.CurrentLevel, back.AccessoryIndexUsage.AccessoryIndex));
        Assert.Equal((0, experience), (Warehouse.AllBuildingsCount, _city.Get(CurrencyType.XP)));
    }

    [Fact]
    public void Equal_decorations_from_the_warehouse_are_placed_one_after_the_other()
    {
        const string key = "flowerBed";
        for (var index = 0; index < 3; index++)
            Save(key, isNew: true);
        Save("fountain", isNew: true);
        Place(Warehouse.FindBuilding(key, isNew: true)!, isNew: true);
        Assert.Equal(2, _city.Island.BuildingBuilder.CurrentRequest?.AmountRemaining);
        _city.Island.BuildingBuilder.FinishProcess();
        _city.Island.BuildingBuilder.FinishProcess();
        Assert.Null(_city.Island.BuildingBuilder.CurrentRequest?.AmountRemaining);
        Assert.Equal("fountain", Assert.Single(Warehouse.NewBuildings).Name);
    }

    [Fact]
    public void Saved_warehouse_lists_the_newest_building_first_and_unknown_ones_are_skipped()
    {
        Save("cottage", isNew: true);
        Save("flowerBed", isNew: true);
        Save("cornerCafe", isNew: false);
        var storage = Warehouse.Serialize();
        storage.GetList<Dictionary<string, object?>>("NewBuildings")[1]["name"] = "castleInTheAir";
        var loaded = _city.World.Economy.CreateWarehouse(storage, _city.World.Properties.BuildingPropertiesList);
        Assert.Equal(["flowerBed"], loaded.NewBuildings.Select(building => building.Name));
        Assert.Equal(["cornerCafe"], loaded.StoredBuildings.Select(building => building.Name));
        Assert.Equal(["The warehouse contains an unknown building, which is skipped: 'castleInTheAir'"], _city.World.Economy.Log.Take());
    }

    [Fact]
    public void Only_decorations_are_grouped_and_filters_offer_only_options_that_match_some_building()
    {
        foreach (var key in new[] { "cottage", "cottage", "beachParasol", "flowerBed", "flowerBed", "lighthouse", "houseboat" })
            Save(key, isNew: true);
        var filter = new BuildingFilter<BuildingProperties>(Warehouse.NewBuildings);
        Assert.Equal(["houseboat", "lighthouse", "flowerBed x2", "beachParasol", "cottage", "cottage"], Describe());

        filter.AddAllowedSurfaceType(SurfaceType.Beach);
        Assert.Equal(["lighthouse", "beachParasol"], Describe());
        Assert.Equal([BuildingType.Landmark, BuildingType.Decoration], filter.FilterableBuildingTypes);
        filter.AddAllowedBuildingType(BuildingType.Decoration);
        Assert.Equal(["beachParasol"], Describe());
        Assert.Equal([SurfaceType.Grass, SurfaceType.Beach, SurfaceType.Sand], filter.FilterableSurfaceTypes);

        filter.ResetAll();
        filter.SetSortingType(SortingType.Rarity);
        Assert.Equal("lighthouse", Describe().First());

        List<string> Describe() =>
        [
            .. filter.FilteredAndGroupedBuildings
                .Select(group => group.BuildingProperties.BaseKey + (group.Amount > 1 ? $" x{group.Amount}" : "")),
        ];
    }

    [Fact]
    public void Building_from_a_reward_needs_its_construction_time()
    {
        Save("hospital", isNew: true);
        var won = new BuildingFilter<BuildingProperties>(Warehouse.NewBuildings).FilteredAndGroupedBuildings.Single();
        Assert.Equal(won.BuildingProperties.ConstructionDurationSeconds, Warehouse.CreatePopupRequest(won, isNew: true).DurationSeconds);
    }

    [Fact]
    public void Only_buildings_that_were_shown_are_no_longer_new()
    {
        Save("cottage", isNew: true);
        Save("flowerBed", isNew: true);
        var filter = new BuildingFilter<BuildingProperties>(Warehouse.NewBuildings);
        filter.FilteredAndGroupedBuildings[0].SetHasViewed();
        Assert.DoesNotContain(Warehouse.NewBuildings, building => building.WasViewed);
        filter.ConfirmViewed();
        Assert.Equal([true, false], Warehouse.NewBuildings.Select(building => building.WasViewed));
    }

    private void Save(string key, bool isNew) =>
        Warehouse.SaveBuilding(_city[key], accessoryIndex: -1, level: 0, isNew, BuildingObtainSource.Gift, earnSource: null);

    private void Place(StoredBuilding<BuildingProperties> building, bool isNew)
    {
        var request = new WarehouseBuildingBuilderRequest<BuildingProperties>(
            Warehouse, building, Currency.Invalid, durationSeconds: 0, isNew);
        _city.Island.BuildingBuilder.StartBuilding(request, new GridIndex(1, 4), moveCameraToTarget: false);
        _city.Island.BuildingBuilder.FinishProcess();
    }
}
