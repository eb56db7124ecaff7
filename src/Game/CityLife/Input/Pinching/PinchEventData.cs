using System.Numerics;

namespace Harborside.Game.CityLife;

/// <summary>The movement of all fingers that drag, as one gesture. There is one record, which is used again and again.</summary>
public sealed class PinchEventData
{
    /// <summary>Who hears of the gesture, from its beginning to its end.</summary>
    public SceneObject? Target { get; internal set; }

    /// <summary>How many fingers take part.</summary>
    public int Pointers { get; internal set; }

    /// <summary>The point between the first two fingers, in pixels of the screen.</summary>
    public Vector2 Center { get; internal set; }

    /// <summary>How far it moved since the last event.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>How fast it has been moving, in pixels a second.</summary>
    public Vector2 Velocity { get; internal set; }

    /// <summary>How far the first two fingers are apart; 0 for one.</summary>
    public float Distance { get; internal set; }

    /// <summary>How many times further apart they are than at the last event.</summary>
    public float ScaleDelta { get; internal set; } = 1;
}
