using System.Numerics;

namespace Harborside.Engine;

/// <summary>Where particles begin: all over a disc or a box, or on the disc's edge.</summary>
public enum EmissionShape
{
    Disc,
    Ring,
    Box,
}

/// <summary>Particles that come all at once, some seconds after the effect began.</summary>
public readonly record struct ParticleBurst(float Time, int Count);

/// <summary>
/// What an effect looks like; many systems may play the same one. Lengths are units of the world, angles are degrees, and lists that
/// run over a particle's life are spaced evenly and blended.
/// </summary>
public sealed record ParticleEffect
{
    /// <summary>How long the effect brings forth particles; a loop begins again then.</summary>
    public float Duration { get; init; } = 1;

    public bool IsLooping { get; init; }

    /// <summary>Particles a second.</summary>
    public float Rate { get; init; }

    public ParticleBurst[] Bursts { get; init; } = [];

    /// <summary>While there are this many, no new ones come.</summary>
    public int MaxCount { get; init; } = 1000;

    public Spread Lifetime { get; init; } = 1;

    public EmissionShape Shape { get; init; }

    /// <summary>Width and height of the shape; none is a point.</summary>
    public Vector2 Extent { get; init; }

    public Spread Speed { get; init; }

    /// <summary>Where they fly to: 0 is right, 90 up.</summary>
    public float Direction { get; init; } = 90;

    /// <summary>The angle around the direction in which they part; 360 is everywhere.</summary>
    public float Scatter { get; init; }

    /// <summary>Whether they fly away from the shape's middle instead.</summary>
    public bool IsOutward { get; init; }

    /// <summary>How fast they gain speed, to the right and up.</summary>
    public Vector2 Gravity { get; init; }

    /// <summary>The share of its speed that a particle loses in a second.</summary>
    public float Drag { get; init; }

    public Spread Size { get; init; } = 10;

    public float[] SizeOverLife { get; init; } = [1];

    /// <summary>Clockwise.</summary>
    public Spread Rotation { get; init; }

    /// <summary>Degrees a second, clockwise.</summary>
    public Spread Spin { get; init; }

    /// <summary>Each particle gets one of these.</summary>
    public Colour[] Colours { get; init; } = [Colour.White];

    public Colour[] ColourOverLife { get; init; } = [Colour.White];

    /// <summary>Pictures a second; without it a particle shows each picture once in its life.</summary>
    public float FrameRate { get; init; }

    /// <summary>Whether living particles move along with the object.</summary>
    public bool IsLocal { get; init; }

    /// <summary>Whether a scaled object spreads its particles without making them larger.</summary>
    public bool KeepsSize { get; init; }

    /// <summary>Whether it goes on while play stands still.</summary>
    public bool UsesRealTime { get; init; }
}
