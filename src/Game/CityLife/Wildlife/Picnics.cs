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
    private readonly BaseIsland _island;

    public Picnics(SceneObject wildlife, BaseIsland island)
    {
        _island = island;
        wildlife.Add(this);
        var houses = island.GridObjectCollection.Buildings;
        for (var number = HousesForOne / 2; number < houses.Count && _picnics.Count < Most; number += HousesForOne)
            TryAdd(houses[number]);
        var grid = island.IsometricGrid;
        Listen<Action<IGridObject>>(added => Clear(added.Area), on => grid.GridObjectAddedEvent += on, on => grid.GridObjectAddedEvent -= on);
        Listen<Action<IBuilding, GridIndex, IslandId>>(
            (building, _, _) => Clear(building.Area), on => island.BuildingMovedEvent += on, on => island.BuildingMovedEvent -= on);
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

    private void Clear(GridArea area)
    {
        foreach (var index in area.Indices)
        {
            if (_picnics.Remove(index, out var picnic))
                picnic.Destroy();
        }
    }
}
