namespace Harborside.Game.UI;

/// <summary>
/// Views down a column. Where that is too short they stand closer, and what still finds no room stands beside it, at the foot of another
/// column.
/// </summary>
public sealed class Columns(float gap, float leastGap) : LayoutGroup
{
    protected override LayoutSize Measure(Axis axis)
    {
        var (longest, all) = (0f, 0f);
        foreach (var child in LaidOut)
        {
            var size = child.GetLayoutSize(axis).Preferred;
            (longest, all) = (Math.Max(longest, size), all + size);
        }
        return axis == Axis.Horizontal
            ? new LayoutSize(longest, longest, -1)
            : new LayoutSize(longest, all + (gap * Math.Max(0, LaidOut.Count - 1)), -1);
    }

    protected override void Place(Axis axis)
    {
        if (axis == Axis.Horizontal)
        {
            foreach (var child in LaidOut)
                PlaceChild(child, axis, 0, child.GetLayoutSize(axis).Preferred);
            return;
        }
        // Only now are the heights known that tell where a column ends.
        var (beside, between) = (0f, gap);
        for (var first = 0; first < LaidOut.Count;)
        {
            var (end, width, height) = Gather(first);
            between = Math.Min(between, (GetRoom(axis) - height) / Math.Max(1, end - first - 1));
            var down = first == 0 ? 0 : GetRoom(axis) - height - (between * (end - first - 1));
            for (; first < end; first++)
            {
                var child = LaidOut[first];
                var start = beside + ((width - child.Rect.Size.X) / 2);
                PlaceChild(child, Axis.Horizontal, Reading.IsRightToLeft ? GetRoom(Axis.Horizontal) - start - child.Rect.Size.X : start);
                PlaceChild(child, axis, down, child.GetLayoutSize(axis).Preferred);
                down += child.Rect.Size.Y + between;
            }
            beside += width + gap;
        }
    }

    /// <summary>As many as fit below each other, at least one.</summary>
    private (int End, float Width, float Height) Gather(int first)
    {
        var (end, width, height) = (first, 0f, 0f);
        for (; end < LaidOut.Count; end++)
        {
            var next = height + LaidOut[end].GetLayoutSize(Axis.Vertical).Preferred;
            if (end > first && next + (leastGap * (end - first)) > GetRoom(Axis.Vertical))
                break;
            (width, height) = (Math.Max(width, LaidOut[end].Rect.Size.X), next);
        }
        return (end, width, height);
    }
}
