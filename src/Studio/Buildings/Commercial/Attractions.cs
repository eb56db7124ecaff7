using System.Numerics;

namespace Harborside.Studio;

public sealed class Attractions : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Building("bigWheel", 3, BigWheel),
    ];

    /// <summary>3×3 big wheel turned towards the lower left.</summary>
    public static Mesh BigWheel()
    {
        var plot = new Plot(3, 3, Paint.Paving);
        var (mesh, white) = (plot.Mesh, Paint.Lacquer(0xFFFFFF));
        var hub = new Vector3(1.5f, 0.95f, 1.52f);
        const float radius = 1.16f, half = 0.15f;
        const int cabins = 12;
        Vector3 Rim(float part, float reach, float side) =>
            hub + new Vector3(MathF.Cos(part * MathF.Tau) * reach, side, MathF.Sin(part * MathF.Tau) * reach);

        foreach (var side in new[] { -half, half })
        {
            for (var i = 0; i < cabins * 3; i++)
            {
                float from = i / (cabins * 3f), to = (i + 1) / (cabins * 3f);
                mesh.Beam(Rim(from, radius, side), Rim(to, radius, side), 0.050f, i % 2 == 0 ? Paint.Lacquer(0xF0503C) : white);
                mesh.Beam(Rim(from, radius * 0.55f, side), Rim(to, radius * 0.55f, side), 0.026f, white);
            }
            for (var i = 0; i < cabins; i++) mesh.Beam(hub + new Vector3(0, side, 0), Rim(i / (float)cabins, radius, side), 0.026f, white);
            foreach (var foot in new[] { -0.80f, 0.80f })
                mesh.Beam(new(hub.X + foot, hub.Y + side * 3.0f, 0), hub + new Vector3(0, side * 1.7f, 0), 0.075f, Paint.Lacquer(0x3C8FE0));
        }
        mesh.Beam(hub - new Vector3(0, 0.28f, 0), hub + new Vector3(0, 0.28f, 0), 0.12f, Paint.Gold);
        mesh.Ellipsoid(hub + new Vector3(0, 0.28f, 0), new(0.15f, 0.05f, 0.15f), Paint.Gold, 12);

        uint[] colours = [0xFF5A4A, 0xFFC22E, 0x4CC25A, 0x38A8F0, 0xA86BE8, 0xFF7FB4];
        for (var i = 0; i < cabins; i++)
        {
            var place = Rim(i / (float)cabins, radius, 0) - new Vector3(0, 0, 0.17f);
            var paint = Paint.Lacquer(colours[i % colours.Length]);
            mesh.Lathe(place, [new(0.06f, -0.09f), new(0.115f, -0.06f), new(0.12f, 0.01f)], paint, 16);
            mesh.Lathe(place, [new(0.105f, 0.01f), new(0.105f, 0.08f)], Paint.Railing, 16);
            mesh.Lathe(place, [new(0.135f, 0.08f), new(0.09f, 0.13f), new(0, 0.15f)], paint, 16);
        }
        var booth = plot.Box(2.30f, 1.36f, 0.40f, 0.36f, 0.36f, Paint.Plaster(0xFFE3A3));
        booth.Hip(0.18f, Paint.RoofTiles(0xF0503C), 0.06f);
        foreach (var face in booth.Walls) face.Windows(1, 0.14f, 0.18f, 0.14f, cross: false);
        mesh.Lamp(0.22f, 1.74f);
        mesh.Bush(0.56f, 1.76f, 0.10f, seed: 1, flowers: true);
        mesh.Bush(1.46f, 1.78f, 0.10f, seed: 4, flowers: true);
        return mesh;
    }
}
