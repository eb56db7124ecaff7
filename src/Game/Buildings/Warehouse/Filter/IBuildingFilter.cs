using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The filter and the sorting that the player has set in a warehouse.</summary>
public interface IBuildingFilter
{
    event Action? FilterChangedEvent;

    /// <summary>The buildings that pass the filter, grouped and in the order in which they are shown.</summary>
    IReadOnlyList<IGroupedWarehouseBuildings> FilteredAndGroupedBuildings { get; }

    /// <summary>Whether there are no buildings to filter.</summary>
    bool IsEmpty { get; }

    /// <summary>The types that the player has selected; an empty set allows all.</summary>
    IReadOnlySet<SurfaceType> AllowedSurfaceTypes { get; }

    /// <summary>The types whose selection would still show buildings.</summary>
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

    /// <summary>Removes filter and sorting. Also updates the shown buildings if the warehouse has changed.</summary>
    void ResetAll();

    /// <summary>Called when the player leaves the warehouse. The buildings that it has shown no longer count as new.</summary>
    void ConfirmViewed();
}
