using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Colours of the screens that show a type of chest.</summary>
/// <param name="Background">Background colour, which differs from that of the chest.</param>
/// <param name="Header">Style of the popup headers.</param>
public sealed record TreasureChestAssetSettings(Tone Background, PopupHeaderStyleType Header)
{
    public static TreasureChestAssetSettings Of(TreasureChestType type) => type switch
    {
        TreasureChestType.Wooden => new(Tone.Blue, PopupHeaderStyleType.Square_Orange),
        TreasureChestType.Silver => new(Tone.Purple, PopupHeaderStyleType.Square_Gray),
        TreasureChestType.Gold => new(Tone.Purple, PopupHeaderStyleType.Square_Red),
        _ => new(Tone.Purple, PopupHeaderStyleType.Square_Blue),
    };
}
