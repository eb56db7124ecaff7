/*
 * Builds a patch of shallow water with branching corals, a bench and two fish, in two colour
 * versions. Garden composes the scene: corals go straight into the final mesh, while bench and
 * fish are built about their own origins and then placed with Put. Coral makes its branches
 * through the local function Grow, which calls itself and draws into the same mesh. The seed given
 * to Coral decides how the forks are turned.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class CoralGarden : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("coralGarden", 1,
        () => Garden(0xFF6AA4, 0xFFA82E, 0x9A62E0, 0x3FA05A),
        () => Garden(0xFF7A4A, 0xF050A0, 0x2FB8B0, 0x3F74C8));

    /// <summary>A coral garden on 1×1 tile of water. On its bench lies a diving helmet with a bunch of seaweed.</summary>
    private static Mesh Garden(uint first, uint second, uint third, uint wood)
    {
        var mesh = new Mesh();
        var middle = new Vector3(0.48f, 0.48f, 0);
        var shallows = Paint.Water with { Colour = Colour.Linear(0x9AF0E4), Glow = 0.5f };
        mesh.Disc(middle + new Vector3(0, 0, 0.003f), new(0.44f, 0, 0), new(0, 0.44f, 0), shallows);
        mesh.Foam(0.48f, 0.48f, 0.44f, 0.045f);
        Coral(mesh, new(0.22f, 0.40f, 0), 0.60f, first, 3);
        Coral(mesh, new(0.44f, 0.17f, 0), 0.68f, third, 8);
        Coral(mesh, new(0.76f, 0.24f, 0), 0.44f, second, 5);
        Coral(mesh, new(0.20f, 0.74f, 0), 0.34f, second, 12);
        Coral(mesh, new(0.83f, 0.50f, 0), 0.24f, first, 15);
        // The inner sine bends the stripes of the pattern into winding ridges. The limit 0.2
        // instead of 0 makes the dark grooves a little wider than the bright ridges.
        foreach (var (u, v, size, colour) in new[] { (0.34f, 0.84f, 0.055f, first), (0.80f, 0.66f, 0.05f, third),
            (0.28f, 0.20f, 0.08f, second) })
            mesh.Ellipsoid(new(u, v, 0.01f), new(size, size, size * 0.8f),
                Paint.Plaster(colour) with
                {
                    Pattern = (uv, c) => MathF.Sin(uv.X * 24 + 3 * MathF.Sin(uv.Y * 9)) > 0.2f ? c * 1.2f : c
                * 0.74f
                }, 14);

        // The bench has a mesh of its own, so the helmet and seaweed laid on it turn with it by
        // the same -14 degrees.
        var bench = new Mesh();
        var green = Paint.Planks(wood);
        foreach (var z in new[] { 0.13f, 0.20f, 0.27f }) bench.Box(new(-0.19f, -0.075f - z * 0.12f, z), new(0.38f, 0, 0),
            new(0, 0.024f, 0), new(0, 0, 0.050f), green);
        foreach (var v in new[] { -0.065f, -0.015f, 0.035f }) bench.Box(new(-0.19f, v, 0.075f), new(0.38f, 0, 0), new(0, 0.042f, 0),
            new(0, 0, 0.024f), green);
        foreach (var u in new[] { -0.20f, 0.17f })
        {
            bench.Box(new(u, -0.10f, -0.02f), new(0.03f, 0, 0), new(0, 0.03f, 0), new(0, 0, 0.36f), Paint.White);
            bench.Box(new(u, 0.055f, -0.02f), new(0.03f, 0, 0), new(0, 0.03f, 0), new(0, 0, 0.20f), Paint.White);
            bench.Box(new(u, -0.08f, 0.165f), new(0.03f, 0, 0), new(0, 0.165f, 0), new(0, 0, 0.022f), Paint.White);
        }
        Helmet(bench, new(0.05f, -0.01f, 0.10f));
        for (var i = 0; i < 7; i++)
        {
            var way = new Vector3(-0.08f + (i - 3) * 0.018f, 0.02f, 0.11f);
            // i - 3 runs from -3 to 3, so the bunch spreads evenly to both sides: 0.018 a strand
            // at the foot and 0.018 + 0.022 = 0.040 at the tip. Odd strands end 0.03 higher.
            bench.Tube(Shaping.Bow(way, way + new Vector3(0, 0.01f, 0.06f), way + new Vector3((i - 3) * 0.012f, 0.03f, 0.10f),
                way + new Vector3((i - 3) * 0.022f, 0.02f, 0.16f + 0.03f * (i % 2))), t => 0.014f - 0.006f * t,
                Paint.Lacquer(i % 2 == 0 ? 0x3F9A3Cu : 0x7AC04Au), 8, 6);
        }
        bench.Ring(new(-0.08f, 0.02f, 0.135f), new(0.05f, 0, 0), new(0, 0.02f, 0), 0.013f, Paint.Lacquer(0xFF5C8A), 16, 6);
        mesh.Put(bench, new(0.50f, 0.52f, -0.01f), heading: -14);
        mesh.Put(Fish(), new(0.62f, 0.82f, 0), heading: 155);
        mesh.Put(Fish(), new(0.84f, 0.76f, 0.01f), heading: 100, scale: 0.85f);
        return mesh.AboveGround();
    }

    private static void Helmet(Mesh mesh, Vector3 foot)
    {
        mesh.Lathe(foot, [new(0.075f, 0), new(0.080f, 0.02f), new(0.055f, 0.035f)], Paint.Gold, 20);
        mesh.Ellipsoid(foot + new Vector3(0, 0, 0.095f), new(0.078f), Paint.Gold, 18);
        // Behind the frame's front at 0.024 the profile turns back to 0.014, which sets the window
        // 0.010 deep.
        mesh.Turn(foot + new Vector3(0.02f, 0.060f, 0.098f), new(0.25f, 1, 0.12f),
            [new(0.050f, 0), new(0.050f, 0.024f), new(0.036f, 0.024f), new(0.036f, 0.014f), new(0, 0.014f)], Paint.Metal(0xE8A01E), 20,
            sharp: true);
        mesh.Ellipsoid(foot + new Vector3(0.025f, 0.074f, 0.100f), new(0.036f, 0.012f, 0.036f), Paint.Lamp(0x8AE0F4), 12);
    }

    private static void Coral(Mesh mesh, Vector3 foot, float height, uint colour, int seed)
    {
        var skin = Paint.Plaster(colour) with
        {
            Glow = 0.25f,
            Pattern = (uv, c) =>
            Vector3.Lerp(c, Vector3.One, 0.12f * Noise.Smooth(uv * 30))
        };
        // The trunk starts 0.02 below foot, so its lower end lies under the water. It takes 36% of
        // the given height, and the forks add the rest.
        Grow(foot - new Vector3(0, 0, 0.02f), new(0, 0, height * 0.36f), height * 0.085f + 0.012f, 0, seed);

        // Draws one branch with a ball at its end, then calls itself for the forks. Depths 0 to 3
        // give 1 + 3 + 6 + 12 = 22 branches. One more level would add 24, so the limit weighs
        // heavily on the size of the mesh.
        void Grow(Vector3 from, Vector3 way, float thick, int depth, int branch)
        {
            var to = from + way;
            mesh.Tube(t => Vector3.Lerp(from, to, t), t => thick * (1 - 0.16f * t), skin, 4, 9);
            // The tube narrows to 84% of its thickness and the ball has 86%, so it covers the
            // joint. At a tip, 112% makes a paler knob.
            mesh.Ellipsoid(to, new(thick * (depth == 3 ? 1.12f : 0.86f)),
                depth == 3 ? skin with { Colour = Vector3.Lerp(skin.Colour, Vector3.One, 0.22f) } : skin, 9);
            if (depth == 3) return;
            var forks = depth == 0 ? 3 : 2;
            for (var i = 0; i < forks; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / forks + branch * 1.3f);
                // Normalising way first keeps the angle independent of the branch's length. On an
                // upright trunk, a fork with cos 1 gets (0.62, 0, 1.155), about 28 degrees off the
                // vertical.
                var turn = Vector3.Normalize(Vector3.Normalize(way) + new Vector3(cos, sin, 0.25f) * 0.62f);
                // The last argument gives sibling branches different numbers, and so different
                // turns: 3 leads to 7, 8 and 9, and 7 to 15 and 16.
                Grow(to, turn * way.Length() * (0.70f + 0.14f * Noise.Hash(i, branch)), thick * 0.78f, depth + 1, branch * 2 + i + 1);
            }
        }
    }

    /// <summary>Builds a fish that is half out of the water.</summary>
    private static Mesh Fish() => Clay.Model(0.13f, figure =>
    {
        var yellow = new FigureMaterial(0xFFD01E) { Gloss = 0.6f, Pattern = (p, c) => p.Z is > -0.05f and < 0.14f ? Colour.Linear(0xFFFFFF) : c };
        figure.Add(Shape.Ball(new(0, 0.22f, 0), new Vector3(0.34f, 0.44f, 0.60f)), yellow);
        figure.Add(Shape.Limb(new(0, 0.30f, -0.55f), new(0, 0.66f, -0.95f), 0.09f, 0.10f), new(0xFF9A1E));
        figure.Add(Shape.Limb(new(0, 0.30f, -0.55f), new(0, 0.12f, -0.98f), 0.09f, 0.10f), new(0xFF9A1E));
        figure.Add(Shape.Limb(new(0, 0.62f, 0.12f), new(0, 0.82f, -0.22f), 0.07f, 0.05f), new(0xFF9A1E));
        figure.Add(Shape.Ball(new(0, 0.24f, 0.60f), new Vector3(0.12f, 0.09f, 0.08f)), new(0xFF8A6A));
        foreach (var side in new[] { -1, 1 })
        {
            figure.Add(Shape.Ball(new(side * 0.24f, 0.40f, 0.36f), 0.11f), new(0xFFFFFF));
            // The pupil's centre lies 0.07 from that of the white. With its radius of 0.065 it
            // reaches 0.136 and so sticks out of the 0.11 ball.
            figure.Add(Shape.Ball(new(side * 0.29f, 0.41f, 0.41f), 0.065f), new(0x2A2230) { Gloss = 1 });
        }
    });
}
