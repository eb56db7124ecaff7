using System.Numerics;

namespace Harborside.Game.CityLife;

/// <summary>
/// The background of everything that a camera shows. Receives gestures that begin on it, or on objects in front that don't handle gestures,
/// and passes them on to the camera.
/// </summary>
public class CameraInput : Component, IPointerDown, IWheel, ITouchpadPinch, IBeginPinchHandler, IPinchHandler, IEndPinchHandler
{
    /// <summary>By which share a notch of the wheel changes the zoom.</summary>
    private const float ScrollScaleFactor = 0.1f;

    public event Action<Pointer>? PointerDownEvent;

    public event Action<PinchEventData>? BeginPinchEvent;

    public event Action<PinchEventData>? PinchEvent;

    public event Action<PinchEventData>? EndPinchEvent;

    /// <summary>
    /// Raised when the player zooms with the wheel or the touchpad, with the point of the screen that stays in place and the scale factor.
    /// </summary>
    public event Action<Vector2, float>? ScrollEvent;

    public virtual void OnPointerDown(Pointer pointer) => PointerDownEvent?.Invoke(pointer);

    public void OnWheel(Pointer pointer, float notches) =>
        ScrollEvent?.Invoke(pointer.Position, 1 / (1 - Math.Clamp(ScrollScaleFactor * notches, -0.5f, 0.5f)));

    public void OnTouchpadPinch(Pointer pointer, float scale) => ScrollEvent?.Invoke(pointer.Position, scale);

    public void OnBeginPinch(PinchEventData pinchEvent) => BeginPinchEvent?.Invoke(pinchEvent);

    public void OnPinch(PinchEventData pinchEvent) => PinchEvent?.Invoke(pinchEvent);

    public void OnEndPinch(PinchEventData pinchEvent) => EndPinchEvent?.Invoke(pinchEvent);
}
