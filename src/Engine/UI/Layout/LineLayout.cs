namespace Harborside.Engine;

/// <summary>Arranges children one after another, in a row or in a column.</summary>
public sealed class LineLayout(Axis direction) : LayoutGroup
{
    public float Spacing
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The last child comes first.</summary>
    public bool IsReversed
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Whether children get the width that they want; otherwise they keep their own.</summary>
    public bool SetsWidth
    {
        get;
        set => Set(ref field, value);
    } = true;

    public bool SetsHeight
    {
        get;
        set => Set(ref field, value);
    } = true;

    /// <summary>Whether children take all room along the line, flexible or not.</summary>
    public bool Spreads
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Whether children are as wide as the column or as high as the row.</summary>
    public bool Fills
    {
        get;
        set => Set(ref field, value);
    }

    protected override LayoutSize Measure(Axis axis)
    {
        var (min, preferred, flexible) = (0f, 0f, 0f);
        foreach (var child in LaidOut)
        {
            var size = GetSize(child, axis);
            if (axis == direction)
                (min, preferred, flexible) = (min + size.Min, preferred + size.Preferred, flexible + size.Flexible);
            else
                (min, preferred, flexible) = (Math.Max(min, size.Min), Math.Max(preferred, size.Preferred), Math.Max(flexible, size.Flexible));
        }
        var more = GetPadding(axis) + (axis == direction ? Spacing * Math.Max(0, LaidOut.Count - 1) : 0);
        return new LayoutSize(min + more, preferred + more, flexible);
    }

    protected override void Place(Axis axis)
    {
        if (axis == direction)
            PlaceAlong(axis);
        else
            PlaceAcross(axis);
    }

    private void PlaceAlong(Axis axis)
    {
        var (min, preferred, flexible) = Measure(axis);
        var room = GetRoom(axis);
        var surplus = Math.Max(0, room - preferred);
        var share = preferred > min ? Math.Clamp((room - min) / (preferred - min), 0, 1) : 1;
        var isFull = surplus > 0 && (flexible > 0 || Spreads);
        var position = isFull ? (axis == Axis.Horizontal ? Padding.Left : Padding.Top) : GetStart(axis, preferred - GetPadding(axis));
        if (surplus == 0)
            position = axis == Axis.Horizontal ? Padding.Left : Padding.Top;
        for (var index = 0; index < LaidOut.Count; index++)
        {
            var child = LaidOut[IsReversed ? LaidOut.Count - 1 - index : index];
            var size = GetSize(child, axis);
            var length = size.Min + ((size.Preferred - size.Min) * share);
            if (flexible > 0)
                length += surplus * size.Flexible / flexible;
            else if (Spreads)
                length += surplus / LaidOut.Count;
            PlaceChild(child, axis, position, Sets(axis) ? length : null);
            position += length + Spacing;
        }
    }

    private void PlaceAcross(Axis axis)
    {
        var room = GetRoom(axis) - GetPadding(axis);
        foreach (var child in LaidOut)
        {
            var size = GetSize(child, axis);
            var length = Fills || size.Flexible > 0 ? Math.Max(size.Min, room) : Math.Clamp(size.Preferred, size.Min, Math.Max(size.Min, room));
            PlaceChild(child, axis, GetStart(axis, length), Sets(axis) ? length : null);
        }
    }

    private bool Sets(Axis axis) => axis == Axis.Horizontal ? SetsWidth : SetsHeight;

    private LayoutSize GetSize(SceneObject child, Axis axis)
    {
        if (Sets(axis))
            return child.GetLayoutSize(axis);
        var own = axis == Axis.Horizontal ? child.Rect.Size.X : child.Rect.Size.Y;
        return new LayoutSize(own, own, 0);
    }
}
