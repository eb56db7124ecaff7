namespace Harborside.Game.UI;

/// <summary>The ribbons of popups. White is the usual one, which is blue: red asks a dangerous question or opens a feast.</summary>
public static class PopupHeaderStyleSettingsAssetCollection
{
    private static readonly PopupHeaderStyleSettings Blue = Of(Tints.Of(Tone.Blue));
    private static readonly PopupHeaderStyleSettings Red = Of(Tints.Of(Tone.Red));
    private static readonly PopupHeaderStyleSettings Gray = Of(Tints.Of(Tone.Gray));
    private static readonly PopupHeaderStyleSettings Gold = Of(Tints.Of(Tone.Gold));
    private static readonly PopupHeaderStyleSettings Purple = Of(Tints.Of(Tone.Purple));
    private static readonly PopupHeaderStyleSettings Orange = Of(Tints.Orange);

    public static PopupHeaderStyleSettings GetAsset(PopupHeaderStyleType type) => type switch
    {
        PopupHeaderStyleType.Rounded_Red or PopupHeaderStyleType.Square_Red or PopupHeaderStyleType.Square_LevelUp => Red,
        PopupHeaderStyleType.Square_Gray => Gray,
        PopupHeaderStyleType.Rounded_Gold or PopupHeaderStyleType.Square_Gold or PopupHeaderStyleType.Fancy_Gold => Gold,
        PopupHeaderStyleType.Rounded_Orange or PopupHeaderStyleType.Square_Orange or PopupHeaderStyleType.Fancy_Orange => Orange,
        PopupHeaderStyleType.Rounded_Purple or PopupHeaderStyleType.Square_Purple or PopupHeaderStyleType.Fancy_Purple
            or PopupHeaderStyleType.Rounded_Event => Purple,
        _ => Blue,
    };

    private static PopupHeaderStyleSettings Of(Colour ribbon) =>
        new(ribbon, TextStyleSettings.OnColour(ribbon), TextStyleSettings.Plain(Tints.Quiet));
}
