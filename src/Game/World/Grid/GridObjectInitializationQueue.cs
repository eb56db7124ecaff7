using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>
/// Adds new objects to the grid of an island, many at once when the island is loaded. Roads and other objects are added before buildings,
/// because buildings look for them.
/// </summary>
public sealed class GridObjectInitializationQueue<TIsland>(TIsland island)
    where TIsland : class, IBaseIsland
{
    private readonly List<IGridObject<TIsland>> _others = [];
    private readonly List<IBuildingOnIsland<TIsland>> _buildings = [];

    public void Enqueue(IGridObject<TIsland> gridObject)
    {
        if (gridObject is IBuildingOnIsland<TIsland> building)
            _buildings.Add(building);
        else
            _others.Add(gridObject);
    }

    /// <returns>The objects that can't stand at their position.</returns>
    public IReadOnlyList<IGridObject> HandleQueue()
    {
        var refused = new List<IGridObject>();
        _others.RemoveAll(gridObject => !TryAdd(gridObject, refused));
        _buildings.RemoveAll(building => !TryAdd(building, refused));
        _buildings.ForEach(building => building.EnterBuildingState());
        _others.ForEach(gridObject => gridObject.UpdateWithNeighbours());
        _buildings.ForEach(building => building.UpdateWithNeighbours());
        _buildings.ForEach(building => building.UpdateBoostPercentage());
        _others.Clear();
        _buildings.Clear();
        return refused;
    }

    private bool TryAdd(IGridObject<TIsland> gridObject, List<IGridObject> refused)
    {
        gridObject.AddToIsland(island);
        if (island.IsometricGrid.ContainsGridObject(gridObject))
            return true;
        refused.Add(gridObject);
        return false;
    }
}
