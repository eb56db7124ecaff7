namespace Harborside.Game.UI;

/// <summary>The particle effects that code selects by name.</summary>
public enum ParticleType
{
    GoldFountain = 0,
    CashFountain = 1,
    SceneryDestroy = 2,
    UICashReward = 3,
    UIGoldReward = 4,
    UIXpReward = 5,
    UISilverKeyReward = 6,
    UIGoldKeyReward = 7,
    UITokenReward = 8,
    TreasureChestGoldFountain = 9,
    TreasureChestCashFountain = 10,
    TreasureChestGoldKeyFountain = 11,
    TreasureChestSilverKeyFountain = 12,
    TreasureChestTokenFountain = 13,
    RoadPlacement = 14,
    UIPresentReward = 15,
    TreasureChestPresentFountain = 16,
    TreasureChestTicketFountain = 17,
    ExtraXPStars = 18,
    TreasureChestDiamondKeyFountain = 19,
    UIDiamondKeyReward = 20,
    Confetti = 21,
    CrookCaught = 22,
}
