using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.UI;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

/// <summary>Icons above tiles: their pictures, which of them is shown, and how they react to clicks.</summary>
public sealed class GridTileIconTests : IDisposable
{
    private readonly UITestWindow _stage = new(1280, 720);
    private readonly SceneObject _island;
    private readonly OverlayManager _overlays;
    private readonly InputDisableRequestHandler _inputDisableRequestHandler;

    public GridTileIconTests()
    {
        _island = _stage.Application.Scenes.Persistent.Add(new SceneObject("Island") { IsRenderRoot = true });
        var camera = new SceneObject("Camera", _island).Add(new Camera { HalfHeight = 280, Background = Colour.Hex(0x9BD045) });
        camera.Transform.Position = new Vector3(0, 0, -100);
        camera.Object.Add(new Raycaster(camera));
        _inputDisableRequestHandler = _island.Add(new InputDisableRequestHandler());
        _overlays = new OverlayManager(
            _island, InputHandlerFlags.IslandOverlayInteraction, InputHandlerFlags.IslandOverlayVisibility, _inputDisableRequestHandler);
    }

    public void Dispose()
    {
        IsometricGridView.TilesHidden = false;
        _stage.Dispose();
    }

    [Fact]
    public void All_icon_types_can_be_created_and_drawn()
    {
        var types = Enum.GetValues<GridTileIconType>()
            .Except([GridTileIconType.WalkerBalloon, GridTileIconType.CatchingCrooksBalloon, GridTileIconType.WaterBucket]).ToList();
        foreach (var (index, type) in types.Index())
        {
            var building = AddBuilding(new Vector2(-420 + (index % 8 * 120), index < 8 ? 0 : -220));
            var icon = building.SetIcon<GridTileIcon>(type, withPriority: true);
            switch (icon)
            {
                case BuildingLevelBalloon level:
                    level.Initialize(() => { }, 7);
                    break;
                case ProgressOverlay progress:
                    progress.Initialize(new TimingProcess(new Timing(new StorageDictionary()), 300, DeltaTimeType.Game), ProgressBarType.Default_Green);
                    break;
                case ProfitBalloon profit:
                    profit.Initialize(
                        new FullProfitCollectBehaviour(new Currencies(Currency.CashCurrency(5)), CurrenciesEarnedReason.Unknown, maxed: true),
                        CurrencyType.Cash, null);
                    break;
                case UnlockAtLevelBalloon unlock:
                    unlock.Initialize(() => { }, 12);
                    break;
                case CollectSharedBalloon shared:
                    shared.Initialize(Currency.GoldCurrency(3), () => { });
                    break;
                case MultiTapProfitBalloon taps:
                    taps.Initialize(
                        _ => { }, () => { },
                        new MultiTapProfitCollectBehaviour(new Currencies(Currency.TicketCurrency(225)), CurrenciesEarnedReason.Unknown, 10));
                    break;
                case CurrenciesTraderBalloon trader:
                    trader.Initialize(() => { }, AntiCheatDateTime.UtcNow.AddMinutes(42), showBadge: true);
                    break;
            }
        }
        _stage.Frames(60);
        var plings = AddBuilding(new Vector2(420, -220)).Object.Add(new PlingManager(_island.GetInChildren<SpriteRenderer>().Last()));
        plings.ShowCurrencyPlings(_overlays.Object, new Currencies(Currency.CashCurrency(150), Currency.XPCurrency(150)), 1.5m);
        PlingManager.ShowPling<BuildingPropertyPling>(PlingType.BuildingProperty, _overlays.Object, new Vector2(420, 100))
            .Initialize(BuildingProperty.People, 4);
        PlingManager.ShowPling<TextPling>(PlingType.Text, _overlays.Object, new Vector2(420, 200)).Initialize(2, TextStyleType.Shadow_WhiteOnGreen);
        _stage.Frames(45);
        _stage.Picture("tile-icons");
    }

    [Theory]
    [InlineData(1, "+1")]
    [InlineData(12, "+10")]
    public void Pling_of_multiplied_experience_begins_with_the_usual_amount(long earned, string usual)
    {
        var pling = PlingManager.ShowPling<CurrencyPling>(PlingType.Currency, _overlays.Object, Vector2.Zero);
        pling.Initialize(Currency.XPCurrency(earned), 1.2m);
        Assert.Equal(usual, pling.Object.GetInChildren<QVBText>().First().Text);
    }

