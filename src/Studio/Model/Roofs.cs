/*
 * Puts gable, hip and flat roofs, and equipment for flat ones, on top of a box-shaped body by
 * adding to the mesh that the body carries. Gable and Hip only work out eaves and ridges; Slope
 * turns each of their sides into rows of tiles, and beams then cover the edges where slopes meet.
 * The roofs start at body.Top and reach past the walls by the overhang.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Roofs for a <see cref="Solid"/>. Tiled slopes have a real step for each row of tiles.</summary>
public static class Roofs
{
    /// <summary>
    /// Row is the wanted height of a row, measured up the slope; Slope stretches it so that whole
    /// rows fit. Thickness is how far the lower edge of a row is lifted.
    /// </summary>
    private const float Row = 0.085f, Thickness = 0.022f;

    /// <summary>
    /// Adds a gable roof. The ridge runs along u (the gable faces the lower right) or, with alongV, along v (it faces the lower left).
    /// </summary>
    public static void Gable(this Solid body, float rise, Material tiles, Material wall, bool alongV = false, float overhang = 0.09f,
        Material? trim = null)
    {
        trim ??= Paint.White;
        var (length, span) = alongV ? (Vector3.UnitY, Vector3.UnitX) : (Vector3.UnitX, Vector3.UnitY);
        float run = Vector3.Dot(body.Size, length), half = Vector3.Dot(body.Size, span) / 2;
        var start = body.Min with { Z = body.Top };
        var ridge = start + span * half + new Vector3(0, 0, rise);
        foreach (var end in new[] { 0, run })
            body.Mesh.Flat(start + length * end, start + length * end + span * half * 2, ridge + length * end, wall);

        // The overhang continues the slope below the top of the wall. With rise 0.4, half 0.5 and
        // overhang 0.1 the eave drops by 0.08. Half must not be zero.
        var drop = new Vector3(0, 0, -rise * overhang / half);
        var from = length * -overhang;
        var to = length * (run + overhang);
        foreach (var side in new[] { -1, 1 })
        {
            var eave = ridge + span * (side * (half + overhang)) - new Vector3(0, 0, rise) + drop;
            body.Mesh.Slope(eave + from, eave + to, ridge + to, ridge + from, tiles);
            // Only the gable at the far end of the ridge gets trim; the near end stays bare.
            body.Mesh.Beam(eave + to, ridge + to, 0.045f, trim);
        }
        body.Mesh.Beam(ridge + from + new Vector3(0, 0, 0.02f), ridge + to + new Vector3(0, 0, 0.02f), 0.05f, tiles);
    }

    /// <summary>Adds a roof with four slopes. The ridge follows the longer side.</summary>
    public static void Hip(this Solid body, float rise, Material tiles, float overhang = 0.09f, Material? trim = null)
    {
        var low = body.Min with { Z = body.Top } - new Vector3(overhang, overhang, 0);
        // Insetting by half the shorter side puts the ridge ends equally far from three eaves.
        // With u = 1.0 and v = 0.6 the inset is 0.3, and the ridge runs from 0.3 to 0.7 along u.
        float u = body.Size.X + overhang * 2, v = body.Size.Y + overhang * 2, inset = Math.Min(u, v) / 2;
        body.Mesh.Box(low - new Vector3(0, 0, 0.02f), new(u, 0, 0), new(0, v, 0), new(0, 0, 0.045f), trim ?? Paint.White);
        // The trim box reaches from 0.02 below the wall top to 0.025 above it. The tiles start at
        // 0.02 above, so their eaves sit within the trim.
        low.Z += 0.02f;
        Vector3 a = low, b = low + new Vector3(u, 0, 0), c = low + new Vector3(u, v, 0), d = low + new Vector3(0, v, 0);
        Vector3 overA = low + new Vector3(inset, inset, rise), overC = low + new Vector3(u - inset, v - inset, rise);
        // Corners b and d share the ridge end nearest to them, which depends on the longer side.
        // Two of the four slopes therefore end in a single point.
        var (overB, overD) = u >= v ? (overC, overA) : (overA, overC);
        body.Mesh.Slope(a, d, overD, overA, tiles);
        body.Mesh.Slope(b, a, overA, overB, tiles);
        body.Mesh.Slope(c, b, overB, overC, tiles);
        body.Mesh.Slope(d, c, overC, overD, tiles);
        foreach (var (corner, top) in new[] { (a, overA), (b, overB), (c, overC), (d, overD) })
            body.Mesh.Beam(corner, top, 0.035f, tiles);
        // On a square plan both ridge ends coincide, and a beam between them would have no length.
        if (overA != overC) body.Mesh.Beam(overA, overC, 0.045f, tiles);
    }

    /// <summary>Adds a flat roof behind a low wall.</summary>
    public static void Flat(this Solid body, Material floor, Material rim, float height = 0.07f, float overhang = 0.03f)
    {
        const float thick = 0.055f;
        var low = body.Min with { Z = body.Top } - new Vector3(overhang, overhang, 0);
        float u = body.Size.X + overhang * 2, v = body.Size.Y + overhang * 2;
        var up = new Vector3(0, 0, height);
        body.Mesh.Box(low, new(u, 0, 0), new(0, v, 0), new(0, 0, 0.015f), floor);
        // All four walls stand inside the widened outline and run its full length, so they overlap
        // in the corners. They start level with the floor's underside, so 0.015 of their height is
        // hidden behind the floor.
        body.Mesh.Box(low, new(u, 0, 0), new(0, thick, 0), up, rim);
        body.Mesh.Box(low, new(thick, 0, 0), new(0, v, 0), up, rim);
        body.Mesh.Box(low + new Vector3(0, v - thick, 0), new(u, 0, 0), new(0, thick, 0), up, rim);
        body.Mesh.Box(low + new Vector3(u - thick, 0, 0), new(thick, 0, 0), new(0, v, 0), up, rim);
    }

    /// <summary>Adds ventilation boxes and pipes, because an empty flat roof looks dull.</summary>
    public static void Machines(this Solid body, int count, int seed = 0)
    {
        for (var i = 0; i < count; i++)
        {
            // Boxes are spread evenly along u and scattered along v by the seed: two boxes get u =
            // 0.36 and 0.64.
            var (u, v) = (0.22f + 0.56f * (i + 0.5f) / count, 0.30f + 0.40f * Noise.Hash(i, seed));
            // The extra 0.015 is the thickness of the floor in Flat, so the boxes stand on its
            // surface.
            var corner = new Vector3(body.Min.X + body.Size.X * u - 0.11f, body.Min.Y + body.Size.Y * v - 0.09f, body.Top + 0.015f);
            var size = 0.8f + 0.4f * Noise.Hash(i, seed, 1);
            var cabinet = new Solid(body.Mesh, corner, new Vector3(0.22f, 0.18f, 0.12f) * size);
            body.Mesh.Box(corner, new(cabinet.Size.X, 0, 0), new(0, cabinet.Size.Y, 0), new(0, 0, cabinet.Size.Z), Paint.Plaster(0xDDE3EA));
            body.Mesh.Lathe(corner + cabinet.Size with { X = cabinet.Size.X / 2, Y = cabinet.Size.Y / 2 },
                [new(0.065f, 0), new(0.065f, 0.02f), new(0.05f, 0.02f), new(0.05f, 0.005f), new(0, 0.005f)], Paint.Dark, 16, sharp: true);
            cabinet.Left.Panel(0.03f, 0.03f, cabinet.Size.X - 0.06f, 0.05f, 0.004f, Paint.Dark);
            body.Mesh.Lathe(corner + new Vector3(0.30f, 0.02f, 0), [new(0.022f, 0), new(0.022f, 0.14f), new(0.036f, 0.14f),
                new(0.036f, 0.17f), new(0, 0.18f)], Paint.Steel, 12);
        }
    }

    /// <summary>Adds one slope between eave and ridge, in overlapping rows of tiles. The ridge may be a single point.</summary>
    public static void Slope(this Mesh mesh, Vector3 eaveLeft, Vector3 eaveRight, Vector3 ridgeRight, Vector3 ridgeLeft, Material tiles)
    {
        var along = Vector3.Normalize(eaveRight - eaveLeft);
        var climb = ridgeLeft - eaveLeft;
        // Removing the part along the eave leaves the true way up the slope, even where a hip's
        // side edge leans. Its length sets the number of rows.
        climb -= along * Vector3.Dot(climb, along);
        var normal = Vector3.Normalize(Vector3.Cross(along, climb));
        // Callers pass the eave in either direction, so the cross product may point down. A roof's
        // normal has to point up, and the lift below relies on it.
        if (normal.Z < 0) normal = -normal;
        // A climb of 0.70 gives 8 rows of 0.0875 each.
        var rows = Math.Max(2, (int)MathF.Round(climb.Length() / Row));
        for (var row = 0; row < rows; row++)
        {
            float from = row / (float)rows, to = (row + 1f) / rows;
            Vector3 a = Vector3.Lerp(eaveLeft, ridgeLeft, from), b = Vector3.Lerp(eaveRight, ridgeRight, from);
            Vector3 c = Vector3.Lerp(eaveRight, ridgeRight, to), d = Vector3.Lerp(eaveLeft, ridgeLeft, to);
            // The whole part of y is the row, and the fraction stays between 0.1 and 0.9, so
            // rounding can't move a corner into the neighbouring row.
            Vertex At(Vector3 p, Vector3 n, float y) => new(p, n, new(Vector3.Dot(p - eaveLeft, along) + 8, row + y));
            void Face(Vector3 p, Vector3 q, Vector3 r, Vector3 s, Vector3 n)
            {
                mesh.Add(At(p, n, 0.1f), At(q, n, 0.1f), At(r, n, 0.9f), tiles);
                mesh.Add(At(p, n, 0.1f), At(r, n, 0.9f), At(s, n, 0.9f), tiles);
            }
            var lift = normal * Thickness;
            // The lower edge is lifted while the upper edge stays in the plane, so each row
            // overlaps the one below it. The second face closes the step and reaches below the
            // plane to leave no gap.
            Face(a + lift, b + lift, c, d, normal);
            Face(a - lift, b - lift, b + lift, a + lift, -Vector3.Normalize(climb));
        }
    }
}
