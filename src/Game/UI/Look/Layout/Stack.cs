namespace Harborside.Game.UI;

/// <summary>Views in a line with equal gaps. A row begins where its language begins to read.</summary>
public sealed class Stack(Axis direction, float gap) : LayoutGroup
{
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
        return new LayoutSize(min + more, preferred + more, -1);
    }

    protected override void Place(Axis axis)
    {
        if (axis == direction)
            PlaceAlong(axis);
        else
            PlaceAcross(axis);
    }

    private float Gaps => gap * Math.Max(0, LaidOut.Count - 1);

    // Whoever has a share takes what the others leave; where there is too little, all give way as far as they can.
    private void PlaceAlong(Axis axis)
    {
        var (shares, kept, spare) = (0f, Gaps, 0f);
        foreach (var child in LaidOut)
        {
            var size = child.GetLayoutSize(axis);
            var share = ShareOf(child);
            shares += share;
            kept += share > 0 ? 0 : size.Preferred;
            spare += share > 0 ? 0 : size.Preferred - size.Min;
        }
        var free = GetRoom(axis) - kept;
        var giving = free < 0 && spare > 0 ? Math.Min(1, -free / spare) : 0;
        var position = shares == 0 ? Math.Max(0, free) / 2 : 0;
        foreach (var child in LaidOut)
        {
            var size = child.GetLayoutSize(axis);
            var share = ShareOf(child);
            var length = share > 0 ? Math.Max(0, free) * share / shares : size.Preferred - ((size.Preferred - size.Min) * giving);
            var isMirrored = axis == Axis.Horizontal && Reading.IsRightToLeft;
            PlaceChild(child, axis, isMirrored ? GetRoom(axis) - position - length : position, length);
            position += length + gap;
        }
    }

    private void PlaceAcross(Axis axis)
    {
        var room = GetRoom(axis);
        foreach (var child in LaidOut)
        {
            var stand = Placement.AcrossOf(child, axis);
            var size = child.GetLayoutSize(axis);
            var length = stand == Stand.Fill ? room : Math.Min(size.Preferred, Math.Max(size.Min, room));
            if (axis == Axis.Horizontal && Reading.IsRightToLeft)
                stand = stand switch { Stand.Start => Stand.End, Stand.End => Stand.Start, _ => stand };
            var free = stand switch { Stand.Start => 0, Stand.End => room - length, _ => (room - length) / 2 };
            PlaceChild(child, axis, free, length);
        }
    }

    private static float ShareOf(SceneObject child) => child.Get<Placement>()?.Share ?? 0;
}
