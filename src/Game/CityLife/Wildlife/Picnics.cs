using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>People of a grown town have lunch on free land beside houses. They make room for whatever is put there.</summary>
public sealed class Picnics : Component
{
    private const int HousesForOne = 12, Most = 8;

    private const SurfaceType Soft = SurfaceType.Grass | SurfaceType.Beach | SurfaceType.Sand;

    private static readonly string[] Pictures = ["picnic", "picnic-b", "picnic-c"];

    private readonly Dictionary<GridIndex, SceneObject> _picnics = [];
    private BaseIsland _island = null!;

    public void Initialize(BaseIsland island)
    {
        _island = island;
        var houses = island.GridObjectCollection.Buildings;
        for (var number = HousesForOne / 2; number < houses.Count && _picnics.Count < Most; number += HousesForOne)
            TryAdd(houses[number]);
        island.IsometricGrid.GridObjectAddedEvent += OnGridObjectAdded;
        island.BuildingMovedEvent += OnBuildingMoved;
    }

    protected override void OnDestroyed()
    {
        _island.IsometricGrid.GridObjectAddedEvent -= OnGridObjectAdded;
        _island.BuildingMovedEvent -= OnBuildingMoved;
    }

    private void TryAdd(IBuilding house)
    {
        foreach (var side in new[] { Direction.SE, Direction.SW })
        {
            var place = house.Area.Index.GetNeighbour(side);
            var area = new GridArea(place, new GridSize(1, 1));
            if (_picnics.ContainsKey(place)
                || !_island.CanPlaceGridObject(area, Soft, ignoreBuildable: false, ignoreObject: null))
                continue;
            var picnic = new SceneObject("Picnic", Object);
            var pictures = GridObjectRendererGroup.Create(picnic);
            pictures.Show(Pictures[_picnics.Count % Pictures.Length]);
            pictures.SetSortingOrder(IsometricProjection.GetSortingOrder(new GridPoint(place), area.Size));
            picnic.Transform.Position = new Vector3(IsometricProjection.GridPointToLocalPosition(new GridPoint(place)), 0);
            _picnics.Add(place, picnic);
            return;
        }
    }

    private void OnGridObjectAdded(IGridObject gridObject) => Clear(gridObject.Area);

    private void OnBuildingMoved(IBuilding building, GridIndex previousIndex, IslandId islandId) => Clear(building.Area);

    private void Clear(GridArea area)
    {
        foreach (var index in area.Indices)
        {
            if (_picnics.Remove(index, out var picnic))
                picnic.Destroy();
        }
    }
}
