using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>A path across a road tile. It never changes, and is shared by all agents that use it.</summary>
public sealed class RoadAgentPath(GridIndex index, RoadAgentPathAsset asset)
{
    public GridIndex Index => index;

    public Direction EntryDirection => asset.EntryDirection;

    public Direction ExitDirection => asset.ExitDirection;

    public bool IsStraight => EntryDirection != Direction.None && EntryDirection.IsOpposite(ExitDirection);

    /// <summary>The tile on which the path continues.</summary>
    public GridIndex ExitIndex { get; } = index.GetNeighbour(asset.ExitDirection);

    public IReadOnlyList<Waypoint> Waypoints => [.. asset.Waypoints.Select(point => point with { GridPoint = index + point.GridPoint })];

    /// <summary>In tiles.</summary>
    public float TotalDistance => asset.TotalDistance;

    public GridPoint Position(float distance) => index + asset.GetPosition(distance);

    /// <summary>A point to which agents move in a straight line.</summary>
    /// <param name="DeltaDistance">From the previous waypoint, in tiles.</param>
    /// <param name="TotalDistance">From the beginning of the path.</param>
    public readonly record struct Waypoint(GridPoint GridPoint, float DeltaDistance, float TotalDistance);
}
