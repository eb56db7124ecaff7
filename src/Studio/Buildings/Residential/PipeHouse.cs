/*
 * Supplies three variants of a two-tile brick house wrapped in copper-coloured pipes, differing in
 * colours and in the object at the door. House builds the body first, because the pipe corners,
 * the cats and the knot on the roof are worked out from its bounds. Tie then brings two pipes from
 * the roof down to the upper loop, and the small builders at the end return separate meshes that
 * House or the catalogue places. The heights in Loops are shared by the loops, the riser, the cats
 * and Tie.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class PipeHouse : ICatalogue
{
    private const float Thick = 0.062f, Bend = 0.13f;
    /// <summary>
    /// These are heights above the ground plane. They lie 0.46 apart, the same as the storey height
    /// used in House, so that the pipes pass between the rows of windows.
    /// </summary>
    private static readonly float[] Loops = [0.455f, 0.915f];

    public IEnumerable<IStudioWork> Works => GridObject.Building("pipeHouse", 2,
        () => House(0xD9654A, 0x5B6C92, 0x2499B0, WinterThings.Lantern(0xF5A92E)),
        () => House(0xF0B070, 0x4C8C8C, 0xD84A3E, UmbrellaStand()),
        () => House(0xB86A70, 0x7A68A8, 0xF5A92E, Boots()));

    /// <summary>
    /// A house on 2×2 tiles, tied up by heating pipes like a parcel. A cat lies on each bend of the pipe except for one, which has a
    /// cushion.
    /// </summary>
    private static Mesh House(uint wall, uint slate, uint door, Mesh atDoor)
    {
        var plot = Copperware.Yard(2);
        var mesh = plot.Mesh;
        var body = plot.Box(0.30f, 0.30f, 1.16f, 1.16f, 1.38f, Paint.Brick(wall));
        body.Band(0, 0.06f, Paint.Stone(0x9A94A2), 0.025f);
        body.Band(1.33f, 0.06f, Paint.White, 0.03f);
        body.Hip(0.50f, Paint.RoofTiles(slate), 0.06f);
        foreach (var (side, floor) in body.Storeys(3, height: 0.46f))
            foreach (var x in new[] { 0.15f, 0.79f })
                if (floor > 0 || side != body.Left || x > 0.5f) side.Lit(x, floor + 0.10f, 0.22f, 0.20f, snow: false);
        body.Left.ArchedDoor(0.14f, Paint.Planks(door), 0.22f, 0.33f);

        // Both corners lie 0.09 outside the walls, which keeps the pipes clear of the brick and
        // the raised bands.
        var low = body.Min - new Vector3(0.09f);
        var high = body.Min + body.Size + new Vector3(0.09f);
        var middle = body.Min + body.Size / 2;
        // The run starts and ends halfway along one side, so that the four corners are inner
        // points and can be bent. Starting at a corner would leave that one without a bend.
        foreach (var z in Loops)
            mesh.Pipe(Thick, Bend, middle with { Y = low.Y, Z = z }, new(high.X, low.Y, z), new(high.X, high.Y, z), new(low.X, high.Y, z),
                new(low.X, low.Y, z), middle with { Y = low.Y, Z = z });
        // A thinner riser climbs from the ground to the lower loop, with its valve wheel 0.07 in
        // front.
        mesh.Pipe(0.036f, 0.07f, middle with { Y = high.Y, Z = 0 }, middle with { Y = high.Y, Z = Loops[0] });
        mesh.Wheel(new(middle.X, high.Y + 0.07f, 0.24f), new(0.085f, 0, 0), new(0, 0, 0.085f), 0.017f, Paint.Lacquer(0xE8392F));
        // The roof rises 0.50 from the top of the walls, so the knot sits 0.04 above its peak.
        Tie(mesh, middle with { Z = body.Top + 0.54f }, high);

        uint[] furs = [0x4A4658, 0xF0983C, 0xFFF4E4, 0xFFF4E4, 0x6E7288];
        // Three of the four corners are listed. The one at low X and low Y stays empty.
        Vector3[] bends = [new(high.X, high.Y, 0), new(low.X, high.Y, 0), new(high.X, low.Y, 0)];
        // The remainder picks the corner and the quotient picks the loop: 4 gives the second
        // corner on the upper loop. The last round takes the cushion, and the test on i also keeps
        // the index within the five furs.
        for (var i = 0; i < 6; i++)
        {
            var place = bends[i % 3] with { Z = Loops[i / 3] + Thick * 0.8f };
            // This pulls the animal 5% towards the middle of the house. The zero leaves its height
            // alone.
            place -= (place - middle) * new Vector3(0.05f, 0.05f, 0);
            mesh.Put(i < 5 ? Cats.Lying(furs[i]) : Cushion(), place, heading: 45, scale: 1.2f);
        }
        mesh.Put(atDoor, new(0.32f, 1.76f, Plot.Slab), heading: 45);
        for (var i = 0; i < 5; i++)
            mesh.Lathe(new(0.82f + i * 0.15f, 1.80f, Plot.Slab), [new(0.060f, 0), new(0.052f, 0.045f), new(0.040f, 0.045f),
                new(0.034f, 0.018f), new(0, 0.018f)], Paint.Lacquer(i == 3 ? 0x2F9AB0u : 0xF0487Cu), 20, sharp: true);
        var bed = plot.Box(1.66f, 0.34f, 0.22f, 1.06f, 0.09f, Paint.Stone(0x9A94A2));
        plot.Box(1.69f, 0.37f, 0.16f, 1.00f, 0.015f, Paint.Soil, bed.Top);
        // The bushes are gathered in a mesh of their own so that the whole row can be raised onto
        // the bed in one merge.
        var bushes = new Mesh();
        for (var i = 0; i < 6; i++) bushes.Bush(1.77f, 0.44f + i * 0.172f, 0.105f, i % 2 == 0 ? 0x5CA832u : 0x43993Fu, i,
            flowers: i % 2 == 0);
        mesh.Merge(bushes, new(0, 0, bed.Top));
        return mesh;
    }

    /// <summary>Adds the pipe over the roof, with a bow on top.</summary>
    private static void Tie(Mesh mesh, Vector3 top, Vector3 high)
    {
        // Each strap slopes from the knot to just past the eaves, 0.05 above the wall top, and
        // then drops straight to the upper loop.
        mesh.Pipe(0.050f, 0.10f, top, top with { Y = high.Y + 0.01f, Z = top.Z - 0.49f }, top with { Y = high.Y, Z = Loops[1] });
        mesh.Pipe(0.050f, 0.10f, top, top with { X = high.X + 0.01f, Z = top.Z - 0.49f }, top with { X = high.X, Z = Loops[1] });
        foreach (var side in new[] { -1, 1 })
        {
            var (across, up) = (Iso.ScreenRight * side, Vector3.UnitZ);
            // The curve leaves from the knot and returns to it, and the sign of side mirrors it on
            // screen to make the other half of the bow.
            mesh.Tube(Shaping.Bow(top, top + across * 0.62f + up * 0.62f, top + across * 0.72f - up * 0.16f, top), 0.050f,
                Copperware.Copper, 40, 14);
        }
        mesh.Ellipsoid(top + new Vector3(0.02f, 0.02f, 0.03f), new(0.10f, 0.10f, 0.09f), Copperware.Copper, 16);
        mesh.Turn(top - new Vector3(0.05f, 0.05f, 0), Vector3.UnitZ, [new(0.045f, 0), new(0.045f, 0.34f), new(0.07f, 0.40f),
            new(0.05f, 0.40f), new(0.03f, 0.34f)], Copperware.Copper, 18);
        mesh.Smoke(top + new Vector3(-0.05f, -0.05f, 0.42f));
    }

    private static Mesh Cushion()
    {
        var mesh = Bedding.Pillow(Paint.Lacquer(0xF0487C), 0.09f, 0.14f, 0.055f);
        // The offsets repeat the 0.09 and 0.14 given to the pillow, which puts a gold knob on each
        // corner.
        foreach (var u in new[] { -0.09f, 0.09f })
            foreach (var v in new[] { -0.14f, 0.14f }) mesh.Ellipsoid(new(u, v, 0.045f), new(0.022f), Paint.Gold, 8);
        return mesh;
    }

    private static Mesh UmbrellaStand()
    {
        var mesh = new Mesh();
        mesh.Lathe(Vector3.Zero, [new(0.06f, 0), new(0.075f, 0.17f), new(0.055f, 0.17f), new(0, 0.15f)], Copperware.Copper, 16);
        // The tube widens from 0.010 to about 0.032 as the furled cloth, then drops back to 0.010
        // beyond t = 0.72 for the handle. It starts at 0.08, inside the stand.
        foreach (var (lean, cloth) in new[] { (-0.05f, 0x2F86D8u), (0.04f, 0xF5A92Eu) })
            mesh.Tube(t => new(lean * t, -lean * t, 0.08f + t * 0.30f), t => t > 0.72f ? 0.010f : 0.010f + 0.030f * t,
                Paint.Lacquer(cloth), 14, 8);
        return mesh;
    }

    private static Mesh Boots()
    {
        var (mesh, rubber) = (new Mesh(), Paint.Lacquer(0x3FA08C));
        foreach (var v in new[] { -0.06f, 0.06f })
        {
            mesh.Lathe(new(0, v, 0), [new(0.042f, 0), new(0.042f, 0.08f), new(0.052f, 0.20f), new(0.040f, 0.20f), new(0, 0.16f)], rubber,
                14);
            mesh.Ellipsoid(new(0.05f, v, 0.03f), new(0.075f, 0.042f, 0.045f), rubber, 12);
        }
        return mesh;
    }
}
