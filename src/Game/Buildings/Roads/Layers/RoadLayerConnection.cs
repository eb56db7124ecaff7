using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The connection of a road layer across one side of its tile. The default value means that the road ends there.</summary>
/// <param name="CanEnter">Whether traffic can come from that side.</param>
/// <param name="CanExit">Whether traffic can leave towards that side.</param>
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
