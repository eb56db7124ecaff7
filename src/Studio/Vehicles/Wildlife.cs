/*
 * Builds the animation frames of a gull and a fish, one mesh per frame number. Works hands the
 * number of frames and the builder to MovingObject.Vehicle. Both bodies are modelled in clay, with
 * x sideways, y up and z towards the head. The gull's frames form a loop, while the fish's run
 * once from the start of a leap to its end.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Animals and other moving things of an island.</summary>
public sealed class Wildlife : ICatalogue
{
    /// <summary>
    /// The two counts are used differently: the wings divide a full turn by 4, so that frame 4
    /// would equal frame 0, but the leap divides by 7 - 1, so that its last frame is exactly the
    /// end.
    /// </summary>
    private const int Wingbeats = 4, LeapFrames = 7;

    public IEnumerable<IStudioWork> Works =>
    [
        .. MovingObject.Vehicle("glidingGull", Wingbeats, Gull),
        .. MovingObject.Vehicle("leapingFish", LeapFrames, Fish),
    ];

    /// <summary>Builds one frame of a flying gull, which faces u; its middle is the origin.</summary>
    private static Mesh Gull(int beat) => Clay.Model(0.20f, figure =>
    {
        var white = new FigureMaterial(0xFFFFFF);
        var grey = new FigureMaterial(0xB4C4D6);
        var tip = new FigureMaterial(0x4A5468);
        figure.Add(Shape.Melt(0.15f, Shape.Limb(new(0, 0, -0.30f), new(0, 0.03f, 0.22f), 0.13f, 0.19f),
            Shape.Ball(new(0, 0.10f, 0.46f), 0.16f)), white);
        figure.Add(Shape.Limb(new(0, 0, -0.36f), new(0, 0.02f, -0.66f), 0.09f, 0.05f), white);
        figure.Add(Shape.Limb(new(0, 0.09f, 0.58f), new(0, 0.05f, 0.76f), 0.05f, 0.02f), new(0xFFA02E));
        // Gives 0, 1, 0 and -1 for the four frames. The wing's end moves by 0.50 and its joint by
        // 0.26, so the wing bends as it beats.
        var lift = MathF.Sin(beat * MathF.Tau / Wingbeats);
        foreach (var side in new[] { -1, 1 })
        {
            var joint = new Vector3(side * 0.62f, 0.10f + 0.26f * lift, 0.12f);
            var end = new Vector3(side * 1.32f, 0.04f + 0.50f * lift, -0.20f);
            figure.Add(Shape.Limb(new(side * 0.10f, 0.08f, 0.05f), joint, 0.13f, 0.10f), grey);
            figure.Add(Shape.Limb(joint, Vector3.Lerp(joint, end, 0.72f), 0.10f, 0.06f), grey);
            // Starts at 0.70 of the outer wing, where the grey part ends at 0.72, so that the
            // overlap leaves no gap.
            figure.Add(Shape.Limb(Vector3.Lerp(joint, end, 0.70f), end, 0.06f, 0.025f), tip);
        }
    }, 0.06f);

    /// <summary>Builds one frame of a fish that jumps out of the water and back.</summary>
    private static Mesh Fish(int frame)
    {
        var t = frame / (LeapFrames - 1f);
        var fish = Clay.Model(0.20f, figure =>
        {
            var (skin, fin) = (new FigureMaterial(0xFF9A4A) { Gloss = 0.8f }, new FigureMaterial(0xFFD05A) { Gloss = 0.4f });
            figure.Add(Shape.Melt(0.1f, Shape.Ball(Vector3.Zero, new Vector3(0.17f, 0.25f, 0.50f)),
                Shape.Limb(new(0, 0, -0.3f), new(0, 0, -0.62f), 0.12f, 0.05f)), skin);
            foreach (var side in new[] { -1, 1 })
            {
                figure.Add(Shape.Limb(new(0, 0, -0.62f), new(0, side * 0.24f, -0.88f), 0.05f, 0.03f), fin);
                figure.Add(Shape.Ball(new(side * 0.13f, 0.08f, 0.32f), 0.05f), new(0x2A2230) { Gloss = 1 });
            }
            figure.Add(Shape.Limb(new(0, 0.22f, 0.10f), new(0, 0.36f, -0.16f), 0.05f, 0.02f), fin);
        }, 0.06f);
        var mesh = new Mesh();
        // The angle goes from -65° through 0 at the top to 65°, while the middle rises from -0.09
        // to 0.35 and sinks back.
        mesh.Put(fish.Tilted(Vector3.Zero, Vector3.UnitY, MathF.PI * 0.36f * (2 * t - 1)),
            new(0.42f * (t - 0.5f), 0, 0.44f * MathF.Sin(t * MathF.PI) - 0.09f));
        // Comes before the rings are added, so that it affects only the fish.
        mesh = mesh.AboveGround();
        foreach (var end in new[] { 0f, 1f })
        {
            // The first ring belongs to the take-off and the second to the landing, and both grow
            // with t. In the middle frame, t = 0.5, both are drawn, with radii 0.135 and 0.083.
            var age = end == 0 ? t : 1 - t;
            if (age > 0.6f) continue;
            var radius = 0.07f + 0.13f * (end == 0 ? age : 0.6f - age);
            mesh.Lathe(new(0.42f * (end - 0.5f), 0, 0), [new(radius, 0), new(radius - 0.012f, 0.012f), new(radius - 0.026f, 0)],
                Paint.Lamp(0xFFFFFF), 24);
        }
        return mesh;
    }
}
