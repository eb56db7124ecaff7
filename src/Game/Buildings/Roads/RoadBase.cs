using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>A tile of road: one layer, or two that cross.</summary>
public abstract class RoadBase(StorageDictionary storage, RoadProperties properties, GridIndex index)
    : GridTile<IRoadBuilderIsland>(storage, properties, index)
{
    private readonly List<RoadLayer> _roadLayers = [];

    public IReadOnlyList<RoadLayer> RoadLayers => _roadLayers;

    /// <summary>All of its layers together.</summary>
    public RoadType RoadType => _roadLayers.Aggregate(RoadType.None, (all, layer) => all | layer.RoadType);

    public bool IsCrossing => _roadLayers.Count > 1;

    public void SetRoadLayers(IReadOnlyList<RoadLayer> layers)
    {
        _roadLayers.Clear();
        _roadLayers.AddRange(layers);
    }
}
