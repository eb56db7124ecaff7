/*
 * Builds a giant parasol with benches, a sleeping dog and a jug below it, in two colour variants
 * of size 2. Parasol lays the round floor and hands the mesh to Canopy, Post and Jug, which add to
 * it in place. Bench and Dog return meshes of their own instead, because they are modelled at the
 * origin and then turned into position. Heights below the canopy start from the floor's top at
 * 0.045.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class PublicShade : ICatalogue
{
    /// <summary>
    /// Must stay even: the cloth alternates between two colours, and with an odd number the first
    /// and last panels would meet in the same one.
    /// </summary>
    private const int Ribs = 12;
    /// <summary>
    /// With the post at (1, 1), this leaves 0.02 to the border of the two tiles.
    /// </summary>
    private const float Radius = 0.98f;

    public IEnumerable<IStudioWork> Works => GridObject.Building("publicShade", 2,
        () => Parasol(0xFF7A62, 0x8A5AD0, 0xE8B070),
        () => Parasol(0xF58A3C, 0x2499B0, 0x9A6A48));

    /// <summary>
    /// A giant parasol on 2×2 tiles with benches in its shade. One bench is half in the sun, and only its other half is worn.
    /// </summary>
    private static Mesh Parasol(uint cloth, uint paint, uint dog)
    {
        var mesh = new Mesh();
        Vector3 middle = new(1, 1, 0), floor = middle with { Z = 0.045f };
        mesh.Lathe(middle, [new(0.95f, 0), new(0.95f, 0.04f), new(0.88f, 0.045f), new(0, 0.045f)], Paint.Plaster(0xFFF2DA), 64,
            sharp: true);
        // Lies 0.002 above the base so that the two level surfaces don't flicker through each
        // other; its radius matches the flat part of the base.
        mesh.Disc(floor + new Vector3(0, 0, 0.002f), new(0.88f, 0, 0), new(0, 0.88f, 0),
            Mosaics.Rings(0.88f, 0.088f, 0xF6DDB0, 0xF6DDB0, 0xF2C890, 0xF6DDB0, 0xF6DDB0, 0xF0A890), 64);
        Canopy(mesh, middle with { Z = 1.64f }, cloth);
        Post(mesh, floor, paint);

        // wornFrom is a share of the length: 0 wears the whole bench, 0.5 the second half, and 2
        // lies beyond the end, so that bench keeps its paint.
        mesh.Put(Bench(0.60f, paint, wornFrom: 0), new(1.18f, 0.30f, floor.Z), heading: 24);
        mesh.Put(Bench(0.84f, paint, wornFrom: 0.5f), new(1.26f, 1.56f, floor.Z), heading: -90);
        mesh.Put(Bench(0.56f, paint, wornFrom: 2), new(0.34f, 1.36f, floor.Z), heading: 16);
        mesh.Put(Dog(dog), new(1.66f, 0.86f, floor.Z), heading: -50);
        Jug(mesh, new(0.72f, 1.02f, floor.Z));
        foreach (var (u, v, size) in new[] { (0.17f, 1.84f, 0.19f), (1.82f, 1.82f, 0.15f), (1.84f, 0.17f, 0.18f) })
            mesh.Agave(new(u, v, 0), size);
        return mesh;
    }

    private static void Canopy(Mesh mesh, Vector3 top, uint cloth)
    {
        var (first, second) = (Colour.Linear(cloth), Colour.Linear(0xFFF4E0));
        // The factor 0.9999 keeps uv.X = 1 in the last panel. Without it, 1 * 12 would give panel
        // 12, which is even and has the wrong colour at the seam.
        var canvas = Paint.Plaster(cloth) with { Pattern = (uv, _) => (int)(uv.X * Ribs * 0.9999f) % 2 == 0 ? first : second };
        // Gives a point on the cloth for a turn from 0 to 1 and t from the top, 0, to the rim, 1.
        // Reach and drop follow an arc of 1.3 radians, scaled to end at Radius and 0.42. sag is 0
        // on a rib and largest midway between two, growing with t squared. At the rim the cloth
        // thus lies at 0.98 and -0.42 on a rib, but at about 0.946 and -0.37 between ribs.
        Vector3 At(float around, float t)
        {
            var sag = MathF.Abs(MathF.Sin(around * Ribs * MathF.PI)) * t * t;
            var (sin, cos) = MathF.SinCos(around * MathF.Tau);
            var reach = Radius * MathF.Sin(t * 1.3f) / MathF.Sin(1.3f) * (1 - 0.035f * sag);
            return top + new Vector3(cos * reach, sin * reach, -0.42f * (1 - MathF.Cos(t * 1.3f)) / (1 - MathF.Cos(1.3f)) + 0.05f * sag);
        }
        mesh.Sheet(At, canvas, Ribs * 10, 14);
        // The hem starts on the rim itself, so it follows the same scallops. It hangs 0.07 at a
        // rib and 0.135 between ribs, with the colours swapped against the panel above.
        mesh.Sheet((around, t) => At(around, 1) - new Vector3(0, 0, t * (0.07f + 0.065f * MathF.Abs(MathF.Sin(around * Ribs * MathF.PI)))),
            canvas with { Pattern = (uv, _) => (int)(uv.X * Ribs * 0.9999f) % 2 == 0 ? second : first }, Ribs * 10, 2);
        for (var i = 0; i < Ribs; i++)
        {
            // The cast matters: with whole numbers the division would give 0 for each rib and
            // stack them all in one place.
            var rib = i / (float)Ribs;
            mesh.Tube(t => At(rib, 0.02f + 0.98f * Math.Clamp(t, 0, 1)) + new Vector3(0, 0, 0.004f), 0.010f, Paint.White, 12, 6);
            mesh.Ellipsoid(At(rib, 1) - new Vector3(0, 0, 0.10f), new(0.026f, 0.026f, 0.034f), Paint.Gold, 8);
        }
        mesh.Lathe(top - new Vector3(0, 0, 0.02f), [new(0.10f, 0), new(0.05f, 0.05f), new(0.03f, 0.09f), new(0.065f, 0.14f),
            new(0.03f, 0.20f), new(0, 0.28f)], Paint.Gold, 18);
    }

    /// <summary>Adds the post, which is carved along its whole length.</summary>
    private static void Post(Mesh mesh, Vector3 foot, uint paint)
    {
        var bands = Paint.Lacquer(paint);
        var carved = Paint.Plaster(0xC98B4E) with
        {
            Pattern = (uv, c) => MathF.Abs(MathF.Sin(uv.X * 26 + uv.Y * 34)) < 0.35f ? c * 0.62f : c * 1.05f,
        };
        mesh.Lathe(foot, [new(0.17f, 0), new(0.17f, 0.05f), new(0.12f, 0.07f), new(0.12f, 0.12f), new(0.07f, 0.16f)],
            Paint.Plaster(0xFFF2DA), 24);
        // The shaft starts at 0.14, inside the foot that ends at 0.16, which hides the joint.
        mesh.Lathe(foot, [new(0.062f, 0.14f), new(0.070f, 0.40f), new(0.058f, 0.70f), new(0.045f, 1.56f)], carved, 20);
        foreach (var z in new[] { 0.18f, 0.50f, 0.82f })
            mesh.Lathe(foot + new Vector3(0, 0, z), [new(0.060f, 0), new(0.092f, 0.025f), new(0.092f, 0.045f), new(0.060f, 0.07f)], bands);
    }

    /// <summary>Builds a bench along u. Its paint is worn from the given position on.</summary>
    private static Mesh Bench(float length, uint paint, float wornFrom)
    {
        var mesh = new Mesh();
        var (fresh, bare) = (Colour.Linear(paint), Colour.Linear(0xE4B884));
        // Makes the paint for one board. The wood shows where along has passed wornFrom, with
        // noise making that border ragged, and only at some distance from both ends, so the ends
        // stay painted even on a fully worn bench. shift moves the noise, so boards with different
        // shifts don't repeat the same marks.
        Material Board(float shift) => Paint.Lacquer(paint) with
        {
            Pattern = (uv, _) =>
            {
                var along = uv.X / length;
                var edge = along - wornFrom - 0.05f * (Noise.Smooth(new Vector2(uv.X * 22, uv.Y * 40 + shift)) - 0.5f);
                var rubbed = edge > 0 && MathF.Min(along, 1 - along) > 0.05f + 0.05f * Noise.Smooth(new Vector2(shift * 3, uv.Y * 30));
                return rubbed ? bare * (0.86f + 0.2f * Noise.Smooth(new Vector2(uv.X * 6, uv.Y * 60 + shift))) : fresh;
            },
        };
        for (var i = 0; i < 3; i++)
            mesh.Box(new(0, i * 0.066f, 0.135f), new(length, 0, 0), new(0, 0.056f, 0), new(0, 0, 0.026f), Board(i));
        for (var i = 0; i < 2; i++)
            mesh.Box(new(0, -0.035f - i * 0.012f, 0.19f + i * 0.075f), new(length, 0, 0), new(0, 0.022f, 0), new(0, 0, 0.060f),
                Board(i + 5));
        // Supports are 0.05 wide, so starting at 0.05 and at length - 0.10 leaves the same 0.05
        // free at both ends.
        foreach (var u in new[] { 0.05f, length - 0.10f })
        {
            mesh.Box(new(u, 0, 0), new(0.05f, 0, 0), new(0, 0.19f, 0), new(0, 0, 0.135f), Paint.Plaster(0xFFF2DA));
            mesh.Box(new(u + 0.01f, -0.04f, 0.10f), new(0.03f, 0, 0), new(0, 0.03f, 0), new(0, -0.02f, 0.24f), Paint.Plaster(0xFFF2DA));
        }
        return mesh;
    }

    /// <summary>Adds a clay jug with a cup on its neck.</summary>
    private static void Jug(Mesh mesh, Vector3 foot)
    {
        var clay = Paint.Plaster(0xD8704A);
        mesh.Lathe(foot, [new(0.10f, 0), new(0.10f, 0.07f), new(0.07f, 0.07f), new(0.07f, 0.02f)], Paint.Wood, 18, sharp: true);
        mesh.Lathe(foot + new Vector3(0, 0, 0.05f), [new(0.045f, 0), new(0.115f, 0.11f), new(0.125f, 0.18f), new(0.085f, 0.27f),
            new(0.045f, 0.32f), new(0.045f, 0.36f), new(0.065f, 0.385f), new(0.035f, 0.38f)], clay, 24);
        mesh.Ring(foot + new Vector3(0, 0, 0.235f), new(0.126f, 0, 0), new(0, 0.126f, 0), 0.012f, Paint.White, 24, 6);
        foreach (var side in new[] { -1, 1 })
        {
            // The handles spread along the screen's horizontal rather than along u or v, so both
            // show in outline. Each starts at 0.045, the radius of the neck, and comes back to the
            // shoulder at 0.095.
            var ear = foot + Iso.ScreenRight * (side * 0.045f);
            mesh.Tube(Shaping.Bow(ear + new Vector3(0, 0, 0.40f), ear + Iso.ScreenRight * (side * 0.12f) + new Vector3(0, 0, 0.44f),
                ear + Iso.ScreenRight * (side * 0.12f) + new Vector3(0, 0, 0.34f), ear + Iso.ScreenRight * (side * 0.05f)
                + new Vector3(0, 0, 0.30f)), 0.016f, clay, 14, 6);
        }
        mesh.Lathe(foot + new Vector3(0.12f, 0.10f, 0), [new(0.030f, 0), new(0.040f, 0.07f), new(0.028f, 0.07f), new(0, 0.04f)],
            Paint.Lacquer(0x2499B0), 14);
    }

    /// <summary>Builds a dog that sleeps on its side, 0.4 long; its head is towards u.</summary>
    private static Mesh Dog(uint fur) => Clay.Model(0.25f, figure =>
    {
        FigureMaterial material = new(fur), white = new(0xFFF8EC), dark = new(0x4A3428);
        // In the figure, y is height and z runs from tail to head. Body, head and tail are melted
        // into one surface; the legs and markings are added separately. The legs all reach towards
        // positive x and stay low, which makes the dog lie on its side.
        figure.Add(Shape.Melt(0.14f, Shape.Limb(new(0, 0.22f, -0.38f), new(0, 0.22f, 0.22f), 0.23f, 0.22f),
            Shape.Ball(new(0, 0.20f, 0.62f), new Vector3(0.20f, 0.19f, 0.22f)),
            Shape.Lock(new(0.05f, 0.16f, -0.56f), new(0.08f, 0.06f, -0.96f), new(0.42f, 0.07f, -0.94f), 0.07f, 0.05f)), material);
        figure.Add(Shape.Ball(new(0.02f, 0.14f, 0.82f), new Vector3(0.12f, 0.10f, 0.16f)), white);
        figure.Add(Shape.Ball(new(0.02f, 0.19f, 0.97f), 0.055f), dark);
        foreach (var (x, z) in new[] { (0.24f, 0.24f), (0.28f, 0.06f), (0.24f, -0.34f), (0.30f, -0.50f) })
        {
            figure.Add(Shape.Limb(new(0.08f, 0.13f, z), new(x + 0.20f, 0.08f, z + 0.07f), 0.085f, 0.065f), material);
            figure.Add(Shape.Ball(new(x + 0.25f, 0.08f, z + 0.08f), 0.082f), white);
        }
        foreach (var side in new[] { -1, 1 })
            figure.Add(Shape.Limb(new(side * 0.15f, 0.32f, 0.56f), new(side * 0.25f, 0.14f, 0.66f), 0.085f, 0.07f), dark);
        figure.Add(Shape.Ball(new(0.05f, 0.40f, -0.16f), new Vector3(0.15f, 0.06f, 0.16f)), white);
    }, 0.05f);
}
