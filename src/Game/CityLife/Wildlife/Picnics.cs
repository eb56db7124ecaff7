using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Picnics on free land beside the buildings of larger towns. They disappear when something is built on their tile.</summary>
public sealed class Picnics : Component
{
    private const int BuildingsPerPicnic = 12, MaxPicnics = 8;

    private const SurfaceType SuitableSurfaces = SurfaceType.Grass | SurfaceType.Beach | SurfaceType.Sand;

    private static readonly string[] Pictures = ["picnic", "picnic-b", "picnic-c"];

    private readonly Dictionary<GridIndex, SceneObject> _picnics = [];
    private readonly BaseIsland _island;

    public Picnics(SceneObject wildlife, BaseIsland island)
    {
        _island = island;
        wildlife.Add(this);
        var buildings = island.GridObjectCollection.Buildings;
        for (var number = BuildingsPerPicnic / 2; number < buildings.Count && _picnics.Count < MaxPicnics; number += BuildingsPerPicnic)
            TryAdd(buildings[number]);
        var grid = island.IsometricGrid;
        Listen<Action<IGridObject>>(added => Clear(added.Area), on => grid.GridObjectAddedEvent += on, on => grid.GridObjectAddedEvent -= on);
        Listen<Action<IBuilding, GridIndex, IslandId>>(
            (building, _, _) => Clear(building.Area), on => island.BuildingMovedEvent += on, on => island.BuildingMovedEvent -= on);
    }

    private void TryAdd(IBuilding neighbour)
    {
        foreach (var side in new[] { Direction.SE, Direction.SW })
        {
            var place = neighbour.Area.Index.GetNeighbour(side);
            var area = new GridArea(place, new GridSize(1, 1));
            if (_picnics.ContainsKey(place)
                || !_island.CanPlaceGridObject(area, SuitableSurfaces, ignoreBuildable: false, ignoreObject: null))
                continue;
            var picnic = new SceneObject("Picnic", Object);
            var pictures = new GridObjectRendererGroup(picnic);
            pictures.Show(Pictures[_picnics.Count % Pictures.Length]);
            pictures.SetSortingOrder(GridObjectBaseView.GetSortingOrder(new GridPoint(place), area.Size));
            picnic.Transform.Position = new Vector3(IsometricGridView.GridIndexToLocalPosition(place), 0);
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
