using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>
/// The shape of a path across a tile: straight lines between waypoints. Their positions are in tiles from the back corner, so the centre of
/// the tile is (0.5, 0.5).
/// </summary>
public sealed class RoadAgentPathAsset
{
    private readonly Direction _blockedDirections;
    private readonly RoadAgentPath.Waypoint[] _waypoints;

    /// <param name="entryDirection">The side on which the path begins; none if it begins inside the tile.</param>
    /// <param name="exitDirection">The side on which the path ends; none if it ends inside the tile.</param>
    /// <param name="blockedDirections">The path isn't used if the road continues on one of these sides.</param>
    public RoadAgentPathAsset(Direction entryDirection, Direction exitDirection, Direction blockedDirections, Vector2[] points)
    {
        EntryDirection = entryDirection;
        ExitDirection = exitDirection;
        _blockedDirections = blockedDirections;
        _waypoints = new RoadAgentPath.Waypoint[points.Length];
        var (previous, total) = (points[0], 0f);
        for (var index = 0; index < points.Length; index++)
        {
            var distance = Vector2.Distance(previous, points[index]);
            total += distance;
            _waypoints[index] = new RoadAgentPath.Waypoint(new GridPoint(points[index]), distance, total);
            previous = points[index];
        }

        // Agents would never reach the end of a path without a length.
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(TotalDistance);
    }

    public enum NeighbourType
    {
        Ignore = 0,

        /// <summary>The path isn't used if the road continues on this side.</summary>
        Block = 1,
    }

    public Direction EntryDirection { get; }

    public Direction ExitDirection { get; }

    public IReadOnlyList<RoadAgentPath.Waypoint> Waypoints => _waypoints;

    public float TotalDistance => _waypoints[^1].TotalDistance;

    public NeighbourType GetNeighbourType(Direction side) =>
        side.IsOneWay() && !_blockedDirections.HasFlag(side) ? NeighbourType.Ignore : NeighbourType.Block;

    /// <summary>Returns the position after a distance in tiles, limited to the ends of the path.</summary>
    public GridPoint GetPosition(float distance)
    {
        var next = 1;
        while (next < _waypoints.Length - 1 && distance >= _waypoints[next].TotalDistance)
            next++;
        var (from, to) = (_waypoints[next - 1], _waypoints[next]);
        return GridPoint.Lerp(from.GridPoint, to.GridPoint, (distance - from.TotalDistance) / to.DeltaDistance);
    }
}
