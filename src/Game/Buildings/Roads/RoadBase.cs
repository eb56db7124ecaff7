using Harborside.Game.CityLife;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>A road that can be filled after it has been created.</summary>
public interface IRoadBootstrapper
{
    /// <summary>Replaces the layers. The road keeps the given objects.</summary>
    void SetRoadLayers(IReadOnlyList<RoadLayer> roadLayers);
}

/// <summary>A road tile with one layer, or with two that cross. Its shape depends on the roads around it.</summary>
public abstract class RoadBase(StorageDictionary storage, RoadProperties properties, GridIndex index, List<RoadLayer> layers)
    : GridTile<BaseIsland>(storage, properties, index), IRoadBootstrapper
{
    public event Action? RoadTileChangedEvent;

    /// <summary>The layers in the order in which they were built.</summary>
    public IReadOnlyList<RoadLayer> RoadLayers => Layers;

    /// <summary>The types of all layers combined.</summary>
    public RoadType RoadType => Layers.CombineRoadTypes();

    public RoadTile RoadTile { get; private set; }

    /// <summary>
    /// The visible shape. Unlike in <see cref="RoadTile"/>, a footpath that ends in front of a street continues up to its pavement.
    /// </summary>
    public RoadTile Outline { get; private set; }

    public bool IsCrossing => Layers.Count > 1;

    /// <summary>The roads among which the tile finds its neighbours.</summary>
    protected abstract RoadsGrid? RoadsGrid { get; }

    protected List<RoadLayer> Layers => layers;

    public override void UpdateWithNeighbours() => UpdateRoadTile();

    public void SetRoadLayers(IReadOnlyList<RoadLayer> roadLayers)
    {
        Layers.Clear();
        Layers.AddRange(roadLayers);
        UpdateRoadTile();
    }

    protected void UpdateRoadTile()
    {
        var roadTile = CalculateRoadTile();
        var outline = RoadType is RoadType.Path or RoadType.MuddyPath or RoadType.SnowyPath ? roadTile.ExtendDeadEnd(IsStreet) : roadTile;
        if (roadTile == RoadTile && outline == Outline)
            return;
        (RoadTile, Outline) = (roadTile, outline);
        RoadTileChangedEvent?.Invoke();
    }

    protected virtual RoadTile CalculateRoadTile()
    {
        var nw = RoadType.None;
        var ne = RoadType.None;
        var sw = RoadType.None;
        var se = RoadType.None;
        foreach (var layer in Layers)
        {
            layer.UpdateConnections(RoadsGrid, Area.Index);
            nw |= layer.Connections.NW.ConnectingRoadType;
            ne |= layer.Connections.NE.ConnectingRoadType;
            sw |= layer.Connections.SW.ConnectingRoadType;
            se |= layer.Connections.SE.ConnectingRoadType;
        }
        return new RoadTile(nw, ne, sw, se);
    }

    private bool IsStreet(Direction side) =>
        RoadsGrid?.GetNeighbourRoad(Area.Index, side) is { } road && road.RoadLayers.TryGetConnectingLayer(RoadType.Road, out _);
}
