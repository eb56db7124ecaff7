namespace Harborside.Game.Buildings;

public enum GridTileIconType
{
    UnlockPortalBalloon = 0,
    MissingRoadBalloon = 1,
    NoEmployeesBalloon = 2,
    ProfitBalloon = 3,
    MultiTapProfitBalloon = 4,
    DemolishIcon = 5,
    UpgradeArrowIcon = 6,
    BuildingLevelBalloon = 7,
    WalkerBalloon = 8,
    OpeningBannerOverlay = 9,
    CurrencyConversionIcon = 10,
    UnlockLevelBalloon = 11,
    CurrenciesTraderBalloon = 12,
    ExpansionBalloon = 13,
    CatchingCrooksBalloon = 14,
    ProgressOverlay = 15,
    WaterBucket = 16,
    CollectGift = 17,
    CollectShared = 18,
}
