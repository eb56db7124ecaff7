using System.Numerics;

namespace Harborside.Engine;

/// <summary>One press, from down to up: what it means is judged anew in each frame.</summary>
public sealed partial class EventSystem
{
    private void Press(Pointer pointer, PointerButton button)
    {
        if (pointer.IsDown)
            return;
        Look(pointer);
        (pointer.IsDown, pointer.Button, pointer.IsDragging) = (true, button, false);
        pointer.MayClick = !pointer.IsMouse || _arrivals.IsExpected(pointer.Position);
        (pointer.Press, pointer.PressPosition, pointer.Delta) = (pointer.Current, pointer.Position, Vector2.Zero);
        var target = pointer.Current.Object;
        Focus.OnPressed(target);
        pointer.Dragged = PointerDispatch.FindHandler<IDrag>(target);
        pointer.Pressed = PointerDispatch.Tell<IPointerDown>(target, pointer, static (role, who) => role.OnPointerDown(who))
            ?? pointer.Pressed ?? PointerDispatch.FindHandler<IPointerClick>(target);
    }

    // Once a frame for every pointer, however many movements the system reported.
    private void Follow(Pointer pointer)
    {
        Look(pointer);
        if (pointer.IsDown && IsCovered(pointer))
        {
            TakeBack(pointer);
            EndDrag(pointer);
        }
        if (pointer.IsDown && pointer.Delta != Vector2.Zero)
            Drag(pointer);
        pointer.Delta = Vector2.Zero;
    }

    private void Drag(Pointer pointer)
    {
        // Whoever has no use for the drag passes it on.
        while (!pointer.IsDragging)
        {
            if (!pointer.Dragged.Exists() || (pointer.Position - pointer.PressPosition).Length() < DragThreshold)
                return;
            pointer.IsDragging = true;
            PointerDispatch.Tell<IDragBegin>(pointer.Dragged, pointer, static (role, who) => role.OnDragBegin(who));
        }

        // Whoever is dragged away from a button didn't want to press it.
        if (pointer.Pressed != pointer.Dragged)
            TakeBack(pointer);
        PointerDispatch.Tell<IDrag>(pointer.Dragged, pointer, static (role, who) => role.OnDrag(who));
    }

    // Whether a window has come before what is held down or dragged. What is dragged may lead the finger over something else.
    private bool IsCovered(Pointer pointer)
    {
        if (pointer.IsDragging)
            return pointer.Current.Camera != pointer.Press.Camera && Raycasters.FindFirst(pointer.PressPosition).Camera != pointer.Press.Camera;
        return pointer.Pressed.Exists() && !PointerDispatch.IsSameOrParent(pointer.Pressed, pointer.Current.Object)
            && !PointerDispatch.IsSameOrParent(pointer.Pressed, Raycasters.FindFirst(pointer.PlaceOfPress).Object);
    }

    private static void TakeBack(Pointer pointer)
    {
        PointerDispatch.Tell<IPointerUp>(pointer.Pressed, pointer, static (role, who) => role.OnPointerUp(who));
        (pointer.MayClick, pointer.Pressed) = (false, null);
    }

    private static void EndDrag(Pointer pointer)
    {
        if (pointer.IsDragging)
            PointerDispatch.Tell<IDragEnd>(pointer.Dragged, pointer, static (role, who) => role.OnDragEnd(who));
        (pointer.IsDragging, pointer.Dragged) = (false, null);
    }

    private SceneObject? FindClicked(Pointer pointer)
    {
        var pressed = PointerDispatch.FindHandler<IPointerClick>(pointer.Press.Object);
        if (pressed == PointerDispatch.FindHandler<IPointerClick>(pointer.Current.Object))
            return pressed;

        // A finger that rests still means what has moved away under it.
        var isResting = Vector2.Distance(pointer.Position, pointer.PressPosition) < DragThreshold;
        return isResting && pressed == PointerDispatch.FindHandler<IPointerClick>(Raycasters.FindFirst(pointer.PlaceOfPress).Object) ? pressed : null;
    }

    // Returns whether it was a click.
    private bool Release(Pointer pointer, PointerButton button, bool isCancelled)
    {
        if (!pointer.IsDown || button != pointer.Button)
            return false;
        Follow(pointer);
        pointer.IsDown = false;
        PointerDispatch.Tell<IPointerUp>(pointer.Pressed, pointer, static (role, who) => role.OnPointerUp(who));
        var clicked = pointer is { MayClick: true, IsDragging: false } && !isCancelled ? FindClicked(pointer) : null;
        var isClick = clicked != null && DoubleClicks.IsMeantFor(clicked, Key.None, pointer.Position);
        if (isClick)
            PointerDispatch.Tell<IPointerClick>(clicked, pointer, static (role, who) => role.OnPointerClick(who));
        EndDrag(pointer);
        pointer.Pressed = null;
        if (pointer.Id != InputEvent.Mouse)
            PointerDispatch.Enter(pointer, null);
        return isClick;
    }
}
