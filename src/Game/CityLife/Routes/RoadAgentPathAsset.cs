using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>
/// The shape of a path across a tile: straight lines between points. Points are in tiles from the back corner, so the centre of the tile is
/// (0.5, 0.5).
/// </summary>
public sealed class RoadAgentPathAsset
{
    private readonly Vector2[] _points;
    private readonly float[] _distances;

    /// <param name="entryDirection">The side on which the path begins; none if it begins inside the tile.</param>
    /// <param name="exitDirection">The side on which the path ends; none if it ends inside the tile.</param>
    /// <param name="blockedDirections">The path isn't used if the road continues on one of these sides.</param>
    public RoadAgentPathAsset(Direction entryDirection, Direction exitDirection, Direction blockedDirections, Vector2[] points)
    {
        EntryDirection = entryDirection;
        ExitDirection = exitDirection;
        BlockedDirections = blockedDirections;
        _points = points;
        _distances = new float[points.Length];
        for (var index = 1; index < points.Length; index++)
            _distances[index] = _distances[index - 1] + Vector2.Distance(points[index - 1], points[index]);
        // Agents would never reach the end of a path without a length.
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(TotalDistance);
    }

    public Direction EntryDirection { get; }

    public Direction ExitDirection { get; }

    public Direction BlockedDirections { get; }

    public float TotalDistance => _distances[^1];

    /// <summary>Returns the position after a distance in tiles, limited to the ends of the path.</summary>
    public Vector2 GetPosition(float distance)
    {
        var next = 1;
        while (next < _points.Length - 1 && distance >= _distances[next])
            next++;
        var t = (distance - _distances[next - 1]) / (_distances[next] - _distances[next - 1]);
        return Vector2.Lerp(_points[next - 1], _points[next], Math.Clamp(t, 0, 1));
    }
}
