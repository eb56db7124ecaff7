using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>A grid of equal cells with a fixed number of columns or rows. An incomplete last row is indented by a part of a cell.</summary>
public sealed class FlowGridLayoutGroup : LayoutGroup
{
    public enum ConstraintType
    {
        FixedColumnCount = 0,
        FixedRowCount = 1,
    }

    /// <summary>The size of the cells. In narrow windows they become narrower.</summary>
    public Vector2 CellSize
    {
        get;
        set => Set(ref field, value);
    } = new(100);

    /// <summary>The distances between columns and between rows.</summary>
    public Vector2 Spacing
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The distances between the cells and the edges.</summary>
    public Insets Padding
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Where the cells are if they don't fill the object: from 0 at the start and the top to 1 at the end and the bottom.</summary>
    public Vector2 ChildAlignment
    {
        get;
        set => Set(ref field, value);
    } = new(0.5f, 0);

    public ConstraintType Constraint
    {
        get;
        set => Set(ref field, value);
    }

    public int ConstraintCount
    {
        get;
        set => Set(ref field, Math.Max(1, value));
    } = 2;

    private int CountX => Constraint is ConstraintType.FixedColumnCount ? ConstraintCount : Divide(LaidOut.Count, ConstraintCount);

    private int CountY => Constraint is ConstraintType.FixedColumnCount ? Divide(LaidOut.Count, ConstraintCount) : ConstraintCount;

    protected override LayoutSize Measure(Axis axis)
    {
        var length = axis == Axis.Horizontal
            ? GetLength(CountX, CellSize.X, Spacing.X) + Padding.Horizontal
            : GetLength(CountY, CellSize.Y, Spacing.Y) + Padding.Vertical;
        return new LayoutSize(axis == Axis.Horizontal ? 0 : length, length);
    }

    protected override void Place(Axis axis)
    {
        var columns = Math.Clamp(CountX, 1, Math.Max(1, LaidOut.Count));
        var rows = Divide(LaidOut.Count, columns);
        var room = GetRoom(Axis.Horizontal) - Padding.Horizontal;
        var width = Math.Min(CellSize.X, ((room + Spacing.X) / columns) - Spacing.X);
        var start = (room - GetLength(columns, width, Spacing.X)) * ChildAlignment.X;
        var top = Padding.Top + ((GetRoom(Axis.Vertical) - Padding.Vertical - GetLength(rows, CellSize.Y, Spacing.Y)) * ChildAlignment.Y);
        for (var index = 0; index < LaidOut.Count; index++)
        {
            var (row, column) = (index / columns, index % columns);
            if (axis == Axis.Vertical)
            {
                PlaceChild(LaidOut[index], axis, top + (row * (CellSize.Y + Spacing.Y)), CellSize.Y);
                continue;
            }
            var last = LaidOut.Count - (row * columns);
            var shift = row == rows - 1 && last < columns ? (float)last / columns : 0;
            var x = start + ((column + shift) * (width + Spacing.X));
            PlaceChild(LaidOut[index], axis, Padding.Left + (TextDirection.IsRightToLeft ? room - x - width : x), width);
        }
    }

    private static int Divide(int count, int by) => (count + by - 1) / by;

    private static float GetLength(int count, float cell, float gap) => (count * (cell + gap)) - gap;

    private void Set<T>(ref T field, T value)
    {
        field = value;
        OnChildrenChanged();
    }
}
