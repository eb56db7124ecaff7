/*
 * Builds a giant old boot on two by two tiles, half sunk into a mound of earth, with laces, a
 * buckle and a meadow that grows out of its shaft. DugUp makes the mound, then Boot, and lets
 * Laces and Meadow add to the boot's mesh before it is tilted, scaled and placed, so they move
 * with it. The shape Leather is shared: Boot cuts its parts from it, and On searches its surface
 * to lay the laces. In these shapes Y is up and Z points to the toe, while the mesh has the toe
 * along u and z up.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class OtherBoot : ICatalogue
{
    private const float Top = 1.34f, Sole = 0.17f;
    /// <summary>
    /// Static fields are set in the order of the text, so Shaft has to stay above Leather, which
    /// uses it.
    /// </summary>
    private static readonly Shape Shaft = Shape.Limb(new(0, 0.40f, -0.40f), new(0, 1.5f, -0.44f), 0.285f, 0.365f);

    private static readonly Shape Leather = Shape.Melt(0.34f, Shaft, Shape.Limb(new(0, 0.33f, -0.38f), new(0, 0.30f, 0.34f), 0.30f, 0.27f),
        Shape.Ball(new(0, 0.32f, 0.46f), new Vector3(0.335f, 0.27f, 0.36f)));

    public IEnumerable<IStudioWork> Works => GridObject.Building("otherBoot", 2, DugUp);

    /// <summary>A huge boot on 2×2 tiles, which was dug up.</summary>
    private static Mesh DugUp()
    {
        var mesh = new Mesh();
        // The mound runs from its rim at t = 0 to the middle at t = 1 and reaches its full height
        // at t = 1 / 2.4, about 0.42. The noise is read by cosine and sine instead of the angle,
        // so the first and last edge of the sheet match.
        mesh.Sheet((around, t) =>
        {
            var (sin, cos) = MathF.SinCos(around * MathF.Tau);
            var reach = (0.86f + 0.12f * Noise.Smooth(new(cos * 3 + 9, sin * 3 + 9))) * (1 - t);
            return new(0.92f + cos * reach, 0.92f + sin * reach * 0.86f,
                0.10f * MathF.Sin(MathF.Min(1, t * 2.4f) * 1.57f) + 0.035f * Noise.Smooth(new(cos * reach * 12 + 30,
                sin * reach * 12 + 30)));
        }, Paint.Soil, 80, 24);
        var boot = Boot();
        Laces(boot);
        Meadow(boot);
        mesh.Put(boot.Tilted(new(-0.5f, 0, 0), -Vector3.UnitY, 0.10f), new(0.92f, 0.80f, 0.05f), heading: 8, scale: 1.08f);
        for (var i = 0; i < 9; i++)
            mesh.Ellipsoid(new(0.30f + i * 0.17f, 1.60f + 0.12f * MathF.Sin(i * 2.3f), 0.05f),
                new Vector3(0.10f, 0.09f, 0.07f) * (0.6f + 0.6f * Noise.Hash(i, 5)), Paint.Soil, 10);
        return mesh.AboveGround();
    }

    /// <summary>Builds the boot, whose toe points along u.</summary>
    private static Mesh Boot()
    {
        var mesh = Clay.Model(1, figure =>
        {
            FigureMaterial brown = new(0xA8622E) { Gloss = 0.8f }, dark = new(0x7E4420) { Gloss = 0.8f }, lining = new(0xE2B888);
            // Carves creases where the foot bends. The exponential fades them with the distance
            // from Y 0.50, Z 0.02: 0.2 away, the depth of 0.020 has dropped to about 0.008.
            var upper = Leather.Carved(p => 0.020f * MathF.Sin((p.Y * 0.8f - p.Z) * 26)
                * MathF.Exp(-24 * ((p.Y - 0.50f) * (p.Y - 0.50f) + (p.Z - 0.02f) * (p.Z - 0.02f))));
            // A shape's function is negative inside, so the maximum keeps what is above the sole
            // and also below the top. The top edge slopes by 0.16 and is higher towards the toe.
            // The cuff and the strap below use the same slope to stay parallel to it.
            var cut = new Shape(p => MathF.Max(Sole - p.Y, p.Y - Top - 0.16f * p.Z), new(0, 0.7f, 0), 1.2f);
            var hole = Shape.Limb(new(0, 1.16f, -0.43f), new(0, 1.7f, -0.45f), 0.285f, 0.31f);
            figure.Add(upper.Within(cut, 0.03f).Without(hole, 0.03f), brown);
            // The patches are cut from grown copies of the leather, so they lie on top of it by
            // that amount. This one is the toe cap: at Y 0.3 it starts at Z 0.34, and higher up
            // further forward.
            figure.Add(Slice(Leather.Grown(0.020f), new(0, 0.38f, 0.56f), 0.46f,
                p => MathF.Max(0.34f - p.Z + 0.35f * (p.Y - 0.3f), Sole - p.Y)), dark);
            figure.Add(Slice(Leather.Grown(0.018f), new(0, 0.42f, -0.60f), 0.40f,
                p => MathF.Max(p.Z + 0.50f + 0.6f * MathF.Abs(p.Y - 0.44f), MathF.Max(Sole - p.Y, p.Y - 0.72f))), dark);
            // The cuff is 0.10 high and ends 0.035 above the cut edge of the leather, which it
            // covers.
            figure.Add(Slice(Shaft.Grown(0.035f), new(0, 1.26f, -0.43f), 0.44f,
                p => MathF.Abs(p.Y - Top + 0.015f - 0.16f * p.Z) - 0.05f).Without(hole, 0.02f), lining);
            figure.Add(Slice(Shaft.Grown(0.030f), new(0, 0.91f, -0.42f), 0.41f,
                p => MathF.Abs(p.Y - 0.98f - 0.16f * p.Z) - 0.062f), dark);
        }, 0.024f);
        // At the buckle's u of -0.36 the middle of the strap is at 0.98 - 0.16 * 0.36 = 0.92, so
        // the buckle has to move when the strap does.
        Buckle(mesh, new(-0.36f, 0.385f, 0.925f));

        Vector2[] outline = [.. Enumerable.Range(0, 72).Select(i => Print(i / 72f, 1))];
        // The two layers are stacked: 0.075 + 0.045 = 0.120 and 0.120 + 0.050 = 0.170, the height
        // of Sole, where the leather is cut off. Change them together with Sole.
        foreach (var (z, high, wide, colour) in new[] { (0.075f, 0.045f, 1.06f, 0xFFC23Cu), (0.120f, 0.050f, 1.09f, 0xFFE7B4u) })
            mesh.Plate(new(0.02f, 0, z), new(wide, 0, 0), new(0, wide, 0), new(0, 0, high), outline, Paint.Plaster(colour));
        for (var i = 0; i < 64; i++)
        {
            // The stitches run at 1.075, inside the edge of the upper layer at 1.09, and lie on
            // top of it.
            var place = Print(i / 64f, 1.075f);
            mesh.Ellipsoid(new(place.X + 0.02f, place.Y, 0.172f), new(0.020f, 0.016f, 0.010f), Paint.Plaster(0xC8763A), 6);
        }
        // Cleats of the sole, which are hardly worn.
        for (var i = 0; i < 12; i++)
        {
            // Leaves a gap under the arch, from u -0.16 to 0.07.
            if (i is 4 or 5) continue;
            var u = -0.70f + i * 0.135f;
            // The width is taken near the middle of the cleat, which is 0.095 long. The minimum of
            // 0.08 keeps cleats at the narrow ends from shrinking away.
            var half = MathF.Max(0.08f, Half(u + 0.05f) * 1.02f);
            mesh.Box(new(u, -half, 0), new(0.095f, 0, 0), new(0, half * 2, 0), new(0, 0, 0.08f), Paint.Plaster(0xF5A92E));
        }
        return mesh;
    }

    /// <summary>Returns a sewn-on piece of leather: the part of a shape inside a sphere and an outline.</summary>
    private static Shape Slice(Shape shape, Vector3 centre, float radius, Func<Vector3, float> outside) =>
        shape.Within(new(outside, centre, radius), 0.012f);

    /// <summary>Returns a position on the outline of the sole.</summary>
    private static Vector2 Print(float t, float scale)
    {
        // The angle goes once around as t goes from 0 to 1. The sole reaches from u -0.70 at the
        // heel to 0.85 at the toe, and the sign of the sine picks the side.
        var (sin, cos) = MathF.SinCos(t * MathF.Tau);
        var u = 0.075f + cos * 0.775f;
        return new Vector2(u, MathF.Sign(sin) * MathF.Min(Half(u), 0.62f * MathF.Sqrt(MathF.Abs(sin)))) * scale;
    }

    /// <summary>
    /// Returns half the width of the sole at u. The root rounds both ends to zero, and the curve
    /// through the listed widths makes the arch narrower and the ball wider. Outside the sole Max
    /// keeps the root from getting a negative number.
    /// </summary>
    private static float Half(float u)
    {
        var end = MathF.Max(0, 1 - MathF.Pow(MathF.Abs((u - 0.075f) / 0.775f), 3.4f));
        return MathF.Sqrt(end) * Smooth.Through((u + 0.70f) / 1.55f, new(0.285f, 0), new(0.285f, 0), new(0.245f, 0), new(0.29f, 0),
            new(0.345f, 0), new(0.32f, 0)).X;
    }

    private static void Buckle(Mesh mesh, Vector3 middle)
    {
        Vector3 x = new(0.105f, 0, 0.015f), z = new(0, 0.006f, 0.098f);
        foreach (var (from, to) in new[] { (-x - z, x - z), (x - z, x + z), (x + z, -x + z), (-x + z, -x - z) })
            mesh.Tube(t => middle + Vector3.Lerp(from, to, t), 0.024f, Paint.Gold, 4, 8);
        // Balls fill the corners, where the straight tubes would leave notches.
        foreach (var corner in new[] { -x - z, x - z, x + z, -x + z }) mesh.Ellipsoid(middle + corner, new(0.025f), Paint.Gold, 8);
        mesh.Beam(middle - x, middle + x * 1.1f + new Vector3(0, 0.012f, 0), 0.030f, Paint.Gold);
    }

    /// <summary>Returns a position on the leather, from its height and its angle from the front.</summary>
    private static Vector3 On(float height, float around, float above)
    {
        var (sin, cos) = MathF.SinCos(around);
        Vector3 from = new(0, height, -0.36f), way = Vector3.Normalize(new(sin, 0.42f, cos));
        var reach = 0f;
        // Leather.At is negative inside, so reach grows, and it shrinks again if a step goes too
        // far. Steps get smaller near the surface.
        for (var i = 0; i < 24; i++) reach -= Leather.At(from + way * reach) * 0.9f;
        var place = from + way * (reach + above);
        // Changes from the axes of the shapes to those of the mesh: Z becomes u, X becomes v and Y
        // the height.
        return new(place.Z, place.X, place.Y);
    }

    private static void Laces(Mesh mesh)
    {
        const int rows = 6;
        Vector3 Eye(int row, int side) => On(0.36f + row * 0.125f, side * (0.40f - 0.012f * row), 0.025f);
        for (var row = 0; row < rows; row++)
            foreach (var side in new[] { -1, 1 })
            {
                mesh.Ellipsoid(Eye(row, side), new(0.040f), Paint.Gold, 10);
                // The last row has eyelets but no lace, as there is no row above to lead to.
                if (row + 1 == rows) continue;
                // A lace crosses to the other side of the next row. The point between them is
                // lifted by 0.07 so that it passes over the leather and doesn't cut through.
                Vector3 from = Eye(row, side), to = Eye(row + 1, -side), over = On(0.42f + row * 0.125f, 0, 0.07f);
                mesh.Tube(Shaping.Bow(from, Vector3.Lerp(from, over, 0.7f) + new Vector3(0.02f, 0, 0.01f),
                    Vector3.Lerp(to, over, 0.7f) + new Vector3(0.02f, 0, 0.01f), to), 0.028f, Twisted, 16, 8);
            }
        var knot = On(0.36f + (rows - 0.6f) * 0.125f, 0, 0.06f);
        mesh.Ellipsoid(knot, new(0.05f, 0.06f, 0.05f), Ropes.Hemp, 10);
        foreach (var side in new[] { -1, 1 })
        {
            // Start and end are both the knot, which makes a closed loop. The second tube is the
            // loose end, which hangs down.
            mesh.Tube(Shaping.Bow(knot, knot + new Vector3(0.20f, side * 0.30f, 0.16f), knot + new Vector3(0.22f, side * 0.42f, -0.20f),
                knot), 0.027f, Twisted, 26, 8);
            mesh.Tube(Shaping.Bow(knot, knot + new Vector3(0.14f, side * 0.06f, 0.02f), knot + new Vector3(0.16f, side * 0.16f, -0.12f),
                knot + new Vector3(0.17f, side * 0.17f, -0.34f)), 0.027f, Twisted, 16, 8);
        }
    }

    /// <summary>
    /// Adding both coordinates turns the dark stripes, 28% of the pattern, into a slanted twist.
    /// </summary>
    private static readonly Material Twisted = Ropes.Hemp with { Pattern = (uv, c) => (uv.X * 7 + uv.Y * 16) % 1 < 0.28f ? c * 0.68f : c };

    private static void Meadow(Mesh mesh)
    {
        Vector3 middle = new(-0.43f, 0, Top - 0.13f);
        mesh.Lathe(middle, [new(0.33f, -0.02f), new(0.2f, 0.04f), new(0, 0.06f)], Paint.Soil, 24);
        for (var i = 0; i < 130; i++)
        {
            // The golden angle and the root of i spread the plants evenly over the disc with no
            // visible rows. The farthest is at 0.28, inside the earth's radius of 0.33.
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            var reach = 0.28f * MathF.Sqrt((i + 0.5f) / 130);
            Vector3 foot = middle + new Vector3(cos * reach, sin * reach, 0), outward = new(cos, sin, 0);
            var (high, bend) = (0.32f + 0.28f * Noise.Hash(i, 1), 0.06f + reach * (0.4f + 0.9f * Noise.Hash(i, 2)));
            Vector3 At(float t) => foot + outward * (bend * t * t) + new Vector3(0, 0, high * t * (1.15f - 0.25f * t));
            // Every ninth plant is a poppy, 14 of the 130, and the others are blades of grass.
            if (i % 9 == 4)
            {
                mesh.Tube(t => At(t) + new Vector3(0, 0, 0.10f * t), 0.011f, Paint.Hedge, 8, 6);
                mesh.Put(Poppy(i), At(1) + new Vector3(0, 0, 0.09f), heading: i * 40, lean: 14);
                continue;
            }
            // Blades are flat sheets, so they are spread roughly along the screen's horizontal, or
            // some would be seen edge-on and vanish.
            var across = Vector3.Normalize(Iso.ScreenRight + 0.6f * new Vector3(Noise.Hash(i, 3) - 0.5f, 0, 0));
            var leaf = Paint.Plaster(i % 3 == 0 ? 0x8CCB3Au : i % 3 == 1 ? 0x6DB334u : 0x4F9E38u) with { Glow = 0.08f };
            mesh.Sheet((x, t) => At(t) + across * ((x - 0.5f) * 0.042f * (1 - t * 0.96f)), leaf, 1, 6);
        }
    }

    private static Mesh Poppy(int seed)
    {
        var (mesh, red) = (new Mesh(), new Material(Colour.Linear(0xF23A2A)) { Glow = 0.22f });
        for (var petal = 0; petal < 4; petal++)
        {
            var (sin, cos) = MathF.SinCos(petal * MathF.PI / 2 + seed);
            // The petals' centres are 0.042 out and their radius is 0.052, so they overlap in the
            // middle.
            mesh.Ellipsoid(new(cos * 0.042f, sin * 0.042f, 0.024f), new(0.052f, 0.052f, 0.030f), red, 9);
        }
        mesh.Ellipsoid(new(0, 0, 0.052f), new(0.024f), Paint.Dark, 8);
        return mesh;
    }
}
