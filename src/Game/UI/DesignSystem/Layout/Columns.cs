namespace Harborside.Game.UI;

/// <summary>
/// Views down a column, and what finds no room there beside it, at the foot of another column. Nothing moves away below the mouse: while
/// that is near, whoever leaves keeps his place, and whoever comes stands last.
/// </summary>
public sealed class Columns(float gap) : LayoutGroup
{
    private const float Near = 30;

    private readonly List<SceneObject> _places = [];

    // Of all columns. The object may be as wide as the screen.
    private float _width;

    private bool IsMouseNear
    {
        get
        {
            var mouse = Object.GetInParents<Canvas>()?.Camera?.ScreenToWorld(Application.Current.Events.Pointers[0].Position);
            var area = Object.Rect.Rect;
            area = new Rect(TextDirection.IsRightToLeft ? area.Right - _width : area.X, area.Y, _width, area.Height);
            return mouse is { } place && area.Grow(Near).Contains(Transform.ToLocal(place));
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
        if (!IsMouseNear)
            _places.Clear();
        _places.AddRange(LaidOut.Except(_places));

        // Only now are the heights known that tell where a column ends.
        var beside = 0f;
        for (var first = 0; first < _places.Count;)
        {
            var (end, width, height) = Gather(first);
            var down = first == 0 ? 0 : GetRoom(axis) - height;
            for (; first < end; first++)
            {
                var child = _places[first];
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
        if (!_places.SequenceEqual(LaidOut) && !IsMouseNear)
            OnChildrenChanged();
    }

    // Whoever has left is as high as he was.
    private static float GetHeight(SceneObject child) => child.IsActive ? child.GetLayoutSize(Axis.Vertical).Preferred : child.Rect.Size.Y;

    /// <summary>As many as fit below each other, at least one.</summary>
    private (int End, float Width, float Height) Gather(int first)
    {
        var (end, width, height) = (first, 0f, 0f);
        for (; end < _places.Count; end++)
        {
            var next = height + (end > first ? gap : 0) + GetHeight(_places[end]);
            if (end > first && next > GetRoom(Axis.Vertical))
                break;
            (width, height) = (Math.Max(width, _places[end].Rect.Size.X), next);
        }
        return (end, width, height);
    }
}
