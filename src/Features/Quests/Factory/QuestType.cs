namespace Harborside.Game.Quests;

/// <summary>What a quest counts.</summary>
public enum QuestType
{
    Unknown = -1,
    BuildGrassBuildings = 0,
    BuildBeachBuildings = 1,
    BuildWaterBuildings = 2,
    BuildSandBuildings = 3,
    BuildRockBuildings = 4,
    BuildMudBuildings = 5,
    BuildSnowBuildings = 6,
    BuildCommercialBuildings = 7,
    BuildResidentialBuildings = 8,
    BuildCommunityBuildings = 9,
    BuildDecorationBuildings = 10,
    BuildRoads = 11,
    BuildingConstruct = 12,

    /// <summary>Counts rare buildings, which cost gold.</summary>
    GoldBuildingsBuild = 13,
    BuildingUpgrade = 14,
    BuyExpansions = 15,
    Collect = 16,
    LevelTenUpgrades = 17,
    PlayDaysStreak = 18,
    PlaySessions = 19,
    PlayFiveMinuteSessions = 20,
    PlayMinutes = 21,
    Speedup = 22,
    SpendGold = 23,
    SpendSilverKeys = 24,
    SpendGoldKeys = 25,
    SpendDiamondKeys = 26,
    AllDailyQuests = 27,
    Employees = 28,
    Population = 29,
    LevelUp = 31,
    UnlockIsland = 33,
    OpenWoodenChest = 34,
    OpenSilverChest = 35,
    OpenGoldChest = 36,
    OpenDiamondChest = 37,
    PurchaseKeyDeal = 42,
    TapPedestrianBalloons = 43,
    TapCarBalloons = 44,
    TapBoatBalloons = 45,

    /// <summary>Counts the balloons of pedestrians, cars and boats.</summary>
    TapCitizenBalloons = 46,
}
