using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Lets the player place and move the buildings of one island.</summary>
public sealed class BuildingBuilder
{
    private readonly IBuildingBuilderIsland _island;

    public BuildingBuilder(IBuildingBuilderIsland island, FeatureFlagProperties featureFlagProperties)
    {
        _island = island;
    }

    /// <summary>Puts down what the game itself places. Null when it can't stand there.</summary>
    public T? CreateAutoPlacedGridTile<T>(IGridTileProperties properties, GridIndex index)
        where T : class, IGridObject
    {
        var gridObject = _island.CreateAutoPlacedGridTile(properties, index);
        if (gridObject is null or T)
            return gridObject as T;
        Log.Error($"IGridObject of type {gridObject.GetType().Name} cannot be cast to {typeof(T).Name}");
        gridObject.Destroy();
        return null;
    }
}
