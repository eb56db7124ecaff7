using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>All objects on an island, in the order in which they were added.</summary>
public sealed class GridObjectCollection
{
    private readonly List<IGridObject> _gridObjects = [];
    private readonly List<IBuilding> _buildings = [];
    private readonly List<IIslandSetupBuilding> _specialBuildings = [];
    private readonly List<Road> _roads = [];
    private readonly List<VisitingBuilding> _visitingBuildings = [];

    public IReadOnlyList<IGridObject> GridObjects => _gridObjects;

    public IReadOnlyList<IBuilding> Buildings => _buildings;

    /// <summary>The buildings that the island's map places: portals and the trader's place.</summary>
    public IReadOnlyList<IIslandSetupBuilding> SpecialBuildings => _specialBuildings;

    public IReadOnlyList<Road> Roads => _roads;

    /// <summary>The buildings of a friend's island.</summary>
    public IReadOnlyList<VisitingBuilding> VisitingBuildings => _visitingBuildings;

    /// <summary>The first building of a class that matches the condition, or null.</summary>
    public T? FindBuilding<T>(Func<T, bool>? predicate = null)
        where T : class, IBuilding =>
        _buildings.OfType<T>().FirstOrDefault(predicate ?? Any);

    public bool TryFindBuilding<T>(Func<T, bool>? predicate, [NotNullWhen(true)] out T? building)
        where T : class, IBuilding =>
        (building = FindBuilding(predicate)) != null;

    public List<T> FindBuildings<T>(Func<T, bool>? predicate = null)
        where T : class, IBuilding =>
        [.. _buildings.OfType<T>().Where(predicate ?? Any)];

    public bool HasBuilding<T>(Func<T, bool>? predicate = null)
        where T : class, IBuilding =>
        FindBuilding(predicate) != null;

    public int GetBuildingCount<T>(Func<T, bool>? predicate = null)
        where T : class, IBuilding =>
        _buildings.OfType<T>().Count(predicate ?? Any);

    public T? FindSpecialBuilding<T>(Func<T, bool>? predicate = null)
        where T : class, IIslandSetupBuilding =>
        _specialBuildings.OfType<T>().FirstOrDefault(predicate ?? Any);

    public bool HasSpecialBuilding<T>(Func<T, bool>? predicate = null)
        where T : class, IIslandSetupBuilding =>
        FindSpecialBuilding(predicate) != null;

    public List<T> FindSpecialBuildings<T>(Func<T, bool>? predicate = null)
        where T : class, IIslandSetupBuilding =>
        [.. _specialBuildings.OfType<T>().Where(predicate ?? Any)];

    /// <summary>Calculates the totals of the island from its buildings.</summary>
    public IslandStats CalculateIslandStats(int baseHappiness) =>
        _buildings.Aggregate(new IslandStats(Happiness: baseHappiness), static (sum, building) => sum + IslandStats.Of(building));

    internal void AddGridObject(IGridObject gridObject)
    {
        _gridObjects.Add(gridObject);
        if (gridObject is IBuilding building)
            _buildings.Add(building);
        else if (gridObject is IIslandSetupBuilding specialBuilding)
            _specialBuildings.Add(specialBuilding);
        else if (gridObject is Road road)
            _roads.Add(road);
        else if (gridObject is VisitingBuilding visitingBuilding)
            _visitingBuildings.Add(visitingBuilding);
    }

    internal void RemoveGridObject(IGridObject gridObject)
    {
        _gridObjects.Remove(gridObject);
        if (gridObject is IBuilding building)
            _buildings.Remove(building);
        else if (gridObject is IIslandSetupBuilding specialBuilding)
            _specialBuildings.Remove(specialBuilding);
        else if (gridObject is Road road)
            _roads.Remove(road);
        else if (gridObject is VisitingBuilding visitingBuilding)
            _visitingBuildings.Remove(visitingBuilding);
    }

    private static bool Any<T>(T element) => true;
}
