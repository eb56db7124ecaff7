using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.Tests.World;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

/// <summary>How buildings along a road look in the running game, and how they react to clicks.</summary>
public sealed class BuildingViewTests : IDisposable
{
    private const int StreetRow = 40;

    private readonly GameDriver _driver = new(1600, 900);

    public BuildingViewTests()
    {
        var road = _driver.Game.Properties.BuildingPropertiesList.RoadProperties;
        for (var u = 32; u < 45; u++)
            _driver.Island.PlaceRoad(road, new GridIndex(u, StreetRow), [new RoadLayer(RoadType.Road, Direction.All)]);
        _driver.Game.CraneManager.AddCranes(20);
    }

    public void Dispose()
    {
        IsometricGridView.TilesHidden = false;
        BuildingView.ToggleLevelIcons(active: false);
        _driver.Dispose();
    }

    [Fact]
    public void Building_under_construction_has_scaffolds_and_is_opened_with_a_ribbon()
    {
        var bakery = _driver.Build("bakery", 36, 39, instant: false);
        var duration = bakery.BuildingProperties.ConstructionDurationSeconds;
        var view = ViewOf(bakery);
        var yard = view.Object.GetInChildren<ConstructionYardAnimationView>().Single();
        Assert.False(view.RendererGroup!.MainRenderer.IsEnabled);
        Assert.Equal(0, CountScaffolds(yard));

        Pass(duration * 0.1);
        Assert.InRange(CountScaffolds(yard), 1, 7);
        Assert.False(yard.Picture.MainRenderer.IsEnabled);

        Pass(duration * 0.45);
        Assert.Equal(8, CountScaffolds(yard));
        Assert.True(yard.Picture.MainRenderer.IsEnabled);

        Pass(duration * 0.32);
        Assert.InRange(CountScaffolds(yard), 1, 7);

        Pass(duration * 0.2);
        Assert.False(yard.Exists());
        Assert.True(view.RendererGroup.MainRenderer.IsEnabled);
        _driver.Frames(60);
        Tap(_driver.Application.Scenes.Find<OpeningBannerOverlay>()!.Transform.WorldPosition + new Vector3(0, 30, 0));
        Assert.Equal(BuildingState.Normal, bakery.State);

        int CountScaffolds(ConstructionYardAnimationView site) => site.Object.GetInChildren<SpriteRenderer>()
            .Count(picture => picture.Object.Name.StartsWith("scaffold", StringComparison.Ordinal) && picture.IsEnabled);
    }

    [Fact]
    public void Ribbon_hangs_where_no_other_building_hides_it()
    {
        // The higher building stands behind the lower one, whose ribbon hangs at its foot.
        var (behind, front) = (_driver.Build("townhouse", 36, 38), _driver.Build("cottage", 37, 39));
        TestTutorials.SkipBeginning(_driver.Game);
        _driver.Frames(60);
        _driver.Picture("ribbons");
        var ribbon = _driver.FindAll<OpeningBannerOverlay>().Select(view => view.Banner.ToWorld(view.Banner.Rect.Centre)).MaxBy(place => place.Y);
        Assert.False(_driver.View.CurrentIslandView!.IsometricGridView.IsBehindBuilding(ViewOf(behind).RendererGroup!, ribbon));

        Tap(new Vector3(ribbon, 0));
        Assert.Equal((BuildingState.Normal, BuildingState.WaitingForConstructionFinish), (behind.State, front.State));
    }

    [Fact]
    public void Building_behind_the_scaffolds_has_the_chosen_colour()
    {
        var cottage = _driver.Build("cottage", 36, 39, instant: false);
        cottage.SetAccessoryIndex(1);
        Assert.Equal("cottage-b", ViewOf(cottage).Object.GetInChildren<ConstructionYardAnimationView>().Single().Picture.Picture);
    }

    [Fact]
    public void View_follows_a_building_that_is_moved_and_flipped()
    {
        var cottage = _driver.Open("cottage", 36, 39);
        var view = ViewOf(cottage);
        Assert.Equal(1, view.RendererGroup!.Transform.Scale.X);
        _driver.Island.MoveBuilding(cottage, new GridIndex(40, 39), flipped: true);
        var place = new Vector3(IsometricGridView.GridPointToLocalPosition(new GridPoint(40, 39)), 0);
        Assert.Equal((place, -1), (view.Transform.Position, view.RendererGroup.Transform.Scale.X));
    }

