using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>Places scenery on locked land. It is removed when the land is unlocked, or when something is built behind it.</summary>
public static class SceneryManager
{
    /// <summary>In seconds. The delays of all scenery that is removed together are spread over this time.</summary>
    private const float DestroyDuration = 1;

    /// <summary>Adds missing scenery to the locked blocks of an island that has just been loaded, and removes it from the others.</summary>
    public static void PlaceScenery(
        IsometricGrid grid, BuildingBuilder buildingBuilder, IExpansionManager<IExpansionBlock> expansionManager,
        IGridTilePropertiesList propertiesList)
    {
        var tilesToClear = GetTilesToClear(grid);
        foreach (var block in expansionManager.AllExpansionBlocks)
        {
            if (block.Unlocked)
                RemoveSceneryFromExpansion(grid, block, instant: true);
            else
                AddSceneryToExpansion(grid, buildingBuilder, block, propertiesList, tilesToClear);
        }
        Remove(grid, tilesToClear, instant: true);
    }

    /// <summary>Adds scenery to a locked block until it has as much as the map says.</summary>
    public static void AddSceneryToExpansion(
        IsometricGrid grid, BuildingBuilder buildingBuilder, IExpansionBlock block, IGridTilePropertiesList propertiesList) =>
        AddSceneryToExpansion(grid, buildingBuilder, block, propertiesList, GetTilesToClear(grid));

    /// <summary>Returns the number of tiles with scenery.</summary>
    public static int GetSceneryCount(IsometricGrid grid, IEnumerable<GridIndex> indices) => indices.Count(index => grid.GetGridObject(index) is Scenery);

    /// <summary>Decides at random whether new scenery is mirrored.</summary>
    public static bool ShouldMirror(SceneryProperties properties) => properties.CanMirror && QVBUtilities.RandomBool();

    /// <summary>Removes the scenery on the buildable tiles of a block.</summary>
    public static void RemoveSceneryFromExpansion(IsometricGrid grid, IExpansionBlock block, bool instant) =>
        Remove(grid, block.BuildableIndices, instant);

    /// <summary>Removes the scenery that hides an object.</summary>
    public static void ClearView(IsometricGrid grid, IGridObject gridObject)
    {
        if (gridObject is not Scenery)
            Remove(grid, GetTilesToClear(gridObject.Area), instant: false);
    }

    private static HashSet<GridIndex> GetTilesToClear(IsometricGrid grid) =>
    [
        .. grid.FindGridObjects(static gridObject => gridObject is not Scenery).Select(static gridObject => gridObject.Area)
            .Concat(grid.Springs.Select(static spring => new GridArea(spring, GridSize.One))).SelectMany(GetTilesToClear),
    ];

    // Trees hide what is up to three tiles behind them.
    private static IEnumerable<GridIndex> GetTilesToClear(GridArea area) =>
        new GridArea(area.Index + new GridIndex(3, 3), new GridSize(area.Size.U + 3, area.Size.V + 3)).Indices;

    private static void Remove(IsometricGrid grid, IEnumerable<GridIndex> indices, bool instant)
    {
        var sceneries = indices.Select(grid.GetGridObject).OfType<Scenery>().ToList().ShuffleNonAlloc();
        var step = instant ? 0 : DestroyDuration / sceneries.Count;
        for (var index = 0; index < sceneries.Count; index++)
            sceneries[index].Destroy(index * step);
    }

    // Random kinds stand on random tiles. The map sets their number, and where the sights are.
    private static void AddSceneryToExpansion(
        IsometricGrid grid, BuildingBuilder buildingBuilder, IExpansionBlock block, IGridTilePropertiesList propertiesList,
        IReadOnlySet<GridIndex> tilesToClear)
    {
        foreach (var sight in block.IslandSetupExpansion.Sights)
            buildingBuilder.CreateAutoPlacedGridTile<Scenery>((SceneryProperties)propertiesList.GetGridTileProperties(sight.BaseKey)!, sight.Index);
        var missing = block.IslandSetupExpansion.SceneryItemCount - GetSceneryCount(grid, block.AvailableIndices);
        foreach (var index in block.AvailableIndices.Except(tilesToClear).ToList().ShuffleNonAlloc())
        {
            if (missing <= 0)
                return;
            if (!propertiesList.TryGetSceneryProperties(grid.GetSurfaceType(index), out var sceneries) || sceneries.PickRandom() is not { } properties
                || buildingBuilder.CreateAutoPlacedGridTile<Scenery>(properties, index) is not { } scenery)
            {
                continue;
            }
            scenery.Flip(ShouldMirror(properties));
            missing--;
        }
    }
}
