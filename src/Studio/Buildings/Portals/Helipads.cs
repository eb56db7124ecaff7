using System.Numerics;

namespace Harborside.Studio;

/// <summary>Where the helicopter "Bobble" lands, on both sides of the water. It stands on the middle of the circle.</summary>
public sealed class Helipads : ICatalogue
{
    private static readonly Vector3 Middle = new(1.10f, 1.12f, 0);

    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Building("heliTarry", 2, Tarry),
        .. GridObject.Building("heliMitten", 2, Mitten),
    ];

    /// <summary>2×2.</summary>
    private static Mesh Tarry()
    {
        var plot = new Plot(2, 2, Paint.Lawn, Paint.Hedge);
        var mesh = plot.Mesh;
        const float top = 0.24f, radius = 0.78f;
        mesh.Lathe(Middle, [new(radius, 0.02f), new(radius, top - 0.05f)], Paint.Stone(0xC9BFB2), 48);
        mesh.Lathe(Middle, [new(radius + 0.04f, top - 0.06f), new(radius + 0.04f, top), new(0, top)], Paint.White, 48, sharp: true);
        mesh.Lathe(Middle, [new(radius - 0.02f, top + 0.003f), new(0, top + 0.003f)], Paint.Plaster(0x6E7A92), 48);
        Target(mesh, top, Paint.White);
        for (var i = 0; i < 14; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 14);
            mesh.Ellipsoid(Middle + new Vector3(cos * radius, sin * radius, top + 0.02f), new(0.036f), Paint.Lamp(0xFFB52E), 8);
        }
        for (var i = 0; i < 3; i++) plot.Box(1.80f + i * 0.05f, 0.98f, 0.05f, 0.30f, 0.19f - i * 0.06f, Paint.Concrete);
        var hut = plot.Box(0.10f, 0.10f, 0.46f, 0.42f, 0.46f, Paint.Siding(0x8ED2F8));
        hut.Left.Door(0.06f, Paint.Planks(0xFF8A4A), 0.16f, 0.30f);
        hut.Right.Windows(1, 0.14f, 0.18f, 0.20f);
        hut.Gable(0.20f, Paint.RoofTiles(0x4C78C8), Paint.Siding(0x8ED2F8), trim: Paint.White);
        mesh.Bush(1.82f, 0.22f, 0.12f, flowers: true);
        mesh.Bush(0.22f, 1.80f, 0.12f, seed: 3);
        return mesh;
    }

    /// <summary>2×2. The shovel has done its best.</summary>
    private static Mesh Mitten()
    {
        var (mesh, snow) = (new Mesh(), Paint.Stone(0xF4FAFF));
        const float radius = 0.74f;
        mesh.Box(new(0.03f, 0.03f, 0), new(1.94f, 0, 0), new(0, 1.94f, 0), new(0, 0, 0.03f), snow);
        mesh.Lathe(Middle, [new(radius, 0.034f), new(0, 0.036f)], Paint.Tiles(0x8C9CB8, 0.16f), 48);
        Target(mesh, 0.034f, Paint.Plaster(0xFFE08A));
        mesh.Lathe(Middle, [new(0.36f, 0.042f), new(0, 0.044f)], Paint.Stripes(0xE23B3B, 0xF4F0E4), 40);
        for (var i = 0; i < 34; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 34);
            var place = Middle + new Vector3(cos, sin, 0) * (radius + 0.10f);
            if (place.X > 1.94f || place.Y > 1.94f) continue;
            mesh.Ellipsoid(place, new(0.12f, 0.12f, 0.09f + 0.07f * Noise.Hash(i, 4)), snow, 8);
        }
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9 + 0.2f);
            var foot = Middle + new Vector3(cos, sin, 0) * (radius + 0.02f);
            mesh.Lathe(foot, [new(0.02f, 0), new(0.02f, 0.20f)], Paint.Dark, 8);
            mesh.Ellipsoid(foot + new Vector3(0, 0, 0.24f), new(0.045f, 0.045f, 0.055f), Paint.Lamp(0xFF4A3C), 10);
        }
        var plot = new Plot(2, 2);
        var hut = plot.Box(0.08f, 0.08f, 0.54f, 0.46f, 0.48f, Paint.Planks(0xB97848));
        hut.Left.Door(0.07f, Paint.Planks(0x3C6CC8), 0.17f, 0.30f);
        hut.Right.Windows(1, 0.14f, 0.18f, 0.18f);
        hut.Band(0.37f, 0.09f, Paint.Plaster(0xE23B3B) with
        {
            Pattern = (uv, red) => ((int)MathF.Floor(uv.X / 0.05f) + (int)MathF.Floor(uv.Y / 0.03f)) % 2 == 0 ? red : Colour.Linear(0xFFFFFF),
        }, 0.02f);
        hut.Gable(0.26f, snow, Paint.Planks(0xB97848), trim: Paint.White);
        mesh.Merge(plot.Mesh, Vector3.Zero);
        mesh.Beam(new(0.72f, 0.20f, 0.03f), new(0.60f, 0.14f, 0.56f), 0.026f, Paint.Wood);
        mesh.Ellipsoid(new(0.73f, 0.205f, 0.07f), new(0.04f, 0.02f, 0.055f), Paint.Steel, 10);
        return mesh;
    }

    private static void Target(Mesh mesh, float height, Material paint)
    {
        mesh.Lathe(Middle, [new(0.60f, height + 0.006f), new(0.52f, height + 0.007f)], paint, 48);
        foreach (var u in new[] { -0.17f, 0.11f })
            mesh.Box(Middle + new Vector3(u, -0.24f, height + 0.004f), new(0.06f, 0, 0), new(0, 0.48f, 0), new(0, 0, 0.004f), paint);
        mesh.Box(Middle + new Vector3(-0.14f, -0.03f, height + 0.004f), new(0.28f, 0, 0), new(0, 0.06f, 0), new(0, 0, 0.004f), paint);
    }
}
