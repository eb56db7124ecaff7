/*
 * Builds a tilted cup whose water runs over the rim into a small pool, in three versions. Overfull
 * models the cup upright, tilts it, and then works out from the same angle where the lowest point
 * of the rim and the water surface lie. Fall joins that lip to the pool. The extra delegate gets
 * the middle of the surface and puts a lemon slice, a spoon or a duck there.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class CupAndSaucer : ICatalogue
{
    /// <summary>
    /// The cup's profile and the calculation of the water share these sizes, so the surface follows
    /// the rim when one changes. Tilt is in radians; 0.36 is about 21 degrees.
    /// </summary>
    private const float Rim = 0.265f, High = 0.46f, Tilt = 0.36f;
    private static readonly Material Water = Paint.Water with { Glow = 0.6f, Pattern = (uv, c) => Paint.Water.Pattern!(uv * 0.55f, c) };
    private static readonly Vector3 Front = Vector3.Normalize(new(1, 1, 0)), Foot = new(0.36f, 0.36f, 0.055f);

    public IEnumerable<IStudioWork> Works => GridObject.Building("cupAndSaucer", 1,
        () => Overfull(0x9CF2D6, 0x2F9A88, Lemon),
        () => Overfull(0xFFBE8C, 0xD8503C, Spoon),
        () => Overfull(0xA4D6FA, 0x3F6FC0, (mesh, water) => mesh.Put(Animals.Duck(), water, heading: 80, scale: 1.15f)));

    /// <summary>An overflowing cup as a fountain, on 1×1 tile.</summary>
    private static Mesh Overfull(uint glaze, uint band, Action<Mesh, Vector3> extra)
    {
        var (mesh, stone) = (new Mesh(), Glaze(glaze, band));
        mesh.Lathe(new(0.39f, 0.39f, 0), Smooth.Profile(20, new(0.14f, 0), new(0.24f, 0.012f), new(0.355f, 0.065f), new(0.37f, 0.085f),
            new(0.34f, 0.085f), new(0.22f, 0.045f), new(0, 0.04f)), Paint.Lacquer(glaze), 44);
        mesh.Lathe(new(0.39f, 0.39f, 0), [new(0.352f, 0.088f), new(0.325f, 0.082f)], Paint.Lacquer(band), 44);

        var cup = new Mesh();
        cup.Lathe(Vector3.Zero, Smooth.Profile(30, new(0.10f, 0), new(0.13f, 0.005f), new(0.13f, 0.05f), new(0.21f, 0.14f),
            new(0.262f, 0.28f), new(0.285f, High - 0.01f), new(0.275f, High + 0.008f), new(Rim, High - 0.01f), new(0.245f, 0.26f),
            new(0.15f, 0.12f), new(0, 0.09f)), stone, 56);
        Vector3 side = Iso.ScreenRight, up = Vector3.UnitZ;
        cup.Tube(Shaping.Bow(side * 0.25f + up * 0.37f, side * 0.52f + up * 0.47f, side * 0.47f + up * 0.06f, side * 0.20f + up * 0.13f),
            0.036f, Paint.Lacquer(glaze), 26, 12);
        mesh.Merge(cup.Tilted(Vector3.Zero, -side, Tilt), Foot);

        // The water is level, up to the lowest point of the rim.
        var (sin, cos) = MathF.SinCos(Tilt);
        // Turns the rim point, Rim forward and High up, by Tilt. With sin 0.352 and cos 0.936 it
        // lies 0.162 + 0.248 = 0.410 in front of Foot and 0.431 - 0.093 + 0.006 = 0.343 above it.
        // The direction must match the axis given to Tilted.
        var lip = Foot + Front * (High * sin + Rim * cos) + up * (High * cos - Rim * sin + 0.006f);
        // A level cut through a tilted round cup is an ellipse: Rim to the sides, but Rim / cos =
        // 0.283 along Front. Hence the step back from the lip and the two radii of the disc.
        var middle = lip - Front * (Rim / cos);
        mesh.Disc(middle, side * (Rim * 0.97f), Front * (Rim / cos * 0.985f), Water, 44);
        var pool = lip with { Z = 0 } + Front * 0.105f;
        Fall(mesh, lip, pool);
        extra(mesh, middle);

        mesh.Lathe(pool, [new(0.175f, 0.022f), new(0, 0.024f)], Water, 32);
        // The ring of stones covers the pool's edge at 0.175. 15 is a multiple of 3, so two darker
        // stones follow a lighter one even where the ring closes.
        for (var i = 0; i < 15; i++)
        {
            var (s, c) = MathF.SinCos(i * MathF.Tau / 15);
            var size = 0.034f + 0.014f * Noise.Hash(i, 3);
            mesh.Ellipsoid(pool + new Vector3(c * 0.19f, s * 0.19f, 0.012f), new(size, size, size * 0.75f),
                Paint.Plaster(i % 3 == 0 ? 0xC8C4CCu : 0xA8A6B2u), 9);
        }
        mesh.Put(Sugar(), new(0.215f, 0.80f, 0), heading: 14);
        mesh.Smoke(middle + up * 0.12f);
        return mesh.AboveGround();
    }

    /// <summary>Glaze that has run down and left the bottom bare.</summary>
    private static Material Glaze(uint glaze, uint band) => Paint.Lacquer(glaze) with
    {
        Pattern = (uv, colour) =>
        {
            // The edge depends on uv.X alone, so it is one wavy line round the cup. With noise 0.5
            // and sine 0 it lies at 0.055 + 0.0175 = 0.0725; below it the bare colour is returned
            // before band or glaze is considered.
            var edge = 0.055f + 0.035f * Noise.Smooth(new Vector2(uv.X * 13, 0)) + 0.012f * MathF.Sin(uv.X * 24);
            if (uv.Y < edge) return Colour.Linear(0xD6CBBE);
            if (MathF.Abs(uv.Y - 0.385f) < 0.018f) return Colour.Linear(band);
            return colour * (0.95f + 0.09f * Noise.Cloud(uv * 9));
        },
    };

    private static void Fall(Mesh mesh, Vector3 lip, Vector3 pool)
    {
        var path = Shaping.Bow(lip - Front * 0.05f, lip + Front * 0.075f + new Vector3(0, 0, 0.01f), pool with { Z = lip.Z * 0.7f }, pool);
        var stream = Paint.Water with
        {
            Glow = 0.62f,
            Pattern = (uv, c) => Vector3.Lerp(c, Vector3.One, Noise.Smooth(new Vector2(uv.X * 9, uv.Y * 2.2f)) > 0.56f ? 0.75f : 0.08f),
        };
        // The stream narrows from 0.17 to 0.12, and the sine pushes its middle 0.028 forward,
        // which rounds it.
        mesh.Sheet((x, t) => path(t) + Iso.ScreenRight * ((x - 0.5f) * (0.17f - 0.05f * t))
            + Front * (0.028f * MathF.Sin(x * MathF.PI)), stream, 10, 22);
        for (var i = 0; i < 9; i++)
            mesh.Ellipsoid(pool + Iso.ScreenRight * ((i - 4) * 0.018f) + Front * (0.02f + 0.03f * Noise.Hash(i, 1))
                + new Vector3(0, 0, 0.03f), new(0.018f + 0.012f * Noise.Hash(i, 2)), Paint.Lamp(0xF4FDFF), 8);
    }

    /// <summary>
    /// Cuts a ball out of one upper corner and roughens the lump in cells of 1/16. Adding 99 keeps
    /// the numbers positive: the cast to int cuts towards 0 and would otherwise merge the cells on
    /// both sides of it.
    /// </summary>
    private static Mesh Sugar() => Clay.Model(0.2f, figure => figure.Add(
        Shape.Box(new(0, 0.44f, 0), new(0.46f, 0.44f, 0.46f), 0.06f)
            .Without(Shape.Ball(new(0.46f, 0.86f, 0.46f), 0.40f), 0.02f)
            .Carved(p => 0.012f * Noise.Hash((int)(p.X * 16 + 99), (int)(p.Y * 16 + 99), (int)(p.Z * 16 + 99))),
        new(0xFFFFFF) { Glow = 0.12f }), 0.045f);

    private static void Lemon(Mesh mesh, Vector3 water)
    {
        // The underside of the slice is at -0.014, so the lift of 0.014 lays it exactly on the
        // water.
        var place = water - Front * 0.03f - Iso.ScreenRight * 0.05f + new Vector3(0, 0, 0.014f);
        mesh.Lathe(place, [new(0.145f, -0.014f), new(0.15f, 0), new(0.14f, 0.008f)], Paint.Lacquer(0xFFD21E), 32);
        mesh.Disc(place + new Vector3(0, 0, 0.008f), new(0.145f, 0, 0), new(0, 0.145f, 0),
            Paint.Picture(Fruit.Cut(0xFFD21E, 0xFFFBE0, 0xFFE04A, 8)));
    }

    private static void Spoon(Mesh mesh, Vector3 water)
    {
        Vector3 bowl = water - Iso.ScreenRight * 0.02f - new Vector3(0, 0, 0.05f), end = bowl - Iso.ScreenRight * 0.30f - Front * 0.16f;
        // end gives just the horizontal place; its height is replaced by 0.44 above the bowl. t *
        // t keeps the handle thin near the bowl and widens it to 0.034 at the top.
        mesh.Tube(t => Vector3.Lerp(bowl, end with { Z = bowl.Z + 0.44f }, t), t => 0.016f + 0.018f * t * t, Paint.Steel, 12, 10);
        mesh.Ellipsoid(end with { Z = bowl.Z + 0.44f }, new(0.040f), Paint.Steel, 12);
    }
}
