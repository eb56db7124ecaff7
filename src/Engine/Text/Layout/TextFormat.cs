using System.Numerics;

namespace Harborside.Engine;

/// <summary>How a text is set: everything that decides where its letters stand.</summary>
public readonly record struct TextFormat()
{
    public Font Font { get; init; } = Font.Default;

    public FontWeight Weight { get; init; } = FontWeight.Black;

    public float Size { get; init; } = 24;

    /// <summary>The room for the text. Zero means a point, at which the text is aligned, and no end to its lines.</summary>
    public Vector2 Extents { get; init; }

    public TextAnchor Anchor { get; init; } = TextAnchor.MiddleCenter;

    /// <summary>The distance of the lines, 1 being the font's own.</summary>
    public float LineSpacing { get; init; } = 1;

    /// <summary>Lines that are too wide go on below.</summary>
    public bool IsWrapped { get; init; }

    /// <summary>Wrapped lines are made of nearly the same width, so that no word is left alone on the last.</summary>
    public bool HasEvenLines { get; init; }

    /// <summary>A line that is too wide and can't be wrapped ends in "…".</summary>
    public bool EndsInDots { get; init; }

    /// <summary>Understands the tags b, i, size=24 and color=#FF8000. Off for what players write.</summary>
    public bool HasMarkup { get; init; }

    /// <summary>The text belongs to a language that begins on the right.</summary>
    public bool IsRightToLeft { get; init; }

    /// <summary>Takes the largest size from <see cref="Size"/> down to this one at which the text fits; 0 keeps the size.</summary>
    public float SmallestSize { get; init; }

    /// <summary>The sizes that a text may take to fit, the largest first; nothing means every whole one.</summary>
    public IReadOnlyList<float>? Sizes { get; init; }
}
