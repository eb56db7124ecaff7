using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The shape of a road tile: which type of road continues on each side.</summary>
public readonly record struct RoadTile(RoadType NW, RoadType NE, RoadType SW, RoadType SE)
{
    /// <summary>Returns the side on which this shape continues and another one doesn't; None if there is no such side.</summary>
    public Direction FindExtension(RoadTile other) =>
        NW != other.NW ? Direction.NW : NE != other.NE ? Direction.NE : SW != other.SW ? Direction.SW : SE != other.SE ? Direction.SE : Direction.None;

    /// <summary>Returns the same shape, but with a dead end extended straight ahead if that is allowed on the opposite side.</summary>
    public RoadTile ExtendDeadEnd(Func<Direction, bool> canLeadTo) => this switch
    {
        { NW: not RoadType.None, NE: RoadType.None, SW: RoadType.None, SE: RoadType.None } when canLeadTo(Direction.SE) => this with { SE = NW },
        { NW: RoadType.None, NE: not RoadType.None, SW: RoadType.None, SE: RoadType.None } when canLeadTo(Direction.SW) => this with { SW = NE },
        { NW: RoadType.None, NE: RoadType.None, SW: not RoadType.None, SE: RoadType.None } when canLeadTo(Direction.NE) => this with { NE = SW },
        { NW: RoadType.None, NE: RoadType.None, SW: RoadType.None, SE: not RoadType.None } when canLeadTo(Direction.NW) => this with { NW = SE },
        _ => this,
    };
}
