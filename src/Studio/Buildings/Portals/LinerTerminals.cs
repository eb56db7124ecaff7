/*
 * Models two seaside terminals as meshes and offers them to the catalogue through Works, which
 * pairs an id and the size 5 with the method that builds each. Tarry and Longnoon both start with
 * NewQuay, whose plot carries the mesh that the rest is added to, and both finish with Bollards
 * and Gangway before they return that mesh. Positions are u and v on the ground, then height; v
 * grows towards the ship, and heights on the quay start from Quay. No state changes between calls,
 * so either terminal can be built without the other.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Terminals for the liner "Eventually" on both of its islands. The ship is along the front edge.</summary>
public sealed class LinerTerminals : ICatalogue
{
    /// <summary>
    /// Height of the paved surface. NewQuay lays its paving up to this level and the buildings use
    /// it as their base, so a change lifts them together.
    /// </summary>
    private const float Quay = 0.24f;
    private static readonly Material Stone = Paint.Stone(0xD8CDBB), Amber = Paint.Lacquer(0xFFB52E);

    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Building("cruiseTarry", 5, Tarry),
        .. GridObject.Building("cruiseLongnoon", 5, Longnoon),
    ];

    /// <summary>A terminal on 5×5 tiles. A bird nests in a forgotten suitcase.</summary>
    private static Mesh Tarry()
    {
        var plot = NewQuay();
        var mesh = plot.Mesh;
        const float reach = 1.62f, width = 1.05f;
        var middle = new Vector3(2.35f, 2.30f, Quay);

        // A hall that curves around the forecourt.
        Vector3 At(float t, float far, float up)
        {
            // The angle runs from 1.04π to 1.96π, about 187° to 353°, where the sine is negative,
            // so the hall lies behind the middle and opens towards the ship. With t = 0.5 and far
            // = 1.62 the point is u 2.35, v 0.68. The factor 1.18 stretches the circle along u.
            var (sin, cos) = MathF.SinCos(MathF.PI * (1.04f + 0.92f * t));
            return middle + new Vector3(cos * far * 1.18f, sin * far, up);
        }
        void Storey(float low, float height, float inner, float outer, Material front)
        {
            mesh.Sheet((t, up) => At(t, inner, low + up * height), front, 44, 1, new(5.0f, height));
            // Running t backwards turns the sheet round, which gives the outer wall the opposite
            // facing to the inner one.
            mesh.Sheet((t, up) => At(1 - t, outer, low + up * height), Paint.White, 44, 1, new(6.4f, height));
            mesh.Sheet((t, x) => At(t, float.Lerp(inner - 0.10f, outer + 0.04f, x), low + height), Paint.White, 44, 2);
            // Closes the roof's front edge, which reaches 0.10 past the inner wall, with a strip
            // that ends level with the roof.
            mesh.Sheet((t, up) => At(t, inner - 0.10f, low + height - 0.07f + up * 0.07f), Paint.White, 44, 1);
            foreach (var end in new[] { 0f, 1f })
                mesh.Quad(At(end, inner, low), At(end, outer, low) - At(end, inner, low), new(0, 0, height), Paint.White);
        }
        // Each storey must start where the one below ends: 0.50, then 0.50 + 0.42 = 0.92, then
        // 1.02, the height at which the flags stand. The inner radius grows from 0.57 to 0.73 and
        // 0.91, so the hall steps back from the forecourt.
        Storey(0, 0.50f, reach - width, reach, Paint.Curtain);
        Storey(0.50f, 0.42f, reach - width + 0.16f, reach - 0.02f, Paint.Curtain);
        Storey(0.92f, 0.10f, reach - width + 0.34f, reach - 0.14f, Paint.White);
        for (var i = 0; i < 7; i++)
            mesh.Flag(At(0.06f + i * 0.147f, reach - 0.40f, 1.02f), 0.52f, 0xFFB52E);
        // Both pairs run towards larger u: outer to inner at t = 0, inner to outer at t = 1. The
        // normal (-along.Y, along.X) then points to the ship at both ends; with a pair swapped,
        // its windows would face into the hall.
        foreach (var (left, right) in new[] { (At(0, reach, 0), At(0, reach - width, 0)), (At(1, reach - width, 0), At(1, reach, 0)) })
        {
            var along = Vector3.Normalize(right - left);
            var end = new Wall(mesh, left, along, new(-along.Y, along.X, 0), Vector3.Distance(left, right), 1);
            foreach (var y in new[] { 0.14f, 0.62f }) end.Windows(3, y, 0.22f, 0.24f, cross: false);
        }

        var tower = plot.Box(4.14f, 0.36f, 0.56f, 0.56f, 1.62f, Paint.White, Quay);
        foreach (var face in tower.Walls)
        {
            face.Panel(0.10f, 0.14f, 0.36f, 1.02f, 0.02f, Paint.Curtain);
            face.Clock(0.28f, 1.38f, 0.17f, Paint.Gold, hour: 12);
        }
        tower.Hip(0.34f, Paint.RoofTiles(0x4C78C8), 0.08f);

        Suitcase(mesh, new(3.66f, 2.62f, Quay));
        Bollards(mesh);
        foreach (var u in new[] { 0.50f, 2.40f, 4.40f }) mesh.Lamp(u, 2.86f, 0.80f);
        Gangway(mesh);
        return mesh;
    }

    /// <summary>A terminal on 5×5 tiles. The crew lies in a hammock.</summary>
    private static Mesh Longnoon()
    {
        var plot = NewQuay();
        var mesh = plot.Mesh;
        var (white, violet) = (Paint.Plaster(0xFFF3E2), Paint.Plaster(0x9A7CD8));
        var hall = plot.Box(0.30f, 0.44f, 4.40f, 1.16f, 0.86f, white, Quay);
        hall.Band(0.78f, 0.07f, Paint.Plaster(0xFFB09A), 0.03f);
        // The last arch ends at 0.14 + 7 × 0.54 + 0.34 = 4.26, which leaves 0.14 at both ends of
        // the 4.40 wall.
        for (var i = 0; i < 8; i++) hall.Left.Arched(0.14f + i * 0.54f, 0.06f, 0.34f, 0.52f, cross: false);
        hall.Right.ArchedDoor(0.44f, Paint.Planks(0xE8705A), 0.30f, 0.56f);
        hall.Flat(Paint.Plaster(0xF2DDBE), white, 0.09f, 0.03f);
        foreach (var (u, radius, height) in new[] { (2.50f, 0.62f, 0.62f), (0.86f, 0.30f, 0.30f), (4.14f, 0.30f, 0.30f) })
        {
            var foot = new Vector3(u, 1.02f, Quay + 0.90f);
            mesh.Lathe(foot, [new(radius, 0), new(radius, 0.14f)], white, 40);
            // A quarter ellipse in eleven points, 4% wider at its rim than the drum below. The
            // large dome goes from radius 0.645 at height 0.14 to the axis at 0.76, and its gold
            // tip starts 0.02 lower so that no gap shows.
            var dome = Enumerable.Range(0, 11).Select(i => i / 10f * MathF.PI / 2)
                .Select(a => new Vector2(MathF.Cos(a) * radius * 1.04f, 0.14f + MathF.Sin(a) * height)).ToArray();
            mesh.Lathe(foot, dome, Paint.Lacquer(0x2FA8B8), 40);
            mesh.Lathe(foot + new Vector3(0, 0, 0.12f + height), [new(0.03f, 0), new(0.05f, 0.05f), new(0, 0.20f)], Paint.Gold, 12);
        }

        // Sunshades of cloth between the arches.
        for (var i = 0; i < 5; i++)
        {
            var u = 0.42f + i * 0.86f;
            // The cloth drops 0.16 towards the posts and sags up to 0.12 more in its middle. Both
            // sines are zero at the borders, so the edges stay straight and the front one, at
            // 0.58, meets the posts, which reach 0.60.
            mesh.Sheet((x, y) => new(u + x * 0.74f, 1.62f + y * 0.72f, Quay + 0.74f - 0.16f * y - 0.12f * MathF.Sin(x * MathF.PI) * MathF.Sin(y * MathF.PI)),
                i % 2 == 0 ? violet : Paint.Plaster(0xB8A0EC), 14, 10);
            foreach (var x in new[] { 0.02f, 0.72f })
                mesh.Beam(new(u + x, 2.34f, Quay), new(u + x, 2.34f, Quay + 0.60f), 0.035f, Paint.White);
        }
        Hammock(mesh, new(0.62f, 2.66f, Quay), new(3.30f, 2.66f, Quay));
        foreach (var (u, v, seed) in new[] { (4.66f, 2.50f, 1), (0.20f, 2.66f, 2), (4.66f, 1.86f, 3) })
        {
            mesh.Lathe(new(u, v, Quay), [new(0.10f, 0), new(0.14f, 0.16f), new(0, 0.15f)], Paint.Plaster(0xE8705A), 18);
            // The palm grows at the origin of its own mesh, so that Put can lift it 0.12 above the
            // quay, into the pot.
            var palm = new Mesh();
            palm.Palm(0, 0, 0.85f, seed);
            mesh.Put(palm, new(u, v, Quay + 0.12f));
        }
        Bollards(mesh);
        Gangway(mesh);
        return mesh;
    }

    private static Plot NewQuay()
    {
        var plot = new Plot(5, 5);
        plot.Box(0.04f, 0.04f, 4.92f, 3.06f, Quay - 0.02f, Stone, -0.02f);
        plot.Box(0.04f, 0.04f, 4.92f, 3.06f, 0.02f, Paint.Paving, Quay - 0.02f);
        plot.Box(0.04f, 3.02f, 4.92f, 0.10f, 0.04f, Paint.White, Quay - 0.02f);
        for (var i = 0; i < 9; i++)
            plot.Mesh.Ellipsoid(new(0.36f + i * 0.54f, 3.12f, 0.10f), new(0.09f, 0.05f, 0.09f), Paint.Dark, 10);
        return plot;
    }

    private static void Bollards(Mesh mesh)
    {
        // The second bollard stands at u 1.20 and its cap ends at 1.27, just before the gangway,
        // which starts at 1.30.
        for (var i = 0; i < 6; i++)
            mesh.Lathe(new(0.34f + i * 0.86f, 2.98f, Quay), [new(0.05f, 0), new(0.04f, 0.08f), new(0.07f, 0.10f), new(0.07f, 0.13f), new(0, 0.14f)],
                Amber, 14);
    }

    private static void Gangway(Mesh mesh)
    {
        mesh.Box(new(1.30f, 2.96f, Quay + 0.02f), new(0.30f, 0, 0), new(0, 0.56f, 0.26f), new(0, 0, 0.04f), Paint.White);
        // The red runner uses the same slope as the plank and starts 0.005 above its top, so it
        // stays parallel and visible.
        mesh.Box(new(1.36f, 2.955f, Quay + 0.065f), new(0.18f, 0, 0), new(0, 0.56f, 0.26f), new(0, 0, 0.008f), Paint.Plaster(0xE5392F));
    }

    private static void Suitcase(Mesh mesh, Vector3 foot)
    {
        var leather = Paint.Plaster(0xB8703C);
        mesh.Box(foot, new(0.44f, 0, 0), new(0, 0.28f, 0), new(0, 0, 0.15f), leather);
        // The open lid is hinged on the rear edge and leans back from the ship.
        mesh.Box(foot + new Vector3(0, 0, 0.15f), new(0.44f, 0, 0), new(0, -0.07f, 0.28f), new(0, -0.05f, -0.01f), leather);
        // The straps stand out 0.004 on each side, hence 0.28 + 0.008 and 0.15 + 0.008, so their
        // faces don't coincide with the leather.
        foreach (var u in new[] { 0.08f, 0.32f })
            mesh.Box(foot + new Vector3(u, -0.004f, -0.004f), new(0.04f, 0, 0), new(0, 0.288f, 0), new(0, 0, 0.158f), Paint.Gold);
        mesh.Ring(foot + new Vector3(0.22f, 0.14f, 0.17f), new(0.13f, 0, 0), new(0, 0.09f, 0), 0.035f, Paint.Planks(0xC99A54));
        mesh.Put(Animals.Gull(), foot + new Vector3(0.22f, 0.14f, 0.17f), heading: 50);
    }

    private static void Hammock(Mesh mesh, Vector3 from, Vector3 to)
    {
        foreach (var post in new[] { from, to })
            mesh.Lathe(post, [new(0.045f, 0), new(0.035f, 0.62f), new(0, 0.66f)], Paint.Wood, 12);
        // The cloth keeps 6% of the distance free at each post. It is widest and lowest halfway,
        // 0.40 wide and 0.28 high, and its long edges curl up by 0.22.
        Vector3 Cloth(float x, float y) => Vector3.Lerp(from, to, 0.06f + 0.88f * x)
            + new Vector3(
                0, (y - 0.5f) * 0.40f * MathF.Sin(MathF.PI * (0.12f + 0.76f * x)), 0.58f - 0.30f * MathF.Sin(MathF.PI * x) + 0.22f * MathF.Pow(2 * y - 1, 2));
        mesh.Sheet(Cloth, Paint.Stripes(0xFF8A5C, 0xFFF3DC), 40, 10, new(2.6f, 0.5f));
        // Five pairs of legs hang over the front edge, placed with Cloth so that they follow its
        // curve. The count must match the five skin colours, as i indexes them.
        for (var i = 0; i < 5; i++)
            foreach (var side in new[] { -0.045f, 0.045f })
            {
                var ankle = Cloth(0.14f + i * 0.18f, 0.94f) + new Vector3(side, 0, 0);
                uint[] skin = [0xF2B48A, 0xB9774C, 0xFFD0A8, 0x8A5434, 0xE0A070];
                mesh.Tube(t => ankle + new Vector3(0, 0.10f * t, 0.02f), 0.026f, Paint.Plaster(skin[i]), 4, 8);
                mesh.Ellipsoid(ankle + new Vector3(0, 0.115f, 0.05f), new(0.028f, 0.026f, 0.05f), Paint.Plaster(skin[i]), 8);
            }
    }
}
