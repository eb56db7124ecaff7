using static Harborside.Game.UI.ButtonStyleType;

namespace Harborside.Game.UI;

/// <summary>The styles of buttons. Large and small ones have the same colours; their size is set by the code that creates them.</summary>
public sealed class ButtonStyleAssetCollection : AssetCollection<ButtonStyleAssetCollection, ButtonStyleType, ButtonStyleSettings>
{
    private static readonly ButtonStyleSettings[] Tones = [.. Enum.GetValues<Tone>().Select(tone => ButtonStyleSettings.Of(Palette.Of(tone)))];
    private static readonly ButtonStyleSettings BlueGray = ButtonStyleSettings.Of(Palette.BlueGray);
    private static readonly ButtonStyleSettings Orange = ButtonStyleSettings.Of(Palette.Orange);
    private static readonly ButtonStyleSettings Sky = ButtonStyleSettings.Of(Palette.Sky);
    private static readonly ButtonStyleSettings Social = ButtonStyleSettings.Of(Palette.Social);
    private static readonly ButtonStyleSettings White = new(Colour.Hex(0xF2F7FC), TextStyleSettings.Plain(Palette.Navy));
    private static readonly ButtonStyleSettings Cream = new(Colour.Hex(0xFFF2D6), TextStyleSettings.Plain(Palette.Brown));
    private static readonly ButtonStyleSettings Groove = new(Colour.Clear, TextStyleSettings.Plain(Palette.Quiet));
    private static readonly ButtonStyleSettings Tongue = new(Palette.Tongue, TextStyleSettings.Outlined(Colour.White, Palette.Navy));
    private static readonly ButtonStyleSettings Glass = new(Colour.Hex(0x14305C, 0.92f), TextStyleSettings.Outlined(Colour.White, Palette.Outline));

    protected override ButtonStyleSettings FindAsset(ButtonStyleType type) => type.GetTone() is { } tone ? Tones[(int)tone] : type switch
    {
        RectangleLarge_BlueGray or RectangleSmall_BlueGray => BlueGray,
        RectangleLarge_Orange or RectangleSmall_Orange => Orange,
        RectangleLarge_Sky or RectangleSmall_Sky => Sky,
        RectangleLarge_Social or RectangleSmall_Social => Social,
        Misc_BlackTransparent => Glass,
        Tab_Side_Selected => Cream,
        Tab_Side_Deselected => Tongue,
        Tab_Left_Deselected or Tab_Center_Deselected or Tab_Right_Deselected => Groove,
        _ => White,
    };
}
