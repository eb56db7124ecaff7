/*
 * Builds postal objects as separate meshes around their own origin, for the caller to place.
 * Envelope, Letter, Letterbox and Parcel are put together from boxes, beams and turned profiles
 * with z upwards, where details stand slightly proud of the surface they sit on. Sack instead
 * describes soft shapes with y upwards and leaves it to Clay.Model to make the mesh.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Letters, sacks and parcels.</summary>
public static class Post
{
    private static readonly Material Paper = Paint.Plaster(0xFFFBF0);

    /// <summary>A sign in the shape of a closed envelope, facing v; its middle is the origin.</summary>
    public static Mesh Envelope(Material paper, float width)
    {
        var mesh = new Mesh();
        // This is half the height, so the envelope is 0.64 times as high as it is wide.
        float half = width / 2, high = width * 0.32f;
        mesh.Box(new(-half, 0, -high), new(width, 0, 0), new(0, 0.05f, 0), new(0, 0, high * 2), paper);
        // Two lines run from the upper corners to a point just below the middle and form the flap;
        // two shorter ones from the lower corners suggest the side folds. The factors 0.96 and
        // 0.94 start them slightly inside the paper's edge.
        foreach (var (from, to) in new[] { (new Vector2(-half, high), new Vector2(0, -high * 0.15f)),
            (new(half, high), new(0, -high * 0.15f)),
            (new(-half, -high), new(-half * 0.25f, 0)), (new(half, -high), new(half * 0.25f, 0)) })
            mesh.Beam(new(from.X * 0.96f, 0.055f, from.Y * 0.94f), new(to.X, 0.055f, to.Y), 0.030f,
                paper with { Colour = paper.Colour * 0.72f });
        mesh.Turn(new(0, 0.05f, -high * 0.10f), Vector3.UnitY, [new(0.075f, 0), new(0.070f, 0.025f), new(0, 0.03f)],
            Paint.Lacquer(0xE23B3B), 18);
        return mesh;
    }

    /// <summary>A small letter that lies flat, with a stamp.</summary>
    public static Mesh Letter(int seed)
    {
        uint[] stamps = [0xE2504A, 0x2F9AD8, 0x3FB070, 0xF5A92E];
        var mesh = new Mesh();
        mesh.Box(new(-0.07f, -0.045f, 0), new(0.14f, 0, 0), new(0, 0.09f, 0), new(0, 0, 0.012f), Paper);
        // The seed must not be negative, and the 4 must match the number of stamps.
        mesh.Box(new(0.02f, 0, 0.012f), new(0.035f, 0, 0), new(0, 0.03f, 0), new(0, 0, 0.004f), Paint.Plaster(stamps[seed % 4]));
        return mesh;
    }

    /// <summary>A letterbox on a post, 0.36 high, its flap towards v.</summary>
    public static Mesh Letterbox(uint colour)
    {
        var (mesh, paint) = (new Mesh(), Paint.Lacquer(colour));
        mesh.Beam(new(0, 0, 0), new(0, 0, 0.22f), 0.034f, Paint.Wood);
        mesh.Box(new(-0.055f, -0.085f, 0.21f), new(0.11f, 0, 0), new(0, 0.17f, 0), new(0, 0, 0.07f), paint);
        // The roll's axis lies on the top of the box, at 0.21 + 0.07, and its radius is half the
        // box's width. Its upper half thus forms the rounded lid, while the lower half is hidden
        // inside.
        mesh.Turn(new(0, -0.085f, 0.28f), Vector3.UnitY, [new(0, 0), new(0.055f, 0), new(0.055f, 0.17f), new(0, 0.17f)], paint, 20,
            sharp: true);
        // The slot begins 0.003 inside the front at 0.085 and stands out by 0.005, so the two
        // faces don't coincide.
        mesh.Box(new(-0.038f, 0.082f, 0.25f), new(0.076f, 0, 0), new(0, 0.008f, 0), new(0, 0, 0.022f), Paint.Dark);
        mesh.Box(new(0.055f, -0.02f, 0.27f), new(0.02f, 0, 0), new(0, 0.03f, 0), new(0, 0, 0.13f), Paint.Lacquer(0xFFC21E));
        mesh.Box(new(0.055f, -0.02f, 0.36f), new(0.02f, 0, 0), new(0, 0.08f, 0), new(0, 0, 0.045f), Paint.Lacquer(0xFFC21E));
        return mesh;
    }

    /// <summary>A parcel tied up with string in both directions; the origin is the middle of its bottom.</summary>
    public static Mesh Parcel(Vector3 size, uint paper, uint ribbon)
    {
        var (mesh, twine) = (new Mesh(), Paint.Lacquer(ribbon));
        var half = size with { Z = 0 } / 2;
        mesh.Box(-half, new(size.X, 0, 0), new(0, size.Y, 0), new(0, 0, size.Z), Paint.Plaster(paper));
        const float wide = 0.034f, lift = 0.008f;
        // The string is a box through the whole parcel that shows where it is larger, by 0.008 at
        // the sides and on top. It ends level with the bottom so that the parcel lies flat.
        mesh.Box(new(-wide / 2, -half.Y - lift, 0), new(wide, 0, 0), new(0, size.Y + lift * 2, 0), new(0, 0, size.Z + lift), twine);
        mesh.Box(new(-half.X - lift, -wide / 2, 0), new(size.X + lift * 2, 0, 0), new(0, wide, 0), new(0, 0, size.Z + lift), twine);
        return mesh;
    }

    /// <summary>A tied mail sack, about one unit high.</summary>
    public static Mesh Sack(int seed) => Clay.Model(1, figure =>
    {
        var linen = new FigureMaterial(0xC4BDB2);
        // The whole number 8 lets the folds meet where the angle jumps from half a turn to minus
        // half a turn. They fade in above y = 0.15 and reach their full depth of 0.027 at 0.75.
        float Folds(Vector3 p) => 0.045f * MathF.Sin(MathF.Atan2(p.X, p.Z) * 8 + seed + p.Y) * Math.Clamp(p.Y - 0.15f, 0, 0.6f);
        figure.Add(Shape.Melt(0.30f, Shape.Box(new(0, 0.30f, 0), new(0.46f, 0.30f, 0.40f), 0.24f),
            Shape.Limb(new(0.03f, 0.5f, 0), new(0, 0.86f, 0), 0.36f, 0.14f))
            .Carved(Folds), linen);
        figure.Add(Shape.Melt(0.1f, Shape.Limb(new(0, 0.90f, 0), new(-0.16f, 1.08f, 0.04f), 0.10f, 0.14f),
            Shape.Limb(new(0, 0.90f, 0), new(0.16f, 1.06f, 0), 0.10f, 0.13f))
            .Carved(Folds), linen);
        // The red band covers the neck, between the body that ends at 0.86 and the two tied
        // corners that start at 0.90.
        figure.Add(Shape.Drum(new(0, 0.87f, 0), 0.17f, 0.17f, 0.05f), new(0xD8452E));
    }, 0.07f);
}
