using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Builds the smooth meshes of mountains and dunes.</summary>
public static class MountainMesh
{
    public static Mesh Build(SKRectI area, Terrain terrain)
    {
        const int cells = 3 * Field.Cells;
        var mesh = new Mesh();
        var ground = new Material(Vector3.One) { Pattern = (p, _) => ColourAt(p, terrain) };
        for (var y = -cells; y < (area.Height + 1) * cells; y++)
            for (var x = -cells; x < (area.Width + 1) * cells; x++)
            {
                var a = Corner(x, y);
                var b = Corner(x + 1, y);
                var c = Corner(x + 1, y + 1);
                var d = Corner(x, y + 1);
                mesh.AddAboveGround([a, b, c], ground);
                mesh.AddAboveGround([a, c, d], ground);
            }
        var around = SKRectI.Inflate(area, 2, 2);
        if (terrain.Crags is { } crags) mesh.Triangles.AddRange(crags.Mesh.Triangles.Where(IsHere));
        return mesh;

        bool IsHere(Triangle triangle) => around.Contains((int)triangle.A.Position.X, (int)triangle.A.Position.Y);

        Vertex Corner(int x, int y)
        {
            var p = new Vector2(area.Left + (x + 0.5f) / cells, area.Top + (y + 0.5f) / cells);
            return new(new(p, terrain.HeightAt(p) - 0.01f), terrain.SharpNormal(p), p);
        }
    }

    /// <summary>
    /// Returns the colour of the slopes around bare rock. It is darker and less saturated than painted ground, because rendering makes it
    /// brighter.
    /// </summary>
    private static Vector3 ColourAt(Vector2 p, Terrain terrain) => Colour.Saturate(Surfaces.ColourOf(Surface.Grass, p), 0.84f) * 0.74f
        * Vector3.Lerp(new(0.50f, 0.57f, 0.80f), new(1.20f, 1.13f, 1.00f), SunAt(p, terrain));

    /// <summary>
    /// Returns 0 on dark sides and 1 on sunny ones. The contrast is stronger than on buildings, so that mountains are recognisable from
    /// afar.
    /// </summary>
    private static float SunAt(Vector2 p, Terrain terrain) => Math.Clamp((Vector3.Dot(terrain.Normal(p), Light.ToSun) - 0.1f) / 0.8f, 0, 1);
}
