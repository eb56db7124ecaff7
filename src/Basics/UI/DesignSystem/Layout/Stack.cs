namespace Harborside.Game.UI;

/// <summary>Arranges views in a row or column with equal gaps. In right-to-left languages rows begin on the right.</summary>
public sealed class Stack(Axis direction, float gap) : LayoutGroup
{
    /// <summary>Places a view across its row or column, according to its alignment.</summary>
    internal static void PlaceAcross(SceneObject child, Axis axis, float room)
    {
        var alignment = Placement.AcrossOf(child, axis);
        var size = child.GetLayoutSize(axis);
        var length = alignment == CrossAlignment.Fill ? room : Math.Min(size.Preferred, Math.Max(size.Min, room));
        if (axis == Axis.Horizontal && TextDirection.IsRightToLeft)
            alignment = alignment switch { CrossAlignment.Start => CrossAlignment.End, CrossAlignment.End => CrossAlignment.Start, _ => alignment };
        var free = alignment switch { CrossAlignment.Start => 0, CrossAlignment.End => room - length, _ => (room - length) / 2 };
        PlaceChild(child, axis, free, length);
    }

    protected override LayoutSize Measure(Axis axis)
    {
        var (min, preferred) = (0f, 0f);
        foreach (var child in LaidOut)
        {
            var size = child.GetLayoutSize(axis);
            (min, preferred) = axis == direction
                ? (min + size.Min, preferred + size.Preferred)
                : (Math.Max(min, size.Min), Math.Max(preferred, size.Preferred));
        }
        var more = axis == direction ? Gaps : 0;
        return new LayoutSize(min + more, preferred + more);
    }

    protected override void Place(Axis axis)
    {
        if (axis == direction)
            PlaceAlong(axis);
        else
            PlaceAcross(axis);
    }

    private float Gaps => gap * Math.Max(0, LaidOut.Count - 1);

    private void PlaceAlong(Axis axis)
    {
        var sharing = new SpaceDistribution(GetRoom(axis) - Gaps);
        foreach (var child in LaidOut)
            sharing.Add(child.GetLayoutSize(axis), Placement.ShareOf(child));
        var position = sharing.Rest / 2;
        foreach (var child in LaidOut)
        {
            var length = sharing.GetLength(child.GetLayoutSize(axis), Placement.ShareOf(child));
            var isMirrored = axis == Axis.Horizontal && TextDirection.IsRightToLeft;
            PlaceChild(child, axis, isMirrored ? GetRoom(axis) - position - length : position, length);
            position += length + gap;
        }
    }

    private void PlaceAcross(Axis axis)
    {
        foreach (var child in LaidOut)
            PlaceAcross(child, axis, GetRoom(axis));
    }
}
