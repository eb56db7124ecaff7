using System.Numerics;

namespace Harborside.Studio;

/// <summary>Decorations the player puts between houses.</summary>
public sealed class Decor : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Building("fountain", 1, Fountain),
        .. GridObject.Building("oneTreePark", 1, Park),
        .. GridObject.Building("flowerBed", 1, FlowerBed),
        .. GridObject.Building("goldenAnchor", 1, Monument),
    ];

    public static Mesh Fountain()
    {
        var plot = new Plot(1, 1, Paint.Paving);
        var (mesh, stone) = (plot.Mesh, Paint.Plaster(0xF2E8DA));
        var centre = new Vector3(0.5f, 0.5f, Plot.Slab);
        mesh.Lathe(centre, [new(0.40f, 0), new(0.40f, 0.10f), new(0.42f, 0.12f), new(0.42f, 0.14f), new(0.35f, 0.14f), new(0.35f, 0.08f)],
            stone, 36, sharp: true);
        mesh.Lathe(centre, [new(0.36f, 0.105f), new(0, 0.105f)], Paint.Water, 36);
        mesh.Lathe(centre, [new(0.07f, 0.10f), new(0.05f, 0.16f), new(0.05f, 0.30f), new(0.19f, 0.36f), new(0.20f, 0.38f),
            new(0.16f, 0.375f)], stone, 28);
        mesh.Lathe(centre, [new(0.17f, 0.372f), new(0, 0.372f)], Paint.Water, 28);
        mesh.Lathe(centre, [new(0.035f, 0.37f), new(0.03f, 0.48f), new(0.09f, 0.52f), new(0.095f, 0.535f), new(0, 0.54f)], stone, 20);
        var spray = Paint.Lamp(0xDDF6FF);
        for (var jet = 0; jet < 10; jet++)
            for (var i = 0; i < 9; i++)
            {
                var t = i / 8f;
                var reach = 0.10f + t * 0.20f;
                var angle = jet * MathF.Tau / 10;
                mesh.Ellipsoid(centre + new Vector3(MathF.Cos(angle) * reach, MathF.Sin(angle) * reach, 0.54f + t * 0.22f - t * t * 0.64f),
                    new(0.011f + 0.004f * t), spray, 4);
            }
        for (var i = 0; i < 7; i++) mesh.Ellipsoid(centre + new Vector3(0, 0, 0.55f + i * 0.025f), new(0.024f - i * 0.002f), spray, 5);
        return mesh;
    }

    /// <summary>1×1 golden anchor on a plinth.</summary>
    public static Mesh Monument()
    {
        var plot = new Plot(1, 1, Paint.Paving);
        var mesh = plot.Mesh;
        var plinth = plot.Box(0.28f, 0.28f, 0.44f, 0.44f, 0.30f, Paint.Stone(0xE6DCCC));
        plinth.Band(0, 0.06f, Paint.White, 0.05f);
        plinth.Band(0.27f, 0.05f, Paint.White, 0.03f);
        var foot = new Vector3(0.5f, 0.5f, plinth.Top + 0.04f);
        mesh.Beam(foot + new Vector3(0, 0, 0.02f), foot + new Vector3(0, 0, 0.52f), 0.065f, Paint.Gold);
        mesh.Beam(foot + new Vector3(-0.13f, 0, 0.43f), foot + new Vector3(0.13f, 0, 0.43f), 0.055f, Paint.Gold);
        for (var i = 0; i <= 24; i++)
        {
            var (arm, ring) = (MathF.PI * (1.08f + 0.84f * i / 24), MathF.Tau * i / 24);
            mesh.Ellipsoid(foot + new Vector3(MathF.Cos(arm) * 0.23f, 0, 0.26f + MathF.Sin(arm) * 0.23f), new(0.040f), Paint.Gold, 8);
            mesh.Ellipsoid(foot + new Vector3(MathF.Cos(ring) * 0.06f, 0, 0.59f + MathF.Sin(ring) * 0.06f), new(0.024f), Paint.Gold, 7);
        }
        for (var i = 0; i < 12; i++)
            mesh.Bush(0.5f + 0.38f * MathF.Cos(i * MathF.Tau / 12), 0.5f + 0.38f * MathF.Sin(i * MathF.Tau / 12), 0.055f, seed: i % 3,
                flowers: true);
        return mesh;
    }

    /// <summary>1×1 rings of flowers.</summary>
    public static Mesh FlowerBed()
    {
        var plot = new Plot(1, 1, Paint.Lawn);
        plot.Mesh.Lathe(new(0.5f, 0.5f, Plot.Slab), [new(0.40f, 0), new(0.40f, 0.05f), new(0.36f, 0.05f), new(0.34f, 0.04f), new(0, 0.06f)],
            Paint.Soil, 32);
        foreach (var (ring, radius, count) in new[] { (0, 0.32f, 22), (1, 0.22f, 15), (2, 0.12f, 8), (3, 0f, 1) })
            for (var i = 0; i < count; i++)
            {
                var place = new Vector3(0.5f + radius * MathF.Cos(i * MathF.Tau / count), 0.5f + radius * MathF.Sin(i * MathF.Tau / count),
                    0.12f + ring * 0.025f);
                plot.Mesh.Ellipsoid(place - new Vector3(0, 0, 0.03f), new(0.038f), Paint.Hedge, 6);
                plot.Mesh.Ellipsoid(place, new(0.036f, 0.036f, 0.026f), Plants.Blossom(ring), 7);
            }
        return plot.Mesh;
    }

    public static Mesh Park()
    {
        var plot = new Plot(1, 1, Paint.Lawn);
        plot.Path(0.40f, 0.06f, 0.20f, 0.88f);
        plot.Mesh.Tree(0.22f, 0.26f, 0.92f, seed: 2);
        plot.Mesh.Bench(0.64f, 0.48f);
        plot.Mesh.Lamp(0.66f, 0.80f);
        for (var i = 0; i < 9; i++)
        {
            plot.Mesh.Bush(0.14f + i % 3 * 0.09f, 0.66f + i / 3 * 0.09f, 0.045f, seed: i);
            plot.Mesh.Ellipsoid(new(0.14f + i % 3 * 0.09f, 0.66f + i / 3 * 0.09f, 0.10f), new(0.034f), Plants.Blossom(i / 3), 6);
        }
        plot.Mesh.Bush(0.82f, 0.20f, 0.12f, seed: 4, flowers: true);
        return plot.Mesh;
    }
}
