using System.Numerics;

namespace Harborside.Studio;

/// <summary>Ground that isn't flat, as functions of the place. Lengths are tiles, and (0, 0) is the middle of its tile.</summary>
public interface ITerrain
{
    /// <summary>The highest and the lowest of it; 0 is the ground of the island.</summary>
    (float Low, float High) Heights { get; }

    /// <summary>Not a number where the island itself is seen.</summary>
    float HeightAt(Vector2 place);

    /// <summary>In linear light. A height below that of the place means a wall under it.</summary>
    Vector3 ColourAt(Vector2 place, float height);
}
