namespace Harborside.Game.CityLife;

/// <summary>
/// Receives gestures of one or more pointers. A gesture goes only to the nearest object with an <see cref="IPinchHandler"/>, searched
/// upwards from the object on which the first pointer was pressed. Such an object can be dragged, even if it doesn't handle the drag itself.
/// </summary>
public interface IPinchHandler : IDrag
{
    void OnPinch(PinchEventData pinchEvent);

    void IDrag.OnDrag(Pointer pointer)
    {
    }
}

public interface IBeginPinchHandler : IPointerHandler
{
    void OnBeginPinch(PinchEventData pinchEvent);
}

public interface IEndPinchHandler : IPointerHandler
{
    void OnEndPinch(PinchEventData pinchEvent);
}
