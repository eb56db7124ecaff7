namespace Harborside.Game.UI;

/// <summary>The colours of a text, independent of its size.</summary>
public sealed record TextStyleSettings(TextPaint Look)
{
    public Colour TextColor => Look.Colour;

    /// <summary>Text without an outline, for the light background of popups.</summary>
    public static TextStyleSettings Plain(Colour colour) => new(new TextPaint(colour));

    /// <summary>White text with an outline in a darker tone of the background, for coloured backgrounds.</summary>
    public static TextStyleSettings OnColour(Colour ground) => Outlined(Colour.White, ground.Deep(0.62f));

    public static TextStyleSettings Outlined(Colour colour, Colour outline) => new(TextPaint.Label(colour, outline));

    /// <summary>Letters whose colour changes from top to bottom.</summary>
    public static TextStyleSettings Gradient(Colour top, Colour bottom, Colour outline) =>
        new(TextPaint.Label(top, outline) with { BaselineColour = bottom });
}
