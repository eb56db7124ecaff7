/*
 * Models the wild plants and stones as four sets of sprites, chosen by soil. A set is a flat list,
 * so callers find a sprite at 4 * kind + variation, with the variation from 0 to 3. On picks a
 * set, which its Lazy builds at first use and then keeps. The private methods shape one mesh from
 * a seed, and take their scatter from Noise.Hash, so that it repeats in each run.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Wild plants and stones for each soil: four variations of each kind, ordered by kind.</summary>
public static class WildPlants
{
    /// <summary>The kinds in their order. The last three are low enough for ground on which the player builds.</summary>
    public const int Trees = 0, Stones = 1, Reeds = 2, Rubble = 3, Grass = 4, Flowers = 5;

    /// <summary>
    /// The functions follow the order of the kind constants. Variations 0 and 1 are leafy trees, 2
    /// and 3 pines; WildGrowth relies on this split to place only pines higher up.
    /// </summary>
    private static readonly Lazy<IReadOnlyList<GroundSprite>> Woods = GroundSprite.Four(
        i => Scenery.Plant(m =>
        {
            if (i < 2) m.Tree(0, 0, 0.68f + 0.14f * i, i == 0 ? 0x5CA832u : 0x43993Fu, i);
            else m.Pine(0, 0, 0.70f + 0.22f * i, i == 2 ? 0x4A9E54u : 0x3C9058u, i);
        }),
        i => Stone(i, 0xC8BCAA), i => Reed(i, 0x8FBE4E, 0x66A446), i => Pebbles(i, 0xB4ACA4, 0xC4B49C), i => Tuft(i, 0x6EAE34, 0x8CC83E),
        i => Blossoms(i, 0x6EAE34, new[] { 0xFFFFFFu, 0xFFD23Cu, 0xFF8AC0u, 0xB48CFFu }[i]));

    /// <summary>
    /// Stones fill the slot of the reeds and tufts that of the flowers, because a missing kind
    /// would shift the indices.
    /// </summary>
    private static readonly Lazy<IReadOnlyList<GroundSprite>> Firs = GroundSprite.Four(
        i => Northland.SnowyFir(0.72f + 0.12f * i, i, hasTracks: false).Moved(new(-0.5f, -0.5f, 0)), i => Stone(i, 0x9DB0CC).InSnow(),
        i => Stone(i, 0xBFE0F4), i => Pebbles(i, 0x8C9CB8, 0x9AA2AE).InSnow(), i => Tuft(i, 0xB8C4A8, 0xD8DCC8),
        i => Tuft(i, 0xB8C4A8, 0xD8DCC8));

    /// <summary>
    /// Stones take the slot of the trees too. Adding 4 keeps the size of the larger rock, which
    /// depends on seed % 4, but changes its seed.
    /// </summary>
    private static readonly Lazy<IReadOnlyList<GroundSprite>> Cinders = GroundSprite.Four(
        i => Stone(i, 0x6E6470), i => Stone(i + 4, 0x7A7078), i => Stone(i, 0x5A5460), i => Pebbles(i, 0x5E5866, 0x74666A),
        i => Tuft(i, 0xC88A34, 0xE8B048), i => Blossoms(i, 0x9A8A3A, new[] { 0xFFC23Cu, 0xFF8A3Cu, 0xF05A3Cu, 0xFFE08Au }[i]));

    /// <summary>
    /// WildGrowth also uses this set on beaches and islets of grass islands, so the parasols can
    /// appear there.
    /// </summary>
    private static readonly Lazy<IReadOnlyList<GroundSprite>> Palms = GroundSprite.Four(
        i => Scenery.Plant(m => m.Palm(0, 0, 0.66f + 0.10f * i, i)),
        i => i % 2 == 0 ? Stone(i, 0xF0DCB4) : Scenery.Parasol(i == 1 ? 0xF0563Au : 0x2FA8C8u).Centred().Scaled(0.8f, Vector3.Zero),
        i => Reed(i, 0xC8D070, 0x9CB850), i => Pebbles(i, 0xE0C49A, 0xD0B088), i => Tuft(i, 0x9CB850, 0xC8D070),
        i => Blossoms(i, 0x6FAE48, new[] { 0xFF8AD0u, 0xFFFFFFu, 0xFFB04Cu, 0xFF6A9Eu }[i]));

    public static IReadOnlyList<GroundSprite> On(Surface soil) =>
        (soil switch { Surface.Mud => Cinders, Surface.Snow => Firs, Surface.Sand => Palms, _ => Woods }).Value;

    private static Mesh Stone(int seed, uint colour) => Scenery.Plant(m =>
    {
        // The sizes repeat after four and three seeds, so they don't grow together: seed 2 gives
        // 0.20 and 0.10, seed 3 gives 0.25 and 0.06.
        m.Rock(new(0, 0, 0), 0.10f + 0.05f * (seed % 4), seed, colour);
        m.Rock(new(0.17f, 0.06f, 0), 0.06f + 0.02f * (seed % 3), seed + 9, colour);
    }).AboveGround();

    private static Mesh Pebbles(int seed, uint colour, uint other) => Scenery.Plant(m =>
    {
        for (var i = 0; i < 4 + seed; i++)
        {
            var away = 0.05f + 0.16f * Noise.Hash(i, seed, 1);
            // Steps of 2.4 radians, about the golden angle, keep neighbours from lining up. The
            // seed turns the whole group.
            var (sin, cos) = MathF.SinCos(i * 2.4f + seed);
            // Squaring makes small pebbles more common: a hash of 0.5 gives about 0.054, well
            // below the middle of the range from 0.035 to 0.11.
            var size = 0.035f + 0.075f * MathF.Pow(Noise.Hash(i, seed, 2), 2);
            m.Rock(new(cos * away, sin * away, 0), size, i + 7 * seed, i % 3 == 0 ? other : colour);
        }
    }).AboveGround();

    private static Mesh Tuft(int seed, uint leaves, uint tips) => Scenery.Plant(m =>
    {
        for (var i = 0; i < 11; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f + seed);
            var foot = new Vector3(cos, sin, 0) * 0.05f * Noise.Hash(i, seed, 1);
            var tip = foot + new Vector3(cos * 0.08f, sin * 0.08f, 0.10f + 0.09f * Noise.Hash(i, seed, 2));
            // The blade droops by 0.03 at its tip. Starting the taper at 1.1 leaves a little
            // thickness there instead of zero.
            m.Tube(t => Vector3.Lerp(foot, tip, t) - new Vector3(0, 0, 0.03f * t * t), t => 0.014f * (1.1f - t),
                Paint.Plaster(i % 3 == 0 ? tips : leaves), 4, 4);
        }
    });

    private static Mesh Blossoms(int seed, uint leaves, uint petals) => Scenery.Plant(m =>
    {
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f + seed);
            // The square root spreads the flowers evenly over the disc; without it they would
            // crowd in the middle.
            var (reach, height) = (0.15f * MathF.Sqrt(i / 9f), 0.05f + 0.07f * Noise.Hash(i, seed, 2));
            var tip = new Vector3(cos * reach, sin * reach, height);
            m.Beam(tip with { Z = 0 }, tip, 0.014f, Paint.Plaster(leaves));
            m.Ellipsoid(tip with { Z = 0.02f }, new(0.045f, 0.045f, 0.022f), Paint.Plaster(leaves), 6);
            m.Ellipsoid(tip, new(0.034f, 0.034f, 0.020f), new Material(Colour.Linear(petals)) { Glow = 0.25f }, 7);
            m.Ellipsoid(tip + new Vector3(0.006f, 0.006f, 0.016f), new(0.012f), Paint.Plaster(0xFFC02E), 5);
        }
    });

    private static Mesh Reed(int seed, uint leaves, uint shade) => Scenery.Plant(m =>
    {
        for (var i = 0; i < 12; i++)
        {
            float Chance(int k) => Noise.Hash(i, seed, k) - 0.5f;
            var foot = new Vector3(0.24f * Chance(1), 0.24f * Chance(2), 0);
            var tip = foot + new Vector3(0.08f * Chance(3), 0.08f * Chance(4), 0.26f + 0.14f * Chance(5));
            m.Tube(t => Vector3.Lerp(foot, tip, t) + Iso.ScreenRight * 0.05f * t * t, t => 0.016f * (1.1f - t),
                Paint.Plaster(i % 2 == 0 ? leaves : shade), 5, 5);
            // The head sits where the bent stalk ends, so its offset of 0.05 must match the bend
            // above at t = 1.
            if (i % 4 == 0) m.Ellipsoid(tip + Iso.ScreenRight * 0.05f, new(0.022f, 0.022f, 0.055f), Paint.Plaster(0x8A5A34), 8);
        }
    });
}
