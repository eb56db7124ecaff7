using System.Diagnostics.CodeAnalysis;
using Harborside.Game.CityLife;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>One of the roads that cross on a tile.</summary>
public sealed class RoadLayer : IStorable
{
    private const string RoadTypeKey = "RoadType";
    private const string MoveDirectionKey = "MoveDirection";

    private StorageDictionary? _storage;

    /// <param name="roadType">A single type of road.</param>
    public RoadLayer(RoadType roadType, Direction moveDirection)
        : this(storage: null, roadType.GetBaseRoadTypeData(), moveDirection)
    {
    }

    private RoadLayer(StorageDictionary? storage, BaseRoadTypeData roadTypeData, Direction moveDirection)
    {
        _storage = storage;
        RoadTypeData = roadTypeData;
        MoveDirection = moveDirection;
    }

    public BaseRoadTypeData RoadTypeData { get; }

    public RoadType RoadType => RoadTypeData.RoadType;

    /// <summary>The direction of traffic: a single one on a one-way road, all four on others.</summary>
    public Direction MoveDirection { get; private set; }

    /// <summary>The connections to the neighbours, as of the last call of <see cref="UpdateConnections"/>.</summary>
    public RoadLayerConnections Connections { get; private set; }

    public static bool TryDeserialize(StorageDictionary storage, [NotNullWhen(true)] out RoadLayer? layer)
    {
        var roadType = storage.GetEnum(RoadTypeKey, RoadType.None);
        layer = roadType.TryGetBaseRoadTypeData(out var data)
            ? new RoadLayer(storage, data, storage.GetEnum(MoveDirectionKey, Direction.None))
            : null;
        if (layer == null)
            Log.Error($"Failed to get {nameof(BaseRoadTypeData)} for {nameof(RoadType)} {roadType}. This road layer will be ignored!");
        return layer != null;
    }

    public RoadLayer Copy() => new(RoadType, MoveDirection);

    /// <summary>Turns a one-way road. Other roads have no direction to change.</summary>
    public void SetMoveDirection(Direction direction)
    {
        if (RoadTypeData.IsOneWay && direction.IsOneWay())
            MoveDirection = direction;
    }

    public void UpdateConnections(RoadsGrid? roadsGrid, GridIndex index) => Connections = roadsGrid == null
        ? default
        : new RoadLayerConnections(
            NW: Connect(roadsGrid, index, Direction.NW),
            NE: Connect(roadsGrid, index, Direction.NE),
            SW: Connect(roadsGrid, index, Direction.SW),
            SE: Connect(roadsGrid, index, Direction.SE));

    public StorageDictionary Serialize()
    {
        _storage ??= new StorageDictionary();
        _storage.SetEnum(RoadTypeKey, RoadType);
        _storage.SetEnum(MoveDirectionKey, MoveDirection);
        return _storage;
    }

    private static bool LeadsAcross(RoadLayer from, RoadLayer to, Direction side) =>
        !to.MoveDirection.IsOpposite(from.MoveDirection) && (from.MoveDirection == side || side.IsOpposite(from.MoveDirection));

    private RoadLayerConnection Connect(RoadsGrid roadsGrid, GridIndex index, Direction side)
    {
        if (roadsGrid.GetNeighbourRoad(index, side) is not { } road
            || !road.RoadLayers.TryGetConnectingLayer(RoadTypeData.ConnectingRoadType, out var neighbour)
            || !JoinsWith(neighbour, side))
            return default;
        return new RoadLayerConnection(
            neighbour.RoadTypeData.ConnectingRoadType,
            CanEnter: !IsOneWayTo(side) && !neighbour.IsOneWayTo(side),
            CanExit: !neighbour.IsOneWayTo(side.Opposite()));
    }

    /// <summary>One-way roads that meet head-on, or run side by side, are separate roads.</summary>
    private bool JoinsWith(RoadLayer neighbour, Direction side) =>
        !RoadTypeData.IsOneWay || !neighbour.RoadTypeData.IsOneWay
        || LeadsAcross(this, neighbour, side) || LeadsAcross(neighbour, this, side);

    private bool IsOneWayTo(Direction direction) => RoadTypeData.IsOneWay && MoveDirection == direction;
}
