using System.Numerics;

namespace Harborside.Studio;

/// <summary>Pools in which the ground of a warm island boils, with rings in the colours of what settles at their edge.</summary>
public static class HotSprings
{
    private const float Apart = 3.4f, Share = 0.22f;

    private static readonly (float Depth, Vector3 Colour)[] Rings =
    [
        (0, Hex(0xE9C48C)), (0.035f, Hex(0xC8743A)), (0.07f, Hex(0xE8B24C)),
        (0.12f, Hex(0x6CBFA0)), (0.20f, Hex(0x2FA8B4)), (0.42f, Hex(0x14789C)),
    ];

    /// <summary>Those on a part of the ground.</summary>
    /// <param name="isOpen">Whether there is room for a pool around a place.</param>
    public static IEnumerable<Vector2> Within(int width, int height, Func<Vector2, bool> isOpen) =>
        from y in Enumerable.Range(0, (int)(height / Apart))
        from x in Enumerable.Range(0, (int)(width / Apart))
        where Noise.Hash(x, y, 93) < Share
        let place = new Vector2(x + Noise.Hash(x, y, 91), y + Noise.Hash(x, y, 92)) * Apart
        where isOpen(place)
        select place;

    public static Vector3 Over(Vector2 p, Vector3 ground, Func<Vector2, bool> isOpen)
    {
        var cell = Noise.Cell(p / Apart, 91);
        if (Noise.Hash(cell.X, cell.Y, 93) >= Share || !isOpen(p - cell.Away * Apart)) return ground;
        var size = 0.30f + 0.38f * Noise.Hash(cell.X, cell.Y, 94);
        float Depth(Vector2 q) => size - (q - p + cell.Away * Apart).Length() + 0.9f * (Noise.Cloud(q * 0.9f, 95) - 0.5f);
        var depth = Depth(p);
        if (depth < -0.14f) return ground;
        // The rim stands a little above the ground, and throws its shadow into the pool.
        ground = Vector3.Lerp(ground, Rings[0].Colour, 0.75f * Noise.Step(-0.14f, -0.02f, depth));
        if (depth < 0) return Depth(p - new Vector2(0.05f)) > 0 ? ground * 0.62f : ground;
        var colour = Rings[0].Colour;
        for (var i = 1; i < Rings.Length; i++)
            colour = Vector3.Lerp(colour, Rings[i].Colour, Noise.Step(Rings[i - 1].Depth, Rings[i].Depth, depth));
        if (Depth(p + new Vector2(-0.05f, 0.05f)) < 0.02f) colour *= 0.72f;
        return colour * (1 + 0.25f * Noise.Step(0.66f, 0.74f, Noise.Smooth(new Vector2((p.X - p.Y) * 3, (p.X + p.Y) * 9), 96)));
    }

    private static Vector3 Hex(uint hex) => Colour.Linear(hex);
}
