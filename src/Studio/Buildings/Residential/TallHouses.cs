/*
 * Supplies three groups of taller buildings: narrow brick townhouses, balcony flats and round
 * towers. Each public builder creates a plot, stacks its storeys by a fixed storey height, adds
 * its details and returns the mesh of that plot. The private helpers append to that same mesh,
 * which most of them reach through the Wall they are given, so walls must come from a body on the
 * right plot. Helpers that take a Wall measure along it and up from its base, while
 * GrandfatherClock takes a position on the tile.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Houses with more than two storeys.</summary>
public sealed class TallHouses : ICatalogue
{
    /// <summary>
    /// Variants that leave out the number of storeys get the default of their builder: 3 for the
    /// townhouse, 5 for the flats and 11 for the tower.
    /// </summary>
    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Building("townhouse", 1,
            () => Townhouse(new(0xE58A62, 0x5B6C92, 0x2E8F86)),
            () => Townhouse(new(0xF2C07A, 0xC8503C, 0x3A6FA8), storeys: 4),
            () => Townhouse(new(0xD8553F, 0x3FA08C, 0xF5A92E)),
            () => Townhouse(new(0xBFE3F7, 0x7A62C8, 0xE9508C), storeys: 4)),
        .. GridObject.Building("balconyHouse", 2,
            () => Apartments(new(0xFFE7C2, 0xFFFFFF, 0xF2775A)),
            () => Apartments(new(0xD6ECF6, 0xFFFFFF, 0x4FA8C8), storeys: 4),
            () => Apartments(new(0xFFD3DC, 0xFFFFFF, 0x7A62C8)),
            () => Apartments(new(0xD8F0C0, 0xFFFFFF, 0xF5A92E), storeys: 4)),
        .. GridObject.Building("roundTower", 2,
            () => Tower(new(0xE6DCCC, 0xFFFFFF, 0xFF9A5C)),
            () => Tower(new(0xE6DCCC, 0xFFFFFF, 0x3FA08C))),
    ];

    /// <summary>A narrow brick house on 1×1 tile.</summary>
    public static Mesh Townhouse(Scheme scheme, int storeys = 3)
    {
        var plot = new Plot(1, 1, Paint.Paving);
        var wall = Paint.Brick(scheme.Wall);
        var trim = Paint.Plaster(scheme.Trim);
        var accent = Paint.Planks(scheme.Accent);
        var body = plot.Box(0.12f, 0.12f, 0.72f, 0.70f, storeys * Solid.StoreyHeight + 0.04f, wall);
        body.Band(0, 0.07f, Paint.Stone(0xB9B2AA), 0.02f);
        body.Band(storeys * Solid.StoreyHeight - 0.02f, 0.07f, trim, 0.05f);
        body.Hip(0.26f, Paint.RoofTiles(scheme.Roof), 0.05f, trim);
        body.Left.Door(0.08f, accent);
        body.Left.Window(0.42f, Wall.Sill);
        body.Right.Windows(2);
        // The floor value is a height, not an index. The flower test thus depends on StoreyHeight,
        // and changing that constant can change which windows get flowers.
        foreach (var (face, floor) in body.Storeys(storeys, first: 1))
            face.Windows(2, floor + 0.12f, 0.18f, 0.24f, frame: trim, flowers: floor < 0.5f && face == body.Left);
        plot.Mesh.Bush(0.92f, 0.90f, 0.07f, seed: 5, flowers: true);
        MovingIn(body.Left, 0.36f, storeys * Solid.StoreyHeight - 0.10f);
        return plot.Mesh;
    }

    /// <summary>Adds a piano that hangs from a beam under the eaves.</summary>
    private static void MovingIn(Wall wall, float x, float height)
    {
        var (mesh, black) = (wall.Mesh, Paint.Lacquer(0x3A3648) with { Gloss = 0.9f });
        wall.Panel(x - 0.03f, height, 0.06f, 0.06f, 0.30f, Paint.Wood);
        var pulley = wall.Place(x, height - 0.03f, 0.19f);
        // The wheel is 0.04 thick and turns about the direction of the wall, so it starts half
        // that distance to one side.
        mesh.Turn(pulley - wall.Along * 0.02f, wall.Along, [new(0, 0), new(0.05f, 0), new(0.05f, 0.04f), new(0, 0.04f)], Paint.Gold, 18,
            sharp: true);
        // The piano hangs at 44% of the beam height, and so higher on a house with more storeys.
        // Top is the upper edge of its case, 0.23 above foot.
        float foot = height * 0.44f, top = foot + 0.23f;
        wall.Panel(x - 0.17f, foot, 0.34f, 0.23f, 0.12f, black, 0.11f);
        wall.Panel(x - 0.18f, top, 0.36f, 0.025f, 0.15f, Paint.Lacquer(0x5A4A5C), 0.10f);
        wall.Panel(x - 0.17f, foot + 0.09f, 0.34f, 0.025f, 0.09f, black, 0.22f);
        // The keys lie at 0.118, just above the shelf that ends at 0.09 + 0.025 = 0.115, so the
        // two surfaces do not coincide. The pattern darkens the first 38% of each 0.043 step, and
        // just the part where uv.Y is below 0.042, which leaves white fronts.
        mesh.Quad(wall.Place(x - 0.15f, foot + 0.118f, 0.23f), wall.Along * 0.30f, wall.Out * 0.07f, new(Vector3.One)
        {
            Glow = 0.35f,
            Pattern = (uv, c) => uv.X / 0.043f % 1 < 0.38f && uv.Y < 0.042f ? new Vector3(0.03f) : c,
        });
        foreach (var side in new[] { -0.15f, 0.13f }) wall.Panel(x + side, foot - 0.035f, 0.03f, 0.13f, 0.03f, black, 0.28f);
        // The ropes start 0.17 out from the wall, the middle of a case that spans 0.11 to 0.23,
        // and meet at the pulley.
        foreach (var side in new[] { -0.16f, 0.16f }) mesh.Beam(wall.Place(x + side, top, 0.17f), pulley, 0.016f, Ropes.Hemp);
    }

    /// <summary>Flats with balconies and a roof garden on 2×2 tiles.</summary>
    public static Mesh Apartments(Scheme scheme, int storeys = 5)
    {
        var plot = new Plot(2, 2, Paint.Paving);
        var wall = Paint.Plaster(scheme.Wall);
        var trim = Paint.Plaster(scheme.Trim);
        var accent = Paint.Plaster(scheme.Accent);
        var height = storeys * Solid.StoreyHeight;
        var body = plot.Box(0.20f, 0.20f, 1.46f, 1.46f, height, wall);
        // The bay stands 0.06 in front of the body, as it ends at 1.72 against 1.66, and rises
        // 0.12 above it. It takes up 0.50 to 0.96 along the left wall.
        var bay = plot.Box(0.20f + 0.50f, 0.26f, 0.46f, 1.46f, height + 0.12f, accent);
        body.Band(0, 0.10f, Paint.Stone(0xB9B2AA), 0.02f);
        foreach (var (face, floor) in body.Storeys(storeys, first: 1))
        {
            face.Window(0.10f, floor + 0.10f, 0.28f, 0.25f, cross: false);
            // Subtracting 0.38, the margin of 0.10 plus the width of 0.28, mirrors the first
            // window. The balconies do the same with 0.05 + 0.38 = 0.43.
            face.Window(face.Width - 0.38f, floor + 0.10f, 0.28f, 0.25f, cross: false);
            face.Balcony(0.05f, floor, 0.38f, trim, trim);
            face.Balcony(face.Width - 0.43f, floor, 0.38f, trim, trim);
            // The left wall gets no middle window because the bay covers that part and has windows
            // of its own.
            if (face == body.Right) face.Windows(1, floor + 0.10f, 0.34f, 0.25f);
        }
        for (var storey = 1; storey < storeys; storey++) bay.Left.Windows(1, storey * Solid.StoreyHeight + 0.08f, 0.32f, 0.28f);
        body.Left.ShopWindow(0.08f, 0.34f);
        body.Left.ShopWindow(1.04f, 0.34f);
        bay.Left.Door(0.10f, accent, 0.26f, glass: true);
        body.Right.Windows(3, 0.12f, 0.30f, 0.24f);
        body.Flat(Paint.Lawn, trim);
        bay.Flat(Paint.Concrete, trim);
        bay.Machines(1, seed: 2);
        // The roof garden is laid out on a second plot with the same tile positions, and then
        // lifted as a whole to the top of the body.
        var garden = new Plot(2, 2);
        for (var i = 0; i < 3; i++) garden.Mesh.Bush(1.46f, 0.50f + i * 0.36f, 0.12f, seed: i, flowers: true);
        garden.Parasol(0.46f, 1.30f, scheme.Accent);
        garden.Box(0.30f, 0.62f, 0.14f, 0.32f, 0.05f, Paint.Stripes(scheme.Accent, 0xFFFFFF));
        plot.Mesh.Merge(garden.Mesh, new(0, 0, body.Top));
        for (var floor = 1; floor < storeys; floor++)
            foreach (var face in body.Walls)
                Neighbour(face, floor * 5 + (face == body.Left ? 0 : 2), face == body.Left ? 0.05f : face.Width - 0.43f,
                    floor * Solid.StoreyHeight);
        BucketOfSugar(body.Left, storeys - 2);
        return plot.Mesh;
    }

    /// <summary>Adds things to a balcony, such as a towel or flowers.</summary>
    private static void Neighbour(Wall wall, int who, float x, float floor)
    {
        uint[] towels = [0xFF6A5A, 0x3CA8C8, 0xFFC23C, 0x7AB84A];
        // The with expression makes a shifted copy of the wall, 0.12 further out, so the box hangs
        // at the front of the balcony and the caller's wall is unchanged. A remainder of 2 matches
        // neither branch and adds nothing.
        if (who % 3 == 0) (wall with { Corner = wall.Corner + wall.Out * 0.12f }).FlowerBox(x + 0.04f, floor + 0.13f, 0.30f);
        else if (who % 3 == 1) wall.Panel(x + 0.08f, floor + 0.02f, 0.13f, 0.135f, 0.014f, Paint.Stripes(towels[who % 4], 0xFFFFFF),
            0.165f);
    }

    /// <summary>Adds a bucket that hangs on a rope between two balconies.</summary>
    private static void BucketOfSugar(Wall wall, int floor)
    {
        // Both ends lie 0.03 inside the inner edges of the balconies, which end 0.43 from the
        // corners. The right end is 0.06 lower.
        var (from, to) = (wall.Place(0.40f, floor * Solid.StoreyHeight + 0.20f, 0.17f),
            wall.Place(wall.Width - 0.40f, floor * Solid.StoreyHeight + 0.14f, 0.17f));
        wall.Mesh.Rope(from, to, 0.05f, 0.013f);
        // The midpoint is lowered by 0.05 to match the slack given to the rope. If one changes,
        // the bucket no longer hangs on it.
        var hook = Vector3.Lerp(from, to, 0.5f) - new Vector3(0, 0, 0.05f);
        var bucket = hook - new Vector3(0, 0, 0.20f);
        wall.Mesh.Lathe(bucket, [new(0, 0), new(0.062f, 0), new(0.085f, 0.12f), new(0.075f, 0.12f)], Paint.Lacquer(0x2F86D0), 20);
        wall.Mesh.Ellipsoid(bucket + new Vector3(0, 0, 0.115f), new(0.078f, 0.078f, 0.05f), Paint.Lamp(0xFFFFFF), 12);
        // The handle rises to 0.12 + 0.085 = 0.205 above the base of the bucket, just enough to
        // reach the hook at 0.20.
        wall.Mesh.Ring(bucket + new Vector3(0, 0, 0.12f), wall.Along * 0.082f, Vector3.UnitZ * 0.085f, 0.010f, Paint.Steel, 20, 6);
    }

    /// <summary>A round tower of flats on 2×2 tiles, with a terrace on each storey.</summary>
    public static Mesh Tower(Scheme scheme, int storeys = 11)
    {
        const float storey = 0.26f, radius = 0.62f;
        var plot = new Plot(2, 2, Paint.Lawn);
        var mesh = plot.Mesh;
        var trim = Paint.Plaster(scheme.Trim);
        var accent = Paint.Plaster(scheme.Accent);
        var foot = plot.Box(0.20f, 0.20f, 1.56f, 1.56f, 0.34f, Paint.Stone(scheme.Wall));
        foreach (var face in foot.Walls) face.Windows(4, 0.05f, 0.26f, 0.22f, cross: false);
        foot.Flat(Paint.Lawn, trim);
        // The centre follows from the base: 0.20 + 1.56 / 2 = 0.98. The roof bushes repeat this
        // number.
        var centre = new Vector3(0.98f, 0.98f, foot.Top);
        var top = storeys * storey;
        mesh.Lathe(centre, [new(radius, 0), new(radius, top)], Paint.Curtain, 48);
        // The loop starts at 1 because the lowest storey opens onto the roof of the base, and it
        // stops before the top, which has its own slab. Eleven storeys give ten terraces, with the
        // fourth and eighth in the accent colour.
        for (var i = 1; i < storeys; i++)
        {
            var floor = centre + new Vector3(0, 0, i * storey);
            mesh.Lathe(floor, [new(radius, -0.05f), new(0.74f, -0.05f), new(0.74f, 0), new(radius, 0)], i % 4 == 0 ? accent : trim, 48,
                sharp: true);
            mesh.Lathe(floor, [new(0.725f, 0), new(0.725f, 0.075f)], Paint.Railing, 48);
        }
        var roof = centre + new Vector3(0, 0, top);
        // The profile runs out under the slab, up over a rim between 0.78 and 0.70, and back to
        // the centre at height 0, which makes a sunken roof deck.
        mesh.Lathe(roof, [new(radius, -0.06f), new(0.78f, -0.06f), new(0.78f, 0.06f), new(0.70f, 0.06f), new(0.70f, 0), new(0, 0)], accent,
            48, sharp: true);
        mesh.Lathe(roof, [new(0.40f, 0), new(0.40f, 0.05f), new(0.33f, 0.05f), new(0.33f, 0.03f)], Paint.White, 36, sharp: true);
        // The water lies at 0.035, just above the inner end of the rim at 0.03 and below its lip
        // at 0.05.
        mesh.Disc(roof + new Vector3(0, 0, 0.035f), new(0.33f, 0, 0), new(0, 0.33f, 0), Pool);
        var garden = new Mesh();
        // Angles from 0 to 2 radians place the bushes along an arc on the low side of the tower.
        // Their outer reach of 0.53 + 0.10 stays within the rim at 0.70.
        for (var i = 0; i < 5; i++) garden.Bush(0.98f - 0.53f * MathF.Cos(i * 0.5f), 0.98f - 0.53f * MathF.Sin(i * 0.5f), 0.10f, seed: i);
        mesh.Merge(garden, new(0, 0, roof.Z));
        for (var i = 0; i < 5; i++) mesh.Merge(Scenery.Plant(m => m.Bush(0.34f + i * 0.31f, 1.66f, 0.075f, seed: i, flowers: true)),
            new(0, 0, foot.Top));
        GrandfatherClock(plot, new(1.36f, 0.86f, roof.Z));
        return mesh;
    }

    /// <summary>
    /// Scaling uv by 0.7 enlarges the water pattern about 1.4 times. The exclamation mark just
    /// silences the null warning, so Paint.Water must have a pattern or drawing the pool will
    /// throw.
    /// </summary>
    private static readonly Material Pool = Paint.Water with { Pattern = (uv, c) => Paint.Water.Pattern!(uv * 0.7f, c) };

    /// <summary>Adds a grandfather clock on the roof.</summary>
    private static void GrandfatherClock(Plot plot, Vector3 place)
    {
        var oak = Paint.Planks(0x9A5A30);
        var body = plot.Box(place.X, place.Y, 0.20f, 0.16f, 0.52f, oak, place.Z);
        body.Band(0, 0.07f, oak, 0.025f);
        body.Band(0.30f, 0.20f, oak, 0.025f);
        body.Gable(0.09f, oak, oak, alongV: true, overhang: 0.04f, trim: Paint.Gold);
        body.Left.Clock(0.10f, 0.405f, 0.085f, Paint.Gold);
        body.Left.Panel(0.05f, 0.09f, 0.10f, 0.19f, 0.008f, Paint.Dark);
        // The parts are layered outwards to stay visible: the dark panel is 0.008 thick, the rod
        // lies at 0.015 and the bob at 0.02. The rod ends at 0.14, where it meets the bob centred
        // at 0.13.
        plot.Mesh.Beam(body.Left.Place(0.10f, 0.27f, 0.015f), body.Left.Place(0.10f, 0.14f, 0.015f), 0.014f, Paint.Gold);
        plot.Mesh.Ellipsoid(body.Left.Place(0.10f, 0.13f, 0.02f), new(0.030f, 0.014f, 0.030f), Paint.Gold, 10);
    }
}
