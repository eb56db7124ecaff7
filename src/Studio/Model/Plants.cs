/*
 * Grows plants out of simple solids and many loose leaf triangles. Tree and Bush build on Crown,
 * which scatters leaves over a dark ball in the directions that Outward returns; Palm sets rings
 * along a leaning curve and hangs a Frond from its top. Leaf vertices carry their brightness in
 * uv.x, which the pattern made by Leaf turns into cool shade or warm light. Shape and tone vary
 * through the seed and the index of the part, so a change to either changes the plant.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Trees, palms, bushes and flowers.</summary>
public static class Plants
{
    private static readonly uint[] Blossoms = [0xFF5C7A, 0xFFD23C, 0xFFFFFF, 0xFF8AD0, 0xFF8A3C, 0xB07CFF];

    /// <summary>
    /// The index wraps round the list, but it must not be negative: the remainder would be negative
    /// too and the lookup would throw. Bush passes its seed here.
    /// </summary>
    public static Material Blossom(int index) => new(Colour.Linear(Blossoms[index % Blossoms.Length])) { Glow = 0.25f };

    public static void Tree(this Mesh mesh, float u, float v, float height = 0.95f, uint leaves = 0x5CA832, int seed = 0)
    {
        var foot = new Vector3(u, v, 0);
        // The trunk ends at 0.55 of the height, just inside the main ball of leaves, whose lower
        // end is at 0.70 + 0.27 * 0.42 - 0.27 = 0.54.
        mesh.Lathe(foot, [new(0.080f, 0), new(0.048f, 0.10f), new(0.036f, height * 0.55f)], Paint.Trunk, 8);
        var size = height * 0.27f;
        var crown = foot + new Vector3(0, 0, height * 0.70f);
        mesh.Crown(crown + new Vector3(0, 0, size * 0.42f), new Vector3(size), leaves, seed);
        const int lumps = 5;
        for (var i = 0; i < lumps; i++)
        {
            var angle = i * MathF.Tau / lumps + seed * 0.7f;
            var offset = new Vector3(MathF.Cos(angle), MathF.Sin(angle), -0.30f + 0.45f * Noise.Hash(i, seed)) * size * 0.78f;
            // Another seed for each lump keeps its leaves from repeating those of the main ball.
            mesh.Crown(crown + offset, new Vector3(size * (0.62f + 0.18f * Noise.Hash(i, seed, 1))), leaves, seed + i + 1);
        }
    }

    /// <summary>Adds a fir for the cold islands: layers of hanging needles.</summary>
    public static void Pine(this Mesh mesh, float u, float v, float height = 1.15f, uint needles = 0x3F8F54, int seed = 0)
    {
        mesh.Lathe(new(u, v, 0), [new(0.06f, 0), new(0.04f, height * 0.3f)], Paint.Trunk, 8);
        var leaf = Leaf(needles);
        const int skirts = 6, needlesPerSkirt = 26;
        for (var skirt = 0; skirt < skirts; skirt++)
        {
            var t = skirt / (float)skirts;
            // As t stops at 5/6, the skirts start between 0.42 and 0.92 of the height, and the
            // topmost still has some reach.
            var (top, reach) = (height * (0.42f + 0.60f * t), (1 - t) * height * 0.27f + 0.05f);
            // A darker cone inside the needles fills the gaps between them, so that one doesn't
            // see through the tree.
            mesh.Lathe(new(u, v, top - height * 0.20f), [new(reach * 0.82f, 0), new(0, height * 0.20f)],
                new Material(Colour.Linear(needles) * 0.6f), 14);
            for (var i = 0; i < needlesPerSkirt; i++)
            {
                // Odd skirts turn by half a step, which puts their needles over the gaps of the
                // skirt below.
                var angle = (i + 0.5f * (skirt & 1)) * MathF.Tau / needlesPerSkirt + seed;
                var outward = new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0);
                var side = new Vector3(-outward.Y, outward.X, 0) * reach * 0.20f;
                var root = new Vector3(u, v, top);
                var tip = root + outward * reach * (0.92f + 0.20f * Noise.Hash(i, skirt, seed)) - new Vector3(0, 0, height * 0.23f);
                var middle = Vector3.Lerp(root, tip, 0.62f) + new Vector3(0, 0, 0.02f);
                // One normal that points outwards and up serves the whole needle, so its halves
                // are shaded alike; the tones from 0.25 to 0.95 make it brighter towards the tip.
                var normal = Vector3.Normalize(outward + new Vector3(0, 0, 0.8f));
                Vertex At(Vector3 p, float tone) => new(p, normal, new(tone, 0));
                mesh.Add(At(root, 0.25f), At(middle + side, 0.5f), At(tip, 0.95f), leaf);
                mesh.Add(At(root, 0.25f), At(middle - side, 0.5f), At(tip, 0.95f), leaf);
            }
        }
    }

    public static void Bush(this Mesh mesh, float u, float v, float size = 0.13f, uint leaves = 0x4F9E38, int seed = 0,
        bool flowers = false)
    {
        // The middle lies lower than the vertical radius of 0.85, so the ball sinks 0.30 of its
        // size below z = 0 and appears to grow from the ground.
        var centre = new Vector3(u, v, size * 0.55f);
        mesh.Crown(centre, new Vector3(size, size, size * 0.85f), leaves, seed);
        for (var i = 0; flowers && i < 12; i++)
            mesh.Ellipsoid(centre + Outward(i, 12, seed) * size * 1.06f, new(0.022f), Blossom(seed), 5);
    }

    /// <summary>Adds a ball of leaves. The leaves have the normals of the ball, so that the crown is shaded as one soft shape.</summary>
    public static void Crown(this Mesh mesh, Vector3 centre, Vector3 radii, uint hex, int seed)
    {
        var leaf = Leaf(hex);
        mesh.Ellipsoid(centre, radii * 0.90f, new Material(Colour.Linear(hex) * 0.55f), 10);
        // The number of leaves follows the square of the radius, as the surface does, plus 40 so
        // that small balls aren't bare. A radius of 0.13 gives 87 + 40 = 127. The X radius stands
        // for all three.
        var count = (int)(radii.X * radii.X * 5200) + 40;
        for (var i = 0; i < count; i++)
        {
            var n = Outward(i, count, seed);
            var size = 0.052f * (0.8f + 0.5f * Noise.Hash(i, seed, 1));
            var tilt = Vector3.Normalize(n + 0.55f * new Vector3(Noise.Hash(i, seed, 2) - 0.5f, Noise.Hash(i, seed, 3) - 0.5f,
                Noise.Hash(i, seed, 4) - 0.2f));
            // A cross product with an almost parallel axis is close to zero and can't be
            // normalised reliably, so steep tilts use the X axis.
            var side = Vector3.Normalize(Vector3.Cross(tilt, MathF.Abs(tilt.Z) > 0.9f ? Vector3.UnitX : Vector3.UnitZ));
            var down = Vector3.Cross(tilt, side);
            var place = centre + n * radii * (0.94f + 0.10f * Noise.Hash(i, seed, 5));
            // Leaves on top are lighter than those below. The clamp keeps the tone in the 0 to 1
            // that Leaf expects.
            var tone = Math.Clamp(0.45f + 0.35f * n.Z + 0.45f * (Noise.Hash(i, seed, 6) - 0.5f), 0, 1);
            Vertex At(Vector3 offset) => new(place + offset * size, Vector3.Normalize(n + tilt * 0.5f), new(tone, 0));
            mesh.Add(At(side * -0.7f), At(down), At(side * 0.7f), leaf);
            // Together with the triangle above, which shares its long edge, this makes a diamond.
            mesh.Add(At(side * -0.7f), At(-down), At(side * 0.7f), leaf);
        }
    }

    /// <summary>Returns the position of the crown of a palm, whose trunk leans.</summary>
    public static Vector3 PalmTop(float u, float v, float height, int seed) => new Vector3(u, v, height) + Lean(seed);

    private static Vector3 Lean(int seed) => new Vector3(Noise.Hash(seed, 1) - 0.5f, Noise.Hash(seed, 2) - 0.5f, 0) * 0.45f;

    public static void Palm(this Mesh mesh, float u, float v, float height = 1.05f, int seed = 0, Material? fronds = null)
    {
        var lean = Lean(seed);
        // The square lets the trunk start upright and bend more towards the top. At t = 1 this
        // equals PalmTop, so change both together.
        Vector3 Trunk(float t) => new Vector3(u, v, height * t) + lean * t * t;
        const int rings = 11;
        for (var i = 0; i < rings; i++)
        {
            var width = 0.062f - 0.026f * i / rings;
            var foot = Trunk(i / (float)rings);
            // A ring widens from 0.80 to 1.12 of its width, which gives the trunk its steps; the
            // extra 2 percent of height overlaps the next ring.
            mesh.Lathe(foot, [new(width * 0.80f, 0), new(width * 1.12f, height / rings * 1.02f)], i % 2 == 0 ? Bark : BarkDark, 10,
                sharp: true);
        }
        var top = Trunk(1);
        for (var i = 0; i < 3; i++)
            mesh.Ellipsoid(top + new Vector3(MathF.Cos(i * 2.1f), MathF.Sin(i * 2.1f), -0.5f) * 0.05f, new(0.036f), Coconut, 6);
        const int count = 10;
        // Fronds alternate between a rise of 0.16 and 0.38, so the crown has a low and a high
        // layer.
        for (var i = 0; i < count; i++)
            mesh.Frond(top, i * MathF.Tau / count + seed, 0.50f + 0.10f * Noise.Hash(i, seed, 3), 0.16f + 0.22f * (i % 2), fronds ?? FrondLeaf);
    }

    private static readonly Material Bark = Paint.Plaster(0xC79A62);
    private static readonly Material BarkDark = Paint.Plaster(0xA87C48);
    private static readonly Material Coconut = Paint.Plaster(0x7A4A24);
    private static readonly Material FrondLeaf = Leaf(0x58AE3A);

    /// <summary>Creates a material for leaves: uv.x is the amount of sunlight, from 0 (dark and cool) to 1 (pale and warm).</summary>
    public static Material Leaf(uint hex) => new(Colour.Linear(hex))
    {
        Pattern = (uv, c) => Vector3.Lerp(c * new Vector3(0.48f, 0.66f, 0.78f), c * new Vector3(1.55f, 1.28f, 0.95f), uv.X),
    };

    /// <summary>Adds a leaf that rises, bends over and hangs down, with leaflets on both sides.</summary>
    private static void Frond(this Mesh mesh, Vector3 root, float angle, float length, float rise, Material leaf)
    {
        var outward = new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0);
        var across = new Vector3(-outward.Y, outward.X, 0);
        // The linear term lifts the leaf and the square one pulls it down. With a rise of 0.16 the
        // end is at 0.256 - 0.483, about 0.23 below the root.
        Vector3 Spine(float t) => root + outward * length * t + new Vector3(0, 0, rise * t * 1.6f - (rise + 0.30f) * t * t * 1.05f);
        const int leaflets = 13;
        for (var i = 0; i < leaflets; i++)
        {
            // A leaflet's base runs 15 percent into the next one, which leaves no gap along the
            // spine.
            float from = i / (float)leaflets, to = (i + 1.15f) / leaflets;
            Vector3 a = Spine(from), b = Spine(to);
            // The sine makes leaflets longest near the middle of the frond and shorter at both
            // ends.
            var reach = 0.150f * MathF.Sin(MathF.PI * (0.12f + 0.80f * from)) + 0.02f;
            foreach (var side in new[] { -1, 1 })
            {
                var tip = Spine(to + 0.10f) + across * (side * reach) - new Vector3(0, 0, reach * 0.42f);
                var normal = Vector3.Normalize(Vector3.Cross(b - a, tip - a));
                // The cross product points opposite ways for the two sides; turning it upwards
                // lights both from above.
                if (normal.Z < 0) normal = -normal;
                Vertex At(Vector3 p, float tone) => new(p, normal, new(tone, 0));
                mesh.Add(At(a, 0.9f), At(b, 0.9f), At(tip, 0.25f + 0.4f * from), leaf);
            }
        }
    }

    /// <summary>Returns one of several directions that are evenly distributed on a sphere.</summary>
    private static Vector3 Outward(int index, int count, int seed)
    {
        // Equal steps in height cut a sphere into bands of equal area, and a turn of about 137.5
        // degrees per index spreads the points around it. The index must stay below count, or the
        // root below gets a negative number.
        var z = 1 - 2 * (index + 0.5f) / count;
        var angle = index * 2.39996f + seed;
        var radius = MathF.Sqrt(1 - z * z);
        return new(MathF.Cos(angle) * radius, MathF.Sin(angle) * radius, z);
    }
}
