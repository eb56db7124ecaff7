using System.Numerics;

namespace Harborside.Studio;

/// <summary>Planks that lead over the parapet of a <see cref="StoneBridge"/> to a footpath, with a step inside.</summary>
public sealed class ParapetPlanks(Sides side) : ITerrain
{
    private const float Half = 0.245f, Top = StoneBridge.Parapet + 0.012f, Step = 0.065f, Plank = 0.055f;
    private static readonly Vector3 Wood = Colour.Linear(0xD09A5E), Dark = Colour.Linear(0x9C6636);

    public (float Low, float High) Heights => (0, Top);

    public float HeightAt(Vector2 p)
    {
        var (inside, along) = Locate(p);
        if (MathF.Abs(along) > Half || inside is < 0 or > Plank * 3) return float.NaN;
        return inside < StoneBridge.Thick + 0.01f ? Top : Step;
    }

    public Vector3 ColourAt(Vector2 p, float height)
    {
        var (inside, _) = Locate(p);
        var plank = (int)(inside / Plank);
        return inside / Plank - plank < 0.12f || height < HeightAt(p) - 0.004f ? Dark : Wood * (0.92f + 0.16f * Noise.Hash(plank, 62));
    }

    /// <summary>Returns the distance from the side with the parapet, and the position along it.</summary>
    private (float Inside, float Along) Locate(Vector2 p) => side switch
    {
        Sides.NW => (p.X + 0.5f, p.Y),
        Sides.SE => (0.5f - p.X, p.Y),
        Sides.NE => (p.Y + 0.5f, p.X),
        _ => (0.5f - p.Y, p.X),
    };
}
