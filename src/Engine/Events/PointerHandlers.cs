namespace Harborside.Engine;

/// <summary>
/// Base of the interfaces through which components receive pointer events. An event goes to the object that was hit, or to its nearest
/// parent with a component that implements the interface.
/// </summary>
public interface IPointerHandler;

/// <summary>The pointer has moved onto the object or one of its children. All parents receive this event, too.</summary>
public interface IPointerEnter : IPointerHandler
{
    void OnPointerEnter(Pointer pointer);
}

public interface IPointerExit : IPointerHandler
{
    void OnPointerExit(Pointer pointer);
}

public interface IPointerDown : IPointerHandler
{
    void OnPointerDown(Pointer pointer);
}

/// <summary>A press that began on this object was released, wherever the pointer is, or cancelled. Comes before the click.</summary>
public interface IPointerUp : IPointerHandler
{
    void OnPointerUp(Pointer pointer);
}

/// <summary>The pointer was pressed and released on this object, without a drag.</summary>
public interface IPointerClick : IPointerHandler
{
    void OnPointerClick(Pointer pointer);
}

public interface IDragBegin : IPointerHandler
{
    void OnDragBegin(Pointer pointer);
}

/// <summary>Makes an object draggable. Called once per frame while the pointer moves.</summary>
public interface IDrag : IPointerHandler
{
    void OnDrag(Pointer pointer);
}

public interface IDragEnd : IPointerHandler
{
    void OnDragEnd(Pointer pointer);
}

public interface IWheel : IPointerHandler
{
    /// <param name="notches">Positive when the wheel turns away from the player.</param>
    void OnWheel(Pointer pointer, float notches);
}

/// <summary>A pinch gesture on a touchpad, with the pointer over the object.</summary>
public interface ITouchpadPinch : IPointerHandler
{
    /// <param name="scale">Distance of the fingers, divided by that at the last event.</param>
    void OnTouchpadPinch(Pointer pointer, float scale);
}

/// <summary>Receives key events while the object or one of its children has the focus.</summary>
public interface IKeyHandler : IPointerHandler
{
    /// <summary>Returns whether the event was used. Otherwise the next parent gets it.</summary>
    bool OnKey(in InputEvent input);
}
