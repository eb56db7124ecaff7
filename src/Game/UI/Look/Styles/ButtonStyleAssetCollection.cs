namespace Harborside.Game.UI;

/// <summary>Large and small buttons differ in their size only, which their templates decide.</summary>
public static class ButtonStyleAssetCollection
{
    private static readonly ButtonStyleSettings Green = ButtonStyleSettings.Of(Tints.Of(Tone.Green));
    private static readonly ButtonStyleSettings Red = ButtonStyleSettings.Of(Tints.Of(Tone.Red));
    private static readonly ButtonStyleSettings Blue = ButtonStyleSettings.Of(Tints.Of(Tone.Blue));
    private static readonly ButtonStyleSettings Gray = ButtonStyleSettings.Of(Tints.Of(Tone.Gray));
    private static readonly ButtonStyleSettings Gold = ButtonStyleSettings.Of(Tints.Of(Tone.Gold));
    private static readonly ButtonStyleSettings Purple = ButtonStyleSettings.Of(Tints.Of(Tone.Purple));
    private static readonly ButtonStyleSettings BlueGray = ButtonStyleSettings.Of(Tints.BlueGray);
    private static readonly ButtonStyleSettings Orange = ButtonStyleSettings.Of(Tints.Orange);
    private static readonly ButtonStyleSettings Sky = ButtonStyleSettings.Of(Tints.Sky);
    private static readonly ButtonStyleSettings Social = ButtonStyleSettings.Of(Tints.Social);
    private static readonly ButtonStyleSettings White = new(Colour.Hex(0xF2F7FC), TextStyleSettings.Plain(Tints.Navy));
    private static readonly ButtonStyleSettings Cream = new(Colour.Hex(0xFFF2D6), TextStyleSettings.Plain(Tints.Brown));
    private static readonly ButtonStyleSettings Groove = new(Colour.Clear, TextStyleSettings.Plain(Tints.Quiet));
    private static readonly ButtonStyleSettings Tongue = new(Tints.Tongue, TextStyleSettings.Outlined(Colour.White, Tints.Navy));

    public static ButtonStyleSettings GetAsset(ButtonStyleType type) => type switch
    {
        ButtonStyleType.RectangleLarge_Green or ButtonStyleType.RectangleSmall_Green => Green,
        ButtonStyleType.RectangleLarge_Red or ButtonStyleType.RectangleSmall_Red => Red,
        ButtonStyleType.RectangleLarge_Blue or ButtonStyleType.RectangleSmall_Blue => Blue,
        ButtonStyleType.RectangleLarge_Gray or ButtonStyleType.RectangleSmall_Gray => Gray,
        ButtonStyleType.RectangleLarge_Gold or ButtonStyleType.RectangleSmall_Gold => Gold,
        ButtonStyleType.RectangleLarge_Purple or ButtonStyleType.RectangleSmall_Purple => Purple,
        ButtonStyleType.RectangleLarge_BlueGray or ButtonStyleType.RectangleSmall_BlueGray => BlueGray,
        ButtonStyleType.RectangleLarge_Orange or ButtonStyleType.RectangleSmall_Orange => Orange,
        ButtonStyleType.RectangleLarge_Sky or ButtonStyleType.RectangleSmall_Sky => Sky,
        ButtonStyleType.RectangleLarge_White or ButtonStyleType.RectangleSmall_White => White,
        ButtonStyleType.RectangleLarge_Social or ButtonStyleType.RectangleSmall_Social => Social,
        ButtonStyleType.Misc_CloseRound or ButtonStyleType.Misc_CloseSquare or ButtonStyleType.Misc_Discard => Red,
        ButtonStyleType.Misc_BlackTransparent => new(Colour.Hex(0x14305C, 0.92f), TextStyleSettings.Outlined(Colour.White, Tints.Outline)),
        ButtonStyleType.Round_Selected or ButtonStyleType.Square_Selected => Gold,
        ButtonStyleType.Round_Empty or ButtonStyleType.Square_Empty => White,
        ButtonStyleType.Tab_Side_Selected => Cream,
        ButtonStyleType.Tab_Side_Deselected => Tongue,
        ButtonStyleType.Tab_Left_Selected or ButtonStyleType.Tab_Center_Selected or ButtonStyleType.Tab_Right_Selected => Blue,
        ButtonStyleType.Tab_Left_Deselected or ButtonStyleType.Tab_Center_Deselected or ButtonStyleType.Tab_Right_Deselected => Groove,
        ButtonStyleType.ViewOptions_Reset => Gray,
        ButtonStyleType.ViewOptions_Filter_Selected or ButtonStyleType.ViewOptions_Sort_Selected => Gold,
        ButtonStyleType.ViewOptions_Filter_Changed or ButtonStyleType.ViewOptions_Sort_Changed => Green,
        _ => Blue,
    };
}
