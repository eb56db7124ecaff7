using System.Numerics;

namespace Harborside.Game.CityLife;

/// <summary>The combined movement of all dragging pointers. The same object is used for all gestures.</summary>
public sealed class PinchEventData
{
    /// <summary>The object that receives the gesture from its beginning to its end.</summary>
    public SceneObject? Target { get; internal set; }

    /// <summary>The number of pointers that take part.</summary>
    public int Pointers { get; internal set; }

    /// <summary>The point between the first two pointers, in pixels of the screen.</summary>
    public Vector2 Center { get; internal set; }

    /// <summary>The movement of the centre since the last event, in pixels.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The velocity of the centre, in pixels per second.</summary>
    public Vector2 Velocity { get; internal set; }

    /// <summary>The distance between the first two pointers in pixels; 0 for a single pointer.</summary>
    public float Distance { get; internal set; }

    /// <summary>The factor by which the distance has changed since the last event.</summary>
    public float ScaleDelta { get; internal set; } = 1;

    /// <summary>All values with their names in bold, one a line.</summary>
    public override string ToString() => string.Join('\n', new (string Name, object? Value)[]
    {
        ("target", Target?.Name), ("pointers", Pointers), ("center", Center), ("delta", Delta), ("velocity", Velocity), ("distance", Distance),
        ("scaleDelta", ScaleDelta),
    }.Select(static line => $"<b>{line.Name}</b>: {line.Value}"));
}
