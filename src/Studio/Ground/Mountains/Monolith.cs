using System.Numerics;

namespace Harborside.Studio;

/// <summary>Builds a large stone with flat faces, and ledges with turf.</summary>
public static class Monolith
{
    // Outlines from the bottom up: distance from the middle and height, relative to the size. Where the distance changes more than the
    // height, there is a ledge.
    public static readonly (float Out, float Up)[]
        Peak = [(1.10f, -0.04f), (0.88f, 0.17f), (0.73f, 0.22f), (0.50f, 0.52f), (0.40f, 0.57f), (0.14f, 0.92f), (0, 1)],
        Block = [(1.06f, -0.04f), (0.98f, 0.40f), (0.88f, 0.44f), (0.80f, 0.78f), (0.66f, 0.93f), (0.30f, 0.99f), (0, 1)];

    private const int Sides = 9;

    // Maximum length of a face's side, in tiles. With longer ones, stones look worn.
    private const float Large = 0.64f;

    // In tiles: height above which no grass grows.
    private const float Green = 2.6f;

    private static readonly Vector3 Sunny = Colour.Linear(0xEBD6B2), Dark = Colour.Linear(0x9E97AE), Grass = Colour.Linear(0x8CAA52);

    /// <param name="outline"><see cref="Peak"/> or <see cref="Block"/>.</param>
    public static void Stand(Mesh mesh, (float Out, float Up)[] outline, Vector2 foot, float size, float height, int seed)
    {
        var blades = Math.Clamp(0.45f * height, 0.3f, 1);
        var longest = 0.40f + 0.20f * size;
        for (var ring = 0; ring + 1 < outline.Length; ring++)
            for (var side = 0; side < Sides; side++)
            {
                // Turf hangs over the outer edge of a ledge, and grows up the wall at its inner edge.
                Vector3 a = At(ring, side), b = At(ring, side + 1), c = At(ring + 1, side + 1), d = At(ring + 1, side);
                var turf = new Fringe(IsLedge(ring + 1, side) ? (d, c) : null, IsLedge(ring - 1, side) ? (a, b) : null, blades);
                Face(mesh, a, b, d, longest, turf);
                if (ring + 2 < outline.Length) Face(mesh, b, c, d, longest, turf);
            }

        bool IsLedge(int ring, int side) => ring >= 0 && ring + 1 < outline.Length
            && IsGreen(At(ring, side), At(ring, side + 1), At(ring + 1, side));

        Vector3 At(int ring, int side)
        {
            side %= Sides;
            var (outward, up) = outline[ring];
            // Each side of the stone has its ledges at other heights. The inner and outer edge of a ledge have the same height.
            var level = ring is > 0 and < 5 ? 0.16f * (Noise.Hash(side, (ring + 1) / 2, seed) - 0.5f) : 0;
            // Gullies between ridges.
            var rough = (side % 2 == 0 ? 0.98f : 0.72f) + 0.26f * Noise.Hash(side, 9, seed) + 0.14f * (Noise.Hash(side, ring, seed) - 0.5f);
            var (sin, cos) = MathF.SinCos((side + 0.5f * Noise.Hash(side, 8, seed) + Noise.Hash(seed, 7)) * MathF.Tau / Sides);
            return new(foot + outward * rough * size * new Vector2(cos, sin), (up + level) * height);
        }
    }

    /// <summary>Adds a face, split into smaller ones with slightly different angles.</summary>
    /// <param name="longest">Maximum length of a side.</param>
    private static void Face(Mesh mesh, Vector3 a, Vector3 b, Vector3 c, float longest, Fringe turf)
    {
        const float rough = 0.10f;
        var side = PutLongestFirst(ref a, ref b, ref c);
        if (side > longest)
        {
            var middle = (a + b) / 2;
            // The noise depends only on the position, because the neighbouring face must get the same point.
            var (x, y) = ((int)MathF.Round(50 * (middle.X + middle.Z)), (int)MathF.Round(50 * (middle.Y - middle.Z)));
            middle += rough * side * new Vector3(Noise.Hash(x, y, 61) - 0.5f, Noise.Hash(x, y, 62) - 0.5f, Noise.Hash(x, y, 63) - 0.5f);
            Face(mesh, a, middle, c, longest, turf);
            Face(mesh, middle, b, c, longest, turf);
            return;
        }

        var normal = NormalOf(a, b, c);
        var material = MaterialOf(a, normal, turf);
        if (longest > Large) Chisel(mesh, a, b, c, normal, material);
        else mesh.Add(new(a, normal, UvOf(a)), new(b, normal, UvOf(b)), new(c, normal, UvOf(c)), material);
    }

