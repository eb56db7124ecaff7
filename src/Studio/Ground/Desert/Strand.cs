/*
 * Scatters small beach things over an island. Lay goes through the candidate places, keeps those
 * on suitable beach, and picks a picture for each by hashing its column and row. The pictures come
 * from the meshes of Towel and Castle and are only rendered when the first place is kept.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Towels and sandcastles on beaches. They are so flat that buildings can stand there.</summary>
public static class Strand
{
    private const float Apart = 0.62f;

    /// <summary>
    /// Lay picks an index from 0 to 7, so there must be eight. Indices 0 to 4 and 6 are towels, 5
    /// and 7 castles with seeds 1 and 3.
    /// </summary>
    private static readonly Lazy<IReadOnlyList<GroundSprite>> Things = GroundSprite.Four(Towel, i => i % 2 == 0 ? Towel(i + 4) : Castle(i));

    /// <param name="land">Distance of a position from the waterline.</param>
    public static IEnumerable<(Vector3 Foot, GroundSprite Sprite)> Lay(IslandMap map, DistanceField land)
    {
        foreach (var (p, column, row) in Scattered.FindPlaces(map, Apart, disorder: 0.7f, 121))
        {
            // The slowly changing noise limits things to patches a few tiles wide, and the hash
            // thins them out within a patch.
            var isCrowded = Noise.Smooth(p * 0.16f, 727) > 0.56f && Noise.Hash(column, row, 124) < 0.5f;
            if (isCrowded && land.At(p) is > 0.75f and < 2.1f && map[(int)p.X, (int)p.Y] == Surface.Beach && !map.IsWild((int)p.X, (int)p.Y))
                yield return (new(p, 0), Things.Value[(int)(8 * Noise.Hash(column, row, 125))]);
        }
    }

    private static Mesh Towel(int seed) => Scenery.Plant(m =>
    {
        var colours = new[] { 0xF0563Au, 0x2FA8C8u, 0xFFB52Eu, 0x8E5AC8u, 0xF0709Au, 0x3CB878u };
        var (sin, cos) = MathF.SinCos(0.5f * seed + 0.3f);
        var (along, across) = (new Vector3(cos, sin, 0) * 0.50f, new Vector3(-sin, cos, 0) * 0.27f);
        var colour = Paint.Plaster(colours[seed % colours.Length]);
        // Stripes 0, 2 and 4 are coloured, so both ends of the towel are.
        for (var stripe = 0; stripe < 5; stripe++)
            m.Box(0.2f * stripe * along - (along + across) / 2, 0.2f * along, across, new(0, 0, 0.014f),
                stripe % 2 == 0 ? colour : Paint.White);
        // A rolled-up towel as a pillow, and sometimes a ball.
        m.Tube(t => 0.42f * along + (t - 0.5f) * 0.8f * across + new Vector3(0, 0, 0.03f), 0.026f, Paint.White, 4, 8);
        // Beyond the long edge, which is at 0.5 across; its height equals its radius, so it rests
        // on the ground.
        var ball = 0.9f * across - 0.3f * along + new Vector3(0, 0, 0.045f);
        if (seed % 3 == 0) m.Ellipsoid(ball, new(0.045f), Paint.Plaster(colours[(seed + 2) % colours.Length]), 10);
    });

    private static Mesh Castle(int seed) => Scenery.Plant(m =>
    {
        var sand = Paint.Plaster(0xE8BC78);
        m.Lathe(new(0, 0, -0.01f), [new(0.19f, 0), new(0.16f, 0.05f), new(0, 0.055f)], sand, 16);
        for (var tower = 0; tower < 4; tower++)
        {
            // Three towers stand at quarter turns, which leaves one side open; the fourth is in
            // the middle.
            var (sin, cos) = MathF.SinCos(tower * MathF.Tau / 4 + seed);
            var foot = tower == 3 ? new Vector3(0, 0, 0.03f) : new(0.10f * cos, 0.10f * sin, 0.02f);
            var height = tower == 3 ? 0.13f : 0.08f;
            m.Lathe(foot, [new(0.042f, 0), new(0.034f, height), new(0, height + 0.008f)], sand, 10);
        }
        // Starts inside the middle tower, whose tip is at 0.03 + 0.13 + 0.008 = 0.168.
        m.Beam(new(0, 0, 0.15f), new(0, 0, 0.25f), 0.008f, Paint.Trunk);
        m.Box(new(0, 0, 0.20f), Iso.ScreenRight * 0.06f, new(0, 0, 0.045f), new(0.004f, 0.004f, 0), Paint.Plaster(0xF0563A));
    });
}
