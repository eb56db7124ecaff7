using Harborside.Game.CityLife;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>A road as the player is drawing it. Without layers it marks a road that will go.</summary>
/// <param name="existingRoad">The road that lies there already.</param>
/// <param name="previewRoadsGrid">The roads as they will be.</param>
public sealed class RoadPreview(RoadProperties properties, Road? existingRoad, GridIndex index, RoadsGrid previewRoadsGrid)
    : RoadBase(NoStorage, properties, index, existingRoad?.RoadLayers.Copy() ?? [])
{
    // There is one for every road of the island, and none is ever saved.
    private static readonly StorageDictionary NoStorage = new();

    public event Action? RoadLayersChangedEvent;

    /// <summary>Raised when a one-way road was turned, even if it ends as it was.</summary>
    public event Action? DirectionChangedEvent;

    public Road? ExistingRoad => existingRoad;

    public bool IsDestroyPreview => Layers.Count == 0;

    /// <summary>Whether applying it would change anything.</summary>
    public bool IsDirty => existingRoad == null || !Layers.HasEqualLayers(existingRoad.RoadLayers);

    protected override bool CanAddToGrid => false;

    protected override RoadsGrid RoadsGrid => previewRoadsGrid;

    /// <summary>Lays a road over what is there, if both go together. One that lies there already can be turned or taken away.</summary>
    public void UpdateLayer(RoadType roadType, bool canRotate, bool canRemove)
    {
        if (Layers.TryGetLayer(roadType, out var layer))
        {
            if (canRotate && layer.RoadTypeData.IsOneWay)
                SetDirection(roadType, layer.MoveDirection.Next());
            else if (canRemove && Layers.Remove(layer))
                RoadLayersChangedEvent?.Invoke();
        }
        else if ((roadType ^ RoadType).IsValid() && roadType.IsBaseRoad())
        {
            var isOneWay = roadType.GetBaseRoadTypeData().IsOneWay;
            Layers.Add(new RoadLayer(roadType, isOneWay ? DetermineOneWayRoadMoveDirection() : Direction.NW_SW_SE_NE));
            RoadLayersChangedEvent?.Invoke();
        }
        UpdateRoadTile();
    }

    /// <summary>Whether a road of another kind than the drawn one leads on there.</summary>
    public bool HasOtherRoad(RoadType drawn, Direction direction) =>
        Layers.Exists(layer => layer.RoadType != drawn && IsJoined(layer, direction));

    /// <summary>Leaves nothing but the drawn kind of road here, unless another one crosses it.</summary>
    public bool TryMakeWay(RoadType drawn, Direction direction)
    {
        var side = direction.Next();
        if (Layers.Find(layer => layer.RoadType != drawn) is not { } other || (IsJoined(other, side) && IsJoined(other, side.Opposite())))
            return false;
        Layers.Clear();
        Layers.Add(new RoadLayer(drawn, drawn.GetBaseRoadTypeData().IsOneWay ? direction : Direction.NW_SW_SE_NE));
        RoadLayersChangedEvent?.Invoke();
        return true;
    }

    public void SetDirection(RoadType roadType, Direction direction)
    {
        if (direction == Direction.None || !Layers.TryGetLayer(roadType, out var layer) || !layer.RoadTypeData.IsOneWay)
            return;
        layer.SetMoveDirection(direction);
        DirectionChangedEvent?.Invoke();
    }

    /// <summary>Marks the road for removal. Its neighbours are told by whoever calls.</summary>
    public void RemoveRoadLayers()
    {
        Layers.Clear();
        RoadLayersChangedEvent?.Invoke();
    }

    /// <summary>The one-way road here, also while it is marked for removal.</summary>
    public RoadLayer? GetOneWayRoadLayer() =>
        (IsDestroyPreview && existingRoad != null ? existingRoad.RoadLayers : Layers).First(layer => layer.RoadTypeData.IsOneWay);

    public override StorageDictionary Serialize() =>
        throw new InvalidOperationException($"A {nameof(RoadPreview)} should not be serialized!");

    /// <summary>A road that will go keeps the shape in which it lies there.</summary>
    protected override RoadTile CalculateRoadTile() => IsDestroyPreview ? existingRoad?.RoadTile ?? default : base.CalculateRoadTile();

    private static bool IsJoined(RoadLayer layer, Direction direction) =>
        layer.Connections.GetConnectionInDirection(direction).ConnectingRoadType != RoadType.None;

    /// <summary>Goes on with the traffic of a neighbour if it can, else away from one.</summary>
    private Direction DetermineOneWayRoadMoveDirection()
    {
        var (direction, score) = (Direction.NE, ConnectionScore.None);
        foreach (var side in DirectionExtensions.OrdinalDirections)
        {
            if (previewRoadsGrid.GetNeighbourRoad(Area.Index, side) is not RoadPreview neighbour)
                continue;
            var flow = neighbour.GetOneWayRoadLayer()?.MoveDirection;
            if (flow == side || flow == side.Opposite())
                return flow.Value;
            var neighbourScore = flow == null ? ConnectionScore.TwoWay : ConnectionScore.OneWayCorner;
            if (neighbourScore > score)
                (direction, score) = (side, neighbourScore);
        }
        return direction;
    }

    private enum ConnectionScore
    {
        None,
        TwoWay,
        OneWayCorner,
    }
}
