using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>Places scenery on locked land, and removes it when the land is unlocked.</summary>
public static class SceneryManager
{
    /// <summary>In seconds. The delays of all scenery on an expansion block are spread over this time.</summary>
    private const float DestroyDuration = 1;

    private const int PortalClearance = 2;

    /// <summary>Places the scenery of an island that has just been loaded, and removes what no longer belongs there.</summary>
    public static void PlaceScenery(
        IsometricGrid grid, BuildingBuilder buildingBuilder, IExpansionManager<IExpansionBlock> expansionManager,
        IGridTilePropertiesList propertiesList, bool isVisiting)
    {
        var isInhabited = isVisiting && grid.ContainsGridObject();
        var clearTiles = grid.FindGridObjects(gridObject => gridObject is ExpansionSign or ExpansionChest or IIslandSetupBuilding)
            .SelectMany(GetClearTiles).ToHashSet();
        var blocks = expansionManager.AllExpansionBlocks.ToLookup(block => block.Unlocked || isInhabited);
        var plan = new SceneryPlan(grid, expansionManager.AllExpansionBlocks, propertiesList);
        foreach (var index in blocks[false].SelectMany(block => block.AvailableIndices))
            Replant(grid, buildingBuilder, index, clearTiles.Contains(index) ? null : plan[index]);
        foreach (var block in blocks[true])
            RemoveSceneryFromExpansion(grid, block, instant: true);
    }

    /// <summary>
    /// Removes the scenery on the buildable tiles of a block, and groups of trees in front of them, which would hide buildings.
    /// </summary>
    public static void RemoveSceneryFromExpansion(IsometricGrid grid, IExpansionBlock block, bool instant)
    {
        var before = block.BuildableIndices.SelectMany(SceneryPlan.GetTilesInFront).Select(grid.GetGridObject).OfType<Scenery>()
            .Where(scenery => scenery.Properties is SceneryProperties { IsWide: true });
        var sceneries = block.BuildableIndices.Select(grid.GetGridObject).OfType<Scenery>().Union(before).ToList().ShuffleNonAlloc();
        var step = instant ? 0 : DestroyDuration / sceneries.Count;
        for (var index = 0; index < sceneries.Count; index++)
            sceneries[index].Destroy(index * step);
    }

    /// <summary>Removes the scenery that hides a tile.</summary>
    public static void ClearView(IsometricGrid grid, GridIndex index)
    {
        foreach (var scenery in SceneryPlan.GetTilesToKeepClear(index).Select(grid.GetGridObject).OfType<Scenery>())
            scenery.Destroy();
    }

    // The tiles that stay free of scenery, so that the object can be seen. The vehicles of portals need more space.
    private static IEnumerable<GridIndex> GetClearTiles(IGridObject gridObject)
    {
        var (index, size) = gridObject.Area;
        if (gridObject is not IIslandSetupBuilding)
            return SceneryPlan.GetTilesToKeepClear(index);
        var room = new GridSize(size.U + (2 * PortalClearance), size.V + (2 * PortalClearance));
        return new GridArea(index + new GridIndex(PortalClearance, PortalClearance), room).Indices;
    }

    // Replaces scenery that an older version placed by other rules.
    private static void Replant(IsometricGrid grid, BuildingBuilder buildingBuilder, GridIndex index, SceneryProperties? properties)
    {
        if (grid.GetGridObject(index) is Scenery old && old.Properties != properties)
            old.Destroy();
        if (properties != null && buildingBuilder.CreateAutoPlacedGridTile<Scenery>(properties, index) is { } scenery)
            scenery.Flip(properties.CanMirror && (index.U ^ index.V) % 3 == 0);
    }
}
