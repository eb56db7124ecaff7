using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Shop;
using Harborside.Game.UI;
using Harborside.Game.World;
using static Harborside.Game.Quests.QuestType;

namespace Harborside.Game.Quests;

/// <summary>
/// Defines each type of quest: the statistic that it counts, its text, and where the "Show me" button of a weekly challenge leads.
/// </summary>
public sealed partial class QuestFactory
{
    private QuestKind? GetKind(QuestType type) => type switch
    {
        BuildGrassBuildings => BuildOn(SurfaceType.Grass, game.GameStats.TotalNumberOfBuildingsBuiltOnGrass),
        BuildBeachBuildings => BuildOn(SurfaceType.Beach, game.GameStats.TotalNumberOfBuildingsBuiltOnBeach),
        BuildWaterBuildings => BuildOn(SurfaceType.Water, game.GameStats.TotalNumberOfBuildingsBuiltOnWater),
        BuildSandBuildings => BuildOn(SurfaceType.Sand, game.GameStats.TotalNumberOfBuildingsBuiltOnSand),
        BuildRockBuildings => BuildOn(SurfaceType.Rock, game.GameStats.TotalNumberOfBuildingsBuiltOnRock),
        BuildMudBuildings => BuildOn(SurfaceType.Mud, game.GameStats.TotalNumberOfBuildingsBuiltOnMud),
        BuildSnowBuildings => BuildOn(SurfaceType.Snow, game.GameStats.TotalNumberOfBuildingsBuiltOnSnow),
        BuildCommercialBuildings =>
            new("quest_build_commercial", Count(game.GameStats.TotalNumberOfCommercialBuildingsBuilt), ShowShop(BuildingType.Commercial)),
        BuildResidentialBuildings =>
            new("quest_build_residential", Count(game.GameStats.TotalNumberOfResidentialBuildingsBuilt), ShowShop(BuildingType.Residential)),
        BuildCommunityBuildings =>
            new("quest_build_community", Count(game.GameStats.TotalNumberOfCommunityBuildingsBuilt), ShowShop(BuildingType.Community)),
        BuildDecorationBuildings =>
            new("reward_build_decorations", Count(game.GameStats.TotalNumberOfDecorationBuildingsBuilt), ShowShop(BuildingType.Decoration)),
        BuildRoads => new("quest_build_roads", Count(game.GameStats.NumberOfRoadsBuilt), new BuildRoadsOnIslandQuestActions(game)),
        BuildingConstruct => new("build_x_buildings", Count(game.GameStats.TotalNumberOfBuildingsBuilt), ShowShop(BuildingType.Commercial)),
        GoldBuildingsBuild => new(
            "quest_buildings_rare",
            Count(game.GameStats.TotalNumberOfRareBuildingsBuilt),
            ShowShop(building => building.BuildingRarity is BuildingRarity.Rare && !building.BuildingType.IsDecoration())),
        BuildingUpgrade => new("reward_upgrades", Count(game.GameStats.NumberOfUpgrades), ShowUpgradable()),
        LevelTenUpgrades => new("reward_upgrades_level10", Count(game.GameStats.NumberOfLevel10Upgrades), ShowUpgradable()),
        BuyExpansions => new(
            "reward_buy_expansions", Count(game.GameStats.NumberOfExpansionsPurchased), new ShowExpansionOnIslandQuestAction(game)),
        Collect => new(
            "reward_profit_collected",
            Count(game.GameStats.TimesCollected),
            new ShowBuildingOnIslandQuestActions<CommercialBuilding>(game, building => building.ProfitCollectBehaviour != null)),
        PlayDaysStreak => new("reward_play_days_streak", Count(game.GameStats.DaysPlayedStreak)),
        PlaySessions => new("reward_play_times", Count(game.GameStats.NumberOfTimesPlayed)),
        PlayFiveMinuteSessions => new("reward_play_times_5_minutes", Count(game.GameState.TotalFiveMinuteSessions)),
        PlayMinutes => new("reward_minutes_played", Count(game.GameState.TotalMinutesPlayed)),
        Speedup => new(
            "reward_speedup",
            Count(game.GameStats.SpeedupsExecuted),
            new ShowBuildingOnIslandQuestActions<Building>(game, building => building.State is BuildingState.Constructing || building.IsUpgrading)),
        SpendGold => new("reward_spend_gold", CountSpent(CurrencyType.Gold), ShowShop(BuildingType.Commercial)),
        SpendSilverKeys => UseKeys("quest_spend_silverkeys", CurrencyType.SilverKey),
        SpendGoldKeys => UseKeys("quest_spend_goldkeys", CurrencyType.GoldKey),
        SpendDiamondKeys => UseKeys("quest_spend_diamondkeys", CurrencyType.DiamondKey),
        AllDailyQuests => new(
            "complete_all_daily_quests",
            Count(game.GameStats.DailyQuestsCompletedToday),
            new ShowPopupQuestActions(game, () => new DailyQuestsPopupRequest())),
        Employees => new("attract_employees", Count(game.GameState.GlobalEmployees), ShowShop(BuildingType.Commercial)),
        Population => new("attract_citizens", Count(game.GameState.GlobalPopulation), ShowShop(BuildingType.Residential)),
        LevelUp => new("level_up_x_times", Count(game.XPLevel.LevelTracker), new ShowEarnXpPopupQuestActions(game)) { KeyFromNow = "rise_x_levels" },
        UnlockIsland => new(
            "unlock_x_islands", Count(game.GameStats.NumberOfIslandsUnlocked), new ShowIslandOnWorldMapQuestActions(game)),
        OpenWoodenChest => new("collect_x_free_chests", Count(game.GameStats.NumberOfWoodenChestsOpened), ShowChests()),
        OpenSilverChest => new("collect_x_silver_chests", Count(game.GameStats.NumberOfSilverChestsOpened), ShowChests()),
        OpenGoldChest => new("collect_x_gold_chests", Count(game.GameStats.NumberOfGoldChestsOpened), ShowChests()),
        OpenDiamondChest => new("collect_x_diamond_chests", Count(game.GameStats.NumberOfDiamondChestsOpened), ShowChests()),
        PurchaseKeyDeal => new(
            "purchase_x_keydeals",
            Count(game.GameStats.NumberOfKeyDealsWithoutLandmarksPurchased),
            new ShowPopupQuestActions(game, () => new KeyDealsPopupRequest())),
        TapPedestrianBalloons => Tap("tap_x_pedestrian_balloons", WalkerType.Pedestrian),
        TapCarBalloons => Tap("tap_x_car_balloons", WalkerType.Car),
        TapBoatBalloons => Tap("tap_x_boat_balloons", WalkerType.Boat),
        TapCitizenBalloons => new(
            "tap_x_citizen_balloons",
            Count(game.GameStats.WalkerBalloonsTappedCount),
            new ShowWalkerOnIslandQuestActions(game, WalkerType.Pedestrian, WalkerType.Car, WalkerType.Boat)),
        _ => null,
    };

