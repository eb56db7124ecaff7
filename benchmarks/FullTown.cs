using System.Text.RegularExpressions;
using Harborside.Engine;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Benchmarks;

/// <summary>
/// The largest town that a player can have: all of Tarry's 64 by 64 tiles are his, with 500 buildings of all kinds that can stand there
/// and 1,000 tiles of road.
/// </summary>
internal static partial class FullTown
{
    private const int Buildings = 500;
    private const int Roads = 1000;
    private const int StreetDistance = 3;
    private const int CrossingDistance = 9;

    // From one building to the next, so that all parts of the island get some of each kind.
    private const int Stride = 1597;

    /// <param name="folder">Where it can be saved.</param>
    public static GrownCity Create(string? folder = null)
    {
        var city = new GrownCity([ReadMap("tarry"), .. IslandSetupReader.LoadAll().Skip(1)], folder);
        Fill(city, city.Island);
        city.Settle();
        return city;
    }

    /// <summary>One that has grown as much on each of the player's islands.</summary>
    /// <param name="folder">Where it can be saved.</param>
    public static GrownCity CreateOnAllIslands(string? folder = null)
    {
        var city = new GrownCity([.. IslandSetupReader.LoadAll().Select(setup => ReadMap(setup.Key))], folder);
        foreach (var island in city.Game.IslandsManager.Islands)
        {
            if (!island.IsActive)
                island.StartUnlocking(Currency.Invalid, instant: true);
            Fill(city, island);
        }
        city.Settle();
        return city;
    }

    private static IslandSetup ReadMap(string key) =>
        IslandSetupReader.Read(key, LockedLand().Replace(Resources.Content.ReadText($"islands/{key}.txt")!, "start"));

    private static void Fill(GrownCity city, Island island)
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

        // What doesn't fit between streets comes first.
        foreach (var kind in kinds.Where(kind => kind.Size.U >= StreetDistance))
            Place(kind, tiles.Where((_, number) => number % 7 == 0));
        var streets = tiles.Where(tile => tile.V % StreetDistance == 0 || tile.U % CrossingDistance == 0)
            .Where(tile => grid.IsBuildable(tile) && grid.IsSurfaceType(tile, SurfaceType.AnyTypeOfLand) && !grid.IsOccupied(tile));
        foreach (var tile in streets.Take(Roads))
            island.PlaceRoad(properties.RoadProperties, tile, [new RoadLayer(RoadType.Road, Direction.NW_SW_SE_NE)]);
        var small = kinds.Where(kind => kind.Size.U < StreetDistance).ToList();
        for (var number = 0; buildings < Buildings && number < 5 * Buildings; number++)
        {
            var start = number * Stride % tiles.Count;
            Place(small[number % small.Count], tiles.Skip(start).Concat(tiles.Take(start)));
        }
        island.RoadsGrid.RefreshWalkerPaths();
        island.WalkerSpawnerManager.SpawnRoadAgents(refresh: false);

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
