using System.Numerics;

namespace Harborside.Studio;

/// <summary>Colours of the steep sides of turf: low banks above a beach, or high cliffs above the sea.</summary>
/// <param name="stream">A frozen stream that falls over the cliffs.</param>
public sealed class Cliffs(Earth earth, Surface soil, Coast coast, FrozenStream? stream)
{
    /// <summary>
    /// In tiles: width of snow cliffs seen from above. They aren't vertical, so they are also visible where they face sideways.
    /// </summary>
    public const float Lean = 0.32f;

    private static readonly Vector3 Rock = Colour.Linear(0x6E5F6C);

    /// <param name="height">Visible height of the cliff at the position, in tiles down the screen.</param>
    public Vector3 ColourAt(Vector2 p, float height)
    {
        if (stream?.FallAt(p, height) is { } ice) return ice;
        // Finds how far below the edge of the turf the position is.
        var (down, above) = (0f, height);
        for (var i = 0; i < 6; i++)
        {
            var middle = (down + above) / 2;
            if (coast.TurfAt(p - new Vector2(middle)) > 0) above = middle;
            else down = middle;
        }
        var (share, across) = (above / height, (p.X - p.Y) * 3.2f);
        return height < 0.12f ? Vector3.Lerp(earth.Edge, earth.Bank, share)
            : soil switch
            {
                Surface.Snow => Columns(across, share),
                Surface.Mud => Basalt(across, share) * SunAt(p),
                _ => Layers(p, across, share),
            };
    }

    /// <param name="turf">Distance from the edge of the turf; slightly below 0 on the side of a cliff.</param>
    public Vector3 SideAt(Vector2 p, float turf) => stream?.FallAt(p, Lean) ?? Columns((p.X + p.Y) * 3.2f, -turf / Lean);

    /// <summary>Colour of an earth bank: grass hangs over its edge, with layers of soil below.</summary>
    private Vector3 Layers(Vector2 p, float across, float share)
    {
        var fringe = 0.10f + 0.20f * Noise.Smooth(new(across * 3.1f, 0), 17);
        if (share < fringe && soil == Surface.Grass) return Colour.Linear(share < fringe * 0.6f ? 0x6FA42Eu : 0x4F7E26u);
        var layer = Noise.Smooth(new(across * 0.35f, share * 5 + 0.6f * Noise.Smooth(p * 1.7f, 18)), 19);
        return Vector3.Lerp(earth.Edge, earth.Bank, Noise.Step(0.15f, 1, share)) * (0.88f + 0.24f * layer) * SunAt(p);
    }

    /// <summary>
    /// Colour of basalt columns, each with a sunny and a dark side, below a thin layer of soil. Some broken ones stand in front of them.
    /// </summary>
    private Vector3 Basalt(float across, float share)
    {
        across = 1.1f * across + 1.6f * Noise.Smooth(new(0.7f * across, 0), 17);
        var front = 0.8f * across + 0.4f;
        var stump = 1.25f * Noise.Hash((int)MathF.Floor(front), 0, 20) - 0.35f;
        if (share > 1 - stump) return Column(front, share < 1.13f - stump, 1.12f);
        var soilDepth = 0.10f + 0.22f * Noise.Smooth(new(1.7f * across, 0), 18);
        return share < soilDepth ? earth.Edge * (1.1f - 0.8f * share) : Column(across, isTop: false, 1 - 0.25f * share);
    }

    private static Vector3 Column(float across, bool isTop, float light)
    {
        var (column, part) = ((int)MathF.Floor(across), across - MathF.Floor(across));
        var face = isTop ? 1.40f : part < 0.44f ? 1.12f : part < 0.94f ? 0.74f : 0.52f;
        return Rock * (face * light * (0.86f + 0.28f * Noise.Hash(column, 0, 19)));
    }

    /// <summary>Returns how sunny a cliff is: cliffs that face the left are.</summary>
    private Vector3 SunAt(Vector2 p)
    {
        var (toRight, toLeft) = (coast.TurfAt(p + new Vector2(0.3f, -0.3f)), coast.TurfAt(p + new Vector2(-0.3f, 0.3f)));
        return Vector3.Lerp(new(0.66f, 0.64f, 0.72f), new(1.16f, 1.12f, 1.04f), Noise.Step(-0.45f, 0.45f, toRight - toLeft));
    }

    /// <summary>Colour of rock and ice that is split into columns.</summary>
    private Vector3 Columns(float across, float share)
    {
        var column = (int)MathF.Floor(across + 0.6f * Noise.Smooth(new(across, share * 2), 17));
        var stone = Vector3.Lerp(earth.Edge, earth.Bank, Noise.Step(0.05f, 0.9f, share + 0.3f * (Noise.Hash(column, 0, 18) - 0.5f)));
        return stone * (0.86f + 0.28f * Noise.Hash(column, 0, 19)) * (share < 0.12f ? 1.2f : 1);
    }
}
