using System.Numerics;

namespace Harborside.Engine;

/// <summary>Turns the movements of a pointer between press and release into drags and clicks.</summary>
public sealed partial class EventSystem
{
    private void Press(Pointer pointer, PointerButton button)
    {
        if (pointer.IsDown)
            return;
        UpdateHover(pointer);
        var clickable = PointerDispatch.FindHandler<IPointerClick>(pointer.Current.Object);
        pointer.IsDown = true;
        pointer.Button = button;
        pointer.IsDragging = false;
        pointer.MayClick = !IsSecondHalf || clickable == _lastClickable;
        pointer.Press = pointer.Current;
        pointer.PressPosition = pointer.Position;
        pointer.Delta = Vector2.Zero;
        var target = pointer.Current.Object;
        if (pointer.MayClick)
            Focus.OnPressed(target);
        pointer.Dragged = PointerDispatch.FindHandler<IDrag>(target);
        pointer.Pressed = PointerDispatch.Tell<IPointerDown>(target, pointer, static (role, source) => role.OnPointerDown(source))
            ?? pointer.Pressed ?? clickable;
        _lastClickable = clickable;
    }

    // Called once per frame, so that many move events in one frame cause only one drag event, and before a release.
    private void Update(Pointer pointer)
    {
        UpdateHover(pointer);
        if (pointer.IsDown && IsCovered(pointer))
        {
            CancelPress(pointer);
            EndDrag(pointer);
        }
        if (pointer.IsDown && pointer.Delta != Vector2.Zero)
            Drag(pointer);
        pointer.Delta = Vector2.Zero;
    }

    private void Drag(Pointer pointer)
    {
        // An object that can't use the drag calls PassDragOn; then the next one upwards is tried.
        while (!pointer.IsDragging)
        {
            if (!pointer.Dragged.Exists() || (pointer.Position - pointer.PressPosition).Length() < DragThreshold)
                return;
            pointer.IsDragging = true;
            PointerDispatch.Tell<IDragBegin>(pointer.Dragged, pointer, static (role, source) => role.OnDragBegin(source));
        }

        // A drag that moves another object, such as the list around a button, cancels the press.
        if (pointer.Pressed != pointer.Dragged)
            CancelPress(pointer);
        PointerDispatch.Tell<IDrag>(pointer.Dragged, pointer, static (role, source) => role.OnDrag(source));
    }

    // Whether something, such as a popup, has appeared in front of the pressed object. A drag may move across other objects: there only
    // those of another camera count, and only if they cover the place where the drag began as well.
    private bool IsCovered(Pointer pointer)
    {
        if (pointer.IsDragging)
            return pointer.Current.Camera != pointer.Press.Camera && HitTester.FindFirst(pointer.PressPosition).Camera != pointer.Press.Camera;
        return pointer.Pressed.Exists() && !pointer.Pressed.Contains(pointer.Current.Object)
            && !pointer.Pressed.Contains(HitTester.FindFirst(pointer.PressedPointOnScreen).Object);
    }

    private static void CancelPress(Pointer pointer)
    {
        PointerDispatch.Tell<IPointerUp>(pointer.Pressed, pointer, static (role, source) => role.OnPointerUp(source));
        (pointer.MayClick, pointer.Pressed) = (false, null);
    }

    private static void EndDrag(Pointer pointer)
    {
        if (pointer.IsDragging)
            PointerDispatch.Tell<IDragEnd>(pointer.Dragged, pointer, static (role, source) => role.OnDragEnd(source));
        (pointer.IsDragging, pointer.Dragged) = (false, null);
    }

    private SceneObject? FindClicked(Pointer pointer)
    {
        var pressed = PointerDispatch.FindHandler<IPointerClick>(pointer.Press.Object);
        if (pressed == PointerDispatch.FindHandler<IPointerClick>(pointer.Current.Object))
            return pressed;

        // The pressed object may have moved away under a resting pointer. That is still a click.
        var isResting = Vector2.Distance(pointer.Position, pointer.PressPosition) < DragThreshold;
        return isResting && pressed == PointerDispatch.FindHandler<IPointerClick>(HitTester.FindFirst(pointer.PressedPointOnScreen).Object) ? pressed : null;
    }

    // Returns whether it was a click.
    private bool Release(Pointer pointer, PointerButton button, bool isCancelled)
    {
        if (!pointer.IsDown || button != pointer.Button)
            return false;
        Update(pointer);
        pointer.IsDown = false;
        PointerDispatch.Tell<IPointerUp>(pointer.Pressed, pointer, static (role, source) => role.OnPointerUp(source));
        var clicked = pointer is { MayClick: true, IsDragging: false } && !isCancelled ? FindClicked(pointer) : null;
        if (clicked != null)
            PointerDispatch.Tell<IPointerClick>(clicked, pointer, static (role, source) => role.OnPointerClick(source));
        EndDrag(pointer);
        pointer.Pressed = null;
        if (pointer.Id != InputEvent.Mouse)
            PointerDispatch.Enter(pointer, null);
        return clicked != null;
    }
}
