using Harborside.Game.Buildings;
using Harborside.Game.World;
using static Harborside.Game.UI.FrameGradientType;

namespace Harborside.Game.UI;

public sealed class FrameStyleSettingsAssetCollection : AssetCollection<FrameStyleSettingsAssetCollection, FrameStyleType, FrameStyleSettings>
{
    private static readonly Dictionary<FrameStyleType, FrameStyleSettings> Styles = new()
    {
        [FrameStyleType.Currency_Cash] = new(FrameTop_Currency_Cash, TextStyleType.Button_Green, false, FrameBottom_Currency_Cash),
        [FrameStyleType.Currency_Gold] = new(FrameTop_Currency_Gold, TextStyleType.Button_Gold, false, FrameBottom_Currency_Gold),
        [FrameStyleType.Currency_DiamondChest] = new(
            FrameTop_Currency_DiamondChest, TextStyleType.Button_Sky, true, FrameBottom_Currency_DiamondChest),
        [FrameStyleType.Currency_GoldChest] = new(
            FrameTop_Currency_GoldChest, TextStyleType.Button_Gold, true, FrameBottom_Currency_GoldChest),
        [FrameStyleType.Currency_SilverChest] = new(
            FrameTop_Currency_SilverChest, TextStyleType.Button_Gray, false, FrameBottom_Currency_SilverChest),
        [FrameStyleType.Currency_WoodenChest] = new(
            FrameTop_Currency_WoodenChest, TextStyleType.Button_Orange, false, FrameBottom_Currency_WoodenChest),
        [FrameStyleType.Currency_Generic] = new(FrameTop_Currency_Generic, TextStyleType.Button_Blue, false, FrameBottom_Currency_Generic),
        [FrameStyleType.Rarity_Rare] = new(FrameTop_Rarity_Rare, TextStyleType.Button_Purple, false, FrameBottom_Rarity_Rare),
        [FrameStyleType.Rarity_Legendary] = new(FrameTop_Rarity_Legendary, TextStyleType.Button_Gold, true, FrameBottom_Rarity_Legendary),
        [FrameStyleType.Surface_Grass] = Common(FrameTop_Surface_Grass),
        [FrameStyleType.Surface_Beach] = Common(FrameTop_Surface_Beach),
        [FrameStyleType.Surface_Water] = Common(FrameTop_Surface_Water),
        [FrameStyleType.Surface_Sand] = Common(FrameTop_Surface_Sand),
        [FrameStyleType.Surface_Rock] = Common(FrameTop_Surface_Rock),
        [FrameStyleType.Surface_Mud] = Common(FrameTop_Surface_Mud),
        [FrameStyleType.Surface_Snow] = Common(FrameTop_Surface_Snow),
        [FrameStyleType.Surface_Any] = Common(FrameTop_Surface_Any),
        [FrameStyleType.Locked_Square] = new(FrameTop_Gray, TextStyleType.Button_Gray, false, FrameBottom_Black),
        [FrameStyleType.Locked_Curved] = new(FrameTop_Gray, TextStyleType.Button_Gray, false, FrameBottom_Black),
    };

    protected override FrameStyleSettings? FindAsset(FrameStyleType type) => Styles.GetValueOrDefault(type);

    /// <summary>Returns the style of a building: by rarity, or for common buildings by the surface that they need.</summary>
    public static FrameStyleSettings GetAsset(IGridTileProperties properties, bool isLocked) =>
        properties is IBuildingProperties building
        && BuildingRarityStyleSettingsAssetCollection.GetAsset(building) is { NormalFrameSettings: { } normal, LockedFrameSettings: var locked }
            ? GetAsset(isLocked ? locked : normal)
            : GetAsset(properties.SurfaceType, isLocked);

    public static FrameStyleSettings GetAsset(SurfaceType surface, bool isLocked) => GetAsset(surface switch
    {
        _ when isLocked => FrameStyleType.Locked_Square,
        SurfaceType.Grass => FrameStyleType.Surface_Grass,
        SurfaceType.Beach => FrameStyleType.Surface_Beach,
        SurfaceType.Water => FrameStyleType.Surface_Water,
        SurfaceType.Sand => FrameStyleType.Surface_Sand,
        SurfaceType.Rock => FrameStyleType.Surface_Rock,
        SurfaceType.Mud => FrameStyleType.Surface_Mud,
        SurfaceType.Snow => FrameStyleType.Surface_Snow,
        _ => FrameStyleType.Surface_Any,
    });

    private static FrameStyleSettings Common(FrameGradientType frame) => new(frame, TextStyleType.Button_Gray, false, Background_Blue);
}
