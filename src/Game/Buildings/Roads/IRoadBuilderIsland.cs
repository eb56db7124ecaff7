using Harborside.Game.CityLife;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>An island on which roads can be drawn.</summary>
public interface IRoadBuilderIsland : IBaseIsland
{
    RoadBuilder RoadBuilder { get; }

    RoadsGrid RoadsGrid { get; }

    IReadOnlyList<Road> Roads { get; }

    /// <summary>Lays a road, free of charge. The layers become its own.</summary>
    void PlaceRoad(RoadProperties roadProperties, GridIndex index, IReadOnlyList<RoadLayer> roadLayers);

    /// <summary>Changes many roads together. Those beside them look round when the last one lies there, so no shop closes for a street that is only relaid.</summary>
    void ChangeRoads(Action change);
}
