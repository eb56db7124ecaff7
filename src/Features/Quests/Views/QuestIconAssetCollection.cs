using Harborside.Game.UI;
using static Harborside.Game.Quests.QuestType;

namespace Harborside.Game.Quests;

/// <summary>Pictures for the types of quests.</summary>
public sealed class QuestIconAssetCollection : AssetCollection<QuestIconAssetCollection, QuestType, QuestIconSettings>
{
    /// <summary>Shows a large picture for a card: a building if one fits, otherwise the icon.</summary>
    public static void Show(BuildingPicture picture, QuestType type)
    {
        var name = type switch
        {
            BuildingConstruct => "bakery",
            BuildResidentialBuildings => "courtyardHouse",
            BuildCommercialBuildings => "sockLaundry",
            BuildCommunityBuildings => "oneTreePark",
            BuildDecorationBuildings => "fountain",
            BuildGrassBuildings => "villa",
            BuildBeachBuildings => "beachHut",
            BuildingUpgrade => "roundTower",
            Collect => "piggyBank",
            PlaySessions => "teaHouse",
            PlayFiveMinuteSessions => "teapotHouse",
            PlayMinutes => "publicShade",
            Speedup => "clockRepair",
            SpendGold => "carpetBazaar",
            PurchaseKeyDeal => "tradersBoat-se",
            _ => GetName(type),
        };
        if (Resources.Pictures.Contains($"{name}-large"))
            name += "-large";
        picture.Show(Resources.Pictures[name], Resources.Pictures.Contains($"{name}-shadow") ? Resources.Pictures[$"{name}-shadow"] : null);
    }

    protected override QuestIconSettings FindAsset(QuestType type) =>
        new(Resources.Pictures[GetName(type)], GetChildName(type) is { } child ? Resources.Pictures[child] : null);

    // A smaller picture, which distinguishes quests with the same main picture or explains that picture.
    private static string? GetChildName(QuestType type) => type switch
    {
        BuildGrassBuildings or BuildBeachBuildings or BuildWaterBuildings or BuildSandBuildings or BuildRockBuildings or BuildMudBuildings
            or BuildSnowBuildings => "icon-build",
        LevelTenUpgrades => "icon-crown",
        PurchaseKeyDeal => "icon-shop",
        _ => null,
    };

    private static string GetName(QuestType type) => type switch
    {
        BuildGrassBuildings => "roundTree-e",
        BuildBeachBuildings => "leaningPalm-e",
        BuildWaterBuildings => "pier",
        BuildSandBuildings => "cactus",
        BuildRockBuildings => "boulders",
        BuildMudBuildings => "mudPuddle",
        BuildSnowBuildings => "snowyFir-e",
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
        TapPedestrianBalloons => "grandpaSoon-se",
        TapCitizenBalloons => "balloonGirl-se",
        TapCarBalloons => "runabout-se",
        TapBoatBalloons => "littleFerry-se",
        _ => "icon-build",
    };
}
