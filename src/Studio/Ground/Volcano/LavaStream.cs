/*
 * Turns each channel of a cone into lava twice: as stretches in a LavaFlow, which colours the
 * ground, and as a glowing mesh on the rock. Run is the entry point. It adds the crater lake, then
 * follows each gully downwards, pours the stream and its fingers into the flow, and covers the
 * same length with a surface. Molten gives both kinds of lava their colours, so a change to it
 * affects the painted ground too.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Builds the surface of the lava in a crater and in the streams below it. Higher rock hides its edges.</summary>
public static class LavaStream
{
    private const int Steps = 120;

    public static void Run(Cone cone, LavaFlow lava, Mesh molten)
    {
        AddLake(cone, molten);
        foreach (var (gully, width) in cone.Channels)
        {
            // Stops at the first place that is too low, so the number of places also tells
            // AddSurface where to end.
            var way = Enumerable.Range(0, Steps).Select(i => cone.At(gully, i / (float)Steps)).TakeWhile(place => place.Z > -0.12f).ToList();
            // With the default heat of 1.5, lava ends at 1.5 times the radius, hence the division.
            // A width of 0.3 at the top gives 0.3 * 0.55 / 1.5 = 0.11, and an edge at 0.165.
            for (var i = 1; i < way.Count; i++) lava.Pour(Level(way[i - 1]), Level(way[i]), width * Cone.WidthOf(i / (float)Steps) / 1.5f);
            // Measured over the last seven segments, so that one bend doesn't decide it. The
            // stream needs at least eight places, or the index throws.
            var heading = Vector2.Normalize(Level(way[^1]) - Level(way[^8]));
            lava.End(Level(way[^1]) + 0.6f * heading);
            // A hotter pool joins the fingers at their root. Its edge is 3 * 0.7 = 2.1 widths from
            // its middle line.
            lava.Pour(Level(way[^1]), Level(way[^1]) + 1.5f * width * heading, 0.7f * width, heat: 3);
            for (var finger = 0; finger < 3; finger++) Spread(lava, Level(way[^1]), heading, finger, gully, width);
            AddSurface(cone, molten, way.Count, width, gully);
        }
    }

    /// <summary>On level ground the stream splits into fingers.</summary>
    private static void Spread(LavaFlow lava, Vector2 place, Vector2 heading, int finger, int seed, float width)
    {
        const int steps = 30;
        var (length, turn) = ((3 + 3 * Noise.Hash(finger, seed, 48)) * width, 0.75f * (finger - 1));
        for (var step = 0; step < steps; step++)
        {
            var share = step / (float)steps;
            // The turn grows from 30% to its full size at a share of 0.35, so the fingers leave
            // the pool close together and then part. The sine makes them wind.
            var (sin, cos) = MathF.SinCos(turn * MathF.Min(1, 0.3f + 2 * share) + 0.5f * MathF.Sin(7 * share + 2 * finger + seed));
            var next = place + length / steps * new Vector2(heading.X * cos - heading.Y * sin, heading.X * sin + heading.Y * cos);
            lava.Pour(place, next, (0.95f - 0.65f * share) * width, 1.5f - 0.6f * share);
            place = next;
        }
    }

    /// <summary>
    /// Lays a strip of quads, eight across, from the rim down. Both triangles of a quad share the
    /// diagonal from a to c.
    /// </summary>
    private static void AddSurface(Cone cone, Mesh molten, int steps, float width, int gully)
    {
        const int parts = 8;
        var surface = new Material(Vector3.One) { Glow = 1, Pattern = (uv, _) => Streaked(uv, gully) };
        for (var i = 1; i < steps; i++)
            for (var part = 0; part < parts; part++)
            {
                var a = Corner(i - 1, part);
                var b = Corner(i - 1, part + 1);
                var c = Corner(i, part + 1);
                var d = Corner(i, part);
                molten.AddAboveGround([a, b, c], surface);
                molten.AddAboveGround([a, c, d], surface);
            }

        // The lava lies on the floor of its channel.
        Vertex Corner(int i, int part)
        {
            var (down, across) = (i / (float)Steps, 2f * part / parts - 1);
            // Converts a distance across the stream into a part of a turn, which is the unit that
            // Cone.At expects.
            var aside = across * width * Cone.WidthOf(down) / cone.WidthOfRib(gully, down);
            // Adding Ribs before the remainder keeps the turn from being negative: with 12 ribs,
            // gully 0 and -0.1 aside give 11.9. The texture position is what Streaked reads as
            // down and across.
            return new(cone.At((gully + aside + cone.Ribs) % cone.Ribs, down) + new Vector3(0, 0, 0.09f), Vector3.UnitZ, new(down, across));
        }
    }

    private static void AddLake(Cone cone, Mesh molten)
    {
        const int sides = 20;
        var surface = new Material(Vector3.One)
        {
            Glow = 1,
            Pattern = (p, _) => Molten(1.15f - 0.9f * Noise.Step(0.40f, 0.75f, Noise.Cloud(p * 2.2f, 74))),
        };
        // A fan of 20 triangles around the middle. The last corner is at a full turn, which closes
        // the circle.
        for (var side = 0; side < sides; side++)
            molten.Add(Corner(0, 0), Corner(cone.LakeReach, side), Corner(cone.LakeReach, side + 1), surface);

        Vertex Corner(float away, int side)
        {
            var (sin, cos) = MathF.SinCos(side * MathF.Tau / sides);
            var p = cone.Crater + away * new Vector3(cos, sin, 0);
            return new(p, Vector3.UnitZ, Level(p));
        }
    }

    /// <summary>Hottest in the middle, with long streaks of cooled lava.</summary>
    private static Vector3 Streaked(Vector2 uv, int seed)
    {
        var bank = MathF.Abs(uv.Y) + 0.30f * (Noise.Cloud(new(uv.X * 30, uv.Y * 2 + seed), 72) - 0.5f);
        var streak = Noise.Cloud(new(uv.X * 17, uv.Y * 2.6f + 5 * seed), 73);
        // Without a streak, and before noise shifts the bank, heat falls from 1.12 in the middle
        // to 0.17 at the edge.
        var heat = 1.12f - 0.95f * bank * bank - 0.75f * Noise.Step(0.50f, 0.78f, streak);
        // At its end it continues as part of the painted ground.
        return Molten(float.Lerp(heat, 1, Noise.Step(0.84f, 0.95f, uv.X) * Noise.Step(1, 0.75f, MathF.Abs(uv.Y))));
    }

    /// <param name="heat">0 where lava becomes solid, 1 where it is yellow.</param>
    public static Vector3 Molten(float heat)
    {
        // The ranges adjoin, so each blend starts where the one before is complete. At a heat of
        // 0.5 only the second and third colours mix.
        var colour = Vector3.Lerp(Colour.Linear(0x7A1E12), Colour.Linear(0xE8481A), Noise.Step(0, 0.35f, heat));
        colour = Vector3.Lerp(colour, Colour.Linear(0xFF9A2A), Noise.Step(0.35f, 0.75f, heat));
        return Vector3.Lerp(colour, Colour.Linear(0xFFE08A), Noise.Step(0.75f, 1.15f, heat));
    }

    private static Vector2 Level(Vector3 p) => new(p.X, p.Y);
}
