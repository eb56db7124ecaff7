using System.Numerics;

namespace Harborside.Studio;

/// <summary>Footpaths through grass. Values are the distance from the ragged edge of a path, positive inside.</summary>
public sealed class Paths : Field
{
    /// <summary>In tiles: distance from a path up to which the values are exact.</summary>
    private const float Reach = 0.8f;

    // Number of steps from one point of a path to the next.
    private const int Steps = 60;

    public Paths(IslandMap map)
        : base(map.SizeU, map.SizeV)
    {
        Array.Fill(Values, -Reach);
        foreach (var path in map.Paths)
            for (var i = 0; i <= Steps * (path.Length - 1); i++)
            {
                var place = Smooth.Through(i / (Steps * (path.Length - 1f)), path);
                // A path gets narrower at its ends.
                var left = MathF.Min(Vector2.Distance(place, path[0]), Vector2.Distance(place, path[^1]));
                Tread(place, 0.15f * Noise.Step(-0.3f, 1.6f, left) * (0.75f + 0.6f * Noise.Smooth(place * 0.7f, 43)));
            }
    }

    /// <summary>Returns the colour of grass with the path on it.</summary>
    public Vector3 Over(Vector3 grass, Vector2 p)
    {
        var inside = At(p);
        if (inside < -0.2f) return grass;
        inside += 0.12f * (Noise.Cloud(p * 2.6f, 42) - 0.5f) + 0.06f * (Noise.Smooth(p * 13, 44) - 0.5f);
        if (inside < -0.045f) return grass;
        // The path is lower than the grass, which casts a shadow at its far edge.
        var isFarEdge = At(p + new Vector2(0.08f)) > At(p);
        if (inside < 0) return grass * (isFarEdge ? new Vector3(0.66f, 0.74f, 0.58f) : new(1.14f, 1.10f, 1));
        var sand = Vector3.Lerp(Colour.Linear(0xC9A868), Colour.Linear(0xF2DEA6), Noise.Step(0, 0.13f, inside))
            * (0.92f + 0.16f * Noise.Cloud(p * 6, 45));
        return isFarEdge && inside < 0.03f ? sand * 0.8f : sand;
    }

    private void Tread(Vector2 place, float width)
    {
        var x = (int)((place.X + Margin) * Cells);
        var y = (int)((place.Y + Margin) * Cells);
        var reach = (int)(Reach * Cells);
        for (var row = Math.Max(0, y - reach); row <= Math.Min(Height - 1, y + reach); row++)
            for (var i = row * Width + Math.Max(0, x - reach); i <= row * Width + Math.Min(Width - 1, x + reach); i++)
                Values[i] = MathF.Max(Values[i], width - Vector2.Distance(PlaceOf(i), place));
    }
}
