/*
 * Builds one mesh of a jetty with a booth and five moored pedal boats. Hire lays out the scene and
 * calls Moor once per boat, which puts a fresh model from Bird at its place and adds foam at the
 * same point. Bird models in its own space, where y is up and z points to the bow, and picks one
 * of two shapes by its flag.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class SwanBoats : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("swanBoats", 2, Hire);

    /// <summary>A boat hire on 2×2 tiles of water, with four swan boats and a fifth one in the shape of another bird.</summary>
    private static Mesh Hire()
    {
        var plot = new Plot(2, 2);
        var mesh = plot.Mesh;
        // Planks are 0.088 wide at steps of 0.098, which leaves gaps of 0.01. The last one ends at
        // u = 0.10 + 0.98 + 0.088 = 1.168.
        for (var i = 0; i < 11; i++) plot.Box(0.10f + i * 0.098f, 0.12f, 0.088f, 0.62f, 0.04f,
            Paint.Plaster(i % 3 == 0 ? 0xB9834Au : 0xCB955Au), 0.12f);
        foreach (var (u, v) in new[] { (0.14f, 0.72f), (0.64f, 0.72f), (1.14f, 0.72f), (1.16f, 0.16f) })
        {
            mesh.Lathe(new(u, v, -0.02f), [new(0.04f, 0), new(0.04f, 0.30f), new(0, 0.32f)], Paint.Trunk, 10);
            mesh.Foam(u, v, 0.045f, 0.03f, seed: (int)(u * 9));
        }
        var booth = plot.Box(0.24f, 0.18f, 0.46f, 0.38f, 0.50f, Paint.Planks(0xFF9CC0), 0.16f);
        booth.Band(0.20f, 0.03f, Paint.White, 0.05f);
        booth.Left.Arched(0.09f, 0.24f, 0.28f, 0.22f, cross: false);
        booth.Right.Arched(0.10f, 0.20f, 0.18f, 0.24f);
        booth.Left.Awning(0.0f, 0.54f, 0.46f, Paint.Stripes(0xE9508C, 0xFFFFFF), 0.14f);
        booth.Hip(0.30f, Paint.RoofTiles(0xE9508C), 0.06f);
        mesh.Flag(new(0.47f, 0.37f, 0.94f), 0.30f, 0xFFC21E);
        foreach (var (u, v, heading) in new[] { (1.60f, 0.46f, 85f), (0.98f, 1.10f, -10f), (0.86f, 1.70f, -30f), (0.32f, 1.28f, -60f) })
            Moor(mesh, new(u, v, 0), heading, Bird(0xFFFFFF, swan: true));
        Moor(mesh, new(1.56f, 1.28f, 0), 35, Bird(0xF8F6EC, swan: false));
        return mesh;

        // The heading, cut to a whole number, is also the seed of the foam, so turning a boat
        // changes its seed too.
        static void Moor(Mesh mesh, Vector3 place, float heading, Mesh bird)
        {
            mesh.Put(bird, place, heading);
            mesh.Foam(place.X, place.Y, 0.185f, 0.035f, seed: (int)heading);
        }
    }

    /// <summary>Builds a pedal boat with two blue seats.</summary>
    private static Mesh Bird(uint paint, bool swan)
    {
        var mesh = Clay.Model(0.46f, figure =>
        {
            var white = new FigureMaterial(paint) { Gloss = 0.5f };
            var beak = new FigureMaterial(0xFF8A1E) { Gloss = 0.4f };
            var eye = new FigureMaterial(0x2A2230) { Gloss = 1 };
            var cabin = Shape.Box(new(0, 0.44f, -0.10f), new(0.24f, 0.24f, 0.24f), 0.06f);
            // The cabin is cut out after hull and tail have melted into one shape, and the seats
            // added further down stand in that hollow. Within then limits the result to
            // Clay.AboveWater.
            figure.Add(Shape.Melt(0.12f, Shape.Ball(new(0, 0.12f, 0), new Vector3(0.36f, 0.28f, 0.50f)),
                Shape.Limb(new(0, 0.2f, -0.4f), new(0, 0.46f, -0.66f), 0.14f, 0.03f))
                .Without(cabin).Within(Clay.AboveWater), white);
            var head = swan ? new Vector3(0, 1.02f, 0.52f) : new Vector3(0, 0.66f, 0.48f);
            // The swan's neck is two curves that meet at (0, 0.72, 0.50) with the same thickness,
            // 0.09, and together form an S. Change the point and the thickness in both, or the
            // neck shows a break. The other bird has a single straight limb and a larger head.
            if (swan)
                figure.Add(Shape.Melt(0.05f, Shape.Lock(new(0, 0.22f, 0.36f), new(0, 0.46f, 0.76f), new(0, 0.72f, 0.50f), 0.13f, 0.09f),
                    Shape.Lock(new(0, 0.72f, 0.50f), new(0, 0.96f, 0.28f), head, 0.09f, 0.10f), Shape.Ball(head, 0.125f)), white);
            else figure.Add(Shape.Melt(0.1f, Shape.Limb(new(0, 0.2f, 0.36f), head, 0.14f, 0.14f), Shape.Ball(head, 0.20f)), white);
            figure.Add(swan ? Shape.Limb(head + new Vector3(0, -0.02f, 0.10f), head + new Vector3(0, -0.10f, 0.28f), 0.065f, 0.035f)
                : Shape.Ball(head + new Vector3(0, -0.04f, 0.24f), new Vector3(0.13f, 0.045f, 0.15f)), beak);
            if (!swan) figure.Add(Shape.Ball(head + new Vector3(0, -0.13f, -0.02f), new Vector3(0.16f, 0.07f, 0.16f)), new(0x3FA05A));
            foreach (var side in new[] { -1, 1 })
            {
                // The offsets follow the size of the head: the eye sits about 0.121 from the
                // middle of a head of 0.125, and 0.189 from that of a head of 0.20. Its centre is
                // thus just below the surface and the rest bulges out.
                figure.Add(Shape.Ball(head + new Vector3(side * (swan ? 0.09f : 0.14f), 0.04f, swan ? 0.07f : 0.12f), 0.035f), eye);
                figure.Add(Shape.Lock(new(side * 0.34f, 0.20f, 0.16f), new(side * 0.42f, 0.40f, -0.10f), new(side * 0.28f, 0.44f, -0.50f),
                    0.10f, 0.04f), white);
                figure.Add(Shape.Box(new(side * 0.11f, 0.24f, -0.06f), new(0.09f, 0.05f, 0.10f), 0.03f), new(0x2F86D8));
                figure.Add(Shape.Box(new(side * 0.11f, 0.36f, -0.24f), new(0.09f, 0.14f, 0.035f), 0.03f), new(0x2F86D8));
            }
        }, 0.035f);
        return mesh;
    }
}
