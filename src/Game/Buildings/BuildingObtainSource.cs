namespace Harborside.Game.Buildings;

/// <summary>How the player obtained a building. Saved by number.</summary>
public enum BuildingObtainSource
{
    Unknown = 0,
    ShopCash = 1,
    ShopGold = 2,
    Road = 3,
    SpecialBuilding = 4,
    CheatMenu = 5,
    Chest = 6,
    Keydeal = 7,
    OneTimeOffer = 8,
    Gift = 9,
    CatchingCrooks = 10,
    Tutorial = 11,
    WeeklyChallengesEvent = 12,
    BuildingPack = 13,
    DeepLink = 14,
    HUDVideoButton = 15,
    ComeBackNotification = 16,
    PreOrder = 17,
    AdventCalendarEvent = 18,
    ExpansionChest = 19,
    EventIslandEvent = 20,
    CityAdvisor = 21,
    StartingCurrencies = 22,
    FriendPointRewardsTrack = 23,
    PresentsEvent = 24,
    NewFriend = 25,
    Initial = 26,
}
