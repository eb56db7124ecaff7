using static Harborside.Game.Quests.QuestType;

namespace Harborside.Game.Quests;

/// <summary>The picture of what a quest counts.</summary>
public static class QuestIcons
{
    public static Sprite Get(QuestType type) => Resources.Pictures[type switch
    {
        BuildGrassBuildings => "roundTree",
        BuildBeachBuildings => "leaningPalm",
        BuildWaterBuildings => "pier",
        BuildSandBuildings => "cactus",
        BuildRockBuildings => "boulders",
        BuildMudBuildings => "mudPuddle",
        BuildSnowBuildings => "snowyFir",
        BuildResidentialBuildings => "icon-home",
        BuildCommercialBuildings => "icon-shop",
        BuildCommunityBuildings => "icon-park",
        BuildDecorationBuildings => "icon-flowers",
        BuildRoads => "icon-road",
        GoldBuildingsBuild => "icon-crown",
        BuildingUpgrade or LevelTenUpgrades => "icon-up",
        BuyExpansions => "buySign",
        Collect => "icon-profit",
        PlayDaysStreak => "icon-calendar",
        PlaySessions or PlayFiveMinuteSessions or PlayMinutes => "icon-clock",
        Speedup => "icon-bolt",
        SpendGold => "icon-gold",
        SpendSilverKeys => "icon-silverKey",
        SpendGoldKeys or PurchaseKeyDeal => "icon-goldenKey",
        SpendDiamondKeys => "icon-diamondKey",
        AllDailyQuests => "icon-quests",
        Employees => "icon-jobs",
        Population => "icon-people",
        LevelUp => "icon-experience",
        UnlockIsland => "icon-map",
        OpenWoodenChest => "icon-woodenChest",
        OpenSilverChest => "icon-silverChest",
        OpenGoldChest => "icon-goldChest",
        OpenDiamondChest => "icon-diamondChest",
        TapPedestrianBalloons or TapCitizenBalloons => "balloonGirl-se",
        TapCarBalloons => "redRunabout-se",
        TapBoatBalloons => "littleFerry-se",
        _ => "icon-build",
    }];
}
