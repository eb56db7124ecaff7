/*
 * Scatters small plants and stones over the snow of an island and draws them as sprites. Find
 * walks candidate places, drops those that fail a density test or aren't on open snow, and picks a
 * kind and a variant for the rest from noise and hashes. The constructor hands the result to a
 * Scattered, which Draw uses. The mesh methods at the end model one kind each, varied by a seed.
 */
using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// Groups of plants and stones that show above the snow: tops of young firs, stones, bushes with berries and dry grass. All are low enough
/// for ground on which the player builds.
/// </summary>
public sealed class WinterGrowth
{
    private const float Apart = 0.42f;

    /// <summary>
    /// The order matters: Find indexes this list as 4 * kind + variant, with saplings as kind 0 and
    /// stones as kind 1.
    /// </summary>
    private static readonly Lazy<IReadOnlyList<GroundSprite>> Kinds = GroundSprite.Four(Sapling, Stone, Bush, Grass);

    private readonly Scattered _things;

    public WinterGrowth(IslandMap map, Coast coast, FrozenStream? stream) => _things = new(Find(map, coast, stream));

    public void Draw(SKCanvas canvas, Vector2 corner) => _things.Draw(canvas, corner);

    private static IEnumerable<(Vector3 Foot, GroundSprite Sprite)> Find(IslandMap map, Coast coast, FrozenStream? stream)
    {
        foreach (var (p, column, row) in Scattered.FindPlaces(map, Apart, disorder: 0.9f, 111))
        {
            var (group, chance) = (Noise.Cloud(p * 0.34f, 113), Noise.Hash(column, row, 114));
            var isThicket = map.Thickets.Any(thicket => Vector2.Distance(thicket.Middle, p) < thicket.Reach);
            // Outside thickets the limit runs from 0.002, a rare single plant, to 0.502 in the
            // middle of a group.
            if (chance > (isThicket ? 0.8f : 0.5f * Noise.Step(0.67f, 0.78f, group) + 0.002f) || !IsSnow(p)) continue;
            // Some groups consist mostly of one kind.
            var kind = isThicket ? chance < 0.08f ? 1 : 0
                : Noise.Hash(column, row, 115) < 0.5f ? (int)(8 * Noise.Smooth(p * 0.12f, 116)) % 2
                : (int)(4 * MathF.Pow(Noise.Hash(column, row, 117), 1.6f));
            // The minimum of 0.4 gives (int)1.6 = 1, so thickets never use variant 0.
            yield return (new(p, 0), Kinds.Value[4 * kind + (int)(4 * MathF.Max(isThicket ? 0.4f : 0, Noise.Hash(column, row, 118)))]);
        }

        // Without a stream the comparison with null is false, so the negation lets the place pass.
        bool IsSnow(Vector2 p) => coast.Turf.At(p) > 0.4f && !map.IsMountain((int)p.X, (int)p.Y) && !(stream?.At(p) > -0.3f);
    }

    private static Mesh Bush(int seed) => Scenery.Plant(m =>
    {
        for (var i = 0; i < 13; i++)
        {
            // Steps of 2.4 radians, nearly the golden angle, spread the stems evenly without
            // lining them up.
            var (sin, cos) = MathF.SinCos(i * 2.4f + seed);
            var reach = 0.05f + 0.11f * Noise.Hash(i, seed, 1);
            var tip = new Vector3(cos * reach, sin * reach, 0.15f + 0.12f * Noise.Hash(i, seed, 2) - 0.5f * reach);
            // Squaring t only sideways makes a stem rise first and then lean out: halfway along it
            // is at half its height but a quarter of its reach.
            m.Tube(t => tip * new Vector3(t * t, t * t, t), t => 0.013f * (1.2f - t), Paint.Plaster(0x8A5E44), 4, 5);
            if (i % 4 == 0) m.Ellipsoid(tip, new(0.040f, 0.040f, 0.026f), Snow.White, 8);
            else m.Ellipsoid(tip, new(0.018f), Paint.Lacquer(i % 4 == 1 ? 0xB83038u : 0xE04A38u), 7);
        }
    }).AboveGround();

    private static Mesh Stone(int seed) => Scenery.Plant(m =>
    {
        // Only the first stone grows with the seed.
        foreach (var (u, v, size) in new[] { (0f, 0f, 0.13f + 0.03f * seed), (0.19f, 0.05f, 0.08f), (-0.06f, 0.20f, 0.06f) })
            m.Rock(new(u, v, -0.02f), size, seed + (int)(u * 99), 0x93A5C2);
    }).AboveGround().InSnow();

    private static Mesh Grass(int seed) => Scenery.Plant(m =>
    {
        for (var i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f + seed);
            var foot = new Vector3(cos, sin, 0) * 0.06f * Noise.Hash(i, seed, 1);
            var tip = foot + new Vector3(cos * 0.07f, sin * 0.07f, 0.13f + 0.10f * Noise.Hash(i, seed, 2));
            // The squared term bends the blade, so it ends 0.03 below tip.
            m.Tube(t => Vector3.Lerp(foot, tip, t) - new Vector3(0, 0, 0.03f * t * t), t => 0.012f * (1.1f - t),
                Paint.Plaster(i % 3 == 0 ? 0xE0C080u : 0xC09A60u), 4, 4);
        }
    }).AboveGround();

    private static Mesh Sapling(int seed) => Scenery.Plant(m =>
    {
        m.Merge(Northland.SnowyFir(0.38f + 0.07f * seed, seed, hasTracks: false), new(-0.5f, -0.5f, -0.04f));
    }).AboveGround();
}
