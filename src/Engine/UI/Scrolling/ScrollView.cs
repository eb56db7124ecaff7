using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// Moves its content under a window: it follows the finger, goes on when it is let go, and gives way softly at its ends. Beside it
/// stand a mask and a graphic that catches pointers.
/// </summary>
public class ScrollView : Component, IDragBegin, IDrag, IDragEnd, IWheel, IPointerDown, IKeys, ILayoutElement
{
    private const float WheelStep = 120;
    private const float AllTheWay = 1e6f;

    private readonly ScrollMotion _motion = new();
    private Vector2 _grip;
    private Vector2 _gripped;
    private Vector2 _last;
    private (Vector2 Content, Vector2 Window) _sizes;
    private bool _isDragged;

    /// <summary>Raised when the content moved, or its ends did.</summary>
    public event Action? Scrolled;

    /// <summary>What moves. Where none is given there is an empty object that hangs from the upper edge of the window.</summary>
    public UIRect Content
    {
        get => field ??= new SceneObject("Content", HangFromTop(), Viewport.Object).Rect;
        init;
    }

    /// <summary>The window; without one the view's own rectangle.</summary>
    public UIRect Viewport
    {
        get => field ?? Object.Rect;
        set;
    }

    public bool IsHorizontal { get; set; }

    public bool IsVertical { get; set; } = true;

    /// <summary>Whether the content may be pulled a little beyond its ends.</summary>
    public bool IsElastic { get; set; } = true;

    /// <summary>Whether the player may move it; code always may.</summary>
    public bool TakesPointers { get; set; } = true;

    /// <summary>Where content stands that is smaller than the window.</summary>
    public TextAnchor Alignment { get; set; } = TextAnchor.UpperLeft;

    /// <summary>Units a second.</summary>
    public Vector2 Speed
    {
        get => _motion.Speed;
        set => _motion.Speed = value;
    }

    /// <summary>0 to 1 from left to right and from bottom to top.</summary>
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

    /// <summary>How much of the content is seen; 1 or more is all of it.</summary>
    public Vector2 VisibleShare => Viewport.Size / Vector2.Max(Content.Size, Vector2.One);

    LayoutSize ILayoutElement.Width => LayoutSize.None;

    LayoutSize ILayoutElement.Height => IsVertical ? new LayoutSize(0, ContentHeight, -1) : LayoutSize.None;

    /// <summary>How high the window would like to be.</summary>
    protected virtual float ContentHeight => Content.Object.GetLayoutSize(Axis.Vertical).Preferred;

    private ScrollRange Range => ScrollRange.Of(this);

    /// <summary>Softly brings a part of the content into the middle of the window, as far as the ends allow that.</summary>
    public void GlideTo(UIRect part) =>
        _motion.Glide(Viewport.Rect.Centre - Viewport.ToLocal(part.ToWorld(part.Rect.Centre)), Content.AnchoredPosition, Range);

    /// <summary>Softly goes some way on: down, or to the right. A negative way leads back.</summary>
    public void Glide(float onwards) =>
        _motion.Glide(IsVertical ? new Vector2(0, onwards) : new Vector2(-onwards, 0), Content.AnchoredPosition, Range);

    void IPointerDown.OnPointerDown(Pointer pointer) => _motion.Stop();

    void IDragBegin.OnDragBegin(Pointer pointer)
    {
        if (!CanFollow(pointer))
        {
            pointer.PassDragOn();
            return;
        }
        _isDragged = true;
        _grip = ToViewport(pointer);
        _gripped = Content.AnchoredPosition;
        OnDragBegun();
    }

    void IDrag.OnDrag(Pointer pointer)
    {
        if (!_isDragged)
            return;
        var wanted = _gripped + ToViewport(pointer) - _grip;
        MoveTo(IsElastic ? Range.Pull(wanted, Viewport.Size) : wanted - Range.GetBeyond(wanted));
    }

    void IDragEnd.OnDragEnd(Pointer pointer)
    {
        _isDragged = false;
        OnDragEnded();
    }

    void IWheel.OnWheel(Pointer pointer, float notches)
    {
        if (TakesPointers)
            Glide(-notches * WheelStep);
    }

    bool IKeys.OnKey(in InputEvent input)
    {
        var page = IsVertical ? Viewport.Size.Y : Viewport.Size.X;
        var way = input.Key switch
        {
            Key.PageUp => -page,
            Key.PageDown => page,
            Key.Home => -AllTheWay,
            Key.End => AllTheWay,
            _ => 0,
        };
        if (way == 0 || input.Kind != InputKind.KeyDown || !TakesPointers)
            return false;
        Glide(way);
        return true;
    }

    protected internal override void OnLateUpdate()
    {
        var time = (float)Application.Current.Clock.RealDelta;
        if (time <= 0)
            return;
        NoticeSizes();
        if (_isDragged)
            _motion.Follow(Content.AnchoredPosition - _last, time);
        else
            MoveTo(_motion.Step(Content.AnchoredPosition, Range, IsElastic, time));
        _last = Content.AnchoredPosition;
    }

    protected internal override void OnDisabled()
    {
        _motion.Stop();
        _isDragged = false;
    }

    /// <summary>The player takes the content into his hand.</summary>
    protected virtual void OnDragBegun()
    {
    }

    /// <summary>He lets it go.</summary>
    protected virtual void OnDragEnded()
    {
    }

    /// <summary>The content moved, or its ends did.</summary>
    protected virtual void OnScrolled() => Scrolled?.Invoke();

    private static UIRect HangFromTop() =>
        new() { AnchorMin = new(0, 1), AnchorMax = Vector2.One, Pivot = new(0.5f, 1), SizeDelta = default };

    // What can't follow a movement leaves it to the scroll view around it, or to the button that is pressed.
    private bool CanFollow(Pointer pointer)
    {
        var freedom = Range.Freedom;
        if (!TakesPointers || freedom == Vector2.Zero)
            return false;
        var way = Vector2.Abs(pointer.Position - pointer.PressPosition);
        var isAcross = freedom != Vector2.One && Vector2.Dot(way, freedom) < Vector2.Dot(way, Vector2.One - freedom);
        return !isAcross || PointerDispatch.FindHandler<IDrag>(Object.Parent) == null;
    }

    // What grew or shrank stays where it is as far as it can.
    private void NoticeSizes()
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

    private Vector2 ToViewport(Pointer pointer) =>
        pointer.Press.Camera is { } camera ? Viewport.ToLocal(camera.ScreenToWorld(pointer.Position, Viewport.WorldDepth)) : Vector2.Zero;
}
