namespace Harborside.Game.UI;

/// <summary>The colour of a button's plate, and the look of the words on it.</summary>
public sealed record ButtonStyleSettings(Colour Face, TextStyleSettings TextStyleSettings)
{
    /// <summary>Nothing can be pressed here now.</summary>
    public static readonly ButtonStyleSettings Off = new(Palette.Off, TextStyleSettings.Outlined(Colour.White, Palette.Off.Deep(0.34f)));

    /// <summary>The same for a price that the player doesn't have.</summary>
    public ButtonStyleSettings Missing => new(Face.Light(0.6f), TextStyleSettings.Plain(Palette.Warning));

    public static ButtonStyleSettings Of(Colour face) => new(face, TextStyleSettings.OnColour(face));
}
