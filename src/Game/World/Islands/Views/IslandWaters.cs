using System.Numerics;

namespace Harborside.Game.World;

/// <summary>Where there is water on an island, and around it.</summary>
internal static class IslandWaters
{
    public static Vertex[] BuildSurface(TilesData tiles)
    {
        List<Vertex> corners = [];
        var (width, height) = (tiles.Size.U, tiles.Size.V);
        for (var v = 0; v < height; v++)
        {
            for (var (start, u) = (0, 0); u <= width; u++)
            {
                // Where land is narrow, a creek may cross it.
                if (u < width && (IsWet(tiles, u, v) || (IsWet(tiles, u - 1, v) && IsWet(tiles, u + 1, v))))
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

    // Shores are not as straight as tiles are, so the next ones count, too.
    private static bool IsWet(TilesData tiles, int left, int top)
    {
        for (var v = top - 1; v <= top + 1; v++)
        {
            for (var u = left - 1; u <= left + 1; u++)
            {
                if (tiles.GetSurfaceType(new GridIndex(u, v)) is SurfaceType.None or SurfaceType.Water)
                    return true;
            }
        }
        return false;
    }
}
