/*
 * Builds the meshes of two airfields, each a 5×5 plot laid out in u and v along the ground with z
 * as height. Works hands the builders Tarry and Kettle to GridObject.Building. Each builder makes
 * its Plot first, then lets the helpers add the runway, hangar, windsock and other pieces to that
 * plot's one mesh, which it returns. The helpers return nothing and work purely by adding to the
 * plot or mesh they are given. Cow is the exception: it makes a mesh of its own, which Tarry then
 * puts in place. Most positions are literal numbers, so pieces that touch must be moved together.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Airfields for the plane "Whistler" on both of its islands. The runway is along the front edge.</summary>
public sealed class Airfields : ICatalogue
{
    /// <summary>
    /// The runway covers v 3.30 to 4.72. Only Runway reads these values; the aprons, the cow, the
    /// windsocks and the cracks have their own numbers and do not follow a change here.
    /// </summary>
    private const float RunwayV = 3.30f, RunwayWidth = 1.42f;

    /// <summary>
    /// Each read makes a new list. The 5 agrees with the Plot(5, 5) inside both builders, so a
    /// change of size has to be made in both places.
    /// </summary>
    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Building("airportTarry", 5, Tarry),
        .. GridObject.Building("airportKettle", 5, Kettle),
    ];

    /// <summary>An airfield on 5×5 tiles, with a cow at the end of the runway.</summary>
    private static Mesh Tarry()
    {
        var plot = new Plot(5, 5, Paint.Lawn, Paint.Hedge);
        var mesh = plot.Mesh;
        Runway(plot, Paint.Plaster(0x8A909E), 0xFFFFFF);
        Hangar(mesh, new(0.42f, 0.46f, 0.03f), Paint.Lacquer(0x3FA08C), Paint.White);
        Tower(plot, 3.34f, 0.60f, Paint.Brick(0xE58A62), Paint.White);
        // The apron ends at v 0.62 + 2.68 = 3.30, just where the runway begins, and starts at u
        // 2.36, just past the hangar's front wall at 0.42 + 1.92 = 2.34.
        plot.Box(2.36f, 0.62f, 0.82f, 2.68f, 0.010f, Paint.Tiles(0xE2DACB, 0.25f));
        plot.Path(3.18f, 2.20f, 1.40f, 0.32f);
        plot.Path(3.62f, 1.60f, 0.36f, 0.66f);
        Luggage(plot, 2.56f, 2.86f);
        mesh.Bench(3.30f, 2.66f);
        mesh.Bench(3.70f, 2.66f);
        for (var i = 0; i < 8; i++) mesh.Bush(0.40f + i * 0.24f, 2.92f, 0.10f, seed: i, flowers: true);
        Windsock(mesh, new(4.58f, 2.72f, 0.03f), Paint.Stripes(0xFF7A2E, 0xFFFFFF));
        mesh.Tree(2.70f, 0.46f, 1.0f, seed: 3);
        mesh.Tree(4.62f, 0.50f, 0.9f, 0x7DB538, 5);
        foreach (var (u, v) in new[] { (4.56f, 1.70f), (4.60f, 1.36f) }) mesh.Bush(u, v, 0.13f, flowers: true);

        // The cow is a finished mesh, so it is placed and turned as a whole. Its spot at u 4.62, v
        // 4.04 is on the last stretch of the runway, close to its centre line at v 4.01.
        mesh.Put(Cow(), new(4.62f, 4.04f, 0.03f), heading: 150);
        mesh.Flag(new(4.78f, 3.76f, 0.03f), 0.46f, 0xFF8A1E);
        return mesh;
    }

    /// <summary>An airfield on 5×5 tiles, with a sock as wind sock.</summary>
    private static Mesh Kettle()
    {
        var plot = new Plot(5, 5, Paint.Soil, Paint.Stone(0x8A8290));
        var mesh = plot.Mesh;
        Runway(plot, Paint.Tiles(0x8C8896, 0.24f), 0xFFD27A);
        // As in Tarry, the apron reaches v 0.50 + 2.80 = 3.30 and so meets the runway's edge.
        plot.Box(2.42f, 0.50f, 2.20f, 2.80f, 0.010f, Paint.Tiles(0xB8AEB4, 0.16f));
        Hangar(mesh, new(0.42f, 0.46f, 0.03f), Copperware.Copper, Paint.Brick(0xC8603C));
        CoffeePot(mesh, new(3.76f, 1.10f, 0.03f));
        plot.Box(2.66f, 0.60f, 0.36f, 0.36f, 1.24f, Paint.Brick(0xA84C34)).Flat(Paint.Dark, Paint.Stone(0x6A6472), 0.06f, 0.05f);
        Windsock(mesh, new(4.58f, 2.72f, 0.03f), Paint.Stripes(0xE23B3B, 0xFFFFFF), isSock: true);

        // Hot cracks on both sides of the runway.
        mesh.Crack(0.045f, 0.15f, new(0.20f, 3.16f), new(0.90f, 3.20f), new(1.50f, 3.10f), new(2.20f, 3.20f), new(2.72f, 3.12f));
        // The second crack keeps to v 4.78 and beyond, outside the runway's far edge at 4.72, as
        // the first keeps below 3.30.
        mesh.Crack(0.045f, 0.13f, new(2.50f, 4.80f), new(3.20f, 4.84f), new(3.80f, 4.78f), new(4.60f, 4.84f));
        foreach (var (u, v) in new[] { (0.62f, 3.16f), (1.94f, 3.16f), (3.52f, 4.82f) })
        {
            // The last argument is derived from u so that the three vents differ: 0.62, 1.94 and
            // 3.52 give 5, 17 and 31.
            mesh.Puff(new(u, v, 0.05f), new(0, 0, 0.24f), 0.42f, (int)(u * 9));
            mesh.Smoke(new(u, v, 0.36f));
        }
        // The term i % 2 staggers the rocks between v 2.66 and 2.82, and the hash varies their
        // size by index.
        for (var i = 0; i < 6; i++)
            mesh.Rock(new(0.30f + 0.34f * i, 2.66f + 0.16f * (i % 2), 0.02f), 0.08f + 0.08f * Noise.Hash(i, 2), i, 0x8A8496);
        TeaFreight(plot);
        return mesh;
    }

    /// <summary>Adds a row of luggage carts beside the runway.</summary>
    private static void Luggage(Plot plot, float u, float v)
    {
        uint[] leather = [0xC8503C, 0x2F86C8, 0xF5A92E, 0x3FA06A, 0x8A5CC8, 0xB98A5C];
        for (var wagon = 0; wagon < 3; wagon++)
        {
            // Carts line up towards smaller v, starting at 2.86, 2.42 and 1.98. A bed is 0.36
            // long, so the step of 0.44 leaves a gap of 0.08 for the drawbar.
            var from = v - wagon * 0.44f;
            plot.Box(u, from, 0.26f, 0.36f, 0.04f, Paint.Steel, 0.10f);
            foreach (var side in new[] { 0.01f, 0.25f })
                foreach (var axle in new[] { 0.07f, 0.29f })
                    plot.Mesh.Ellipsoid(new(u + side, from + axle, 0.075f), new(0.020f, 0.050f, 0.050f), Paint.Dark, 10);
            // The drawbar runs from the cart's own end to 0.45, which is 0.01 inside the next bed,
            // so the carts look coupled. The first one has no cart ahead and its bar ends at the
            // runway.
            plot.Mesh.Beam(new(u + 0.13f, from + 0.36f, 0.12f), new(u + 0.13f, from + 0.45f, 0.12f), 0.022f, Paint.Dark);
            for (var i = 0; i < 3; i++)
            {
                // Each cart starts two colours further on: 0, 1, 2, then 2, 3, 4, then 4, 5 and 6,
                // which the remainder wraps to 0. The 6 must stay equal to the length of the
                // array.
                var paint = Paint.Lacquer(leather[(wagon * 2 + i) % 6]);
                // The first two bags stand side by side on the bed, whose top is 0.10 + 0.04 =
                // 0.14. The third lies across them at 0.14 + 0.13 = 0.27, so these heights depend
                // on each other.
                var bag = i < 2 ? plot.Box(u + 0.02f, from + 0.02f + i * 0.17f, 0.22f, 0.15f, 0.13f, paint, 0.14f)
                    : plot.Box(u + 0.04f, from + 0.08f, 0.18f, 0.20f, 0.09f, paint, 0.27f);
                bag.Band(bag.Size.Z * 0.45f, 0.018f, Paint.White, 0.006f);
            }
        }
    }

    /// <summary>Adds the freight: chests of tea, and cups for the crew.</summary>
    private static void TeaFreight(Plot plot)
    {
        // Here z is a layer number, not a height. The chest on layer 1 starts at u 2.79 and
        // bridges the gap of 0.04 between the two below it.
        foreach (var (u, v, z) in new[] { (2.62f, 2.44f, 0), (2.96f, 2.44f, 0), (2.79f, 2.46f, 1), (2.62f, 2.78f, 0) })
        {
            // The layer is multiplied by 0.26, the chest's own height, so that stacked chests
            // touch.
            var chest = plot.Box(u, v, 0.30f, 0.28f, 0.26f, Paint.Planks(0xC98B4E), Plot.Slab + z * 0.26f);
            chest.Band(0.20f, 0.04f, Paint.Dark, 0.008f);
            // The disc is lifted 0.004 off the wall so that the two surfaces do not coincide and
            // flicker.
            foreach (var face in chest.Walls) face.Mesh.Disc(face.Place(0.15f, 0.11f, 0.004f), face.Along * 0.07f, Vector3.UnitZ * 0.07f,
                Paint.Plaster(0x6FB84A));
        }
        for (var i = 0; i < 4; i++)
        {
            // A cup is 0.16 high but the step is 0.13, so each cup sinks 0.03 into the one below.
            // The small shift in u makes the stack lean.
            var cup = new Vector3(3.52f + 0.012f * i, 2.98f, 0.03f + 0.13f * i);
            plot.Mesh.Lathe(cup, [new(0.09f, 0), new(0.15f, 0.05f), new(0.18f, 0.16f), new(0.16f, 0.16f)],
                Paint.Lacquer(i % 2 == 0 ? 0xFFFFFFu : 0x8ED8C8), 24);
            plot.Mesh.Ring(cup + new Vector3(0.17f, -0.02f, 0.09f), new(0.05f, -0.03f, 0), new(0, 0, 0.05f), 0.014f, Paint.White, 16, 6);
        }
        // The pipe rises, runs along v and comes down again at u 0.30, behind the hangar's back
        // edge at 0.42.
        plot.Mesh.Pipe(0.045f, 0.12f, new(0.30f, 0.30f, 0.03f), new(0.30f, 0.30f, 0.62f), new(0.30f, 2.34f, 0.62f),
            new(0.30f, 2.34f, 0.03f));
    }

    private static void Runway(Plot plot, Material surface, uint paint)
    {
        // The slab starts at 0.025 and is 0.02 thick, so its top is at 0.045. The markings start
        // at 0.046, just clear of it; raise both together or the paint disappears.
        plot.Box(0.06f, RunwayV, 4.88f, RunwayWidth, 0.02f, surface, 0.025f);
        // The colour comes from the caller in spite of the variable's name: Kettle passes a
        // yellow.
        var white = Paint.Plaster(paint);
        // Half the dash's width, 0.035, is taken off so that the dashes lie centred on the runway.
        // The seven run from u 0.84 to 4.24.
        for (var i = 0; i < 7; i++) plot.Box(0.84f + i * 0.52f, RunwayV + RunwayWidth / 2 - 0.035f, 0.28f, 0.07f, 0.004f, white, 0.046f);
        for (var i = 0; i < 6; i++) plot.Box(0.20f, RunwayV + 0.14f + i * 0.20f, 0.42f, 0.10f, 0.004f, white, 0.046f);
        for (var i = 0; i < 9; i++)
            foreach (var v in new[] { RunwayV + 0.04f, RunwayV + RunwayWidth - 0.04f })
                plot.Mesh.Ellipsoid(new(0.30f + i * 0.54f, v, 0.06f), new(0.035f), Paint.Lamp(0xFFC84A), 8);
    }

    private static void Hangar(Mesh mesh, Vector3 corner, Material roof, Material wall)
    {
        const float length = 1.92f, width = 1.60f, height = 1.04f;
        // Gives a point on the roof. As t goes from 0 to 1 it follows half an ellipse across the
        // width, and u moves it along the length. For t = 0, 0.5 and 1 the offset in v is 0, 0.80
        // and 1.60 and the height 0.10, 1.04 and 0.10.
        Vector3 Arch(float t, float u)
        {
            var (sin, cos) = MathF.SinCos(t * MathF.PI);
            return corner + new Vector3(u, width / 2 - cos * width / 2, 0.10f + sin * (height - 0.10f));
        }
        // The copy made by "with" leaves the caller's material alone but replaces its pattern. The
        // first 12 % of every 0.16 in uv.Y is darkened, which draws the ribs.
        var tin = roof with { Pattern = (uv, c) => uv.Y / 0.16f - MathF.Floor(uv.Y / 0.16f) < 0.12f ? c * 0.78f : c };
        mesh.Sheet((t, u) => Arch(t, u * length), tin, 30, 1, new(2.6f, length));
        // The front wall hangs from the arch: "up" is 0 at the roof and 1 on the ground. It sits
        // 0.05 behind the roof's edge, so the roof overhangs it.
        mesh.Sheet((t, up) => Vector3.Lerp(Arch(t, length - 0.05f), corner + new Vector3(length - 0.05f, width * t, 0), up), wall, 30, 4,
            new(1, 1));
        // Moving each arch point 6 % of the way towards the middle of the base gives a trim that
        // follows the curve; at the crown it reaches from 1.04 down to about 0.98.
        mesh.Sheet((t, edge) => Vector3.Lerp(Arch(t, length), corner + new Vector3(length, width / 2, 0), edge * 0.06f), Paint.White, 30,
            1);
        mesh.Sheet((t, edge) => Arch(t, length + 0.03f * edge), Paint.White, 30, 1);
        mesh.Box(corner + new Vector3(length - 0.05f, 0.22f, 0), new(0.03f, 0, 0), new(0, 1.16f, 0), new(0, 0, 0.66f), Paint.Dark);
        // The three leaves cover v 0.22 to 1.07 of a dark opening that goes on to 1.38, so the
        // door appears partly open. They stand in front of the dark box, whose face is at length -
        // 0.02.
        for (var i = 0; i < 3; i++)
            mesh.Box(corner + new Vector3(length - 0.03f, 0.22f + i * 0.29f, 0), new(0.03f, 0, 0), new(0, 0.27f, 0), new(0, 0, 0.66f),
                Paint.Planks(0xFFF2DA));
        mesh.Box(corner + new Vector3(length + 0.01f, 0.20f, 0.66f), new(0.02f, 0, 0), new(0, 1.20f, 0), new(0, 0, 0.05f), Paint.White);
    }

    private static void Tower(Plot plot, float u, float v, Material wall, Material trim)
    {
        var shaft = plot.Box(u, v, 0.86f, 0.86f, 1.36f, wall);
        shaft.Band(0, 0.07f, Paint.Stone(0xC9BFB2), 0.02f);
        shaft.Left.Door(0.14f, Paint.Planks(0x2499B0));
        shaft.Left.Window(0.52f, 0.14f);
        foreach (var face in shaft.Walls) face.Windows(2, 0.70f);
        shaft.Right.Windows(2, 0.14f);
        // Each storey starts from the Top of the one below, so the shaft's height can change
        // alone. The gallery projects 0.12 on each side, hence 0.86 + 0.24 = 1.10.
        var gallery = plot.Box(u - 0.12f, v - 0.12f, 1.10f, 1.10f, 0.08f, trim, shaft.Top);
        var room = plot.Box(u - 0.02f, v - 0.02f, 0.90f, 0.90f, 0.42f, Paint.Glass with { Pattern = null }, gallery.Top);
        // The last post starts at 0.86 and is 0.04 wide, so it ends on the room's corner at 0.90.
        // The posts' height of 0.42 repeats that of the room.
        foreach (var face in room.Walls)
            foreach (var x in new[] { 0f, 0.28f, 0.57f, 0.86f }) face.Panel(x, 0, 0.04f, 0.42f, 0.02f, trim);
        room.Flat(Paint.Lacquer(0xEE5A34), trim, 0.06f, 0.10f);
        plot.Mesh.Beam(new(u + 0.5f, v + 0.4f, room.Top), new(u + 0.5f, v + 0.4f, room.Top + 0.52f), 0.03f, trim);
        plot.Mesh.Ellipsoid(new(u + 0.5f, v + 0.4f, room.Top + 0.54f), new(0.05f), Paint.Lamp(0xFF5A3C), 8);
    }

    private static void CoffeePot(Mesh mesh, Vector3 foot)
    {
        var copper = Paint.Metal(0xE08A4E);
        mesh.Lathe(foot, [new(0.56f, 0), new(0.62f, 0.10f), new(0.56f, 0.52f), new(0.40f, 1.02f), new(0.36f, 1.26f), new(0.46f, 1.40f),
            new(0.46f, 1.46f)], copper, 44);
        mesh.Lathe(foot, [new(0.66f, 0), new(0.66f, 0.06f), new(0.58f, 0.08f)], Paint.Dark, 44);
        // The window ring has radius 0.40, just outside the glass cylinder at 0.385 that fills the
        // space between pot and lid.
        foreach (var wall in Wall.Around(mesh, foot + new Vector3(0, 0, 1.48f), 0.40f, 0.18f, 14)) wall.Window(0.01f, 0, 0.16f, 0.24f,
            copper, cross: false);
        mesh.Lathe(foot + new Vector3(0, 0, 1.46f), [new(0.385f, 0), new(0.385f, 0.28f)], Paint.Glass with { Pattern = null }, 44);
        mesh.Lathe(foot + new Vector3(0, 0, 1.74f), [new(0.50f, 0), new(0.46f, 0.06f), new(0.22f, 0.24f), new(0.05f, 0.28f),
            new(0.08f, 0.34f), new(0.07f, 0.40f), new(0, 0.42f)], copper, 44);
        // The spout narrows from radius 0.13 at the pot to 0.07 at its mouth.
        mesh.Tube(Shaping.Bow(foot + new Vector3(-0.30f, 0.42f, 0.42f), foot + new Vector3(-0.46f, 0.86f, 0.52f),
            foot + new Vector3(-0.34f, 0.72f, 1.02f),
            foot + new Vector3(-0.44f, 0.98f, 1.20f)), t => 0.13f - 0.06f * t, copper, 24, 14);
        mesh.Tube(Shaping.Bow(foot + new Vector3(0.34f, -0.16f, 1.22f), foot + new Vector3(1.00f, -0.40f, 1.30f),
            foot + new Vector3(0.92f, -0.36f, 0.50f),
            foot + new Vector3(0.54f, -0.10f, 0.36f)), 0.055f, Paint.Dark, 26, 10);
        // The reach follows the pot's sloping side. At height 0.42 a straight line between the
        // profile points (0.62, 0.10) and (0.56, 0.52) gives about 0.574, and at 0.86 about 0.451.
        // If the profile changes, the portholes sink in or float.
        foreach (var (degrees, up, reach) in new[] { (8f, 0.42f, 0.575f), (86f, 0.42f, 0.575f), (30f, 0.86f, 0.455f),
            (62f, 0.86f, 0.455f) })
            Wall.Facing(mesh, foot + new Vector3(0, 0, up), reach, degrees, 0.2f).Porthole(0.1f, 0.06f, 0.085f, Paint.Gold);
        Wall.Facing(mesh, foot, 0.60f, 47, 0.30f).ArchedDoor(0.03f, Paint.Planks(0x2F9A8C), 0.24f, 0.42f);
    }

    private static void Windsock(Mesh mesh, Vector3 foot, Material cloth, bool isSock = false)
    {
        mesh.Lathe(foot, [new(0.035f, 0), new(0.025f, 0.98f), new(0, 1.02f)], Paint.White, 12);
        var top = foot + new Vector3(0, 0, 0.90f);
        var path = Shaping.Bow(top, top + new Vector3(-0.22f, 0.18f, 0.03f), top + new Vector3(-0.38f, 0.30f, 0),
            top + new Vector3(-0.48f, 0.36f, -0.10f));
        // The cloth's radius falls from 0.105 to 0.055, or only to 0.085 for a sock, which needs a
        // wide end for its heel.
        mesh.Tube(path, t => 0.105f - (isSock ? 0.02f : 0.05f) * t, cloth, 18, 14);
        if (!isSock) return;
        // The sock's foot is built from the end of the cloth's path. The heel ball, 0.095, is
        // wider than the cloth there and hides the joint; the toe ball has the foot's own radius,
        // 0.088, and closes it.
        var heel = path(1);
        mesh.Ellipsoid(heel, new(0.095f), Paint.Plaster(0x3C6CC8), 12);
        mesh.Tube(t => heel + new Vector3(-0.02f, 0.03f, -0.24f) * t, t => 0.088f, cloth, 8, 14);
        mesh.Ellipsoid(heel + new Vector3(-0.02f, 0.03f, -0.25f), new(0.088f), Paint.Plaster(0x3C6CC8), 12);
    }

    private static Mesh Cow() => Clay.Model(0.40f, figure =>
    {
        // The patches come from noise over the position, so they run on from one part to the next.
        // Because p.X counts too, the two flanks are not mirror images.
        var hide = new FigureMaterial(0xFFFFFF)
        {
            Pattern = (p, white) => Noise.Smooth(new Vector2(p.X * 2.4f + p.Y * 1.6f, p.Z * 2.6f),
                5) > 0.56f ? Colour.Linear(0x54382C) : white,
        };
        // The figure is modelled with y as height and z towards the muzzle, unlike the buildings.
        // Melt blends body, neck and head into one surface, while the legs simply end inside the
        // body.
        figure.Add(Shape.Melt(0.12f, Shape.Ball(new(0, 0.74f, 0), new Vector3(0.32f, 0.32f, 0.56f)),
            Shape.Limb(new(0, 0.82f, 0.4f), new(0, 1.04f, 0.66f), 0.20f, 0.15f),
            Shape.Ball(new(0, 1.12f, 0.76f), new Vector3(0.17f, 0.18f, 0.21f))), hide);
        foreach (var (x, z) in new[] { (-0.19f, -0.36f), (0.19f, -0.36f), (-0.19f, 0.32f), (0.19f, 0.32f) })
            figure.Add(Shape.Limb(new(x, 0.06f, z), new(x, 0.62f, z), 0.085f, 0.11f), hide);
        figure.Add(Shape.Ball(new(0, 1.04f, 0.92f), new Vector3(0.15f, 0.11f, 0.10f)), new(0xFFB8B0));
        figure.Add(Shape.Ball(new(0, 0.46f, -0.26f), new Vector3(0.14f, 0.10f, 0.16f)), new(0xFFB8B0));
        // The factors -1 and 1 mirror ear, horn and eye across x = 0.
        foreach (var side in new[] { -1, 1 })
        {
            figure.Add(Shape.Ball(new(side * 0.24f, 1.18f, 0.68f), new Vector3(0.13f, 0.05f, 0.06f)), hide);
            figure.Add(Shape.Limb(new(side * 0.10f, 1.26f, 0.70f), new(side * 0.17f, 1.42f, 0.70f), 0.035f, 0.015f), new(0xF2E0B8));
            figure.Add(Shape.Ball(new(side * 0.09f, 1.17f, 0.94f), 0.03f), new(0x2A2230) { Gloss = 1 });
        }
        figure.Add(Shape.Limb(new(0, 0.86f, -0.54f), new(0, 0.40f, -0.66f), 0.03f, 0.05f), new(0x54382C));
    });
}
