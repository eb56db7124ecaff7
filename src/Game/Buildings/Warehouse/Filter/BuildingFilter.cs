using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <inheritdoc cref="IBuildingFilter"/>
public sealed class BuildingFilter<T> : IBuildingFilter
    where T : class, IBuildingProperties
{
    private readonly IReadOnlyList<StoredBuilding<T>> _buildings;
    private readonly HashSet<SurfaceType> _allowedSurfaceTypes = [];
    private readonly HashSet<BuildingType> _allowedBuildingTypes = [];

    /// <param name="buildings">The list of the warehouse itself, which may change later.</param>
    public BuildingFilter(IReadOnlyList<StoredBuilding<T>> buildings)
    {
        _buildings = buildings;
        Apply();
    }

    public event Action? FilterChangedEvent;

    /// <summary>The buildings that pass the filter, grouped and in the order in which they are shown.</summary>
    public IReadOnlyList<GroupedWarehouseBuildings<T>> FilteredAndGroupedBuildings { get; private set; } = [];

    IReadOnlyList<IGroupedWarehouseBuildings> IBuildingFilter.FilteredAndGroupedBuildings => FilteredAndGroupedBuildings;

    public bool IsEmpty => _buildings.Count == 0;

    public IReadOnlySet<SurfaceType> AllowedSurfaceTypes => _allowedSurfaceTypes;

    public IReadOnlySet<SurfaceType> FilterableSurfaceTypes { get; private set; } = new HashSet<SurfaceType>();

    public IReadOnlySet<BuildingType> AllowedBuildingTypes => _allowedBuildingTypes;

    public IReadOnlySet<BuildingType> FilterableBuildingTypes { get; private set; } = new HashSet<BuildingType>();

    public SortingType CurrentSortingType { get; private set; }

    public bool FilterIsClear => _allowedSurfaceTypes.Count == 0 && _allowedBuildingTypes.Count == 0;

    public bool SortingIsClear => CurrentSortingType is SortingType.None;

    public bool IsClear => FilterIsClear && SortingIsClear;

    public void AddAllowedSurfaceType(SurfaceType surfaceType)
    {
        _allowedSurfaceTypes.Add(surfaceType);
        Apply();
    }

    public void RemoveAllowedSurfaceType(SurfaceType surfaceType)
    {
        _allowedSurfaceTypes.Remove(surfaceType);
        Apply();
    }

    public void AddAllowedBuildingType(BuildingType buildingType)
    {
        _allowedBuildingTypes.Add(buildingType);
        Apply();
    }

    public void RemoveAllowedBuildingType(BuildingType buildingType)
    {
        _allowedBuildingTypes.Remove(buildingType);
        Apply();
    }

    public void SetSortingType(SortingType sortingType)
    {
        if (!Enum.IsDefined(sortingType))
            Log.Error($"SortingType `{sortingType}` was not recognized");
        CurrentSortingType = sortingType;
        Apply();
    }

    public void ResetAll()
    {
        _allowedSurfaceTypes.Clear();
        _allowedBuildingTypes.Clear();
        SetSortingType(SortingType.None);
    }

    public void ConfirmViewed()
    {
        foreach (var building in _buildings)
            building.ConfirmViewed();
    }

    private static bool CanStandOn(StoredBuilding<T> building, SurfaceType surfaceType) =>
        (building.BuildingProperties.SurfaceType & surfaceType) != SurfaceType.None;

    private static bool IsGrouped(IBuildingProperties building) => building is EventIslandBuildingProperties || building.BuildingType.IsDecoration();

    private void Apply()
    {
        var groups = new List<GroupedWarehouseBuildings<T>>();
        foreach (var building in _buildings.Where(building => IsSurfaceAllowed(building) && IsTypeAllowed(building)))
        {
            var group = IsGrouped(building.BuildingProperties)
                ? groups.Find(group => group.BuildingProperties == building.BuildingProperties && group.Level == building.Level)
                : null;
            if (group != null)
                group.AddBuilding(building);
            else
                groups.Add(new GroupedWarehouseBuildings<T>(building));
        }
        FilteredAndGroupedBuildings = Sort(groups);
        FilterableSurfaceTypes = EnumExtensions.GetAllBaseValues<SurfaceType>()
            .Where(surface => _buildings.Any(building => IsTypeAllowed(building) && CanStandOn(building, surface))).ToHashSet();
        FilterableBuildingTypes =
            _buildings.Where(IsSurfaceAllowed).Select(building => building.BuildingProperties.BuildingType).ToHashSet();
        FilterChangedEvent?.Invoke();
    }

    private bool IsSurfaceAllowed(StoredBuilding<T> building) =>
        _allowedSurfaceTypes.Count == 0 || _allowedSurfaceTypes.Any(surface => CanStandOn(building, surface));

    private bool IsTypeAllowed(StoredBuilding<T> building) =>
        _allowedBuildingTypes.Count == 0 || _allowedBuildingTypes.Contains(building.BuildingProperties.BuildingType);

    private List<GroupedWarehouseBuildings<T>> Sort(List<GroupedWarehouseBuildings<T>> groups) => CurrentSortingType switch
    {
        SortingType.BuildingType => [.. groups.OrderBy(group => group.BuildingProperties.BuildingType)],
        SortingType.SurfaceType => [.. groups.OrderBy(group => group.BuildingProperties.SurfaceType)],
        SortingType.Rarity => [.. groups.OrderByDescending(group => group.BuildingProperties.BuildingRarity)],
        _ => groups,
    };
}
