using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>The name of a type of chest, its picture, and the colours of the screens that show it.</summary>
/// <param name="BackgroundFrameGradientSettings">Background colour, which differs from that of the chest.</param>
/// <param name="PopupHeaderStyleSettings">Style of the popup headers.</param>
public sealed record TreasureChestAssetSettings(
    TreasureChestType Type, Tone BackgroundFrameGradientSettings, PopupHeaderStyleType PopupHeaderStyleSettings)
{
    public ILocalizedString LocalizedName => CurrencySpriteAssetCollection.GetAsset(Type.ToCurrencyType()).SingularName;

    public Sprite? Icon => CurrencySpriteAssetCollection.GetCurrencySprite(Type, CurrencySpriteType.Special);
}

public static class TreasureChestAssetSettingsAssetCollection
{
    public static TreasureChestAssetSettings GetAsset(TreasureChestType type) => type switch
    {
        TreasureChestType.Wooden => new(type, Tone.Blue, PopupHeaderStyleType.Square_Orange),
        TreasureChestType.Silver => new(type, Tone.Purple, PopupHeaderStyleType.Square_Gray),
        TreasureChestType.Gold => new(type, Tone.Purple, PopupHeaderStyleType.Square_Red),
        _ => new(type, Tone.Purple, PopupHeaderStyleType.Square_Blue),
    };
}