    private static Statistic Count(TrackedPropertyReadOnly<int> property) => new(
        property.Value, (node, start) => new TrackedIntPropertyProgressor(node, property, start, property.Value));

    private static Statistic Count(TrackedPropertyReadOnly<long> property) => new(
        property.Value, (node, start) => new TrackedLongPropertyProgressor(node, property, start, property.Value));

    private Statistic CountSpent(CurrencyType type)
    {
        var (property, spent) = (game.GameStats.TotalCurrenciesSpent, game.GameStats.TotalCurrenciesSpent.Value.GetValue(type));
        return new(spent, (node, start) => new TrackedCurrenciesPropertyProgressor(node, property, type, start, spent));
    }

    private QuestKind BuildOn(SurfaceType surface, TrackedPropertyReadOnly<int> buildings) => new(
        "quest_build_buildings_on",
        Count(buildings),
        ShowShop(building => building.SurfaceType == surface && !building.BuildingType.IsDecoration()),
        Localization.Key($"surfacetype_{surface.ToString().ToLowerInvariant()}"));

    private QuestKind Tap(string key, WalkerType walkers) => new(
        key, Count(game.GameStats.GetWalkerBalloonTapCountProperty(walkers)), new ShowWalkerOnIslandQuestActions(game, walkers));

    private QuestKind UseKeys(string key, CurrencyType keys) => new(key, CountSpent(keys), ShowChests());

    private ShowShopPopupQuestActions ShowShop(BuildingType type) => ShowShop(building => building.BuildingType == type);

    private ShowShopPopupQuestActions ShowShop(Func<BuildingProperties, bool> predicate) => new(game, predicate);

    private ShowBuildingOnIslandQuestActions<Building> ShowUpgradable() => new(game, building => building.CanUpgrade);

    private ShowPopupQuestActions ShowChests() => new(game, () => new ShopPopupRequest(ShopMenuTabs.Chests));

    /// <summary>The definition of a type of quest.</summary>
    /// <param name="Key">Key of the text.</param>
    /// <param name="ShowMe">Shows the player where to make progress; null if they can only wait.</param>
    /// <param name="Surface">Name of the surface, if the text mentions one.</param>
    private sealed record QuestKind(string Key, Statistic Statistic, QuestActions? ShowMe = null, ILocalizedString? Surface = null)
    {
        /// <summary>Key of the text for quests that only count progress from now on, if it differs.</summary>
        public string KeyFromNow { get; init; } = Key;
    }

    /// <param name="Follow">Creates the progress from its save node and its start value.</param>
    private sealed record Statistic(long Value, Func<StorageDictionary, long, QuestProgressor> Follow);
}
