using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>Dresses locked land with scenery and clears it when the land is unlocked.</summary>
public static class SceneryManager
{
    /// <summary>In seconds; the scenery of a block vanishes within this time, one after the other.</summary>
    private const float DestroyDuration = 1;

    /// <summary>Brings the scenery of an island that has just been loaded up to date.</summary>
    public static void PlaceScenery(
        IsometricGrid grid, BuildingBuilder buildingBuilder, IExpansionManager<IExpansionBlock> expansionManager,
        IGridTilePropertiesList propertiesList, bool isVisiting)
    {
        var isInhabited = isVisiting && grid.ContainsGridObject();
        foreach (var block in expansionManager.AllExpansionBlocks)
        {
            if (block.Unlocked || isInhabited)
                RemoveSceneryFromExpansion(grid, block, instant: true);
            else
                AddSceneryToExpansion(grid, buildingBuilder, block, propertiesList);
        }
    }

    /// <summary>Scenery where nobody can build stays.</summary>
    public static void RemoveSceneryFromExpansion(IsometricGrid grid, IExpansionBlock block, bool instant)
    {
        var sceneries = block.BuildableIndices.Select(grid.GetGridObject).OfType<Scenery>().Distinct().ToList().ShuffleNonAlloc();
        var step = instant ? 0 : DestroyDuration / sceneries.Count;
        for (var index = 0; index < sceneries.Count; index++)
            sceneries[index].Destroy(index * step);
    }

    private static void AddSceneryToExpansion(
        IsometricGrid grid, BuildingBuilder buildingBuilder, IExpansionBlock block, IGridTilePropertiesList propertiesList)
    {
        // Sign and chest may have taken a tree's place; the next game must not plant it again.
        var present = block.AvailableIndices.Select(grid.GetGridObject).Distinct()
            .Count(occupant => occupant is Scenery or ExpansionSign or ExpansionChest);
        var missing = block.IslandSetupExpansion.SceneryItemCount - present;
        if (missing <= 0)
            return;
        foreach (var index in block.AvailableIndices.Shuffle())
        {
            if (grid.IsOccupied(index)
                || propertiesList.GetSceneryProperties(grid.GetSurfaceType(index)).PickRandom() is not { } properties)
                continue;
            if (buildingBuilder.CreateAutoPlacedGridTile<Scenery>(properties, index) is not { } scenery)
                continue;
            scenery.Flip(properties.CanMirror && GameRandom.Shared.NextFloat(0, 1) >= 0.5f);
            if (--missing == 0)
                return;
        }
    }
}
