using System.Numerics;

namespace Harborside.Engine;

/// <summary>How the player scrolls: by dragging, and with the wheel and the keys.</summary>
public partial class ScrollView
{
    private const float WheelStep = 120;
    private const float AllTheWay = 1e6f;

    private Vector2 _dragStart;
    private Vector2 _contentAtDragStart;

    void IPointerDown.OnPointerDown(Pointer pointer) => _motion.Stop();

    void IDragBegin.OnDragBegin(Pointer pointer)
    {
        if (!CanFollow(pointer))
        {
            pointer.PassDragOn();
            return;
        }
        _isDragged = true;
        _dragStart = ToViewport(pointer);
        _contentAtDragStart = Content.AnchoredPosition;
        OnDragBegun();
    }

    void IDrag.OnDrag(Pointer pointer)
    {
        if (!_isDragged)
            return;
        MoveTo(Range.Pull(_contentAtDragStart + ToViewport(pointer) - _dragStart, Viewport.Size));
    }

    void IDragEnd.OnDragEnd(Pointer pointer)
    {
        _isDragged = false;
        OnDragEnded();
    }

    void IWheel.OnWheel(Pointer pointer, float notches)
    {
        if (TakesPointers)
            Glide(Application.Current.Events.IsWheelNatural ? notches * WheelStep : -notches * WheelStep);
    }

    bool IKeyHandler.OnKey(in InputEvent input)
    {
        var page = IsVertical ? Viewport.Size.Y : Viewport.Size.X;
        var distance = input.Key switch
        {
            Key.PageUp => -page,
            Key.PageDown => page,
            Key.Home => -AllTheWay,
            Key.End => AllTheWay,
            _ => 0,
        };
        if (distance == 0 || input.Kind != InputKind.KeyDown || !TakesPointers)
            return false;
        Glide(distance);
        return true;
    }

    /// <summary>Called when the player begins to drag the content.</summary>
    protected virtual void OnDragBegun()
    {
    }

    /// <summary>Called when the player releases the content.</summary>
    protected virtual void OnDragEnded()
    {
    }

    // If the content can't follow a drag, that is left to the scroll view around it, or to the button that is pressed.
    private bool CanFollow(Pointer pointer)
    {
        var freedom = Range.ScrollableAxes;
        if (!TakesPointers || freedom == Vector2.Zero)
            return false;
        var distance = Vector2.Abs(pointer.Position - pointer.PressPosition);
        var isAcross = freedom != Vector2.One && Vector2.Dot(distance, freedom) < Vector2.Dot(distance, Vector2.One - freedom);
        return !isAcross || PointerDispatch.FindHandler<IDrag>(Object.Parent) == null;
    }

    private Vector2 ToViewport(Pointer pointer) =>
        pointer.Press.Camera is { } camera ? Viewport.ToLocal(camera.ScreenToWorld(pointer.Position, Viewport.WorldDepth)) : Vector2.Zero;
}
