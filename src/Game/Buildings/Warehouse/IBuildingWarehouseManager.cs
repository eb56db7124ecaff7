namespace Harborside.Game.Buildings;

/// <summary>Keeps buildings that stand on no island. The main islands and an event's island have one each.</summary>
public interface IBuildingWarehouseManager<T>
    where T : class, IBuildingProperties
{
    /// <summary>What placements from this warehouse are marked with.</summary>
    BuildingSource BuildingSource { get; }

    /// <param name="isNew">Whether the player never placed it; such a building takes no slot.</param>
    /// <param name="earnSource">The object from which it came.</param>
    void SaveBuilding(T building, int accessoryIndex, int level, bool isNew, BuildingObtainSource source, object? earnSource);

    void RemoveBuilding(StoredBuilding<T> building, bool isNew);

    bool Contains(StoredBuilding<T> building, bool isNew);

    /// <summary>The first one of this name.</summary>
    StoredBuilding<T>? FindBuilding(string name, bool isNew);

    int GetBuildingCount(string name, bool includeStored, bool includeNew);
}
