using Harborside.Game.CityLife;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>A road that lies on an island.</summary>
public sealed class Road(StorageDictionary storage, RoadProperties properties, GridIndex index) : RoadBase(storage, properties, index)
{
    protected override RoadsGrid? RoadsGrid => Island?.RoadsGrid;
}
