using System.Numerics;

namespace Harborside.Studio;

public static class Cats
{
    /// <summary>A cat that lies across u and faces it, 0.3 long; one paw and the tail hang down.</summary>
    /// <param name="wag">How far the tail has swung aside.</param>
    /// <param name="rise">How high the cat holds its head.</param>
    public static Mesh Lying(uint fur, float wag = 0, float rise = 0) => Clay.Model(0.20f, figure =>
    {
        var (material, white) = (new FigureMaterial(fur), new FigureMaterial(0xFFFFFF));
        figure.Add(Shape.Melt(0.14f, Shape.Limb(new(-0.30f, 0.22f, 0), new(0.44f, 0.24f, -0.02f), 0.22f, 0.27f),
            Shape.Ball(new(0.46f, 0.20f, 0.08f), 0.24f)), material);
        figure.Add(Shape.Melt(0.05f, Shape.Ball(new(-0.42f, 0.42f + rise, 0.16f), new Vector3(0.25f, 0.21f, 0.20f)),
            Shape.Limb(new(-0.56f, 0.54f + rise, 0.14f), new(-0.61f, 0.72f + rise, 0.14f), 0.09f, 0.02f),
            Shape.Limb(new(-0.28f, 0.54f + rise, 0.14f), new(-0.23f, 0.72f + rise, 0.14f), 0.09f, 0.02f)), material);
        figure.Add(Shape.Ball(new(-0.42f, 0.35f + rise, 0.31f), new Vector3(0.11f, 0.08f, 0.07f)), white);
        foreach (var side in new[] { -1, 1 })
            figure.Add(Shape.Limb(new(-0.42f + side * 0.15f, 0.45f + rise, 0.345f), new(-0.42f + side * 0.06f, 0.45f + rise, 0.365f), 0.022f, 0.022f),
                new(0x2A2230));
        figure.Add(Shape.Limb(new(-0.14f, 0.16f, 0.16f), new(-0.12f, -0.26f, 0.30f), 0.08f, 0.075f), material);
        figure.Add(
            Shape.Lock(new(0.62f, 0.16f, 0.10f), new(0.70f, -0.10f, 0.34f), new(0.54f + wag, -0.52f + MathF.Abs(wag) * 0.3f, 0.28f), 0.075f, 0.055f), material);
    }, 0.055f);
}