    [Fact]
    public void Small_balloon_grows_after_its_large_neighbours_were_collected()
    {
        GridTileIconManager[] buildings = [.. new[] { -200, 0, 200 }.Select(x => AddBuilding(new Vector2(x, 0)))];
        ProfitBalloon[] balloons =
            [.. buildings.Select(building => building.SetIcon<ProfitBalloon>(GridTileIconType.ProfitBalloon, withPriority: true))];
        Assert.Equal([true, false, true], balloons.Select(balloon => balloon.IsLarge));
        buildings[0].RemoveIcon(GridTileIconType.ProfitBalloon);
        Assert.False(balloons[1].IsLarge);
        buildings[2].Object.IsActive = false;
        _stage.Frames(10);
        Assert.False(balloons[1].IsLarge);
        _stage.Frames(60);
        Assert.True(balloons[1].IsLarge);
        buildings[2].Object.IsActive = true;
        Assert.False(balloons[2].IsLarge);
    }

    [Fact]
    public void Most_valuable_of_several_close_balloons_is_large()
    {
        ProfitBalloon[] balloons = [.. new[] { (-200, 5), (0, 50), (200, 20) }.Select(shop =>
        {
            var balloon = AddBuilding(new Vector2(shop.Item1, 0)).SetIcon<ProfitBalloon>(GridTileIconType.ProfitBalloon, withPriority: true);
            balloon.Initialize(
                new FullProfitCollectBehaviour(new Currencies(Currency.CashCurrency(shop.Item2)), CurrenciesEarnedReason.Unknown, maxed: true),
                CurrencyType.Cash, null);
            return balloon;
        })];
        Assert.Equal([false, true, false], balloons.Select(balloon => balloon.IsLarge));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(300, false)]
    public void Balloon_does_not_shrink_under_the_pointer(int distance, bool isLarge)
    {
        var camera = _overlays.Camera = _island.GetInChildren<Camera>().Single();
        var balloon = AddBuilding(Vector2.Zero).SetIcon<ProfitBalloon>(GridTileIconType.ProfitBalloon, withPriority: true);
        _stage.Frames(60);
        var place = camera.WorldToScreen(new Vector3(balloon.Button.Object.Rect.ToWorld(balloon.Button.Object.Rect.Rect.Centre), 0));
        _stage.Application.Input.Add(new InputEvent(InputKind.PointerMove) { Position = place + new Vector2(0, distance) });
        _stage.Frames(2);
        AddBuilding(new Vector2(200, 0)).SetIcon<ProfitBalloon>(GridTileIconType.ProfitBalloon, withPriority: true).Initialize(
            new FullProfitCollectBehaviour(new Currencies(Currency.CashCurrency(50)), CurrenciesEarnedReason.Unknown, maxed: true), CurrencyType.Cash, null);
        Assert.Equal(isLarge, balloon.IsLarge);
    }

    [Fact]
    public void Balloon_is_small_beside_a_more_valuable_one_even_if_that_is_small_too()
    {
        // The third balloon is far enough from the first, but beside the second, which is small but more valuable.
        ProfitBalloon[] balloons = [.. new[] { (0, 30), (250, 20), (500, 10) }.Select(building =>
        {
            var balloon = AddBuilding(new Vector2(building.Item1, 0)).SetIcon<ProfitBalloon>(GridTileIconType.ProfitBalloon, withPriority: true);
            balloon.Initialize(
                new FullProfitCollectBehaviour(new Currencies(Currency.CashCurrency(building.Item2)), CurrenciesEarnedReason.Unknown, maxed: true),
                CurrencyType.Cash, null);
            return balloon;
        })];
        Assert.Equal([true, false, false], balloons.Select(balloon => balloon.IsLarge));
        balloons[0].HideInstant();
        _stage.Frames(60);
        Assert.Equal([true, false], balloons[1..].Select(balloon => balloon.IsLarge));
    }

