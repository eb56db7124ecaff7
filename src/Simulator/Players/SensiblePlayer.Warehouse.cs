using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Simulator;

/// <summary>How he puts up what he has won, as soon as the city can use it.</summary>
public partial class SensiblePlayer
{
    private bool TryPlaceWon(BuildingType kind, CityNeeds needs)
    {
        var warehouse = Session.BuildingWarehouseManager;
        return warehouse.NewBuildings
            .Where(won => kind.Contains(won.BuildingProperties.BuildingType) && !_homeless.Contains(won.BuildingProperties))
            .OrderByDescending(won => GetEffect(won.BuildingProperties, won.Level)).ToList()
            .Any(won => TryBuildAnywhere(won.BuildingProperties, needs, () => new WarehouseBuildingBuilderRequest<BuildingProperties>(
                warehouse, won, Currency.Invalid, durationSeconds: 0, isNewBuilding: true)));
    }
}
