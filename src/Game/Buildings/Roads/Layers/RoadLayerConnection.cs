using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>How a layer goes on across one side of its tile. The default value is a side on which it ends.</summary>
/// <param name="CanEnter">Whether traffic may come in from there.</param>
/// <param name="CanExit">Whether traffic may leave towards there.</param>
public readonly record struct RoadLayerConnection(RoadType ConnectingRoadType, bool CanEnter, bool CanExit);

/// <summary>The connections of a layer on all four sides.</summary>
public readonly record struct RoadLayerConnections(
    RoadLayerConnection NW, RoadLayerConnection NE, RoadLayerConnection SW, RoadLayerConnection SE)
{
    public RoadLayerConnection GetConnectionInDirection(Direction direction) => direction switch
    {
        Direction.NW => NW,
        Direction.NE => NE,
        Direction.SW => SW,
        Direction.SE => SE,
        _ => default,
    };
}
