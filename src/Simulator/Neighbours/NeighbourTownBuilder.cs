using Harborside.Game;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>
/// Builds a planned town on its island, between the trees that grow there, and returns it in the format that visitors receive.
/// </summary>
internal static class NeighbourTownBuilder
{
    private const string GridKey = "IsometricGrid", TileKey = "GridTile", LevelKey = "level";

    private const int MaxDays = 100;

    // The values of a building or a road that visitors need.
    private static readonly string[] Visible = [Building.StateKey, LevelKey, "AccessoryIndex", "Mirrored", "RoadLayers"];

    /// <param name="seed">Different seeds give different games.</param>
    public static string Build(NeighbourPlan plan, int seed)
    {
        var folder = Directory.CreateTempSubdirectory("harborside-neighbour-");
        try
        {
            using var game = new SimulatedGame(new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc), folder.FullName, seed);
            if (plan.PlayerLevel > 0)
            {
                var simulation = new Simulation(game, (played, log) => new SensiblePlayer(played, log));
                _ = simulation.Run(MaxDays).First(day => day.Level >= plan.PlayerLevel);
            }
            var island = game.Session.IslandsManager.GetIsland(plan.Island)!;
            if (!island.IsActive)
                island.StartUnlocking(Currency.Invalid, instant: true);
            var islands = game.Save().GetStorageDict(IslandsManager.StorageKey);
            IslandId[] shown = plan.PlayerLevel > 0
                ? [.. game.Session.IslandsManager.Islands.Where(built => built.IsActive).Select(built => built.IslandId)]
                : [plan.Island];
            foreach (var id in shown)
                RemoveInvisible(islands.GetStorageDict($"{id}").GetStorageDict(GridKey));
            Build(plan, island, game.Session.Properties.BuildingPropertiesList, islands.GetStorageDict($"{plan.Island}").GetStorageDict(GridKey));
            return IslandsVisitingData.GetVisitingData(islands, shown);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    // Removes everything that visitors don't need. All constructions count as finished.
    private static void RemoveInvisible(StorageDictionary grid)
    {
        foreach (var key in grid.InternalDictionary.Keys)
        {
            var tile = grid.GetStorageDict(key).GetStorageDict(TileKey);
            foreach (var hidden in tile.InternalDictionary.Keys.Except(Visible).ToList())
                tile.InternalDictionary.Remove(hidden);
            if (tile.Contains(Building.StateKey))
                tile.SetEnum(Building.StateKey, BuildingState.Normal);
        }
    }

    private static void Build(NeighbourPlan plan, Island island, BuildingPropertiesList buildings, StorageDictionary saved)
    {
        var pieces = plan.Pieces.Select(piece =>
        {
            IGridTileProperties properties = piece.Letter == NeighbourPlan.Road
                ? buildings.RoadProperties
                : buildings.GetBuildingProperties(plan.Legend[piece.Letter]) ?? throw new KeyNotFoundException(plan.Legend[piece.Letter]);
            return (Properties: properties, Place: new GridIndex(piece.Column, piece.Row));
        }).ToList();
        var places = FindPlaces(plan, island, pieces);
        var town = places.SelectMany(place => new GridArea(place.Index, place.Properties.Size).Indices).ToHashSet();
        foreach (var key in saved.InternalDictionary.Keys.ToList())
        {
            var tile = saved.GetStorageDict(key);
            var properties = buildings.GetGridTileProperties(tile.Get("ViewAssetName", ""));
            var isKept = properties is SceneryProperties || (plan.PlayerLevel > 0 && properties is BuildingProperties or RoadProperties);
            if (!isKept || new GridArea(tile.GetGridIndex("Index"), properties!.Size).Indices.Any(town.Contains))
                saved.InternalDictionary.Remove(key);
        }
        foreach (var (properties, index) in places)
            saved.Set($"{index}", CreateTile(plan, properties, index));
    }

    private static StorageDictionary CreateTile(NeighbourPlan plan, IGridTileProperties properties, GridIndex index)
    {
        var (node, tile) = (new StorageDictionary(), new StorageDictionary());
        if (properties is BuildingProperties building)
        {
            tile.SetEnum(Building.StateKey, BuildingState.Normal);
            tile.Set(LevelKey, Math.Min(plan.Level, building.MaximumLevel));

            // The games of visitors remember by this id where they have already collected something.
            if (building is FriendBuildingProperties)
                tile.Set("UniqueIdentifier", $"{plan.Name}-{index}");
        }
        else
        {
            tile.Set("RoadLayers", new[] { new RoadLayer(RoadType.Road, Direction.All) });
        }
        node.Set("ViewAssetName", properties.BaseKey);
        node.SetGridIndex("Index", index);
        node.Set(TileKey, tile);
        return node;
    }

    /// <summary>
    /// Finds the position at which most of the plan fits, near the point where the camera starts during a visit. A building without suitable
    /// ground is moved to the nearest free place, and roads end at the shore.
    /// </summary>
    private static List<(IGridTileProperties Properties, GridIndex Index)> FindPlaces(
        NeighbourPlan plan, Island island, List<(IGridTileProperties Properties, GridIndex Place)> pieces)
    {
        var grid = island.IsometricGrid;
        ExpansionUtilities.TryGetLargestUnlockedExpansionGroupCenter(island.IslandSetup, out var middle);
        var all = (from u in Enumerable.Range(0, grid.Size.U) from v in Enumerable.Range(0, grid.Size.V) select new GridIndex(u, v)).ToList();
        var corner = all.MaxBy(index => (
            pieces.Count(piece => IsGround(piece.Properties, index + piece.Place)),
            -MathF.Abs(index.U + (plan.Width / 2) - middle.U) - MathF.Abs(index.V + (plan.Rows.Count / 2) - middle.V)));
        HashSet<GridIndex> taken = [];
        List<(IGridTileProperties, GridIndex)> places = [];
        foreach (var (properties, place) in pieces.OrderBy(piece => !IsGround(piece.Properties, corner + piece.Place)))
        {
            var target = corner + place;
            var found = properties is RoadProperties
                ? all.Where(index => index == target && IsFree(properties, index)).Take(1)
                : all.Where(index => IsFree(properties, index))
                    .OrderBy(index => Math.Abs(index.U - target.U) + Math.Abs(index.V - target.V)).Take(1);
            foreach (var index in found.ToList())
            {
                taken.UnionWith(new GridArea(index, properties.Size).Indices);
                places.Add((properties, index));
            }
        }
        return places;

        bool IsGround(IGridTileProperties properties, GridIndex place) => new GridArea(place, properties.Size).Indices
            .All(index => grid.IsSurfaceType(index, properties.SurfaceType) && grid.IsBuildable(index));

        bool IsFree(IGridTileProperties properties, GridIndex place) =>
            IsGround(properties, place) && !new GridArea(place, properties.Size).Indices.Any(taken.Contains);
    }
}
