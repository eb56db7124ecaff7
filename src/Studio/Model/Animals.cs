/*
 * Builds small animal meshes out of balls and limbs. Each method passes a callback to Clay.Model,
 * which runs it on an empty figure, casts the figure into a mesh and scales that by the given
 * size. Coordinates in the callbacks are therefore in units of that size, not of the scene: 1.15
 * in the gull is 0.24 after scaling by 0.21. Paired parts come from loops over side, -1 and 1,
 * which multiplies x only, so the halves mirror each other.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Animals that face u and stand on their origin. Built from soft solids: x to the side, y up, z forward.</summary>
public static class Animals
{
    private static readonly FigureMaterial Eye = new(0x2A2230) { Gloss = 1 };
    private static readonly FigureMaterial Beak = new(0xFF9A1E) { Gloss = 0.4f };

    /// <summary>A gull, 0.24 high: larger than life, so that players can see it in a queue.</summary>
    /// <param name="turn">Degrees by which the animal looks to its left.</param>
    /// <param name="bow">Degrees by which the animal lowers its head.</param>
    /// <param name="beak">How far the beak is open.</param>
    public static Mesh Gull(uint wings = 0x9FB2C6, float turn = 0, float bow = 0, float beak = 0) => Clay.Model(0.21f, figure =>
    {
        var white = new FigureMaterial(0xFFFFFF);
        // The neck starts at the point that Head bows around, so that this end stays fixed in the
        // body while the other follows the head.
        figure.Add(Shape.Melt(0.2f, Shape.Limb(new(0, 0.46f, -0.28f), new(0, 0.52f, 0.14f), 0.17f, 0.25f),
            Shape.Limb(new(0, 0.60f, 0.20f), Head(0, 0.96f, 0.28f), 0.16f, 0.19f)), white);
        figure.Add(Shape.Limb(new(0, 0.50f, -0.40f), new(0, 0.50f, -0.72f), 0.08f, 0.05f), white);
        foreach (var side in new[] { -1, 1 })
        {
            figure.Add(Shape.Limb(new(side * 0.21f, 0.58f, 0.10f), new(side * 0.13f, 0.52f, -0.56f), 0.12f, 0.04f), new(wings));
            // Parts of the head must pass through Head, or they stay behind when it turns or bows.
            // Wings, tail and legs use plain coordinates.
            figure.Add(Shape.Ball(Head(side * 0.15f, 1.02f, 0.40f), 0.05f), Eye);
            figure.Add(Shape.Limb(new(side * 0.10f, 0.30f, 0), new(side * 0.11f, 0.02f, 0.02f), 0.035f, 0.035f), Beak);
            figure.Add(Shape.Ball(new(side * 0.11f, 0.03f, 0.08f), new Vector3(0.08f, 0.035f, 0.11f)), Beak);
        }
        // Opening lifts the tip of the upper half and lowers that of the lower one: at 0.5 they
        // are at 0.94 and 0.78, at 0 the upper half alone is the closed beak.
        figure.Add(Shape.Limb(Head(0, 0.94f, 0.44f), Head(0, 0.88f + beak * 0.12f, 0.70f), 0.07f, 0.035f), Beak);
        if (beak > 0) figure.Add(Shape.Limb(Head(0, 0.90f, 0.42f), Head(0, 0.86f - beak * 0.16f, 0.64f), 0.05f, 0.03f), Beak);

        // Moves a point of the resting head to where turn and bow take it.
        Vector3 Head(float x, float y, float z)
        {
            if (turn == 0 && bow == 0) return new(x, y, z);
            // The head turns about its own middle, but bows about the foot of the neck, so that
            // bowing also carries it forward and down.
            var (middle, neck) = (new Vector3(0, 0.96f, 0.28f), new Vector3(0, 0.60f, 0.20f));
            // With z forward and y up, the animal's left is +x, where a positive turn leads: at 90
            // degrees the root of the beak goes from (0, 0.94, 0.44) to (0.16, 0.94, 0.28).
            var turned = middle + Vector3.Transform(new Vector3(x, y, z) - middle, Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn * MathF.PI / 180));
            // Bowing comes second, so the head nods towards the front of the body even when it
            // looks aside. At 90 degrees the middle of the head goes from (0, 0.96, 0.28) to (0,
            // 0.52, 0.56).
            return neck + Vector3.Transform(turned - neck, Quaternion.CreateFromAxisAngle(Vector3.UnitX, bow * MathF.PI / 180));
        }
    });

    /// <summary>A crab with raised claws, 0.2 wide.</summary>
    public static Mesh Crab(uint shell = 0xF0503C) => Clay.Model(0.20f, figure =>
    {
        var red = new FigureMaterial(shell) { Gloss = 0.5f };
        figure.Add(Shape.Ball(new(0, 0.17f, 0), new Vector3(0.30f, 0.15f, 0.21f)), red);
        foreach (var side in new[] { -1, 1 })
        {
            figure.Add(Shape.Limb(new(side * 0.26f, 0.20f, 0.08f), new(side * 0.46f, 0.30f, 0.14f), 0.05f, 0.06f), red);
            // The limb that is cut away starts inside the ball and leaves it at the top, wider
            // there, so that two pincers remain.
            figure.Add(Shape.Ball(new(side * 0.48f, 0.42f, 0.14f), new Vector3(0.13f, 0.16f, 0.09f))
                .Without(Shape.Limb(new(side * 0.46f, 0.46f, 0.14f), new(side * 0.42f, 0.66f, 0.14f), 0.03f, 0.07f)), red);
            // The feet are 0.14 apart along z but the hips only 0.10, so the legs spread towards
            // the back.
            for (var leg = 0; leg < 3; leg++)
                figure.Add(Shape.Limb(new(side * 0.24f, 0.14f, 0.05f - leg * 0.10f),
                    new(side * (0.46f - leg * 0.03f), 0.02f, 0.02f - leg * 0.14f), 0.045f, 0.03f), red);
            figure.Add(Shape.Limb(new(side * 0.09f, 0.28f, 0.12f), new(side * 0.10f, 0.40f, 0.15f), 0.03f, 0.03f), red);
            figure.Add(Shape.Ball(new(side * 0.10f, 0.42f, 0.16f), 0.065f), new(0xFFFFFF));
            // Smaller than the white ball but further forward: it reaches z = 0.25 and the white
            // 0.225, so the pupil shows.
            figure.Add(Shape.Ball(new(side * 0.10f, 0.43f, 0.21f), 0.040f), Eye);
        }
    });

    /// <summary>A rubber duck, 0.16 high.</summary>
    public static Mesh Duck(uint rubber = 0xFFCE1F) => Clay.Model(0.16f, figure =>
    {
        var yellow = new FigureMaterial(rubber) { Gloss = 0.6f };
        figure.Add(Shape.Melt(0.16f, Shape.Ball(new(0, 0.26f, 0), new Vector3(0.30f, 0.25f, 0.40f)),
            Shape.Limb(new(0, 0.34f, -0.26f), new(0, 0.54f, -0.46f), 0.12f, 0.03f)),
            yellow);
        figure.Add(Shape.Ball(new(0, 0.68f, 0.18f), 0.24f), yellow);
        figure.Add(Shape.Ball(new(0, 0.64f, 0.44f), new Vector3(0.11f, 0.05f, 0.12f)), Beak);
        foreach (var side in new[] { -1, 1 }) figure.Add(Shape.Ball(new(side * 0.12f, 0.74f, 0.37f), 0.05f), Eye);
    });

    /// <summary>A garden gnome, 0.27 high to the tip of its cap.</summary>
    public static Mesh Gnome(uint coat = 0x3F86D0) => Clay.Model(0.20f, figure =>
    {
        var skin = new FigureMaterial(0xFFC9A4);
        figure.Add(Shape.Ball(new(0, 0.30f, 0), new Vector3(0.26f, 0.30f, 0.24f)), new(coat));
        figure.Add(Shape.Ball(new(0, 0.66f, 0), 0.20f), skin);
        figure.Add(Shape.Melt(0.1f, Shape.Ball(new(0, 0.52f, 0.14f), new Vector3(0.19f, 0.16f, 0.12f)),
            Shape.Limb(new(0, 0.5f, 0.18f), new(0, 0.26f, 0.24f), 0.10f, 0.03f)),
            new(0xFFFFFF));
        // The brim is wider than the head, 0.22 against 0.20, and hides its top; the tip leans
        // back.
        figure.Add(Shape.Limb(new(0, 0.78f, 0), new(0, 1.28f, -0.06f), 0.22f, 0.03f), new(0xE8402F));
        figure.Add(Shape.Ball(new(0, 0.66f, 0.21f), 0.055f), new(0xFF9E84));
        foreach (var side in new[] { -1, 1 })
        {
            figure.Add(Shape.Ball(new(side * 0.09f, 0.71f, 0.18f), 0.035f), Eye);
            figure.Add(Shape.Limb(new(side * 0.20f, 0.42f, 0.04f), new(side * 0.13f, 0.34f, 0.30f), 0.08f, 0.07f), new(coat));
            figure.Add(Shape.Ball(new(side * 0.13f, 0.05f, 0.08f), new Vector3(0.11f, 0.08f, 0.17f)), new(0x5A3A28));
        }
    });
}