    [Fact]
    public void Plings_are_destroyed_after_they_were_shown_or_with_their_building()
    {
        var building = AddBuilding(Vector2.Zero).Object;
        var plings = building.Add(new PlingManager(building.Get<SpriteRenderer>()!));
        plings.ShowCurrencyPlings(_overlays.Object, new Currencies(Currency.XPCurrency(20), Currency.GoldCurrency(3)), 1);
        Assert.Equal(2, CountPlings());
        _stage.Frames(3 * 60);
        Assert.Equal(0, CountPlings());

        // If the building is destroyed, plings that were not shown yet are destroyed as well.
        plings.ShowCurrencyPlings(_overlays.Object, new Currencies(Currency.XPCurrency(20), Currency.GoldCurrency(3)), 1);
        building.Destroy();
        _stage.Frames(2 * 60);
        Assert.Equal(0, CountPlings());

        int CountPlings() => _overlays.Object.GetInChildren<Pling>().Count();
    }

    [Fact]
    public void Plings_of_one_gain_take_turns_and_others_are_shown_at_once()
    {
        var building = AddBuilding(Vector2.Zero).Object;
        var plings = building.Add(new PlingManager(building.Get<SpriteRenderer>()!));
        plings.ShowCurrencyPlings(_overlays.Object, new Currencies(Currency.CashCurrency(20), Currency.XPCurrency(1)), 1);
        _stage.Frames(15);
        Assert.Equal(1, CountVisible());
        plings.ShowPling<BuildingPropertyPling>(PlingType.BuildingProperty, _overlays.Object).Initialize(BuildingProperty.Employees, 1);
        Assert.Equal(2, CountVisible());
        _stage.Frames(20);
        Assert.Equal(3, CountVisible());

        int CountVisible() => _overlays.Object.GetInChildren<Pling>().Count(pling => pling.IsVisible);
    }

    [Fact]
    public void Balloons_stay_below_the_bars_of_the_HUD()
    {
        _overlays.Camera = _island.GetInChildren<Camera>().Single();
        var balloons = new[] { 0, 120 }
            .Select(y => AddBuilding(new Vector2(0, y)).SetIcon<ProfitBalloon>(GridTileIconType.ProfitBalloon, withPriority: true)).ToList();
        _stage.Frames(60);
        Assert.All(balloons, balloon => Assert.InRange(balloon.Object.Rect.ToWorld(balloon.Object.Rect.Rect.Max).Y, 60, _overlays.Ceiling));
    }

