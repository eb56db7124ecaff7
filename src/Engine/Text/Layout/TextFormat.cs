using System.Numerics;

namespace Harborside.Engine;

/// <summary>All settings that affect the positions of a text's letters.</summary>
public readonly record struct TextFormat()
{
    public Font Font { get; init; } = Font.Default;

    public FontWeight Weight { get; init; } = FontWeight.Black;

    public float Size { get; init; } = 24;

    /// <summary>
    /// The size of the area for the text. If it is zero, the text is aligned at a point, and its lines can have any length.
    /// </summary>
    public Vector2 Extents { get; init; }

    public TextAnchor Anchor { get; init; } = TextAnchor.MiddleCenter;

    /// <summary>Whether lines that are too wide are wrapped.</summary>
    public bool IsWrapped { get; init; }

    /// <summary>Whether wrapped lines get similar widths, so that the last one doesn't have only a single word.</summary>
    public bool BalancesLines { get; init; }

    /// <summary>Whether a line that is too wide and can't be wrapped is cut and ends with "…".</summary>
    public bool HasEllipsis { get; init; }

    /// <summary>Whether the tags b, i, size=24 and color=#FF8000 are applied. Turned off for texts that players write.</summary>
    public bool HasMarkup { get; init; }

    /// <summary>Whether the text is in a language that is read from right to left.</summary>
    public bool IsRightToLeft { get; init; }

    /// <summary>
    /// If the text doesn't fit, its size is reduced from <see cref="Size"/> down to this one until it does. 0 keeps the size.
    /// </summary>
    public float MinSize { get; init; }

    /// <summary>The sizes that may be used to make a text fit, in descending order. Null for every whole number.</summary>
    public IReadOnlyList<float>? Sizes { get; init; }
}
