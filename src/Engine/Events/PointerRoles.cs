namespace Harborside.Engine;

/// <summary>
/// What a component can do with pointers. Each event goes to the nearest component that has the role, beginning at the object that
/// was hit and going up through its parents.
/// </summary>
public interface IPointerRole;

/// <summary>The mouse came over the object or a child of it; every parent is told too.</summary>
public interface IPointerEnter : IPointerRole
{
    void OnPointerEnter(Pointer pointer);
}

public interface IPointerExit : IPointerRole
{
    void OnPointerExit(Pointer pointer);
}

public interface IPointerDown : IPointerRole
{
    void OnPointerDown(Pointer pointer);
}

/// <summary>The finger that was pressed here was lifted, wherever it is now; comes before the click.</summary>
public interface IPointerUp : IPointerRole
{
    void OnPointerUp(Pointer pointer);
}

/// <summary>Pressed and lifted over the same component, without dragging.</summary>
public interface IPointerClick : IPointerRole
{
    void OnPointerClick(Pointer pointer);
}

public interface IDragBegin : IPointerRole
{
    void OnDragBegin(Pointer pointer);
}

/// <summary>Makes an object one that can be dragged: told once a frame while the finger moves.</summary>
public interface IDrag : IPointerRole
{
    void OnDrag(Pointer pointer);
}

public interface IDragEnd : IPointerRole
{
    void OnDragEnd(Pointer pointer);
}

public interface IWheel : IPointerRole
{
    /// <param name="notches">Away from the player is positive.</param>
    void OnWheel(Pointer pointer, float notches);
}

/// <summary>Two fingers on a touchpad move apart or together, with the pointer over the object.</summary>
public interface ITouchpadPinch : IPointerRole
{
    /// <param name="scale">How many times further apart they are than at the last event.</param>
    void OnTouchpadPinch(Pointer pointer, float scale);
}

/// <summary>Hears keys while the object or a child of it has the focus. Returns whether the key is used up.</summary>
public interface IKeys : IPointerRole
{
    bool OnKey(in InputEvent input);
}
