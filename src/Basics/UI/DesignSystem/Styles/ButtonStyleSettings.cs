namespace Harborside.Game.UI;

/// <summary>The colour of a button, and the style of its text.</summary>
public sealed record ButtonStyleSettings(Colour Face, TextStyleSettings TextStyleSettings)
{
    /// <summary>The style of disabled buttons.</summary>
    public static readonly ButtonStyleSettings Off = new(Palette.Off, TextStyleSettings.Outlined(Colour.White, Palette.Off.Deep(0.34f)));

    /// <summary>The style of buttons whose price the player can't afford.</summary>
    public ButtonStyleSettings Missing => new(Face.Light(0.6f), TextStyleSettings.Plain(Palette.Warning));

    public static ButtonStyleSettings Of(Colour face) => new(face, TextStyleSettings.OnColour(face));
}
