using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>What a city lacks, with everything that is being built counted as if it stood there already.</summary>
internal sealed class CityNeeds
{
    private const BuildingType Smiles = BuildingType.Community | BuildingType.Decoration | BuildingType.RareDecoration;

    // Nobody builds much more of anything than the rest of the city can use.
    private const double Reserve = 1.2;
    private const int Margin = 5;

    private readonly Dictionary<Island, int> _beds = [];
    private readonly int _happiness;
    private readonly int _jobs;

    public CityNeeds(GameSession session)
    {
        _happiness = session.GameState.GlobalHappiness.Value;
        _jobs = session.GameState.GlobalJobs.Value;
        foreach (var island in session.IslandsManager.Islands.Where(island => island.IsActive))
        {
            var beds = island.IslandState.Housing;
            foreach (var building in island.GridObjectCollection.Buildings.Where(IsBeingBuilt))
            {
                switch (building.BuildingProperties)
                {
                    case IResidentialBuildingProperties home:
                        beds += home.PeoplePerLevel[0];
                        break;
                    case IHappinessBuildingProperties park:
                        _happiness += park.HappinessPerLevel[0];
                        break;
                    case ICommercialBuildingProperties shop:
                        _jobs += shop.EmployeesPerLevel[0];
                        break;
                }
            }
            _beds.Add(island, beds);
        }
    }

    /// <summary>The kinds of building that would help, the most urgent first.</summary>
    public IEnumerable<BuildingType> Kinds
    {
        get
        {
            var people = _beds.Values.Sum(beds => Math.Min(beds, _happiness));
            if (people > _jobs)
                yield return BuildingType.Commercial;
            if (_beds.Values.All(beds => beds >= _happiness))
                yield return Smiles;
            if (people < (_jobs * Reserve) + Margin)
                yield return BuildingType.Residential;
            if (_happiness < (_beds.Values.Max() * Reserve) + Margin)
                yield return Smiles;
            if (_jobs < (people * Reserve) + Margin)
                yield return BuildingType.Commercial;
        }
    }

    /// <summary>People move in as long as the whole city has more happiness than their island has people.</summary>
    public bool HasRoomForPeople(Island island) => _beds[island] < _happiness;

    private static bool IsBeingBuilt(IBuilding building) =>
        building.State is BuildingState.Constructing or BuildingState.WaitingForConstructionFinish;
}
