using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>Calculates what a city lacks. Buildings under construction count as finished.</summary>
internal sealed class CityNeeds
{
    private const BuildingType HappinessBuildings = BuildingType.Community | BuildingType.Decoration | BuildingType.RareDecoration;

    // How much more of each kind is built than the rest of the city can use.
    private const double Reserve = 1.2;
    private const int Margin = 5;

    private readonly Dictionary<Island, int> _housing = [];
    private readonly int _happiness;
    private readonly int _jobs;

    public CityNeeds(GameSession session)
    {
        _happiness = session.GameState.GlobalHappiness.Value;
        _jobs = session.GameState.GlobalJobs.Value;
        foreach (var island in session.IslandsManager.Islands.Where(island => island.IsActive))
        {
            var housing = island.IslandState.Housing;
            foreach (var building in island.GridObjectCollection.Buildings.Where(IsBeingBuilt))
            {
                switch (building.BuildingProperties)
                {
                    case IResidentialBuildingProperties home:
                        housing += home.PeoplePerLevel[0];
                        break;
                    case IHappinessBuildingProperties park:
                        _happiness += park.HappinessPerLevel[0];
                        break;
                    case ICommercialBuildingProperties shop:
                        _jobs += shop.EmployeesPerLevel[0];
                        break;
                }
            }
            _housing.Add(island, housing);
        }
    }

    /// <summary>The kinds of building that are needed, the most urgent first.</summary>
    public IEnumerable<BuildingType> Kinds
    {
        get
        {
            var population = _housing.Values.Sum(housing => Math.Min(housing, _happiness));
            if (population > _jobs)
                yield return BuildingType.Commercial;
            if (_housing.Values.All(housing => housing >= _happiness))
                yield return HappinessBuildings;
            if (population < (_jobs * Reserve) + Margin)
                yield return BuildingType.Residential;
            if (_happiness < (_housing.Values.Max() * Reserve) + Margin)
                yield return HappinessBuildings;
            if (_jobs < (population * Reserve) + Margin)
                yield return BuildingType.Commercial;
        }
    }

    /// <summary>
    /// Whether more housing on an island increases its population. Residents only move in while the happiness of the whole city is greater
    /// than the population of their island.
    /// </summary>
    public bool HasRoomForPeople(Island island) => _housing[island] < _happiness;

    private static bool IsBeingBuilt(IBuilding building) =>
        building.State is BuildingState.Constructing or BuildingState.WaitingForConstructionFinish;
}
