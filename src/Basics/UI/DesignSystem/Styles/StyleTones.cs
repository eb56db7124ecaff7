using static Harborside.Game.UI.ButtonStyleType;
using static Harborside.Game.UI.PopupHeaderStyleType;

namespace Harborside.Game.UI;

/// <summary>Returns the <see cref="Tone"/> of button and header styles, or null for those with a special colour.</summary>
public static class StyleTones
{
    public static Tone? GetTone(this ButtonStyleType type) => type switch
    {
        RectangleLarge_Green or RectangleSmall_Green or ViewOptions_Filter_Changed or ViewOptions_Sort_Changed => Tone.Green,
        RectangleLarge_Red or RectangleSmall_Red or Misc_CloseRound or Misc_CloseSquare or Misc_Discard => Tone.Red,
        RectangleLarge_Gray or RectangleSmall_Gray or ViewOptions_Reset => Tone.Gray,
        RectangleLarge_Gold or RectangleSmall_Gold or Round_Selected or Square_Selected or ViewOptions_Filter_Selected
            or ViewOptions_Sort_Selected => Tone.Gold,
        RectangleLarge_Purple or RectangleSmall_Purple => Tone.Purple,
        RectangleLarge_BlueGray or RectangleSmall_BlueGray or RectangleLarge_Orange or RectangleSmall_Orange or RectangleLarge_Sky
            or RectangleSmall_Sky or RectangleLarge_White or RectangleSmall_White or RectangleLarge_Social or RectangleSmall_Social
            or Misc_BlackTransparent or Round_Empty or Square_Empty or Tab_Side_Selected or Tab_Side_Deselected or Tab_Left_Deselected
            or Tab_Center_Deselected or Tab_Right_Deselected => null,
        _ => Tone.Blue,
    };

    /// <summary>Returns the tone of a popup header. "White" is the normal style, which is blue in this design.</summary>
    public static Tone? GetTone(this PopupHeaderStyleType type) => type switch
    {
        Rounded_Red or Square_Red or Square_LevelUp => Tone.Red,
        Square_Gray => Tone.Gray,
        Rounded_Gold or Square_Gold or Fancy_Gold => Tone.Gold,
        Rounded_Purple or Square_Purple or Fancy_Purple or Rounded_Event => Tone.Purple,
        Rounded_Orange or Square_Orange or Fancy_Orange => null,
        _ => Tone.Blue,
    };
}
