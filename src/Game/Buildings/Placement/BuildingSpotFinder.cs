using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Finds a first proposal for a building that needs no second look: free, near the middle of the screen, beside a street if it needs one,
/// neither behind other buildings nor in front of them, and if possible not where a street could go on. A landmark takes some steps to stand
/// among houses.
/// </summary>
internal static class BuildingSpotFinder
{
    // What is wrong with a place, as a distance in tiles that one would rather go.
    private const float Hidden = 25, HiddenStreet = 6, WrongSide = 1.5f, TakenStreet = 4;

    // The player wants it where he is looking, but a street with room is worth a way. Each tile of a new one counts, too.
    // One of several ends may be built over before a house stands without a street, the last one never.
    private const float OutOfSight = 50, ClosedEnd = 24, OwnStreet = 45, NewStreet = 75, NewTile = 4, ClosedStreet = 130;

    // Of a landmark that boosts nobody. The first house within its reach counts most, but who looks at a headland wants it there.
    private const float Lonely = 12;

    // So much of a house is hidden by its neighbour in every row.
    private const float HiddenInRow = 0.42f;

    private static readonly GridIndex[] InFront = [new(1, 0), new(0, 1)];

    /// <returns>Null when it has no room on the player's land, or only where it would never have a street.</returns>
    public static GridIndex? FindNear(IBuildingBuilderIsland island, IBuildingProperties building, GridSight sight)
    {
        if (sight.Middle.IsInvalid)
            sight = new GridSight(OpenSpaceFinder.GetMiddle(island));
        var town = island.IsometricGrid.FindGridObjects(static other => other is IBuilding or IIslandSetupBuilding).Select(other => new Silhouette(other.Area)).ToList();
        var (ends, newStreets) = (new StreetEnds(island), new Lazy<NewStreets>(() => new NewStreets(island)));
        var houses = building is ILandmarkBuildingProperties ? island.GridObjectCollection.FindBuildings<IBuilding>(CanGrow) : [];
        var (best, least) = ((GridIndex?)null, float.MaxValue);
        foreach (var (area, distance) in FindAreas(island.IsometricGrid.Size, building.Size, sight.Middle))
        {
            if (distance >= least)
                break;
            if (!island.CanPlaceBuilding(building, area, building.SurfaceType, ignoreObject: null))
                continue;
            if (GetStreetFlaws(island.IsometricGrid, newStreets, area, building.CheckForRoad) is not { } streetFlaws)
                continue;
            var cost = distance + (sight.Contains(area.Center) ? 0 : OutOfSight) + streetFlaws + GetClosedEnds(ends, area) + GetLoneliness(building, houses, area);
            if (cost < least)
                cost += GetHiddenShare(town, area) * Hidden;
            if (cost < least)
                (best, least) = (area.Index, cost);
        }
        return best;
    }

    private static float GetClosedEnds(StreetEnds ends, GridArea area) => ends.CountClosedBy(area) switch
    {
        0 => 0,
        var closed when closed < ends.Count => ClosedEnd,
        _ => ClosedStreet,
    };

    // The nearest come first.
    private static IEnumerable<(GridArea Area, float Distance)> FindAreas(GridSize island, GridSize size, GridIndex middle)
    {
        var centre = new GridArea(middle, GridSize.One).Center;
        return new GridArea(new GridIndex(island.U - 1, island.V - 1), island).Indices
            .Select(index => new GridArea(index, size)).Select(area => (Area: area, Distance: area.Center.DistanceTo(centre)))
            .OrderBy(static place => place.Distance);
    }

    // Small houses stand in front of a street and leave the other side to large ones, so that all are seen. Flowers leave it to houses.
    // Nothing stands in a hole that no street can reach.
    private static float? GetStreetFlaws(IsometricGrid grid, Lazy<NewStreets> newStreets, GridArea area, bool needsStreet)
    {
        var hasStreet = grid.ContainsDirectNeighbour(area, static neighbour => neighbour is Road);
        if (!needsStreet)
            return hasStreet ? TakenStreet : 0;
        if (!hasStreet)
        {
            return newStreets.Value.FindLength(area) switch
            {
                null => null,
                0 => OwnStreet,
                { } length => NewStreet + (NewTile * length),
            };
        }
        var isBehindStreet = InFront.Any(step => grid.GetGridObjects(area with { Index = area.Index + step }).Any(static other => other is Road));
        return (area.Size == GridSize.One, isBehindStreet) switch
        {
            (true, true) => WrongSide,
            (false, false) => HiddenStreet,
            _ => 0,
        };
    }

    private static bool CanGrow(IBuilding building) =>
        building is { BuildingProperties.BuildingType: BuildingType.Residential or BuildingType.Commercial or BuildingType.Community, ClampedBoostPercentage: < 100 };

    private static float GetLoneliness(IBuildingProperties building, List<IBuilding> houses, GridArea area)
    {
        if (building is not ILandmarkBuildingProperties landmark || houses.Count == 0)
            return 0;
        var reach = LandmarkBuilding.GetBoostArea(area, landmark.BoostTilesPerLevel[0]);
        return Lonely / (1 + houses.Count(house => reach.Overlaps(house.Area)));
    }

    private static float GetHiddenShare(List<Silhouette> town, GridArea area)
    {
        var (silhouette, hidden, hides) = (new Silhouette(area), 0f, 0f);
        foreach (var other in town)
        {
            hidden += silhouette.GetHiddenShare(other);
            hides += MathF.Max(0, other.GetHiddenShare(silhouette) - HiddenInRow);
        }
        return hides + MathF.Max(0, hidden - HiddenInRow);
    }
}
