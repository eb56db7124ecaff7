/*
 * Builds the meshes of two ferry ports on 3×3 plots, with u and v along the ground and z as
 * height. Works passes the builders Tarry and Spares to GridObject.Building. Tarry stands on a
 * pier of boards, while Spares joins two ship hulls with a platform; both then add their
 * furnishings to the plot's mesh at a local deck height and return it. The small helpers take a
 * foot or start point that already includes the deck height, so a changed deck must agree with the
 * surface beneath it.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Ports for the ferry "Second Try" on both of its islands. The ferry is along the front edge.</summary>
public sealed class FerryPorts : ICatalogue
{
    private static readonly Material Rope = Paint.Plaster(0xEAD2A0);

    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Building("portTarry", 3, Tarry),
        .. GridObject.Building("portSpares", 3, Spares),
    ];

    /// <summary>A port on 3×3 tiles, with an old steering wheel as a picnic table.</summary>
    private static Mesh Tarry()
    {
        var plot = new Plot(3, 3);
        var mesh = plot.Mesh;
        // The boards in Pier start at 0.18 and are 0.04 thick, which is where the deck height of
        // 0.22 below comes from. Neither value follows the other.
        Pier(plot, 0.06f, 0.10f, 2.84f, 1.36f);
        const float deck = 0.22f;
        var hall = plot.Box(0.24f, 0.22f, 1.02f, 0.74f, 0.58f, Paint.Siding(0xFFF2DA), deck);
        hall.Band(0, 0.06f, Paint.Planks(0x2499B0), 0.015f);
        hall.Hip(0.44f, Paint.RoofTiles(0xEE6A34), 0.12f);
        hall.Left.ArchedDoor(0.40f, Paint.Planks(0x2499B0), 0.22f, 0.42f);
        hall.Left.Window(0.10f, 0.18f, 0.20f, 0.24f);
        hall.Left.Window(0.72f, 0.18f, 0.20f, 0.24f);
        hall.Right.Windows(2, 0.18f, 0.18f, 0.24f, shutters: Paint.Planks(0x2499B0));
        // The turret starts at the top of the hall's walls, inside the roof. The roof rises 0.44
        // and the turret 0.66, so the clocks, centred at 0.46, come out above the ridge.
        var turret = plot.Box(0.58f, 0.42f, 0.32f, 0.32f, 0.66f, Paint.White, deck + 0.58f);
        foreach (var face in turret.Walls) face.Clock(0.16f, 0.46f, 0.115f, Paint.Gold, hour: 8);
        turret.Hip(0.26f, Paint.RoofTiles(0x2499B0), 0.05f);

        // The posts end at 1.02 at the back and 0.80 at the front, the heights of the awning's
        // corners.
        foreach (var (u, v) in new[] { (1.60f, 0.30f), (2.52f, 0.30f), (1.60f, 1.00f), (2.52f, 1.00f) }) mesh.Beam(new(u, v, deck),
            new(u, v, v < 0.5f ? 1.02f : 0.80f), 0.05f, Paint.Wood);
        // The product of sines is zero along all four edges, so only the inside sags: the height
        // at the centre is 1.02 - 0.11 - 0.16 = 0.75.
        mesh.Sheet((x, y) => new(1.56f + x * 1.0f, 0.26f + y * 0.78f,
            1.02f - 0.22f * y - 0.16f * MathF.Sin(x * MathF.PI) * MathF.Sin(y * MathF.PI)), Paint.Plaster(0x2FA8B8), 16, 12);
        foreach (var u in new[] { 1.70f, 2.12f })
        {
            // The bench is built at the origin of its own mesh, because Bench is given no height;
            // Put then lifts it to the deck and enlarges it.
            var bench = new Mesh();
            bench.Bench(0, 0);
            mesh.Put(bench, new(u, 0.56f, deck), scale: 1.15f);
        }
        mesh.Lathe(new(2.30f, 1.22f, deck), [new(0.07f, 0), new(0.09f, 0.07f), new(0.07f, 0.14f), new(0, 0.14f)], Paint.Wood, 16);
        // Both axes of the wheel are horizontal, so it lies flat as a table top, just above its
        // 0.14 leg.
        mesh.Wheel(new(2.30f, 1.22f, deck + 0.16f), new(0.16f, 0, 0), new(0, 0.16f, 0), 0.024f, Paint.Planks(0x9A5A30), reach: 1.35f);
        foreach (var (u, v) in new[] { (0.20f, 1.26f), (0.40f, 1.30f), (0.28f, 1.12f) }) Barrel(mesh, new(u, v, deck));
        mesh.Lamp(1.40f, 1.36f, 0.78f);
        Gangplank(mesh, new(1.96f, 1.36f, deck), 0x2FA8B8);
        return mesh;
    }

    /// <summary>A port on 3×3 tiles, with a carpet and a bow on its gangway.</summary>
    private static Mesh Spares()
    {
        var plot = new Plot(3, 3);
        var mesh = plot.Mesh;
        // The value named seed only chooses the heading: the first hull is turned by 180 degrees,
        // the second is not.
        foreach (var (u, paint, seed) in new[] { (0.82f, 0xB4643Cu, 1), (2.16f, 0x2F9A8Cu, 2) })
        {
            var hull = new Hull(1.42f, 1.30f, 0.22f) { Stern = 0.92f, Sheer = 0.05f };
            var ship = hull.Build(Paint.Planks(paint), Paint.Planks(0xD8A262), Paint.Wood, Paint.White);
            // The foam is added before the ship is put in place, so that it turns and moves with
            // the hull.
            ship.Foam(hull);
            mesh.Put(ship, new(u, 0.80f, 0), heading: seed == 1 ? 180 : 0);
        }
        const float deck = 0.20f;
        // The platform reaches from 0.17 to 0.22, so things set at deck height start slightly
        // inside the wood. The gull is raised by 0.02 to stand on top.
        plot.Box(0.86f, 0.30f, 1.28f, 1.02f, 0.05f, Paint.Wood, deck - 0.03f);
        foreach (var u in new[] { 0.72f, 2.22f })
        {
            mesh.Lathe(new(u, 0.72f, deck), [new(0.055f, 0), new(0.04f, 1.75f), new(0, 1.78f)], Paint.Trunk, 12);
            mesh.Beam(new(u - 0.02f, 0.44f, 1.52f), new(u + 0.02f, 1.00f, 1.52f), 0.04f, Paint.Wood);
            // The cosine swells the rolled sail between radius 0.035 and 0.075, in nearly two
            // waves along the yard.
            mesh.Tube(t => new(u, 0.48f + t * 0.48f, 1.45f), t => 0.055f - 0.02f * MathF.Cos(t * 12), Paint.Plaster(0xFF8A6A), 16);
            mesh.Lathe(new(u, 0.72f, 1.62f), [new(0.04f, 0), new(0.12f, 0.10f), new(0.12f, 0.13f), new(0.10f, 0.13f), new(0.09f, 0.06f)],
                Paint.Wood, 16);
        }
        mesh.Flag(new(0.72f, 0.72f, 1.92f), 0.34f, 0xFF6A4A);
        mesh.Flag(new(2.22f, 0.72f, 1.92f), 0.34f, 0xFFC21E);
        Thatch(mesh, new(0.66f, 0.72f, 1.22f), 1.62f, 0.48f);
        // The posts meet the thatch from below: at v 1.12 the slope has dropped 0.40 / 0.48 of
        // 0.46, which leaves a height of about 0.84.
        foreach (var (u, v) in new[] { (0.80f, 1.12f), (2.14f, 1.12f) }) mesh.Beam(new(u, v, deck), new(u, v, 0.84f), 0.045f, Paint.Wood);
        var chest = Treasures.Chest(Paint.Planks(0xA8623A), Paint.Gold, 0xE23B3B).Centred().Facing(1);
        mesh.Put(chest, new(2.46f, 0.98f, deck), heading: -20, scale: 0.30f);
        mesh.Put(Animals.Gull(), new(1.60f, 1.26f, deck + 0.02f), heading: 60);
        // The two rails leave u 1.72 to 2.20 open for the gangplank, which covers 1.84 to 2.08.
        RopeRail(mesh, new(0.24f, 1.32f, deck), new(1.72f, 1.40f, deck));
        RopeRail(mesh, new(2.20f, 1.38f, deck), new(2.60f, 1.22f, deck));
        Barrel(mesh, new(2.44f, 0.52f, deck));
        Barrel(mesh, new(2.62f, 0.66f, deck));
        const float plank = 1.96f;
        Gangplank(mesh, new(plank, 1.36f, deck), 0xE23B3B);
        foreach (var side in new[] { -1, 1 })
        {
            // The handrail climbs 0.14 over 0.44. The post tops follow it in steps of 0.06:
            // halfway, at v 1.60, both are at 0.51.
            mesh.Tube(t => new(plank + side * 0.13f, 1.38f + t * 0.44f, 0.44f + 0.14f * t), 0.016f, Paint.Gold, 10, 6);
            for (var i = 0; i < 3; i++)
                mesh.Beam(new(plank + side * 0.13f, 1.40f + i * 0.20f, 0.20f + i * 0.06f),
                    new(plank + side * 0.13f, 1.40f + i * 0.20f, 0.45f + i * 0.06f), 0.024f, Paint.White);
            mesh.Ellipsoid(new(plank + side * 0.065f, 1.86f, 0.60f), new(0.062f, 0.025f, 0.048f), Paint.Lacquer(0xE9508C), 10);
        }
        mesh.Ellipsoid(new(plank, 1.87f, 0.60f), new(0.030f), Paint.Lacquer(0xFF8FC0), 8);
        return mesh;
    }

    private static void Pier(Plot plot, float u, float v, float sizeU, float sizeV)
    {
        // The count is rounded down and the boards are then widened to fill the pier: 2.84 gives
        // 28 boards at a pitch of about 0.101, with 0.008 of it left as a gap. A pier shorter than
        // 0.10 would get none.
        var boards = (int)(sizeU / 0.10f);
        for (var i = 0; i < boards; i++)
            plot.Box(u + i * sizeU / boards, v, sizeU / boards - 0.008f, sizeV, 0.04f, Paint.Plaster(i % 3 == 0 ? 0xB9834Au : 0xCB955Au),
                0.18f);
        foreach (var side in new[] { 0.08f, 0.50f, 0.92f })
            foreach (var end in new[] { 0.02f, 0.98f })
            {
                var (x, y) = (u + side * sizeU, v + end * sizeV);
                plot.Mesh.Lathe(new(x, y, -0.02f), [new(0.05f, 0), new(0.05f, 0.36f), new(0, 0.39f)], Paint.Trunk, 12);
                // The seed depends only on x, so the two piles that share an x also share a seed;
                // for Tarry the pairs get 2, 10 and 18.
                plot.Mesh.Foam(x, y, 0.055f, 0.035f, seed: (int)(x * 7));
            }
        plot.Box(u, v + sizeV - 0.03f, sizeU, 0.05f, 0.07f, Paint.Wood, 0.13f);
    }

    private static void Gangplank(Mesh mesh, Vector3 from, uint carpet)
    {
        // Subtracting (0.12, 0, -0.02) centres the plank on the start point and raises it by 0.02.
        // The carpet's 0.05 is that plus the plank's thickness of 0.03, and both share the same
        // slope.
        mesh.Box(from - new Vector3(0.12f, 0, -0.02f), new(0.24f, 0, 0), new(0, 0.46f, 0.14f), new(0, 0, 0.03f), Paint.Wood);
        mesh.Box(from - new Vector3(0.085f, 0, -0.05f), new(0.17f, 0, 0), new(0, 0.46f, 0.14f), new(0, 0, 0.008f), Paint.Plaster(carpet));
    }

    private static void Barrel(Mesh mesh, Vector3 foot)
    {
        mesh.Lathe(foot, [new(0.07f, 0), new(0.092f, 0.10f), new(0.07f, 0.20f), new(0.055f, 0.20f), new(0, 0.19f)], Paint.Planks(0xC98B4E),
            18);
        // The hoops are slightly wider than the staves at their height, such as 0.088 against
        // about 0.079 at 0.04, so they stay visible.
        foreach (var z in new[] { 0.04f, 0.14f }) mesh.Lathe(foot + new Vector3(0, 0, z), [new(0.088f, 0), new(0.091f, 0.022f)], Paint.Dark,
            18);
    }

    private static void RopeRail(Mesh mesh, Vector3 from, Vector3 to)
    {
        // This counts the spans, so the loop places five posts. The cast to float below keeps the
        // division from giving 0 for all but the last.
        const int posts = 4;
        for (var i = 0; i <= posts; i++)
        {
            var foot = Vector3.Lerp(from, to, i / (float)posts);
            mesh.Lathe(foot, [new(0.024f, 0), new(0.024f, 0.19f), new(0.034f, 0.20f), new(0, 0.24f)], Paint.Wood, 10);
        }
        // The sine is zero at every post, where the rope is 0.18 high, and reaches 1 midway, where
        // it hangs at 0.13. The same constant drives posts and rope, which keeps them in step.
        mesh.Tube(t => Vector3.Lerp(from, to, t) + new Vector3(0, 0, 0.18f - 0.05f * MathF.Abs(MathF.Sin(t * posts * MathF.PI))), 0.016f,
            Rope, 32, 6);
    }

    /// <summary>Adds a roof of palm leaves along u, with two slopes in shaggy rows.</summary>
    private static void Thatch(Mesh mesh, Vector3 ridge, float length, float reach)
    {
        const int rows = 6, leaves = 26;
        foreach (var side in new[] { -1, 1 })
            for (var row = 0; row < rows; row++)
                for (var i = 0; i < leaves; i++)
                {
                    // A leaf is at least 1.7 rows long and so covers part of the next row. In the
                    // last row it passes t = 1 and makes a ragged fringe at the eaves.
                    var (from, to) = (row / (float)rows, (row + 1.7f + 0.4f * Noise.Hash(i, row, side + 2)) / rows);
                    // Odd rows are shifted by half a leaf so that the gaps do not line up.
                    var u = ridge.X + (i + 0.5f * (row & 1)) * length / leaves;
                    // Maps t, from 0 at the ridge to 1 at the eaves, to a point on the slope; x
                    // shifts it along the ridge and up lifts it.
                    Vector3 At(float t, float x, float up) => new(u + x, ridge.Y + side * t * reach, ridge.Z - t * 0.46f + up);
                    var tone = Paint.Plaster(Noise.Hash(i, row, 9) switch { < 0.33f => 0xD8AE5Au, < 0.66f => 0xE8C474u, _ => 0xC4963Eu });
                    // Two triangles make one leaf: this one widens downwards from a point, the
                    // next narrows from a wide top.
                    mesh.Flat(At(from, 0, 0.03f), At(to, -0.045f, 0.012f), At(to, 0.045f, 0.012f), tone);
                    mesh.Flat(At(from, -0.03f, 0.03f), At(from, 0.04f, 0.03f), At(to, 0.01f, 0.014f), tone);
                }
        // This plain slope lies just under the leaves on the side of larger v and fills the gaps
        // between them with a thatch colour.
        mesh.Quad(ridge, new(length, 0, 0), new(0, reach, -0.46f), Paint.Plaster(0xB08434));
        var gable = ridge + new Vector3(length - 0.03f, 0, 0);
        mesh.Flat(gable, gable + new Vector3(0, reach, -0.46f), gable + new Vector3(0, -reach, -0.46f), Paint.Planks(0xC98B4E));
        mesh.Tube(t => ridge + new Vector3(t * length, 0, 0.03f), 0.05f, Paint.Plaster(0xC4963E), 12);
    }
}
