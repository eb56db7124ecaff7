using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// The mouse or a finger. Event handlers may set <see cref="Pressed"/> and <see cref="Dragged"/> to pass the gesture on to another object.
/// </summary>
public sealed class Pointer(int id)
{
    private Vector2 _pressedLocalPoint;

    /// <summary><see cref="InputEvent.Mouse"/> or the number of the finger.</summary>
    public int Id { get; } = id;

    public bool IsMouse => Id == InputEvent.Mouse;

    public PointerButton Button { get; internal set; }

    /// <summary>Pixels from the lower left corner of the screen.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>The movement since the last frame, in pixels; 0 outside of drag events.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The hit under the pointer now.</summary>
    public Hit Current { get; internal set; }

    /// <summary>The hit under the pointer when it was pressed.</summary>
    public Hit Press
    {
        get;
        set
        {
            field = value;
            _pressedLocalPoint = value.Object?.Transform.ToLocal(value.Point) ?? default;
        }
    }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>The position in the world of the camera that was pressed, even if the pointer is over another one's by now.</summary>
    public Vector2 Point => Press.Camera?.ScreenToWorld(Position) ?? Current.Point;

    public bool IsDown { get; internal set; }

    public bool IsDragging { get; set; }

    /// <summary>Whether a release on the pressed object counts as a click.</summary>
    public bool MayClick { get; set; }

    /// <summary>The object that receives <see cref="IPointerUp"/> on release.</summary>
    public SceneObject? Pressed { get; set; }

    /// <summary>The object that is dragged, or will be once the pointer has moved far enough.</summary>
    public SceneObject? Dragged { get; set; }

    /// <summary>
    /// Call it in <see cref="IDragBegin.OnDragBegin"/> to refuse the drag. The next draggable parent gets it, if there is one.
    /// </summary>
    public void PassDragOn() => (IsDragging, Dragged) = (false, PointerDispatch.FindHandler<IDrag>(Dragged?.Parent));

    /// <summary>Where the pressed point of the object is on the screen now; the object may have moved.</summary>
    internal Vector2 PressedPointOnScreen => Press is { Camera: { } camera, Object: { IsDestroyed: false, Transform: var place } }
        ? camera.WorldToScreen(new Vector3(place.ToWorld(_pressedLocalPoint), place.WorldDepth))
        : PressPosition;

    /// <summary>The object that last received <see cref="IPointerEnter"/>.</summary>
    internal SceneObject? Entered { get; set; }
}
