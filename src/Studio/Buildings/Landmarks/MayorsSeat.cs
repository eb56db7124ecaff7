using System.Numerics;

namespace Harborside.Studio;

/// <summary>A huge armchair for the mayor, the most important landmark of the town.</summary>
public sealed class MayorsSeat : ICatalogue
{
    private const uint Violet = 0x8A4FD8, Red = 0xE23B3B;
    private const float Half = 0.94f, Front = 0.74f, Rear = -0.70f, Seat = 1.22f;
    private static readonly Material Oak = Paint.Planks(0xB87440) with { Gloss = 0.2f }, Carved = Paint.Lacquer(0x96562C),
        Trim = Paint.Plaster(0xFFE2A0);

    public IEnumerable<IStudioWork> Works => GridObject.Building("mayorsSeat", 3, Landmark);

    /// <summary>The landmark on 3×3 tiles. The cushion has a dent from sitting.</summary>
    private static Mesh Landmark()
    {
        var plot = new Plot(3, 3, Paint.Lawn);
        var mesh = plot.Mesh;
        plot.Box(0.24f, 0.30f, 2.52f, 2.14f, 0.012f, Paint.Paving);
        plot.Box(2.34f, 2.20f, 0.42f, 0.76f, 0.016f, Paint.Paving);
        plot.Box(2.42f, 2.26f, 0.26f, 0.70f, 0.026f, Paint.Plaster(Red));
        foreach (var u in new[] { 2.36f, 2.74f }) Barrier(mesh, new(u, 2.48f, Plot.Slab), new(u, 2.90f, Plot.Slab));
        mesh.Merge(Armchair(), new(1.38f, 1.26f, Plot.Slab + 0.012f));

        mesh.Lathe(new(1.38f, 1.62f, Plot.Slab), [new(0.46f, 0), new(0.46f, 0.08f), new(0.41f, 0.08f), new(0.40f, 0.06f), new(0, 0.10f)],
            Paint.White, 40, sharp: true);
        for (var i = 0; i < 90; i++)
        {
            var (reach, angle) = (0.37f * MathF.Sqrt((i + 0.5f) / 90), i * 2.39996f);
            mesh.Ellipsoid(new(1.38f + reach * MathF.Cos(angle), 1.62f + reach * MathF.Sin(angle), 0.14f), new(0.030f),
                Plants.Blossom(reach < 0.14f ? 2 : reach < 0.26f ? 1 : 5), 7);
        }
        for (var i = 0; i < 9; i++) mesh.Bush(0.34f + i * 0.215f, 2.66f, 0.115f, seed: i % 2 == 0 ? 5 : 1, flowers: true);
        for (var i = 0; i < 6; i++) mesh.Bush(2.84f, 0.34f + i * 0.215f, 0.10f, seed: i % 2 == 0 ? 5 : 1, flowers: true);
        foreach (var u in new[] { 0.42f, 2.16f }) mesh.Lamp(u, 2.86f, 0.60f);
        return mesh;
    }

    /// <summary>Builds the armchair, which faces v.</summary>
    private static Mesh Armchair()
    {
        var plot = new Plot(1, 1);
        var mesh = plot.Mesh;
        foreach (var side in new[] { -1, 1 })
        {
            Leg(mesh, new(side * Half, Front, 0));
            Leg(mesh, new(side * Half, Rear, 0));
            Arm(mesh, side * Half);
        }
        var frame = plot.Box(-Half - 0.10f, Rear - 0.10f, Half * 2 + 0.20f, Front - Rear + 0.20f, 0.36f, Oak, Seat - 0.36f);
        frame.Band(0, 0.035f, Paint.Gold, 0.025f);
        frame.Band(0.33f, 0.05f, Paint.Gold, 0.045f);
        for (var i = 0; i < 5; i++) frame.Left.Arched(0.26f + i * 0.285f, 0.075f, 0.16f, 0.23f, Trim, cross: false);
        for (var i = 0; i < 4; i++) frame.Right.Arched(0.32f + i * 0.285f, 0.075f, 0.16f, 0.23f, Trim, cross: false);
        plot.Box(-Half - 0.08f, Rear, Half * 2 + 0.16f, Front - Rear + 0.08f, 0.012f, Paint.Planks(0xE8B878), Seat + 0.02f);
        mesh.Put(Cushion().Facing(1), new(0, -0.16f, Seat + 0.03f));
        foreach (var v in new[] { -0.34f, 0.24f }) Barrier(mesh, new(-0.38f, v, Seat + 0.31f), new(0.38f, v, Seat + 0.31f), 0.13f);
        mesh.Put(Back(), new(0, Rear - 0.02f, Seat), lean: -4);
        Terrace(mesh);
        Stairs(mesh, new(Half, Front, 0));
        return mesh;
    }

