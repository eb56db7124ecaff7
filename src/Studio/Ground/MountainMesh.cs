using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>The solids of mountains and dunes, as round as if wind and rain had been at work.</summary>
public sealed class MountainMesh(Terrain terrain, Surface soil, Earth earth)
{
    public Mesh Build(SKRectI area)
    {
        const int cells = Field.Cells;
        var mesh = new Mesh();
        var ground = new Material(Vector3.One) { Pattern = (p, _) => soil == Surface.Sand ? SandAt(p) : RockAt(p) };
        for (var y = -cells; y < (area.Height + 1) * cells; y++)
            for (var x = -cells; x < (area.Width + 1) * cells; x++)
            {
                var (a, b, c, d) = (Corner(x, y), Corner(x + 1, y), Corner(x + 1, y + 1), Corner(x, y + 1));
                mesh.AddAboveGround([a, b, c], ground);
                mesh.AddAboveGround([a, c, d], ground);
            }
        return mesh;

        Vertex Corner(int x, int y)
        {
            var p = new Vector2(area.Left + (x + 0.5f) / cells, area.Top + (y + 0.5f) / cells);
            return new(new(p, terrain.At(p) - 0.01f), terrain.Normal(p), p);
        }
    }

    // Traced things turn out brighter and stronger than painted ground.
    private static Vector3 SandAt(Vector2 p) =>
        Colour.Saturate(Surfaces.ColourOf(Surface.Sand, p), 0.82f) * new Vector3(0.84f, 0.80f, 0.82f);

    private Vector3 RockAt(Vector2 p)
    {
        var (height, normal) = (terrain.At(p), terrain.Normal(p));
        var (summit, cloud) = (height / terrain.Highest, Noise.Cloud(p * 0.9f, 40) - 0.5f);
        // Rain washed it out from top to bottom.
        var side = new Vector2((p.X - p.Y) * 0.9f + 0.8f * cloud, height * 0.7f);
        var wash = Noise.Cloud(side * new Vector2(1.7f, 0.65f), 42) - 0.5f;
        var rock = Vector3.Lerp(earth.Slope, earth.Summit, Noise.Step(0.15f, 0.85f, summit + 0.4f * cloud)) * (1 + 0.30f * wash);
        rock *= Ledges(side);
        var bare = float.Lerp(earth.Bare.Foot, earth.Bare.Summit, summit);
        var grain = 0.10f * (Noise.Cloud(p * 5, 47) - 0.5f);
        // Ash lies thinner and thinner, grass and snow have an edge.
        var edge = soil == Surface.Mud ? 0.10f : 0.012f;
        var cover = Noise.Step(-edge, edge, normal.Z + 0.34f * cloud + 0.25f * wash + grain - bare);
        // Sunny and dark sides differ more than on houses, so that a mountain can be read from afar.
        return Vector3.Lerp(rock, earth.Cover * (1 + 0.16f * cloud + grain), cover)
            * (0.74f + 0.38f * MathF.Max(0, Vector3.Dot(normal, Light.ToSun)));
    }

    /// <summary>Large plates, now and then with a dark joint below a bright edge.</summary>
    private static float Ledges(Vector2 side)
    {
        var plate = Noise.Cell(side * new Vector2(0.9f, 1.5f), 43);
        var joint = Noise.Step(0.48f, 0.60f, Noise.Cloud(side * 0.7f, 44));
        var (line, lip) = (1 - Noise.Step(0.012f, 0.035f, plate.Edge), 1 - Noise.Step(0.04f, 0.12f, plate.Edge));
        return (0.95f + 0.10f * Noise.Hash(plate.X, plate.Y, 45)) * (1 + joint * (0.10f * lip - 0.34f * line));
    }
}
