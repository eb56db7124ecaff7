using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The shape of a piece of road: what joins it to its neighbours on each side.</summary>
public readonly record struct RoadTile(RoadType NW, RoadType NE, RoadType SW, RoadType SE)
{
    /// <summary>The same, but a dead end goes on straight ahead if that side lets it.</summary>
    public RoadTile LeadOn(Func<Direction, bool> canLeadTo) => this switch
    {
        { NW: not RoadType.None, NE: RoadType.None, SW: RoadType.None, SE: RoadType.None } when canLeadTo(Direction.SE) => this with { SE = NW },
        { NW: RoadType.None, NE: not RoadType.None, SW: RoadType.None, SE: RoadType.None } when canLeadTo(Direction.SW) => this with { SW = NE },
        { NW: RoadType.None, NE: RoadType.None, SW: not RoadType.None, SE: RoadType.None } when canLeadTo(Direction.NE) => this with { NE = SW },
        { NW: RoadType.None, NE: RoadType.None, SW: RoadType.None, SE: not RoadType.None } when canLeadTo(Direction.NW) => this with { NW = SE },
        _ => this,
    };
}
