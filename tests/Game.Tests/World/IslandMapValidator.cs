using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>Finds faults that would make a map unplayable. Each message begins with the island.</summary>
internal sealed class IslandMapValidator(IReadOnlyList<IslandSetup> setups, Properties properties)
{
    public IEnumerable<string> FindFaults() => setups.SelectMany(setup =>
        FindMisplaced(setup).Concat(FindPortalFaults(setup)).Concat(FindLandFaults(setup)).Concat(FindUnknownSights(setup))
            .Select(fault => $"{setup.IslandId}: {fault}"));

    private static IslandSetupExpansion? GetBlock(IslandSetup setup, GridIndex tile) =>
        setup.Expansions.FirstOrDefault(block => block.Index == ExpansionUtilities.GetExpansionIndex(tile));

    private static bool IsInitial(IslandSetup setup) => IslandsManager.InitiallyUnlockedIslands.Contains(setup.IslandId);

    private IEnumerable<(IslandSetupBuilding Building, PortalBuildingProperties Portal)> GetPortals(IslandSetup setup) =>
        from building in setup.SpecialBuildings
        let portal = properties.BuildingPropertiesList.GetGridTileProperties(building.BaseKey) as PortalBuildingProperties
        where portal != null
        select (building, portal);

    private IEnumerable<string> FindMisplaced(IslandSetup setup)
    {
        var taken = new HashSet<GridIndex>();
        foreach (var building in setup.SpecialBuildings.Concat(setup.StartingBuildings))
        {
            var isSpecial = setup.SpecialBuildings.Contains(building);
            if (properties.BuildingPropertiesList.GetGridTileProperties(building.BaseKey) is not { } gridTile
                || (isSpecial && gridTile is not IIslandSetupGridTileProperties))
            {
                yield return $"the game data has no '{building.BaseKey}' to place";
                continue;
            }
            foreach (var tile in new GridArea(building.Index, gridTile.Size).Indices)
            {
                if (!gridTile.SurfaceType.Contains(setup.Tiles.GetSurfaceType(tile)) || !(isSpecial || setup.Tiles.IsBuildable(tile)))
                    yield return $"{building.BaseKey} can't stand on {tile}";
                if (GetBlock(setup, tile) is not { } block || !(isSpecial || block.InitiallyUnlocked))
                    yield return $"{building.BaseKey} stands at {tile}, on land that the player doesn't get";
                if (!taken.Add(tile))
                    yield return $"{building.BaseKey} stands on something else at {tile}";
            }
        }
    }

    private IEnumerable<string> FindUnknownSights(IslandSetup setup) =>
        from sight in setup.Expansions.SelectMany(block => block.Sights)
        where properties.BuildingPropertiesList.GetGridTileProperties(sight.BaseKey) is not SceneryProperties
        select $"the game data has no scenery '{sight.BaseKey}'";

    private IEnumerable<string> FindPortalFaults(IslandSetup setup)
    {
        var hasEntrance = IsInitial(setup);
        foreach (var (building, portal) in GetPortals(setup))
        {
            if (portal.FromIsland != setup.IslandId)
                yield return $"{building.BaseKey} belongs to {portal.FromIsland}";
            var back = setups.Where(other => other.IslandId == portal.ToIsland).SelectMany(GetPortals)
                .Count(other => other.Portal.ToIsland == setup.IslandId);
            if (back != 1)
                yield return $"{building.BaseKey} leads to {portal.ToIsland}, from where {back} portals lead back";
            hasEntrance |= new GridArea(building.Index, portal.Size).Indices.All(tile => GetBlock(setup, tile) is { PortalUnlockable: true });
        }
        if (!hasEntrance)
            yield return "no portal stands on 'portal' land, so nobody could begin there";
    }

    private IEnumerable<string> FindLandFaults(IslandSetup setup)
    {
        var left = setup.Expansions.Where(block => block.Unlockable).ToDictionary(block => block.Index);
        if (IsInitial(setup) && !setup.Expansions.Any(block => block.InitiallyUnlocked))
            yield return "a new player gets no land";
        var reached = new Queue<GridIndex>(setup.Expansions
            .Where(block => IsInitial(setup) ? block.InitiallyUnlocked : block.PortalUnlockable)
            .Select(block => block.Index));
        while (reached.TryDequeue(out var index))
        {
            if (left.Remove(index))
                ExpansionUtilities.GetNeighbours(index).ToList().ForEach(reached.Enqueue);
        }
        foreach (var (index, block) in left)
            yield return $"the land at {index} can't be reached";
        foreach (var block in setup.Expansions.Where(block => !setup.Tiles.IsWithinBounds(ExpansionUtilities.GetArea(block.Index).Index)))
            yield return $"the land at {block.Index} lies beyond the map";
        var surfaces = setup.Expansions.Where(block => block.SceneryItemCount > 0)
            .SelectMany(block => ExpansionUtilities.GetArea(block.Index).Indices)
            .Select(setup.Tiles.GetSurfaceType).Distinct().Where(surface => surface is not (SurfaceType.None or SurfaceType.Water));
        foreach (var surface in surfaces.Where(surface => !properties.BuildingPropertiesList.TryGetSceneryProperties(surface, out _)))
            yield return $"there is no scenery for {surface}";
    }
}
