namespace Harborside.Game.Economy;

public enum TreasureChestType
{
    Wooden = 0,
    Silver = 1,
    Gold = 2,
    Diamond = 3,
}

public static class TreasureChestTypeExtensions
{
    /// <summary>The currency in which chests of this type are counted.</summary>
    public static CurrencyType ToCurrencyType(this TreasureChestType type)
    {
        switch (type)
        {
            case TreasureChestType.Wooden:
                return CurrencyType.WoodenTreasureChest;
            case TreasureChestType.Silver:
                return CurrencyType.SilverTreasureChest;
            case TreasureChestType.Gold:
                return CurrencyType.GoldTreasureChest;
            case TreasureChestType.Diamond:
                return CurrencyType.DiamondTreasureChest;
            default:
                Log.Warning($"No {nameof(CurrencyType)} found for {nameof(TreasureChestType)} {type}.");
                return CurrencyType.Unknown;
        }
    }
}