    /// <summary>Adds a viewing terrace in front of the cushion.</summary>
    private static void Terrace(Mesh mesh)
    {
        Vector3 left = new(-Half + 0.06f, Front + 0.03f, Seat + 0.03f), right = new(Half - 0.42f, Front + 0.03f, Seat + 0.03f);
        mesh.Quad(left, right - left, new(0, 0, 0.15f), Paint.Railing);
        mesh.Beam(left + new Vector3(0, 0, 0.16f), right + new Vector3(0, 0, 0.16f), 0.030f, Paint.Gold);
        for (var i = 0; i <= 5; i++)
            mesh.Beam(Vector3.Lerp(left, right, i / 5f), Vector3.Lerp(left, right, i / 5f) + new Vector3(0, 0, 0.17f), 0.026f, Paint.Gold);
        foreach (var t in new[] { 0.22f, 0.72f })
        {
            var stand = Vector3.Lerp(left, right, t) - new Vector3(0, 0.10f, 0);
            mesh.Beam(stand, stand + new Vector3(0, 0, 0.20f), 0.032f, Paint.Dark);
            mesh.Turn(stand + new Vector3(-0.01f, -0.07f, 0.20f), new(0.1f, 1, 0.14f), [new(0, 0), new(0.030f, 0), new(0.034f, 0.10f),
                new(0.046f, 0.11f), new(0.046f, 0.19f), new(0, 0.19f)], Paint.Lacquer(0x2499B0), 16, sharp: true);
        }
        mesh.Put(Animals.Gull(), new(-Half, Front - 0.20f, Seat + 0.74f), heading: 70);
    }

    /// <summary>Adds a barrier: a rope between two golden posts.</summary>
    private static void Barrier(Mesh mesh, Vector3 from, Vector3 to, float height = 0.20f)
    {
        foreach (var foot in new[] { from, to })
            mesh.Lathe(foot, [new(0.042f, 0), new(0.036f, 0.015f), new(0.014f, 0.02f), new(0.014f, height), new(0.028f, height + 0.02f),
                new(0, height + 0.045f)], Paint.Gold, 12);
        mesh.Rope(from + new Vector3(0, 0, height - 0.01f), to + new Vector3(0, 0, height - 0.01f), 0.05f, 0.018f, Paint.Lacquer(Violet));
    }

    private static void Leg(Mesh mesh, Vector3 foot)
    {
        mesh.Lathe(foot, [new(0.15f, 0), new(0.19f, 0.07f), new(0.15f, 0.15f)], Paint.Gold, 28);
        mesh.Lathe(foot, [new(0.11f, 0.14f), new(0.16f, 0.22f), new(0.17f, 0.34f), new(0.11f, 0.50f), new(0.10f, 0.56f), new(0.15f, 0.62f),
            new(0.12f, 0.72f), new(0.13f, Seat - 0.34f)], Carved, 28);
        mesh.Ring(foot + new Vector3(0, 0, 0.56f), new(0.115f, 0, 0), new(0, 0.115f, 0), 0.03f, Paint.Gold, 28, 8);
    }

    /// <summary>Adds a padded armrest that ends in a scroll, on turned posts.</summary>
    private static void Arm(Mesh mesh, float u)
    {
        const float top = Seat + 0.62f;
        foreach (var v in new[] { Front - 0.06f, 0.32f, -0.02f, -0.36f })
            mesh.Lathe(new(u, v, Seat), [new(0.085f, 0), new(0.085f, 0.06f), new(0.045f, 0.12f), new(0.08f, 0.28f), new(0.045f, 0.46f),
                new(0.08f, 0.56f)], Carved, 20);
        mesh.Tube(t => new(u, Rear + t * (Front - Rear + 0.02f), top + 0.03f * MathF.Sin(t * 5)), 0.085f, Carved, 16, 12);
        mesh.Tube(t => new(u, Rear + 0.18f + t * 1.02f, top + 0.065f + 0.03f * MathF.Sin(t * 4)),
            t => 0.075f * MathF.Sqrt(MathF.Sin(0.1f + t * 2.94f)), Paint.Lacquer(Red), 20, 12);
        foreach (var side in new[] { -1, 1 })
        {
            var scroll = new Vector3(u + side * 0.09f, Front + 0.03f, top - 0.03f);
            mesh.Turn(scroll, new(-side, 0, 0), [new(0, 0), new(0.13f, 0), new(0.13f, 0.09f)], Carved, 28, sharp: true);
            mesh.Turn(scroll, new(side, 0, 0), [new(0.07f, 0), new(0.06f, 0.02f), new(0, 0.03f)], Paint.Gold, 20);
        }
    }

