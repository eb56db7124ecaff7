using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>Puts a planned town on its island, between the trees that grow there, and writes it down as visitors will get it.</summary>
internal static class TownMason
{
    public static string Build(NeighbourPlan plan)
    {
        var folder = Directory.CreateTempSubdirectory("harborside-neighbour-");
        try
        {
            using var game = new SimulatedGame(new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc), folder.FullName);
            var island = game.Session.IslandsManager.GetIsland(plan.Island)!;
            if (!island.IsActive)
                island.StartUnlocking(Currency.Invalid, instant: true);
            var islands = game.Save().GetStorageDict(IslandsManager.StorageKey);
            Build(plan, island, game.Session.Properties.BuildingPropertiesList, islands.GetStorageDict($"{plan.Island}").GetStorageDict("IsometricGrid"));
            return IslandsVisitingData.Collect(islands, [plan.Island]);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static void Build(NeighbourPlan plan, Island island, BuildingPropertiesList buildings, StorageDictionary saved)
    {
        var pieces = plan.Pieces.Select(piece =>
        {
            IGridTileProperties properties = piece.Letter == NeighbourPlan.Street
                ? buildings.RoadProperties
                : buildings.GetBuildingProperties(plan.Legend[piece.Letter]) ?? throw new KeyNotFoundException(plan.Legend[piece.Letter]);
            return (Properties: properties, Place: new GridIndex(piece.Column, piece.Row));
        }).ToList();
        var places = Settle(plan, island.IsometricGrid, pieces);
        var town = places.SelectMany(place => new GridArea(place.Index, place.Properties.Size).Indices).ToHashSet();
        foreach (var key in saved.InternalDictionary.Keys.ToList())
        {
            var tile = saved.GetStorageDict(key);
            var isTree = buildings.GetGridTileProperties(tile.Get("ViewAssetName", "")) is SceneryProperties;
            if (!isTree || town.Contains(tile.GetGridIndex("Index")))
                saved.InternalDictionary.Remove(key);
        }
        foreach (var (properties, index) in places)
            saved.Set($"{index}", CreateTile(properties, index, plan.Level));
    }

    private static StorageDictionary CreateTile(IGridTileProperties properties, GridIndex index, int level)
    {
        var (node, tile) = (new StorageDictionary(), new StorageDictionary());
        if (properties is BuildingProperties building)
        {
            tile.SetEnum(Building.StateKey, BuildingState.Normal);
            tile.Set("level", Math.Min(level, building.MaximumLevel));
        }
        else
        {
            tile.Set("RoadLayers", new[] { new RoadLayer(RoadType.Road, Direction.All) });
        }
        node.Set("ViewAssetName", properties.BaseKey);
        node.SetGridIndex("Index", index);
        node.Set("GridTile", tile);
        return node;
    }

    /// <summary>
    /// Where the most of the plan fits, near the middle of the island. Coasts are crooked: a building that has no ground there goes to the nearest
    /// place that it likes, and a street ends at the shore.
    /// </summary>
    private static List<(IGridTileProperties Properties, GridIndex Index)> Settle(
        NeighbourPlan plan, IsometricGrid grid, List<(IGridTileProperties Properties, GridIndex Place)> pieces)
    {
        var (middleU, middleV) = (grid.Size.U / 2, grid.Size.V / 2);
        var all = (from u in Enumerable.Range(0, grid.Size.U) from v in Enumerable.Range(0, grid.Size.V) select new GridIndex(u, v)).ToList();
        var corner = all.MaxBy(index => (
            pieces.Count(piece => IsGround(piece.Properties, index + piece.Place)),
            -Math.Abs(index.U + (plan.Width / 2) - middleU) - Math.Abs(index.V + (plan.Rows.Count / 2) - middleV)));
        HashSet<GridIndex> taken = [];
        List<(IGridTileProperties, GridIndex)> places = [];
        foreach (var (properties, place) in pieces.OrderBy(piece => !IsGround(piece.Properties, corner + piece.Place)))
        {
            var wish = corner + place;
            var found = properties is RoadProperties
                ? all.Where(index => index == wish && IsFree(properties, index)).Take(1)
                : all.Where(index => IsFree(properties, index)).OrderBy(index => Math.Abs(index.U - wish.U) + Math.Abs(index.V - wish.V)).Take(1);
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
