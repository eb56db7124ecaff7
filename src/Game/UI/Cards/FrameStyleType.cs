namespace Harborside.Game.UI;

/// <summary>The styles of cards, named after their content; see <see cref="FrameStyleSettingsAssetCollection"/>.</summary>
public enum FrameStyleType
{
    None = -1,
    Currency_Cash = 0,
    Currency_Gold = 1,
    Currency_DiamondChest = 2,
    Currency_GoldChest = 3,
    Currency_SilverChest = 4,
    Currency_WoodenChest = 5,
    Currency_Generic = 6,
    Rarity_Rare = 7,
    Rarity_Legendary = 8,
    Surface_Grass = 9,
    Surface_Beach = 10,
    Surface_Water = 11,
    Surface_Sand = 12,
    Surface_Rock = 13,
    Surface_Mud = 14,
    Surface_Snow = 15,
    Surface_Any = 16,
    Locked_Square = 17,
    Locked_Curved = 18,
}
