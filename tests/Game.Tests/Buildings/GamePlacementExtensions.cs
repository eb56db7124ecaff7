using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

/// <summary>Places buildings and roads on the home island of a running game, without the shop.</summary>
internal static class GamePlacementExtensions
{
    /// <summary>Places a building at a free position. It is either in use or still under construction.</summary>
    public static IBuilding Place(this Game game, string key, bool isFinished = true)
    {
        var properties = game.Properties.BuildingPropertiesList.GetBuildingProperties(key)!;
        var builder = game.IslandsManager.Islands[0].BuildingBuilder;
        var duration = isFinished ? 0 : properties.ConstructionDurationSeconds;
        var request = new ShopBuildingBuilderRequest(
            properties, new ManualBuildingImageData(-1, 0), Currency.CashCurrency(0), duration, allowBuildMore: false);
        IBuilding? placed = null;
        builder.StartBuilding(request, GridIndex.Invalid, moveCameraToTarget: false);
        builder.FinishProcess(building => placed = building);
        if (isFinished)
            placed!.FinishConstruction(isNewBuilding: false);
        return placed!;
    }

    /// <summary>Places a tile of road beside a building.</summary>
    public static void ConnectToRoad(this Game game, IBuilding building) =>
        game.IslandsManager.Islands[0].PlaceRoad(
            game.Properties.BuildingPropertiesList.RoadProperties, building.Area.Index + new GridIndex(1, 0),
            [new RoadLayer(RoadType.Road, Direction.All)]);
}
