using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// A finger or the mouse. Handlers may change what it presses and drags: an object that appears under a finger can take it over.
/// </summary>
public sealed class Pointer(int id)
{
    private Vector2 _grip;

    /// <summary><see cref="InputEvent.Mouse"/> or the number of the finger.</summary>
    public int Id { get; } = id;

    public bool IsMouse => Id == InputEvent.Mouse;

    public PointerButton Button { get; internal set; }

    /// <summary>Pixels from the lower left corner of the screen.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>The movement since the last drag event.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>What it is over now.</summary>
    public Hit Current { get; internal set; }

    /// <summary>What it was over when it went down.</summary>
    public Hit Press
    {
        get;
        set
        {
            field = value;
            _grip = value.Object?.Transform.ToLocal(value.Point) ?? default;
        }
    }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>Where it is now in the world in which it went down, whatever lies over that.</summary>
    public Vector2 Point => Press.Camera?.ScreenToWorld(Position) ?? Current.Point;

    public bool IsDown { get; internal set; }

    public bool IsDragging { get; set; }

    /// <summary>Whether lifting it where it was pressed still counts as a click.</summary>
    public bool MayClick { get; set; }

    /// <summary>The object that is told when it is lifted.</summary>
    public SceneObject? Pressed { get; set; }

    /// <summary>The object that is dragged, or will be once it moves far enough.</summary>
    public SceneObject? Dragged { get; set; }

    /// <summary>Called where a drag begins that the object has no use for: the next one upwards gets it, or the press stays one.</summary>
    public void PassDragOn() => (IsDragging, Dragged) = (false, PointerDispatch.FindHandler<IDrag>(Dragged?.Parent));

    /// <summary>Where the spot that was pressed is now: some things move by themselves.</summary>
    internal Vector2 PlaceOfPress => Press is { Camera: { } camera, Object: { IsDestroyed: false, Transform: var place } }
        ? camera.WorldToScreen(new Vector3(place.ToWorld(_grip), place.WorldDepth))
        : PressPosition;

    /// <summary>The object that it entered last.</summary>
    internal SceneObject? Entered { get; set; }
}
