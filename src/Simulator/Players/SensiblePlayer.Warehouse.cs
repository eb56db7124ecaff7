using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Simulator;

/// <summary>How he builds what he has won, as soon as the city can use it and cranes are free.</summary>
public partial class SensiblePlayer
{
    // What was built for less than that share of a day's income isn't worth its land any more.
    private const double Trifle = 0.01;

    /// <summary>For these nothing has to go. He thinks about it again the next morning, as he does about the homeless.</summary>
    private readonly HashSet<BuildingProperties> _unwanted = [];

    private bool TryPlaceWon(BuildingType kind, CityNeeds needs) =>
        FindWon(won => kind.Contains(won.BuildingType) && !_homeless.Contains(won))
            .Any(won => TryBuildAnywhere(won.BuildingProperties, needs, () => CreateRequest(won)));

    /// <summary>Tears down what is old and cheap for something better that has found no room.</summary>
    private bool TryMakeRoomForWon(BuildingType kind)
    {
        foreach (var won in FindWon(won => kind.Contains(won.BuildingType) && _homeless.Contains(won) && !_unwanted.Contains(won)))
        {
            var building = won.BuildingProperties;
            var most = Math.Min(GetPrice(building), (long)(DailyIncome * Trifle));
            foreach (var island in Islands)
            {
                if (new TownPlan(island).FindCheapestPlace(building, GetPrice) is not var (place, old) || old.Sum(other => GetPrice(other.BuildingProperties)) >= most)
                    continue;
                old.ForEach(other => other.StartDemolishing(instant: true));
                return TryBuild(island, building, CreateRequest(won), place);
            }
            _unwanted.Add(building);
        }
        return false;
    }

    // The most useful first.
    private List<StoredBuilding<BuildingProperties>> FindWon(Func<BuildingProperties, bool> predicate) =>
    [
        .. Session.BuildingWarehouseManager.NewBuildings
            .Where(won => predicate(won.BuildingProperties) && won.BuildingProperties.ConstructionCranes <= Session.CraneManager.AvailableCraneCount)
            .OrderByDescending(won => GetEffect(won.BuildingProperties, won.Level)),
    ];

    private WarehouseBuildingBuilderRequest<BuildingProperties> CreateRequest(StoredBuilding<BuildingProperties> won) => new(
        Session.BuildingWarehouseManager, won, Currency.Invalid, won.BuildingProperties.ConstructionDurationSeconds, isNewBuilding: true);

    // Nothing that isn't for cash is ever torn down.
    private static long GetPrice(IBuildingProperties building) =>
        building is BuildingProperties { BaseConstructionCost: { Value: > 0 } price } && price.IsMatchingName(CurrencyType.Cash) ? price.Value : int.MaxValue;
}
