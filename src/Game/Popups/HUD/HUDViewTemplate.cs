using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Popups;

/// <summary>
/// The tree of the HUD. Wealth is top left, the city top right, travel and building bottom left, side jobs bottom right. Every part is a
/// region, so that it can hide on its own.
/// </summary>
public static class HUDViewTemplate
{
    // Pictures stand out at the beginning of a counter.
    private const float Edge = 24, Pictures = 36;

    private static readonly Vector2 Up = new(0, 130), Down = new(0, -240), Right = new(130, 0);

    public static HUDView Create(SceneObject screen)
    {
        var level = LevelBarView.Create(celebratesLevels: true);
        CurrencyBarView[] currencies =
            [CurrencyBarView.Create(CurrencyType.Cash, "cash", 224), CurrencyBarView.Create(CurrencyType.Gold, "gold", 168)];
        var (cranes, craneOffer) = (CraneBarView.Create(160), HUDCraneOffer.Create());
        cranes.With(craneOffer, 0.5f, 1, down: 36);
        var happiness = HUDProgressBar.Create("happiness", Tone.Gold, "city_happiness", WarningState.NotEnoughHappiness);
        var people = HUDProgressBar.Create(
            "people", Tone.Blue, "city_people", WarningState.NotEnoughCitizens, WarningState.RoomForHousing);
        var jobs = HUDProgressBar.Create("jobs", Tone.Green, "city_jobs", WarningState.RoomForJobs);
        var (shop, roads, map, warehouse) =
            (HUDShopButton.Create(), HUDRoadsButton.Create(), HUDMapButton.Create(), HUDWarehouseButton.Create());
        var settings = Round("settings", size: 66);

        var root = new SceneObject("HUD", new UIRect(), screen);
        root.Add(new SafeAreaRect { WidestAspect = SafeAreaRect.WidestHUD });
        root.Add(new CurrencyAnimatorTargetFinder
        {
            CurrencyTargets = new Dictionary<CurrencyType, CurrencyAnimationTarget>
            {
                [CurrencyType.XP] = level.CurrencyAnimationTarget,
                [CurrencyType.LevelUp] = level.CurrencyAnimationTarget,
                [CurrencyType.LevelPercentage] = level.CurrencyAnimationTarget,
                [CurrencyType.Cash] = currencies[0].CurrencyAnimationTarget,
                [CurrencyType.Gold] = currencies[1].CurrencyAnimationTarget,
                [CurrencyType.Crane] = cranes.CurrencyAnimationTarget,
            },
            CurrencyFallbackTarget = shop.CurrencyAnimationTarget,
            BuildingTargets = new Dictionary<BuildingSource, CurrencyAnimationTarget>
            {
                [BuildingSource.Shop] = shop.CurrencyAnimationTarget,
                [BuildingSource.Warehouse] = warehouse.CurrencyAnimationTarget,
                [BuildingSource.Road] = roads.CurrencyAnimationTarget,
            },
        });
        return root.Add(new HUDView
        {
            CanvasGroup = root.Add(new CanvasGroup()),
            LevelView = level,
            CurrencyBars = currencies,
            CraneCurrencyBar = cranes,
            CraneOffer = craneOffer,
            CityProgressBars = root.Add(new HUDGameStateCityProgressBars
            {
                HappinessProgressBar = happiness,
                PopulationProgressBar = people,
                JobsProgressBar = jobs,
            }),
            ShopButton = shop,
            MapButton = map,
            RoadsButton = roads,
            WarehouseButton = warehouse,
            SettingsButton = settings,
        })
            .Lay(
                Column(
                    0,
                    Row(
                        Tight,
                        Row(
                            Pictures,
                            Region(HUDRegionType.Level, level, Up),
                            Region(HUDRegionType.CurrencyBars, Row(Pictures, [.. currencies, cranes]), Up)),
                        Spring(),
                        Region(HUDRegionType.PopulationBars, Row(Near, happiness, people, jobs), Up)),
                    Spring()),
                new Insets(Edge, 0, Edge, Edge))
            .Over(Region(HUDRegionType.SettingsButtonFoldout, CreateFoldout(settings), Right), 1, 0, -17, 122)
            .Over(
                Row(
                    Near,
                    Region(HUDRegionType.ShopButton, Captioned(shop.Button, "hud_shop"), Down),
                    Region(HUDRegionType.RoadsButton, Captioned(roads.Button, "hud_roads"), Down),
                    Region(HUDRegionType.MapButton, Captioned(map.Button, "hud_map"), Down)),
                0, 1, Edge, -18)
            .Over(Region(HUDRegionType.WarehouseButton, Captioned(warehouse.Button, "hud_warehouse"), Down), 1, 1, -Edge, -18);
    }

    private static Inset CreateFoldout(QVBButton settings)
    {
        HUDMagnifyingGlassToggle glass = new() { Button = Round("glass", size: 66) };
        HUDUpgradeToggle levels = new() { Button = Round("up", size: 66) };
        glass.Button.Object.Add(glass);
        levels.Button.Object.Add(levels);

        // They are switched on and off by the rail, and have no motion of their own.
        HUDRegion[] regions =
        [
            glass.Button.Object.Add(new HUDRegion { HudRegionType = HUDRegionType.MagnifyingGlassButton }),
            levels.Button.Object.Add(new HUDRegion { HudRegionType = HUDRegionType.UpgradesButton }),
        ];
        var arrow = Tool("arrow", size: 44);
        var rail = Rail(settings, glass.Button, levels.Button, arrow);
        rail.Object.Add(new UIFoldout { Regions = regions, ArrowButton = arrow });
        return rail;
    }

    private static T Region<T>(HUDRegionType type, T view, Vector2 away)
        where T : Component =>
        HUDRegion.Create(type, view, away);
}
