using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Simulator;

/// <summary>How he puts up what he has won, as soon as the city can use it.</summary>
public partial class SensiblePlayer
{
    private bool TryPlaceWon(BuildingType kind, CityNeeds needs)
    {
        var warehouse = Session.BuildingWarehouseManager;
        var cranes = Session.CraneManager.AvailableCraneCount;
        return warehouse.NewBuildings
            .Where(won => kind.Contains(won.BuildingProperties.BuildingType) && !_homeless.Contains(won.BuildingProperties)
                && (won.BuildingProperties.ConstructionDurationSeconds == 0 || won.BuildingProperties.ConstructionCranes <= cranes))
            .OrderByDescending(won => GetEffect(won.BuildingProperties, won.Level)).ToList()
            .Any(won => TryBuildAnywhere(won.BuildingProperties, needs, () => new WarehouseBuildingBuilderRequest<BuildingProperties>(
                warehouse, won, Currency.Invalid, won.BuildingProperties.ConstructionDurationSeconds, isNewBuilding: true)));
    }
}
