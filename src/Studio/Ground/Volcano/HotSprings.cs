using System.Numerics;

namespace Harborside.Studio;

/// <summary>Hot pools of a volcanic island, with coloured rings of minerals at their edge.</summary>
public sealed class HotSprings(IslandMap map)
{
    // In tiles: maximum distance of the edge of a pool from the middle of its tile.
    private const float Reach = 1.7f;

    private static readonly (float Depth, Vector3 Colour)[] Rings =
    [
        (0, Hex(0xFFF3CF)), (0.04f, Hex(0xF2D27A)), (0.08f, Hex(0xE8A040)),
        (0.13f, Hex(0x7CCBA4)), (0.20f, Hex(0x2FB4BE)), (0.46f, Hex(0x147CA4)),
    ];

    /// <summary>Middles of the springs. The pools of neighbouring springs merge.</summary>
    public IReadOnlyList<Vector2> Places { get; } = [.. map.Springs.Select(MiddleOf)];

    /// <summary>Positions from which steam rises: one for each pool.</summary>
    public IEnumerable<Vector2> Vents =>
        map.Springs.Where(tile => !map.Springs.Contains((tile.U - 1, tile.V)) && !map.Springs.Contains((tile.U, tile.V - 1))).Select(MiddleOf);

    public Vector3 Over(Vector2 p, Vector3 ground)
    {
        if (!Places.Any(place => Vector2.DistanceSquared(p, place) < Reach * Reach)) return ground;
        var depth = Depth(p);
        if (depth < -0.20f) return ground;
        // The rim is slightly higher than the ground, and casts a shadow into the pool.
        ground = Vector3.Lerp(ground, Rings[0].Colour, 0.85f * Noise.Step(-0.20f, -0.03f, depth));
        if (depth < 0) return Depth(p - new Vector2(0.05f)) > 0 ? ground * 0.62f : ground;
        var colour = Rings[0].Colour;
        for (var i = 1; i < Rings.Length; i++)
            colour = Vector3.Lerp(colour, Rings[i].Colour, Noise.Step(Rings[i - 1].Depth, Rings[i].Depth, depth));
        if (Depth(p + new Vector2(-0.05f, 0.05f)) < 0.02f) colour *= 0.72f;
        return colour * (1 + 0.25f * Noise.Step(0.66f, 0.74f, Noise.Smooth(new Vector2((p.X - p.Y) * 3, (p.X + p.Y) * 9), 96)));
    }

    private static Vector2 MiddleOf((int U, int V) tile) => new(tile.U + 0.5f, tile.V + 0.5f);

    private float Depth(Vector2 p)
    {
        const float size = 0.46f, together = 2.5f;
        var near = 0f;
        foreach (var place in Places) near += MathF.Exp(-together * Vector2.DistanceSquared(p, place));
        return size - MathF.Sqrt(MathF.Max(0, -MathF.Log(near) / together)) + 0.6f * (Noise.Cloud(p * 0.9f, 95) - 0.5f);
    }

    private static Vector3 Hex(uint hex) => Colour.Linear(hex);
}
