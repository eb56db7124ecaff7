/*
 * Builds a beach scene round a stranded galleon. Stranded places the dunes, gangplank, anchor,
 * animals and palms in tile coordinates and puts in the finished ship, slightly tilted. Galleon
 * builds that ship round its own origin, with the bow towards -x, and calls Terrace, Mast, Nest
 * and Washing to fit it out. Those helpers take fixed positions, so masts, crow's nest and washing
 * lines must be moved together.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class Flagship : ICatalogue
{
    private const uint Teal = 0x1FA8A8;
    private static readonly Material Gold = Paint.Gold, Timber = Paint.Siding(0xA8683A), Deck = Paint.Planks(0xDCA664);

    public IEnumerable<IStudioWork> Works => GridObject.Building("flagship", 4, Stranded);

    /// <summary>A stranded galleon on 4×4 tiles. A crow lives in its crow's nest, which has curtains.</summary>
    private static Mesh Stranded()
    {
        var (mesh, plot) = (new Mesh(), new Plot(4, 4));
        mesh.Dune(1.96f, 1.94f, 1.82f, 0.16f, 2, 0xFFEBB8);
        mesh.Dune(0.95f, 2.30f, 0.80f, 0.30f, 6, 0xFFEBB8);
        mesh.Dune(2.70f, 2.46f, 0.90f, 0.22f, 8, 0xFFEBB8);
        mesh.Put(Galleon(), new(1.98f, 1.62f, 0.04f), heading: 0, lean: 7);

        // The plank falls 0.64 over 0.86, from the ship's side to 0.10 above the ground. It is
        // placed in tile coordinates, as are the ropes and posts, so it doesn't follow when the
        // ship is moved or tilted.
        mesh.Box(new(2.24f, 2.34f, 0.74f), new(0.26f, 0, 0), new(0, 0.86f, -0.64f), new(0, 0, 0.04f), Paint.Wood);
        foreach (var u in new[] { 2.24f, 2.48f }) mesh.Rope(new(u, 2.36f, 0.92f), new(u, 3.18f, 0.30f), 0.05f, 0.016f);
        foreach (var u in new[] { 2.24f, 2.48f }) mesh.Beam(new(u, 3.18f, 0), new(u, 3.18f, 0.32f), 0.045f, Paint.Wood);
        mesh.Put(Ropes.Anchor(Paint.Metal(0x5A6A84)), new(0.62f, 3.00f, 0.06f), heading: -20, lean: -14, scale: 0.62f);
        mesh.Tube(Shaping.Bow(new(0.60f, 2.98f, 0.62f), new(0.60f, 2.6f, 0.5f), new(0.62f, 2.3f, 0.6f), new(0.66f, 2.02f, 1.00f)), 0.024f,
            Ropes.Hemp, 24, 6);
        foreach (var (u, v, cloth) in new[] { (1.40f, 3.20f, 0xE8503Cu), (3.10f, 3.16f, 0xF5A92Eu) })
        {
            mesh.Put(Umbrellas.Umbrella(cloth, 0xFFFFFF, 0.30f, 0.58f), new(u, v, 0.02f));
            plot.Box(u + 0.12f, v + 0.10f, 0.40f, 0.17f, 0.05f, Paint.Stripes(cloth, 0xFFFFFF), 0.02f);
        }
        foreach (var (u, v, size) in new[] { (1.86f, 3.04f, 0.12f), (2.02f, 3.20f, 0.11f), (3.30f, 2.76f, 0.13f) }) mesh.Barrel(new(u, v,
            0.02f), Vector3.UnitZ, size, size * 2.1f);
        mesh.Barrel(new(1.70f, 3.30f, 0.12f), new(1, 0.25f, 0), 0.11f, 0.24f);
        // The gull stands on the third barrel: 0.02 + 0.13 * 2.1 gives a top of 0.293.
        mesh.Put(Animals.Gull(), new(3.30f, 2.76f, 0.29f), heading: 70);
        mesh.Put(Animals.Crab(), new(2.70f, 3.46f, 0.02f), heading: 50, scale: 1.2f);
        mesh.Palm(0.40f, 0.86f, 1.30f, 3);
        mesh.Palm(3.62f, 0.50f, 1.45f, 6);
        mesh.Palm(3.70f, 0.92f, 1.05f, 8);
        // AboveGround works on the finished mesh, so anything new has to be added before this
        // line.
        return mesh.AboveGround();
    }

    /// <summary>
    /// Builds the ship. Its bow points to the upper left, so that the stern and one side are visible; the origin is the middle of the keel.
    /// </summary>
    private static Mesh Galleon()
    {
        // The plot serves as a holder for the ship. mesh is the plot's own mesh, so what Terrace
        // adds through plot.Mesh joins the rest.
        var plot = new Plot(1, 1);
        var mesh = plot.Mesh;
        var hull = new Hull(3.40f, 1.28f, 0.86f) { Stern = 0.80f, Sheer = 0.30f, Draught = 0.20f };
        mesh.Put(hull.Build(Timber, Deck, Gold, Paint.Lacquer(Teal), 0.16f), Vector3.Zero, heading: 180);
        // Gives a point on the hull, from the waterline at up = 0 to the rail at up = 1. The hull
        // was put in with a half turn, so x and y change sign here too; without that the ports
        // would be on the opposite side and run the wrong way.
        Vector3 At(float t, float up) => Vector3.Lerp(hull.Waterline(t, -1), hull.Rail(t, -1), up) * new Vector3(-1, -1, 1);
        for (var i = 0; i < 6; i++)
        {
            var port = At(0.20f + i * 0.095f, 0.50f) + new Vector3(0, 0.03f, 0);
            mesh.Box(port - new Vector3(0.085f, 0.05f, 0.075f), new(0.17f, 0, 0), new(0, 0.06f, 0), new(0, 0, 0.15f), Gold);
            // The dark opening reaches 0.008 further out than the gold frame, so it shows in front
            // of it.
            mesh.Box(port - new Vector3(0.060f, 0.05f, 0.050f), new(0.12f, 0, 0), new(0, 0.068f, 0), new(0, 0, 0.10f), Paint.Dark);
            mesh.Box(port + new Vector3(-0.085f, 0, 0.075f), new(0.17f, 0, 0), new(0, 0.12f, 0.03f), new(0, 0, 0.022f),
                Paint.Lacquer(0xE8503C));
            // Only ports 1, 3 and 5 get flowers: leaves and blossoms in turn, with the blossoms
            // 0.015 higher.
            if (i % 2 == 0) continue;
            for (var k = 0; k < 4; k++) mesh.Ellipsoid(port + new Vector3(-0.045f + k * 0.03f, 0.05f, -0.03f + 0.015f * (k % 2)),
                new(0.034f), k % 2 == 0 ? Paint.Hedge : Plants.Blossom(i + k), 7);
        }

        var quarter = plot.Box(0.78f, -0.50f, 0.92f, 1.00f, 0.46f, Timber, 0.84f);
        // The poop starts at quarter.Top, and its deck, lanterns and umbrellas use Top too, so
        // they follow a change of height. The masts below have fixed heights and don't.
        var poop = plot.Box(1.20f, -0.47f, 0.52f, 0.94f, 0.42f, Timber, quarter.Top);
        foreach (var castle in new[] { quarter, poop })
        {
            castle.Band(castle.Size.Z - 0.02f, 0.045f, Gold, 0.035f);
            plot.Box(castle.Min.X, castle.Min.Y, castle.Size.X, castle.Size.Y, 0.012f, Deck, castle.Top + 0.028f);
        }
        for (var i = 0; i < 2; i++) quarter.Left.Arched(0.50f + i * 0.20f, 0.10f, 0.13f, 0.25f, Gold, cross: false);
        quarter.Left.ArchedDoor(0.13f, Paint.Planks(0xE8503C), 0.17f, 0.34f, Gold);
        for (var i = 0; i < 2; i++) poop.Left.Porthole(0.15f + i * 0.22f, 0.21f, 0.065f, Gold);
        for (var i = 0; i < 4; i++) quarter.Right.Arched(0.07f + i * 0.235f, 0.08f, 0.15f, 0.29f, Gold);
        for (var i = 0; i < 3; i++) poop.Right.Arched(0.11f + i * 0.27f, 0.08f, 0.17f, 0.27f, Gold);
        var gallery = plot.Box(1.56f, -0.46f, 0.16f, 0.92f, 0.36f, Timber, 0.46f);
        gallery.Band(-0.03f, 0.05f, Gold, 0.03f);
        for (var i = 0; i < 4; i++) gallery.Right.Arched(0.06f + i * 0.215f, 0.05f, 0.14f, 0.25f, Gold);
        foreach (var v in new[] { -0.42f, 0, 0.42f })
        {
            Vector3 lamp = new(1.70f, v, poop.Top + 0.03f);
            mesh.Lathe(lamp, [new(0.02f, 0), new(0.02f, 0.07f), new(0.055f, 0.08f), new(0.07f, 0.20f)], Paint.Lamp(0xFFE08A), 12);
            mesh.Lathe(lamp + new Vector3(0, 0, 0.20f), [new(0.085f, 0), new(0.03f, 0.05f), new(0, 0.09f)], Gold, 12);
        }
        Terrace(plot, new(0.92f, 0.22f, quarter.Top + 0.04f), 0xE8503C);
        Terrace(plot, new(1.40f, 0.04f, poop.Top + 0.04f), 0xF5A92E);
        Terrace(plot, new(0.20f, 0.30f, 0.72f), 0xE9508C);
        Terrace(plot, new(-0.86f, 0.18f, 0.78f), 0xF5A92E);

        // The feet stand at x = 0.96, 0.02 and -0.98, from stern to bow. The first starts at 1.28,
        // on the quarterdeck. The nest repeats the middle mast's x and sits 0.18 below its top at
        // 3.04, and the washing lines end close to these masts.
        Mast(mesh, new(0.96f, -0.06f, 1.28f), 1.30f, 0.44f);
        Mast(mesh, new(0.02f, 0, 0.70f), 2.34f, 0.60f);
        Mast(mesh, new(-0.98f, 0, 0.74f), 1.92f, 0.50f);
        mesh.Beam(new(-1.46f, 0, 1.06f), new(-2.02f, 0, 1.46f), 0.07f, Paint.Trunk);
        Nest(mesh, new(0.02f, 0, 2.86f));
        Washing(mesh, new(0.92f, 0.04f, 1.98f), new(0.06f, 0.04f, 1.70f), 2);
        Washing(mesh, new(-0.02f, 0.04f, 1.62f), new(-0.94f, 0.04f, 1.66f), 5);
        return mesh;
    }

    private static void Terrace(Plot plot, Vector3 place, uint cloth)
    {
        // The table is a disc 0.13 to 0.15 above the place, on the same axis as the umbrella,
        // whose pole thus carries it.
        plot.Mesh.Put(Umbrellas.Umbrella(cloth, 0xFFFFFF, 0.18f, 0.38f), place);
        plot.Mesh.Lathe(place, [new(0.08f, 0.13f), new(0.08f, 0.15f), new(0, 0.15f)], Paint.White, 14);
    }

    /// <summary>Adds a mast. Its yards are turned, so that the fronts of the sails are visible.</summary>
    private static void Mast(Mesh mesh, Vector3 foot, float height, float half)
    {
        mesh.Lathe(foot, [new(0.065f, 0), new(0.036f, height), new(0.055f, height + 0.01f), new(0, height + 0.05f)], Paint.Trunk, 14);
        mesh.Flag(foot + new Vector3(0, 0, height), 0.20f, 0xE8503C);
        // The two directions are at right angles: the yards lie along the first, and the sails
        // belly out along the second.
        Vector3 along = Vector3.Normalize(new(0.62f, -0.78f, 0)), ahead = new(0.78f, 0.62f, 0);
        foreach (var (at, wide, drop) in new[] { (0.94f, 0.74f, 0.36f), (0.70f, 1f, 0.52f) })
        {
            // A mast under 1.5 gets only its upper yard. Of the three masts that is the one of
            // 1.30.
            if (height < 1.5f && at < 0.9f) continue;
            var yard = foot + new Vector3(0, 0, height * at) + ahead * 0.05f;
            var reach = half * wide;
            mesh.Beam(yard - along * reach * 1.12f, yard + along * reach * 1.12f, 0.045f, Paint.Trunk);
            // x runs across the sail and y downwards. The cloth widens from 90% to 104% of reach,
            // and its lower edge is 16% higher in the middle. The belly is 0 at the yard but not
            // at the bottom, as sin(2.7) is still 0.43.
            mesh.Sheet((x, y) => yard + along * ((x * 2 - 1) * reach * (0.90f + 0.14f * y)) + ahead
                * (0.18f * MathF.Sin(y * 2.7f) * (0.45f + 0.55f * MathF.Sin(x * MathF.PI)))
                - new Vector3(0, 0, 0.02f + y * drop * (1 - 0.16f * MathF.Sin(x * MathF.PI))), Paint.Plaster(0x2CC0BC) with
                {
                    Glow = 0.12f,
                    Pattern = (uv, c) => uv.X * 6 % 1 < 0.05f ? c * 0.74f : uv.Y > 0.90f ? Colour.Linear(0xFFF4DC) : c
                        * (0.94f + 0.12f * uv.Y),
                }, 24, 14);
        }
    }

    private static void Nest(Mesh mesh, Vector3 foot)
    {
        // The profile goes up the outside, over the rim at 0.17 and down to a floor at 0.05, so
        // the basket is hollow.
        mesh.Lathe(foot, [new(0.05f, -0.06f), new(0.17f, 0), new(0.20f, 0.17f), new(0.17f, 0.17f), new(0.15f, 0.05f), new(0, 0.05f)],
            Paint.Planks(0xC98B4E), 22);
        mesh.Ring(foot + new Vector3(0, 0, 0.17f), new(0.19f, 0, 0), new(0, 0.19f, 0), 0.018f, Gold, 24, 6);
        mesh.Put(Birds.Crow(), foot + new Vector3(0.07f, 0.07f, 0.13f), heading: 45, scale: 1.25f);
        // Here ahead is an offset of about 0.17 towards the viewer's corner, not a unit vector;
        // the curtains scale it for their distance and their folds.
        Vector3 across = new(0.7071f, -0.7071f, 0), ahead = new(0.12f, 0.12f, 0);
        foreach (var side in new[] { -1, 1 })
        {
            mesh.Beam(foot + ahead + across * side * 0.17f + new Vector3(0, 0, 0.15f), foot + ahead + across * side * 0.17f
                + new Vector3(0, 0, 0.50f), 0.024f, Paint.Wood);
            // The inner edge is 0.04 from the middle at the top and draws back to 0.11 about two
            // thirds down, which opens a gap for the crow. The cloth ends at 0.18, just above the
            // rim.
            mesh.Sheet((x, y) => foot + ahead * 1.1f + across * side * (0.17f - x * (0.13f - 0.07f * MathF.Sin(y * 2.4f))) + ahead * 0.10f
                * MathF.Sin(x * 16) + new Vector3(0, 0, 0.49f - y * 0.31f),
                Paint.Plaster(0xFF8AB8) with
                {
                    Glow = 0.2f,
                    Pattern = (uv, c) => (uv.X * 3 % 1 - 0.5f) * (uv.X * 3 % 1 - 0.5f)
                    + (uv.Y * 4 % 1 - 0.5f) * (uv.Y * 4 % 1 - 0.5f) < 0.07f ? Vector3.One : c
                }, 12, 10);
        }
        mesh.Beam(foot + ahead - across * 0.20f + new Vector3(0, 0, 0.50f), foot + ahead + across * 0.20f + new Vector3(0, 0, 0.50f),
            0.028f, Gold);
    }

    private static void Washing(Mesh mesh, Vector3 from, Vector3 to, int seed)
    {
        uint[] colours = [0xFFFFFF, 0xE8503C, 0xFFD23C, 0x7AC8F0, 0xFF9CC0, 0x9ADC8A];
        // The sag is 0 at both ends and deepest at t = 0.5, with 0.36 / 4 = 0.09. The clothes hang
        // from the same function, so they follow the rope.
        Vector3 At(float t) => Vector3.Lerp(from, to, t) - new Vector3(0, 0, 0.36f * t * (1 - t));
        mesh.Tube(At, 0.012f, Ropes.Hemp, 14, 6);
        for (var i = 0; i < 5; i++)
        {
            // Five pieces, each 0.115 wide, start 0.165 apart, so the last ends at 0.875 and stays
            // on the rope. The colour index takes five successive values modulo 6, so no colour
            // comes twice on a line.
            var start = 0.10f + i * 0.165f;
            var wide = 0.115f;
            var drop = 0.15f + 0.10f * Noise.Hash(i, seed);
            mesh.Sheet((x, y) => At(start + x * wide) + new Vector3(0, 0.025f * MathF.Sin(y * 3 + i), -y * drop),
                Paint.Plaster(colours[(i + seed) % 6]) with { Glow = 0.15f }, 4, 5);
        }
    }
}
