using static Harborside.Game.UI.TextStyleSettings;

namespace Harborside.Game.UI;

/// <summary>The styles of texts. Popups have a light background in this design, so styles with "OnBlack" in their names are dark.</summary>
public sealed class TextStyleAssetCollection : AssetCollection<TextStyleAssetCollection, TextStyleType, TextStyleSettings>
{
    private static readonly Dictionary<TextStyleType, TextStyleSettings> Styles = new()
    {
        [TextStyleType.Default_White] = Plain(Colour.White),
        [TextStyleType.Default_Black] = Plain(Palette.Brown),
        [TextStyleType.Default_Red] = Plain(Palette.Warning),
        [TextStyleType.Default_Green] = Plain(Palette.Gain),
        [TextStyleType.Default_Blue] = Plain(Colour.Hex(0x1F74BE)),
        [TextStyleType.Default_Purple] = Plain(Colour.Hex(0x7A42C8)),
        [TextStyleType.Default_BlueDark] = Plain(Palette.Navy),
        [TextStyleType.Default_Pink] = Plain(Colour.Hex(0xC93A78)),
        [TextStyleType.Default_Sky] = Plain(Colour.Hex(0x2286C4)),

        [TextStyleType.Button_Green] = OnColour(Palette.Of(Tone.Green)),
        [TextStyleType.Button_Red] = OnColour(Palette.Of(Tone.Red)),
        [TextStyleType.Button_Blue] = OnColour(Palette.Of(Tone.Blue)),
        [TextStyleType.Button_Gray] = OnColour(Palette.Of(Tone.Gray)),
        [TextStyleType.Button_Gold] = OnColour(Palette.Of(Tone.Gold)),
        [TextStyleType.Button_Purple] = OnColour(Palette.Of(Tone.Purple)),
        [TextStyleType.Button_BlueGray] = OnColour(Palette.BlueGray),
        [TextStyleType.Button_Orange] = OnColour(Palette.Orange),
        [TextStyleType.Button_Sky] = OnColour(Palette.Sky),
        [TextStyleType.Button_Social] = OnColour(Palette.Social),
        [TextStyleType.Button_White] = Plain(Palette.Navy),
        [TextStyleType.Button_Black] = Plain(Palette.Brown),

        [TextStyleType.Shadow_WhiteOnBlack] = Plain(Palette.Brown),
        [TextStyleType.Shadow_GreyOnBlack] = Plain(Palette.Quiet),
        [TextStyleType.Shadow_RedOnBlack] = Plain(Palette.Warning),
        [TextStyleType.Shadow_BlueOnBlack] = Plain(Colour.Hex(0x1F74BE)),
        [TextStyleType.Shadow_PinkOnBlack] = Plain(Colour.Hex(0xC93A78)),

        [TextStyleType.Shadow_BlueOnBlue] = Outlined(Colour.Hex(0xCFEBFF), Palette.Of(Tone.Blue).Deep(0.62f)),
        [TextStyleType.Shadow_WhiteOnPurple] = OnColour(Palette.Of(Tone.Purple)),
        [TextStyleType.Shadow_WhiteOnOrange] = OnColour(Palette.Orange),
        [TextStyleType.Shadow_WhiteOnDarkBlue] = Outlined(Colour.White, Palette.Outline),
        [TextStyleType.Shadow_WhiteOnGreen] = OnColour(Palette.Of(Tone.Green)),
        [TextStyleType.Shadow_WhiteOnLightBlue] = OnColour(Palette.Sky),
        [TextStyleType.Shadow_WhiteOnRed] = OnColour(Palette.Of(Tone.Red)),

        [TextStyleType.Outline_BlackOnWhite] = Outlined(Palette.Brown, Colour.White),
        [TextStyleType.Outline_WhiteOnBlack] = Outlined(Colour.White, Palette.Outline),
        [TextStyleType.Outline_GreenOnDarkGreen] = Outlined(Colour.Hex(0xD2F59A), Palette.Of(Tone.Green).Deep(0.62f)),
        [TextStyleType.Outline_RedOnDarkRed] = Outlined(Colour.Hex(0xFFC2B4), Palette.Of(Tone.Red).Deep(0.62f)),
        [TextStyleType.Outline_YellowOnOrange] = Outlined(Palette.Gold, Colour.Hex(0x8A4A00)),
        [TextStyleType.Outline_VibrantPurpleOnBlack] = Outlined(Colour.Hex(0xE2B8FF), Colour.Hex(0x35146E)),

        [TextStyleType.Gradient_XpStarBrown] = Gradient(Colour.White, Colour.Hex(0xFFDE8A), Palette.StarBrown),
        [TextStyleType.Gradient_EventYellow] = Gradient(Colour.Hex(0xFFF6B8), Palette.Gold, Colour.Hex(0x8A4A00)),
        [TextStyleType.Gradient_UltraRarePurple] = Gradient(Colour.Hex(0xF6E8FF), Colour.Hex(0xCB9BFF), Palette.Of(Tone.Purple).Deep(0.62f)),
        [TextStyleType.Gradient_UltraRareWhitePurple] = Gradient(Colour.White, Colour.Hex(0xE2C4FF), Palette.Of(Tone.Purple).Deep(0.62f)),
        [TextStyleType.DailyProgress_TitlePending] = OnColour(Palette.Of(Tone.Blue)),
        [TextStyleType.DailyProgress_TitleCollected] = OnColour(Palette.Of(Tone.Green)),
        [TextStyleType.BuildingPack_Winter] = Outlined(Colour.White, Colour.Hex(0x2A5E96)),
        [TextStyleType.BuildingPack_Pirate] = Outlined(Colour.Hex(0xFFE7B0), Colour.Hex(0x5A2A14)),
    };

    protected override TextStyleSettings? FindAsset(TextStyleType type) => Styles.GetValueOrDefault(type);
}
