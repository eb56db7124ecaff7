namespace Harborside.Game.Buildings;

/// <summary>Buildings of the same kind and level, which the warehouse shows as one card.</summary>
public interface IGroupedWarehouseBuildings
{
    IBuildingProperties BuildingProperties { get; }

    IBuildingImageData BuildingImageData { get; }

    int Amount { get; }

    bool WasViewed { get; }

    void SetHasViewed();
}

/// <inheritdoc cref="IGroupedWarehouseBuildings"/>
public sealed class GroupedWarehouseBuildings<T>(StoredBuilding<T> first) : IGroupedWarehouseBuildings
    where T : class, IBuildingProperties
{
    private readonly List<StoredBuilding<T>> _buildings = [first];

    public T BuildingProperties => first.BuildingProperties;

    IBuildingProperties IGroupedWarehouseBuildings.BuildingProperties => BuildingProperties;

    public IBuildingImageData BuildingImageData => first.BuildingImageData;

    public int Level => first.Level;

    public int Amount => _buildings.Count;

    public bool WasViewed => _buildings.TrueForAll(building => building.WasViewed);

    public void AddBuilding(StoredBuilding<T> building) => _buildings.Add(building);

    public void SetHasViewed() => _buildings.ForEach(building => building.HasViewed());

    /// <summary>Returns the building that is placed next.</summary>
    public StoredBuilding<T> GetStoredBuilding() => first;
}
