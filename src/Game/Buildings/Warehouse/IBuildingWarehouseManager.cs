namespace Harborside.Game.Buildings;

/// <summary>Manages buildings that aren't on an island. The main islands share one warehouse; an event island has its own.</summary>
public interface IBuildingWarehouseManager<T>
    where T : class, IBuildingProperties
{
    /// <summary>The origin that is reported for buildings from this warehouse.</summary>
    BuildingSource BuildingSource { get; }

    /// <param name="isNew">Whether the player has never placed the building. Such buildings take no slot.</param>
    /// <param name="earnSource">The object from which the building came.</param>
    void SaveBuilding(T building, int accessoryIndex, int level, bool isNew, BuildingObtainSource source, object? earnSource);

    void RemoveBuilding(StoredBuilding<T> building, bool isNew);

    bool Contains(StoredBuilding<T> building, bool isNew);

    /// <summary>Returns the first building with this name, or null.</summary>
    StoredBuilding<T>? FindBuilding(string name, bool isNew);

    int GetBuildingCount(string name, bool includeStored, bool includeNew);
}
