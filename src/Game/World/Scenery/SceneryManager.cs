using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>Dresses locked land with scenery and clears it when the land is unlocked.</summary>
public static class SceneryManager
{
    /// <summary>In seconds; the scenery of a block vanishes within this time, one after the other.</summary>
    private const float DestroyDuration = 1;

    private const int SmallestGroup = 6, LargestGroup = 9, GroupReach = 4, ShoreReach = 2;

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
        // Woods, reeds and rocks: many of a kind stand close together, and the ground around them is calm.
        var places = block.AvailableIndices.Where(index => !IsOpenSea(grid, index)).ToList();
        foreach (var middle in places.Shuffle())
        {
            if (grid.IsOccupied(middle)
                || propertiesList.GetSceneryProperties(grid.GetSurfaceType(middle)).PickRandom() is not { } properties)
                continue;
            var group = GameRandom.Shared.Next(SmallestGroup, LargestGroup + 1);
            foreach (var index in places.Where(index => Distance(index, middle) <= GroupReach).ToList().Shuffle()
                .OrderBy(index => Distance(index, middle)))
            {
                if (!TryPlant(buildingBuilder, properties, index))
                    continue;
                if (--missing == 0)
                    return;
                if (--group == 0)
                    break;
            }
        }
    }

    /// <summary>Water without a shore near by, where nothing grows.</summary>
    public static bool IsOpenSea(IsometricGrid grid, GridIndex index)
    {
        if (grid.GetSurfaceType(index) != SurfaceType.Water)
            return false;
        for (var u = index.U - ShoreReach; u <= index.U + ShoreReach; u++)
        {
            for (var v = index.V - ShoreReach; v <= index.V + ShoreReach; v++)
            {
                var near = new GridIndex(u, v);
                if (grid.IsWithinBounds(near) && grid.GetSurfaceType(near) is not (SurfaceType.Water or SurfaceType.None))
                    return false;
            }
        }
        return true;
    }

    private static int Distance(GridIndex index, GridIndex other) => Math.Abs(index.U - other.U) + Math.Abs(index.V - other.V);

    private static bool TryPlant(BuildingBuilder buildingBuilder, SceneryProperties properties, GridIndex index)
    {
        if (buildingBuilder.CreateAutoPlacedGridTile<Scenery>(properties, index) is not { } scenery)
            return false;
        scenery.Flip(properties.CanMirror && GameRandom.Shared.NextFloat(0, 1) >= 0.5f);
        return true;
    }
}
