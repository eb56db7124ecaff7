using System.Collections;
using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// Scrolls its content in a viewport. The content follows a drag, continues to move after it, and is elastic at its ends. The object also
/// needs a mask, and a graphic that pointers can hit.
/// </summary>
public partial class ScrollView : Component, IDragBegin, IDrag, IDragEnd, IWheel, IPointerDown, IKeyHandler, ILayoutElement
{
    private readonly ScrollMotion _motion = new();
    private Vector2 _lastPosition;
    private (Vector2 Content, Vector2 Window) _sizes;
    private bool _isDragged;
    private Routine? _scrollRoutine;

    /// <summary>Raised when the content has moved, or when its range has changed.</summary>
    public event Action? Scrolled;

    /// <summary>The object that moves. By default, an empty one that is attached to the upper edge of the viewport.</summary>
    public UIRect Content
    {
        get => field ??= new SceneObject("Content", CreateRectAtTop(), Viewport.Object).Rect;
        init;
    }

    /// <summary>The area in which the content is visible. By default, the view's own rectangle.</summary>
    public UIRect Viewport
    {
        get => field ?? Object.Rect;
        set;
    }

    public bool IsHorizontal { get; set; }

    public bool IsVertical { get; set; } = true;

    /// <summary>Whether the player can scroll. Code always can.</summary>
    public bool TakesPointers
    {
        get;
        set
        {
            field = value;
            if (!value)
                StopMoving();
        }
    } = true;

    /// <summary>The position of content that is smaller than the viewport.</summary>
    public TextAnchor Alignment { get; set; } = TextAnchor.UpperLeft;

    /// <summary>From 0 to 1: from left to right, and from bottom to top.</summary>
    public Vector2 Position
    {
        get
        {
            var (min, max) = Range;
            var now = Content.AnchoredPosition;
            var share = (max - now) / Vector2.Max(max - min, new Vector2(float.Epsilon));
            return new Vector2(min.X < max.X ? share.X : 0, min.Y < max.Y ? share.Y : 1);
        }

        set
        {
            var (min, max) = Range;
            _motion.Stop();
            MoveTo(max - ((max - min) * Vector2.Clamp(value, Vector2.Zero, Vector2.One)));
        }
    }

    /// <summary>The fraction of the content that is visible; 1 or more if all of it is.</summary>
    public Vector2 VisibleShare => Viewport.Size / Vector2.Max(Content.Size, Vector2.One);

    LayoutSize ILayoutElement.Width => LayoutSize.None;

    LayoutSize ILayoutElement.Height => IsVertical ? new LayoutSize(0, ContentHeight) : LayoutSize.None;

    /// <summary>The height that the viewport needs to show everything.</summary>
    protected virtual float ContentHeight => Content.Object.GetLayoutSize(Axis.Vertical).Preferred;

    private ScrollRange Range => ScrollRange.Of(this);

    /// <summary>Ends a drag, and the movement that follows it or a turn of the wheel.</summary>
    public void StopMoving()
    {
        _motion.Stop();
        _isDragged = false;
    }

    /// <summary>Scrolls smoothly until a part of the content is in the centre of the viewport, as far as its ends allow that.</summary>
    public void GlideTo(UIRect part) =>
        _motion.Glide(Viewport.Rect.Centre - Viewport.ToLocal(part.ToWorld(part.Rect.Centre)), Content.AnchoredPosition, Range);

    /// <summary>Scrolls smoothly by some distance: down or to the right, or back if it is negative.</summary>
    public void Glide(float onwards) =>
        _motion.Glide(IsVertical ? new Vector2(0, onwards) : new Vector2(-onwards, 0), Content.AnchoredPosition, Range);

    /// <summary>
    /// Scrolls to a position in the given number of seconds. The callback is called at the end, unless another call interrupts it.
    /// </summary>
    /// <param name="curve">By default, the speed stays the same.</param>
    public void ScrollToNormalizedPositionOverTime(
        Vector2 position, float duration, Action? callback = null, Func<float, float>? curve = null)
    {
        StopScrollRoutine();
        var routine = StartRoutine(ScrollOverTime(Position, position, duration, callback, curve ?? Ease.Linear));
        if (routine.IsRunning)
            _scrollRoutine = routine;
    }

    protected internal override void OnLateUpdate()
    {
        var time = (float)Application.Current.Clock.RealDelta;
        if (time <= 0)
            return;
        HandleNewSizes();
        if (_isDragged)
            _motion.MeasureSpeed(Content.AnchoredPosition - _lastPosition, time);
        else
            MoveTo(_motion.Step(Content.AnchoredPosition, Range, time));
        _lastPosition = Content.AnchoredPosition;
    }

    protected internal override void OnDisabled() => StopMoving();

    /// <summary>Raises <see cref="Scrolled"/> in the next frame, although neither the content nor the viewport has another size.</summary>
    protected void ResetRange() => _sizes = default;

    protected void StopScrollRoutine()
    {
        _scrollRoutine?.Stop();
        _scrollRoutine = null;
    }

    /// <summary>Called when the content has moved, or when its range has changed.</summary>
    protected virtual void OnScrolled() => Scrolled?.Invoke();

    private static UIRect CreateRectAtTop() =>
        new() { AnchorMin = new(0, 1), AnchorMax = Vector2.One, Pivot = new(0.5f, 1), SizeDelta = default };

    private IEnumerator ScrollOverTime(Vector2 from, Vector2 to, float duration, Action? callback, Func<float, float> curve)
    {
        for (var time = 0f; time < duration;)
        {
            time += Application.Current.Clock.Delta;
            Position = Vector2.Lerp(from, to, curve(Math.Min(time / duration, 1)));
            yield return null;
        }
        _scrollRoutine = null;
        Position = to;
        callback?.Invoke();
    }

    // If the size of the content or the viewport has changed, the content stays where it is, as far as its new range allows that.
    private void HandleNewSizes()
    {
        var sizes = (Content.Size, Viewport.Size);
        if (sizes == _sizes)
            return;
        _sizes = sizes;
        Content.AnchoredPosition -= Range.GetBeyond(Content.AnchoredPosition);
        OnScrolled();
    }

    private void MoveTo(Vector2 position)
    {
        if (position == Content.AnchoredPosition)
            return;
        Content.AnchoredPosition = position;
        OnScrolled();
    }
}
