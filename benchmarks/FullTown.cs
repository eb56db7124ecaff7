using System.Text.RegularExpressions;
using Harborside.Engine;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Benchmarks;

/// <summary>
/// A town as large as that of somebody who has played for a year: all of Tarry is his, with 1,200 buildings of all kinds that can stand there, most
/// of them small ornaments, and 500 tiles of road.
/// </summary>
internal static partial class FullTown
{
    private const int Buildings = 1200;
    private const int BuildingsElsewhere = 400;
    private const int Roads = 500;

    // Two houses fit between streets, with ornaments behind them.
    private const int StreetDistance = 7;
    private const int CrossingDistance = 12;
    private const int Large = 3;

    // From one building to the next, so that all parts of the island get some of each kind.
    private const int Stride = 1597;

    /// <param name="folder">Where it can be saved.</param>
    public static GrownCity Create(string? folder = null)
    {
        var city = new GrownCity([ReadMap("tarry"), .. IslandSetupReader.LoadAll().Skip(1)], folder);
        Fill(city, city.Island, Buildings);
        city.Settle();
        return city;
    }

    /// <summary>One whose player has built on all of his islands, a third as much on each of the others.</summary>
    /// <param name="folder">Where it can be saved.</param>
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

        // Streets lead around what is large.
        foreach (var kind in kinds.Where(kind => kind.Size.U >= Large))
            Place(kind, tiles.Where((_, number) => number % 7 == 0));
        var streets = tiles.Where(tile => tile.V % StreetDistance == 0 || tile.U % CrossingDistance == 0)
            .Where(tile => grid.IsBuildable(tile) && grid.IsSurfaceType(tile, SurfaceType.AnyTypeOfLand) && !grid.IsOccupied(tile));
        foreach (var tile in streets.Take(Roads))
            island.PlaceRoad(properties.RoadProperties, tile, [new RoadLayer(RoadType.Road, Direction.NW_SW_SE_NE)]);
        var small = kinds.Where(kind => kind.Size.U < Large).ToLookup(kind => kind is DecorationBuildingProperties);
        for (var number = 0; buildings < most && number < 5 * most; number++)
        {
            var start = number * Stride % tiles.Count;
            var places = tiles.Skip(start).Concat(tiles.Take(start));
            var isOrnament = number % 5 < 3;
            var kind = small[isOrnament].ElementAt(number % small[isOrnament].Count());
            Place(kind, isOrnament ? places : places.Where(place => IsAtStreet(place, kind.Size)));
        }
        island.RoadsGrid.RefreshWalkerPaths();
        island.WalkerSpawnerManager.SpawnRoadAgents(refresh: false);

        static bool IsAtStreet(GridIndex place, GridSize size) => place.V % StreetDistance == StreetDistance - 1 || place.V % StreetDistance == size.V;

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

    [GeneratedRegex(@"\b(sale|free|portal)\d+\*?")]
    private static partial Regex LockedLand();
}
