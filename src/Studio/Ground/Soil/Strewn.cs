using System.Numerics;

namespace Harborside.Studio;

/// <summary>Small flat things on level ground: tufts and daisies, shells, pebbles, puddles.</summary>
public static class Strewn
{
    private static readonly Vector3[] Petals = [Hex(0xF4F6E0), Hex(0xFFE05A), Hex(0xFFE05A), Hex(0xFFA8C8)];
    private static readonly Vector3[] Shells = [Hex(0xFFFFFF), Hex(0xFFC8B0), Hex(0xE8A890), Hex(0xD8C8B8)];

    private static readonly Vector3[] Weeds = [Hex(0x93A04E), Hex(0xB08E54), Hex(0x7E9450), Hex(0xC09C62)];

    public static Vector3 Over(Surface surface, Vector2 p, Vector3 ground) => surface switch
    {
        Surface.Grass => Meadow(p, ground),
        Surface.Beach => Footprints(p, Stones(p, ground, 0.75f, 0.30f, Shells, 0.016f, 51)),
        Surface.Sand => Footprints(p, Stones(p, ground, 1.3f, 0.35f, [ground * 0.80f, Hex(0xFFF2D2)], 0.022f, 52)),
        Surface.Rock => Tufts(p, Stones(p, ground, 0.9f, 0.45f, [ground * 1.22f, ground * 0.82f], 0.030f, 53), Hex(0x5E8E3A), 1.7f, 0.30f,
            54),
        Surface.Mud => Stones(p, ground, 0.8f, 0.45f, [ground * 0.70f, ground * 1.30f, Hex(0x8A8088)], 0.026f, 55),
        _ => ground,
    };

    /// <summary>Returns the distance of a position from the nearest of several winding lines, or null if it is far away.</summary>
    /// <param name="across">Direction across the lines, whose length determines how close they are to each other.</param>
    public static float? BesideWay(Vector2 p, Vector2 across, float bend, int seed)
    {
        const float e = 0.1f, near = 0.05f;
        var way = At(p);
        if (MathF.Abs(way) > near) return null;
        var slope = new Vector2(At(p + new Vector2(e, 0)) - way, At(p + new Vector2(0, e)) - way) / e;
        return way / MathF.Max(0.03f, slope.Length());

        float At(Vector2 q) => (Vector2.Dot(q, across) + bend * Noise.Smooth(q * 0.09f, seed)) % 1 - 0.5f;
    }

    /// <summary>Adds a track of footprints.</summary>
    private static Vector3 Footprints(Vector2 p, Vector3 ground)
    {
        const float stride = 0.17f;
        if (Noise.Smooth(p * 0.12f, 58) < 0.45f) return ground;
        if (BesideWay(p, new(0.09f, 0.045f), 0.5f, 57) is not (> -0.12f and < 0.12f and var beside)) return ground;
        var along = (p.Y - 0.5f * p.X) / stride;
        var step = MathF.Floor(along);
        var (x, y) = ((beside - (step % 2 == 0 ? 0.05f : -0.05f)) / 0.034f, (along - step - 0.5f) / 0.34f);
        var depth = x * x + y * y;
        return depth < 1 ? ground * new Vector3(0.80f, 0.76f, 0.78f) : depth < 1.7f && x < 0 ? ground * 1.06f : ground;
    }

    /// <summary>Adds the high-water mark: seaweed, with shells on and above it.</summary>
    /// <param name="above">Distance of the position above the middle of that line.</param>
    public static Vector3 Wrack(Vector2 p, Vector3 sand, float above)
    {
        if (above is < -0.14f or > 1.6f) return sand;
        var (place, kind) = Nearest(p, 0.12f, 68);
        if (MathF.Abs(above) < 0.075f && kind < 0.8f * Noise.Step(0.44f, 0.60f, Noise.Cloud(p * 0.7f, 69)))
        {
            var (sin, cos) = MathF.SinCos(kind * 90);
            var flat = place with { Y = place.Y * 1.7f };
            var (along, across) = (flat.X * cos + flat.Y * sin, flat.Y * cos - flat.X * sin);
            across += 7 * along * along * (kind > 0.4f ? 1 : -1);
            var thick = 0.0085f * (1 - MathF.Abs(along) / 0.05f);
            if (MathF.Abs(along) < 0.042f && MathF.Abs(across) < thick) return Weeds[(int)(kind * 97) % Weeds.Length];
            if (MathF.Abs(along) < 0.040f && MathF.Abs(across + 0.008f) < 0.0075f) sand *= 0.86f;
        }
        return above < 0.25f ? Stones(p, sand, 0.26f, 0.20f, Shells, 0.022f, 51) : Stones(p, sand, 0.72f, 0.30f, Shells, 0.019f, 59);
    }

