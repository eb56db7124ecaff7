namespace Harborside.Game.UI;

/// <summary>A frame around one view. Left and right change with the language.</summary>
/// <param name="padding">How far the view stands from the edges.</param>
/// <param name="leastPadding">As far as it may come near the left and right edges when it needs the room.</param>
public sealed class PaddingBox(Insets padding, float? leastPadding = null) : LayoutGroup
{
    protected override LayoutSize Measure(Axis axis)
    {
        var edges = axis == Axis.Horizontal ? padding.Horizontal : padding.Vertical;
        var least = axis == Axis.Horizontal && leastPadding is { } side ? 2 * side : edges;
        var size = LaidOut.Count > 0 ? LaidOut[0].GetLayoutSize(axis) : default;
        return new LayoutSize(size.Min + least, size.Preferred + edges, -1);
    }

    protected override void Place(Axis axis)
    {
        foreach (var child in LaidOut)
        {
            var room = GetRoom(axis);
            var wanted = child.GetLayoutSize(axis).Preferred;
            var (start, end) = axis == Axis.Vertical ? (padding.Top, padding.Bottom)
                : TextDirection.IsRightToLeft ? (padding.Right, padding.Left) : (padding.Left, padding.Right);
            if (axis == Axis.Horizontal && leastPadding is { } least)
                start = end = Math.Clamp((room - wanted) / 2, least, Math.Max(least, padding.Left));
            var length = room - start - end;
            if (Placement.AcrossOf(child, axis) != CrossAlignment.Fill && wanted < length)
                (start, length) = (start + ((length - wanted) / 2), wanted);
            PlaceChild(child, axis, start, length);
        }
    }
}
