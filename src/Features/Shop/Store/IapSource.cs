namespace Harborside.Game.Shop;

/// <summary>Where the player has taken a store product.</summary>
public enum IapSource
{
    Unknown = 0,
    MoreCashGoldPopup = 1,
    OneTimeOffer = 2,
    BuildingPack = 3,
    CraneOffer = 4,
    CraneHire = 5,
    LiveOpsEventSale = 6,
    ShopPopup = 7,
    TreasureChestPopup = 8,
    StarterPackPopup = 9,
    CheatMenu = 10,
}
