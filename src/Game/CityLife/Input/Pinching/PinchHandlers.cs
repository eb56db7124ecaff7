namespace Harborside.Game.CityLife;

/// <summary>
/// Receives gestures of one or more pointers. A gesture goes only to the nearest object with an <see cref="IPinchHandler"/>, searched
/// upwards from the object on which the first pointer was pressed.
/// </summary>
public interface IPinchHandler : IPointerHandler
{
    void OnPinch(PinchEventData pinchEvent);
}

public interface IBeginPinchHandler : IPointerHandler
{
    void OnBeginPinch(PinchEventData pinchEvent);
}

public interface IEndPinchHandler : IPointerHandler
{
    void OnEndPinch(PinchEventData pinchEvent);
}
