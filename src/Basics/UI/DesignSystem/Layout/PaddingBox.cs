namespace Harborside.Game.UI;

/// <summary>Adds padding around a view. Left and right are swapped in right-to-left languages.</summary>
/// <param name="minPadding">The minimum padding on the left and right, for contents that need more room.</param>
public sealed class PaddingBox(Insets padding, float? minPadding = null) : LayoutGroup
{
    public Insets Padding
    {
        get;
        set
        {
            field = value;
            Application.Current.Canvases.Layout.Change(Object);
        }
    } = padding;

    protected override LayoutSize Measure(Axis axis)
    {
        var edges = axis == Axis.Horizontal ? Padding.Horizontal : Padding.Vertical;
        var min = axis == Axis.Horizontal && minPadding is { } side ? 2 * side : edges;
        var size = LaidOut.Count > 0 ? LaidOut[0].GetLayoutSize(axis) : default;
        return new LayoutSize(size.Min + min, size.Preferred + edges);
    }

    protected override void Place(Axis axis)
    {
        foreach (var child in LaidOut)
        {
            var room = GetRoom(axis);
            var wanted = child.GetLayoutSize(axis).Preferred;
            var (start, end) = axis == Axis.Vertical ? (Padding.Top, Padding.Bottom)
                : TextDirection.IsRightToLeft ? (Padding.Right, Padding.Left) : (Padding.Left, Padding.Right);
            if (axis == Axis.Horizontal && minPadding is { } min)
                start = end = Math.Clamp((room - wanted) / 2, min, Math.Max(min, Padding.Left));
            var length = room - start - end;
            if (Placement.AcrossOf(child, axis) != CrossAlignment.Fill && wanted < length)
                (start, length) = (start + ((length - wanted) / 2), wanted);
            PlaceChild(child, axis, start, length);
        }
    }
}
