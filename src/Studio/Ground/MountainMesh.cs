/*
 * Samples the terrain on a grid that reaches one tile past the area on every side, and joins each
 * square of samples into two triangles that take their colour from the faces by position.
 */
using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>The solids of mountains and dunes, as round as if wind and rain had been at work.</summary>
public static class MountainMesh
{
    public static Mesh Build(SKRectI area, Terrain terrain, MountainFaces faces)
    {
        const int cells = 3 * Field.Cells;
        var mesh = new Mesh();
        var ground = new Material(Vector3.One) { Pattern = (p, _) => faces.ColourAt(p) };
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
            // The 0.01 sinks land of height zero just below the level. The position is passed
            // again as texture coordinate, which the pattern reads as p.
            return new(new(p, terrain.HeightAt(p) - 0.01f), terrain.SharpNormal(p), p);
        }
    }
}
