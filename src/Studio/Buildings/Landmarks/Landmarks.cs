/*
 * Builds two landmarks, a lighthouse and a castle, and lists them for the catalogue. Each has a
 * public method that creates a Plot, adds solids and details to its mesh and returns that mesh.
 * Castle hands its parts to Battlements, Turret and Visitors, which take measurements from the
 * solids or as arguments and append to the same mesh. Many positions are literal numbers that
 * repeat a solid's corner or height, so moving a solid means moving what stands on it.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class Landmarks : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Building("lighthouse", 2, Lighthouse),
        .. GridObject.Building("castle", 4, () => Castle(0x3F7FD0), () => Castle(0xE88A3C)),
    ];

    /// <summary>A lighthouse on a rock on 2×2 tiles.</summary>
    public static Mesh Lighthouse(bool isMirrored = false)
    {
        var plot = new Plot(2, 2);
        var mesh = plot.Mesh;
        for (var i = 0; i < 16; i++)
        {
            // 2.4 rad is about 137.5°, the golden angle, so successive rocks scatter around the
            // tower instead of lining up.
            var angle = i * 2.4f;
            var reach = 0.30f + 0.46f * Noise.Hash(i, 1);
            mesh.Rock(new(1 + MathF.Cos(angle) * reach, 1 + MathF.Sin(angle) * reach, 0), 0.17f + 0.13f * Noise.Hash(i, 2), i);
        }
        mesh.Lathe(new(1, 1, 0), [new(0.62f, 0), new(0.58f, 0.22f), new(0, 0.22f)], Paint.Stone(0xCFC4B4), 32, sharp: true);
        const float foot = 0.22f, height = 2.1f;
        // Gives radius and height at a fraction t of the shaft, from 0.36 at the foot to 0.23 at
        // the top. The bands and the windows both use it, so they stay on the same cone.
        Vector2 Shaft(float t) => new(0.36f - 0.13f * t, t * height);
        for (var band = 0; band < 5; band++)
            mesh.Lathe(new(1, 1, foot), [Shaft(band / 5f), Shaft((band + 1) / 5f)], band % 2 == 0 ? Paint.Plaster(0xEA4536) : Paint.White,
                40);
        var top = foot + height;
        mesh.Lathe(new(1, 1, top), [new(0.24f, -0.06f), new(0.34f, 0.02f), new(0.34f, 0.07f), new(0, 0.07f)], Paint.White, 40, sharp: true);
        for (var i = 0; i < 18; i++)
        {
            var place = new Vector3(1 + MathF.Cos(i * MathF.Tau / 18) * 0.32f, 1 + MathF.Sin(i * MathF.Tau / 18) * 0.32f, top + 0.07f);
            mesh.Beam(place, place + new Vector3(0, 0, 0.12f), 0.014f, Paint.Dark);
        }
        mesh.Lathe(new(1, 1, top + 0.19f), [new(0.325f, 0), new(0.325f, 0.02f), new(0.30f, 0.02f)], Paint.Dark, 40, sharp: true);
        // The lamp reaches from top + 0.07, the platform's surface, to top + 0.37, where the roof
        // begins. Its 8 sides and the 8 bars at the same radius belong together.
        mesh.Lathe(new(1, 1, top + 0.07f), [new(0.18f, 0), new(0.18f, 0.30f)], Paint.Lamp(0xFFE98A), 8);
        mesh.Glow(new(1, 1, top + 0.22f));
        for (var i = 0; i < 8; i++)
        {
            var place = new Vector3(1 + MathF.Cos(i * MathF.Tau / 8) * 0.18f, 1 + MathF.Sin(i * MathF.Tau / 8) * 0.18f, top + 0.07f);
            mesh.Beam(place, place + new Vector3(0, 0, 0.30f), 0.02f, Paint.Dark);
        }
        mesh.Lathe(new(1, 1, top + 0.37f), [new(0.25f, 0), new(0.20f, 0.10f), new(0.08f, 0.20f), new(0.03f, 0.23f), new(0.03f, 0.30f),
            new(0, 0.33f)], Paint.Lacquer(0xEA4536), 32);
        // The lightning rod is a minute hand that points to ten past, also on the mirrored version.
        var (tip, right) = (new Vector3(1, 1, top + 0.69f), isMirrored ? -Iso.ScreenRight : Iso.ScreenRight);
        // Mirrored() flips the whole mesh at the end, so right is negated beforehand and the two
        // reversals cancel. Minute ten is 60° from the top of a clock, hence 30° above the
        // horizontal, whose cosine and sine are 0.866 and 0.5.
        mesh.MinuteHand(tip, tip + (right * 0.866f + Iso.ScreenUp * 0.5f) * 0.42f, 0.036f);
        var hut = plot.Box(1.24f, 1.16f, 0.46f, 0.42f, 0.42f, Paint.White, 0.06f);
        hut.Gable(0.22f, Paint.RoofTiles(0xEA4536), Paint.White, alongV: true, overhang: 0.05f);
        mesh.LiveGull(new(1.47f, 1.54f, hut.Top + 0.23f));
        hut.Left.Door(0.13f, Paint.Planks(0x2F7FB8), 0.18f, 0.28f);
        hut.Right.Windows(1, 0.13f, 0.16f, 0.16f);
        // Both heights fall in white bands: 0.30 lies in band 1 (0.2 to 0.4) and 0.62 in band 3
        // (0.6 to 0.8). The extra 0.004 lifts the window off the shaft.
        foreach (var t in new[] { 0.30f, 0.62f })
            Wall.Around(mesh, new(1, 1, foot + t * height), Shaft(t).X + 0.004f, 0.12f, 8).ElementAt(1).Window(0, 0, 0.12f, 0.17f,
                cross: false);
        mesh.Bush(0.40f, 1.60f, 0.12f, seed: 4, flowers: true);
        return isMirrored ? mesh.Mirrored() : mesh;
    }

    /// <summary>A castle on 4×4 tiles with a keep, a wall and seven turrets.</summary>
    public static Mesh Castle(uint roof)
    {
        var plot = new Plot(4, 4, Paint.Lawn);
        var stone = Paint.Stone(0xE3D6C2);
        var pale = Paint.Stone(0xF2E8D8);
        var tiles = Paint.Lacquer(roof);
        var walls = plot.Box(0.50f, 0.50f, 2.90f, 2.90f, 0.62f, stone);
        Battlements(walls, pale);
        var keep = plot.Box(0.90f, 0.90f, 1.60f, 1.60f, 1.62f, pale);
        Battlements(keep, stone);
        foreach (var (face, floor) in keep.Storeys(3, first: 2)) face.Windows(3, floor, 0.18f, 0.30f);
        var hall = plot.Box(1.22f, 1.22f, 0.96f, 0.96f, 2.30f, stone);
        // The windows start at 1.86 because the keep around the hall is 1.62 high and its
        // battlements reach 1.62 + 0.05 + 0.09 = 1.76.
        foreach (var face in hall.Walls) face.Windows(2, 1.86f, 0.18f, 0.26f);
        hall.Hip(0.85f, Paint.RoofTiles(roof), 0.08f);
        plot.Mesh.Flag(new(1.70f, 1.70f, 3.10f), 0.40f, 0xFFC21E);
        // The first four stand on the corners of the outer walls, 0.50 and 0.50 + 2.90 = 3.40. The
        // other three stand on corners of the keep, 0.90 and 2.50; its rear corner at (0.90, 0.90)
        // has none.
        foreach (var (u, v, height) in new[] { (0.50f, 0.50f, 1.5f), (3.40f, 0.50f, 1.25f), (0.50f, 3.40f, 1.25f), (3.40f, 3.40f, 1.05f),
            (2.50f, 0.90f, 2.35f), (0.90f, 2.50f, 2.35f), (2.50f, 2.50f, 2.0f) })
            Turret(plot.Mesh, new(u, v, Plot.Slab), height, pale, tiles);
        walls.Left.Door(1.12f, Paint.Planks(0x9A5A30), 0.52f, 0.46f, frame: pale);
        // The path is centred on the gate: the door's middle is 0.50 + 1.12 + 0.26 = 1.88, and so
        // is 1.66 + 0.22. The doormat in Visitors shares that middle.
        plot.Path(1.66f, 3.40f, 0.44f, 0.54f);
        Visitors(plot, walls, roof);
        foreach (var i in Enumerable.Range(0, 4))
        {
            plot.Mesh.Bush(0.95f + i * 0.17f, 3.72f, 0.10f, seed: i, flowers: true);
            plot.Mesh.Bush(2.30f + i * 0.17f, 3.72f, 0.10f, seed: i + 1, flowers: true);
            plot.Mesh.Tree(3.74f, 0.70f + i * 0.72f, 0.66f, seed: i);
        }
        return plot.Mesh;
    }

    /// <summary>Adds a doormat and a bell at the gate, banners, and a terrace with parasols on the walls.</summary>
    private static void Visitors(Plot plot, Solid walls, uint colour)
    {
        plot.Box(1.70f, 3.44f, 0.36f, 0.20f, 0.022f, Paint.Stripes(0xC8503C, 0xFFD88A));
        var bell = walls.Left.Place(1.84f, 0.40f, 0.10f);
        walls.Left.Panel(1.82f, 0.50f, 0.04f, 0.04f, 0.14f, Paint.Dark);
        plot.Mesh.Lathe(bell, [new(0.075f, 0), new(0.055f, 0.05f), new(0.040f, 0.09f), new(0, 0.11f)], Paint.Gold, 20);
        plot.Mesh.Rope(bell, bell - new Vector3(0, 0, 0.26f), 0, 0.013f);
        plot.Mesh.Ellipsoid(bell - new Vector3(0, 0, 0.27f), new(0.030f, 0.030f, 0.045f), Paint.Lacquer(0xE23B3B), 10);
        foreach (var (wall, x) in new[] { (walls.Left, 0.44f), (walls.Left, 2.22f), (walls.Right, 0.52f), (walls.Right, 1.32f),
            (walls.Right, 2.12f) })
        {
            wall.Panel(x - 0.02f, 0.52f, 0.26f, 0.030f, 0.05f, Paint.Gold);
            // Centred under its rod, which spans x - 0.02 to x + 0.24. The cloth's top is 0.36 +
            // 0.16 = 0.52, the rod's lower edge.
            wall.Mesh.Plate(wall.Place(x + 0.11f, 0.36f, 0.014f), wall.Along * 0.10f, Vector3.UnitZ * 0.16f, wall.Out * 0.018f,
                [new(-1, 1), new(-1, -0.6f), new(0, -1.1f), new(1, -0.6f), new(1, 1)], Paint.Stripes(colour, 0xFFF4D8));
        }
        // A second plot lets the terrace be laid out as if on the ground, in the castle's own u
        // and v; Merge then lifts it to the top of the walls. The positions keep to the strip
        // between the keep's edge at 2.50 and the walls' edge at 3.40.
        var terrace = new Plot(4, 4);
        foreach (var (u, v) in new[] { (1.50f, 3.00f), (2.24f, 3.04f), (2.96f, 1.50f), (2.92f, 2.24f) }) terrace.Parasol(u, v,
            u + v > 5 ? colour : 0xE8503C);
        foreach (var (u, v) in new[] { (1.14f, 3.22f), (1.90f, 3.22f), (3.22f, 1.10f), (3.22f, 1.90f), (3.02f, 3.02f) })
        {
            terrace.Mesh.Lathe(new(u, v, 0), [new(0.07f, 0), new(0.09f, 0.10f), new(0.07f, 0.10f)], Paint.Plaster(0xD8784C), 14);
            terrace.Mesh.Bush(u, v, 0.10f, seed: (int)(u * 7), flowers: true);
        }
        plot.Mesh.Merge(terrace.Mesh, new(0, 0, walls.Top));
    }

    private static void Turret(Mesh mesh, Vector3 foot, float height, Material stone, Material roof)
    {
        // Height must be well above 0.42, since the windows start that far below it. The roof
        // begins where this profile ends, at height + 0.10, and its radius of 0.32 overhangs the
        // parapet's 0.27.
        mesh.Lathe(foot, [new(0.25f, 0), new(0.22f, 0.10f), new(0.21f, height - 0.12f), new(0.27f, height), new(0.27f, height + 0.10f)],
            stone, 28);
        mesh.Lathe(foot + new Vector3(0, 0, height + 0.10f), [new(0.32f, 0), new(0.20f, 0.22f), new(0.08f, 0.52f), new(0, 0.74f)], roof,
            28);
        mesh.Ellipsoid(foot + new Vector3(0, 0, height + 0.86f), new(0.03f), Paint.Gold, 8);
        foreach (var wall in Wall.Around(mesh, foot + new Vector3(0, 0, height - 0.42f), 0.212f, 0.09f, 8))
            wall.Window(0, 0, 0.09f, 0.18f, cross: false);
    }

    private static void Battlements(Solid body, Material stone)
    {
        body.Band(body.Size.Z - 0.02f, 0.08f, stone, 0.04f);
        // The two rear faces are copies of Left and Right with the direction reversed and the
        // corner moved to the opposite side. They keep their Along, which is why the copy of Right
        // starts at the far Y end and not at Min.
        foreach (var face in new[] { body.Left, body.Right, body.Left with { Corner = body.Min, Out = -body.Left.Out },
            body.Right with { Corner = body.Min + new Vector3(0, body.Size.Y, 0), Out = -body.Right.Out } })
        {
            // Rounds down, and the pitch is then stretched to fill the face: a width of 2.90 gives
            // 14 merlons about 0.207 apart. A face narrower than 0.20 gets none, and the loop with
            // its divisions is not entered.
            var count = (int)(face.Width / 0.20f);
            for (var i = 0; i < count; i++)
                face.Panel(face.Width * (i + 0.25f) / count, face.Height + 0.05f, face.Width / count * 0.55f, 0.09f, 0.04f, stone);
        }
    }
}
