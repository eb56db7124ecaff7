using System.Numerics;

namespace Harborside.Studio;

/// <summary>Lava streams from a crater down to level ground, where the lava fills cracks.</summary>
public sealed class LavaFlow(int tilesU, int tilesV)
{
    // Heat at which the glow beside the lava ends. Heat is 0 at the edge of the lava and falls with the distance.
    private const float Dark = -4.5f;

    private static readonly Vector3 Ember = Colour.Linear(0xE8421A), Crust = Colour.Linear(0x3A2A30);

    private readonly List<Vector2> _ends = [];

    // Parts of the streams near each tile, for fast look-ups.
    private readonly List<Stretch>?[] _near = new List<Stretch>?[tilesU * tilesV];

    /// <summary>Positions where streams reach level ground.</summary>
    public IReadOnlyList<Vector2> Ends => _ends;

    public void Pour(Vector2 from, Vector2 to, float radius, float heat = 1.5f)
    {
        var stretch = new Stretch(from, to, radius, heat);
        var reach = radius * (heat - Dark) + Vector2.Distance(from, to);
        for (var v = Math.Max(0, (int)(to.Y - reach)); v <= Math.Min(tilesV - 1, (int)(to.Y + reach)); v++)
            for (var u = Math.Max(0, (int)(to.X - reach)); u <= Math.Min(tilesU - 1, (int)(to.X + reach)); u++)
                (_near[v * tilesU + u] ??= []).Add(stretch);
    }

    public void End(Vector2 place) => _ends.Add(place);

    /// <summary>Returns the heat at a position: above 0 in lava, 1 where it is yellow.</summary>
    public float HeatAt(Vector2 p)
    {
        var heat = Dark;
        if (p.X < 0 || p.Y < 0 || p.X >= tilesU || p.Y >= tilesV || _near[(int)p.Y * tilesU + (int)p.X] is not { } near) return heat;
        foreach (var stretch in near) heat = MathF.Max(heat, stretch.HeatAt(p));
        return heat;
    }

    /// <summary>Returns how much lava fills the cracks of level rock around the ends of the streams, from 0 to 1.</summary>
    public float SeepageAt(Vector2 p) => Noise.Step(5.5f, 1.2f, FromEnd(p));

    /// <summary>Returns the colour of the ground with the lava and its glow.</summary>
    public Vector3 Over(Vector3 ground, Vector2 p)
    {
        var heat = HeatAt(p);
        if (heat <= Dark) return ground;
        // Dark crust along the streams.
        var crust = heat + 1.6f * (Noise.Cloud(p * 2.2f, 39) - 0.5f);
        ground = Vector3.Lerp(ground, Crust * (0.7f + 0.8f * Noise.Cloud(p * 5, 40)), 0.92f * Noise.Step(-2.0f, -1.7f, crust));
        var glow = Noise.Step(-2.5f, 0.2f, heat);
        ground = Vector3.Lerp(ground, Ember, 0.12f * glow + 0.45f * MathF.Pow(glow, 6));
        // More saturated, because rendered lava, such as that of the stream above, is too.
        var molten = Colour.Saturate(LavaStream.Molten(MathF.Min(0.85f * heat, 1) + 0.2f * (Noise.Cloud(p * 3, 38) - 0.5f)), 1.18f);
        return Vector3.Lerp(ground, molten, Noise.Step(0, 0.2f, heat));
    }

    /// <summary>Returns the distance to the nearest end of a stream.</summary>
    public float FromEnd(Vector2 p) => _ends.Min(end => Vector2.Distance(p, end));

    private sealed record Stretch(Vector2 From, Vector2 To, float Radius, float Heat)
    {
        public float HeatAt(Vector2 p)
        {
            var way = To - From;
            var share = Math.Clamp(Vector2.Dot(p - From, way) / MathF.Max(1e-6f, way.LengthSquared()), 0, 1);
            return Heat - Vector2.Distance(p, From + share * way) / Radius;
        }
    }
}
