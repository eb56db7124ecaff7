using System.Numerics;

namespace Harborside.Engine;

/// <summary>The positions between which the content of a scroll view may be. If there is nothing to scroll, both are the same.</summary>
internal readonly record struct ScrollRange(Vector2 Min, Vector2 Max)
{
    /// <summary>1 along the axes in which there is something to scroll, otherwise 0.</summary>
    public Vector2 ScrollableAxes => new(Min.X < Max.X ? 1 : 0, Min.Y < Max.Y ? 1 : 0);

    public static ScrollRange Of(ScrollView view)
    {
        // How far the content would have to move until its edges meet those of the viewport.
        var (content, window) = (view.Content, view.Viewport.Rect);
        var place = new Vector2(content.Position.X, content.Position.Y);
        var toMin = window.Min - (place + content.Rect.Min);
        var toMax = window.Max - (place + content.Rect.Max);
        var aligned = toMin + ((toMax - toMin) * view.Alignment.ToPoint());
        var axes = new Vector2(view.IsHorizontal ? 1 : 0, view.IsVertical ? 1 : 0);
        var now = content.AnchoredPosition;
        return new ScrollRange(now + (axes * Vector2.Min(toMax, aligned)), now + (axes * Vector2.Max(toMin, aligned)));
    }

    /// <summary>How far a position is outside the range.</summary>
    public Vector2 GetBeyond(Vector2 position) => position - Vector2.Clamp(position, Min, Max);

    /// <summary>
    /// Returns where the content is shown if the player drags it to a position. Outside the range, the content follows the pointer less and
    /// less, and never leaves the viewport.
    /// </summary>
    public Vector2 Pull(Vector2 position, Vector2 window)
    {
        var beyond = GetBeyond(position);
        return position - beyond + (ScrollableAxes * new Vector2(Soften(beyond.X, window.X), Soften(beyond.Y, window.Y)));

        static float Soften(float pull, float room)
        {
            var strength = MathF.Abs(pull) * 0.55f / Math.Max(1, room);
            return MathF.Sign(pull) * room * strength / (strength + 1);
        }
    }
}
