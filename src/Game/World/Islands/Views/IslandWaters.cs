using System.Numerics;

namespace Harborside.Game.World;

/// <summary>Where there is water on an island, and around it.</summary>
internal static class IslandWaters
{
    /// <summary>Covers all water and wet sand, and as little else as possible: the sea is dear to compute, even where land hides it.</summary>
    public static Vertex[] BuildSurface(GridSize size, ShoreMap shore)
    {
        List<Vertex> corners = [];
        var (width, height) = (size.U, size.V);
        for (var v = 0; v < height; v++)
        {
            for (var (start, u) = (0, 0); u <= width; u++)
            {
                if (u < width && shore.IsWet(new GridIndex(u, v)))
                    continue;
                if (start < u)
                    AddRectangle(start, v, u, v + 1);
                start = u + 1;
            }
        }
        var reach = Math.Max(width, height);
        AddRectangle(-reach, -reach, width + reach, 0);
        AddRectangle(-reach, height, width + reach, height + reach);
        AddRectangle(-reach, 0, 0, height);
        AddRectangle(width, 0, width + reach, height);
        return [.. corners];

        void AddRectangle(float left, float top, float right, float bottom) =>
            corners.AddRange(Corner(left, top), Corner(right, top), Corner(right, bottom), Corner(left, bottom));

        Vertex Corner(float u, float v) => new(
            IsometricProjection.GridPointToLocalPosition(new GridPoint(u - 1, v - 1)),
            new Vector2((u + ShoreMap.Margin) / (width + (2 * ShoreMap.Margin)), 1 - ((v + ShoreMap.Margin) / (height + (2 * ShoreMap.Margin)))),
            uint.MaxValue);
    }
}
