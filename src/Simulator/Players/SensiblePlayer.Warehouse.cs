using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Simulator;

/// <summary>How the player constructs buildings that were won, as soon as the city can use them and cranes are free.</summary>
public partial class SensiblePlayer
{
    // As a fraction of a day's income: buildings that cost less aren't worth their land any more.
    private const double CheapFraction = 0.01;

    /// <summary>
    /// Buildings that were won, but for which no others should be demolished. They are tried again every morning, like those without room.
    /// </summary>
    private readonly HashSet<BuildingProperties> _notWorthRoom = [];

    private bool TryPlaceWon(BuildingType kind, CityNeeds needs) =>
        FindWon(won => kind.Contains(won.BuildingType) && !_withoutRoom.Contains(won))
            .Any(won => TryBuildAnywhere(won.BuildingProperties, needs, () => CreateRequest(won)));

    /// <summary>Demolishes old and cheap buildings for a better one that was won and has found no room.</summary>
    private bool TryMakeRoomForWon(BuildingType kind)
    {
        foreach (var won in FindWon(won => kind.Contains(won.BuildingType) && _withoutRoom.Contains(won) && !_notWorthRoom.Contains(won)))
        {
            var building = won.BuildingProperties;
            var most = Math.Min(GetPrice(building), (long)(DailyIncome * CheapFraction));
            foreach (var island in Islands)
            {
                if (new TownPlan(island).FindCheapestPlace(building, GetPrice) is not var (place, old)
                    || old.Sum(other => GetPrice(other.BuildingProperties)) >= most)
                    continue;
                old.ForEach(other => other.StartDemolishing(instant: true));
                return TryBuild(island, building, CreateRequest(won), place);
            }
            _notWorthRoom.Add(building);
        }
        return false;
    }

    // Returns the buildings that were won and can be constructed now, the most useful first.
    private List<StoredBuilding<BuildingProperties>> FindWon(Func<BuildingProperties, bool> predicate) =>
    [
        .. Session.BuildingWarehouseManager.NewBuildings
            .Where(won => predicate(won.BuildingProperties) && won.BuildingProperties.ConstructionCranes <= Session.CraneManager.AvailableCraneCount)
            .OrderByDescending(won => GetEffect(won.BuildingProperties, won.Level)),
    ];

    private WarehouseBuildingBuilderRequest<BuildingProperties> CreateRequest(StoredBuilding<BuildingProperties> won) => new(
        Session.BuildingWarehouseManager, won, Currency.Invalid, won.BuildingProperties.ConstructionDurationSeconds, isNewBuilding: true);

    // Returns the price in cash. All other buildings count as priceless, so that they are never demolished.
    private static long GetPrice(IBuildingProperties building) =>
        building is BuildingProperties { BaseConstructionCost: { Value: > 0 } price } && price.IsMatchingName(CurrencyType.Cash) ? price.Value : int.MaxValue;
}
