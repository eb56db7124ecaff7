/*
 * Builds accessories from simple shapes and adds each one to the head with its material. Positions
 * are relative to the head, with Y up, Z towards the front and X to the sides, and paired parts
 * come from a loop over the sides -1 and 1. Things that must hug the head, such as the mask and
 * the headband, are a slightly enlarged skull cut down to a region, while the rest is placed at
 * fixed or given coordinates. The methods keep no state, so calling one twice adds its shapes
 * twice.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Adds glasses, masks, jewellery and other things worn on the face or head.</summary>
public static class FaceWear
{
    /// <summary>Adds a mask around the eyes, like a bandit's.</summary>
    public static void Mask(this Head head, FigureMaterial cloth)
    {
        // The outline runs across the middle to x = -1, so that x = 0 lies inside the drawing and
        // not on its border.
        var drawing = new Outline((-1, 0.16f), (0.35f, 0.33f), (0.75f, 0.28f), (1.2f, 0.16f), (1.2f, -0.12f), (0.74f, -0.27f),
            (0.40f, -0.37f), (0.13f, -0.20f), (-1, -0.12f));
        // Negative inside a hole. The absolute value of x serves both eyes with one ellipse, 0.225
        // high and about 0.26 wide, measured from its centre.
        Func<float, float, float> holes = (x, y) => MathF.Sqrt(MathF.Pow((MathF.Abs(x) - 0.335f) / 1.15f, 2) + MathF.Pow(y + 0.01f, 2))
            - 0.225f;
        // The maximum with the negated holes cuts them out of the drawing; the enlarged skull
        // gives the mask its curve.
        head.Add(head.Skull.Grown(0.055f).Within(Shape.Prism((x, y) => MathF.Max(drawing.Mirrored(x, y), -holes(x, y)), -1.2f, 3), 0.02f),
            cloth);
    }

    public static void Glasses(this Head head, FigureMaterial rim, float size = 1, float height = 1, FigureMaterial? glass = null)
    {
        foreach (var side in new[] { -1, 1 })
        {
            var centre = new Vector3(side * 0.345f, -0.03f, 0.93f);
            head.Add(Shape.Ring(centre, 0.275f * size, 0.265f * size * height, 0.030f), rim);
            // The arm starts at the rim, which moves with size, but ends at a fixed point at the
            // side of the head.
            head.Add(Shape.Limb(centre + new Vector3(side * 0.27f * size, 0.05f, -0.02f), new(side * 0.93f, 0.04f, 0.05f), 0.026f, 0.026f),
                rim);
            if (glass is not null) head.Add(Shape.Ball(centre, new Vector3(0.265f * size, 0.255f * size * height, 0.045f)), glass);
        }
        // The bridge ends at x = 0.08 and the rim's inner edge is at 0.345 - 0.275 = 0.07 for size
        // 1, so they overlap. Neither the bridge nor the lens centres move with size.
        head.Add(Shape.Lock(new(-0.08f, 0.00f, 0.94f), new(0, 0.06f, 0.98f), new(0.08f, 0.00f, 0.94f), 0.026f, 0.026f), rim);
    }

    /// <summary>Material of dark lenses, with a slanted reflection.</summary>
    public static FigureMaterial Tinted(uint hex) => new(hex)
    {
        Gloss = 0.8f,
        Pattern = (p, c) => Vector3.Lerp(c * (1.1f + p.Y * 2.2f), Vector3.One,
            (MathF.Abs(p.X) - p.Y * 0.7f) is > 0.30f and < 0.37f or > 0.40f and < 0.42f ? 0.45f : 0),
    };

    public static void Earrings(this Head head, FigureMaterial metal, float size = 0.09f)
    {
        // Subtracting size keeps the top of the ring at -0.34 whatever its size: 0.09 puts the
        // centre at -0.43.
        foreach (var side in new[] { -1, 1 }) head.Add(Shape.Ring(new(side * 0.95f, -0.34f - size, -0.02f), size, size, 0.022f), metal);
    }

    public static void Headphones(this Head head, FigureMaterial shell, FigureMaterial pads)
    {
        // A full ring round the head loses everything below Y = 0, which leaves an arch whose ends
        // are hidden in the ear cups.
        head.Add(Shape.Ring(new(0, 0.10f, -0.06f), 1.08f, 1.12f, 0.055f).Without(new(p => p.Y, new(0, -9, 0), 9), 0.03f), shell);
        foreach (var side in new[] { -1, 1 })
        {
            head.Add(Shape.Ball(new(side * 1.00f, -0.06f, -0.06f), new Vector3(0.13f, 0.30f, 0.27f)), pads);
            head.Add(Shape.Ball(new(side * 1.09f, -0.06f, -0.06f), new Vector3(0.10f, 0.24f, 0.21f)), shell);
        }
    }

    /// <summary>Adds a flower behind the ear.</summary>
    public static void Flower(this Head head, FigureMaterial petals, Vector3 place, float size = 0.13f)
    {
        // 1.047 is about a sixth of a turn in radians. Neighbouring petals are one size apart and
        // 0.68 of it in radius, so they overlap. The flower faces forwards wherever it is placed.
        for (var i = 0; i < 6; i++)
            head.Add(Shape.Ball(place + new Vector3(MathF.Cos(i * 1.047f), MathF.Sin(i * 1.047f), 0) * size,
                new Vector3(size * 0.68f, size * 0.68f, size * 0.4f)), petals);
        head.Add(Shape.Ball(place + new Vector3(0, 0, size * 0.3f), size * 0.5f), new(0xFFC93C));
    }

    /// <summary>Adds goggles that are pushed up to the forehead.</summary>
    public static void Goggles(this Head head, FigureMaterial frame, FigureMaterial glass)
    {
        head.Headband(frame, 0.70f, 0.06f);
        foreach (var side in new[] { -1, 1 })
        {
            // The band slopes down towards the front, by 0.12 for each unit of Z, so at Z = 0.8
            // its middle is at about 0.60, the height of the lenses.
            var centre = head.Front(side * 0.31f, 0.60f, 0.12f);
            head.Add(Shape.Ball(centre, new Vector3(0.27f, 0.23f, 0.12f)), glass);
            head.Add(Shape.Ring(centre, 0.27f, 0.23f, 0.055f), frame);
        }
    }

    /// <summary>Adds a band around the forehead.</summary>
    public static void Headband(this Head head, FigureMaterial cloth, float y = 0.70f, float half = 0.10f) =>
        head.Add(head.Skull.Grown(0.115f).Within(new(p => MathF.Abs(p.Y - y + 0.12f * p.Z) - half, new(0, y, 0), 9), 0.04f), cloth);
}
