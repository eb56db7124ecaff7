namespace Harborside.Game.Economy;

/// <summary>Why the player received something. Saved by number.</summary>
public enum CurrenciesEarnedReason
{
    Unknown = 0,
    CurrencyConversion = 1,
    LevelUp = 2,
    WalkerBalloon = 3,
    BuildingConstruction = 4,
    BuildingUpgrade = 5,
    BuildingCollect = 6,
    ExpansionChest = 7,
    DailyReward = 8,
    CheatMenu = 9,
    Quest = 10,
    StarterDeal = 11,
    WheelOfFortune = 12,
    PreOrder = 13,
    IAP = 14,
    FriendPointReward = 15,
    TutorialGift = 16,
    StartingCurrencies = 18,
    PresentsEvent = 19,
    CurrenciesTrader = 20,
    CurrencyExchangeEvent = 22,
    UnitTest = 23,
    LevelUpCurrency = 26,
    ServerGift = 27,
    WeeklyChallengesEventWeek = 30,
    WeeklyChallengesEventChallenge = 31,
    WoodenTreasureChest = 32,
    SilverTreasureChest = 33,
    GoldTreasureChest = 34,
    DiamondTreasureChest = 35,
    DeepLink = 36,
    HUDVideoButton = 37,
    ComeBackNotification = 38,
    AdventCalendarEvent = 41,
    CraneHire = 47,
    FriendEmergency = 48,
    EventIslandStartingCurrencies = 51,
    EventIsland_ExpansionChest = 52,
    EventIsland_BuildingCollect = 53,
    FriendGift = 54,
    NewFriend = 55,
    FriendBuilding = 56,
}

public static class CurrenciesEarnedReasonExtensions
{
    /// <summary>Whether this is regular income, as opposed to rewards and purchases.</summary>
    public static bool IsEverydayIncome(this CurrenciesEarnedReason reason) => reason
        is CurrenciesEarnedReason.BuildingCollect or CurrenciesEarnedReason.EventIsland_BuildingCollect or CurrenciesEarnedReason.BuildingConstruction
        or CurrenciesEarnedReason.BuildingUpgrade or CurrenciesEarnedReason.WalkerBalloon;
}
