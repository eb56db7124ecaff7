namespace Harborside.Game.Core;

/// <summary>Saves and analytics contain these values, so they must not change.</summary>
public enum TutorialType
{
    None = 0,
    Start = 1,
    BuildResidential = 2,
    BuildRoad = 3,
    BuildCommercial = 4,
    FinishConstruction = 5,
    UpgradeBuilding = 6,
    BuildCommunity = 7,
    OneWayRoads = 8,
    PortalBuilding = 9,
    Warehouse = 10,
    BigWarehouse = 11,
    CurrencyConversion = 12,
    FreeTreasureChest = 13,
    PaidTreasureChest = 14,
    Expansion = 15,
    FortuneSpinner = 16,
    UncollectedQuests = 17,
    PresentsEventConversion = 18,
    PresentsEventPopup = 19,
    WeeklyChallengesPopup = 20,
    EventIslandClassicProfit = 21,
    BuildingVariations = 22,
    CityStatsBars = 23,
    DragRoads = 24,
    Cranes = 25,
    CraneGift = 26,
    ShopSurfaceFilter = 27,
}
