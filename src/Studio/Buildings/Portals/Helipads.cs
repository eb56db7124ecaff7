/*
 * Builds the meshes of two helipads on 2×2 plots, each laid out around the shared point Middle.
 * Works passes the builders Tarry and Mitten to GridObject.Building. Tarry raises a round platform
 * and paints it with Target; Mitten lays the patterned Mat on a cleared floor and heaps snow
 * around it with Bank. Flat layers are stacked with small steps in height, so their order in z
 * decides what is seen.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Helipads for the helicopter "Bobble" on both of its islands. It lands in the middle of the circle.</summary>
public sealed class Helipads : ICatalogue
{
    /// <summary>
    /// The height must stay 0, because the profiles and offsets added to this point carry their own
    /// heights.
    /// </summary>
    private static readonly Vector3 Middle = new(1.10f, 1.12f, 0);

    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Building("heliTarry", 2, Tarry),
        .. GridObject.Building("heliMitten", 2, Mitten),
    ];

    /// <summary>A helipad on 2×2 tiles.</summary>
    private static Mesh Tarry()
    {
        var plot = new Plot(2, 2, Paint.Lawn, Paint.Hedge);
        var mesh = plot.Mesh;
        const float top = 0.24f, radius = 0.78f;
        mesh.Lathe(Middle, [new(radius, 0.02f), new(radius, top - 0.05f)], Paint.Stone(0xC9BFB2), 48);
        mesh.Lathe(Middle, [new(radius + 0.04f, top - 0.06f), new(radius + 0.04f, top), new(0, top)], Paint.White, 48, sharp: true);
        // The grey surface lies 0.003 above the white rim and is 0.06 smaller in radius, so a
        // white border remains. Target's paint starts higher still.
        mesh.Lathe(Middle, [new(radius - 0.02f, top + 0.003f), new(0, top + 0.003f)], Paint.Plaster(0x6E7A92), 48);
        Target(mesh, top, Paint.White);
        for (var i = 0; i < 14; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 14);
            mesh.Ellipsoid(Middle + new Vector3(cos * radius, sin * radius, top + 0.02f), new(0.036f), Paint.Lamp(0xFFB52E), 8);
        }
        for (var i = 0; i < 3; i++) plot.Box(1.80f + i * 0.05f, 0.98f, 0.05f, 0.30f, 0.19f - i * 0.06f, Paint.Concrete);
        var hut = plot.Box(0.10f, 0.10f, 0.46f, 0.42f, 0.46f, Paint.Siding(0x8ED2F8));
        hut.Left.Door(0.06f, Paint.Planks(0xFF8A4A), 0.16f, 0.30f);
        hut.Right.Windows(1, 0.14f, 0.18f, 0.20f);
        hut.Gable(0.20f, Paint.RoofTiles(0x4C78C8), Paint.Siding(0x8ED2F8), trim: Paint.White);
        mesh.Bush(1.82f, 0.22f, 0.12f, flowers: true);
        mesh.Bush(0.22f, 1.80f, 0.12f, seed: 3);
        return mesh;
    }

    /// <summary>A helipad on 2×2 tiles, cleared of snow, with a worn-down shovel.</summary>
    private static Mesh Mitten()
    {
        const float radius = 0.70f;
        var plot = Snow.Yard(2);
        var (mesh, timber) = (plot.Mesh, Paint.Planks(0xB97848));
        mesh.Lathe(Middle, [new(radius + 0.05f, 0.034f), new(0, 0.036f)], Paint.Tiles(0x9CAEC8, 0.16f), 48);
        mesh.Disc(Middle + new Vector3(0, 0, 0.042f), new(0.56f, 0, 0), new(0, 0.56f, 0), Mat, 60);
        // The bank reaches 0.105 to either side of 0.81, so its inner foot at 0.705 covers the
        // edge of the floor at 0.75.
        Bank(mesh, radius + 0.11f);
        for (var i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10 + 0.3f);
            // The lanterns stand at radius 0.80, nearly on the crest of the bank, with their feet
            // sunk into the snow.
            mesh.Put(WinterThings.Lantern(), Middle + new Vector3(cos * (radius + 0.10f), sin * (radius + 0.10f), 0.10f), scale: 1.15f);
        }
        var hut = plot.Box(0.10f, 0.10f, 0.56f, 0.46f, 0.56f, timber);
        hut.Wrap(0.36f, 0.15f, Wool.Knit(0xE23B3B, 0xFFFFFF, Wool.Zigzag, 0.030f));
        hut.Left.Door(0.07f, Paint.Planks(0x3C6CC8), 0.16f, 0.30f);
        hut.Left.Lit(0.33f, 0.12f, 0.14f, 0.16f);
        hut.Right.Lit(0.13f, 0.12f, 0.16f, 0.16f);
        hut.Gable(0.30f, Paint.RoofTiles(0x3C6CC8), timber, trim: Paint.White);
        // The 0.30 repeats the value given to Gable, so that the snow fits the roof; change both
        // together.
        hut.SnowOnGable(0.30f, reach: 0.74f);
        mesh.Pine(1.78f, 0.24f, 0.66f, 0x2F7A4C);
        mesh.Pine(0.22f, 1.78f, 0.56f, 0x2F7A4C, 3);
        mesh.Beam(new(1.34f, 0.14f, 0.03f), new(1.30f, 0.14f, 0.44f), 0.036f, Paint.Wood);
        mesh.Ellipsoid(new(1.295f, 0.14f, 0.53f), new(0.050f, 0.070f, 0.110f), Paint.Steel, 12);
        return mesh;
    }

    /// <summary>Adds the ring of snow that was cleared away.</summary>
    private static void Bank(Mesh mesh, float radius) => mesh.Sheet((around, across) =>
    {
        // Going across, the angle runs from 0 to half a turn: side goes from 1 at the outer foot
        // to -1 at the inner one, while high rises from 0 to 1 and falls back.
        var ((sin, cos), (high, side)) = (MathF.SinCos(around * MathF.Tau), MathF.SinCos(across * MathF.PI));
        // The noise is sampled on a circle, so the heap has the same height at the start and end
        // of the ring and shows no seam. Adding 9 keeps the coordinates positive.
        var heap = 0.75f + 0.5f * Noise.Smooth(new Vector2(cos, sin) * 4 + new Vector2(9));
        var reach = radius + side * 0.105f;
        return Middle + new Vector3(cos * reach, sin * reach, 0.025f + high * 0.12f * heap);
    }, Snow.White, 90, 10);

    /// <summary>Knitted landing mat in red, white and blue rings.</summary>
    private static readonly Material Mat = Paint.Plaster(0xFFFFFF) with
    {
        Pattern = (uv, white) =>
        {
            // Moves uv from 0 to 1 into -1 to 1, so that length and angle are measured from the
            // mat's centre. The edge then lies at row 11.
            var place = uv * 2 - Vector2.One;
            var row = place.Length() * 11;
            // The frequency is a whole number that grows with the ring, so stitches keep about the
            // same width: 6 in the first ring, 66 in the eleventh. Whole numbers also make the
            // pattern meet where the angle jumps.
            var stitch = MathF.Abs(MathF.Sin(MathF.Atan2(place.Y, place.X) * 3 * MathF.Ceiling(row)));
            // The colours repeat every four rings: two red, one white, one blue. The outermost,
            // ring index 10, is white.
            var wool = ((int)row % 4) switch { 0 or 1 => Colour.Linear(0xE23B3B), 2 => white, _ => Colour.Linear(0x3C6CC8) };
            // The last factor is 0.80 at a ring's borders and 1.05 in its middle, which makes each
            // ring look round.
            return wool * (0.78f + 0.22f * stitch) * (0.80f + 0.25f * MathF.Sin((row - MathF.Floor(row)) * MathF.PI));
        },
    };

    private static void Target(Mesh mesh, float height, Material paint)
    {
        mesh.Lathe(Middle, [new(0.60f, height + 0.006f), new(0.52f, height + 0.007f)], paint, 48);
        // Each bar is 0.06 wide, so the pair lies evenly about the centre, from -0.17 to -0.11 and
        // from 0.11 to 0.17. The crossbar ends inside both.
        foreach (var u in new[] { -0.17f, 0.11f })
            mesh.Box(Middle + new Vector3(u, -0.24f, height + 0.004f), new(0.06f, 0, 0), new(0, 0.48f, 0), new(0, 0, 0.004f), paint);
        mesh.Box(Middle + new Vector3(-0.14f, -0.03f, height + 0.004f), new(0.28f, 0, 0), new(0, 0.06f, 0), new(0, 0, 0.004f), paint);
    }
}
