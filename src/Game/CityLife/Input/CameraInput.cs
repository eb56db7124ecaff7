using System.Numerics;

namespace Harborside.Game.CityLife;

/// <summary>
/// The surface under all that a camera shows. Gestures that begin on it, or on anything above it that doesn't care itself, go to the camera.
/// </summary>
public class CameraInput
    : Component, IPointerDown, IDrag, IWheel, ITouchpadPinch, IBeginPinchHandler, IPinchHandler, IEndPinchHandler
{
    /// <summary>How much nearer a notch of the wheel brings the world.</summary>
    private const float ScrollScaleFactor = 0.1f;

    public event Action<Pointer>? PointerDownEvent;

    public event Action<PinchEventData>? BeginPinchEvent;

    public event Action<PinchEventData>? PinchEvent;

    public event Action<PinchEventData>? EndPinchEvent;

    /// <summary>The player turned the wheel: the point of the screen that stays in place, and how many times larger all should be.</summary>
    public event Action<Vector2, float>? ScrollEvent;

    public virtual void OnPointerDown(Pointer pointer) => PointerDownEvent?.Invoke(pointer);

    /// <summary>Fingers that move are seen as one gesture: <see cref="PinchEvent"/>.</summary>
    public virtual void OnDrag(Pointer pointer)
    {
    }

    public void OnWheel(Pointer pointer, float notches) =>
        ScrollEvent?.Invoke(pointer.Position, 1 / (1 - Math.Clamp(ScrollScaleFactor * notches, -0.5f, 0.5f)));

    public void OnTouchpadPinch(Pointer pointer, float scale) => ScrollEvent?.Invoke(pointer.Position, scale);

    public void OnBeginPinch(PinchEventData pinchEvent) => BeginPinchEvent?.Invoke(pinchEvent);

    public void OnPinch(PinchEventData pinchEvent) => PinchEvent?.Invoke(pinchEvent);

    public void OnEndPinch(PinchEventData pinchEvent) => EndPinchEvent?.Invoke(pinchEvent);
}
