using System.Text.RegularExpressions;
using Harborside.Engine;
using Harborside.Game;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Benchmarks;

/// <summary>
/// A town as large as that of a player who has played for a year. The island Tarry is completely unlocked, with 1,200 buildings of all
/// kinds that can be placed there, most of them small decorations, and 500 tiles of road.
/// </summary>
internal static partial class FullTown
{
    private const int Buildings = 1200;
    private const int BuildingsElsewhere = 400;
    private const int Roads = 500;

    // In tiles: two buildings fit between two roads, with decorations behind them.
    private const int RoadDistance = 7;
    private const int CrossingDistance = 12;
    private const int Large = 3;

    // The distance from one building to the next, in tiles of the island's list. It spreads all kinds over the whole island.
    private const int Stride = 1597;

    /// <param name="folder">The data folder, if the game must be saved.</param>
    public static GrownCity Create(string? folder = null)
    {
        var city = new GrownCity([ReadMap("tarry"), .. IslandSetupReader.LoadAll().Skip(1)], folder);
        Fill(city, city.Island, Buildings);
        city.Settle();
        return city;
    }

    /// <summary>Creates a game whose player has built on all islands, with a third as many buildings on each of the others.</summary>
    /// <param name="folder">The data folder, if the game must be saved.</param>
    public static GrownCity CreateOnAllIslands(string? folder = null)
    {
        var city = new GrownCity([.. IslandSetupReader.LoadAll().Select(setup => ReadMap(setup.Key))], folder);
        foreach (var island in city.Game.IslandsManager.Islands)
        {
            if (!island.IsActive)
                island.StartUnlocking(Currency.Invalid, instant: true);
            Fill(city, island, island == city.Island ? Buildings : BuildingsElsewhere);
        }
        city.Settle();
        return city;
    }

    private static IslandSetup ReadMap(string key) =>
        IslandSetupReader.Read(key, LockedLand().Replace(Resources.Content.ReadText($"islands/{key}.txt")!, "start"));

    private static void Fill(GrownCity city, Island island, int most)
    {
        var grid = island.IsometricGrid;
        foreach (var scenery in grid.FindGridObjects(gridObject => gridObject is Scenery))
            scenery.Destroy();

        var properties = city.Game.Properties.BuildingPropertiesList;
        var pictures = Resources.Pictures.Names.ToHashSet();
        var kinds = Enum.GetValues<BuildingAvailability>()
            .SelectMany(way => properties.GetBuildings(way, BuildingType.AllRegularBuildings | BuildingType.Landmark)).Distinct()
            .Where(kind => pictures.Contains(kind.BaseKey)).ToList();
        var tiles = new GridArea(new GridIndex(grid.Size.U - 1, grid.Size.V - 1), grid.Size).Indices.ToList();
        var buildings = 0;

        // Large buildings come first, because roads lead around them.
        foreach (var kind in kinds.Where(kind => kind.Size.U >= Large))
            Place(kind, tiles.Where((_, number) => number % 7 == 0));
        var roadTiles = tiles.Where(tile => tile.V % RoadDistance == 0 || tile.U % CrossingDistance == 0)
            .Where(tile => grid.IsBuildable(tile) && grid.IsSurfaceType(tile, SurfaceType.AnyTypeOfLand) && !grid.IsOccupied(tile));
        foreach (var tile in roadTiles.Take(Roads))
            island.PlaceRoad(properties.RoadProperties, tile, [new RoadLayer(RoadType.Road, Direction.NW_SW_SE_NE)]);
        var small = kinds.Where(kind => kind.Size.U < Large).ToLookup(kind => kind is DecorationBuildingProperties);
        for (var number = 0; buildings < most && number < 5 * most; number++)
        {
            var start = number * Stride % tiles.Count;
            var places = tiles.Skip(start).Concat(tiles.Take(start));
            var isDecoration = number % 5 < 3;
            var kind = small[isDecoration].ElementAt(number % small[isDecoration].Count());
            Place(kind, isDecoration ? places : places.Where(place => IsAtRoad(place, kind.Size)));
        }
        island.RoadsGrid.RefreshWalkerPaths();
        island.WalkerSpawnerManager.SpawnRoadAgents(refresh: false);

        static bool IsAtRoad(GridIndex place, GridSize size) =>
            place.V % RoadDistance == RoadDistance - 1 || place.V % RoadDistance == size.V;

        void Place(BuildingProperties kind, IEnumerable<GridIndex> places)
        {
            foreach (var place in places)
            {
                var area = new GridArea(place, kind.Size);
                if (!island.CanPlaceBuilding(kind, area, kind.SurfaceType, null))
                    continue;
                island.BuyBuilding(
                    kind, area, Currency.Invalid, instant: true, isNewBuilding: true, isFlipped: place.U % 2 == 0,
                    BuildingObtainSource.Unknown, building => building!.OnPressed());
                buildings++;
                return;
            }
        }
    }

    [GeneratedRegex(@"\b(sale|free|portal)\S+")]
    private static partial Regex LockedLand();
}
