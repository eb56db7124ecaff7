/*
 * Builds a giant copper kettle as a single mesh and offers it to the catalogue as one building.
 * Works hands over OnTheBoil, which starts an empty mesh and passes it through one method per
 * part; these append geometry to it and return nothing. The parts fit together only through shared
 * numbers: Foot is the kettle's axis, Floor is the gallery height that the stairs climb to, and At
 * and Round turn offsets from Foot into points. As Foot has Z 0, their heights count from the
 * ground, not from the kettle's base.
 */
using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

public sealed class GreatKettle : ICatalogue
{
    private const float Floor = 1.58f;
    private static readonly Vector3 Foot = new(1.60f, 1.60f, 0), Right = Iso.ScreenRight, Front = Vector3.Normalize(new(1, 1, 0));
    private static readonly Material Copper = Riveting.Sheets(0xE88A4C, 0.11f), Bright = Paint.Metal(0xF4A868),
        Timber = Paint.Planks(0xC98B4E);

    public IEnumerable<IStudioWork> Works => GridObject.Building("greatKettle", 4, OnTheBoil);

    /// <summary>A huge kettle on 4×4 tiles, over a hot crack, with a plate that has one biscuit left.</summary>
    private static Mesh OnTheBoil()
    {
        var mesh = new Mesh();
        Rock(mesh);
        Body(mesh);
        Spout(mesh);
        Gallery(mesh);
        Stairs(mesh);
        Caddy(mesh, new(3.02f, 0.98f, 0.05f));
        LastBiscuit(mesh, new(1.42f, 3.35f, 0.06f));
        return mesh.AboveGround();
    }

    private static Vector3 At(float right, float front, float up) => Foot + Right * right + Front * front + new Vector3(0, 0, up);

