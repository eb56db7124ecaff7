using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Harborside.Game.UI;

public abstract partial class RecyclerScrollRect<TView, TElement>
{
    /// <inheritdoc cref="ScrollToElement(int, bool)"/>
    public TView? ScrollToElement(TElement element, bool offsetWithPadding = false) => ScrollToElement(IndexOf(element), offsetWithPadding);

    /// <summary>
    /// Scrolls to an element at once, and returns its view. In vertical lists the element is then at the lower edge of the viewport, in
    /// horizontal ones at the start.
    /// </summary>
    /// <param name="index">The index, which is clamped to the valid range.</param>
    /// <param name="offsetWithPadding">Whether to leave the padding of the list free before the element.</param>
    public TView? ScrollToElement(int index, bool offsetWithPadding = false)
    {
        if (!CanScrollTo(ref index, nameof(ScrollToElement)))
            return null;
        ScrollToNormalizedPosition(FindPosition(index, offsetWithPadding));
        return _views[index];
    }

    /// <inheritdoc cref="ScrollToElementOverTime(int, float, Action?, bool)"/>
    public void ScrollToElementOverTime(TElement element, float duration, Action? callback = null, bool offsetWithPadding = false) =>
        ScrollToElementOverTime(IndexOf(element), duration, callback, offsetWithPadding);

    /// <summary>
    /// Scrolls to an element with an animation. The callback is called at the end, unless another scroll call interrupts it.
    /// </summary>
    public void ScrollToElementOverTime(int index, float duration, Action? callback = null, bool offsetWithPadding = false)
    {
        if (CanScrollTo(ref index, nameof(ScrollToElementOverTime)))
            ScrollToNormalizedPositionOverTime(FindPosition(index, offsetWithPadding), duration, callback);
    }

    /// <summary>Scrolls at once, and ends any other movement of the list.</summary>
    public void ScrollToNormalizedPosition(Vector2 position)
    {
        StopScrollRoutine();
        Position = position;
    }

    /// <summary>Finds the view of an element, if the element is visible.</summary>
    public bool TryGetElementView(TElement element, [NotNullWhen(true)] out TView? view)
    {
        view = _views.Where((row, index) => row != null && EqualityComparer<TElement>.Default.Equals(Elements![index], element)).FirstOrDefault();
        return view != null;
    }

    private int IndexOf(TElement element) => Elements?.IndexOf(element) ?? -1;

    private bool CanScrollTo(ref int index, string context)
    {
        if (Elements == null)
            Log.Warning($"Failed {context}, since this {GetType().Name} is not yet initialized!");
        if (Elements is not { Count: > 0 })
            return false;
        index = Math.Clamp(index, 0, Elements.Count - 1);
        UpdateViewportSize();
        return true;
    }

    private Vector2 FindPosition(int index, bool offsetWithPadding)
    {
        var area = _layoutData!.LayoutElements[index];
        var padding = new Vector2(_dynamicLayout.Padding.Left, _dynamicLayout.Padding.Bottom) * (offsetWithPadding ? 2 : 1);
        var room = Vector2.Max(Content.Size - Viewport.Size, Vector2.One);
        var isMirrored = _layoutData.Anchor.X == 1;
        var before = new Vector2(isMirrored ? Content.Size.X - area.Right : area.X, area.Y);
        var position = Vector2.Clamp((before - padding) / room, Vector2.Zero, Vector2.One);
        return isMirrored ? position with { X = 1 - position.X } : position;
    }
}
