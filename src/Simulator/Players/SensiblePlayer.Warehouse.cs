using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Simulator;

/// <summary>How he builds what he has won, as soon as the city can use it and cranes are free.</summary>
public partial class SensiblePlayer
{
    private bool TryPlaceWon(BuildingType kind, CityNeeds needs)
    {
        var (warehouse, cranes) = (Session.BuildingWarehouseManager, Session.CraneManager.AvailableCraneCount);
        return warehouse.NewBuildings
            .Where(won => kind.Contains(won.BuildingProperties.BuildingType) && !_homeless.Contains(won.BuildingProperties)
                && won.BuildingProperties.ConstructionCranes <= cranes)
            .OrderByDescending(won => GetEffect(won.BuildingProperties, won.Level)).ToList()
            .Any(won => TryBuildAnywhere(won.BuildingProperties, needs, () => new WarehouseBuildingBuilderRequest<BuildingProperties>(
                warehouse, won, Currency.Invalid, won.BuildingProperties.ConstructionDurationSeconds, isNewBuilding: true)));
    }
}