    [Fact]
    public void Dust_of_a_building_site_returns_when_hidden_buildings_are_shown_again()
    {
        var dust = ViewOf(_driver.Build("villa", 36, 39, instant: false)).Object.GetInChildren<ParticleSystem>().Single(system => system.IsPlaying);
        IsometricGridView.TilesHidden = true;
        _driver.Frames(2);
        Assert.False(dust.IsPlaying);
        IsometricGridView.TilesHidden = false;
        _driver.Frames(2);
        Assert.True(dust.IsPlaying);
    }

    [Fact]
    public void Only_footprints_are_visible_while_buildings_are_hidden()
    {
        var view = ViewOf(_driver.Open("lighthouse", 41, 39));
        IsometricGridView.TilesHidden = true;
        Assert.False(view.RendererGroup!.MainRenderer.IsEnabled);
        Assert.False(view.Collider.IsEnabled);
        Assert.Equal(2, view.Object.GetInChildren<BuildingUnderlay>().Count(footprint => footprint.Object.IsActiveInScene));

        IsometricGridView.TilesHidden = false;
        Assert.True(view.RendererGroup.MainRenderer.IsEnabled);
        Assert.True(view.Collider.IsEnabled);
        Assert.DoesNotContain(view.Object.GetInChildren<BuildingUnderlay>(), footprint => footprint.Object.IsActiveInScene);
    }

    [Fact]
    public void Signs_with_levels_stand_at_upgraded_buildings_and_from_level_ten_at_all_that_can_be_upgraded()
    {
        var (level, balance) = (_driver.Game.XPLevel, _driver.Game.Balance);
        var buildings = Enumerable.Range(33, 7).Select(u => _driver.Open("cottage", u, 39)).ToList();
        while (buildings[0].CanUpgrade)
        {
            balance.EarnCurrencies(buildings[0].InstantUpgradePrice, CurrenciesEarnedReason.UnitTest);
            buildings[0].StartUpgrade(buildings[0].InstantUpgradePrice, instant: true);
        }
        Assert.Equal([buildings[0]], buildings.Where(HasSign));

        balance.EarnCurrencies(Currency.XPCurrency(level.GetXpRequiredForLevel(10)), CurrenciesEarnedReason.Unknown);
        for (var next = 2; next <= 10; next++)
            level.EarnLevelUpReward(next, () => { });
        balance.SpendCurrencies(balance.GetCurrency(CurrencyType.Cash), CurrenciesSpentReason.Unknown);
        Assert.Equal(buildings, buildings.Where(HasSign));
        _driver.CloseInterruptions();
        (_driver.Camera.CameraPosition, _driver.Camera.Zoom) = (_driver.Camera.CameraPosition - new Vector2(150, 0), 200);
        _driver.Picture("signs");

        buildings[3].StartDemolishing(instant: false);
        Assert.Equal(buildings.Except([buildings[3]]), buildings.Where(HasSign));

        bool HasSign(Building building) => ViewOf(building).Object.GetInChildren<UpgradeSign>().Any(sign => sign.Object.IsActive);
    }

    [Fact]
    public void All_levels_can_be_shown_and_a_click_still_collects_profit()
    {
        var cafe = (CommercialBuilding)_driver.Open("cornerCafe", 38, 41);
        _driver.Open("cottage", 36, 41);
        for (var minute = 0; minute < 10 && cafe.ProfitCollectBehaviour == null; minute++)
            Pass(60);
        BuildingView.ToggleLevelIcons(active: true);
        _driver.Frames(40);
        _driver.Picture("levels");
        Assert.Equal(2, _driver.FindAll<BuildingLevelBalloon>().Count(static balloon => balloon.IsVisible));

        _driver.Click(_driver.PointOn(cafe));
        Assert.Null(cafe.ProfitCollectBehaviour);
        _driver.CloseInterruptions();
        var balloon = ViewOf(cafe).Object.GetInChildren<OverlayLink>().Single().OverlayParent.Object.GetInChildren<BuildingLevelBalloon>().Single();
        _driver.Click(On(balloon));
        Assert.Equal(cafe, Assert.IsType<UpgradeBuildingPopupRequest>(_driver.Game.PopupManager.TopPopupRequest).Building);
        _driver.Frames(60);
        _driver.Picture("levels-popup");
    }

