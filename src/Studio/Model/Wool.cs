using System.Numerics;

namespace Harborside.Studio;

/// <summary>Knitted materials and parts, which decorate the buildings of the cold islands.</summary>
public static class Wool
{
    /// <summary>Pattern for <see cref="Knit"/>: a dot is a stitch in the first colour, an x one in the other.</summary>
    public static readonly string[] Stars =
    [
        ".........",
        "....x....",
        "....x....",
        ".xxxxxxx.",
        "..xxxxx..",
        "...xxx...",
        "..xxxxx..",
        "..x...x..",
        ".........",
    ];

    public static readonly string[] Zigzag = ["x...", ".x.x", "..x.", "...."];

    public static readonly string[] Hearts = ["........", ".xx.xx..", "xxxxxxx.", "xxxxxxx.", ".xxxxx..", "..xxx...", "...x....",
        "........"];

    /// <summary>Creates a material of knitted stitches, whose colours repeat a pattern.</summary>
    public static Material Knit(uint wool, uint other = 0xFFFFFF, string[]? chart = null, float stitch = 0.030f) =>
        new(Colour.Linear(wool))
        {
            Pattern = (uv, ground) =>
            {
                var (column, row, tone) = Stitch(uv, stitch);
                return (chart is not null && chart[Wrap(-1 - row, chart.Length)][Wrap(column, chart[0].Length)] == 'x'
                    ? Colour.Linear(other) : ground) * tone;
            },
        };

    /// <summary>Creates a knitted material with stripes across its length, which is y (or x, if lies is set).</summary>
    public static Material Striped(float width, bool lies, params uint[] colours)
    {
        var wools = colours.Select(Colour.Linear).ToArray();
        return new(wools[0])
        {
            Pattern = (uv, _) =>
            {
                var along = lies ? new Vector2(uv.Y, uv.X) : uv;
                return wools[Wrap((int)MathF.Floor(along.Y / width), wools.Length)] * Stitch(along, 0.030f).Tone;
            },
        };
    }

    /// <summary>Creates a knitted material with several patterns above each other, from the bottom up. The last one repeats.</summary>
    public static Material Rows(float stitch, params (uint Wool, uint Other, string[] Chart)[] bands)
    {
        var wools = bands.Select(b => (Ground: Colour.Linear(b.Wool), Other: Colour.Linear(b.Other), b.Chart)).ToArray();
        return new(wools[0].Ground)
        {
            Pattern = (uv, _) =>
            {
                var (column, row, tone) = Stitch(uv, stitch);
                var band = 0;
                while (band + 1 < wools.Length && row >= wools[band].Chart.Length) row -= wools[band++].Chart.Length;
                var (ground, other, chart) = wools[band];
                return (chart[Wrap(-1 - row, chart.Length)][Wrap(column, chart[0].Length)] == 'x' ? other : ground) * tone;
            },
        };
    }

    /// <summary>Adds a soft knitted band around a building, with round corners and a rolled edge.</summary>
    public static void Wrap(this Solid body, float z, float height, Material knit, float depth = 0.045f)
    {
        var (low, girth) = (body.Min, (body.Size.X + body.Size.Y) * 2);
        body.Mesh.Sheet((t, up) =>
        {
            var bulge = depth * (0.35f + 0.65f * MathF.Pow(MathF.Sin(MathF.PI * (0.04f + 0.92f * up)), 0.5f));
            var (place, outward) = Edge(t * girth);
            return low + new Vector3(place + outward * bulge, z + height * up);
        }, knit, 160, 10, new(girth, height));

        (Vector2, Vector2) Edge(float way)
        {
            var (u, v) = (body.Size.X, body.Size.Y);
            var (place, outward, rest, side) = way < u ? (new Vector2(way, 0), -Vector2.UnitY, way, u)
                : way < u + v ? (new(u, way - u), Vector2.UnitX, way - u, v)
                : way < u * 2 + v ? (new(u * 2 + v - way, v), Vector2.UnitY, way - u - v, u)
                : (new Vector2(0, girth - way), -Vector2.UnitX, way - u * 2 - v, v);
            // Near a corner the cloth turns by 45 degrees towards the next wall.
            var turn = MathF.Max(0, 1 - MathF.Min(rest, side - rest) / 0.05f) * (rest < side / 2 ? -1 : 1);
            var next = new Vector2(-outward.Y, outward.X);
            return (place, outward + next * turn);
        }
    }