    /// <summary>Adds letters with seals from the stranded mail ship.</summary>
    public static Vector3 Letters(Vector2 p, Vector3 ground)
    {
        var (place, kind) = Nearest(p, 0.62f, 66);
        if (kind > 0.55f || Noise.Cloud(p * 0.5f, 67) < 0.42f) return ground;
        var (sin, cos) = MathF.SinCos(kind * 60);
        var flat = place with { Y = place.Y * 1.7f };
        var (x, y) = (MathF.Abs(flat.X * cos + flat.Y * sin), flat.Y * cos - flat.X * sin);
        if (x > 0.052f || MathF.Abs(y) > 0.034f) return x < 0.062f && MathF.Abs(y + 0.006f) < 0.042f ? ground * 0.82f : ground;
        if (new Vector2(x, y).Length() < 0.011f) return Hex(0xD83A34);
        return Hex(0xFFFBF0) * (MathF.Abs(y - (x * 0.75f - 0.008f)) < 0.0045f ? 0.72f : y > x * 0.75f - 0.008f ? 1 : 0.92f);
    }

    private static Vector3 Meadow(Vector2 p, Vector3 ground)
    {
        // Tufts are everywhere, daisies in groups.
        ground = Tufts(p, ground, ground * new Vector3(0.52f, 0.66f, 0.42f), 0.55f, 0.55f, 61);
        if (Noise.Cloud(p * 0.8f, 62) < 0.70f) return ground;
        var (place, kind) = Nearest(p, 0.19f, 63);
        var away = new Vector2(place.X, place.Y * 1.5f).Length();
        if (away < 0.0045f) return Hex(0xFFC02E);
        return away < 0.0125f ? Petals[(int)(kind * Petals.Length)] : away < 0.019f && place.Y < 0 ? ground * 0.78f : ground;
    }

    private static Vector3 Tufts(Vector2 p, Vector3 ground, Vector3 colour, float apart, float share, int seed)
    {
        var (place, kind) = Nearest(p, apart, seed);
        if (kind > share || place.Y < 0) return ground;
        var height = 0.030f + 0.05f * kind;
        for (var blade = -1; blade <= 1; blade++)
        {
            var tall = height * (blade == 0 ? 1 : 0.72f);
            if (place.Y < tall && MathF.Abs(place.X - blade * (0.008f + 0.45f * place.Y)) < 0.0075f * (1 - place.Y / tall) + 0.001f)
                return Vector3.Lerp(colour, ground * 1.12f, 0.75f * place.Y / tall);
        }
        return ground;
    }

    private static Vector3 Stones(Vector2 p, Vector3 ground, float apart, float share, Vector3[] colours, float size, int seed)
    {
        var (place, kind) = Nearest(p, apart, seed);
        if (kind > share) return ground;
        size *= 0.5f + 1.4f * kind / share;
        var (x, y) = (place.X / size, place.Y / size * 1.5f);
        if (x * x + y * y < 1) return colours[(int)(kind / share * 97 % colours.Length)] * (0.96f + 0.26f * (y - x * 0.6f));
        var (shadowX, shadowY) = (x - 0.5f, y + 0.35f);
        return shadowX * shadowX + shadowY * shadowY < 1 ? ground * new Vector3(0.70f, 0.72f, 0.78f) : ground;
    }

    /// <summary>
    /// Finds the nearest of randomly scattered points with a given distance. Returns the position relative to it, in tile widths to the
    /// right and up on the screen, and a random number that belongs to the point.
    /// </summary>
    private static (Vector2 Place, float Kind) Nearest(Vector2 p, float apart, int seed)
    {
        var cell = Noise.Cell(p / apart, seed);
        var away = cell.Away * apart;
        return (new((away.X - away.Y) / 2, -(away.X + away.Y) / 4), Noise.Hash(cell.X, cell.Y, seed + 2));
    }

    private static Vector3 Hex(uint hex) => Colour.Linear(hex);
}
