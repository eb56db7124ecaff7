using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>What the player set to find a building in a warehouse.</summary>
public interface IBuildingFilter
{
    event Action? FilterChangedEvent;

    /// <summary>What is shown, in this order.</summary>
    IReadOnlyList<IGroupedWarehouseBuildings> FilteredAndGroupedBuildings { get; }

    /// <summary>Whether there is nothing to filter.</summary>
    bool IsEmpty { get; }

    /// <summary>What the player chose; nothing allows everything.</summary>
    IReadOnlySet<SurfaceType> AllowedSurfaceTypes { get; }

    /// <summary>What would still show something.</summary>
    IReadOnlySet<SurfaceType> FilterableSurfaceTypes { get; }

    /// <inheritdoc cref="AllowedSurfaceTypes"/>
    IReadOnlySet<BuildingType> AllowedBuildingTypes { get; }

    /// <inheritdoc cref="FilterableSurfaceTypes"/>
    IReadOnlySet<BuildingType> FilterableBuildingTypes { get; }

    SortingType CurrentSortingType { get; }

    bool FilterIsClear { get; }

    bool SortingIsClear { get; }

    bool IsClear { get; }

    void AddAllowedSurfaceType(SurfaceType surfaceType);

    void RemoveAllowedSurfaceType(SurfaceType surfaceType);

    void AddAllowedBuildingType(BuildingType buildingType);

    void RemoveAllowedBuildingType(BuildingType buildingType);

    void SetSortingType(SortingType sortingType);

    /// <summary>Also takes in what has come or gone meanwhile.</summary>
    void ResetAll();

    /// <summary>The player has left the warehouse: what was shown isn't new any more.</summary>
    void ConfirmViewed();
}
