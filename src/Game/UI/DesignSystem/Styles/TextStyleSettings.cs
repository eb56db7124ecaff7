namespace Harborside.Game.UI;

/// <summary>How a text is painted, whatever its size.</summary>
public sealed record TextStyleSettings(TextPaint Look)
{
    /// <summary>Plain letters, for cream.</summary>
    public static TextStyleSettings Plain(Colour colour) => new(new TextPaint(colour));

    /// <summary>Light letters with an outline in the deep tone of their ground, for colours and pictures.</summary>
    public static TextStyleSettings OnColour(Colour ground) => Outlined(Colour.White, ground.Deep(0.62f));

    public static TextStyleSettings Outlined(Colour colour, Colour outline) => new(TextPaint.Label(colour, outline));
}
