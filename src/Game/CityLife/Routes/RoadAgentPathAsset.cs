using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>
/// A way across any tile, along straight lines between points in tiles. These count from the back corner, as for everything that moves: the
/// middle of the tile is (0.5, 0.5).
/// </summary>
public sealed class RoadAgentPathAsset
{
    private readonly Vector2[] _points;
    private readonly float[] _distances;

    /// <param name="entryDirection">The side on which it begins; none when it begins within the tile.</param>
    /// <param name="exitDirection">The side on which it ends; none when it ends within the tile.</param>
    /// <param name="blockedDirections">It isn't taken where the road goes on across one of these sides.</param>
    public RoadAgentPathAsset(Direction entryDirection, Direction exitDirection, Direction blockedDirections, Vector2[] points)
    {
        EntryDirection = entryDirection;
        ExitDirection = exitDirection;
        BlockedDirections = blockedDirections;
        _points = points;
        _distances = new float[points.Length];
        for (var index = 1; index < points.Length; index++)
            _distances[index] = _distances[index - 1] + Vector2.Distance(points[index - 1], points[index]);
        // Whoever moves along ways without a length never arrives.
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(TotalDistance);
    }

    public Direction EntryDirection { get; }

    public Direction ExitDirection { get; }

    public Direction BlockedDirections { get; }

    public float TotalDistance => _distances[^1];

    /// <summary>The place after so many tiles; beyond the ends it stays at the end.</summary>
    public Vector2 GetPosition(float distance)
    {
        var next = 1;
        while (next < _points.Length - 1 && distance >= _distances[next])
            next++;
        var t = (distance - _distances[next - 1]) / (_distances[next] - _distances[next - 1]);
        return Vector2.Lerp(_points[next - 1], _points[next], Math.Clamp(t, 0, 1));
    }
}
