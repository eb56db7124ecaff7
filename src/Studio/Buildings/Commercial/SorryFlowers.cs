/*
 * Builds a small flower shop in three colour variants. Each entry in Works is a lambda that calls
 * Shop with its own scheme and petal colour, so the variants differ in colour but share their
 * geometry. Shop puts up the house and then calls Rose for the sign, Bucket for the flowers along
 * two walls and Wheelbarrow for the barrow, which is a mesh of its own placed at the end. Bucket
 * and Wheelbarrow both fill themselves through Bunch.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class SorryFlowers : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("flowerShop", 1,
        () => Shop(new(0xFFC8D6, 0x7A52C8, 0xE9508C), 0xE8283C),
        () => Shop(new(0xFFF2DA, 0x3F74C8, 0xF5A92E), 0xFF7FB4),
        () => Shop(new(0xB4E8C8, 0xD8402F, 0x7A62C8), 0xFFC21E));

    /// <summary>A flower shop on 1×1 tile for people who are late, with a wheelbarrow full of flowers.</summary>
    private static Mesh Shop(Scheme scheme, uint petals)
    {
        var plot = new Plot(1, 1, Paint.Paving);
        var mesh = plot.Mesh;
        var wall = Paint.Siding(scheme.Wall);
        var accent = Paint.Planks(scheme.Accent);
        var body = plot.Box(0.13f, 0.12f, 0.68f, 0.58f, 0.66f, wall);
        body.Band(0, 0.05f, Paint.Stone(0xC9BFB2), 0.02f);
        body.Gable(0.44f, Paint.RoofTiles(scheme.Roof), wall, alongV: true, overhang: 0.07f);
        body.Left.ArchedDoor(0.24f, accent, 0.20f, 0.36f);
        foreach (var x in new[] { 0.045f, 0.51f }) body.Left.Arched(x, 0.12f, 0.13f, 0.24f, cross: false);
        body.Left.Awning(0.01f, 0.50f, 0.66f, Paint.Stripes(scheme.Accent, 0xFFFFFF), 0.13f);
        body.Right.ShopWindow(0.09f, 0.40f, 0.28f);
        body.Right.Awning(0.03f, 0.52f, 0.52f, Paint.Stripes(scheme.Accent, 0xFFFFFF), 0.13f);
        // The copy made by "with" moves only the sign 0.05 forward; body.Left itself stays where
        // it is.
        Rose(body.Left with { Corner = body.Left.Corner + new Vector3(0, 0.05f, 0) }, 0.34f, 0.78f, petals);
        for (var i = 0; i < 3; i++)
        {
            Bucket(mesh, new(0.89f, 0.26f + i * 0.17f, Plot.Slab), i);
            // The front row skips i = 1, because that bucket would stand at u 0.47, right in front
            // of the door's middle.
            if (i != 1) Bucket(mesh, new(0.21f + i * 0.26f, 0.80f, Plot.Slab), i + 3);
        }
        mesh.Put(Wheelbarrow(scheme.Accent), new(0.70f, 0.88f, Plot.Slab), heading: -15);
        return mesh;
    }

    /// <summary>Adds the sign: a rose with a clock in it.</summary>
    private static void Rose(Wall wall, float x, float y, uint petals)
    {
        for (var ring = 0; ring < 3; ring++)
            for (var i = 0; i < 7; i++)
            {
                // Each ring is turned by half a petal, about 26 degrees, so its petals cover the
                // gaps of the ring before. Further in, they get smaller, brighter and stand
                // further out.
                var (sin, cos) = MathF.SinCos((i + ring * 0.5f) * MathF.Tau / 7);
                var reach = 0.185f - ring * 0.040f;
                wall.Mesh.Ellipsoid(wall.Place(x + cos * reach, y + sin * reach, 0.03f + ring * 0.018f),
                    new(0.095f - ring * 0.012f, 0.03f, 0.095f - ring * 0.012f),
                    new Material(Colour.Linear(petals) * (0.80f + 0.16f * ring)) { Gloss = 0.35f }, 10);
            }
        // Puts the clock face at 0.080, in front of the innermost petals' centres at 0.066.
        var front = wall with { Corner = wall.Corner + wall.Out * 0.080f };
        front.Clock(x, y, 0.105f, Paint.Gold, hour: 2);
        foreach (var side in new[] { -1, 1 })
            wall.Mesh.Ellipsoid(wall.Place(x + side * 0.22f, y - 0.17f, 0.03f), new(0.085f, 0.022f, 0.045f), Paint.Lacquer(0x4FAE3A), 10);
    }

    private static void Bucket(Mesh mesh, Vector3 foot, int blossom)
    {
        mesh.Lathe(foot, [new(0.045f, 0), new(0.062f, 0.10f), new(0.067f, 0.10f), new(0.05f, 0.08f)], Paint.Steel, 16);
        // The foliage is wider than the 0.05 opening left by the bucket's profile, so it closes
        // the top.
        Bunch(mesh, foot + new Vector3(0, 0, 0.13f), 0.062f, blossom);
    }

    private static void Bunch(Mesh mesh, Vector3 middle, float size, int blossom)
    {
        mesh.Ellipsoid(middle, new(size, size, size * 0.8f), Paint.Hedge, 8);
        for (var i = 0; i < 11; i++)
        {
            // Steps of 2.4 radians, near the golden angle, with a square root for the reach spread
            // the blossoms evenly: the first sits in the middle, the last at 0.95 of the size and
            // lower down.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var reach = size * MathF.Sqrt(i / 11f);
            mesh.Ellipsoid(middle + new Vector3(cos * reach, sin * reach, size * 0.85f - reach * 0.35f), new(0.024f),
                Plants.Blossom(blossom), 6);
        }
    }

    private static Mesh Wheelbarrow(uint colour)
    {
        var (mesh, paint) = (new Mesh(), Paint.Lacquer(colour));
        mesh.Oval(new(0, 0, 0.05f), new(0.12f, 0.085f), [new(0.55f, 0), new(1, 0.085f), new(1.08f, 0.09f), new(0.9f, 0.07f)], paint);
        mesh.Wheel(new(0.13f, 0, 0.045f), new(0.045f, 0, 0), new(0, 0, 0.045f), 0.012f, Paint.Dark);
        foreach (var side in new[] { -0.05f, 0.05f })
        {
            // The shafts start close together at the wheel, 0.02 from the middle, and spread to
            // 0.065 at the grips.
            mesh.Beam(new(0.13f, side * 0.4f, 0.05f), new(-0.20f, side * 1.3f, 0.13f), 0.020f, Paint.Wood);
            mesh.Beam(new(-0.07f, side, 0), new(-0.06f, side, 0.08f), 0.020f, Paint.Wood);
        }
        Bunch(mesh, new(0, 0, 0.15f), 0.085f, 0);
        return mesh;
    }
}
