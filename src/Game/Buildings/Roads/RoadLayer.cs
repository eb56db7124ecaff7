using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>One of the roads that lie on a tile.</summary>
public sealed class RoadLayer(RoadType roadType, Direction moveDirection)
{
    public RoadType RoadType => roadType;

    /// <summary>Where the traffic goes.</summary>
    public Direction MoveDirection => moveDirection;
}
