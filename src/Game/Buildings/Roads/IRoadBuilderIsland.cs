using Harborside.Game.CityLife;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>An island on which roads can be drawn.</summary>
public interface IRoadBuilderIsland : IBaseIsland
{
    RoadBuilder RoadBuilder { get; }

    RoadsGrid RoadsGrid { get; }

    IReadOnlyList<Road> Roads { get; }

    /// <summary>Places a road free of charge. The road keeps the given layer objects.</summary>
    void PlaceRoad(RoadProperties roadProperties, GridIndex index, IReadOnlyList<RoadLayer> roadLayers);

    /// <summary>
    /// Changes several roads together. Buildings beside them are updated after the last change, so that a shop doesn't close when its road
    /// is only replaced.
    /// </summary>
    void ChangeRoads(Action change);
}
