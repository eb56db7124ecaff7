namespace Harborside.Game.UI;

/// <summary>A grid of equal cells. It has the given number of columns, or fewer if they would become too narrow.</summary>
public sealed class EqualCellGrid(int columns, float gap, float minWidth) : LayoutGroup
{
    /// <summary>Whether the cells are centred if they don't fill the first row.</summary>
    public bool CentresSingleRow { get; set; }

    /// <summary>Whether the cells of the last row are centred if they don't fill it.</summary>
    public bool CentresLastRow { get; set; }

    protected override LayoutSize Measure(Axis axis)
    {
        var (min, preferred) = (0f, 0f);
        foreach (var child in LaidOut)
        {
            var size = child.GetLayoutSize(axis);
            (min, preferred) = (Math.Max(min, size.Min), Math.Max(preferred, size.Preferred));
        }
        if (axis == Axis.Horizontal)
            return new LayoutSize(Math.Max(min, minWidth), Length(columns, Math.Max(preferred, minWidth)));
        var height = Length(Rows, preferred);
        return new LayoutSize(height, height);
    }

    protected override void Place(Axis axis)
    {
        var lines = axis == Axis.Horizontal ? Columns : Rows;
        var cell = (GetRoom(axis) + gap) / Math.Max(1, lines) - gap;
        for (var index = 0; index < LaidOut.Count; index++)
        {
            var (row, column) = Math.DivRem(index, Columns);
            if (axis == Axis.Vertical)
            {
                PlaceChild(LaidOut[index], axis, row * (cell + gap), cell);
                continue;
            }
            var isCentred = CentresLastRow || (CentresSingleRow && Rows == 1);
            var usedColumns = isCentred ? Math.Min(Columns, LaidOut.Count - (row * Columns)) : Columns;
            if (TextDirection.IsRightToLeft)
                column = usedColumns - 1 - column;
            PlaceChild(LaidOut[index], axis, (((Columns - usedColumns) / 2f) + column) * (cell + gap), cell);
        }
    }

    private int Columns => Math.Clamp((int)((GetRoom(Axis.Horizontal) + gap + 0.01f) / (minWidth + gap)), 1, columns);

    private int Rows => (LaidOut.Count + Columns - 1) / Columns;

    private float Length(int lines, float cell) => Math.Max(0, (lines * (cell + gap)) - gap);
}
