using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// Graphics that fade as one picture, so that those in front still hide those behind them: they are drawn opaque, and then what was behind
/// them is drawn over them again.
/// </summary>
internal sealed class FadingGroup(int start, int end, float alpha)
{
    private ClipArea _area = new(default);

    /// <summary>The index of the first graphic in the canvas.</summary>
    public int Start => start;

    /// <summary>The index after the last graphic.</summary>
    public int End => end;

    /// <summary>Adapts the group to the present positions of its graphics.</summary>
    public void Fit(ReadOnlySpan<CanvasItem> items)
    {
        var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        foreach (ref readonly var item in items[start..end])
        {
            var seen = item.Clip == null ? item.Bounds : item.Bounds.Intersect(item.Clip.Area);
            if (seen.Width > 0 && seen.Height > 0)
                (min, max) = (Vector2.Min(min, seen.Min), Vector2.Max(max, seen.Max));
        }
        var area = min.X < max.X ? Rect.Between(min, max) : default;
        if (_area.Area != area)
            _area = new ClipArea(area);
    }

    /// <summary>Keeps what is behind the group. Must be called before its graphics are drawn.</summary>
    public void Begin(DrawList list, SortKey key) => Add(list, key, Material.KeepsBehind, 1);

    /// <summary>Draws what was behind the group over it, the more the less of the group is visible.</summary>
    public void Finish(DrawList list, SortKey key) => Add(list, key, Material.ShowsBehind, 1 - alpha);

    private void Add(DrawList list, SortKey key, Material material, float opacity)
    {
        var (area, rgba) = (_area.Area, Colour.White.WithAlpha(opacity).ToRgba());
        if (area.Width > 0)
            list.Add(key, Texture.Behind, material, _area, [At(area.X, area.Y), At(area.X, area.Top), At(area.Right, area.Top), At(area.Right, area.Y)]);

        Vertex At(float x, float y) => new(new Vector2(x, y), default, rgba);
    }
}
