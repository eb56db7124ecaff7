/*
 * Builds a mud bath on a plot of two by two tiles. Bath adds the hut, the towel rack and three
 * pools to one mesh, then puts the guests into the pools and prints footsteps on the floor. Pools
 * and guests are tied together only by their coordinates and by the shared height Surface, so
 * moving a pool means moving its guests as well. Head and Hippo return models with the mud line at
 * height zero, which Bath turns and places.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class MudBath : ICatalogue
{
    /// <summary>
    /// The mud, the feet of the guests and the end of the stream from each tap all use Surface;
    /// raising it lifts them together, but not the stones around the pools.
    /// </summary>
    private const float Floor = Plot.Slab, Surface = 0.095f;
    private static readonly Material Copper = Paint.Metal(0xE08A50);

    public IEnumerable<IStudioWork> Works => GridObject.Building("mudBath", 2, Bath);

    /// <summary>A mud bath on 2×2 tiles, with six guests. One of them is a hippopotamus.</summary>
    private static Mesh Bath()
    {
        var plot = new Plot(2, 2, Paint.Tiles(0xD6C8BC, 0.17f), Paint.Plaster(0x8A8494));
        var mesh = plot.Mesh;
        Hut(plot);
        Towels(mesh);
        Pool(mesh, 0.66f, 1.36f, 0.46f, tap: 200);
        Pool(mesh, 1.36f, 0.74f, 0.36f, tap: 235);
        Pool(mesh, 1.54f, 1.52f, 0.32f, tap: 300);
        mesh.Put(Hippo(), new(0.60f, 1.26f, Surface), heading: 30);
        mesh.Put(Head(0xF9C4A0, 0xFFFFFF), new(0.86f, 1.62f, Surface), heading: 70);
        mesh.Put(Head(0xA0643E, 0xFFD23C), new(0.92f, 1.22f, Surface), heading: 20);
        mesh.Put(Head(0xFCD8BC, 0xE9608C), new(1.30f, 0.62f, Surface), heading: 60);
        mesh.Put(Head(0xC98C5C, 0xFFFFFF), new(1.50f, 0.86f, Surface), heading: 30);
        mesh.Put(Head(0x7A4A30, 0x3FB8C0), new(1.54f, 1.50f, Surface), heading: 48);

        // Footprints of a guest.
        for (var i = 0; i < 7; i++)
        {
            // Dividing by 6f makes the seven steps run from 0 to 1 inclusive. The sideways shift,
            // nearly at right angles to the path, changes sign with each step to tell left from
            // right.
            var t = i / 6f;
            var step = Vector3.Lerp(new(0.98f, 0.96f, 0), new(0.70f, 0.56f, 0), t) + new Vector3(0.04f, -0.03f, 0) * (i % 2 == 0 ? 1 : -1);
            // The height is replaced by the floor plus the print's own half-height of 0.004, so
            // that the print rests on the floor.
            mesh.Ellipsoid(step with { Z = Floor + 0.004f }, new(0.024f, 0.036f, 0.004f), Paint.Plaster(0x8A5630), 8);
        }
        return mesh;
    }

    /// <summary>
    /// Adds a pool with its stones, bubbles, smoke and tap. The angle tap is in degrees from the u
    /// axis towards v: 200 puts the tap of the first pool at about (0.14, 1.17).
    /// </summary>
    private static void Pool(Mesh mesh, float u, float v, float radius, float tap)
    {
        var middle = new Vector3(u, v, 0);
        var mud = new Material(Colour.Linear(0xA8703E))
        {
            Gloss = 0.45f,
            Glow = 0.12f,
            Pattern = (uv, c) =>
            {
                var place = uv * 2 - Vector2.One;
                // Draws a spiral with two arms. The angle jumps by a full turn where Atan2 wraps,
                // and only a whole factor such as 2 keeps the sine continuous there. The colour is
                // multiplied by 0.83 to 1.09.
                var swirl = MathF.Sin(place.Length() * 13 + 2 * MathF.Atan2(place.Y, place.X) + 2.5f * Noise.Smooth(uv * 4));
                return c * (0.96f + 0.13f * swirl);
            },
        };
        mesh.Disc(middle with { Z = Surface }, new(radius, 0, 0), new(0, radius, 0), mud, 48);
        uint[] pale = [0xF4E8D4, 0xE6D8C4, 0xFFF4E2, 0xDCD0C4];
        // The count follows the radius, 19, 15 and 13 stones for the three pools, and also feeds
        // the hash, which varies the stones from pool to pool.
        var stones = (int)(radius * 42);
        for (var i = 0; i < stones; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / stones);
            // Half the spacing along the edge of the mud, enlarged by 1.12 so that neighbours
            // overlap even before the hash adds its share.
            var size = MathF.PI * radius / stones * (1.12f + 0.25f * Noise.Hash(i, stones));
            // The index i * 7 % 4 runs through the colours as 0, 3, 2, 1.
            mesh.Ellipsoid(new(u + cos * (radius + 0.02f), v + sin * (radius + 0.02f), 0.075f),
                new(size, size, 0.070f + 0.016f * Noise.Hash(i, 3)), Paint.Plaster(pale[i * 7 % 4]), 10);
        }
        for (var i = 0; i < 7; i++)
        {
            // A step of 2.4 radians, about 137 degrees, scatters the bubbles around the circle,
            // and u turns the pattern differently for each pool.
            var (sin, cos) = MathF.SinCos(i * 2.4f + u * 9);
            var size = 0.016f + 0.018f * Noise.Hash(i, stones, 5);
            mesh.Ellipsoid(new(u + cos * radius * 0.72f, v + sin * radius * 0.72f, Surface), new(size), Paint.Lacquer(0xC08A54), 8);
        }
        mesh.Smoke(new(u, v, Surface + 0.06f));

        var away = new Vector3(MathF.Cos(float.DegreesToRadians(tap)), MathF.Sin(float.DegreesToRadians(tap)), 0);
        // The pipe starts 0.09 outside the edge of the mud and ends 0.09 inside it, so the stream,
        // which falls straight down from the spout, lands in the pool.
        var foot = middle + away * (radius + 0.09f) + new Vector3(0, 0, Floor);
        var spout = middle + away * (radius - 0.09f) + new Vector3(0, 0, 0.22f);
        mesh.Tube(Shaping.Bow(foot, foot + new Vector3(0, 0, 0.46f), spout + new Vector3(0, 0, 0.26f), spout), 0.026f, Copper, 24, 10);
        mesh.Beam(foot + new Vector3(-0.055f, 0.055f, 0.20f), foot + new Vector3(0.055f, -0.055f, 0.20f), 0.020f, Copper);
        mesh.Ellipsoid(foot + new Vector3(0, 0, 0.20f), new(0.038f), Copper, 10);
        mesh.Beam(spout with { Z = Surface }, spout, 0.030f, Paint.Lacquer(0xB87C46));
    }

    private static void Hut(Plot plot)
    {
        var (mesh, stripes) = (plot.Mesh, Paint.Stripes(0xFF7A62, 0xFFF4E0));
        var hut = plot.Box(0.14f, 0.14f, 0.51f, 0.51f, 0.66f, stripes);
        hut.Band(0, 0.05f, Paint.Plaster(0x8E8A98), 0.02f);
        hut.Band(0.62f, 0.05f, Paint.White, 0.035f);
        // The eaves stand out 0.08 from the walls, and 0.395 is the middle of the hut in both
        // directions; all four sides of the roof meet there.
        var (low, top) = (new Vector3(0.06f, 0.06f, hut.Top), new Vector3(0.395f, 0.395f, hut.Top + 0.50f));
        Vector3[] corners = [low, low + new Vector3(0.67f, 0, 0), low + new Vector3(0.67f, 0.67f, 0), low + new Vector3(0, 0.67f, 0)];
        // Eight stripes: the factor is just below 8, so that uv.X = 1 still falls in stripe 7 and
        // does not start a ninth.
        var canvas = stripes with { Pattern = (uv, c) => (int)(uv.X * 7.999f) % 2 == 0 ? c : Colour.Linear(0xFFF4E0) };
        for (var i = 0; i < 4; i++)
        {
            // The cloth of the roof hangs down a little between its seams.
            var (from, to) = (corners[i], corners[(i + 1) % 4]);
            // The sag depends on y alone, so neighbouring sheets agree along their common edge. It
            // is 0 at the eaves and the top, and 0.10 halfway.
            mesh.Sheet((x, y) => Vector3.Lerp(Vector3.Lerp(from, to, x), top, y) - new Vector3(0, 0, 0.10f * MathF.Sin(y * MathF.PI)),
                canvas, 16, 10);
            // Four scallops on each side, between 0.045 and 0.09 deep. The depth is 0.045 at both
            // ends, so the edging meets at the corners.
            mesh.Sheet((x, y) => Vector3.Lerp(from, to, x)
                - new Vector3(0, 0, y * (0.045f + 0.045f * MathF.Abs(MathF.Sin(x * MathF.PI * 4)))), Paint.White, 32, 2);
        }
        mesh.Lathe(top - new Vector3(0, 0, 0.03f), [new(0.035f, 0), new(0.020f, 0.05f), new(0.05f, 0.09f), new(0.03f, 0.14f),
            new(0, 0.15f)], Copper, 14);
        var curtain = Paint.Plaster(0x2F9AA8);
        hut.Left.Panel(0.13f, 0.05f, 0.25f, 0.45f, 0.006f, Paint.Plaster(0x6A4A40));
        hut.Left.Panel(0.11f, 0.49f, 0.29f, 0.035f, 0.05f, Copper);
        // The curtain is full width at the rail and 55% at the floor, as if drawn aside. Its folds
        // stay between 0.012 and 0.038 from the wall, in front of the dark opening (0.006) and
        // behind the front of the rail (0.05).
        mesh.Sheet((x, y) => hut.Left.Place(0.13f + x * 0.25f * (0.55f + 0.45f * y), 0.06f + y * 0.44f,
            0.025f + 0.013f * MathF.Sin(x * 24)), curtain, 40, 6);
        hut.Right.Porthole(0.25f, 0.36f, 0.085f, Copper);
    }

    private static void Towels(Mesh mesh)
    {
        const float v = 0.17f, rail = 0.56f;
        foreach (var u in new[] { 0.82f, 1.86f }) mesh.Beam(new(u, v, 0), new(u, v, rail + 0.07f), 0.045f, Paint.Wood);
        mesh.Box(new(0.78f, v - 0.015f, rail - 0.03f), new(1.12f, 0, 0), new(0, 0.03f, 0), new(0, 0, 0.09f), Paint.Wood);
        for (var i = 0; i < 6; i++)
        {
            var hook = new Vector3(0.91f + i * 0.172f, v + 0.03f, rail);
            mesh.Tube(Shaping.Bow(hook, hook + new Vector3(0, 0.06f, -0.03f), hook + new Vector3(0, 0.08f, 0),
                hook + new Vector3(0, 0.065f, 0.035f)), 0.010f, Copper, 10, 6);
            if (i == 3) continue;   // this place is occupied
            mesh.Sheet((x, y) =>
            {
                // The fourth root spreads the cloth quickly below the hook. At the hem it is 0.152
                // wide, which leaves 0.02 between hooks 0.172 apart.
                var wide = 0.030f + 0.046f * MathF.Pow(y, 0.25f);
                var length = 0.30f + 0.02f * (i % 2);
                return hook + new Vector3((x * 2 - 1) * wide, 0.055f + 0.016f * MathF.Sin(x * 15 + i), 0.01f - y * length);
            }, Paint.White with { Glow = 0.2f, Pattern = (uv, c) => uv.Y is > 0.80f and < 0.88f ? Colour.Linear(0xFF8A70) : c }, 16, 12);
        }
    }

    /// <summary>Builds the head of a guest in the mud, with a towel on it and cucumber on the eyes. It faces u.</summary>
    private static Mesh Head(uint skin, uint towel) => Clay.Model(0.140f, figure =>
    {
        // In the figure y points up and z to the front; the finished mesh has z up and faces u.
        FigureMaterial face = new(skin), cloth = new(towel), green = new(0xA8DC6A);
        figure.Add(Shape.Melt(0.2f, Shape.Ball(new(0, 0.62f, 0), new Vector3(0.62f, 0.66f, 0.62f)),
            Shape.Ball(new(0, 0.58f, 0.62f), 0.14f)), face);
        figure.Add(Shape.Melt(0.16f, Shape.Ball(new(0, 1.10f, -0.08f), new Vector3(0.68f, 0.34f, 0.68f)),
            Shape.Ball(new(0.10f, 1.42f, -0.10f), new Vector3(0.40f, 0.28f, 0.40f))), cloth);
        foreach (var side in new[] { -1, 1 })
        {
            figure.Add(Shape.Ball(new(side * 0.25f, 0.76f, 0.55f), new Vector3(0.18f, 0.18f, 0.09f)), green);
            // The paler middle reaches z = 0.67 and the green slice only 0.64, so it shows in
            // front.
            figure.Add(Shape.Ball(new(side * 0.25f, 0.77f, 0.62f), new Vector3(0.09f, 0.09f, 0.05f)), new(0xE4F4B8));
            figure.Add(Shape.Ball(new(side * 0.64f, 0.64f, 0), 0.13f), face);
        }
        figure.Add(Shape.Lock(new(-0.20f, 0.36f, 0.56f), new(0, 0.20f, 0.66f), new(0.20f, 0.36f, 0.56f), 0.05f, 0.05f), new(0x8A3A30));
    }, 0.09f);

    private static Mesh Hippo()
    {
        var mesh = Clay.Model(0.17f, figure =>
        {
            FigureMaterial hide = new(0x9A86B0) { Gloss = 0.3f }, pink = new(0xE8A8B4), dark = new(0x3A2C44);
            // The last ball is the back, which lies behind the head and partly below zero, so that
            // the mud hides its lower half.
            figure.Add(Shape.Melt(0.35f, Shape.Ball(new(0, 0.50f, -0.10f), new Vector3(0.66f, 0.60f, 0.66f)),
                Shape.Ball(new(0, 0.36f, 0.72f), new Vector3(0.74f, 0.46f, 0.52f)),
                    Shape.Ball(new(0, 0.10f, -1.15f), new Vector3(0.85f, 0.42f, 0.70f))), hide);
            foreach (var side in new[] { -1, 1 })
            {
                figure.Add(Shape.Ball(new(side * 0.46f, 1.06f, -0.30f), new Vector3(0.17f, 0.20f, 0.11f)), hide);
                figure.Add(Shape.Ball(new(side * 0.46f, 1.06f, -0.21f), new Vector3(0.09f, 0.12f, 0.06f)), pink);
                figure.Add(Shape.Ball(new(side * 0.34f, 0.98f, 0.16f), 0.19f), new(0xFFFFFF));
                figure.Add(Shape.Ball(new(side * 0.34f, 1.00f, 0.30f), 0.10f), dark);
                figure.Add(Shape.Ball(new(side * 0.34f, 1.08f, 0.14f), new Vector3(0.21f, 0.13f, 0.21f)), hide);
                figure.Add(Shape.Ball(new(side * 0.30f, 0.70f, 1.02f), 0.10f), dark);
            }
        }, 0.08f);
        // The card is added in mesh coordinates, after the figure has been scaled by 0.17. The
        // snout ends at 1.24 * 0.17 = 0.211, so the card at 0.222 is just in front of the mouth; a
        // change of scale has to move it too.
        Vector3 card = new(0.222f, 0, 0.062f), across = new(0, 0.085f, 0.012f), up = new(-0.010f, -0.008f, 0.058f),
            front = new(0.012f, 0, 0.002f);
        mesh.Plate(card, across, up, front, [new(-1, -1), new(1, -1), new(1, 1), new(-1, 1)], Paint.Lacquer(0xFFC21E), Paint.White);
        // Covers -0.79 to -0.11 of the card's half-width, while the lines below take 0.10 to 0.80.
        // Both are moved forward along front so that the card does not cover them.
        mesh.Plate(card + front - across * 0.45f, across * 0.34f, up * 0.55f, front * 0.5f,
            [new(-1, -1), new(1, -1), new(1, 1), new(-1, 1)], Paint.Lacquer(0x9A6ABF));
        foreach (var line in new[] { -0.35f, 0.35f })
            mesh.Beam(card + front * 1.3f + across * 0.10f + up * line, card + front * 1.3f + across * 0.80f + up * line, 0.014f,
                Paint.Lacquer(0xD8502E));
        return mesh;
    }
}
