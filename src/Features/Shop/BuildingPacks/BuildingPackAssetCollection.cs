using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Texts and pictures of a building pack.</summary>
/// <param name="TitleKey">Key of the name.</param>
/// <param name="Picture">Name of the picture for its card in the shop.</param>
/// <param name="InfoPopup">The landscape in which the buildings of the pack are shown.</param>
public sealed record BuildingPackAssetSettings(string TitleKey, string Picture, BuildingPackColorSchemeSettings InfoPopup);

/// <summary>The landscape behind the buildings of a pack.</summary>
/// <param name="TitleStyle">Style of all texts in the landscape.</param>
/// <param name="BackgroundPattern">Name of the picture that is repeated in the background of the popup.</param>
/// <param name="Scenery">Names of the pictures of trees, from left to right.</param>
public sealed record BuildingPackColorSchemeSettings(
    TextStyleType TitleStyle, Tone Tone, Colour Sky, Colour Horizon, Colour Ground, Colour Shade,
    string BackgroundPattern, bool IsSnowing, params IReadOnlyList<string> Scenery);

public sealed class BuildingPackAssetCollection : AssetCollection<BuildingPackAssetCollection, BuildingPackType, BuildingPackAssetSettings>
{
    private static readonly BuildingPackColorSchemeSettings Frosty = new(
        TextStyleType.BuildingPack_Winter, Tone.Blue, Colour.Hex(0x3B3F9E), Colour.Hex(0x9C8FE0), Colour.Hex(0xE6EEFF), Colour.Hex(0x93A6E2),
        "ui-flake", IsSnowing: true,
        "snowyFir", "snowyFir-b", "snowyFir-d", "snowyFir-c", "snowyFir", "snowyFir-b", "snowyFir-c", "snowyFir-d", "snowyFir-b");

    private static readonly BuildingPackColorSchemeSettings Pirate = new(
        TextStyleType.BuildingPack_Pirate, Tone.Gold, Colour.Hex(0xE8663C), Colour.Hex(0xFFD98A), Colour.Hex(0xF7DDA0), Colour.Hex(0xC98F55),
        "icon-shell", IsSnowing: false, "leaningPalm", "leaningPalm-d", "leaningPalm-b", "leaningPalm-c", "leaningPalm");

    protected override BuildingPackAssetSettings FindAsset(BuildingPackType type) => type switch
    {
        BuildingPackType.FrostyVillagePack => new("pack_frosty_village", "scarfHouse", Frosty),
        BuildingPackType.FrostyFairPack => new("pack_frosty_fair", "iceRink", Frosty),
        BuildingPackType.FrostyDecorationsPack => new("pack_frosty_decorations", "snowman", Frosty),
        BuildingPackType.PirateParkPack => new("pack_pirate_park", "pirateChoir", Pirate),
        BuildingPackType.PirateShipwreckPack => new("pack_pirate_shipwreck", "flagship", Pirate),
        _ => new("pack_pirate_decorations", "figurehead", Pirate),
    };
}
