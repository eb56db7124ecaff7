using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>The colours around a kind of chest.</summary>
/// <param name="Stage">Another one than its own, in which it would vanish.</param>
/// <param name="Header">On the ribbons of its popups.</param>
public sealed record TreasureChestAssetSettings(Tone Stage, PopupHeaderStyleType Header)
{
    public static TreasureChestAssetSettings Of(TreasureChestType type) => type switch
    {
        TreasureChestType.Wooden => new(Tone.Blue, PopupHeaderStyleType.Square_Orange),
        TreasureChestType.Silver => new(Tone.Purple, PopupHeaderStyleType.Square_Gray),
        TreasureChestType.Gold => new(Tone.Purple, PopupHeaderStyleType.Square_Red),
        _ => new(Tone.Purple, PopupHeaderStyleType.Square_Blue),
    };
}
