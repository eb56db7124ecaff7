/*
 * Builds the one-tile scene of a wooden armchair that wears a mayor's sash, with an umbrella
 * behind it, two footprints before it and a stool with a stamp. Office places these parts, which
 * are built around their own origins. Armchair combines turned and sawn oak with modelled cushions
 * and calls Sash last, which lays the ribbon over them. Chair, umbrella and footprints share a
 * heading of -22 degrees, so turning one means turning and moving the others.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>The chair that represents the mayor at the beginning of the game.</summary>
public sealed class MayorsChair : ICatalogue
{
    private static readonly Material Oak = Paint.Planks(0xC07A38) with { Gloss = 0.25f };

    public IEnumerable<IStudioWork> Works => GridObject.Building("actingChair", 1, Office);

    /// <summary>The chair in a meadow, on 1×1 tile.</summary>
    private static Mesh Office()
    {
        var mesh = new Mesh();
        mesh.Put(Armchair(), new(0.48f, 0.42f, 0), heading: -22);
        // Seen from the chair, the foot of the umbrella is at about (-0.01, -0.29), close to the
        // two rings that Armchair sets behind its back at (-0.01, -0.265). Move chair and umbrella
        // together, or the pole leaves the rings.
        mesh.Put(Umbrellas.Umbrella(0x1F9A50, 0x5CCB74, 0.44f, 1.36f, Paint.Wood), new(0.36f, 0.16f, 0.05f), heading: -22, lean: 7);
        // The prints are 0.15 apart in u and -0.06 in v, a line at about -22 degrees, parallel to
        // the front of the chair.
        foreach (var foot in new[] { -1, 1 }) mesh.Put(Footprint(foot), new(0.63f + foot * 0.075f, 0.84f - foot * 0.03f, 0), heading: -22);
        mesh.Put(StampStool(), new(0.90f, 0.24f, 0));
        return mesh;
    }

    /// <summary>Builds the chair, which faces v.</summary>
    private static Mesh Armchair()
    {
        var mesh = new Mesh();
        const float half = 0.25f, seat = 0.22f;
        foreach (var side in new[] { -1, 1 })
        {
            mesh.Lathe(new(side * half, 0.19f, 0), [new(0.026f, 0), new(0.038f, 0.03f), new(0.022f, 0.07f), new(0.036f, 0.13f),
                new(0.026f, 0.17f), new(0.030f, 0.20f), new(0.022f, 0.24f), new(0.034f, 0.32f), new(0.024f, 0.40f)], Oak, 12);
            mesh.Beam(new(side * half, -0.19f, 0), new(side * half * 0.96f, -0.22f, 0.80f), 0.055f, Oak);
            // The armrest runs from above the front leg back to the rear post and rises from 0.42
            // to 0.45 near its middle.
            mesh.Tube(t => new(side * half, 0.25f - t * 0.46f, 0.42f + 0.03f * MathF.Sin(t * 3)), 0.036f, Oak, 10);
            // The scroll starts 0.045 outside the armrest and is 0.09 thick towards the inside, so
            // it is centred on it.
            mesh.Turn(new(side * (half + 0.045f), 0.24f, 0.415f), new(-side, 0, 0),
                [new(0, 0), new(0.05f, 0), new(0.05f, 0.09f), new(0, 0.09f)], Oak);
        }
        mesh.Box(new(-half, -0.20f, seat - 0.05f), new(half * 2, 0, 0), new(0, 0.40f, 0), new(0, 0, 0.06f), Oak);
        Vector2[] crest = [new(-1, -1), new(1, -1), new(1, 0), new(0.86f, 0.28f), new(0.55f, 0.30f), new(0.30f, 0.62f), new(0, 0.74f),
            new(-0.30f, 0.62f), new(-0.55f, 0.30f), new(-0.86f, 0.28f), new(-1, 0)];
        mesh.Plate(new(0, -0.20f, 0.76f), new(half + 0.03f, 0, 0), new(0, 0, 0.18f), new(0, -0.05f, 0), crest, Oak);
        mesh.Box(new(-half, -0.25f, seat), new(half * 2, 0, 0), new(0, 0.05f, 0), new(0, -0.01f, 0.42f), Oak);
        // Clay shapes have Y up and Z to the front. The scale of 1 lets them use the chair's own
        // measures, such as seat, and Facing(1) below turns them towards v like the chair.
        var cloth = Clay.Model(1, figure =>
        {
            var red = new FigureMaterial(0xE23B3B);
            // The cushion reaches from 0.22 to 0.33 in height and the top of the seat is at 0.23,
            // so it sinks in slightly and leaves no gap.
            figure.Add(Shape.Box(new(0, seat + 0.055f, 0.015f), new(0.225f, 0.055f, 0.20f), 0.05f), red);
            figure.Add(Shape.Box(new(0, 0.57f, -0.185f), new(0.19f, 0.22f, 0.04f), 0.035f), red);
        }, 0.012f);
        mesh.Put(cloth.Facing(1), Vector3.Zero);
        mesh.Ellipsoid(new(0, -0.17f, 0.90f - 0.06f), new(0.045f, 0.02f, 0.045f), Paint.Gold, 10);
        foreach (var height in new[] { 0.66f, 0.70f })
            mesh.Ring(new(-0.01f, -0.265f, height), new(0.035f, 0, 0), new(0, 0.035f, 0), 0.014f, Paint.Plaster(0xF2DDA8), 12, 6);
        Sash(mesh);
        return mesh;
    }

    /// <summary>Adds the sash of a mayor, from the right shoulder to the left hip.</summary>
    private static void Sash(Mesh mesh)
    {
        var violet = Paint.Lacquer(0x8A4FD8);
        // The ribbon falls from 0.79 to 0.36 while it crosses the back. Its width runs along
        // (0.09, 0.10), nearly at right angles to that. It starts at v -0.128, just before the
        // cushion, whose front is at -0.145.
        mesh.Sheet((across, t) => new(-0.24f + 0.46f * t + (across - 0.5f) * 0.09f, -0.128f + 0.012f * MathF.Sin(t * 3.1f),
            0.79f - 0.43f * t + (across - 0.5f) * 0.10f), violet, 2, 12);
        mesh.Turn(new(0.17f, -0.12f, 0.42f), Vector3.UnitY, [new(0.055f, 0), new(0.055f, 0.015f), new(0, 0.02f)], Paint.Gold, 16,
            sharp: true);
    }

    private static Mesh Footprint(int side)
    {
        var mesh = new Mesh();
        var earth = Paint.Soil with { Colour = Colour.Linear(0xB98A52) };
        // The ellipsoids are centred on the ground, so the print rises by just 0.004.
        mesh.Ellipsoid(new(0, 0.05f, 0), new(0.050f, 0.065f, 0.004f), earth, 8);
        mesh.Ellipsoid(new(side * 0.008f, -0.05f, 0), new(0.038f, 0.045f, 0.004f), earth, 8);
        return mesh;
    }

    private static Mesh StampStool()
    {
        var mesh = new Mesh();
        for (var leg = 0; leg < 3; leg++)
        {
            var (sin, cos) = MathF.SinCos(leg * 2.1f + 0.3f);
            mesh.Beam(new(cos * 0.10f, sin * 0.10f, 0), new(cos * 0.06f, sin * 0.06f, 0.20f), 0.03f, Oak);
        }
        // The seat starts at 0.19, below the leg ends at 0.20, and its top at 0.225 is where pad
        // and stamp stand.
        mesh.Lathe(new(0, 0, 0.19f), [new(0.12f, 0), new(0.125f, 0.035f), new(0, 0.035f)], Oak, 20, sharp: true);
        mesh.Box(new(-0.09f, -0.02f, 0.225f), new(0.10f, 0, 0), new(0, 0.09f, 0), new(0, 0, 0.025f), Paint.Lacquer(0x2E4C9A));
        mesh.Lathe(new(0.055f, -0.01f, 0.225f), [new(0.035f, 0), new(0.035f, 0.025f), new(0.014f, 0.04f), new(0.014f, 0.07f),
            new(0.028f, 0.09f), new(0.024f, 0.11f), new(0, 0.12f)], Paint.Lacquer(0xD8452E), 14);
        return mesh;
    }
}
