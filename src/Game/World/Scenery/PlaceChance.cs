namespace Harborside.Game.World;

/// <summary>Chance that follows from a place alone: whoever comes back finds everything as it was.</summary>
internal static class PlaceChance
{
    /// <summary>From 0 to 1.</summary>
    public static float Get(int u, int v) => GetNumber(u, v) / (float)(1 << 24);

    /// <summary>From 0 to 1, one bump for each unit.</summary>
    public static float GetSmooth(float u, float v)
    {
        var (column, row) = ((int)u, (int)v);
        var (right, down) = (Ease(u - column), Ease(v - row));
        return float.Lerp(
            float.Lerp(Get(column, row), Get(column + 1, row), right), float.Lerp(Get(column, row + 1), Get(column + 1, row + 1), right), down);
    }

    /// <summary>Of 24 bits.</summary>
    public static uint GetNumber(int u, int v)
    {
        var hash = (uint)((u * 374761393) + (v * 668265263));
        return ((hash ^ (hash >> 13)) * 1274126177) >> 8;
    }

    public static float Ease(float t) => t * t * (3 - (2 * t));
}
