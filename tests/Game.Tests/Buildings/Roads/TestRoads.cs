using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Tests.World;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

/// <summary>
/// A home island of 8 by 8 tiles whose roads are given as text, as in the maps of the islands: to the right is SE, down is SW.
/// R road, P path, M muddy path, S snowy path, W canal, B road over canal, F path over canal, X road over path, Z the same with its layers
/// in reverse order, and arrows for one-way roads.
/// </summary>
internal sealed class TestRoads : IDisposable
{
    private const Direction Everywhere = Direction.NW_SW_SE_NE;

    private static readonly Dictionary<char, (RoadType Type, Direction Direction)[]> Signs = new()
    {
        ['R'] = [(RoadType.Road, Everywhere)],
        ['P'] = [(RoadType.Path, Everywhere)],
        ['M'] = [(RoadType.MuddyPath, Everywhere)],
        ['S'] = [(RoadType.SnowyPath, Everywhere)],
        ['W'] = [(RoadType.River, Everywhere)],
        ['B'] = [(RoadType.River, Everywhere), (RoadType.Road, Everywhere)],
        ['F'] = [(RoadType.River, Everywhere), (RoadType.Path, Everywhere)],
        ['X'] = [(RoadType.Path, Everywhere), (RoadType.Road, Everywhere)],
        ['Z'] = [(RoadType.Road, Everywhere), (RoadType.Path, Everywhere)],
        ['>'] = [(RoadType.OneWayRoad, Direction.SE)],
        ['v'] = [(RoadType.OneWayRoad, Direction.SW)],
        ['<'] = [(RoadType.OneWayRoad, Direction.NW)],
        ['^'] = [(RoadType.OneWayRoad, Direction.NE)],
    };

    /// <param name="map">Rows that are separated by line breaks or bars.</param>
    /// <param name="seed">Makes random numbers the same in each run.</param>
    public TestRoads(string map, int? seed = null)
    {
        World = new TestWorld(seed: seed);
        var rows = map.Split('\n', '|');
        for (var v = 0; v < rows.Length; v++)
        {
            for (var u = 0; u < rows[v].Length; u++)
            {
                if (Signs.TryGetValue(rows[v][u], out var layers))
                    Place(u, v, layers);
            }
        }
        Grid.RefreshWalkerPaths();
    }

    public TestWorld World { get; }

    public Island Island => World.Home;

    public RoadsGrid Grid => Island.RoadsGrid;

    /// <summary>The road on a tile, which must have one.</summary>
    public RoadBase this[int u, int v] => Grid.GetRoad(new GridIndex(u, v))!;

    public void Dispose()
    {
        Assert.Empty(World.Economy.Log.Take());
        World.Dispose();
    }

    /// <summary>The roads of the island as text.</summary>
    public string Draw()
    {
        var rows = from v in Enumerable.Range(0, 8)
                   select string.Concat(Enumerable.Range(0, 8).Select(u => GetSign(Grid.GetRoad(new GridIndex(u, v))))).TrimEnd();
        return string.Join('|', rows).TrimEnd('|');
    }

    public static char GetSign(RoadBase? road) => road == null
        ? ' '
        : Signs.First(sign => sign.Value.SequenceEqual(road.RoadLayers.Select(layer => (layer.RoadType, layer.MoveDirection)))).Key;

    private void Place(int u, int v, IEnumerable<(RoadType Type, Direction Direction)> layers)
    {
        var index = new GridIndex(u, v);
        Island.IsometricGrid.GetGridObject(index)?.Destroy();
        Island.PlaceRoad(
            World.Properties.BuildingPropertiesList.RoadProperties, index,
            [.. layers.Select(layer => new RoadLayer(layer.Type, layer.Direction))]);
    }
}
