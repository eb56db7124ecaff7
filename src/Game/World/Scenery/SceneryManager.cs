using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>Places scenery on locked land, and removes it when the land is unlocked.</summary>
public static class SceneryManager
{
    /// <summary>In seconds. The delays of all scenery on an expansion block are spread over this time.</summary>
    private const float DestroyDuration = 1;

    // From a tile to itself and to those in front of it, where trees would hide it.
    private static readonly GridIndex[] TilesToClear =
        [new(0, 0), new(1, 0), new(0, 1), new(1, 1), new(2, 1), new(1, 2), new(2, 2), new(3, 2), new(2, 3), new(3, 3)];

    /// <summary>Adds missing scenery to the locked blocks of an island that has just been loaded, and removes it from the others.</summary>
    public static void PlaceScenery(
        IsometricGrid grid, BuildingBuilder buildingBuilder, IExpansionManager<IExpansionBlock> expansionManager,
        IGridTilePropertiesList propertiesList)
    {
        var landmarks = grid.FindGridObjects(static gridObject => gridObject is ExpansionSign or ExpansionChest or IIslandSetupBuilding);
        var tilesToClear = landmarks.SelectMany(landmark => landmark.Area.Indices).Concat(grid.Springs).SelectMany(GetTilesToClear).ToHashSet();
        foreach (var block in expansionManager.AllExpansionBlocks)
        {
            if (block.Unlocked)
                RemoveSceneryFromExpansion(grid, block, instant: true);
            else
                AddSceneryToExpansion(grid, buildingBuilder, block, propertiesList, tilesToClear);
        }
        Clear(grid, tilesToClear);
    }

    /// <summary>Removes the scenery on the buildable tiles of a block.</summary>
    public static void RemoveSceneryFromExpansion(IsometricGrid grid, IExpansionBlock block, bool instant)
    {
        var sceneries = block.BuildableIndices.Select(grid.GetGridObject).OfType<Scenery>().ToList().ShuffleNonAlloc();
        var step = instant ? 0 : DestroyDuration / sceneries.Count;
        for (var index = 0; index < sceneries.Count; index++)
            sceneries[index].Destroy(index * step);
    }

    /// <summary>Removes the scenery that hides a sign or a chest.</summary>
    public static void ClearView(IsometricGrid grid, GridIndex index) => Clear(grid, GetTilesToClear(index));

    private static IEnumerable<GridIndex> GetTilesToClear(GridIndex index) => TilesToClear.Select(step => index + step);

    private static void Clear(IsometricGrid grid, IEnumerable<GridIndex> indices)
    {
        foreach (var scenery in indices.Select(grid.GetGridObject).OfType<Scenery>())
            scenery.Destroy();
    }

    // Random kinds stand on random tiles. The map sets their number, and where the sights are.
    private static void AddSceneryToExpansion(
        IsometricGrid grid, BuildingBuilder buildingBuilder, IExpansionBlock block, IGridTilePropertiesList propertiesList,
        IReadOnlySet<GridIndex> tilesToClear)
    {
        foreach (var sight in block.IslandSetupExpansion.Sights)
            buildingBuilder.CreateAutoPlacedGridTile<Scenery>(propertiesList.GetGridTileProperties(sight.BaseKey)!, sight.Index);
        var missing = block.IslandSetupExpansion.SceneryItemCount - block.AvailableIndices.Count(index => grid.GetGridObject(index) is Scenery);
        foreach (var index in block.AvailableIndices.Except(tilesToClear).ToList().ShuffleNonAlloc())
        {
            if (missing <= 0)
                return;
            if (propertiesList.GetSceneryProperties(grid.GetSurfaceType(index)).PickRandom() is not { } properties
                || buildingBuilder.CreateAutoPlacedGridTile<Scenery>(properties, index) is not { } scenery)
            {
                continue;
            }
            scenery.Flip(properties.CanMirror && GameRandom.Shared.Next(0, 2) == 0);
            missing--;
        }
    }
}
