/*
 * Builds a corner café in three colour schemes. Corner hangs the shop front, clock, windows and
 * roof on the sides of a single box, then sets the result of Cup on the roof. Cup models around
 * its own origin, so that the cup, saucer and steam can be scaled and moved in one step.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class MinuteCafe : ICatalogue
{
    public static readonly Scheme Cream = new(0xFFF0CF, 0xE8693C, 0x27A38B);

    public IEnumerable<IStudioWork> Works => GridObject.Building("cornerCafe", 1,
        () => Corner(Cream),
        () => Corner(new(0xBFE3F7, 0xD84A3E, 0xF5A92E)),
        () => Corner(new(0xFFDF98, 0x3FA08C, 0xE9508C)));

    /// <summary>A café on 1×1 tile in a corner house. Its clock has a croissant as minute hand.</summary>
    public static Mesh Corner(Scheme scheme)
    {
        var plot = new Plot(1, 1, Paint.Paving);
        var mesh = plot.Mesh;
        var wall = Paint.Plaster(scheme.Wall);
        var trim = Paint.Plaster(scheme.Trim);
        var cloth = Paint.Stripes(scheme.Accent, 0xFFFFFF);
        var body = plot.Box(0.12f, 0.12f, 0.72f, 0.68f, 0.98f, wall);
        body.Band(0.52f, 0.04f, trim);
        body.Left.ShopWindow(0.36f, 0.30f, 0.24f);
        body.Left.Door(0.08f, Paint.Planks(scheme.Accent), glass: true);
        body.Right.ShopWindow(0.08f, 0.52f, 0.24f);
        body.Left.Awning(0.02f, 0.50f, 0.68f, cloth);
        body.Right.Awning(0.02f, 0.50f, 0.64f, cloth);
        body.Left.Clock(0.19f, 0.74f, 0.155f, Paint.Planks(scheme.Accent), hour: 9);
        // The shift from the clock's centre, 0.045 along the wall and 0.045 up, lies on the same
        // diagonal as the first axis. Change both together, or the croissant no longer points away
        // from the centre.
        mesh.Croissant(body.Left.Place(0.235f, 0.79f, 0.055f), new(0.062f, 0, 0.062f), new(-0.045f, 0, 0.045f));
        body.Left.Window(0.44f, 0.64f, 0.18f, 0.22f, flowers: true);
        body.Right.Windows(2, 0.64f, 0.18f, 0.22f, flowers: true);
        body.Hip(0.28f, Paint.RoofTiles(scheme.Roof), 0.06f, trim);
        mesh.Put(Cup(Paint.Lacquer(scheme.Accent)), new(0.48f, 0.46f, body.Top + 0.17f), scale: 1.3f);
        return mesh;
    }

    /// <summary>Builds the large cup on the roof.</summary>
    private static Mesh Cup(Material band)
    {
        var (mesh, china) = (new Mesh(), Paint.Lacquer(0xFFFFFF));
        mesh.Lathe(Vector3.Zero, [new(0.05f, 0), new(0.06f, 0.06f), new(0.20f, 0.085f), new(0.24f, 0.115f), new(0.23f, 0.125f),
            new(0.10f, 0.10f)], china, 32);
        mesh.Lathe(new Vector3(0, 0, 0.10f), [new(0.09f, 0), new(0.10f, 0.02f), new(0.155f, 0.09f), new(0.175f, 0.20f), new(0.180f, 0.235f),
            new(0.165f, 0.235f), new(0.158f, 0.20f)], china, 32);
        // Lies about 0.008 outside the china, whose radius is about 0.160 and 0.169 at these
        // heights; a narrower band would vanish inside the cup.
        mesh.Lathe(new Vector3(0, 0, 0.10f), [new(0.168f, 0.12f), new(0.178f, 0.165f)], band, 32);
        // The radius of 0.162 ends within the thickness of the china, so no gap shows around the
        // coffee.
        mesh.Lathe(new Vector3(0, 0, 0.31f), [new(0.162f, 0), new(0, 0)], Paint.Plaster(0x8A5230), 24);
        mesh.Ring(new Vector3(0.185f, -0.06f, 0.21f), new(0.055f, -0.02f, 0), new(0, 0, 0.065f), 0.020f, china, 20, 8);
        for (var i = 0; i < 2; i++)
        {
            var start = new Vector3(i * 0.09f - 0.045f, 0.045f - i * 0.09f, 0.33f);
            // Both passes share the variable i, so the curve is right only while Tube samples it
            // during the call. For the second plume i shifts the wave and raises the end from 0.17
            // to 0.21.
            Vector3 Steam(float t) => start + new Vector3(1, -1, 0) * (0.025f * MathF.Sin(t * 5 + i))
                + new Vector3(0, 0, t * (0.17f + i * 0.04f));
            mesh.Tube(Steam, t => 0.022f * (1 - 0.75f * t), Paint.Lamp(0xFFFFFF), 14, 6);
        }
        return mesh;
    }
}