    [Fact]
    public void Building_is_animated_without_a_road_and_while_it_is_moved()
    {
        var bakery = _driver.Open("bakery", 36, 43);
        Assert.False(bakery.HasRoad);
        Assert.True(IsAnimated(ViewOf(bakery)));
        _driver.Game.PopupManager.RequestSinglePopup(new BuildConfirmPopupRequest(
            _driver.Island.BuildingBuilder, new MoveBuildingBuilderRequest(bakery), moveCameraToTarget: true));
        _driver.Frames(60);
        _driver.Picture("lifted");
        Assert.True(IsAnimated(_driver.Find<BuildingPreviewView>()));

        static bool IsAnimated(Component view) => view.Object.GetInChildren<BuildingSpriteChild>().Any(part => part.IsLive);
    }

    [Theory]
    [InlineData("bakery", true)]
    [InlineData("flowerBed", false)]
    public void Building_that_needs_a_road_says_so_while_it_is_placed_where_none_touches_it(string key, bool needsRoad)
    {
        _driver.StartPlacing(key, Currency.CashCurrency(0));
        var preview = _driver.Find<BuildingPreviewView>().Preview;
        preview.MoveTo(new GridIndex(36, StreetRow + 3));
        _driver.Frames(30);
        _driver.Picture($"placing-{key}");
        Assert.Equal(needsRoad, IsSignShown());
        preview.MoveTo(new GridIndex(36, StreetRow - 1));
        _driver.Frames(30);
        Assert.False(IsSignShown());

        // Before the first road, players don't know yet what the sign means.
        _driver.Island.Roads.ToList().ForEach(road => road.Destroy());
        preview.MoveTo(new GridIndex(36, StreetRow + 3));
        _driver.Frames(30);
        Assert.False(IsSignShown());

        bool IsSignShown() => _driver.FindAll<GridTileIcon>().Any(static icon => icon.Object.Name == nameof(GridTileIconType.MissingRoadBalloon));
    }

    [Fact]
    public void Trees_in_the_reach_of_two_landmarks_glow_for_a_moment_without_a_flicker()
    {
        var tree = _driver.FindAll<SceneryView>().MinBy(view => Vector2.Distance(_driver.ScreenAt(view.GridObject.Area.Center), _driver.Centre))!;
        var glow = MaterialAssetCollection.GetAsset(MaterialType.Sprite_AddColor).Material;
        Pulse();
        _driver.Frames(150);
        _driver.Picture("glow");
        var fading = FindStrength();
        Pulse();
        _driver.Frames();
        Assert.InRange(FindStrength(), fading, 1);
        _driver.Frames(200);
        Assert.Equal(0, FindStrength());

        void Pulse() => LandmarkBuildingView.PulseBoostedBuildingsInArea(
            _driver.View.CurrentIslandView!.IsometricGridView, tree.GridObject.Area, pulseDuration: 2);

        float FindStrength() => tree.Object.GetInChildren<SpriteRenderer>()
            .Where(picture => picture.IsEnabled && picture.Material == glow).Sum(static picture => picture.Colour.A);
    }

