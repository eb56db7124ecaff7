/*
 * Builds four kinds of small decoration for one tile, three of them in several versions. Works
 * pairs an id with factories, so a mesh is built when its factory is called. Fountain, Monument,
 * FlowerBed and Park do not depend on one another: they start from a Plot of paving or lawn, add
 * shapes to its mesh and return it. Bee and CoatButton add details to a mesh that is handed to
 * them.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Simple decorations that players put between buildings.</summary>
public sealed class Decor : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Building("fountain", 1, () => Fountain(0xF2E8DA, 0x3C8FD0), () => Fountain(0xFFC8AC, 0x2FA89C)),
        .. GridObject.Building("oneTreePark", 1,
            () => Park(0x5CA832), () => Park(0xF08CB0, Animals.Gull()), () => Park(0xF0A83C, Animals.Duck())),
        .. GridObject.Building("flowerBed", 1,
            () => FlowerBed(0, 3, 1, 4), () => FlowerBed(5, 3, 0, 1), () => FlowerBed(4, 1, 0, 5)),
        .. GridObject.Building("goldenAnchor", 1, Monument),
    ];

    private static Mesh Fountain(uint basin, uint tiles)
    {
        var plot = new Plot(1, 1, Paint.Paving);
        var (mesh, stone) = (plot.Mesh, Paint.Plaster(basin));
        var centre = new Vector3(0.5f, 0.5f, Plot.Slab);
        // The profile climbs over the rim and down inside to 0.08, below the water at 0.100. The
        // water's radius of 0.36 reaches 0.01 into the wall at 0.35, so no gap shows.
        mesh.Lathe(centre, [new(0.40f, 0), new(0.40f, 0.10f), new(0.42f, 0.12f), new(0.42f, 0.14f), new(0.35f, 0.14f), new(0.35f, 0.08f)],
            stone, 36, sharp: true);
        mesh.Disc(centre + new Vector3(0, 0, 0.100f), new(0.36f, 0, 0), new(0, 0.36f, 0), Calm);
        mesh.Lathe(centre, [new(0.465f, 0.004f), new(0.40f, 0.012f)], Paint.Tiles(tiles, 0.06f), 40);
        for (var i = 0; i < 15; i++)
        {
            // 2.4 radians is about 137.5 degrees, the golden angle, which scatters the coins
            // without forming rows.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var reach = 0.24f + 0.09f * Noise.Hash(i, 3);
            mesh.Ellipsoid(centre + new Vector3(cos * reach, sin * reach, 0.104f), new(0.019f, 0.019f, 0.006f), Paint.Gold, 8);
        }
        CoatButton(mesh, centre + new Vector3(0.14f, 0.175f, 0.108f));
        mesh.Lathe(centre, [new(0.07f, 0.10f), new(0.05f, 0.16f), new(0.05f, 0.30f), new(0.19f, 0.36f), new(0.20f, 0.38f),
            new(0.16f, 0.375f)], stone, 28);
        mesh.Disc(centre + new Vector3(0, 0, 0.372f), new(0.17f, 0, 0), new(0, 0.17f, 0), Calm);
        mesh.Lathe(centre, [new(0.035f, 0.37f), new(0.03f, 0.48f), new(0.09f, 0.52f), new(0.095f, 0.535f), new(0, 0.54f)], stone, 20);
        var spray = Paint.Lamp(0xDDF6FF);
        for (var jet = 0; jet < 10; jet++)
            for (var i = 0; i < 9; i++)
            {
                // The f matters: in whole numbers i / 8 would be 0 for the first eight drops.
                var t = i / 8f;
                var reach = 0.10f + t * 0.20f;
                var angle = jet * MathF.Tau / 10;
                // The height follows a throw: a drop leaves at 0.54, is at 0.54 + 0.11 - 0.16 =
                // 0.49 over the upper bowl's edge at t = 0.5, clear of its 0.38, and ends at 0.12,
                // just above the basin's water. Its reach is then 0.30, inside the wall at 0.35.
                mesh.Ellipsoid(centre + new Vector3(MathF.Cos(angle) * reach, MathF.Sin(angle) * reach, 0.54f + t * 0.22f - t * t * 0.64f),
                    new(0.011f + 0.004f * t), spray, 4);
            }
        for (var i = 0; i < 7; i++) mesh.Ellipsoid(centre + new Vector3(0, 0, 0.55f + i * 0.025f), new(0.024f - i * 0.002f), spray, 5);
        return mesh;
    }

    /// <summary>
    /// Smaller coordinates make the waves of Paint.Water about 1 / 0.55 = 1.8 times as large.
    /// Paint.Water must have a pattern, as the ! checks nothing at run time.
    /// </summary>
    private static readonly Material Calm = Paint.Water with { Pattern = (uv, c) => Paint.Water.Pattern!(uv * 0.55f, c) };

    /// <summary>Adds a coat button among the coins in the fountain.</summary>
    private static void CoatButton(Mesh mesh, Vector3 place)
    {
        var horn = Paint.Lacquer(0xE2504A);
        mesh.Lathe(place, [new(0.078f, 0), new(0.078f, 0.016f), new(0.060f, 0.020f), new(0.056f, 0.010f), new(0, 0.010f)], horn, 24);
        // The holes rise to 0.012 + 0.004 = 0.016, above the sunken face at 0.010 but below the
        // button's edge at 0.020.
        foreach (var (u, v) in new[] { (-0.02f, -0.02f), (-0.02f, 0.02f), (0.02f, -0.02f), (0.02f, 0.02f) })
            mesh.Ellipsoid(place + new Vector3(u, v, 0.012f), new(0.010f, 0.010f, 0.004f), Paint.Dark, 6);
    }

    /// <summary>A golden anchor on a pedestal, on 1×1 tile.</summary>
    public static Mesh Monument()
    {
        var plot = new Plot(1, 1, Paint.Paving);
        var mesh = plot.Mesh;
        var plinth = plot.Box(0.28f, 0.28f, 0.44f, 0.44f, 0.30f, Paint.Stone(0xE6DCCC));
        plinth.Band(0, 0.06f, Paint.White, 0.05f);
        plinth.Band(0.27f, 0.05f, Paint.White, 0.03f);
        var foot = new Vector3(0.5f, 0.5f, plinth.Top + 0.04f);
        mesh.Beam(foot + new Vector3(0, 0, 0.02f), foot + new Vector3(0, 0, 0.52f), 0.065f, Paint.Gold);
        mesh.Beam(foot + new Vector3(-0.13f, 0, 0.43f), foot + new Vector3(0.13f, 0, 0.43f), 0.055f, Paint.Gold);
        // Strings beads for the arms and the ring in one loop. <= 24 includes both ends: the arms
        // run from 1.08 π to 1.92 π, which is the lower curve, and the ring's last bead falls on
        // its first. Beads are about 0.025 and 0.016 apart, less than their radii, so they merge
        // into solid bars.
        for (var i = 0; i <= 24; i++)
        {
            var (arm, ring) = (MathF.PI * (1.08f + 0.84f * i / 24), MathF.Tau * i / 24);
            mesh.Ellipsoid(foot + new Vector3(MathF.Cos(arm) * 0.23f, 0, 0.26f + MathF.Sin(arm) * 0.23f), new(0.040f), Paint.Gold, 8);
            mesh.Ellipsoid(foot + new Vector3(MathF.Cos(ring) * 0.06f, 0, 0.59f + MathF.Sin(ring) * 0.06f), new(0.024f), Paint.Gold, 7);
        }
        // Bush 0 would stand at (0.88, 0.5), almost on the hole at (0.88, 0.44) where the rope
        // goes down, so it is left out.
        for (var i = 0; i < 12; i++)
            if (i != 0) mesh.Bush(0.5f + 0.38f * MathF.Cos(i * MathF.Tau / 12), 0.5f + 0.38f * MathF.Sin(i * MathF.Tau / 12), 0.055f,
                seed: i % 3, flowers: true);

        // The rope from the anchor leads into the ground.
        var loop = foot + new Vector3(0.02f, 0.02f, 0.58f);
        var hole = new Vector3(0.88f, 0.44f, Plot.Slab);
        mesh.Tube(Shaping.Bow(loop, loop + new Vector3(0.20f, -0.16f, 0.02f), new(0.88f, 0.42f, 0.60f), hole), 0.021f, Ropes.Hemp, 28, 8);
        mesh.Lathe(hole, [new(0.085f, 0), new(0.055f, 0.030f), new(0.030f, 0.020f)], Paint.Soil, 18);
        return mesh;
    }

    /// <summary>
    /// A call without arguments picks this method over the params one, which would get an empty
    /// array and fail at blossoms[0].
    /// </summary>
    public static Mesh FlowerBed() => FlowerBed(0, 3, 1, 4);

    /// <summary>A flower bed as a clock, on 1×1 tile. Twelve white tufts are the hours, and a bee is the hand.</summary>
    /// <param name="blossoms">Colours of the rings, the widest first.</param>
    private static Mesh FlowerBed(params int[] blossoms)
    {
        var plot = new Plot(1, 1, Paint.Lawn);
        var middle = new Vector3(0.5f, 0.5f, Plot.Slab);
        plot.Mesh.Lathe(middle, [new(0.44f, 0), new(0.44f, 0.055f), new(0.385f, 0.060f), new(0.38f, 0.04f)], Paint.Stone(0xF2E6D2), 40,
            sharp: true);
        plot.Mesh.Lathe(middle, [new(0.385f, 0.035f), new(0, 0.06f)], Paint.Soil, 32);
        // The rings read blossoms[0] to blossoms[3], so four numbers must be passed. The counts
        // fall with the radius, which keeps the tufts of a ring 0.07 to 0.09 apart.
        foreach (var (ring, radius, count) in new[] { (0, 0.33f, 24), (1, 0.235f, 18), (2, 0.15f, 12), (3, 0.07f, 6) })
            for (var i = 0; i < count; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / count);
                // Every second of the 24 outer tufts marks an hour, which gives 12. These ignore
                // blossoms and are larger and higher than the rest.
                var hour = ring == 0 && i % 2 == 0;
                var (place, size) = (middle + new Vector3(radius * cos, radius * sin, 0.085f + ring * 0.012f), hour ? 0.048f : 0.034f);
                plot.Mesh.Ellipsoid(place - new Vector3(0, 0, 0.03f), new(0.038f), Paint.Hedge, 6);
                plot.Mesh.Ellipsoid(place + new Vector3(0, 0, hour ? 0.015f : 0), new(size, size, size * 0.75f),
                    Plants.Blossom(hour ? 2 : blossoms[ring]), 7);
            }
        Bee(plot.Mesh, middle + new Vector3(0.06f, -0.02f, 0.20f), Vector3.Normalize(new(0.94f, 0.34f, 0)));
        return plot.Mesh;
    }

    private static void Bee(Mesh mesh, Vector3 place, Vector3 ahead)
    {
        // ahead turned by 90 degrees on the ground. It has length 1 only if ahead is level and
        // normalised, as the caller makes it.
        var side = new Vector3(-ahead.Y, ahead.X, 0);
        var fur = Paint.Plaster(0xFFC21E);
        var black = Paint.Plaster(0x3A2C28);
        // stripe - 2 runs from -2 to 2, so the balls lie evenly before and behind place and shrink
        // from 0.070 in the middle to 0.052 at the ends.
        for (var stripe = 0; stripe < 5; stripe++)
            mesh.Ellipsoid(place + ahead * (0.048f * (stripe - 2)), new(0.070f - 0.009f * Math.Abs(stripe - 2)),
                stripe % 2 == 0 ? fur : black, 12);
        mesh.Ellipsoid(place + ahead * 0.15f, new(0.048f), black, 10);
        foreach (var way in new[] { -1, 1 })
        {
            mesh.Ellipsoid(place + side * way * 0.085f + ahead * 0.01f + new Vector3(0, 0, 0.075f), new(0.062f, 0.062f, 0.018f),
                Paint.Lamp(0xE8F8FF), 10);
            mesh.Ellipsoid(place + ahead * 0.175f + side * way * 0.026f + new Vector3(0, 0, 0.030f), new(0.017f), Paint.White, 8);
        }
        // The sting starts 0.13 behind place, inside the last ball, which reaches 0.096 + 0.052 =
        // 0.148, so it is joined to the body.
        mesh.Beam(place - ahead * 0.13f, place - ahead * 0.17f, 0.016f, black);
    }

    private static Mesh Park(uint leaves, Mesh? guest = null)
    {
        var plot = new Plot(1, 1, Paint.Lawn);
        plot.Path(0.40f, 0.06f, 0.20f, 0.88f);
        plot.Mesh.Tree(0.22f, 0.26f, 0.92f, leaves, 2);
        // Without a guest the park stays empty. The place at v 0.88 is on the path, which ends at
        // 0.06 + 0.88 = 0.94.
        if (guest is not null) plot.Mesh.Put(guest, new(0.50f, 0.88f, Plot.Slab), heading: 40);
        plot.Mesh.Bench(0.64f, 0.48f);
        // Marks in the ground show that the bench used to stand farther from the tree.
        foreach (var u in new[] { 0.68f, 0.88f }) plot.Box(u, 0.22f, 0.025f, 0.25f, 0.006f, Paint.Soil);
        plot.Mesh.Lamp(0.66f, 0.80f);
        for (var i = 0; i < 9; i++)
        {
            // i % 3 is the column and i / 3 the row: i = 5 gives (0.32, 0.75). The blossoms repeat
            // this sum to sit on their bushes and take their kind from the row, so both lines must
            // change together.
            plot.Mesh.Bush(0.14f + i % 3 * 0.09f, 0.66f + i / 3 * 0.09f, 0.045f, seed: i);
            plot.Mesh.Ellipsoid(new(0.14f + i % 3 * 0.09f, 0.66f + i / 3 * 0.09f, 0.10f), new(0.034f), Plants.Blossom(i / 3), 6);
        }
        plot.Mesh.Bush(0.82f, 0.20f, 0.12f, seed: 4, flowers: true);
        return plot.Mesh;
    }
}