    private static Mesh Cushion() => Clay.Model(1, figure =>
    {
        var dent = Shape.Melt(0.03f, Shape.Ball(new(-0.12f, 0.34f, 0.12f), new Vector3(0.145f, 0.19f, 0.19f)),
            Shape.Ball(new(0.12f, 0.34f, 0.12f), new Vector3(0.145f, 0.19f, 0.19f)));
        figure.Add(Shape.Box(new(0, 0.14f, 0), new(0.82f, 0.15f, 0.52f), 0.13f).Without(dent, 0.05f), new(Red) { Gloss = 0.3f });
    }, 0.025f);

    /// <summary>Builds the backrest, with the sash and chain of a mayor. The origin is at its bottom.</summary>
    private static Mesh Back()
    {
        var plot = new Plot(1, 1);
        var mesh = plot.Mesh;
        const float high = 2.02f, wide = Half - 0.12f;
        var board = plot.Box(-Half, -0.10f, Half * 2, 0.12f, high, Oak, 0);
        foreach (var side in new[] { -1, 1 })
        {
            var post = plot.Box(side * Half - 0.13f, -0.15f, 0.26f, 0.26f, high + 0.06f, Oak, -0.04f);
            post.Band(high + 0.02f, 0.05f, Paint.Gold, 0.03f);
            for (var i = 0; i < 5; i++)
            {
                foreach (var wall in post.Walls.Where(_ => i > 1)) wall.Arched(0.07f, 0.12f + i * 0.37f, 0.12f, 0.22f, Trim, cross: false);
            }
            Vector3 finial = new(side * Half, -0.02f, high + 0.08f);
            mesh.Lathe(finial, [new(0.10f, 0), new(0.05f, 0.05f), new(0.11f, 0.13f), new(0.12f, 0.20f), new(0.08f, 0.28f), new(0.02f,
                0.34f),
                new(0, 0.36f)], Paint.Gold, 28);
        }
        Vector2[] crest = [new(-1, 0), new(1, 0), new(1, 0.16f), new(0.80f, 0.24f), new(0.62f, 0.44f), new(0.44f, 0.46f), new(0.34f, 0.68f),
            new(0.16f, 0.92f), new(0, 1), new(-0.16f, 0.92f), new(-0.34f, 0.68f), new(-0.44f, 0.46f), new(-0.62f, 0.44f),
            new(-0.80f, 0.24f), new(-1, 0.16f)];
        mesh.Plate(new(0, -0.11f, high - 0.02f), new(wide, 0, 0), new(0, 0, 0.52f), new(0, 0.16f, 0), crest, Oak, Carved);
        for (var i = 2; i < crest.Length; i++)
            mesh.Beam(new(crest[i - 1].X * wide, 0.05f, high - 0.02f + crest[i - 1].Y * 0.52f),
                new(crest[i % crest.Length].X * wide, 0.05f, high - 0.02f + crest[i % crest.Length].Y * 0.52f), 0.045f, Paint.Gold);
        board.Left.Panel(0.10f, high - 0.05f, Half * 2 - 0.2f, 0.05f, 0.10f, Paint.Gold);

        mesh.Wheel(new(0, 0.08f, high + 0.20f), new(0.15f, 0, 0), new(0, 0, 0.15f), 0.026f, Paint.Gold, reach: 1.35f);
        mesh.Flag(new(0, -0.04f, high + 0.46f), 0.34f, Violet);
        Quilt(mesh, wide - 0.02f, 0.20f, high - 0.07f);
        Sash(mesh, high);
        Chain(mesh, high);
        return mesh;
    }

