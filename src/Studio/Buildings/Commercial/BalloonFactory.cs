/*
 * Builds a floating balloon factory as one mesh for the studio catalogue. Factory places the hall
 * above the ground and passes it to Roof, which takes its measurements from that solid. The
 * chains, the chimney and the pump's hose instead use coordinates that repeat the hall's position,
 * so they have to be changed with it. Chimney and Bunch both draw their balloons through Balloon.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class BalloonFactory : ICatalogue
{
    /// <summary>
    /// The hall's walls run from Lift to Lift + Eaves = 0.93, the height on which the chains and
    /// the chimney are based.
    /// </summary>
    private const float Lift = 0.27f, Eaves = 0.66f;
    /// <summary>
    /// Chimney and Bunch pick a colour with % 3, so a change in the number of colours must be
    /// carried over to both.
    /// </summary>
    private static readonly uint[] Colours = [0xF0508C, 0xFFB42A, 0x2FB0B0];
    private static readonly Material Iron = Paint.Metal(0x6A7288), Brick = Paint.Brick(0xE0704E);

    public IEnumerable<IStudioWork> Works => GridObject.Building("balloonFactory", 3, Factory);

    /// <summary>A balloon factory on 3×3 tiles. The building floats, and chains hold it at all four corners.</summary>
    private static Mesh Factory()
    {
        var plot = new Plot(3, 3, Paint.Paving);
        var mesh = plot.Mesh;
        plot.Box(0.54f, 0.60f, 1.70f, 1.54f, 0.03f, Paint.Soil);
        var hall = plot.Box(0.42f, 0.48f, 1.96f, 1.80f, Eaves, Brick, Lift);
        hall.Band(0, 0.09f, Paint.Stone(0xC9BFB2), 0.03f);
        Roof(mesh, hall);

        hall.Left.ArchedDoor(0.76f, Paint.Planks(0x2499B0), 0.44f, 0.54f);
        // The gap between 0.43 and 1.33 is left for the door, which takes up 0.76 to 1.20 along
        // this wall.
        foreach (var x in new[] { 0.14f, 0.43f, 1.33f, 1.62f }) hall.Left.Arched(x, 0.18f, 0.20f, 0.34f);
        for (var i = 0; i < 5; i++) hall.Right.Arched(0.11f + i * 0.345f, 0.18f, 0.20f, 0.34f);
        // The steps are on the ground, below the floating door.
        plot.Box(1.12f, 2.34f, 0.56f, 0.22f, 0.09f, Paint.White);
        plot.Box(1.08f, 2.50f, 0.64f, 0.14f, 0.045f, Paint.White);

        foreach (var (u, v) in new[] { (0, 0), (1, 0), (0, 1), (1, 1) })
        {
            // u and v are 0 or 1 and select a corner: (1, 0) gives a roof point at (2.38, 0.48)
            // and a ground point at (2.84, 0.16). The roof points repeat the hall's box. Each
            // chain ends at height 0.12, on top of its stone block.
            Vector3 roof = new(0.42f + u * 1.96f, 0.48f + v * 1.80f, Lift + Eaves - 0.02f),
                ground = new(0.14f + u * 2.70f, 0.16f + v * 2.66f, 0.12f);
            mesh.Chain(roof, ground, Iron, 0.10f);
            mesh.Ellipsoid(roof, new(0.055f), Iron, 10);
            mesh.Box(ground - new Vector3(0.10f, 0.10f, 0.12f), new(0.20f, 0, 0), new(0, 0.20f, 0), new(0, 0, 0.12f),
                Paint.Stone(0xB0A8A4));
        }
        Chimney(mesh, new(0.74f, 0.80f, Lift + Eaves));
        Pump(mesh, new(2.70f, 1.30f, Plot.Slab));
        foreach (var (u, v, seed) in new[] { (0.66f, 2.66f, 0), (2.36f, 2.72f, 4) }) Bunch(mesh, new(u, v, Plot.Slab), seed);
        return mesh;
    }

    /// <summary>Adds a saw-tooth roof, with panes that face u.</summary>
    private static void Roof(Mesh mesh, Solid hall)
    {
        const int teeth = 4, panes = 6;
        const float rise = 0.34f;
        var wide = hall.Size.X / teeth;
        var deep = hall.Size.Y;
        var top = hall.Top;
        var tin = Paint.Lacquer(0x3FA08C);
        for (var i = 0; i < teeth; i++)
        {
            // The teeth divide the hall's width evenly, here 1.96 / 4 = 0.49. The ridge sits at
            // 0.84 of a tooth, which leaves a long tin slope on one side and a steep glazed one on
            // the other.
            var foot = hall.Min with { Z = top } + new Vector3(i * wide, 0, 0);
            Vector3 peak = foot + new Vector3(wide * 0.84f, 0, rise), end = foot + new Vector3(wide, 0, 0), back = new(0, deep, 0);
            foreach (var side in new[] { Vector3.Zero, back }) mesh.Flat(foot + side, end + side, peak + side, Brick);
            mesh.Quad(foot, back, peak - foot, tin);
            for (var k = 0; k < panes; k++)
            {
                // Each pane starts at its far edge and runs back along v, so that it winds the
                // same way round as the tin slope. Swapping the direction would turn the face
                // over.
                mesh.Quad(end + back * ((k + 1f) / panes), -back / panes, peak - end, Paint.Glass, Vector2.One);
                // These bars mark the near edge of each pane. The edge at the far end of the roof
                // gets its bar from the trim below.
                mesh.Beam(end + back * (k / (float)panes), peak + back * (k / (float)panes), 0.026f, Paint.White);
            }
            var half = (peak + end) / 2;
            mesh.Beam(half, half + back, 0.020f, Paint.White);
            var over = new Vector3(0, 0.03f, 0);
            foreach (var (from, to) in new[] { (foot, peak), (peak, end) }) mesh.Beam(from + back + over, to + back + over, 0.055f,
                Paint.White);
            mesh.Beam(peak - over, peak + back + over * 1.8f, 0.055f, Paint.White);
            mesh.Beam(end - over, end + back + over * 1.8f, 0.050f, Paint.White);
        }
    }

    private static void Chimney(Mesh mesh, Vector3 foot)
    {
        const float height = 1.62f;
        // The shaft begins 0.1 below the top of the walls, so no gap shows where it passes through
        // the roof.
        mesh.Lathe(foot, [new(0.24f, -0.1f), new(0.24f, 0.30f), new(0.165f, height - 0.12f), new(0.165f, height)], Brick, 32);
        // The profile climbs the outside of the collar, crosses the rim and goes down again
        // inside, which makes the chimney look hollow.
        mesh.Lathe(foot + new Vector3(0, 0, height - 0.10f), [new(0.17f, 0), new(0.215f, 0.03f), new(0.215f, 0.12f), new(0.14f, 0.12f),
            new(0.13f, 0)], Paint.White, 32, sharp: true);
        mesh.Lathe(foot, [new(0.212f, 0.62f), new(0.222f, 0.63f), new(0.205f, 0.72f), new(0.19f, 0.73f)], Paint.White, 32);
        var mouth = foot + new Vector3(0, 0, height + 0.10f);
        (float Right, float Up, float Size)[] puffs = [(0, 0.06f, 0.90f), (0.12f, 0.34f, 0.95f), (-0.14f, 0.42f, 1), (0.34f, 0.60f, 1.05f),
            (0.04f, 0.70f, 1.10f), (-0.22f, 0.80f, 1), (0.58f, 0.86f, 1.15f), (0.24f, 0.98f, 1.15f), (0.86f, 1.06f, 1)];
        // Index i % 3 picks both the colour and the depth, -0.10, 0 or 0.10 towards the camera, so
        // balloons of one colour share a layer. The first balloon reaches down to 1.61 above the
        // foot, below the collar's rim at 1.64, and so appears to be leaving the chimney.
        for (var i = 0; i < puffs.Length; i++)
            Balloon(mesh, mouth + Iso.ScreenRight * puffs[i].Right + new Vector3(0, 0,
                puffs[i].Up) + Iso.ToCamera * (0.10f * (i % 3) - 0.10f), puffs[i].Size, Colours[i % 3]);
    }

    private static void Balloon(Mesh mesh, Vector3 middle, float size, uint colour)
    {
        var rubber = Paint.Lacquer(colour) with { Glow = 0.15f, Gloss = 0.8f };
        // The profile runs from the knot through a narrow neck to the widest point, just above
        // middle. All values scale with size, and the shape reaches 0.185 down but only 0.168 up.
        mesh.Lathe(middle, [new(0, -0.185f * size), new(0.028f * size, -0.182f * size), new(0.014f * size, -0.158f * size),
            new(0.065f * size, -0.115f * size), new(0.115f * size, -0.035f * size), new(0.130f * size, 0.04f * size),
            new(0.112f * size, 0.11f * size), new(0.060f * size, 0.155f * size), new(0, 0.168f * size)], rubber, 24);
    }

    /// <summary>Adds a bunch of balloons tied to a weight.</summary>
    private static void Bunch(Mesh mesh, Vector3 foot, int seed)
    {
        mesh.Lathe(foot, [new(0.075f, 0), new(0.055f, 0.07f), new(0, 0.075f)], Iron, 16);
        for (var i = 0; i < 5; i++)
        {
            // A step of 2.51 radians is about two fifths of a turn, so five balloons share the
            // circle evenly and neighbours in the loop stand apart. The seed turns the bunch and
            // shifts its colours. It must not be negative, or the colour index could be negative
            // too.
            var (sin, cos) = MathF.SinCos(i * 2.51f + seed);
            var balloon = foot + new Vector3(cos * 0.13f, sin * 0.13f, 0.62f + 0.15f * (i % 3));
            // The string stops 0.14 below the balloon's middle, inside the neck, which at size
            // 0.82 is narrowest at 0.13 and ends at 0.152.
            mesh.Beam(foot + new Vector3(0, 0, 0.06f), balloon - new Vector3(0, 0, 0.14f), 0.010f, Paint.White);
            Balloon(mesh, balloon, 0.82f, Colours[(i + seed) % 3]);
        }
    }

    /// <summary>Adds a huge air pump.</summary>
    private static void Pump(Mesh mesh, Vector3 foot)
    {
        var (green, cream) = (Paint.Lacquer(0x4FB83A), Paint.Lacquer(0xFFF0D0));
        mesh.Box(foot + new Vector3(-0.13f, -0.30f, 0), new(0.26f, 0, 0), new(0, 0.60f, 0), new(0, 0, 0.06f), Iron);
        mesh.Lathe(foot + new Vector3(0, 0, 0.06f), [new(0.17f, 0), new(0.17f, 0.05f), new(0.135f, 0.08f), new(0.135f, 0.92f),
            new(0.155f, 0.93f), new(0.155f, 1.00f), new(0.04f, 1.03f)], green, 28);
        foreach (var z in new[] { 0.24f, 0.84f }) mesh.Lathe(foot + new Vector3(0, 0, z),
            [new(0.13f, 0), new(0.146f, 0.01f), new(0.146f, 0.05f), new(0.13f, 0.06f)], cream, 28);
        // The rod starts inside the cylinder's cap, which ends at 1.09, and stops at 1.47 inside
        // the handle.
        mesh.Lathe(foot + new Vector3(0, 0, 1.05f), [new(0.032f, 0), new(0.032f, 0.42f)], Paint.Steel, 12);
        mesh.Turn(foot + new Vector3(0, -0.30f, 1.50f), Vector3.UnitY, [new(0, 0), new(0.055f, 0.01f), new(0.060f, 0.10f),
            new(0.040f, 0.24f), new(0.040f, 0.36f), new(0.060f, 0.50f), new(0.055f, 0.59f), new(0, 0.60f)], Paint.Lacquer(0xE8503C), 18);
        // The hose ends at u = 2.70 - 0.33 = 2.37, just inside the hall's wall at 2.38. If the
        // pump or the hall moves, this last point has to follow.
        mesh.Tube(Shaping.Bow(foot + new Vector3(0, -0.12f, 0.16f), foot + new Vector3(0.02f, -0.62f, 0.10f),
            foot + new Vector3(0.16f, -0.74f, 0.50f), foot + new Vector3(-0.33f, -0.66f, 0.44f)), 0.040f, Paint.Lacquer(0x3A4256), 30, 12);
    }
}