    /// <summary>Adds the end of a scarf that hangs on a wall, with its fringe.</summary>
    public static void ScarfEnd(this Wall wall, float x, float top, float width, float length, Material knit, uint fringe,
        float depth = 0.05f)
    {
        wall.Mesh.Sheet((across, down) => wall.Place(x + width * across, top - length * down,
            depth * (0.5f + 0.5f * MathF.Pow(MathF.Sin(MathF.PI * (0.03f + 0.94f * across)), 0.4f)) + 0.012f * MathF.Sin(down * 7)), knit,
            14, 16, new(width, length));
        var count = (int)MathF.Round(width / 0.045f);
        for (var i = 0; i < count; i++)
        {
            var knot = wall.Place(x + width * (i + 0.5f) / count, top - length + 0.01f, depth);
            wall.Mesh.Tube(t => knot - new Vector3(0, 0, t * 0.10f) + wall.Along * (0.008f * (i % 3 - 1) * t), t => 0.014f + 0.006f * t,
                Paint.Plaster(fringe), 4, 6);
        }
    }

    /// <summary>Adds a ball of wool, with strands in many directions.</summary>
    public static void Ball(this Mesh mesh, Vector3 centre, float radius, uint wool, int strands = 7, int seed = 0)
    {
        var (yarn, deep) = (Paint.Plaster(wool), new Material(Colour.Linear(wool) * 0.80f));
        mesh.Ellipsoid(centre, new(radius * 0.95f), deep, 16);
        var thick = radius * 0.62f / strands;
        for (var bundle = 0; bundle < 7; bundle++)
        {
            var (height, angle) = (1 - 1.7f * (bundle + 0.5f) / 7, bundle * 2.4f + seed);
            var axis = Vector3.Normalize(new Vector3(MathF.Cos(angle), MathF.Sin(angle), height));
            var x = Vector3.Normalize(Vector3.Cross(axis, MathF.Abs(axis.Z) > 0.9f ? Vector3.UnitX : Vector3.UnitZ));
            var y = Vector3.Cross(axis, x);
            for (var i = 0; i < strands; i++)
            {
                var (sin, cos) = MathF.SinCos((i - (strands - 1) / 2f) * thick * 1.8f / radius);
                var reach = radius * (0.955f + 0.010f * bundle);
                mesh.Ring(centre + axis * (sin * reach), x * (cos * reach), y * (cos * reach), thick, yarn, 44, 6);
            }
        }
    }

    /// <summary>A left mitten that hangs from its cuff, 1 long; its back faces u.</summary>
    public static Mesh Mitten(uint wool, uint cuff = 0xFFFFFF) => Clay.Model(1, figure =>
    {
        figure.Add(Shape.Melt(0.10f, Shape.Ball(new(0, -0.62f, 0), new Vector3(0.28f, 0.38f, 0.17f)),
            Shape.Limb(new(0.16f, -0.46f, 0), new(0.38f, -0.70f, 0), 0.12f, 0.11f)), new(wool));
        figure.Add(Shape.Drum(new(0, -0.15f, 0), 0.22f, 0.20f, 0.14f, 0.05f), new(cuff));
    }, 0.06f);

    /// <summary>A sock that hangs from its rim, 1 long; its toes point along u.</summary>
    public static Mesh Sock(uint wool, uint stripes, uint heel) => Clay.Model(1, figure =>
    {
        var (leg, foot) = (Shape.Limb(new(0, -0.10f, 0), new(0, -0.72f, 0), 0.15f, 0.13f),
            Shape.Limb(new(0, -0.78f, 0.02f), new(0, -0.84f, 0.36f), 0.15f, 0.12f));
        figure.Add(Shape.Melt(0.08f, leg, foot), Fabric.Rings(wool, stripes, 0.26f));
        figure.Add(Shape.Drum(new(0, -0.05f, 0), 0.17f, 0.17f, 0.09f, 0.04f), new(heel));
        figure.Add(Shape.Ball(new(0, -0.84f, 0.42f), 0.125f), new(heel));
    }, 0.07f);

    private static (int Column, int Row, float Tone) Stitch(Vector2 uv, float size)
    {
        var x = uv.X / size;
        var column = MathF.Floor(x);
        var slant = MathF.Abs(x - column - 0.5f);
        var y = uv.Y / (size * 0.86f) - slant * 1.1f;
        var row = MathF.Floor(y);
        var tone = (slant > 0.40f ? 0.86f : 1.02f) * (y - row < 0.22f ? 0.84f : 1.02f);
        return ((int)column, (int)row, tone);
    }

    private static int Wrap(int i, int length) => (i % length + length) % length;
}
