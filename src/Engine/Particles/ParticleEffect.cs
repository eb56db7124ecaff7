using System.Numerics;

namespace Harborside.Engine;

/// <summary>Where particles appear: all over a disc or a box, or on the edge of the disc.</summary>
public enum EmissionShape
{
    Disc,
    Ring,
    Box,
}

/// <summary>Particles that appear at the same time, some seconds after the effect began.</summary>
public readonly record struct ParticleBurst(float Time, int Count);

/// <summary>
/// Describes an effect, which many systems can share. Lengths are in world units, angles in degrees. Lists of values over a particle's life
/// are spaced evenly and interpolated.
/// </summary>
public sealed record ParticleEffect
{
    /// <summary>The seconds during which particles appear. A looping effect then begins again.</summary>
    public float Duration { get; init; } = 1;

    public bool IsLooping { get; init; }

    /// <summary>Particles per second.</summary>
    public float Rate { get; init; }

    public ParticleBurst[] Bursts { get; init; } = [];

    /// <summary>The largest number of living particles.</summary>
    public int MaxCount { get; init; } = 1000;

    public RandomRange Lifetime { get; init; } = 1;

    public EmissionShape Shape { get; init; }

    /// <summary>Width and height of the shape; zero for a point.</summary>
    public Vector2 Extent { get; init; }

    public RandomRange Speed { get; init; }

    /// <summary>The direction in which the particles fly: 0 is right, 90 is up.</summary>
    public float Direction { get; init; } = 90;

    /// <summary>The angle around the direction over which the particles are spread; 360 for all directions.</summary>
    public float Scatter { get; init; }

    /// <summary>Whether the particles fly away from the centre of the shape instead.</summary>
    public bool IsOutward { get; init; }

    /// <summary>The acceleration of the particles, to the right and up.</summary>
    public Vector2 Gravity { get; init; }

    /// <summary>The fraction of its speed that a particle loses per second.</summary>
    public float Drag { get; init; }

    public RandomRange Size { get; init; } = 10;

    public float[] SizeOverLife { get; init; } = [1];

    /// <summary>Clockwise.</summary>
    public RandomRange Rotation { get; init; }

    /// <summary>Degrees per second, clockwise.</summary>
    public RandomRange Spin { get; init; }

    /// <summary>Each particle gets one of these colours at random.</summary>
    public Colour[] Colours { get; init; } = [Colour.White];

    public Colour[] ColourOverLife { get; init; } = [Colour.White];

    /// <summary>Pictures per second. If 0, a particle shows each picture once during its life.</summary>
    public float FrameRate { get; init; }

    /// <summary>Whether living particles move along with the object.</summary>
    public bool IsLocal { get; init; }

    /// <summary>Whether scaling the object only spreads the particles, without changing their size.</summary>
    public bool KeepsSize { get; init; }
}
