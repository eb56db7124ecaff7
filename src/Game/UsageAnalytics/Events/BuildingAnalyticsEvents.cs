using Harborside.Game.Buildings;

namespace Harborside.Game.UsageAnalytics;

/// <summary>Reports which buildings leave the islands.</summary>
public static class BuildingAnalyticsEvents
{
    public static void BuildingDemolished(string buildingName) => Analytics.LogEvent("demolish_building", ("building_name", buildingName));

    public static void BuildingMovedToWarehouse(string buildingName, int level, BuildingObtainSource source) =>
        LogWarehouseEvent("building_to_warehouse", buildingName, level, source);

    public static void BuildingMovedFromWarehouse(string buildingName, int level, BuildingObtainSource source) =>
        LogWarehouseEvent("building_from_warehouse", buildingName, level, source);

    private static void LogWarehouseEvent(string name, string buildingName, int level, BuildingObtainSource source) =>
        Analytics.LogEvent(name, ("building_name", buildingName), ("level", level), ("warehouse_source", source));
}
