using System.Numerics;
using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// Calculates the positions of a text's letters. Coordinates begin at the lower left corner of the area for the text, and y points up. Keep
/// one instance for each label: after the first texts it allocates nothing.
/// </summary>
public sealed class TextLayout
{
    private const float MoreHeightForTallScripts = 1.1f;

    private readonly List<TextLine> _lines = [];

    /// <summary>Width and height of the arranged text.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>The size of the letters, which may have been reduced to make the text fit.</summary>
    public float FontSize { get; private set; }

    /// <summary>The length of the text, including its markup.</summary>
    public int CharacterCount => Text.SourceLength;

    internal ShapedText Text { get; } = new();

    internal ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(_lines);

    /// <param name="text">The text, in the order in which it is read.</param>
    public void Arrange(ReadOnlySpan<char> text, in TextFormat format)
    {
        Text.Shape(text, format);
        FontSize = format.Size;
        Break(format);
        if (format.MinSize > 0 && !Fits(format))
            Fit(format);
        if (format is { HasEllipsis: true, IsWrapped: false, Extents.X: > 0 } && _lines.Count == 1 && Size.X > format.Extents.X)
        {
            Text.Shorten(FontSize, format.Extents.X, format);
            Break(format);
        }
        Place(format);
    }

    private void Fit(in TextFormat format)
    {
        if (format.Sizes is { } sizes)
        {
            FitInSteps(sizes, format);
            return;
        }
        var (fitting, tooLarge) = (format.MinSize, format.Size);
        while (tooLarge - fitting > 1)
        {
            FontSize = MathF.Floor((fitting + tooLarge) / 2);
            Break(format);
            if (Fits(format))
                fitting = FontSize;
            else
                tooLarge = FontSize;
        }
        FontSize = fitting;
        Break(format);
    }

    private void FitInSteps(IReadOnlyList<float> sizes, in TextFormat format)
    {
        for (var index = 0; index < sizes.Count && sizes[index] >= format.MinSize && !Fits(format); index++)
        {
            if (sizes[index] >= format.Size)
                continue;
            FontSize = sizes[index];
            Break(format);
        }
    }

    private bool Fits(in TextFormat format) =>
        Size.X <= format.Extents.X && Size.Y <= format.Extents.Y && !LineBreaker.HasCutWord(Text, _lines);

    private void Break(in TextFormat format)
    {
        var room = format is { IsWrapped: true, Extents.X: > 0 } ? format.Extents.X : float.PositiveInfinity;
        if (format.BalancesLines && room < float.PositiveInfinity)
            LineBreaker.BreakEvenly(Text, FontSize, room, _lines);
        else
            LineBreaker.Break(Text, FontSize, room, _lines);

        // Here, heights are measured downwards from the top of the first line. Place() converts them.
        var (width, top) = (0f, 0f);
        foreach (ref var line in CollectionsMarshal.AsSpan(_lines))
        {
            var natural = line.Size * (format.Font.Ascent + format.Font.Descent);
            var height = natural * (Text.IsTall ? MoreHeightForTallScripts : 1);
            var baseline = top + ((height - natural) / 2) + (line.Size * format.Font.Ascent);
            line = line with { Height = height, Baseline = -baseline, Bottom = -top - height };
            width = Math.Max(width, line.Width);
            top += height;
        }
        Size = new Vector2(width, top);
    }

    private void Place(in TextFormat format)
    {
        var (column, row) = ((int)format.Anchor % 3, (int)format.Anchor / 3);
        var top = format.Extents.Y + ((Size.Y - format.Extents.Y) * row / 2);
        foreach (ref var line in CollectionsMarshal.AsSpan(_lines))
        {
            var left = (format.Extents.X - line.Width) * column / 2;
            line = line with { Left = left, Baseline = line.Baseline + top, Bottom = line.Bottom + top };
            VisualOrder.Place(Text.Pieces[line.FirstPiece..line.EndPiece], left, FontSize, format.IsRightToLeft);
        }
    }
}
