/*
 * Builds a small shop of two rounded domes as one mesh, in two colour sets that are handed to
 * GridObject.Building as functions. Reach holds the outline of a dome, and the walls, glasses,
 * door and awning take their distance from the axis from it, so a change to that curve moves them
 * together. Angles are in degrees, and 45 is the direction of the face.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class SunglassesShop : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("sunglassesShop", 2,
        () => Face(0x4A2E8A, 0xFF7A62, 0x2FA8B8),
        () => Face(0xC83A5C, 0x2F9AA8, 0xF5A92E));

    /// <summary>
    /// A shop for sunglasses on 2×2 tiles, with domes as faces. The large one wears sunglasses, the small one reading glasses.
    /// </summary>
    private static Mesh Face(uint frames, uint mouth, uint awning)
    {
        var plot = new Plot(2, 2, Paint.Tiles(0xF6E2BC, 0.17f));
        var mesh = plot.Mesh;
        Dome(mesh, new(1.54f, 0.44f, Plot.Slab), 0.36f, 0.62f);
        Glasses(mesh, new(1.54f, 0.44f, Plot.Slab), 0.36f, 0.62f, 0.34f, 0.088f, 30, Paint.Gold, Paint.Glass, 0.016f);

        Vector3 middle = new(0.86f, 1.00f, Plot.Slab);
        const float radius = 0.74f, height = 1.18f;
        Dome(mesh, middle, radius, height);
        // Two slanted streaks, picked by uv.X + uv.Y / 2, are mixed half with white. Elsewhere the
        // tint grows with uv.Y, from 0.8 times the colour at 0 to 2.4 times at 1.
        var lens = new Material(Colour.Linear(frames) * 0.35f)
        {
            Gloss = 1,
            Glow = 0.2f,
            Pattern = (uv, c) =>
            uv.X + uv.Y * 0.5f is > 0.62f and < 0.78f or > 0.86f and < 0.92f ? Vector3.Lerp(c, Vector3.One, 0.5f) : c
            * (0.8f + uv.Y * 1.6f)
        };
        Glasses(mesh, middle, radius, height, 0.62f, 0.235f, 27, Paint.Lacquer(frames), lens, 0.046f);
        var door = Wall.Facing(mesh, middle, Reach(radius, height, 0.16f), 45, 0.34f);
        door.ArchedDoor(0, Paint.Lacquer(mouth), 0.34f, 0.34f, Paint.Lacquer(0xE8503C));

        var cloth = Paint.Plaster(awning) with { Pattern = (uv, c) => (int)(uv.X * 15) % 2 == 0 ? c : Vector3.One };
        // The cloth spans 150 degrees round the front, from 120 at x = 0 to -30 at x = 1. It
        // starts 0.01 outside the dome and moves out by 0.27 while it falls by 0.13, which keeps
        // it clear of the bulging wall.
        mesh.Sheet((x, y) =>
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(45 + (0.5f - x) * 150));
            var z = 1.06f - 0.13f * y;
            var hem = y > 0.85f ? 0.045f * MathF.Abs(MathF.Sin(x * 15 * MathF.PI)) : 0;
            var reach = Reach(radius, height, 1.06f) + 0.01f + 0.27f * y;
            return middle + new Vector3(cos * reach, sin * reach, z - hem);
        }, cloth with { Glow = 0.1f }, 120, 8);
        mesh.Lathe(middle + new Vector3(0, 0, height - 0.02f), [new(0.05f, 0), new(0.02f, 0.05f), new(0.05f, 0.09f), new(0, 0.17f)],
            Paint.Gold, 14);

        plot.Box(1.56f, 1.04f, 0.30f, 0.13f, 0.26f, Paint.Planks(0xFFF4E0));
        uint[] colours = [0xE8503C, 0x2FA8B8, 0xF5A92E];
        for (var i = 0; i < 3; i++)
            foreach (var side in new[] { -1, 1 })
                mesh.Ellipsoid(new(1.71f + side * 0.042f, 1.19f, 0.235f - i * 0.075f), new(0.036f, 0.018f, 0.027f),
                    Paint.Lacquer(colours[i]), 10);
        mesh.Agave(new(0.16f, 1.66f, 0.02f), 0.16f);
        mesh.Agave(new(1.82f, 1.62f, 0.02f), 0.13f);
        mesh.Put(Umbrellas.Umbrella(mouth, 0xFFFFFF, 0.20f, 0.44f), new(0.46f, 1.80f, Plot.Slab));
        return mesh;
    }

    /// <summary>
    /// Gives the distance of the wall from the axis at height z: the full radius at 0, and 0 from
    /// the top upwards, because MathF.Min keeps the root from going negative. With radius 0.74 and
    /// height 1.18, z = 0.62 gives about 0.66. A negative z would give NaN.
    /// </summary>
    private static float Reach(float radius, float height, float z) => radius * MathF.Pow(1 - MathF.Pow(MathF.Min(1, z / height), 2.4f),
        0.5f);

    private static void Dome(Mesh mesh, Vector3 middle, float radius, float height)
    {
        // The sine packs the 21 heights closer together towards the top, where the wall turns in
        // fastest. The last one has a reach of 0 and closes the dome.
        Vector2[] profile = [.. Enumerable.Range(0, 21).Select(i => height * MathF.Sin(i * MathF.PI / 40)).Select(z =>
            new Vector2(Reach(radius, height, z), z))];
        mesh.Lathe(middle, profile, Paint.Plaster(0xFFFDF6), 56);
        mesh.Lathe(middle, [new(radius + 0.03f, 0), new(radius + 0.03f, 0.05f), new(radius - 0.02f, 0.06f)], Paint.Stone(0xE8D4AC), 56,
            sharp: true);
    }

    /// <summary>Adds glasses: two lenses, a bridge, and sides that reach around the dome.</summary>
    private static void Glasses(Mesh mesh, Vector3 middle, float radius, float height, float z, float size, float apart, Material frame,
        Material lens, float thick)
    {
        Vector3 At(float degrees, float extra)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
            var reach = Reach(radius, height, z) + extra;
            return middle + new Vector3(cos * reach, sin * reach, z);
        }
        foreach (var side in new[] { -1, 1 })
        {
            var place = At(45 + side * apart, size * 0.32f);
            // A lens turns by just 0.55 of the angle at which it stands, so the pair looks more to
            // the front than the wall behind it. With apart = 30 they stand at 15 and 75 degrees
            // but face 28.5 and 61.5.
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(45 + side * apart * 0.55f));
            Vector3 x = new(sin, -cos, 0), y = new(-cos * 0.25f, -sin * 0.25f, 1);
            mesh.Disc(place, x * size, y * size * 0.92f, lens);
            mesh.Ring(place, x * size, y * size * 0.92f, thick, frame, 40, 10);
            mesh.Tube(t => At(45 + side * (apart * 1.45f + t * 62), size * 0.20f * (1 - t)), thick * 0.85f, frame, 14, 8);
        }
        mesh.Tube(t => At(45 + (t * 2 - 1) * apart * 0.46f, size * 0.42f)
            + new Vector3(0, 0, size * (0.28f + 0.20f * MathF.Sin(t * MathF.PI))), thick, frame, 12, 8);
    }
}
