using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>Dresses locked land with scenery and clears it when the land is unlocked.</summary>
public static class SceneryManager
{
    /// <summary>In seconds; the scenery of a block vanishes within this time, one after the other.</summary>
    private const float DestroyDuration = 1;

    private const int PortalReach = 2;

    /// <summary>Brings the scenery of an island that has just been loaded up to date.</summary>
    public static void PlaceScenery(
        IsometricGrid grid, BuildingBuilder buildingBuilder, IExpansionManager<IExpansionBlock> expansionManager,
        IGridTilePropertiesList propertiesList, bool isVisiting)
    {
        var isInhabited = isVisiting && grid.ContainsGridObject();
        var inView = grid.FindGridObjects(gridObject => gridObject is ExpansionSign or ExpansionChest or IIslandSetupBuilding)
            .SelectMany(GetPlacesInView).ToHashSet();
        var blocks = expansionManager.AllExpansionBlocks.ToLookup(block => block.Unlocked || isInhabited);
        var plan = new SceneryPlan(grid, expansionManager.AllExpansionBlocks, propertiesList);
        foreach (var index in blocks[false].SelectMany(block => block.AvailableIndices))
            Replant(grid, buildingBuilder, index, inView.Contains(index) ? null : plan[index]);
        foreach (var block in blocks[true])
            RemoveSceneryFromExpansion(grid, block, instant: true);
    }

    /// <summary>Scenery where nobody can build stays. Woods before the land go, too: they would hide houses.</summary>
    public static void RemoveSceneryFromExpansion(IsometricGrid grid, IExpansionBlock block, bool instant)
    {
        var before = block.BuildableIndices.SelectMany(SceneryPlan.GetPlacesBefore).Select(grid.GetGridObject).OfType<Scenery>()
            .Where(scenery => scenery.Properties is SceneryProperties { IsWide: true });
        var sceneries = block.BuildableIndices.Select(grid.GetGridObject).OfType<Scenery>().Union(before).ToList().ShuffleNonAlloc();
        var step = instant ? 0 : DestroyDuration / sceneries.Count;
        for (var index = 0; index < sceneries.Count; index++)
            sceneries[index].Destroy(index * step);
    }

    /// <summary>Lets the player see what stands there.</summary>
    public static void ClearView(IsometricGrid grid, GridIndex index)
    {
        foreach (var scenery in SceneryPlan.GetGlade(index).Select(grid.GetGridObject).OfType<Scenery>())
            scenery.Destroy();
    }

    // Ships and planes need room around their portals.
    private static IEnumerable<GridIndex> GetPlacesInView(IGridObject gridObject)
    {
        var (index, size) = gridObject.Area;
        if (gridObject is not IIslandSetupBuilding)
            return SceneryPlan.GetGlade(index);
        var room = new GridSize(size.U + (2 * PortalReach), size.V + (2 * PortalReach));
        return new GridArea(index + new GridIndex(PortalReach, PortalReach), room).Indices;
    }

    // Older versions planted otherwise.
    private static void Replant(IsometricGrid grid, BuildingBuilder buildingBuilder, GridIndex index, SceneryProperties? properties)
    {
        if (grid.GetGridObject(index) is Scenery old && old.Properties != properties)
            old.Destroy();
        if (properties != null && buildingBuilder.CreateAutoPlacedGridTile<Scenery>(properties, index) is { } scenery)
            scenery.Flip(properties.CanMirror && (index.U ^ index.V) % 3 == 0);
    }
}
