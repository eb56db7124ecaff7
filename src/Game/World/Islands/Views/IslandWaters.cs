using System.Numerics;

namespace Harborside.Game.World;

/// <summary>Creates the mesh of the water on an island and around it.</summary>
internal static class IslandWaters
{
    /// <summary>
    /// Covers all water and wet sand, but as little else as possible, because the shader of the sea is expensive even where land hides it.
    /// Adjacent rectangles share all vertices on their common edge; otherwise, single pixels between them could remain empty.
    /// </summary>
    public static Vertex[] BuildSurface(GridSize size, ShoreMap shore)
    {
        var parts = FindParts(size, shore);
        HashSet<(int U, int V)> corners =
            [.. parts.SelectMany(static part => new[] { (part.Left, part.Top), (part.Right, part.Top), (part.Right, part.Bottom), (part.Left, part.Bottom) })];
        List<Vertex> surface = [];
        foreach (var part in parts)
        {
            List<Vertex> edge = [.. GetEdge(part).Where(corners.Contains).Select(corner => Corner(corner.U, corner.V))];
            if (edge.Count == 4)
            {
                surface.AddRange(edge);
                continue;
            }
            var middle = Corner((part.Left + part.Right) / 2f, (part.Top + part.Bottom) / 2f);
            for (var index = 0; index < edge.Count; index += 2)
                surface.AddRange(middle, edge[index], edge[(index + 1) % edge.Count], edge[Math.Min(index + 2, edge.Count) % edge.Count]);
        }
        return [.. surface];

        Vertex Corner(float u, float v) => new(
            IsometricGridView.GridPointToLocalPosition(new GridPoint(u - 1, v - 1)),
            new Vector2(
                (u + ShoreMap.Margin) / (size.U + (2 * ShoreMap.Margin)), 1 - ((v + ShoreMap.Margin) / (size.V + (2 * ShoreMap.Margin)))),
            uint.MaxValue);
    }

    private static List<Part> FindParts(GridSize size, ShoreMap shore)
    {
        var (width, height) = (size.U, size.V);
        var reach = Math.Max(width, height);
        List<Part> parts =
        [
            new(-reach, -reach, width + reach, 0), new(-reach, height, width + reach, height + reach),
            new(-reach, 0, 0, height), new(width, 0, width + reach, height),
        ];
        for (var v = 0; v < height; v++)
        {
            for (var (start, u) = (0, 0); u <= width; u++)
            {
                if (u < width && shore.IsWet(new GridIndex(u, v)))
                    continue;
                if (start < u)
                    parts.Add(new Part(start, v, u, v + 1));
                start = u + 1;
            }
        }
        return parts;
    }

    /// <summary>All corners of tiles on the edge of a part, in clockwise order.</summary>
    private static IEnumerable<(int U, int V)> GetEdge(Part part)
    {
        for (var u = part.Left; u < part.Right; u++)
            yield return (u, part.Top);
        for (var v = part.Top; v < part.Bottom; v++)
            yield return (part.Right, v);
        for (var u = part.Right; u > part.Left; u--)
            yield return (u, part.Bottom);
        for (var v = part.Bottom; v > part.Top; v--)
            yield return (part.Left, v);
    }

    /// <summary>A rectangle of tiles.</summary>
    private readonly record struct Part(int Left, int Top, int Right, int Bottom);
}
