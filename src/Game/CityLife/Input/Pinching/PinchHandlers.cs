namespace Harborside.Game.CityLife;

/// <summary>
/// What a component can do with gestures of one or more fingers. They go to the nearest object with an <see cref="IPinchHandler"/>, upwards
/// from where the first finger was pressed, and to no other.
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
