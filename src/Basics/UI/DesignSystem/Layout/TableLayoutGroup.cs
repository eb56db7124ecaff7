namespace Harborside.Game.UI;

/// <summary>
/// Arranges the cells of all rows in columns that are as wide as their widest cell. Columns without visible cells take no space.
/// </summary>
/// <param name="spacing">The distance between the columns.</param>
/// <param name="rowSpacing">The distance between the rows.</param>
/// <param name="rowPadding">The padding at the left and right ends of each row.</param>
public sealed class TableLayoutGroup(float spacing, float rowSpacing, float rowPadding) : LayoutGroup
{
    private readonly List<(LayoutSize Size, float Share)> _columns = [];

    /// <summary>The minimum widths that the columns should have. May have fewer items than there are columns.</summary>
    public IReadOnlyList<float> ColumnWidths { get; init; } = [];

    /// <summary>The minimum width that the rows should have.</summary>
    public float PreferredRowWidth { get; init; }

    /// <summary>The distances between the rows and the edges.</summary>
    public Insets Padding { get; init; }

    protected override LayoutSize Measure(Axis axis)
    {
        if (axis == Axis.Vertical)
        {
            var height = GetHeight();
            return new LayoutSize(height, height);
        }
        MeasureColumns();
        var (min, preferred) = (0f, 0f);
        foreach (var (size, _) in _columns)
            (min, preferred) = (min + size.Min, preferred + size.Preferred);
        var edges = GetSpacing() + Padding.Horizontal;
        return new LayoutSize(min + edges, Math.Max(preferred + edges, PreferredRowWidth));
    }

    protected override void Place(Axis axis)
    {
        if (axis == Axis.Horizontal)
        {
            PlaceColumns();
            return;
        }
        var position = Padding.Top;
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
            var size = default(LayoutSize);
            var share = 0f;
            var exists = false;
            foreach (var row in LaidOut)
            {
                if (TryGetChild(row, column) is not { } cell)
                    continue;
                exists = true;
                if (!cell.IsActive)
                    continue;
                var wanted = cell.GetLayoutSize(Axis.Horizontal);
                size = new LayoutSize(Math.Max(size.Min, wanted.Min), Math.Max(size.Preferred, wanted.Preferred));
                share = Math.Max(share, Placement.ShareOf(cell));
            }
            if (!exists)
                return;
            if (size.Preferred > 0 && column < ColumnWidths.Count)
                size = size with { Preferred = Math.Max(size.Preferred, ColumnWidths[column]) };
            _columns.Add((size, share));
        }
    }

    private void PlaceColumns()
    {
        var room = GetRoom(Axis.Horizontal) - Padding.Horizontal;
        var sharing = new SpaceDistribution(room - GetSpacing());
        foreach (var (size, share) in _columns)
            sharing.Add(size, share);
        foreach (var row in LaidOut)
            PlaceChild(row, Axis.Horizontal, Padding.Left, room);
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

    private float GetHeight() =>
        LaidOut.Sum(static row => row.GetLayoutSize(Axis.Vertical).Preferred) + (rowSpacing * Math.Max(0, LaidOut.Count - 1)) + Padding.Vertical;

    // The width of all paddings and gaps between visible columns.
    private float GetSpacing()
    {
        var visible = 0;
        foreach (var (size, _) in _columns)
            visible += size.Preferred > 0 ? 1 : 0;
        return (2 * rowPadding) + (spacing * Math.Max(0, visible - 1));
    }
}
