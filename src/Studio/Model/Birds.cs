/*
 * Builds bird meshes in the same way for each species: a callback adds shapes and materials to a
 * figure, and Clay.Model casts it into a mesh and scales it. Coordinates are in units of the size
 * passed to Clay.Model. Loops over side, -1 and 1, place the paired parts, and the materials for
 * eyes and white parts are shared by the species.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Birds that face u and sit on their origin. Built from soft solids: x to the side, y up, z forward.</summary>
public static class Birds
{
    private static readonly FigureMaterial Eye = new(0x2A2230) { Gloss = 1 };
    private static readonly FigureMaterial White = new(0xFFFFFF);

    /// <summary>A parrot, 0.2 high. One of its wings can cover an ear.</summary>
    public static Mesh Parrot(uint feathers, uint wings, bool coversEar = false) => Clay.Model(0.19f, figure =>
    {
        var (material, wing) = (new FigureMaterial(feathers), new FigureMaterial(wings));
        figure.Add(Shape.Melt(0.2f, Shape.Limb(new(0, 0.26f, -0.04f), new(0, 0.50f, 0.04f), 0.22f, 0.23f),
            Shape.Ball(new(0, 0.80f, 0.06f), 0.23f)), material);
        // The tail hangs below y = 0, to -0.44 * 0.19 = -0.08 after scaling, so the parrot needs a
        // perch with free space under its back.
        figure.Add(Shape.Limb(new(0, 0.16f, -0.14f), new(0, -0.44f, -0.36f), 0.12f, 0.06f), wing);
        foreach (var side in new[] { -1, 1 })
        {
            // With z forward, negative x is the bird's right. Only that wing is raised, to the
            // side of the head; the other keeps its tip low and behind the body.
            var tip = coversEar && side < 0 ? new Vector3(side * 0.26f, 0.92f, 0.10f) : new Vector3(side * 0.15f, 0.02f, -0.22f);
            figure.Add(Shape.Limb(new(side * 0.22f, 0.52f, 0), tip, 0.12f, 0.07f), wing);
            figure.Add(Shape.Ball(new(side * 0.15f, 0.86f, 0.19f), 0.085f), White);
            figure.Add(Shape.Ball(new(side * 0.17f, 0.87f, 0.25f), 0.045f), Eye);
        }
        figure.Add(Shape.Lock(new(0, 0.84f, 0.24f), new(0, 0.84f, 0.46f), new(0, 0.62f, 0.40f), 0.11f, 0.03f), new(0xFFB02E));
        figure.Add(Shape.Limb(new(0, 1.0f, 0.02f), new(0, 1.16f, -0.12f), 0.07f, 0.03f), wing);
    }, 0.07f);

    /// <summary>An owl, 0.2 high, with an open book in front of it if the book has a colour.</summary>
    public static Mesh Owl(uint feathers = 0x9A6A44, uint? book = null) => Clay.Model(0.20f, figure =>
    {
        var material = new FigureMaterial(feathers);
        figure.Add(Shape.Melt(0.16f, Shape.Ball(new(0, 0.34f, 0), new Vector3(0.34f, 0.38f, 0.28f)),
            Shape.Ball(new(0, 0.78f, 0.02f), new Vector3(0.33f, 0.27f, 0.27f)),
            Shape.Limb(new(-0.2f, 0.92f, 0), new(-0.29f, 1.12f, 0.02f), 0.09f, 0.03f),
                Shape.Limb(new(0.2f, 0.92f, 0), new(0.29f, 1.12f, 0.02f), 0.09f, 0.03f)), material);
        // Reaches z = 0.31 where the body ends at 0.28, but is narrower than the body, so it shows
        // only as a patch on the front.
        figure.Add(Shape.Ball(new(0, 0.36f, 0.11f), new Vector3(0.24f, 0.28f, 0.20f)), new(0xF0D4A8));
        figure.Add(Shape.Limb(new(0, 0.76f, 0.27f), new(0, 0.66f, 0.34f), 0.05f, 0.02f), new(0xFFB02E));
        foreach (var side in new[] { -1, 1 })
        {
            figure.Add(Shape.Ball(new(side * 0.14f, 0.82f, 0.20f), 0.125f), White);
            figure.Add(Shape.Ball(new(side * 0.13f, 0.79f, 0.29f), 0.060f), Eye);
            // With a book, the tips of the wings come forward and closer together, to hold it.
            figure.Add(Shape.Limb(new(side * 0.32f, 0.54f, 0),
                new(side * (book is null ? 0.30f : 0.24f), 0.18f, book is null ? 0.02f : 0.34f), 0.10f, 0.07f), new(0x6E4630));
            // Leaves the rest of the loop out when there is no book; otherwise each side adds one
            // half of it.
            if (book is not { } cover) continue;
            // The yaw changes its sign with the side, so the halves lean in opposite directions
            // like an open book. Cover and pages share this pose and stay together when it
            // changes.
            var open = new Pose(Quaternion.CreateFromYawPitchRoll(side * 0.35f, -0.7f, 0), new(side * 0.15f, 0.30f, 0.46f));
            figure.Add(Shape.Box(new(0, 0, 0), new(0.17f, 0.17f, 0.035f), 0.01f), new(cover), open);
            // The pages are smaller than the cover, which leaves a rim of it visible, and are
            // shifted to the side that faces the owl.
            figure.Add(Shape.Box(new(0, 0, -0.035f), new(0.145f, 0.145f, 0.03f), 0.01f), White, open);
        }
    });

    /// <summary>A crow, 0.2 high.</summary>
    public static Mesh Crow() => Clay.Model(0.21f, figure =>
    {
        var black = new FigureMaterial(0x3A3E54) { Gloss = 0.6f };
        figure.Add(Shape.Melt(0.2f, Shape.Limb(new(0, 0.34f, -0.24f), new(0, 0.46f, 0.12f), 0.17f, 0.23f),
            Shape.Ball(new(0, 0.82f, 0.20f), 0.21f)), black);
        figure.Add(Shape.Limb(new(0, 0.34f, -0.34f), new(0, 0.26f, -0.70f), 0.11f, 0.07f), black);
        figure.Add(Shape.Limb(new(0, 0.80f, 0.36f), new(0, 0.74f, 0.66f), 0.08f, 0.025f), new(0xFFB02E));
        foreach (var side in new[] { -1, 1 })
        {
            // The white ball sets the dark pupil apart from the dark feathers. The pupil lies
            // further forward, to z = 0.44 against 0.415, and so isn't swallowed by it.
            figure.Add(Shape.Ball(new(side * 0.13f, 0.88f, 0.34f), 0.075f), White);
            figure.Add(Shape.Ball(new(side * 0.14f, 0.89f, 0.40f), 0.040f), Eye);
            figure.Add(Shape.Limb(new(side * 0.10f, 0.26f, 0), new(side * 0.11f, 0.02f, 0.04f), 0.035f, 0.035f), new(0xFFB02E));
        }
    });
}
