namespace Harborside.Game.UI;

/// <summary>A row of a <see cref="TableLayoutGroup"/>. The table places the cells, because the columns of all rows are aligned.</summary>
public sealed class TableRow : LayoutGroup
{
    protected override LayoutSize Measure(Axis axis)
    {
        var size = default(LayoutSize);
        foreach (var cell in LaidOut)
        {
            var wanted = cell.GetLayoutSize(axis);
            size = new LayoutSize(Math.Max(size.Min, wanted.Min), Math.Max(size.Preferred, wanted.Preferred));
        }
        return size;
    }

    protected override void Place(Axis axis)
    {
    }
}