    [Fact]
    public void Ribbon_is_in_front_of_the_balloons_of_walkers()
    {
        var building = AddBuilding(Vector2.Zero);
        var ribbon = building.SetIcon<OpeningBannerOverlay>(GridTileIconType.OpeningBannerOverlay, withPriority: true);
        ribbon.Initialize(() => { }, () => 0);
        _stage.Frames(60);
        var place = ribbon.Banner.ToWorld(ribbon.Banner.Rect.Centre);
        // Lower on the screen, so in front of the building.
        var walker = AddBuilding(place - new Vector2(0, 100));
        walker.SetIcon<WalkerBalloonView>(GridTileIconType.WalkerBalloon, withPriority: true);
        _stage.Frames(60);

        List<Hit> hits = [];
        _stage.Application.Events.FindHits(_island.GetInChildren<Camera>().Single().WorldToScreen(new Vector3(place, 0)), hits);
        Assert.Contains(hits, hit => hit.Object?.GetInParents<WalkerBalloonView>() != null);
        Assert.Equal(ribbon, hits[0].Object?.GetInParents<OpeningBannerOverlay>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Dragging_across_balloons_and_ribbons_collects_them_without_moving_the_camera(bool beginsAtRibbon)
    {
        var camera = _overlays.Camera = _island.GetInChildren<Camera>().Single();
        var input = _island.Add(new IslandInput(camera.Object.Get<Raycaster>()!, _inputDisableRequestHandler, _island.Add(new IslandInputLayerMask())));
        _island.Add(new MultiTouchInputModule());
        _island.Add(new BoxCollider { Area = new Rect(-5000, -5000, 10_000, 10_000) });
        var (collected, moves) = (new List<int>(), 0);
        input.PinchEvent += _ => moves++;
        ButtonGridTileIcon[] icons = [AddCoin(0, new Vector2(-350, 0)), AddCoin(1, Vector2.Zero), AddRibbon(2, new Vector2(350, 0))];
        AddCoin(3, new Vector2(0, -200));
        _stage.Frames(60);

        if (beginsAtRibbon)
            Array.Reverse(icons);
        var places = Array.ConvertAll(
            icons, icon => camera.WorldToScreen(new Vector3(icon.Button.Object.Rect.ToWorld(icon.Button.Object.Rect.Rect.Centre), 0)));
        var step = new Vector2(beginsAtRibbon ? -20 : 20, 0);
        _stage.Press(places[0], lifts: false);
        _stage.Application.Input.Add(new InputEvent(InputKind.PointerMove) { Position = places[0] + step });
        _stage.Frames(2);
        foreach (var place in places[1..])
        {
            _stage.Application.Input.Add(new InputEvent(InputKind.PointerMove) { Position = place });
            _stage.Frames(2);
        }
        _stage.Application.Input.Add(new InputEvent(InputKind.PointerUp) { Position = places[2] });
        _stage.Frames(2);
        Assert.Equal(beginsAtRibbon ? [2, 1, 0] : [0, 1, 2], collected);
        Assert.Equal(0, moves);

        ProfitBalloon AddCoin(int number, Vector2 place)
        {
            var building = AddBuilding(place);
            var coin = building.SetIcon<ProfitBalloon>(GridTileIconType.ProfitBalloon, withPriority: true);
            var profit = new FullProfitCollectBehaviour(new Currencies(Currency.CashCurrency(5)), CurrenciesEarnedReason.Unknown, maxed: true);
            coin.Initialize(profit, CurrencyType.Cash, () =>
            {
                collected.Add(number);
                building.RemoveIcon(GridTileIconType.ProfitBalloon);
            });
            return coin;
        }

        OpeningBannerOverlay AddRibbon(int number, Vector2 place)
        {
            var building = AddBuilding(place);
            var ribbon = building.SetIcon<OpeningBannerOverlay>(GridTileIconType.OpeningBannerOverlay, withPriority: true);
            ribbon.Initialize(
                () =>
                {
                    collected.Add(number);
                    building.RemoveIcon(GridTileIconType.OpeningBannerOverlay);
                },
                () => 0);
            return ribbon;
        }
    }

    [Fact]
    public void Only_the_icon_with_the_highest_priority_is_shown()
    {
        var building = AddBuilding(Vector2.Zero);
        var noWorkers = building.SetIcon<ButtonGridTileIcon>(GridTileIconType.NoEmployeesBalloon, withPriority: true);
        var noRoad = building.SetIcon<ButtonGridTileIcon>(GridTileIconType.MissingRoadBalloon, withPriority: true);
        AssertShown(noRoad);

        IsometricGridView.TilesHidden = true;
        AssertShown(null);
        var level = building.SetIcon<BuildingLevelBalloon>(GridTileIconType.BuildingLevelBalloon, withPriority: true);
        Assert.True(level.IsVisible);
        IsometricGridView.TilesHidden = false;
        AssertShown(null);
        building.RemoveIcon(GridTileIconType.BuildingLevelBalloon);
        AssertShown(noRoad);
        building.RemoveIcon(GridTileIconType.MissingRoadBalloon);
        AssertShown(noWorkers);
        _stage.Frames(60);
        Assert.True(noRoad.IsDestroyed);

        var request = new InputDisableRequest(InputDisableRequestSource.Tutorial, InputHandlerFlags.IslandOverlayVisibility);
        _inputDisableRequestHandler.RequestDisableInput(request);
        AssertShown(null);
        _inputDisableRequestHandler.RequestEnableInput(request);
        AssertShown(noWorkers);

        // While a building is moved, its icons are hidden.
        building.Object.IsActive = false;
        _stage.Frames(1);
        Assert.False(noWorkers.IsVisible);
        building.Object.IsActive = true;
        AssertShown(noWorkers);

        void AssertShown(GridTileIcon? shown)
        {
            foreach (var icon in (ReadOnlySpan<GridTileIcon>)[noWorkers, noRoad])
            {
                if (icon.Exists())
                    Assert.Equal(icon == shown, icon.IsVisible);
            }
        }
    }

    private GridTileIconManager AddBuilding(Vector2 place)
    {
        var building = new SceneObject("House", _island);
        building.Transform.Position = new Vector3(place, 0);
        building.Add(new SpriteRenderer { Sprite = Resources.Pictures["cottage"] });
        return building.Add(new GridTileIconManager(_overlays));
    }
}
