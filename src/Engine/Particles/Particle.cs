using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// One living particle. Its position is relative to the object if the effect is local, otherwise to the origin of the world.
/// </summary>
public struct Particle
{
    public Vector2 Position { get; internal set; }

    public float Size { get; internal set; }

    /// <summary>Degrees, clockwise.</summary>
    public float Rotation { get; internal set; }

    /// <summary>In the format of <see cref="Vertex"/>.</summary>
    public uint Colour { get; internal set; }

    /// <summary>How many pictures the particle has shown before; <see cref="ParticleSystem.GetSprite"/> returns the present one.</summary>
    public int Frame { get; internal set; }

    internal Vector2 Velocity;
    internal float Age;
    internal float Lifetime;
    internal float FirstSize;
    internal float Spin;
    internal Colour FirstColour;
}
