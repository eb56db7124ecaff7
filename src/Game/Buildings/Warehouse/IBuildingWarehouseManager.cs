namespace Harborside.Game.Buildings;

/// <summary>Keeps buildings that stand on no island. The main islands and an event's island have one each.</summary>
public interface IBuildingWarehouseManager<in T>
    where T : IBuildingProperties
{
    /// <param name="isNew">Whether the player never placed it; such a building takes no slot.</param>
    /// <param name="earnSource">The object from which it came.</param>
    void SaveBuilding(T building, int accessoryIndex, int level, bool isNew, BuildingObtainSource source, object? earnSource);
}
