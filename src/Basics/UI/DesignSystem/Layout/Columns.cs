namespace Harborside.Game.UI;

/// <summary>
/// Arranges views in a column. Those that don't fit go into further columns beside it, aligned to the bottom. While the pointer is near,
/// nothing moves: the space of removed views stays empty, and new ones are added at the end.
/// </summary>
public sealed class Columns(float gap) : LayoutGroup
{
    private const float NearDistance = 30;

    private readonly List<SceneObject> _slots = [];

    // The width of all columns together. The object itself may be as wide as the screen.
    private float _width;

    private bool IsMouseNear
    {
        get
        {
            var mouse = Object.GetInParents<Canvas>()?.Camera?.ScreenToWorld(Application.Current.Events.Pointers[0].Position);
            var area = Object.Rect.Rect;
            area = new Rect(TextDirection.IsRightToLeft ? area.Right - _width : area.X, area.Y, _width, area.Height);
            return mouse is { } place && area.Grow(NearDistance).Contains(Transform.ToLocal(place));
        }
    }

    protected override LayoutSize Measure(Axis axis)
    {
        var (longest, all) = (0f, 0f);
        foreach (var child in LaidOut)
        {
            var size = child.GetLayoutSize(axis).Preferred;
            (longest, all) = (Math.Max(longest, size), all + size);
        }
        return axis == Axis.Horizontal
            ? new LayoutSize(longest, longest)
            : new LayoutSize(longest, all + (gap * Math.Max(0, LaidOut.Count - 1)));
    }

    protected override void Place(Axis axis)
    {
        if (axis == Axis.Horizontal)
        {
            foreach (var child in LaidOut)
                PlaceChild(child, axis, 0, child.GetLayoutSize(axis).Preferred);
            return;
        }
        if (!IsMouseNear)
            _slots.Clear();
        _slots.AddRange(LaidOut.Except(_slots));

        // Columns are formed here, because the heights are known only when the vertical axis is placed.
        var beside = 0f;
        for (var first = 0; first < _slots.Count;)
        {
            var (end, width, height) = FillColumn(first);
            var down = first == 0 ? 0 : GetRoom(axis) - height;
            for (; first < end; first++)
            {
                var child = _slots[first];
                var start = beside + ((width - child.Rect.Size.X) / 2);
                PlaceChild(child, Axis.Horizontal, TextDirection.IsRightToLeft ? GetRoom(Axis.Horizontal) - start - child.Rect.Size.X : start);
                PlaceChild(child, axis, down, GetHeight(child));
                down += child.Rect.Size.Y + gap;
            }
            beside += width + gap;
        }
        _width = beside;
    }

    protected override void OnUpdate()
    {
        if (!_slots.SequenceEqual(LaidOut) && !IsMouseNear)
            OnChildrenChanged();
    }

    // Removed views keep their last height.
    private static float GetHeight(SceneObject child) => child.IsActive ? child.GetLayoutSize(Axis.Vertical).Preferred : child.Rect.Size.Y;

    /// <summary>Finds the views for the next column: as many as fit below each other, but at least one.</summary>
    private (int End, float Width, float Height) FillColumn(int first)
    {
        var end = first;
        var width = 0f;
        var height = 0f;
        for (; end < _slots.Count; end++)
        {
            var next = height + (end > first ? gap : 0) + GetHeight(_slots[end]);
            if (end > first && next > GetRoom(Axis.Vertical))
                break;
            (width, height) = (Math.Max(width, _slots[end].Rect.Size.X), next);
        }
        return (end, width, height);
    }
}
