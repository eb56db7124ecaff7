using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// Moves its content under a window: it follows the finger, goes on when it is let go, and gives way softly at its ends.
/// </summary>
public class ScrollView : Component, IDragBegin, IDrag, IDragEnd, IWheel, IPointerDown
{
    // The share of its speed that the content keeps after a second.
    private const float KeptSpeed = 0.135f;
    private const float SpringTime = 0.1f;
    private const float SlowestSpeed = 4;
    private const float WheelStep = 90;

    private Vector2 _speed;
    private Vector2 _grip;
    private Vector2 _gripped;
    private Vector2 _last;
    private bool _isDragged;

    /// <summary>Raised when the content moved, or its ends did.</summary>
    public event Action? Scrolled;

    public required UIRect Content { get; init; }

    /// <summary>The window; its mask is beside it.</summary>
    public required UIRect Viewport { get; init; }

    public bool IsHorizontal { get; set; }

    public bool IsVertical { get; set; } = true;

    /// <summary>Whether the content may be pulled a little beyond its ends.</summary>
    public bool IsElastic { get; set; } = true;

    /// <summary>Whether the player may move it; code always may.</summary>
    public bool TakesPointers { get; set; } = true;

    /// <summary>Units a second.</summary>
    public Vector2 Speed
    {
        get => _speed;
        set => _speed = value;
    }

    /// <summary>0 to 1 from left to right and from bottom to top.</summary>
    public Vector2 Position
    {
        get
        {
            var (min, max) = GetBounds();
            return new Vector2(
                min.X < max.X ? (max.X - Content.AnchoredPosition.X) / (max.X - min.X) : 0,
                min.Y < max.Y ? (max.Y - Content.AnchoredPosition.Y) / (max.Y - min.Y) : 1);
        }

        set
        {
            var (min, max) = GetBounds();
            _speed = Vector2.Zero;
            MoveTo(max - ((max - min) * Vector2.Clamp(value, Vector2.Zero, Vector2.One)));
        }
    }

    void IPointerDown.OnPointerDown(Pointer pointer) => _speed = Vector2.Zero;

    void IDragBegin.OnDragBegin(Pointer pointer)
    {
        _isDragged = TakesPointers;
        _grip = ToViewport(pointer);
        _gripped = Content.AnchoredPosition;
    }

    void IDrag.OnDrag(Pointer pointer)
    {
        if (!_isDragged)
            return;
        var wanted = Allow(_gripped + ToViewport(pointer) - _grip);
        var beyond = GetBeyond(wanted);
        MoveTo(wanted - beyond + (IsElastic ? Stretch(beyond) : Vector2.Zero));
    }

    void IDragEnd.OnDragEnd(Pointer pointer) => _isDragged = false;

    void IWheel.OnWheel(Pointer pointer, float notches)
    {
        if (!TakesPointers)
            return;
        var step = IsVertical ? new Vector2(0, -notches * WheelStep) : new Vector2(notches * WheelStep, 0);
        var wanted = Content.AnchoredPosition + step;
        MoveTo(wanted - GetBeyond(wanted));
        _speed = Vector2.Zero;
    }

    protected internal override void OnLateUpdate()
    {
        var time = (float)Application.Current.Clock.RealDelta;
        if (time <= 0)
            return;
        if (_isDragged)
        {
            // Averaged over some frames, so that a finger that stops before it lifts throws nothing.
            _speed = Vector2.Lerp(_speed, (Content.AnchoredPosition - _last) / time, Math.Min(1, time * 10));
        }
        else
        {
            Coast(time);
        }
        _last = Content.AnchoredPosition;
    }

    protected internal override void OnDisabled() => (_speed, _isDragged) = (Vector2.Zero, false);

    protected internal override void OnSizeChanged() => Scrolled?.Invoke();

    /// <summary>The range of the content's position.</summary>
    protected (Vector2 Min, Vector2 Max) GetBounds()
    {
        // Seen from where the content stands now: how far may each of its edges still go?
        var rect = Content.Rect;
        var place = new Vector2(Content.Position.X, Content.Position.Y);
        var window = Viewport.Rect;
        var toRight = window.X - (place.X + rect.X);
        var toLeft = window.Right - (place.X + rect.Right);
        var toTop = window.Top - (place.Y + rect.Top);
        var toBottom = window.Y - (place.Y + rect.Y);
        var now = Content.AnchoredPosition;

        // What fits stays at its beginning: left and top.
        return (new Vector2(now.X + Math.Min(toLeft, toRight), now.Y + toTop), new Vector2(now.X + toRight, now.Y + Math.Max(toBottom, toTop)));
    }

    private void Coast(float time)
    {
        var beyond = GetBeyond(Content.AnchoredPosition);
        if (_speed == Vector2.Zero && beyond == Vector2.Zero)
            return;
        _speed *= MathF.Pow(KeptSpeed, time);
        if (_speed.Length() < SlowestSpeed)
            _speed = Vector2.Zero;
        if (beyond != Vector2.Zero)
        {
            var back = beyond * (1 - MathF.Exp(-time / SpringTime));
            _speed *= MathF.Exp(-time / SpringTime);
            MoveTo(Content.AnchoredPosition + (_speed * time) - (beyond.Length() < 0.5f ? beyond : back));
            return;
        }
        var wanted = Content.AnchoredPosition + (_speed * time);
        MoveTo(IsElastic ? wanted : wanted - GetBeyond(wanted));
    }

    private void MoveTo(Vector2 position)
    {
        position = Allow(position);
        if (position == Content.AnchoredPosition)
            return;
        Content.AnchoredPosition = position;
        Scrolled?.Invoke();
    }

    private Vector2 Allow(Vector2 position)
    {
        var now = Content.AnchoredPosition;
        return new Vector2(IsHorizontal ? position.X : now.X, IsVertical ? position.Y : now.Y);
    }

    private Vector2 GetBeyond(Vector2 position)
    {
        var (min, max) = GetBounds();
        return Allow(position) - Vector2.Clamp(Allow(position), Vector2.Min(min, max), max);
    }

    // The further it is pulled the harder it goes; it never leaves the window.
    private Vector2 Stretch(Vector2 beyond)
    {
        return new Vector2(Soften(beyond.X, Viewport.Size.X), Soften(beyond.Y, Viewport.Size.Y));

        static float Soften(float pull, float room) => MathF.Sign(pull) * (1 - (1 / ((MathF.Abs(pull) * 0.55f / Math.Max(1, room)) + 1))) * room;
    }

    private Vector2 ToViewport(Pointer pointer) =>
        pointer.Press.Camera is { } camera ? Viewport.ToLocal(camera.ScreenToWorld(pointer.Position, Viewport.WorldDepth)) : Vector2.Zero;
}
