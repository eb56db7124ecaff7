using System.Numerics;

namespace Harborside.Engine;

/// <summary>How the letters of a text are drawn. Widths and offsets are fractions of the font size.</summary>
public readonly record struct TextPaint(Colour Colour)
{
    /// <summary>
    /// The colour at the baseline, for a gradient that begins with <see cref="Colour"/> at the height of capital letters. Null for a single
    /// colour.
    /// </summary>
    public Colour? BaselineColour { get; init; }

    public Colour OutlineColour { get; init; }

    /// <summary>0 for no outline. Letters with an outline also have round corners.</summary>
    public float OutlineWidth { get; init; }

    public Colour ShadowColour { get; init; }

    public Vector2 ShadowOffset { get; init; }

    public float ShadowBlur { get; init; }

    /// <summary>Light letters with a dark round outline and a small soft shadow.</summary>
    public static TextPaint Label(Colour colour, Colour outline) => new(colour)
    {
        BaselineColour = Colour.Lerp(colour, outline, 0.09f),
        OutlineColour = outline,
        OutlineWidth = 0.09f,
        ShadowColour = Colour.Hex(0x101840, 0.45f),
        ShadowOffset = new Vector2(0, -0.1f),
        ShadowBlur = 0.05f,
    };
}