    [Fact]
    public void Level_is_hidden_while_the_HUD_covers_it()
    {
        _driver.Open("cottage", 36, 41);
        _driver.CloseInterruptions();
        BuildingView.ToggleLevelIcons(active: true);
        _driver.Frames(40);
        var balloon = _driver.Find<BuildingLevelBalloon>().Object;
        Assert.Equal(1, balloon.Get<CanvasGroup>()!.Alpha);

        var place = balloon.Rect.GetWorldRect().Centre;
        var (camera, toggle) = (_driver.Camera, _driver.WorldAt(_driver.PointOn(_driver.Find<HUDUpgradeToggle>())));
        var position = camera.CameraToOperate.Transform.Position;
        camera.StartAnimation(
            new CameraAnimationBuilder(0.1f).SetPosition(null, new Vector2(position.X, position.Y) + place - toggle), stopQueuedAnimations: true);
        _driver.Frames(40);
        Assert.Equal(0, balloon.Get<CanvasGroup>()!.Alpha);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Drag_across_coins_tickets_and_ribbons_is_a_click_on_each_of_them(bool beginsOnTickets)
    {
        var (cafe, building) = ((CommercialBuilding)_driver.Open("cornerCafe", 36, 39), _driver.Build("cottage", 40, 39));
        var bank = OpenBankWithTickets();
        Assert.NotNull(cafe.ProfitCollectBehaviour);
        var tickets = Assert.IsType<MultiTapProfitCollectBehaviour>(bank.ProfitCollectBehaviour);
        _driver.Picture("stroke");
        Vector2[] path =
        [
            On(_driver.Find<ProfitBalloon>().Button), On(_driver.Find<MultiTapProfitBalloon>().Button), On(_driver.Find<OpeningBannerOverlay>().Button),
        ];
        if (beginsOnTickets)
            (path[0], path[1]) = (path[1], path[0]);

        // A quick drag: holding the button on tickets collects more of them.
        _driver.Down(path[0]);
        _driver.Frames();
        foreach (var place in path)
        {
            _driver.Move(place + Vector2.One);
            _driver.Frames();
        }
        _driver.Up(path[^1]);
        _driver.Frames(30);
        _driver.Picture("stroke-done");
        Assert.Null(cafe.ProfitCollectBehaviour);
        Assert.Equal(BuildingState.Normal, building.State);
        Assert.Equal(0.9, (double)tickets.RemainingProfit.First().Value / tickets.Profit.First().Value, tolerance: 0.02);
    }

    [Fact]
    public void Tickets_are_collected_as_long_as_the_button_is_held_even_if_the_pointer_trembles()
    {
        var bank = OpenBankWithTickets();
        var place = On(_driver.Find<MultiTapProfitBalloon>().Button);
        _driver.Down(place);
        _driver.Frames(20);
        _driver.Move(place + new Vector2(12, 0));
        _driver.Frames(200);
        _driver.Up(place);
        _driver.Frames(30);
        Assert.Null(bank.ProfitCollectBehaviour);
    }

    /// <param name="onBalloon">Whether the player presses the balloon with the tickets, or the bank itself.</param>
    /// <param name="frames">How long the player holds the button.</param>
    /// <param name="drag">How far the player then moves the pointer, in pixels.</param>
    [Theory]
    [InlineData(true, 200, 0)]
    [InlineData(false, 200, 100)]
    public void Progress_bar_of_the_bank_needs_only_one_click_after_the_tickets_were_collected(bool onBalloon, int frames, int drag)
    {
        var bank = OpenBankWithTickets();
        var place = onBalloon ? On(_driver.Find<MultiTapProfitBalloon>().Button) : _driver.PointOn(bank);
        _driver.Down(place);
        _driver.Frames(frames);
        _driver.Move(place + new Vector2(drag, 0));
        _driver.Frames();
        _driver.Up(place + new Vector2(drag, 0));
        _driver.Frames(30);
        Assert.Null(bank.ProfitCollectBehaviour);

        bank.StartUpgrade(bank.TimedUpgradePrice, instant: false);
        _driver.CloseInterruptions();
        var progress = ViewOf(bank).Object.Get<GridTileIconManager>()!.FindIcon<ProgressOverlay>()!;
        _driver.Click(On(progress.Object.GetInChildren<Button>().First()));
        Assert.IsType<SpeedupPopupRequest>(_driver.Game.PopupManager.TopPopupRequest);
    }

    [Fact]
    public void Drag_that_begins_on_the_balloons_of_a_ribbon_cuts_it()
    {
        var building = _driver.Build("cottage", 40, 39);
        _driver.CloseInterruptions();
        var balloons = _driver.Find<OpeningBannerOverlay>().Button.Object.Children[0].Rect.GetWorldRect();
        var tip = _driver.Camera.CameraToOperate.WorldToScreen(new Vector3(balloons.Centre.X, balloons.Top - 2, 0));
        _driver.Drag(tip, tip + new Vector2(0, 200));
        Assert.Equal(BuildingState.Normal, building.State);
    }

    [Fact]
    public void Building_that_is_being_placed_is_not_covered_by_the_HUD_at_the_edge_of_the_island()
    {
        const int MiddleWidth = 6;
        var grid = _driver.Island.IsometricGrid;
        var boat = _driver.Game.Properties.BuildingPropertiesList.GetBuildingProperties("houseboat")!;
        var edge = new GridArea(new GridIndex(grid.Size.U - 1, grid.Size.V - 1), grid.Size).Indices
            .Where(index => Math.Abs(index.U - index.V) < MiddleWidth
                && grid.CanPlaceGridObject(new GridArea(index, boat.Size), boat.SurfaceType, ignoreBuildable: false, null))
            .MaxBy(index => index.U + index.V);
        var building = _driver.Open("houseboat", edge.U, edge.V);
        LookFromAfar();
        _driver.Game.PopupManager.RequestSinglePopup(new BuildConfirmPopupRequest(
            _driver.Island.BuildingBuilder, new MoveBuildingBuilderRequest(building), moveCameraToTarget: true));
        _driver.Frames(90);
        _driver.Picture("edge");
        Assert.NotNull(FindFront()?.GetInParents<BuildingPreviewView>());

        void LookFromAfar()
        {
            _driver.Camera.Zoom = IslandCameraOperatorView.MinZoom;
            _driver.Frames(60);
        }

        SceneObject? FindFront()
        {
            List<Hit> hits = [];
            _driver.Application.Events.FindHits(_driver.ScreenAt(building.Area.Center), hits);
            return hits.FirstOrDefault().Object;
        }
    }

    [Fact]
    public void Instant_upgrade_closes_the_popup_and_restarts_the_profit_timer()
    {
        var cafe = (CommercialBuilding)_driver.Open("cornerCafe", 38, 41);
        _driver.Open("cottage", 36, 41);
        for (var second = 0; second < 300 && cafe.ProfitTimingProcess is not { TimeLeft: < 30 }; second++)
            Pass(1);
        _driver.Game.Balance.EarnCurrencies(Currency.GoldCurrency(1000), CurrenciesEarnedReason.Unknown);
        _driver.Frames(60);
        _driver.Click(_driver.PointOn(cafe));
        _driver.Picture("grow");
        _driver.Click(_driver.Find<BuildingPopup>().PurchaseButtonsContent.InstantButton);
        _driver.Picture("grown");
        Assert.False(_driver.Game.PopupManager.IsShowingPopup);
        Assert.Equal(1, cafe.CurrentLevel);
        Assert.InRange(cafe.ProfitTimingProcess!.TimeLeft, 50, 60);
    }

    /// <summary>Only takes pictures, to be checked by eye. HARBORSIDE_PICTURES names their folder.</summary>
    [Fact]
    public void Pictures_show_buildings_in_every_state()
    {
        _driver.Build("bakery", 33, 39, instant: false);
        _driver.Build("school", 37, 39, instant: false).OverrideConstructionDuration(150);
        _driver.Pass(75);
        _driver.Build("villa", 34, 42);
        var townhouse = _driver.Open("townhouse", 35, 41);
        _driver.Game.Balance.EarnCurrencies(townhouse.TimedUpgradePrice, CurrenciesEarnedReason.UnitTest);
        townhouse.StartUpgrade(townhouse.TimedUpgradePrice, instant: false);
        _driver.Open("fireStation", 37, 42).StartDemolishing(instant: false);
        _driver.Open("cornerCafe", 38, 41);
        _driver.Open("sistersHouse", 40, 42);
        _driver.Open("lighthouse", 41, 39);
        _driver.Open("cottage", 39, 36);
        _driver.Frames(200);
        _driver.Picture("states");
        BuildingView.ToggleLevelIcons(active: true);
        IsometricGridView.TilesHidden = true;
        _driver.Frames(40);
        _driver.Picture("hidden");
    }

    private CommercialBuilding OpenBankWithTickets()
    {
        var bank = (CommercialBuilding)_driver.Open("piggyBank", 38, 39);
        foreach (var u in Enumerable.Range(33, 4))
            _driver.Open("cottage", u, 41);
        _driver.Game.Balance.EarnCurrencies(Currency.CashCurrency(1_000_000), CurrenciesEarnedReason.Unknown);
        var conversion = _driver.Game.Properties.CurrencyConversionsProperties.AllCurrencyConversionProperties.First()!;
        bank.StartCurrencyConversion(conversion);
        for (var minute = 0; minute < 60 && bank.ProfitCollectBehaviour == null; minute++)
            Pass(Math.Max(60, conversion.Duration / 50.0));
        _driver.Camera.Zoom = IslandCameraOperatorView.MinZoom;
        _driver.CloseInterruptions();
        return bank;
    }

    private Vector2 On(Component icon) =>
        _driver.Camera.CameraToOperate.WorldToScreen(new Vector3(icon.Object.Rect.ToWorld(icon.Object.Rect.Rect.Centre), 0));

    private BuildingView ViewOf(IBuilding building) =>
        (BuildingView)_driver.View.CurrentIslandView!.IsometricGridView.GetGridObjectView(building)!;

    private void Pass(double seconds)
    {
        _driver.Pass(seconds);
        _driver.Frames(3);
    }

    private void Tap(Vector3 place)
    {
        var point = _driver.Camera.CameraToOperate.WorldToScreen(place);
        _driver.Down(point);
        _driver.Frames();
        _driver.Up(point);
        _driver.Frames(2);
    }
}
