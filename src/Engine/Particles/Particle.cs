using System.Numerics;

namespace Harborside.Engine;

/// <summary>One living particle. Its place counts from the object where the effect is local, else from the world's middle.</summary>
public struct Particle
{
    public Vector2 Position { get; internal set; }

    public float Size { get; internal set; }

    /// <summary>Degrees, clockwise.</summary>
    public float Rotation { get; internal set; }

    /// <summary>As a <see cref="Vertex"/> wants it.</summary>
    public uint Colour { get; internal set; }

    /// <summary>Which of the system's sprites it shows.</summary>
    public int Frame { get; internal set; }

    internal Vector2 Velocity;
    internal float Age;
    internal float Lifetime;
    internal float FirstSize;
    internal float Spin;
    internal Colour FirstColour;
}
