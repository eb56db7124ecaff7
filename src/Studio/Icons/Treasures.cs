/*
 * Builds small solid models for icons out of boxes, curved sheets and triangles. Each public
 * method starts a new Mesh, adds its solids in model units with z pointing up, and returns it, so
 * calls share no state. GoldBars relies on Bar, Present on the square Box helper and Chest on its
 * local Lid, while the others mostly add boxes straight to the mesh. Parts overlap or stand
 * slightly proud of each other on purpose, so positions and sizes have to be changed together.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Meshes for icons.</summary>
public static class Treasures
{
    public static Mesh GoldBars()
    {
        var mesh = new Mesh();
        // Two bars lie on the ground, 0.46 apart and 0.42 wide, which leaves a gap of 0.04. The
        // third sits over the gap at y 0.23, the mean of 0 and 0.46, and at z 0.22, just above the
        // bars' height of 0.21.
        foreach (var (u, v, z) in new[] { (0f, 0f, 0f), (0f, 0.46f, 0f), (0f, 0.23f, 0.22f) }) Bar(mesh, new(u, v, z));
        return mesh;
    }

    public static Mesh Present()
    {
        var mesh = new Mesh();
        var (paper, ribbon) = (Paint.Lacquer(0x38A8F0), Paint.Lacquer(0xFF4A5C));
        Box(mesh, 0.05f, 0, 0.90f, 0.62f, paper);
        // The lid starts at 0.60 while the body reaches 0.62, so no gap shows between them. It
        // juts out 0.05 on each side.
        Box(mesh, 0, 0.60f, 1.0f, 0.20f, paper);
        // The ribbons stand 0.012 outside the lid's sides and 0.015 above its top at 0.80; flush
        // faces would fight with the paper for the same depth.
        mesh.Box(new(0.40f, -0.012f, 0), new(0.20f, 0, 0), new(0, 1.024f, 0), new(0, 0, 0.815f), ribbon);
        mesh.Box(new(-0.012f, 0.40f, 0), new(1.024f, 0, 0), new(0, 0.20f, 0), new(0, 0, 0.815f), ribbon);
        foreach (var side in new[] { -1, 1 })
            mesh.Sheet((around, across) =>
            {
                var (sin, cos) = MathF.SinCos(around * MathF.Tau);
                // The reach is 0 at both ends of the loop and 0.5 halfway, so each loop leaves the
                // knot and returns to it. The band widens with it from 0.14 to 0.31.
                var reach = 0.25f - 0.25f * cos;
                var wide = (across - 0.5f) * (0.14f + 0.34f * reach);
                return new Vector3(0.5f, 0.5f, 0.90f + 0.17f * sin + reach * 0.26f) + Iso.ScreenRight * side * reach + new Vector3(wide, wide, 0);
            }, ribbon, 40, 6);
        // The knot covers the point (0.5, 0.5, 0.90), where both loops begin and end.
        mesh.Ellipsoid(new(0.56f, 0.56f, 0.94f), new(0.11f), ribbon, 16);
        return mesh;
    }

    public static Mesh Chest(Material body, Material bands, uint gem)
    {
        var mesh = new Mesh();
        // Depth runs along x and width along y. Lid has the half depth, 0.43, written out as its
        // middle, so a new depth must be carried over there.
        const float width = 1.30f, depth = 0.86f, foot = 0.48f, radius = depth / 2;
        mesh.Box(Vector3.Zero, new(depth, 0, 0), new(0, width, 0), new(0, 0, foot), body);
        Lid(mesh, 0, width, foot, radius, body);
        // The bands cover y 0.135 to 0.305 and 0.995 to 1.165, which leaves 0.135 free at either
        // end of the chest.
        foreach (var v in new[] { 0.14f, width - 0.30f })
        {
            mesh.Box(new(-0.02f, v - 0.005f, 0), new(depth + 0.05f, 0, 0), new(0, 0.17f, 0), new(0, 0, foot), bands);
            Lid(mesh, v - 0.005f, v + 0.165f, foot, radius + 0.028f, bands);
        }
        // This hoop spans z 0.43 to 0.51 and so hides the seam between body and lid at 0.48.
        mesh.Box(new(-0.015f, -0.02f, foot - 0.05f), new(depth + 0.05f, 0, 0), new(0, width + 0.04f, 0), new(0, 0, 0.08f), bands);
        mesh.Box(new(depth, width / 2 - 0.15f, foot - 0.20f), new(0.07f, 0, 0), new(0, 0.30f, 0), new(0, 0, 0.32f), bands);
        // The gem's centre lies on the front of the lock plate, x 0.93, so that half of it sticks
        // out.
        mesh.Ellipsoid(new(depth + 0.07f, width / 2, foot - 0.03f), new(0.05f, 0.09f, 0.10f),
            new Material(Colour.Linear(gem)) { Gloss = 1, Glow = 0.4f }, 10);
        return mesh;

        // Adds half a cylinder along y in 18 strips. Step 0 is at the front, x 0.43 + radius, step
        // 9 at the top and step 18 at the back; the factor 0.92 flattens the arch a little.
        static void Lid(Mesh mesh, float from, float to, float z, float radius, Material material)
        {
            const int steps = 18;
            Vector3 At(int i, float v) => new(0.43f + MathF.Cos(i * MathF.PI / steps) * radius, v,
                z + MathF.Sin(i * MathF.PI / steps) * radius * 0.92f);
            // The normal points straight out from the axis, and neighbouring strips share it at
            // their common edge. The last pair measures along y and along the arc, both in model
            // units.
            Vertex Point(int i, float v) => new(At(i, v),
                Vector3.Normalize(new(MathF.Cos(i * MathF.PI / steps), 0, MathF.Sin(i * MathF.PI / steps))),
                new(v, i * radius * MathF.PI / steps));
            for (var i = 0; i < steps; i++)
            {
                mesh.Add(Point(i, from), Point(i + 1, from), Point(i + 1, to), material);
                mesh.Add(Point(i, from), Point(i + 1, to), Point(i, to), material);
                // Triangles from the arc to the middle of its base close the half disc at each
                // end.
                foreach (var end in new[] { from, to }) mesh.Flat(At(i, end), At(i + 1, end), new(0.43f, end, z), material);
            }
        }
    }

    /// <summary>Builds a crate, which is the icon of the warehouse.</summary>
    public static Mesh Crate()
    {
        var mesh = new Mesh();
        var (board, edge) = (Paint.Planks(0xD9934E), Paint.Planks(0xA8642E));
        // The boards are set back 0.04 behind the frame, whose boxes fill the whole unit square.
        mesh.Box(new(0.04f), new(0.92f, 0, 0), new(0, 0.92f, 0), new(0, 0, 0.76f), board);
        foreach (var z in new[] { 0f, 0.70f })
        {
            mesh.Box(new(0, 0, z), new(1, 0, 0), new(0, 1, 0), new(0, 0, 0.14f), edge);
        }
        foreach (var (u, v) in new[] { (0f, 0.86f), (0.86f, 0f), (0.86f, 0.86f) }) mesh.Box(new(u, v, 0), new(0.14f, 0, 0),
            new(0, 0.14f, 0), new(0, 0, 0.84f), edge);
        // The top board lies on the upper frame, which ends at 0.70 + 0.14 = 0.84, and leaves a
        // border of 0.14 around it.
        mesh.Box(new(0.14f, 0.14f, 0.84f), new(0.72f, 0, 0), new(0, 0.72f, 0), new(0, 0, 0.01f), board);
        return mesh;
    }

    public static Mesh Crane()
    {
        var mesh = new Mesh();
        mesh.Box(new(0, 0, 0), new(0.62f, 0, 0), new(0, 0.62f, 0), new(0, 0, 0.12f), Paint.Concrete);
        var yellow = Paint.Lacquer(0xFFB81E);
        BuildingSite.Truss(mesh, new(0.20f, 0.20f, 0.12f), Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY, 1.10f, yellow, 0.22f);
        mesh.Box(new(0.17f, 0.17f, 1.20f), new(0.30f, 0, 0), new(0, 0.30f, 0), new(0, 0, 0.24f), yellow);
        // The glass reaches past the cab by 0.02 in x and 0.01 in y, so windows show on those two
        // sides only. The with expression changes a copy and leaves Paint.Glass as it is.
        mesh.Box(new(0.26f, 0.20f, 1.25f), new(0.23f, 0, 0), new(0, 0.28f, 0), new(0, 0, 0.14f), Paint.Glass with { Pattern = null });
        BuildingSite.Truss(mesh, new(-0.25f, 0.22f, 1.44f), Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, 1.55f, yellow, 0.20f);
        mesh.Box(new(-0.34f, 0.18f, 1.30f), new(0.24f, 0, 0), new(0, 0.28f, 0), new(0, 0, 0.30f), Paint.Lacquer(0x5A6680));
        // The cable ends at z 0.98, the top of the load (0.70 + 0.28), above its middle at (1.10,
        // 0.32).
        mesh.Beam(new(1.10f, 0.32f, 1.44f), new(1.10f, 0.32f, 0.98f), 0.035f, Paint.Dark);
        mesh.Box(new(0.94f, 0.16f, 0.70f), new(0.32f, 0, 0), new(0, 0.32f, 0), new(0, 0, 0.28f), Paint.Planks(0xC97A3C));
        return mesh;
    }

    private static void Box(Mesh mesh, float from, float z, float size, float height, Material material) =>
        mesh.Box(new(from, from, z), new(size, 0, 0), new(0, size, 0), new(0, 0, height), material);

    /// <summary>
    /// Builds a bar with sloping sides: the upper outline is the lower one drawn in by lean on all
    /// four sides. Both lists go round in the same order, so equal indexes belong to the same
    /// corner. No underside is made.
    /// </summary>
    private static void Bar(Mesh mesh, Vector3 corner)
    {
        const float length = 0.95f, width = 0.42f, height = 0.21f, lean = 0.06f;
        Vector3[] low = [corner, corner + new Vector3(length, 0, 0), corner + new Vector3(length, width, 0),
            corner + new Vector3(0, width, 0)];
        Vector3[] high = [corner + new Vector3(lean, lean, height), corner + new Vector3(length - lean, lean, height),
            corner + new Vector3(length - lean, width - lean, height), corner + new Vector3(lean, width - lean, height)];
        // Each side is two triangles; the remainder leads from the last corner back to the first.
        for (var i = 0; i < 4; i++)
        {
            mesh.Flat(low[i], low[(i + 1) % 4], high[(i + 1) % 4], Paint.Gold);
            mesh.Flat(low[i], high[(i + 1) % 4], high[i], Paint.Gold);
        }
        mesh.Quad(high[0], high[1] - high[0], high[3] - high[0], Paint.Gold);
        // The raised plate is centred: it runs from 0.18 to 0.77 of the length 0.95, and from 0.13
        // to 0.29 of the width 0.42.
        mesh.Box(high[0] + new Vector3(0.12f, 0.07f, 0), new(length - 0.36f, 0, 0), new(0, 0.16f, 0), new(0, 0, 0.012f),
            Paint.Metal(0xFFD95A));
    }
}
