using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>How a pack of buildings looks.</summary>
/// <param name="TitleKey">Names it.</param>
/// <param name="Picture">Stands for it in the shop.</param>
/// <param name="Place">Where its buildings belong.</param>
public sealed record BuildingPackAssetSettings(string TitleKey, string Picture, BuildingPackPlace Place);

/// <summary>The place behind the buildings of a pack.</summary>
/// <param name="TitleStyle">Of everything that is written there.</param>
/// <param name="Pattern">Drifts behind its window.</param>
/// <param name="Scenery">What else grows there, from left to right.</param>
public sealed record BuildingPackPlace(
    TextStyleType TitleStyle, Tone Tone, Colour Sky, Colour Horizon, Colour Ground, Colour Shade,
    string Pattern, bool IsSnowing, params IReadOnlyList<string> Scenery);

public static class BuildingPackAssetCollection
{
    private static readonly BuildingPackPlace Frosty = new(
        TextStyleType.BuildingPack_Winter, Tone.Blue, Colour.Hex(0x3B3F9E), Colour.Hex(0x9C8FE0), Colour.Hex(0xE6EEFF), Colour.Hex(0x93A6E2),
        "ui-flake", IsSnowing: true,
        "snowyFir", "snowyFir-b", "snowyFir-d", "snowyFir-c", "snowyFir", "snowyFir-b", "snowyFir-c", "snowyFir-d", "snowyFir-b");

    private static readonly BuildingPackPlace Pirate = new(
        TextStyleType.BuildingPack_Pirate, Tone.Gold, Colour.Hex(0xE8663C), Colour.Hex(0xFFD98A), Colour.Hex(0xF7DDA0), Colour.Hex(0xC98F55),
        "icon-shell", IsSnowing: false, "leaningPalm", "leaningPalm-d", "leaningPalm-b", "leaningPalm-c", "leaningPalm");

    public static BuildingPackAssetSettings GetAsset(BuildingPackType type) => type switch
    {
        BuildingPackType.FrostyVillagePack => new("pack_frosty_village", "scarfHouse", Frosty),
        BuildingPackType.FrostyFairPack => new("pack_frosty_fair", "iceRink", Frosty),
        BuildingPackType.FrostyDecorationsPack => new("pack_frosty_decorations", "snowman", Frosty),
        BuildingPackType.PirateParkPack => new("pack_pirate_park", "pirateChoir", Pirate),
        BuildingPackType.PirateShipwreckPack => new("pack_pirate_shipwreck", "flagship", Pirate),
        _ => new("pack_pirate_decorations", "figurehead", Pirate),
    };
}
