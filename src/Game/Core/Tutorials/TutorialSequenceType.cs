namespace Harborside.Game.Core;

/// <summary>Groups of tutorials that follow one another.</summary>
public enum TutorialSequenceType
{
    None = 0,
    InitialSequence = 1,
    UpgradeBuilding = 2,
    WarehouseSequence = 3,
    CurrencyConversionSequence = 4,
    ExpansionSequence = 5,
    BigWarehouseSequence = 6,
    FortuneSpinnerSequence = 7,
    WoodenTreasureChestSequence = 8,
    PaidTreasureChestSequence = 9,
    UncollectedQuestsSequence = 10,
    OneWayRoads = 11,
    DragRoads = 12,
    PortalBuilding = 13,
    BuildingVariations = 14,
    ShopSurfaceFilter = 15,
    PresentsConversionSequence = 16,
    PresentsPopupSequence = 17,
    WeeklyChallengesSequence = 18,
    EventIslandClassicProfit = 19,
}
