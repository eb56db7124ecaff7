namespace Harborside.Game.UI;

/// <summary>
/// Rows whose cells stand below each other: each column is as wide as its widest cell. A column in which nothing is to be seen takes no
/// room.
/// </summary>
/// <param name="spacing">Between the columns.</param>
/// <param name="rowSpacing">Between the rows.</param>
/// <param name="rowPadding">How far cells stay away from the ends of their row.</param>
public sealed class TableLayoutGroup(float spacing, float rowSpacing, float rowPadding) : LayoutGroup
{
    private readonly List<(LayoutSize Size, float Share)> _columns = [];

    protected override LayoutSize Measure(Axis axis)
    {
        if (axis == Axis.Vertical)
        {
            var gaps = rowSpacing * Math.Max(0, LaidOut.Count - 1);
            var height = LaidOut.Sum(static row => row.GetLayoutSize(Axis.Vertical).Preferred) + gaps;
            return new LayoutSize(height, height, -1);
        }
        MeasureColumns();
        var (min, preferred) = (0f, 0f);
        foreach (var (size, _) in _columns)
            (min, preferred) = (min + size.Min, preferred + size.Preferred);
        var edges = GetEdges();
        return new LayoutSize(min + edges, preferred + edges, -1);
    }

    protected override void Place(Axis axis)
    {
        if (axis == Axis.Horizontal)
        {
            PlaceColumns();
            return;
        }
        var position = 0f;
        foreach (var row in LaidOut)
        {
            var height = row.GetLayoutSize(Axis.Vertical).Preferred;
            PlaceChild(row, Axis.Vertical, position, height);
            for (var column = 0; column < _columns.Count; column++)
            {
                if (TryGetChild(row, column) is { } cell)
                    Stack.PlaceAcross(cell, Axis.Vertical, height);
            }
            position += height + rowSpacing;
        }
    }

    private static SceneObject? TryGetChild(SceneObject row, int column)
    {
        for (var index = 0; index < row.Children.Count; index++)
        {
            if (!row.Children[index].IgnoresLayout() && column-- == 0)
                return row.Children[index];
        }
        return null;
    }

    private void MeasureColumns()
    {
        _columns.Clear();
        for (var column = 0; ; column++)
        {
            var (size, share, isThere) = (default(LayoutSize), 0f, false);
            foreach (var row in LaidOut)
            {
                if (TryGetChild(row, column) is not { } cell)
                    continue;
                isThere = true;
                if (!cell.IsActive)
                    continue;
                var wanted = cell.GetLayoutSize(Axis.Horizontal);
                size = new LayoutSize(Math.Max(size.Min, wanted.Min), Math.Max(size.Preferred, wanted.Preferred), -1);
                share = Math.Max(share, Placement.ShareOf(cell));
            }
            if (!isThere)
                return;
            _columns.Add((size, share));
        }
    }

    private void PlaceColumns()
    {
        var room = GetRoom(Axis.Horizontal);
        var sharing = new SpaceDistribution(room - GetEdges());
        foreach (var (size, share) in _columns)
            sharing.Add(size, share);
        foreach (var row in LaidOut)
            PlaceChild(row, Axis.Horizontal, 0, room);
        var position = rowPadding;
        for (var column = 0; column < _columns.Count; column++)
        {
            var (size, share) = _columns[column];
            var width = sharing.GetLength(size, share);
            foreach (var row in LaidOut)
            {
                if (TryGetChild(row, column) is { } cell)
                    PlaceChild(cell, Axis.Horizontal, TextDirection.IsRightToLeft ? room - position - width : position, width);
            }
            position += size.Preferred > 0 ? width + spacing : 0;
        }
    }

    // What no cell can have.
    private float GetEdges()
    {
        var seen = 0;
        foreach (var (size, _) in _columns)
            seen += size.Preferred > 0 ? 1 : 0;
        return (2 * rowPadding) + (spacing * Math.Max(0, seen - 1));
    }
}