    /// <summary>Adds upholstery with golden buttons.</summary>
    private static void Quilt(Mesh mesh, float half, float low, float top)
    {
        const float across = 0.27f, up = 0.30f;
        mesh.Sheet((x, y) =>
        {
            var (u, z) = ((x * 2 - 1) * half, low + y * (top - low));
            var (a, b) = (u / across + (z - low) / up, u / across - (z - low) / up);
            var rim = MathF.Min(1, 14 * MathF.Min(MathF.Min(x, 1 - x), MathF.Min(y, 1 - y)));
            var puff = MathF.Sqrt(MathF.Abs(MathF.Sin(a * MathF.PI) * MathF.Sin(b * MathF.PI / 1)));
            return new(u, 0.03f + 0.075f * rim * (0.45f + 0.55f * puff), z);
        }, Paint.Lacquer(Red) with { Gloss = 0.25f }, 90, 90);
    }

    /// <summary>Adds the sash, from the right shoulder to the left hip.</summary>
    private static void Sash(Mesh mesh, float high)
    {
        Vector3 from = new(-0.74f, 0.13f, high - 0.10f), to = new(0.66f, 0.15f, 0.42f);
        mesh.Sheet((across, t) => Vector3.Lerp(from, to, t) + new Vector3((across - 0.5f) * 0.22f, 0.03f * MathF.Sin(t * 3.1f),
            (across - 0.5f) * 0.20f), Paint.Lacquer(Violet) with
            {
                Pattern = (uv, c) => uv.X is < 0.12f or > 0.88f ? Colour.Linear(0xFFC83C) : c,
            }, 8, 20);
        mesh.Turn(to, Vector3.UnitY, [new(0.17f, 0), new(0.16f, 0.05f), new(0.09f, 0.05f)], Paint.Lacquer(Violet), 12, sharp: true);
        mesh.Turn(to, Vector3.UnitY, [new(0.09f, 0), new(0.09f, 0.07f), new(0, 0.09f)], Paint.Gold, 20);
    }

    private static void Chain(Mesh mesh, float high)
    {
        Vector3 At(float t) => new((t * 2 - 1) * 0.62f, 0.20f, high - 0.04f - 0.86f * MathF.Sin(t * MathF.PI));
        const int links = 24;
        for (var i = 0; i <= links; i++)
        {
            var (t, next) = (i / (float)links, (i + 0.5f) / links);
            var along = Vector3.Normalize(At(next) - At(next - 1f / links)) * 0.062f;
            mesh.Ring(At(t), along, i % 2 == 0 ? Vector3.Normalize(Vector3.Cross(along, Vector3.UnitY)) * 0.045f
                : new Vector3(0, 0.045f, 0), 0.019f, Paint.Gold, 14, 6);
        }
        var medal = At(0.5f) - new Vector3(0, 0, 0.20f);
        mesh.Turn(medal, Vector3.UnitY, [new(0.19f, 0), new(0.19f, 0.04f), new(0.15f, 0.05f), new(0.15f, 0.03f), new(0, 0.03f)], Paint.Gold,
            32, sharp: true);
        mesh.Put(Ropes.Anchor(Paint.Lacquer(0x2E6FC0)), medal + new Vector3(0, 0.05f, -0.12f), scale: 0.23f);
    }

    /// <summary>Adds stairs that wind twice around a leg and end on the seat.</summary>
    private static void Stairs(Mesh mesh, Vector3 foot)
    {
        const int steps = 30;
        const float from = 45, turn = 810, inner = 0.12f, outer = 0.42f, rail = 0.16f;
        Vector3 At(float t, float reach, float up)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(from + turn * t));
            return foot + new Vector3(cos * reach, sin * reach, t * (Seat + 0.02f) + up);
        }
        for (var i = 0; i < steps; i++)
        {
            var (t, next) = (i / (float)steps, (i + 1.05f) / steps);
            Vector3 rise = new(0, 0, 0.055f), a = At(t, inner, 0), b = At(t, outer, 0), c = At(next, outer, 0) with { Z = a.Z },
                d = At(next, inner, 0) with { Z = a.Z };
            mesh.Flat(a + rise, b + rise, c + rise, Paint.White);
            mesh.Flat(a + rise, c + rise, d + rise, Paint.White);
            mesh.Quad(a, b - a, rise, Trim);
            mesh.Flat(a, b, c, Trim);
            mesh.Flat(a, c, d, Trim);
            if (i % 3 == 0) mesh.Beam(At(t, outer - 0.02f, 0.03f), At(t, outer - 0.02f, rail + 0.03f), 0.022f, Paint.Gold);
        }
        mesh.Sheet((t, up) => At(t, outer, up * 0.10f - 0.01f), Paint.White, 90, 1);
        mesh.Tube(t => At(t, outer - 0.02f, rail + 0.04f), 0.018f, Paint.Gold, 80, 6);
    }
}
