using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>How a player constructs and upgrades buildings.</summary>
public abstract partial class Player
{
    /// <summary>Buys a building in the shop, places it at the best position, and builds a road to it.</summary>
    protected bool TryBuild(Island island, BuildingProperties building)
    {
        if (new TownPlan(island).FindPlace(building) is not var (place, road) || !TryBuild(island, building, place))
            return false;
        BuildRoad(island, road);
        return true;
    }

    protected bool TryBuild(Island island, BuildingProperties building, GridIndex place)
    {
        var price = Session.BuildingsManager.GetConstructionPrice(building);
        var look = new ManualBuildingImageData(Session.AccessoryIndexRegistrar.GetNextAccessoryIndex(building), Level: 0);
        var request = new ShopBuildingBuilderRequest(
            building, look, price, building.ConstructionDurationSeconds, allowBuildMore: true);
        return TryBuild(island, building, request, place);
    }

    /// <summary>Constructs a building that isn't bought in the shop, at the best position and with a road.</summary>
    protected bool TryBuild(Island island, BuildingProperties building, BuildingBuilderRequest request)
    {
        if (new TownPlan(island).FindPlace(building) is not var (place, road) || !TryBuild(island, building, request, place))
            return false;
        BuildRoad(island, road);
        return true;
    }

    protected bool TryBuild(Island island, BuildingProperties building, BuildingBuilderRequest request, GridIndex place)
    {
        Session.IslandsManager.OpenIsland(island);
        IBuilding? built = null;
        island.BuildingBuilder.StartBuilding(request, place, moveCameraToTarget: true);
        island.BuildingBuilder.FinishProcess(finished => built = finished);
        AnswerPopups();
        island.BuildingBuilder.CancelProcess();
        if (built == null)
            return false;
        Note(building.BaseKey, Session.BuildingsManager.GetTotalBuildingCount(building) is > 1 and var count ? $" #{count}" : "");
        return true;
    }

    protected bool TryUpgrade(Building building)
    {
        building.StartUpgrade(building.TimedUpgradePrice, instant: false);
        AnswerPopups();
        if (building.IsUpgrading)
            Note(building.BuildingProperties.BaseKey, $" +{building.CurrentLevel + 1}");
        return building.IsUpgrading;
    }

    protected void BuildRoad(TownIsland island, IReadOnlyList<GridIndex> road)
    {
        if (road.Count == 0)
            return;
        island.RoadBuilder.StartProcess(RoadType.Road);
        var process = island.RoadBuilder.CurrentProcess!;
        foreach (var index in road)
            process.PlaceRoad(index, canRotate: false, canRemove: false);
        process.ApplyRoads();
        AnswerPopups();
    }
}