    /// <summary>Adds a face with ledges and niches, where blocks have broken off.</summary>
    private static void Chisel(Mesh mesh, Vector3 a, Vector3 b, Vector3 c, Vector3 normal, Material material)
    {
        const float finest = 0.12f, near = 0.04f;
        if (PutLongestFirst(ref a, ref b, ref c) > finest)
        {
            var middle = (a + b) / 2;
            Chisel(mesh, a, middle, c, normal, material);
            Chisel(mesh, middle, b, c, normal, material);
            return;
        }
        var along = Vector3.Normalize(Vector3.Cross(normal, MathF.Abs(normal.Z) > 0.9f ? Vector3.UnitX : Vector3.UnitZ));
        var across = Vector3.Cross(normal, along);
        mesh.Add(Corner(a), Corner(b), Corner(c), material);

        Vertex Corner(Vector3 p)
        {
            var leaning = Vector3.Cross(Broken(p + near * along) - Broken(p - near * along), Broken(p + near * across) - Broken(p - near * across));
            return new(Broken(p), Vector3.Normalize(leaning), UvOf(p));
        }

        static Vector3 Broken(Vector3 p)
        {
            var uv = UvOf(p);
            var block = Noise.Cell(uv * new Vector2(1.25f, 1.9f) + new Vector2(0.35f * Noise.Smooth(uv * 2, 57), 0), 56);
            var depth = 0.26f * (Noise.Hash(block.X, block.Y, 58) - 0.35f) * Noise.Step(0.02f, 0.30f, block.Edge);
            return p + depth * new Vector3(0.7f, 0.7f, 0);
        }
    }

    /// <summary>Reorders the corners so that the longest side is between the first two.</summary>
    /// <returns>The length of that side.</returns>
    private static float PutLongestFirst(ref Vector3 a, ref Vector3 b, ref Vector3 c)
    {
        var ab = Vector3.Distance(a, b);
        var bc = Vector3.Distance(b, c);
        var ca = Vector3.Distance(c, a);
        if (bc > ab && bc >= ca) (a, b, c, ab) = (b, c, a, bc);
        else if (ca > ab) (a, b, c, ab) = (c, a, b, ca);
        return ab;
    }

    private static Vector2 UvOf(Vector3 p) => new(Vector3.Dot(p, Iso.ScreenRight), p.Z);

    // Faces that look upwards are brighter, also without sun.
    private static Material MaterialOf(Vector3 place, Vector3 normal, Fringe turf) => normal.Z > 0.80f && place.Z < Green
        ? new(Grass) { Pattern = Turf }
        : new(Vector3.Lerp(Dark * (0.80f + 0.65f * normal.Z), Sunny, Noise.Step(0, 0.90f, Vector3.Dot(normal, Light.ToSun))))
        {
            Pattern = (uv, colour) => turf.Covers(uv) is not { } depth ? Layers(uv, colour) : Grass * float.Lerp(1.12f, 0.66f, depth),
        };

    private static bool IsGreen(Vector3 a, Vector3 b, Vector3 c) => a.Z < Green && NormalOf(a, b, c).Z > 0.80f;

    private static Vector3 NormalOf(Vector3 a, Vector3 b, Vector3 c)
    {
        var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        return normal.Z < 0 ? -normal : normal;
    }

    private static Vector3 Turf(Vector2 uv, Vector3 colour) => colour * (0.85f + 0.3f * Noise.Cloud(uv * 4, 48));

    /// <summary>Adds the horizontal layers of sedimentary rock.</summary>
    private static Vector3 Layers(Vector2 uv, Vector3 colour)
    {
        var layer = uv.Y * 3.2f + 0.5f * Noise.Smooth(uv * new Vector2(0.8f, 0.5f), 49);
        var tone = 0.90f + 0.14f * Noise.Hash((int)MathF.Floor(layer), 3) + 0.10f * (Noise.Cloud(uv * 3, 50) - 0.5f);
        // Where a layer protrudes, its lower edge is dark and its upper edge bright.
        var isWorn = Noise.Smooth(uv * new Vector2(1.3f, 0.4f) + new Vector2(7.7f * MathF.Round(layer), 0), 51) > 0.52f;
        var place = layer - MathF.Floor(layer);
        return colour * tone * (!isWorn ? 1 : place < 0.08f ? 0.74f : place > 0.93f ? 1.16f : 1);
    }

    /// <summary>The ragged edges of turf on a wall of rock.</summary>
    /// <param name="Above">The edge of the ledge above, from which turf hangs.</param>
    /// <param name="Below">The edge of the ledge below, from which turf grows up.</param>
    /// <param name="Length">Length of the blades of grass, relative to the longest.</param>
    private readonly record struct Fringe((Vector3 From, Vector3 To)? Above, (Vector3 From, Vector3 To)? Below, float Length)
    {
        /// <summary>
        /// Returns the distance of a position from the ledge on which its grass grows, from 0 to 1, or null on bare rock.
        /// </summary>
        public float? Covers(Vector2 uv) =>
            (Above is { } top ? Measure(top, uv, 1, Length) : null) ?? (Below is { } foot ? Measure(foot, uv, -0.6f, Length) : null);

        private static float? Measure((Vector3 From, Vector3 To) edge, Vector2 uv, float way, float length)
        {
            var (from, to) = (Vector3.Dot(edge.From, Iso.ScreenRight), Vector3.Dot(edge.To, Iso.ScreenRight));
            if (MathF.Abs(to - from) < 0.01f) return null;
            var away = (float.Lerp(edge.From.Z, edge.To.Z, (uv.X - from) / (to - from)) - uv.Y) / way;
            var blade = length * (0.05f + 0.13f * Noise.Smooth(new(uv.X * 9, 0), 53) + 0.10f * Noise.Smooth(new(uv.X * 26, 0), 55));
            return away > -0.3f && away < blade ? MathF.Max(0, away / blade) : null;
        }
    }
}
