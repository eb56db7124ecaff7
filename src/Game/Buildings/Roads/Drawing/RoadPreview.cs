using Harborside.Game.CityLife;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The preview of a road tile while the player draws. Without layers it marks a road that will be removed.</summary>
/// <param name="existingRoad">The road that the island already has on this tile.</param>
/// <param name="previewRoadsGrid">The roads as they will be after the changes.</param>
public sealed class RoadPreview(RoadProperties properties, Road? existingRoad, GridIndex index, RoadsGrid previewRoadsGrid)
    : RoadBase(NoStorage, properties, index, existingRoad?.RoadLayers.Copy() ?? [])
{
    // Shared, because every road of the island has a preview, and previews are never saved.
    private static readonly StorageDictionary NoStorage = new();

    public event Action? RoadLayersChangedEvent;

    /// <summary>Raised when a one-way road has been turned, even if its direction is the same as before.</summary>
    public event Action? DirectionChangedEvent;

    public Road? ExistingRoad => existingRoad;

    public bool IsDestroyPreview => Layers.Count == 0;

    /// <summary>Whether applying the preview would change the island.</summary>
    public bool IsDirty => existingRoad == null || !Layers.HasEqualLayers(existingRoad.RoadLayers);

    protected override bool CanAddToGrid => false;

    protected override RoadsGrid RoadsGrid => previewRoadsGrid;

    /// <summary>
    /// Adds a layer if it can be combined with the existing ones. If the tile already has a layer of this type, turns or removes it.
    /// </summary>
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

    public void SetDirection(RoadType roadType, Direction direction)
    {
        if (direction == Direction.None || !Layers.TryGetLayer(roadType, out var layer) || !layer.RoadTypeData.IsOneWay)
            return;
        layer.SetMoveDirection(direction);
        DirectionChangedEvent?.Invoke();
    }

    /// <summary>Marks the road for removal. The caller has to update the neighbours.</summary>
    public void RemoveRoadLayers()
    {
        Layers.Clear();
        RoadLayersChangedEvent?.Invoke();
    }

    /// <summary>Returns the one-way layer of this tile, even while the road is marked for removal.</summary>
    public RoadLayer? GetOneWayRoadLayer() =>
        (IsDestroyPreview && existingRoad != null ? existingRoad.RoadLayers : Layers).First(layer => layer.RoadTypeData.IsOneWay);

    public override StorageDictionary Serialize() =>
        throw new InvalidOperationException($"A {nameof(RoadPreview)} should not be serialized!");

    /// <summary>A road that will be removed keeps its present shape.</summary>
    protected override RoadTile CalculateRoadTile() => IsDestroyPreview ? existingRoad?.RoadTile ?? default : base.CalculateRoadTile();

    /// <summary>
    /// Continues the direction of a one-way road that leads to this tile or away from it. Otherwise the new road leads towards a neighbour.
    /// </summary>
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
