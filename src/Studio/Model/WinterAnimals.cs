/*
 * Models a penguin, a sheep and a cat as lists of simple shapes with materials, which Clay.Model
 * turns into meshes. Each callback fills the figure it is given, in units larger than the result:
 * the penguin's head ends at 0.95 + 0.23 = 1.18, which the first argument, 0.22, brings to 0.26.
 * Paired parts are mirrored by a loop over side, -1 and 1. Small parts show only because they
 * protrude from the larger ones beneath, so moving a body means checking what lies on it.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Animals of the cold islands. They face u and stand on their origin; x to the side, y up, z forward.</summary>
public static class WinterAnimals
{
    /// <summary>
    /// Eye and White are shared by all three animals, so a change here shows on each.
    /// </summary>
    private static readonly FigureMaterial Eye = new(0x2A2230) { Gloss = 1 };
    private static readonly FigureMaterial White = new(0xFFFFFF);

    /// <summary>A penguin, 0.26 high, with an optional scarf. It can point aside with one wing.</summary>
    public static Mesh Penguin(uint? scarf = null, bool points = false) => Clay.Model(0.22f, figure =>
    {
        var (black, orange) = (new FigureMaterial(0x3A4566) { Gloss = 0.3f }, new FigureMaterial(0xFF9A1E));
        figure.Add(Shape.Melt(0.12f, Shape.Ball(new(0, 0.44f, 0), new Vector3(0.32f, 0.42f, 0.29f)),
            Shape.Ball(new(0, 0.95f, 0.02f), 0.23f)),
            black);
        // The belly reaches z 0.325, the black body only 0.29, so white shows in front. It is
        // narrower than the body, which leaves the sides black.
        figure.Add(Shape.Ball(new(0, 0.42f, 0.09f), new Vector3(0.25f, 0.34f, 0.235f)), White);
        figure.Add(Shape.Limb(new(0, 0.90f, 0.22f), new(0, 0.87f, 0.38f), 0.06f, 0.025f), orange);
        foreach (var side in new[] { -1, 1 })
        {
            figure.Add(Shape.Ball(new(side * 0.10f, 0.99f, 0.15f), new Vector3(0.095f, 0.11f, 0.09f)), White);
            // The pupil ends at z 0.267, in front of the white at 0.24.
            figure.Add(Shape.Ball(new(side * 0.09f, 0.99f, 0.225f), 0.042f), Eye);
            figure.Add(Shape.Ball(new(side * 0.13f, 0.03f, 0.14f), new Vector3(0.12f, 0.05f, 0.17f)), orange);
            // Only the wing on the positive side is raised to point; the other keeps hanging.
            var tip = points && side > 0 ? new Vector3(0.66f, 0.62f, 0.12f) : new Vector3(side * 0.42f, 0.24f, 0.06f);
            figure.Add(Shape.Limb(new(side * 0.26f, 0.66f, 0), tip, 0.09f, 0.05f), black);
        }
        // The scarf must stay the last part, because this return skips everything after it.
        if (scarf is not { } wool) return;
        figure.Add(Shape.Drum(new(0, 0.74f, 0.02f), 0.25f, 0.23f, 0.075f, 0.06f), new(wool));
        figure.Add(Shape.Limb(new(0.12f, 0.70f, 0.24f), new(0.17f, 0.40f, 0.33f), 0.065f, 0.065f), new(wool));
    }, 0.055f);

    /// <summary>A sheep, 0.26 high; thinner and pink when it is shorn.</summary>
    public static Mesh Sheep(bool isShorn = false) => Clay.Model(0.24f, figure =>
    {
        var (face, fleece) = (new FigureMaterial(0x544A5C), new FigureMaterial(isShorn ? 0xFFC9C0u : 0xFFFAF0u));
        var body = new List<Shape>();
        // A shorn body is one smooth limb with a radius of about 0.2; the fleece below reaches up
        // to 0.37 to the side.
        if (isShorn) body.Add(Shape.Limb(new(0, 0.46f, -0.30f), new(0, 0.48f, 0.24f), 0.21f, 0.20f));
        // The condition on isShorn stops the loop before its first turn, so the body gets either
        // the limb or the 14 balls.
        for (var i = 0; !isShorn && i < 14; i++)
        {
            // Steps of about 137.5 degrees spread the balls around the body while z advances from
            // -0.36 to 0.29, which makes the fleece lumpy without a visible pattern.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            body.Add(Shape.Ball(new(cos * 0.17f, 0.50f + sin * 0.14f, -0.36f + i * 0.05f), 0.20f));
        }
        figure.Add(Shape.Melt(0.05f, body), fleece);
        figure.Add(Shape.Ball(new(0, 0.74f, 0.48f), new Vector3(0.16f, 0.19f, 0.20f)), face);
        figure.Add(Shape.Ball(new(0, 0.92f, 0.40f), new Vector3(0.16f, 0.10f, 0.14f)), new(0xFFFAF0));
        foreach (var side in new[] { -1, 1 })
        {
            figure.Add(Shape.Limb(new(side * 0.13f, 0.82f, 0.42f), new(side * 0.32f, 0.74f, 0.40f), 0.06f, 0.05f), face);
            figure.Add(Shape.Ball(new(side * 0.085f, 0.80f, 0.62f), 0.062f), White);
            figure.Add(Shape.Ball(new(side * 0.080f, 0.80f, 0.67f), 0.036f), Eye);
            // Legs start at y 0.34, inside even the shorn body, and their round ends reach the
            // ground: 0.05 - 0.055 is just below 0.
            foreach (var z in new[] { -0.26f, 0.20f })
                figure.Add(Shape.Limb(new(side * 0.13f, 0.34f, z), new(side * 0.13f, 0.05f, z), 0.06f, 0.055f), face);
        }
    }, 0.06f);

    /// <summary>A sitting cat, 0.22 high.</summary>
    public static Mesh Cat(uint fur = 0xF0983C) => Clay.Model(0.20f, figure =>
    {
        var material = new FigureMaterial(fur);
        figure.Add(Shape.Melt(0.12f, Shape.Ball(new(0, 0.26f, -0.10f), new Vector3(0.24f, 0.26f, 0.26f)),
            Shape.Limb(new(0, 0.34f, 0), new(0, 0.60f, 0.08f), 0.18f, 0.14f)), material);
        // The ears belong to the same Melt as the head, and taper from 0.08 to 0.02.
        figure.Add(Shape.Melt(0.05f, Shape.Ball(new(0, 0.80f, 0.12f), new Vector3(0.22f, 0.18f, 0.18f)),
            Shape.Limb(new(-0.13f, 0.90f, 0.10f), new(-0.17f, 1.06f, 0.10f), 0.08f, 0.02f),
            Shape.Limb(new(0.13f, 0.90f, 0.10f), new(0.17f, 1.06f, 0.10f), 0.08f, 0.02f)), material);
        figure.Add(Shape.Ball(new(0, 0.74f, 0.25f), new Vector3(0.10f, 0.07f, 0.07f)), White);
        // The tail lies near the ground and curls from behind the cat around its positive side to
        // the front.
        figure.Add(Shape.Lock(new(0.12f, 0.08f, -0.30f), new(0.52f, 0.08f, -0.30f), new(0.44f, 0.10f, 0.12f), 0.07f, 0.05f), material);
        foreach (var side in new[] { -1, 1 })
        {
            figure.Add(Shape.Limb(new(side * 0.09f, 0.36f, 0.14f), new(side * 0.09f, 0.05f, 0.20f), 0.07f, 0.065f), material);
            figure.Add(Shape.Ball(new(side * 0.09f, 0.83f, 0.27f), 0.045f), Eye);
        }
    }, 0.055f);
}
