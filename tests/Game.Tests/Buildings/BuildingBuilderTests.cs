using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

public sealed class BuildingBuilderTests : IDisposable
{
    private readonly TestCity _city = new();
    private readonly List<string> _events = [];
    private BuildingPreview? _preview;

    public BuildingBuilderTests()
    {
        Builder.StartBuildingEvent += (preview, _) =>
        {
            _preview = preview;
            _events.Add($"start {preview.Area.Index}");
        };
        Builder.FinishBuildingEvent += building => _events.Add($"finish {building}");
        Builder.StopBuildingEvent += _ => _events.Add("stop");
    }

    private BuildingBuilder Builder => _city.Island.BuildingBuilder;

    public void Dispose()
    {
        Assert.Empty(_city.World.Economy.Log.Take());
        _city.Dispose();
    }

    [Fact]
    public void Building_is_paid_for_and_under_construction_when_the_player_confirms()
    {
        var cash = _city.Get(CurrencyType.Cash);
        Start("cottage", 2, 4);
        Builder.FinishProcess();
        Assert.Equal(["start (2,4)", "finish cottage", "stop"], _events);
        Assert.Equal(cash - _city["cottage"].BaseConstructionCost.Value, _city.Get(CurrencyType.Cash));
        Assert.Equal(BuildingState.Constructing, _city.Find<ResidentialBuilding>(2, 4).State);
    }

    [Theory]
    [InlineData(2, 4, 2, 4)]
    [InlineData(2, 5, 2, 4)]
    [InlineData(-1, 3, 7, 6)]
    [InlineData(12, 1, 7, 1)]
    public void Preview_starts_at_the_nearest_free_position(int u, int v, int foundU, int foundV)
    {
        Start("cottage", u, v);
        Assert.Equal(new GridIndex(foundU, foundV), _preview!.Area.Index);
        Assert.True(_preview.CanPlace);
    }

    [Fact]
    public void Without_water_of_their_own_the_player_is_shown_water_that_is_for_sale()
    {
        Start("houseboat", 2, 4);
        Assert.False(_preview!.CanPlace);
        IBuilding? built = null;
        Builder.FinishProcess(building => built = building);
        Assert.Null(built);

        // Trees and rocks are placed at random, so the free position may lie across two blocks.
        foreach (var index in _preview.Area.Indices)
        {
            var sea = _city.Island.ExpansionManager.GetBlockForWorldIndex(index)!;
            sea.TryPurchase(sea.SaleCashPrice);
        }
        Assert.True(_preview.CanPlace);
        Builder.FinishProcess(building => built = building);
        Assert.True(built!.HasRoad);
    }

    [Fact]
    public void Decorations_are_placed_one_after_the_other_and_need_no_construction_time()
    {
        Start("flowerBed", 0, 0, duration: 0);
        Builder.FinishProcess();
        Builder.FinishProcess();
        Builder.CancelProcess();
        Assert.Equal(["start (0,0)", "finish flowerBed", "start (0,1)", "finish flowerBed", "start (0,2)", "stop"], _events);
        Assert.Equal(BuildingState.Normal, _city.Find<DecorationBuilding>(0, 1).State);
    }

    [Fact]
    public void Only_decorations_are_followed_by_another_copy()
    {
        Start("cottage", 2, 4);
        Builder.FinishProcess();
        Assert.Equal(["start (2,4)", "finish cottage", "stop"], _events);
    }

    [Fact]
    public void Preview_stays_where_the_player_looks_if_the_island_has_no_place_at_all()
    {
        Start("scarfHouse", 2, 4);
        Assert.Equal((new GridIndex(2, 4), false), (_preview!.Area.Index, _preview.CanPlace));
    }

    [Fact]
    public void Long_press_moves_a_building_which_may_overlap_its_old_tiles()
    {
        var office = _city.Build<CommunityBuilding>("postOffice", 3, 4);
        office.OnLongPressed();
        var request = _city.TakePopup<BuildConfirmPopupRequest>();
        Builder.StartMoving(Assert.IsType<MoveBuildingBuilderRequest>(request.BuildingBuilderRequest), request.MoveCameraToTarget);
        _preview!.MoveTo(new GridIndex(4, 4));
        Builder.FlipPreviewBuilding();
        Builder.FinishProcess();
        Assert.Equal((new GridIndex(4, 4), true, BuildingState.Normal), (office.Area.Index, office.IsFlipped, office.State));
        Assert.Same(office, _city.Find<CommunityBuilding>(4, 3));
        Assert.Null(_city.Island.IsometricGrid.GetGridObject(new GridIndex(2, 4)));
    }

    [Fact]
    public void Nothing_is_built_until_the_player_hires_the_missing_crane()
    {
        _city.Place<CommercialBuilding>("hotel", 2, 2);
        _city.Place<CommercialBuilding>("hotel", 5, 2);
        Start("cottage", 2, 4);
        Builder.FinishProcess();
        Assert.Equal(["start (2,4)"], _events);
        _city.TakePopup<CraneHireBuyPopupRequest>();
        Builder.FinishProcess();
        Assert.Equal(["start (2,4)"], _events);
        var gold = _city.Get(CurrencyType.Gold);
        Assert.IsType<CraneHireBuyPopupRequest>(_city.Popups.TopPopupRequest).Accept(Currency.GoldCurrency(5));
        Assert.Equal(["start (2,4)", "finish cottage", "stop"], _events);
        Assert.Equal(gold - 5, _city.Get(CurrencyType.Gold));
    }

    private void Start(string key, int u, int v, int? duration = null)
    {
        var properties = _city[key];
        Builder.StartBuilding(
            new ShopBuildingBuilderRequest(
                properties, new ManualBuildingImageData(-1, 0), properties.BaseConstructionCost,
                duration ?? properties.ConstructionDurationSeconds, allowBuildMore: true),
            new GridIndex(u, v),
            moveCameraToTarget: true);
    }
}
