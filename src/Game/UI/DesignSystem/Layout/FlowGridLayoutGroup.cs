using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>A grid of equal cells with a fixed number of columns or rows. An incomplete last row is indented by a part of a cell.</summary>
/// <param name="cellSize">The size of the cells. In narrow windows they become narrower.</param>
/// <param name="spacing">The distance between the cells.</param>
public sealed class FlowGridLayoutGroup(Vector2 cellSize, float spacing) : LayoutGroup
{
    public enum ConstraintType
    {
        FixedColumnCount = 0,
        FixedRowCount = 1,
    }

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
        var length = axis == Axis.Horizontal ? GetLength(CountX, cellSize.X) : GetLength(CountY, cellSize.Y);
        return new LayoutSize(axis == Axis.Horizontal ? 0 : length, length);
    }

    protected override void Place(Axis axis)
    {
        var columns = Math.Clamp(CountX, 1, Math.Max(1, LaidOut.Count));
        var rows = Divide(LaidOut.Count, columns);
        var room = GetRoom(axis);
        var width = Math.Min(cellSize.X, ((room + spacing) / columns) - spacing);
        var start = (room - GetLength(columns, width)) / 2;
        for (var index = 0; index < LaidOut.Count; index++)
        {
            var (row, column) = (index / columns, index % columns);
            if (axis == Axis.Vertical)
            {
                PlaceChild(LaidOut[index], axis, row * (cellSize.Y + spacing), cellSize.Y);
                continue;
            }
            var last = LaidOut.Count - (row * columns);
            var shift = row == rows - 1 && last < columns ? (float)last / columns : 0;
            var x = start + ((column + shift) * (width + spacing));
            PlaceChild(LaidOut[index], axis, TextDirection.IsRightToLeft ? room - x - width : x, width);
        }
    }

    private static int Divide(int count, int by) => (count + by - 1) / by;

    private float GetLength(int count, float cell) => (count * (cell + spacing)) - spacing;

    private void Set<T>(ref T field, T value)
    {
        field = value;
        OnChildrenChanged();
    }
}