    /// <summary>
    /// Places a point on a circle around the kettle's axis: 0° is +X and 90° is +Y, so 45° is the
    /// Front direction. Round(90, 1, 0.5) gives (1.60, 2.60, 0.5).
    /// </summary>
    private static Vector3 Round(float degrees, float reach, float up)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        return Foot + new Vector3(cos * reach, sin * reach, up);
    }

    private static void Rock(Mesh mesh)
    {
        var basalt = Paint.Plaster(0x8A8796) with
        {
            Pattern = (uv, c) =>
            {
                var (nearest, next) = Noise.Spots(uv * 2.6f, 4);
                return c * (next - nearest < 0.07f ? 0.66f : 0.90f + 0.16f * Noise.Cloud(uv * 3));
            },
        };
        mesh.Sheet((x, y) =>
        {
            var (s, t) = (x * 2 - 1, y * 2 - 1);
            // Is 0 at the edge of the sheet and reaches 1 once the larger of |s| and |t| drops to
            // about 0.93. The height is multiplied by it, so the slab runs down to the ground at
            // its border.
            var rim = MathF.Min(1, (1 - MathF.Max(MathF.Abs(s), MathF.Abs(t))) * 14);
            var frayed = 0.965f + 0.025f * Noise.Smooth(new Vector2(s * 6 + 20, t * 6 + 20));
            return new(2 + s * 1.98f * frayed, 2 + t * 1.98f * frayed, rim * (0.045f + 0.025f * Noise.Smooth(new Vector2(x, y) * 13)));
        }, basalt, 90, 90, new(4, 4));

        // The crack comes out from below the kettle and splits towards the viewer.
        mesh.Crack(0.08f, 0.32f, new(0.6f, 0.9f), new(1.5f, 1.5f), new(2.35f, 2.30f), new(2.72f, 2.58f), new(2.92f, 3.02f),
            new(3.42f, 3.34f),
            new(3.86f, 3.82f));
        mesh.Crack(0.08f, 0.17f, new(2.72f, 2.58f), new(3.06f, 2.40f), new(3.30f, 2.56f), new(3.82f, 2.36f));
        mesh.Lathe(Foot, [new(0.86f, 0.07f), new(0.5f, 0.09f), new(0, 0.09f)], Paint.Lamp(0xFF9A2A), 30);
        // The stones under the kettle stand at 106°, 156° and so on up to 356°. The 110° left open
        // between the last and the first include 45°, so the glowing disc stays visible from the
        // front.
        for (var i = 0; i < 6; i++) mesh.Rock(Round(106 + i * 50, 0.74f, 0.02f), 0.38f + 0.05f * Noise.Hash(i, 3), i, 0x76748A);
        foreach (var (u, v, size) in new[] { (0.34f, 3.56f, 0.20f), (0.62f, 3.72f, 0.13f), (3.62f, 0.42f, 0.26f), (3.30f, 0.30f, 0.17f),
            (3.70f, 0.80f, 0.15f), (3.56f, 2.86f, 0.14f), (2.66f, 3.60f, 0.13f), (0.32f, 0.36f, 0.22f) })
            mesh.Rock(new(u, v, 0.02f), size, (int)(u * 9), 0x9A98A8);
        mesh.Glow(new(2.72f, 2.58f, 0.1f), 0xFF9A3C);
        mesh.Glow(new(3.42f, 3.34f, 0.1f), 0xFF9A3C);
    }

    private static void Body(Mesh mesh)
    {
        // Copper.Pattern is called inside the new pattern, so Copper must have one; the ! only
        // silences the compiler. The blend runs from glowing orange to plain copper at uv.Y 0.46.
        // The profile ends at height 1.28, thus at Z 0.44 + 1.28 = 1.72, which is where the lid
        // begins.
        mesh.Lathe(Foot with { Z = 0.44f }, Smooth.Profile(40, new(0, 0), new(0.74f, 0.0f), new(1.02f, 0.10f), new(1.16f, 0.38f),
            new(1.12f, 0.76f), new(0.94f, 1.06f), new(0.66f, 1.28f)), Copper with
            {
                Pattern = (uv, c) => Vector3.Lerp(new(1.5f, 0.42f, 0.06f), Copper.Pattern!(uv, c), Noise.Step(-0.05f, 0.46f, uv.Y)),
            }, 96);
        // Band radii follow the profile above: Z 0.60 is 0.16 over its foot, between (1.02, 0.10)
        // and (1.16, 0.38), which gives about 1.05. If the profile changes, the bands must follow.
        mesh.RivetedBand(Foot with { Z = 0.60f }, 1.055f, 0.07f, Bright, 60);
        mesh.RivetedBand(Foot with { Z = 1.19f }, 1.115f, 0.07f, Bright, 60);
        var lid = Foot with { Z = 1.72f };
        mesh.Lathe(lid, Smooth.Profile(30, new(0.70f, -0.06f), new(0.72f, 0), new(0.66f, 0.04f), new(0.56f, 0.20f), new(0.32f, 0.34f),
            new(0.10f, 0.40f), new(0.075f, 0.46f)), Copper, 64);
        mesh.RivetedBand(lid - new Vector3(0, 0, 0.03f), 0.705f, 0.06f, Bright, 40);
        mesh.Ellipsoid(lid + new Vector3(0, 0, 0.57f), new(0.15f, 0.15f, 0.13f), Paint.Lacquer(0xE8503C), 20);
        mesh.Put(Animals.Gull(), lid + new Vector3(0, 0, 0.69f), heading: 70);

        // The handle above the lid; its grip is wound with rope.
        Vector3 Bail(float t)
        {
            // Runs from the left end over the top at 2.84 to the right end. The exponent 0.72
            // squares the arch: at t = 0.25 it lifts 0.707 to 0.78. Pow gives NaN for a negative
            // base with such an exponent, hence Abs and Sign for the cosine. Max is for t = 1,
            // where the rounding of MathF.PI makes the sine slightly negative.
            var (sin, cos) = MathF.SinCos(MathF.PI * t);
            return At(-0.98f * MathF.Sign(cos) * MathF.Pow(MathF.Abs(cos), 0.72f), 0, 1.42f + 1.42f * MathF.Pow(MathF.Max(0, sin), 0.72f));
        }
        Bent(mesh, Bail, _ => 0.062f, Bright, 80);
        // The rope covers the middle 40% of the same curve. Sin(t * 100) makes about 16 ridges, so
        // 120 steps leave some 7 per ridge; far fewer would lose them.
        Bent(mesh, t => Bail(0.30f + 0.40f * t), t => 0.115f + 0.010f * MathF.Sin(t * 100), Paint.Lacquer(0x3F6FA8), 120);
        foreach (var side in new[] { -1, 1 })
            mesh.Turn(At(side * 0.86f, 0, 1.42f), Right * side, [new(0.16f, 0), new(0.16f, 0.10f), new(0.10f, 0.15f), new(0, 0.15f)],
                Bright);
    }

    /// <summary>Adds a pipe that stays in the plane of the handle, so that it has no crease where it is steep.</summary>
    private static void Bent(Mesh mesh, Func<float, Vector3> path, Func<float, float> radius, Material material, int steps) =>
        mesh.Sheet((around, t) =>
        {
            // Takes the tangent from two nearby points, clamped so that the path is not asked for
            // values outside 0 to 1. The points must differ, or Normalize yields NaN. Front is a
            // fixed axis of the cross-sections, so a path must not run parallel to it.
            var along = Vector3.Normalize(path(MathF.Min(1, t + 0.005f)) - path(MathF.Max(0, t - 0.005f)));
            var (sin, cos) = MathF.SinCos(around * MathF.Tau);
            return path(t) + (Front * cos + Vector3.Cross(along, Front) * sin) * radius(t);
        }, material, 28, steps, new(radius(0) * MathF.Tau, 2));

    private static void Spout(Mesh mesh)
    {
        var path = Shaping.Bow(At(-0.86f, 0.10f, 0.78f), At(-1.62f, 0.10f, 0.70f), At(-1.28f, 0.10f, 1.62f), At(-1.86f, 0.10f, 1.86f));
        // The square root narrows the pipe early: radius 0.31 at the root, 0.215 at t = 0.25 and
        // 0.12 at the mouth. The ring and the dark disc below are sized for that last value.
        Bent(mesh, path, t => 0.31f - 0.19f * MathF.Sqrt(t), Copper, 50);
        Vector3 mouth = path(1), way = Vector3.Normalize(mouth - path(0.96f));
        mesh.Ring(mouth, Vector3.Normalize(Vector3.Cross(way, Front)) * 0.125f, Front * 0.125f, 0.032f, Bright, 30, 8);
        mesh.Disc(mouth - way * 0.01f, Vector3.Normalize(Vector3.Cross(way, Front)) * 0.12f, Front * 0.12f, Paint.Dark, 24);
        mesh.Puff(mouth + way * 0.03f, new Vector3(0, 0, 0.30f) - Right * 0.06f, 0.36f, 1);
        mesh.Puff(mouth + new Vector3(0, 0, 0.34f), new Vector3(0, 0, 0.34f) + Right * 0.10f, 0.54f, 4);
        mesh.Puff(mouth + new Vector3(0, 0, 0.76f) + Right * 0.12f, new Vector3(0, 0, 0.34f) + Right * 0.12f, 0.74f, 8);
        mesh.Smoke(mouth + new Vector3(0, 0, 0.5f));
    }

    private static void Gallery(Mesh mesh)
    {
        const float inner = 0.70f, outer = 1.14f;
        // The inner edge at 0.70 is buried in the kettle, whose radius at this height is about
        // 0.84, so no gap shows between them.
        mesh.Lathe(Foot with { Z = Floor }, [new(inner, 0.03f), new(outer, 0.03f), new(outer, -0.03f), new(inner, -0.05f)], Timber, 72,
            sharp: true);
        for (var i = 0; i < 36; i++)
        {
            var degrees = i * 10f;
            // Drops only 10° and 20°. The post at 0° stays, because the rails below run from 23°
            // to 360° and end at it.
            if (degrees is < 25 and > 0) continue;   // leaves a gap for the stairs
            mesh.Beam(Round(degrees, outer - 0.03f, Floor), Round(degrees, outer - 0.03f, Floor + 0.17f), 0.028f, Paint.White);
            if (i % 4 == 0) mesh.Beam(Round(degrees, 0.98f, Floor - 0.28f), Round(degrees, outer - 0.02f, Floor), 0.05f, Timber);
        }
        foreach (var (up, thick) in new[] { (0.17f, 0.020f), (0.09f, 0.013f) })
            mesh.Tube(t => Round(23 + 337 * t, outer - 0.03f, Floor + up), thick, Paint.White, 80, 8);
        foreach (var (degrees, cloth) in new[] { (58f, 0xE8503Cu), (96f, 0xF5A92Eu), (-18f, 0x2FA8A8u) })
        {
            var table = Round(degrees, 0.93f, Floor + 0.03f);
            mesh.Put(Umbrellas.Umbrella(cloth, 0xFFFFFF, 0.17f, 0.36f), table);
            mesh.Lathe(table, [new(0.07f, 0.12f), new(0.07f, 0.14f), new(0, 0.14f)], Paint.White, 14);
        }
    }

    /// <summary>Adds the stairs around the right side of the kettle up to the gallery.</summary>
    private static void Stairs(Mesh mesh)
    {
        const int steps = 26;
        const float from = 66, to = 8, inner = 1.19f, outer = 1.44f;
        for (var i = 0; i < steps; i++)
        {
            var t = (i + 0.5f) / steps;
            // A step turns by 58° / 26, about 2.2°, and rises by 1.52 / 26, about 0.058. Using i +
            // 1 brings the last tread up to Floor. The factor 1.5 below makes a tread longer than
            // its pitch, so neighbours overlap.
            var (degrees, up) = (float.Lerp(from, to, t), 0.06f + (Floor - 0.06f) * (i + 1f) / steps);
            Vector3 a = Round(degrees, inner, up), b = Round(degrees, outer, up),
                next = Round(degrees + (to - from) / steps * 1.5f, inner, up);
            mesh.Box(a, b - a, next - a, new(0, 0, 0.035f), Timber);
            if (i % 5 == 4) mesh.Beam(b with { Z = 0 }, b, 0.055f, Paint.Trunk);
            if (i % 2 == 0) mesh.Beam(b, b + new Vector3(0, 0, 0.19f), 0.026f, Paint.White);
        }
        foreach (var (up, thick) in new[] { (0.19f, 0.020f), (-0.01f, 0.030f) })
            mesh.Tube(t => Round(float.Lerp(from, to, t), outer, 0.06f + (Floor - 0.06f) * t + up), thick, up > 0 ? Paint.White : Timber,
                30, 8);
        // Bridges the space between the gallery's edge at 1.14 and the treads at 1.19. It starts
        // 0.03 below Floor and is 0.06 thick, so its top is level with the gallery's.
        var landing = Round(to, 1.12f, Floor - 0.03f);
        mesh.Box(landing, Round(to, 1.46f, Floor - 0.03f) - landing, Round(to - 12, 1.12f, Floor - 0.03f) - landing, new(0, 0, 0.06f),
            Timber);
    }

    /// <summary>Adds the ticket office, which is a tea caddy.</summary>
    private static void Caddy(Mesh mesh, Vector3 foot)
    {
        var tin = new Plot(1, 1).Mesh;
        var body = new Solid(tin, Vector3.Zero, new(0.56f, 0.56f, 0.66f));
        tin.Box(body.Min, new(0.56f, 0, 0), new(0, 0.56f, 0), new(0, 0, 0.66f), Paint.Lacquer(0x2A9484));
        foreach (var z in new[] { 0, 0.62f }) body.Band(z, 0.045f, Paint.Gold, 0.015f);
        body.Band(0.665f, 0.10f, Paint.Lacquer(0x2A9484), 0.005f);
        tin.Ellipsoid(new(0.28f, 0.28f, 0.81f), new(0.07f, 0.07f, 0.06f), Paint.Gold, 14);
        // The sign measures 0.40 by 0.19, a ratio of about 2.1, which is the value given to Draw;
        // keep them equal so that the leaf is not stretched.
        body.Left.Sign(0.08f, 0.40f, 0.40f, 0.19f, Signs.Draw(2.1f, 0xFFF4D8, Leaf), Paint.Gold);
        body.Left.Door(0.06f, Paint.Planks(0xE8503C), 0.18f, 0.31f);
        body.Left.Window(0.33f, 0.13f, 0.15f, 0.17f);
        body.Right.Arched(0.19f, 0.16f, 0.18f, 0.34f, Paint.Gold);
        mesh.Merge(tin, foot);
    }

    private static void Leaf(SKCanvas canvas, float width, float height)
    {
        using var paint = new SKPaint { Color = Tint.Of(0x3F9E4A), IsAntialias = true };
        foreach (var (turn, size) in new[] { (-62f, 0.66f), (62f, 0.66f), (0f, 0.86f) })
        {
            using var outline = new SKPathBuilder();
            outline.MoveTo(0, 0);
            outline.QuadTo(-height * 0.34f * size, -height * 0.5f * size, 0, -height * size);
            outline.QuadTo(height * 0.34f * size, -height * 0.5f * size, 0, 0);
            using var path = outline.Detach();
            canvas.Save();
            // Translate has to come before RotateDegrees, so that a leaf turns about its own foot
            // at the shared point and the three fan out from there.
            canvas.Translate(width / 2, height * 0.92f);
            canvas.RotateDegrees(turn);
            canvas.DrawPath(path, paint);
            canvas.Restore();
        }
    }

    private static void LastBiscuit(Mesh mesh, Vector3 foot)
    {
        var china = Paint.Lacquer(0xFFFBF4) with { Pattern = (uv, c) => uv.Y is > 0.095f and < 0.118f ? Colour.Linear(0x3F7FC8) : c };
        mesh.Lathe(foot, Smooth.Profile(24, new(0.28f, 0), new(0.36f, 0.02f), new(0.54f, 0.09f), new(0.60f, 0.135f), new(0.57f, 0.14f),
            new(0.40f, 0.07f), new(0.26f, 0.045f), new(0, 0.045f)), china, 64);
        var biscuit = new Mesh();
        var (baked, dark) = (Paint.Plaster(0xF2B45A), Paint.Plaster(0xC8803A));
        Vector2[] outline = [.. Enumerable.Range(0, 96).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 96);
            // The sine runs through 8 periods and Abs doubles them to 16 scallops between radius
            // 0.30 and 0.318, with 6 of the 96 points each.
            return new Vector2(cos, sin) * (0.30f + 0.018f * MathF.Abs(MathF.Sin(i * MathF.Tau / 96 * 8)));
        })];
        biscuit.Plate(Vector3.Zero, Vector3.UnitX, Vector3.UnitY, new(0, 0, 0.075f), outline, baked, dark);
        biscuit.Lathe(new(0, 0, 0.075f), [new(0.245f, 0), new(0.235f, 0.012f), new(0.215f, 0)], baked, 40);
        for (var i = 0; i < 13; i++)
        {
            // Successive dots are turned by the golden angle, about 137.5°, and the square root
            // spreads them evenly over the area. Dot 0 is at the centre and dot 12 at 0.17, within
            // the ring's inner radius of 0.215.
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            var reach = 0.17f * MathF.Sqrt(i / 12f);
            biscuit.Ellipsoid(new(cos * reach, sin * reach, 0.075f), new(0.020f, 0.020f, 0.006f), dark, 8);
        }
        mesh.Put(biscuit, foot + new Vector3(0.02f, 0, 0.055f), lean: 7);
        mesh.Put(Animals.Gull(), foot + new Vector3(-0.58f, 0.40f, 0), heading: -32, scale: 1.1f);
        mesh.Put(Animals.Gull(0x8A9CB4), foot + new Vector3(0.78f, 0.30f, 0), heading: 205, scale: 1.1f);
    }
}
