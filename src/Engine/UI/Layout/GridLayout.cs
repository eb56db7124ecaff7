using System.Numerics;

namespace Harborside.Engine;

/// <summary>Arranges children in cells of one size: rows from the top, as many columns as fit or as are asked for.</summary>
public sealed class GridLayout : LayoutGroup
{
    public Vector2 CellSize
    {
        get;
        set => Set(ref field, value);
    } = new(100);

    public Vector2 Spacing
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>0 takes as many as the width has room for.</summary>
    public int Columns
    {
        get;
        set => Set(ref field, value);
    }

    protected override LayoutSize Measure(Axis axis)
    {
        if (axis == Axis.Horizontal)
        {
            var least = GetLength(Math.Max(1, Columns), CellSize.X, Spacing.X) + Padding.Horizontal;
            var most = GetLength(Columns > 0 ? Columns : Math.Max(1, LaidOut.Count), CellSize.X, Spacing.X) + Padding.Horizontal;
            return new LayoutSize(least, most, 0);
        }
        var height = GetLength((LaidOut.Count + CountColumns() - 1) / CountColumns(), CellSize.Y, Spacing.Y) + Padding.Vertical;
        return new LayoutSize(height, height, 0);
    }

    protected override void Place(Axis axis)
    {
        var columns = CountColumns();
        var (count, cell, spacing) = axis == Axis.Horizontal
            ? (Math.Min(columns, LaidOut.Count), CellSize.X, Spacing.X)
            : ((LaidOut.Count + columns - 1) / columns, CellSize.Y, Spacing.Y);
        var start = GetStart(axis, GetLength(count, cell, spacing));
        for (var index = 0; index < LaidOut.Count; index++)
            PlaceChild(LaidOut[index], axis, start + ((axis == Axis.Horizontal ? index % columns : index / columns) * (cell + spacing)), cell);
    }

    private static float GetLength(int cells, float cell, float spacing) => Math.Max(0, (cells * (cell + spacing)) - spacing);

    private int CountColumns() =>
        Columns > 0 ? Columns : Math.Max(1, (int)((GetRoom(Axis.Horizontal) - Padding.Horizontal + Spacing.X + 0.001f) / (CellSize.X + Spacing.X)));
}
