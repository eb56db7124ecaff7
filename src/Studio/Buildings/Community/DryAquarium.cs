/*
 * Builds an aquarium as one mesh: a house of two storeys with wavy roofs and a round tank of water
 * on top. Aquarium sets the house and the tank and passes the tank's foot on to Reef and Fish, so
 * that the contents move with it. Wave, Reef, Fish and Entrance add to the shared mesh, while One
 * returns a separate fish that Fish places and scales. The scatter comes from Noise.Hash and from
 * formulas of the loop index.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class DryAquarium : ICatalogue
{
    private const uint Coral = 0xFF7A62;

    public IEnumerable<IStudioWork> Works => GridObject.Building("grandAquarium", 4, Aquarium);

    /// <summary>An aquarium on 4×4 tiles. All fish are on one side and look at the visitors.</summary>
    private static Mesh Aquarium()
    {
        var plot = new Plot(4, 4, Paint.Tiles(0xF6E2BC, 0.17f));
        var (mesh, white) = (plot.Mesh, Paint.Plaster(0xFFFBF2));
        var low = plot.Box(0.30f, 0.30f, 3.20f, 3.20f, 0.50f, white);
        var high = plot.Box(0.42f, 0.42f, 2.52f, 2.52f, 0.46f, white, low.Top);
        low.Band(0, 0.07f, Paint.Stone(0xE4CFA8), 0.025f);
        // The windows leave 1.00 to 2.26 along the wall free, which is u = 1.30 to 2.56, because
        // the entrance stands there, from 1.54 to 2.26.
        foreach (var (x, wide) in new[] { (0.18f, 0.36f), (0.64f, 0.36f), (2.26f, 0.36f), (2.72f, 0.36f) }) low.Left.Arched(x, 0.10f,
            wide, 0.32f);
        for (var i = 0; i < 6; i++) low.Right.Arched(0.18f + i * 0.49f, 0.10f, 0.36f, 0.32f);
        foreach (var wall in high.Walls) for (var i = 0; i < 7; i++) wall.Porthole(0.24f + i * 0.34f, 0.26f, 0.085f,
            Paint.Plaster(0x2FB0B8));
        Wave(mesh, new(0.22f, 0.22f, low.Top), 3.36f, 4, 0.13f, white);
        Wave(mesh, new(0.36f, 0.36f, high.Top), 2.64f, 3, 0.16f, white);

        var foot = new Vector3(1.68f, 1.68f, high.Top + 0.05f);
        const float radius = 0.98f, height = 2.42f;
        mesh.Lathe(foot, [new(radius + 0.12f, -0.06f), new(radius + 0.12f, 0.13f), new(radius + 0.04f, 0.18f), new(radius - 0.04f,
            0.18f)], white, 72, sharp: true);
        Reef(mesh, foot + new Vector3(0, 0, 0.15f), radius);
        Fish(mesh, foot, height);
        // At uv.Y = 0 the water has the darker blue of the Lerp, at 1 its own colour times 1.15.
        // The ripple is multiplied by uv.Y as well, so it fades out towards the bottom.
        mesh.GlassTank(foot + new Vector3(0, 0, 0.14f), radius, height - 0.14f, new(Colour.Linear(0x35CFDC))
        {
            Glow = 0.66f,
            Gloss = 0.2f,
            Pattern = (uv, c) => Vector3.Lerp(Colour.Linear(0x149AC8), c * 1.15f, MathF.Pow(uv.Y, 0.8f))
                * (1 + 0.10f * MathF.Sin(uv.X * 40 + 3 * MathF.Sin(uv.Y * 5)) * uv.Y),
        });
        // The surface borrows the pattern of Paint.Water, scaled by 1.9. The ! just silences the
        // compiler: a Paint.Water without a pattern would cause a NullReferenceException when this
        // one runs.
        mesh.Disc(foot + new Vector3(0, 0, height - 0.05f), new(radius, 0, 0), new(0, radius, 0), new(Colour.Linear(0x52DCE4))
        {
            Glow = 0.5f,
            Gloss = 0.5f,
            Pattern = (uv, c) => Paint.Water.Pattern!(uv * 1.9f, c),
        }, 72);
        mesh.Lathe(foot + new Vector3(0, 0, height), [new(radius - 0.03f, -0.07f), new(radius + 0.05f, -0.07f), new(radius + 0.05f, 0.06f),
            new(radius - 0.03f, 0.06f), new(radius - 0.03f, -0.05f)], white, 72, sharp: true);

        Entrance(plot, new(1.90f, 3.50f, Plot.Slab));
        mesh.Palm(0.34f, 3.76f, 0.96f, 3);
        mesh.Palm(3.74f, 0.50f, 1.20f, 6);
        mesh.Palm(3.76f, 3.70f, 0.90f, 8);
        for (var i = 0; i < 4; i++) mesh.Agave(new(3.72f, 1.20f + i * 0.54f, 0.02f), 0.13f, i % 2 == 0 ? 0x6ABFA0u : 0x8ACB8Au);
        foreach (var u in new[] { 0.76f, 2.72f }) mesh.Bench(u, 3.74f);
        return mesh;
    }

    /// <summary>Adds a flat roof with a wavy edge.</summary>
    private static void Wave(Mesh mesh, Vector3 corner, float size, int waves, float height, Material white)
    {
        // Gives the height of the roof above its corner, from 0.05 to 0.05 + height. The roof
        // passes x - y, which makes diagonal waves, and the borders pass the same difference with
        // y or x set to 1: t - 1 on one side, 1 - t on the other. They meet the roof without a gap
        // for that reason, and both end in Swell(0) at the corner they share.
        float Swell(float t) => 0.05f + height * (0.5f + 0.5f * MathF.Sin(t * waves * MathF.Tau - 1.4f));
        mesh.Sheet((x, y) => corner + new Vector3(x * size, y * size, Swell(x - y)), white, 90, 90, new(size, size));
        var edge = Paint.Plaster(0x2FB0B8);
        mesh.Sheet((t, down) => corner + new Vector3(t * size, size, Swell(t - 1) * (1 - down)), white, 90, 1, new(size, 0.1f));
        mesh.Sheet((t, down) => corner + new Vector3(size, t * size, Swell(1 - t) * (1 - down)), white, 90, 1, new(size, 0.1f));
        mesh.Tube(t => corner + new Vector3(t * size, size, Swell(t - 1)), 0.032f, edge, 90, 8);
        mesh.Tube(t => corner + new Vector3(size, t * size, Swell(1 - t)), 0.032f, edge, 90, 8);
    }

    private static void Reef(Mesh mesh, Vector3 floor, float radius)
    {
        mesh.Lathe(floor, [new(radius, 0), new(radius * 0.6f, 0.06f), new(0, 0.10f)], Paint.Plaster(0x9FE4D0) with { Glow = 0.4f }, 40);
        uint[] corals = [0xFF7AA8, 0xFFA43C, 0xB07CFF, 0xFF6A52, 0xFFD84A];
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 0.86f - 1.5f);
            var root = floor + new Vector3(cos, sin, 0) * (0.45f + 0.22f * (i % 3));
            var paint = Paint.Lacquer(corals[i % 5]) with { Glow = 0.3f };
            for (var k = 0; k < 5; k++)
            {
                // Steps of 1.26 radians are about a fifth of a turn, so the five branches stand
                // evenly round the root. Adding i turns each coral differently.
                var (s, c) = MathF.SinCos(k * 1.26f + i);
                mesh.Tube(Shaping.Bow(root, root + new Vector3(0, 0, 0.14f), root + new Vector3(c, s, 1.4f) * 0.10f,
                    root + new Vector3(c * 0.13f, s * 0.13f, 0.24f + 0.05f * (k % 3))), t => 0.030f - 0.010f * t, paint, 8, 7);
            }
        }
        for (var i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 1.7f + 2.2f);
            var root = floor + new Vector3(cos, sin, 0) * 0.62f;
            var high = 0.55f + 0.5f * Noise.Hash(i, 3);
            // With 1.1 - t instead of 1 - t the tip keeps a radius of 0.0034 and does not shrink
            // to nothing.
            mesh.Tube(t => root + new Vector3(0.05f * MathF.Sin(t * 9 + i), 0.05f * MathF.Cos(t * 8 + i), t * high),
                t => 0.034f * (1.1f - t),
                Paint.Lacquer(0x3FB45A) with { Glow = 0.3f }, 20, 6);
        }
    }

    private static void Fish(Mesh mesh, Vector3 foot, float height)
    {
        uint[] scales = [0xFF8A1E, 0xFFD42E, 0xFF5A7A, 0x9A6AF0, 0xFFFFFF, 0xFF6A3C, 0xFFB8D8];
        for (var i = 0; i < 17; i++)
        {
            // Between the left side and the front, close to the glass.
            var degrees = 44 + 24 * (i % 4) + 14 * Noise.Hash(i, 2);
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
            var reach = 0.50f + 0.20f * Noise.Hash(i, 5);
            // The index also sets the height, so no two of the 17 fish share a level. For a height
            // of 2.42 they lie from about 0.47 to 2.13 above the foot, below the water surface at
            // 2.37.
            var place = foot + new Vector3(cos * reach, sin * reach, 0.42f + (height - 0.66f) * (i + 0.5f) / 17);
            mesh.Put(One(scales[i % 7], scales[(i + 3) % 7]), place, 84 + 26 * Noise.Hash(i, 8), scale: 0.90f + 0.60f * Noise.Hash(i, 9));
        }
        for (var i = 0; i < 30; i++)
        {
            // i / 10 is an integer division, so the 30 bubbles form three columns of ten, 2.1
            // radians or about a third of a turn apart. The sine shifts them a little sideways.
            var (sin, cos) = MathF.SinCos(i / 10 * 2.1f + 0.3f + 0.12f * MathF.Sin(i * 2));
            mesh.Ellipsoid(foot + new Vector3(cos * 0.5f, sin * 0.5f, 0.4f + (height - 0.6f) * (i % 10 + 0.4f) / 10),
                new(0.018f + 0.012f * (i % 3)),
                new(Vector3.One) { Glow = 0.6f }, 6);
        }
    }

    /// <summary>Builds a fish, about 0.3 long, that faces u.</summary>
    private static Mesh One(uint scales, uint stripes)
    {
        var mesh = new Mesh();
        var (skin, fin) = (Colour.Linear(scales), Paint.Lacquer(stripes) with { Glow = 0.35f });
        mesh.Sheet((around, t) =>
        {
            var (sin, cos) = MathF.SinCos(around * MathF.Tau);
            // The girth is 0 at nose and tail and largest where t to the power of 0.72 is 0.5, at
            // t of about 0.38, so the fish is thickest ahead of its middle. MathF.Max is needed
            // because the sine of MathF.PI comes out a hair below 0, and a fractional power of a
            // negative number is NaN.
            var girth = MathF.Pow(MathF.Max(0, MathF.Sin(MathF.PI * MathF.Pow(t, 0.72f))), 0.7f);
            return new(0.13f - t * 0.26f, cos * girth * 0.045f, sin * girth * 0.085f);
        }, new(skin)
        {
            Glow = 0.35f,
            Gloss = 0.3f,
            Pattern = (uv,
            c) => uv.Y is > 0.30f and < 0.42f or > 0.60f and < 0.70f ? fin.Colour : c
        }, 16, 20);
        mesh.Plate(new(-0.16f, -0.008f, 0), new(0.07f, 0, 0), new(0, 0, 0.09f), new(0, 0.016f, 0), [new(0.7f, 0.15f), new(-1, 1),
            new(-0.5f, 0), new(-1, -1),
            new(0.7f, -0.15f)], fin);
        mesh.Plate(new(0, -0.008f, 0.08f), new(0.07f, 0, 0), new(0, 0, 0.05f), new(0, 0.016f, 0), [new(1, -0.4f), new(-0.6f, 1), new(-1,
            -0.4f)], fin);
        foreach (var side in new[] { -1, 1 })
        {
            mesh.Ellipsoid(new(0.080f, side * 0.032f, 0.018f), new(0.022f), Paint.White with { Glow = 0.5f }, 8);
            mesh.Ellipsoid(new(0.090f, side * 0.046f, 0.018f), new(0.012f), Paint.Dark, 8);
        }
        return mesh;
    }

    private static void Entrance(Plot plot, Vector3 middle)
    {
        var (mesh, coral) = (plot.Mesh, Paint.Lacquer(Coral));
        plot.Box(middle.X - 0.36f, middle.Y - 0.04f, 0.72f, 0.06f, 0.62f, Paint.Plaster(0x1E8AB8));
        for (var i = 0; i < 2; i++) plot.Box(middle.X - 0.30f + i * 0.31f, middle.Y + 0.01f, 0.29f, 0.03f, 0.50f,
            Paint.Glass with { Pattern = (_, c) => c * 1.2f });
        // Gives a point on the arch: t = 0 and t = 1 are its feet, and t = 0.5 is its top, 1.75
        // times reach above the middle. The same t with a larger reach lies further out, which is
        // how the branches below find their outward direction.
        Vector3 At(float t, float reach)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * t);
            return middle + new Vector3(-cos * reach, 0.10f, MathF.Pow(MathF.Max(0, sin), 0.75f) * reach * 1.75f);
        }
        mesh.Tube(t => At(t, 0.46f), 0.085f, coral, 40, 12);
        for (var i = 0; i < 11; i++)
        {
            var t = 0.08f + i * 0.084f;
            Vector3 root = At(t, 0.46f), outward = Vector3.Normalize(At(t, 0.60f) - root + new Vector3(0, 0, 0.05f));
            foreach (var lean in new[] { -0.5f, 0.5f })
            {
                // The vector (outward.Z, -outward.X) in u and z is at a right angle to outward, so
                // the two values of lean spread a pair of branches to both sides of it. Odd
                // branches are longer, by the factor 0.26 against 0.19.
                var tip = root + (outward + new Vector3(lean * outward.Z, 0.2f, -lean * outward.X)) * (0.19f + 0.07f * (i % 2));
                mesh.Tube(Shaping.Bow(root, root + outward * 0.10f, tip - outward * 0.05f, tip), t => 0.046f - 0.014f * t, coral, 8, 8);
                mesh.Ellipsoid(tip, new(0.040f), Paint.Lacquer(0xFFB4A0), 8);
            }
        }
        plot.Box(middle.X - 0.40f, middle.Y, 0.80f, 0.46f, 0.015f, Paint.Plaster(0xFFB09A));
    }
}
