using Harborside.Game.CityLife;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>A road tile on an island.</summary>
public sealed class Road(StorageDictionary storage, RoadProperties properties, GridIndex index)
    : RoadBase(storage, properties, index, storage.GetModelsWithoutNulls<RoadLayer>(RoadLayersKey, RoadLayer.TryDeserialize))
{
    private const string RoadLayersKey = "RoadLayers";

    protected override RoadsGrid? RoadsGrid => Island?.RoadsGrid;

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.Set(RoadLayersKey, RoadLayers);
        return storage;
    }
}
