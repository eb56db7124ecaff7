namespace Harborside.Game.World;

/// <summary>Pseudo-random numbers that depend only on a position, so that an island looks the same each time the player returns.</summary>
internal static class PositionNoise
{
    /// <summary>Smooth noise from 0 to 1, with one random value per unit and soft transitions between them.</summary>
    public static float GetSmooth(float u, float v)
    {
        var (column, row) = ((int)u, (int)v);
        var (right, down) = (Ease(u - column), Ease(v - row));
        return float.Lerp(
            float.Lerp(Get(column, row), Get(column + 1, row), right), float.Lerp(Get(column, row + 1), Get(column + 1, row + 1), right), down);
    }

    /// <summary>A random number of 24 bits for a tile.</summary>
    public static uint GetNumber(int u, int v)
    {
        var hash = (uint)((u * 374761393) + (v * 668265263));
        return ((hash ^ (hash >> 13)) * 1274126177) >> 8;
    }

    // From 0 to 1.
    private static float Get(int u, int v) => GetNumber(u, v) / (float)(1 << 24);

    private static float Ease(float t) => t * t * (3 - (2 * t));
}
