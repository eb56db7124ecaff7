/*
 * Builds facial hair as shapes in head coordinates, with y up and z towards the viewer, and adds
 * them to a head that already has its skull. The beard is a distance field around the skull, while
 * moustache and goatee are locks that start at points from the head's Front. They share one recipe
 * for the material.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Adds beards and moustaches. They leave an open mouth free.</summary>
public static class Beards
{
    private static FigureMaterial Whiskers(uint colour) => new(colour) { Gloss = 0.2f, Tinted = 0.7f, Soft = 0.5f };

    /// <summary>Adds a full beard. Longer extends it below the chin.</summary>
    public static void Beard(this Head head, uint colour, float thick = 0.10f, float longer = 0)
    {
        var drawing = new Outline((-1, -0.62f), (0.20f, -0.62f), (0.40f, -0.44f), (0.62f, -0.34f), (0.76f, 0.02f), (1.2f, 0.02f),
            (1.2f, -2), (-1, -2));
        var chin = Shape.Ball(new(0, -0.84f - longer * 0.5f, 0.34f), new Vector3(0.34f, 0.22f + longer * 0.6f, 0.28f));
        var jaw = head.Skull.With(chin, 0.25f);
        var beard = new Shape(Distance, jaw.Centre, jaw.Radius + thick);
        head.Add(beard, Whiskers(colour));

        // Thin at its edge, like the hair on the head, and not behind the ears.
        float Distance(Vector3 p)
        {
            var bare = jaw.At(p);
            // Skips the outline far from the jaw. This needs a thick of at most 0.3, or hair would
            // also appear outside the outline.
            if (bare > 0.3f) return bare - thick;
            var edge = MathF.Max(drawing.Mirrored(p.X, p.Y), MathF.Max(0.055f - head.FromMouth(p.X, p.Y),
                0.12f - p.Z - MathF.Max(0, -p.Y - 0.55f)));
            // Rises from 0 at an edge of 0.02 to 1 at -0.15. At 0 the surface lies 0.03 under the
            // skin, so the border sinks into the face.
            var grown = Noise.Step(-0.02f, 0.15f, -edge);
            var groove = 0.010f * grown * MathF.Cos(MathF.Atan2(p.X, p.Y + 2.4f) * 95);
            return MathF.Max(edge - 0.03f, (bare + 0.03f - (thick + 0.03f) * grown + groove) * 0.8f);
        }
    }

    /// <summary>Adds two locks below the nose. Curl turns their ends up.</summary>
    public static void Moustache(this Head head, uint colour, float width = 0.36f, float thick = 0.085f, float curl = 0)
    {
        var locks = new List<Shape>();
        foreach (var side in new[] { -1, 1 })
        {
            // With curl 0 the middle (-0.36) is above the end (-0.49), so the lock droops; with
            // curl 1 they are at -0.50 and -0.39, so it sags and rises.
            Vector3 root = head.Front(side * 0.03f, -0.40f, 0.06f), turn = head.Front(side * width * 0.75f, -0.36f - curl * 0.14f, 0.09f),
                end = head.Front(side * width, -0.49f + curl * 0.10f, 0.07f);
            locks.Add(Shape.Lock(root, turn, end, thick, 0.03f));
            if (curl > 0) locks.Add(Shape.Lock(end, end + new Vector3(side * 0.20f, -0.02f, 0) * curl,
                end + new Vector3(side * 0.13f, 0.20f, 0) * curl, 0.034f, 0.022f));
        }
        head.Add(Shape.Melt(0.03f, locks), Whiskers(colour));
    }

    public static void Goatee(this Head head, uint colour) =>
        head.Add(Shape.Lock(head.Front(0, -0.72f, 0), head.Front(0, -0.84f, 0.10f), new(0, -1.12f, 0.52f), 0.13f, 0.02f, 1),
            Whiskers(colour));
}
