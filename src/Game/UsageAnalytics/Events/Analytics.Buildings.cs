using Harborside.Game.Buildings;

namespace Harborside.Game.UsageAnalytics;

public static partial class Analytics
{
    public static void BuildingDemolished(string buildingName) => LogEvent("demolish_building", ("building_name", buildingName));

    public static void BuildingMovedToWarehouse(string buildingName, int level, BuildingObtainSource source) =>
        LogWarehouseEvent("building_to_warehouse", buildingName, level, source);

    public static void BuildingMovedFromWarehouse(string buildingName, int level, BuildingObtainSource source) =>
        LogWarehouseEvent("building_from_warehouse", buildingName, level, source);

    private static void LogWarehouseEvent(string name, string buildingName, int level, BuildingObtainSource source) =>
        LogEvent(name, ("building_name", buildingName), ("level", level), ("warehouse_source", source));
}
