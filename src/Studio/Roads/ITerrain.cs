using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// Ground that isn't flat, described by functions of the position. Lengths are in tiles, and (0, 0) is the middle of the tile.
/// </summary>
public interface ITerrain
{
    /// <summary>The smallest and the greatest height; 0 is the ground of the island.</summary>
    (float Low, float High) Heights { get; }

    /// <summary>Returns the height at a position, or NaN where the ground of the island is visible.</summary>
    float HeightAt(Vector2 place);

    /// <summary>Returns the colour as linear light. A height below that of the ground means a wall below the position.</summary>
    Vector3 ColourAt(Vector2 place, float height);
}
