/*
 * Turns shapes into triangles and adds them to a mesh. One method computes a block from a seed and
 * shades it flat, with one normal per face; the other joins a given grid of points and shades it
 * smoothly, with normals taken from neighbouring points.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Builds angular blocks of rock.</summary>
public static class Blocks
{
    /// <summary>Adds an upright block with a slanted top.</summary>
    /// <param name="lean">Direction in which the top slopes down, and how steeply. The block is longer in that direction.</param>
    public static void Block(this Mesh mesh, Vector3 foot, float radius, float height, Vector2 lean, int seed, Material rock)
    {
        // Large blocks have more sides.
        var sides = radius > 0.42f ? 8 : 5 + seed % 2;
        for (var side = 0; side < sides; side++)
            for (var ring = 0; ring < 3; ring++)
            {
                var a = At(ring, side);
                var b = At(ring, side + 1);
                var c = At(ring + 1, side + 1);
                var d = At(ring + 1, side);
                Face(a, b, c);
                // The last ring shrinks to a single point, so c and d coincide there and a second
                // triangle would have no area.
                if (ring < 2) Face(a, c, d);
            }

        void Face(Vector3 a, Vector3 b, Vector3 c)
        {
            var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
            mesh.AddAboveGround([Corner(a), Corner(b), Corner(c)], rock);

            Vertex Corner(Vector3 p) => new(p, normal, new(Vector3.Dot(p, Iso.ScreenRight), p.Z));
        }

        Vector3 At(int ring, int side)
        {
            // Wraps round, so that the last side ends at the corners of the first and the block
            // closes.
            side %= sides;
            var (sin, cos) = MathF.SinCos((side + 0.5f * Noise.Hash(side, 1, seed)) * MathF.Tau / sides + seed);
            var rough = 0.80f + 0.40f * Noise.Hash(side, 2, seed);
            var (wide, up) = ring switch { 0 => (1.2f, -0.6f), 1 => (1, 0.84f), 2 => (0.74f, 1), _ => (0, 1.02f) };
            var away = wide * rough * radius * new Vector2(cos, sin);
            // With a lean of (0.5, 0), a corner 1 tile out along it moves to 1.08, and then sinks
            // by 0.54.
            away += 0.32f * Vector2.Dot(away, lean) * lean;
            return foot + new Vector3(away, up * height - Vector2.Dot(away, lean) + (ring == 1 ? -0.25f * radius * Noise.Hash(side, 3, seed) : 0));
        }
    }

    /// <summary>Adds a surface between rows of points.</summary>
    public static void Cover(this Mesh mesh, Vector3[,] points, Material material)
    {
        var (columns, rows) = (points.GetLength(0), points.GetLength(1));
        for (var i = 0; i + 1 < columns; i++)
            for (var j = 0; j + 1 < rows; j++)
            {
                var a = Corner(i, j);
                var b = Corner(i + 1, j);
                var c = Corner(i + 1, j + 1);
                var d = Corner(i, j + 1);
                mesh.AddAboveGround([a, b, c], material);
                mesh.AddAboveGround([a, c, d], material);
            }

        Vertex Corner(int i, int j)
        {
            // The first and last column must hold the same points: the neighbour across the seam
            // is then the second-last or the second column, and both sides get the same normal.
            // Rows don't wrap, so they stop at their ends.
            var (left, right) = (points[i > 0 ? i - 1 : columns - 2, j], points[i + 1 < columns ? i + 1 : 1, j]);
            var (above, below) = (points[i, Math.Max(0, j - 1)], points[i, Math.Min(rows - 1, j + 1)]);
            var normal = Vector3.Cross(right - left, below - above);
            var p = points[i, j];
            // Where points coincide the cross product vanishes and can't be normalised, so the
            // normal points straight up.
            return new(p, normal.LengthSquared() < 1e-12f ? Vector3.UnitZ : Vector3.Normalize(normal.Z < 0 ? -normal : normal), new(p.X, p.Y));
        }
    }
}
