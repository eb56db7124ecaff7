using System.Numerics;

namespace Harborside.Studio;

/// <summary>A number for each position of an island and of a few tiles around it.</summary>
public class Field
{
    /// <summary>Number of tiles that are added on each side of the map.</summary>
    public const int Margin = 6;

    /// <summary>Number of values along the side of a tile.</summary>
    public const int Cells = 10;

    public Field(int tilesU, int tilesV)
    {
        (Width, Height) = ((tilesU + 2 * Margin) * Cells, (tilesV + 2 * Margin) * Cells);
        Values = new float[Width * Height];
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>Row by row.</summary>
    public float[] Values { get; protected set; }

    /// <summary>Returns the middle of a cell, in tiles.</summary>
    public Vector2 PlaceOf(int i) => new((i % Width + 0.5f) / Cells - Margin, (i / Width + 0.5f) / Cells - Margin);

    public float At(Vector2 p) => At(p.X, p.Y);

    public float At(float u, float v)
    {
        var x = Math.Clamp((u + Margin) * Cells - 0.5f, 0, Width - 1.001f);
        var y = Math.Clamp((v + Margin) * Cells - 0.5f, 0, Height - 1.001f);
        int ix = (int)x, iy = (int)y, i = iy * Width + ix;
        var right = ix + 1 < Width ? 1 : 0;
        var below = iy + 1 < Height ? Width : 0;
        return float.Lerp(float.Lerp(Values[i], Values[i + right], x - ix),
            float.Lerp(Values[i + below], Values[i + below + right], x - ix), y - iy);
    }

    /// <summary>
    /// For fields of heights: returns how far (in tiles) the visible slope appears to be moved up the screen at a position of level ground.
    /// </summary>
    /// <param name="highest">Upper limit of the heights near the position.</param>
    public float FindRise(Vector2 level, float highest)
    {
        const float step = 0.08f;
        var below = highest * Terrain.Lift;
        while (below > 0 && !IsBelow(below)) below -= step;
        below = MathF.Max(0, below);
        var above = below + step;
        for (var i = 0; i < 4; i++)
        {
            var middle = (below + above) / 2;
            if (IsBelow(middle)) below = middle;
            else above = middle;
        }
        return below;

        bool IsBelow(float rise) => At(level + new Vector2(rise)) * Terrain.Lift >= rise;
    }

    /// <summary>Replaces each value by the average of the square around it.</summary>
    public void Blur(int reach)
    {
        Values = Pass(Pass(Values, 1, 0), 0, 1);

        float[] Pass(float[] from, int dx, int dy)
        {
            var to = new float[from.Length];
            for (var y = 0; y < Height; y++)
                for (var x = 0; x < Width; x++)
                {
                    var sum = 0f;
                    for (var k = -reach; k <= reach; k++)
                        sum += from[Math.Clamp(y + k * dy, 0, Height - 1) * Width + Math.Clamp(x + k * dx, 0, Width - 1)];
                    to[y * Width + x] = sum / (reach * 2 + 1);
                }
            return to;
        }
    }
}
