using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>The order of the elements in a list.</summary>
public enum LayoutDirection
{
    /// <summary>One column after the other.</summary>
    TopToBottom = 0,

    /// <summary>One row after the other.</summary>
    LeftToRight = 1,
}

/// <summary>
/// Arranges the elements of a list in lines across the scroll direction: rows if the list scrolls vertically, columns if it scrolls
/// horizontally. Each line is as thick as its largest element.
/// </summary>
public sealed record RecyclerLayout
{
    public Axis ScrollDirection { get; init; } = Axis.Vertical;

    /// <summary>The order of the elements. By default (null), they fill one line after the other.</summary>
    public LayoutDirection? LayoutDirection { get; init; }

    /// <summary>The maximum number of elements per line. If there is less room, lines have fewer elements.</summary>
    public int Columns { get; init; } = 1;

    public Vector2 Spacing { get; init; }

    public Insets Padding { get; init; }

    /// <summary>The alignment of the whole content, if it is smaller than the viewport.</summary>
    public TextAnchor ContentAlignment { get; init; } = TextAnchor.MiddleCenter;

    /// <summary>The alignment of an element in a larger cell.</summary>
    public TextAnchor ElementAlignment { get; init; } = TextAnchor.MiddleCenter;

    /// <summary>Whether lines are as long as the viewport, and elements fill their cells.</summary>
    public bool ForceExpand { get; init; }

    private bool IsVertical => ScrollDirection == Axis.Vertical;

    /// <summary>Calculates the positions of all elements.</summary>
    /// <param name="viewport">The size of the viewport.</param>
    public RecyclerLayoutData CalculateLayout<TElement>(IReadOnlyList<TElement> elements, Vector2 viewport)
        where TElement : IRecyclerElement
    {
        var isMirrored = TextDirection.IsRightToLeft;
        var point = ContentAlignment.ToPoint();
        var anchor = IsVertical ? new Vector2(point.X, 1) : new Vector2(isMirrored ? 1 : 0, point.Y);
        if (elements.Count == 0)
            return new RecyclerLayoutData(Vector2.Zero, anchor, []);

        var (columns, rows) = Measure(elements, viewport);
        var size = new Vector2(columns.End + Padding.Right, rows.End + Padding.Bottom);
        var places = new Rect[elements.Count];
        for (var index = 0; index < places.Length; index++)
        {
            var (column, row) = GetCell(index, columns.Count, rows.Count);
            var (width, height) = (columns.Sizes[column], rows.Sizes[row]);
            var cell = new Rect(columns.Starts[column], size.Y - rows.Starts[row] - height, width, height);
            if (isMirrored)
                cell = cell with { X = size.X - cell.Right };
            places[index] = ForceExpand ? cell : Align(elements[index].Size, cell);
        }
        return new RecyclerLayoutData(size, anchor, places);
    }

    private (Tracks Columns, Tracks Rows) Measure<TElement>(IReadOnlyList<TElement> elements, Vector2 viewport)
        where TElement : IRecyclerElement
    {
        var largest = Vector2.Zero;
        for (var index = 0; index < elements.Count; index++)
            largest = Vector2.Max(largest, elements[index].Size);
        var room = viewport - new Vector2(Padding.Horizontal, Padding.Vertical) + Spacing;
        var fitting = room / Vector2.Max(largest + Spacing, Vector2.One);
        var length = Math.Clamp((int)((IsVertical ? fitting.X : fitting.Y) + 0.001f), 1, Math.Max(1, Columns));
        var lines = (elements.Count + length - 1) / length;

        // A single line with fewer elements is shorter, so that ContentAlignment can centre it.
        var used = Math.Min(length, elements.Count);
        var (widths, heights) = (new float[IsVertical ? used : lines], new float[IsVertical ? lines : used]);
        for (var index = 0; index < elements.Count; index++)
        {
            var (column, row) = GetCell(index, widths.Length, heights.Length);
            widths[column] = Math.Max(widths[column], elements[index].Size.X);
            heights[row] = Math.Max(heights[row], elements[index].Size.Y);
        }
        if (ForceExpand && IsVertical)
            Array.Fill(widths, (room.X / length) - Spacing.X);
        else if (ForceExpand)
            Array.Fill(heights, (room.Y / length) - Spacing.Y);
        return (new Tracks(widths, Padding.Left, Spacing.X), new Tracks(heights, Padding.Top, Spacing.Y));
    }

    private (int Column, int Row) GetCell(int index, int columns, int rows) =>
        LayoutDirection is UI.LayoutDirection.LeftToRight || (LayoutDirection == null && IsVertical)
            ? (index % columns, index / columns)
            : (index / rows, index % rows);

    private Rect Align(Vector2 size, Rect cell)
    {
        var corner = cell.Min + ((cell.Size - size) * ElementAlignment.ToPoint());
        return new Rect(corner.X, corner.Y, size.X, size.Y);
    }

    /// <summary>The sizes and positions of all columns from the left, or of all rows from the top.</summary>
    private readonly struct Tracks
    {
        public Tracks(float[] sizes, float start, float gap)
        {
            (Sizes, Starts) = (sizes, new float[sizes.Length]);
            for (var index = 0; index < sizes.Length; index++)
            {
                Starts[index] = start;
                End = start + sizes[index];
                start = End + gap;
            }
        }

        public float[] Sizes { get; }

        public float[] Starts { get; }

        public int Count => Sizes.Length;

        public float End { get; }
    }
}
