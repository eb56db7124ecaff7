/*
 * Builds the mesh of an airship yard for the studio catalogue, in two colour variants. Works hands
 * over two delegates, and a call of either runs Yard, which creates a fresh Plot and has the
 * helpers add their shapes to its mesh before returning it. Hangar and Airship need only the mesh,
 * while Tower and Workshop take the plot because they also place boxes on it. The helpers share no
 * changing state apart from that mesh, but they do depend on common coordinates, so moving one
 * part can detach another.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class AirshipYard : ICatalogue
{
    /// <summary>
    /// The roof spans u from Middle - Half = 0.30 to Middle + Half = 2.86, and v from Back to Gate.
    /// Airship uses Middle too, so changing it shifts hangar and airship together, while the floor
    /// and the flowerpot in Yard keep their fixed positions.
    /// </summary>
    private const float Middle = 1.58f, Half = 1.28f, Back = 0.22f, Gate = 2.36f, High = 1.86f;
    private static readonly Material Brass = Paint.Metal(0xF2B436);

    /// <summary>
    /// The 4 matches the Plot(4, 4) made in Yard, so change both together. The gate ornament is
    /// built inside the delegate and arrives as a finished mesh that Yard only has to place.
    /// </summary>
    public IEnumerable<IStudioWork> Works => GridObject.Building("airshipYard", 4,
        () => Yard(0xFF7A5C, 0xFFD25A, 0xE8503C, Ropes.Anchor(Paint.Metal(0x5A6A84)).Scaled(0.62f, Vector3.Zero)),
        () => Yard(0x2FB0B8, 0xFFF4DC, 0x2F86C8, Post.Letterbox(0xE8503C).Scaled(1.3f, Vector3.Zero)));

    /// <summary>An airship yard on 4×4 tiles. The airship is tied to a flowerpot, and a stolen minute hand holds the wind sock.</summary>
    private static Mesh Yard(uint cloth, uint other, uint accent, Mesh atTheGate)
    {
        var plot = new Plot(4, 4, Paint.Lawn);
        var mesh = plot.Mesh;
        plot.Box(0.24f, 0.24f, 2.72f, 3.62f, 0.010f, Paint.Tiles(0xE2D8C8, 0.26f));
        plot.Box(2.90f, 2.62f, 0.86f, 0.34f, 0.010f, Paint.Paving);
        Hangar(mesh, accent);
        Airship(mesh, cloth, other);
        Tower(plot, new(3.42f, 0.56f, Plot.Slab), accent);
        Workshop(plot, accent);

        Vector3 pot = new(2.10f, 3.74f, Plot.Slab);
        mesh.Lathe(pot, [new(0.085f, 0), new(0.125f, 0.15f), new(0.145f, 0.15f), new(0.145f, 0.20f), new(0.11f, 0.20f), new(0, 0.18f)],
            Paint.Plaster(0xE07A4A), 24);
        for (var i = 0; i < 9; i++)
        {
            // The step of 2.39996 radians is the golden angle, about 137.5 degrees, so successive
            // flowers do not line up. The square root spreads them evenly over the disc: flower 0
            // is at the centre, flower 2 at 0.10 * sqrt(2 / 8) = 0.05 and flower 8 at 0.10.
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            var reach = 0.10f * MathF.Sqrt(i / 8f);
            var flower = pot + new Vector3(cos * reach, sin * reach, 0.25f + 0.06f * Noise.Hash(i, 2));
            mesh.Ellipsoid(flower - new Vector3(0, 0, 0.04f), new(0.045f), Paint.Hedge, 8);
            mesh.Ellipsoid(flower, new(0.034f), Plants.Blossom(i), 8);
        }
        // The upper end must stay inside the airship's brass end cap. The hull ends at v = 1.92 +
        // 1.66 = 3.58 and the cap reaches 3.675, both at height 1.02, so move this point whenever
        // centre or half changes in Airship.
        mesh.Rope(new(Middle, 3.60f, 1.06f), pot + new Vector3(0, -0.02f, 0.17f), 0.05f, 0.018f);
        mesh.Ring(pot + new Vector3(0, 0, 0.135f), new(0.130f, 0, 0), new(0, 0.130f, 0), 0.018f, Ropes.Hemp, 24, 6);
        mesh.Put(atTheGate, new(0.30f, 3.00f, 0.04f), heading: 15);
        // The seed is derived from the position, so moving a bush may also change its seed: (0.22,
        // 3.78) gives 1.54 + 3.78 = 5.32, cut to 5.
        foreach (var (u, v) in new[] { (0.22f, 3.78f), (0.42f, 3.86f), (3.80f, 2.44f), (3.84f, 3.84f), (3.62f, 3.86f), (3.86f, 3.60f) })
            mesh.Bush(u, v, 0.12f, seed: (int)(u * 7 + v), flowers: true);
        mesh.Tree(3.70f, 3.28f, 0.74f, seed: 3);
        return mesh;
    }

    /// <summary>Returns a position on the arched roof: 0 is the left eave, 1 the right one.</summary>
    private static Vector3 Arch(float t, float v, float grown = 0)
    {
        // The cosine sets u and the sine sets the height, and the power of 0.86 makes the
        // shoulders fuller than those of an ellipse. A positive grown moves the surface outwards
        // and a negative one inwards. At the eaves the sine is zero, so grown shifts the point
        // only sideways.
        var (sin, cos) = MathF.SinCos(MathF.PI * t);
        // The sine of a rounded pi can fall just below zero, and a negative base with a fractional
        // exponent gives NaN, hence the lower limit.
        return new(Middle - cos * (Half + grown), v, Plot.Slab + MathF.Pow(MathF.Max(0, sin), 0.86f) * (High + grown));
    }

    /// <summary>
    /// Stacks its layers on the Arch surface through the grown argument: planks at -0.07, slates at
    /// 0, ribs at 0.012, skylight frames at 0.030 and glass at 0.040. Keep that order and the gaps,
    /// or one layer will hide or cut into the next.
    /// </summary>
    private static void Hangar(Mesh mesh, uint accent)
    {
        const float girth = 4.7f;
        var slate = Paint.Plaster(0x66789E) with
        {
            Pattern = (uv, c) =>
            {
                // Slates measure 0.115 by 0.13, and odd rows shift by half a slate. For uv (0.20,
                // 0.13) the row is 1 and the column 1.5, which is no joint, so the shade comes
                // from Hash(1, 1) and is the same across that whole slate.
                var row = (int)MathF.Floor(uv.X / 0.115f);
                var column = uv.Y / 0.13f + (row & 1) * 0.5f;
                var isJoint = uv.X / 0.115f - row < 0.15f || column - MathF.Floor(column) < 0.10f;
                return c * (isJoint ? 0.70f : 0.90f + 0.24f * Noise.Hash(row, (int)MathF.Floor(column)));
            },
        };
        mesh.Sheet((t, along) => Arch(t, float.Lerp(Back, Gate, along)), slate, 64, 2, new(girth, Gate - Back));
        mesh.Sheet((t, along) => Arch(t, float.Lerp(Back, Gate, along), -0.07f), Paint.Planks(0xE8C890), 48, 2, new(girth, Gate - Back));
        // Fills the back of the hangar with an upright wall. For each t the sheet rises from the
        // slab to the roof height at that t, so the top edge follows the arch and the height
        // shrinks to nothing at the eaves.
        mesh.Sheet((t, up) => Arch(t, Back + 0.03f) with { Z = float.Lerp(Plot.Slab, Arch(t, Back).Z, up) }, Paint.Siding(0xF2D8A8), 40, 1,
            new(2.6f, 1.6f));
        // Arch describes the roof only for t from 0 to 1, so the ribs clamp t. The extra height is
        // zero inside that range.
        foreach (var (v, thick) in new[] { (Back, 0.045f), (0.93f, 0.036f), (1.64f, 0.036f), (Gate, 0.085f) })
            mesh.Tube(t => Arch(Math.Clamp(t, 0, 1), v, 0.012f) + new Vector3(0, 0, t - Math.Clamp(t, 0, 1)), thick, Paint.White, 60, 10);
        // Skylights, the only visible part of the right side of the roof.
        for (var i = 0; i < 3; i++)
            foreach (var t in new[] { 0.24f, 0.76f })
            {
                // The skylights cover v 0.42 to 0.78, 1.13 to 1.49 and 1.84 to 2.20, which leaves
                // the middle ribs at 0.93 and 1.64 in the gaps. Check both lists when you move
                // either.
                var v = 0.42f + i * 0.71f;
                mesh.Sheet((x, y) => Arch(t + (y - 0.5f) * 0.13f, v + x * 0.36f, 0.030f), Paint.White, 2, 6);
                mesh.Sheet((x, y) => Arch(t + (y - 0.5f) * 0.105f, v + 0.03f + x * 0.30f, 0.040f), Paint.Glass, 2, 6);
            }
        mesh.Flag(new(Middle, Gate - 0.04f, Plot.Slab + High + 0.06f), 0.30f, accent);
    }

    private static void Airship(Mesh mesh, uint cloth, uint other)
    {
        var (first, second) = (Colour.Linear(cloth), Colour.Linear(other));
        // With half = 1.66 the hull runs from v = 0.26 to 3.58. The near end just clears the back
        // wall at 0.25, so a longer hull or a lower centre.Y would push it through.
        Vector3 centre = new(Middle, 1.92f, 1.02f);
        const float half = 1.66f, wide = 0.71f;
        Vector3 At(float around, float t, float grown = 0)
        {
            // t runs from the far end (0) to the end inside the hangar (1). The radius is 0.71 at
            // t = 0.5 and zero at both tips, and the limit at zero keeps rounding from giving
            // MathF.Pow a negative base.
            var along = MathF.Cos(MathF.PI * t);
            var girth = wide * MathF.Pow(MathF.Max(0, 1 - along * along), 0.56f) + grown;
            var (sin, cos) = MathF.SinCos(around * MathF.Tau);
            return centre + new Vector3(cos * girth, along * half, sin * girth);
        }
        mesh.Sheet((around, t) => At(around, t), new(first)
        {
            Gloss = 0.35f,
            Pattern = (uv, _) =>
            {
                // The half added here puts the sheet's closing edge in the middle of a gore. uv.X
                // = 0 gives 0.5 and uv.X = 1 gives 16.5, both even, so the two halves share one
                // colour. An odd number of gores would leave a visible break there.
                var gore = uv.X * 16 + 0.5f;
                var seam = MathF.Abs(gore - MathF.Round(gore)) < 0.045f;
                return ((int)gore % 2 == 0 ? first : second) * (seam ? 0.80f : 1);
            },
        }, 128, 50);
        foreach (var t in new[] { 0.20f, 0.36f }) mesh.Tube(x => At(x, t, 0.004f), 0.016f, Paint.White, 64, 6);
        mesh.Turn(centre + new Vector3(0, half - 0.075f, 0), Vector3.UnitY, [new(0.30f, -0.045f), new(0.27f, 0.02f), new(0.13f, 0.075f),
            new(0.05f, 0.10f), new(0.05f, 0.15f), new(0, 0.17f)], Brass, 28);

        // The gondola is boxed on a separate Plot but uses the yard's own coordinates, so it is
        // merged without an offset.
        var car = new Plot(1, 1);
        var gondola = car.Box(Middle - 0.17f, 2.50f, 0.34f, 0.66f, 0.20f, Paint.Planks(0xB8703C), 0.08f);
        gondola.Band(0.17f, 0.04f, Brass, 0.02f);
        gondola.Band(0, 0.03f, Brass, 0.012f);
        gondola.Left.Window(0.07f, 0.06f, 0.20f, 0.09f, cross: false);
        for (var i = 0; i < 4; i++) gondola.Right.Porthole(0.09f + i * 0.16f, 0.105f, 0.042f, Brass);
        mesh.Merge(car.Mesh, Vector3.Zero);
        // The struts start at 0.28, the gondola's lift of 0.08 plus its height of 0.20, and spread
        // by 1.4 on their way up to the hull.
        foreach (var v in new[] { 2.56f, 3.08f })
            foreach (var u in new[] { -0.13f, 0.13f }) mesh.Beam(new(Middle + u, v, 0.28f), new(Middle + u * 1.4f, v, 0.52f), 0.022f,
                Paint.Dark);
        foreach (var side in new[] { -1, 1 })
        {
            Vector3 engine = new(Middle + side * 0.82f, 2.74f, 0.62f);
            mesh.Beam(engine, engine - new Vector3(side * 0.30f, 0, -0.06f), 0.045f, Paint.White);
            mesh.Turn(engine - new Vector3(0, 0.14f, 0), Vector3.UnitY, [new(0, 0), new(0.055f, 0.02f), new(0.075f, 0.12f),
                new(0.07f, 0.26f), new(0, 0.28f)], Paint.Lacquer(0x3F5F86), 18);
            mesh.Put(Propeller(0.25f), engine + new Vector3(0, 0.16f, 0), heading: 0);
        }
    }

    /// <summary>Builds a propeller with three blades in the plane of u and z.</summary>
    private static Mesh Propeller(float reach)
    {
        // Returns a new mesh around the origin, so callers can place and lean it freely.
        var mesh = new Mesh();
        for (var blade = 0; blade < 3; blade++)
        {
            var (sin, cos) = MathF.SinCos(blade * MathF.Tau / 3 + 0.5f);
            Vector3 along = new(cos, 0, sin), across = new(-sin, 0, cos);
            // Adding half of UnitY to the width direction gives the blade its pitch, and the root
            // of the sine shapes its width: 0.23 of reach at the hub, 0.42 near the middle and
            // 0.13 at the tip.
            mesh.Sheet((x, t) => along * (t * reach) + (across + Vector3.UnitY * 0.5f) * ((x - 0.5f) * reach * 0.42f
                * MathF.Sqrt(MathF.Max(0.02f, MathF.Sin(0.3f + t * 2.75f)))), Brass, 4, 12);
        }
        mesh.Turn(new(0, -0.03f, 0), Vector3.UnitY, [new(reach * 0.17f, 0), new(reach * 0.17f, 0.03f), new(0, 0.10f)],
            Paint.Lacquer(0xE8503C), 16);
        return mesh;
    }

    /// <summary>
    /// Stacks a lattice mast, a deck with a glazed cabin and the wind sock, with every height
    /// measured from foot.
    /// </summary>
    private static void Tower(Plot plot, Vector3 foot, uint accent)
    {
        var (mesh, steel) = (plot.Mesh, Paint.Lacquer(accent));
        const float top = 2.30f;
        Vector3 Corner(int i, float z)
        {
            // The mast narrows from a half width of 0.34 at the foot to 0.12 at the top. Corners
            // are numbered around the square, so (i + 1) % 4 is a neighbour and the braces never
            // cross the inside.
            var half = float.Lerp(0.34f, 0.12f, z / top);
            return foot + new Vector3(i is 1 or 2 ? half : -half, i >= 2 ? half : -half, z);
        }
        plot.Box(foot.X - 0.42f, foot.Y - 0.42f, 0.84f, 0.84f, 0.06f, Paint.Stone(0xD8D2CA));
        const int levels = 5;
        for (var i = 0; i < 4; i++)
        {
            mesh.Beam(Corner(i, 0), Corner(i, top), 0.050f, steel);
            for (var level = 0; level < levels; level++)
            {
                // The power of 1.25 makes the bays shorter towards the top: the levels lie at
                // about 0.56, 1.09, 1.57, 1.99 and 2.30. Each high equals the next low, so the
                // braces meet.
                float low = top * (1 - MathF.Pow(1 - level / (float)levels, 1.25f)),
                    high = top * (1 - MathF.Pow(1 - (level + 1f) / levels, 1.25f));
                mesh.Beam(Corner(i, low), Corner((i + 1) % 4, high), 0.028f, Paint.White);
                mesh.Beam(Corner((i + 1) % 4, low), Corner(i, high), 0.028f, Paint.White);
                mesh.Beam(Corner(i, high), Corner((i + 1) % 4, high), 0.034f, steel);
            }
        }
        var deck = foot + new Vector3(0, 0, top);
        mesh.Lathe(deck, [new(0.10f, -0.10f), new(0.29f, 0), new(0.29f, 0.05f), new(0, 0.05f)], Paint.White, 32, sharp: true);
        mesh.Lathe(deck, [new(0.285f, 0.05f), new(0.285f, 0.15f), new(0.265f, 0.15f), new(0.265f, 0.05f)], steel, 32, sharp: true);
        mesh.Lathe(deck, [new(0.13f, 0.05f), new(0.13f, 0.24f)], Paint.Glass, 16);
        mesh.Lathe(deck, [new(0.19f, 0.24f), new(0.06f, 0.36f), new(0, 0.37f)], steel, 24);

        Vector3 pole = deck + new Vector3(0, 0, 0.34f), tip = pole + new Vector3(0, 0, 0.62f);
        mesh.MinuteHand(pole, tip, 0.045f);
        Vector3 hoop = tip - new Vector3(0, 0, 0.20f) + Iso.ScreenRight * 0.05f;
        // The sock droops by 0.10t + 0.14t², which is 0.24 at its end, while its radius shrinks
        // from 0.115 to 0.060.
        mesh.Tube(t => hoop + Iso.ScreenRight * (t * 0.62f) - new Vector3(0, 0, 0.10f * t + 0.14f * t * t), t => 0.115f - 0.055f * t,
            Paint.Plaster(0xFF5A3C) with { Glow = 0.15f, Pattern = (uv, c) => (int)(uv.Y * 2.5f) % 2 == 0 ? c : new(1, 0.98f, 0.92f) },
            20, 24);
    }

    /// <summary>Adds the repair shop for propellers.</summary>
    private static void Workshop(Plot plot, uint accent)
    {
        var mesh = plot.Mesh;
        var shop = plot.Box(3.00f, 1.36f, 0.74f, 1.00f, 0.52f, Paint.Siding(0xFFF0D0));
        shop.Band(0, 0.06f, Paint.Stone(0xC9BFB2), 0.015f);
        shop.Gable(0.30f, Paint.RoofTiles(accent), Paint.Siding(0xFFF0D0), alongV: true, overhang: 0.07f);
        shop.Left.Door(0.12f, Paint.Planks(0x2F8F96), 0.24f, 0.36f);
        shop.Left.Window(0.48f, 0.16f, 0.16f, 0.19f);
        shop.Right.Windows(3, 0.17f, 0.18f, 0.21f, flowers: true);
        // Hangs on the gable: u 3.37 is the middle of the shop, and v 2.41 lies 0.05 in front of
        // its wall at 1.36 + 1.00 = 2.36.
        mesh.Put(Propeller(0.13f), new(3.37f, 2.41f, 0.68f));

        var trestle = new Vector3(2.98f, 3.20f, 0.24f);
        foreach (var side in new[] { -0.17f, 0.17f })
            foreach (var spread in new[] { -0.12f, 0.12f })
                mesh.Beam(trestle + new Vector3(side, spread, -0.22f), trestle + new Vector3(side, 0, 0), 0.035f, Paint.Wood);
        mesh.Beam(trestle - new Vector3(0.24f, 0, 0), trestle + new Vector3(0.24f, 0, 0), 0.045f, Paint.Wood);
        mesh.Put(Propeller(0.34f), trestle + new Vector3(0, 0.06f, 0.16f), lean: -20);
        foreach (var (u, v) in new[] { (2.62f, 2.60f), (2.80f, 2.54f) }) mesh.Barrel(new(u, v, Plot.Slab), Vector3.UnitZ, 0.085f, 0.22f,
            0x4F86B8);
        plot.Box(2.46f, 3.56f, 0.20f, 0.18f, 0.16f, Paint.Planks(0xD8A05A));
        plot.Box(2.60f, 3.70f, 0.15f, 0.14f, 0.12f, Paint.Planks(0xC98B4E));
    }
}
