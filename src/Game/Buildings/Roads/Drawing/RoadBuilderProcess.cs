using Harborside.Game.CityLife;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// The roads of an island while the player changes them. All of it happens on previews: the island stays as it is until
/// <see cref="ApplyRoads"/>.
/// </summary>
public sealed class RoadBuilderProcess
{
    private readonly IRoadBuilderIsland _island;
    private readonly RoadProperties _roadProperties;
    private readonly RoadsGrid _previewRoadsGrid = new();
    private readonly List<RoadPreview> _allRoadPreviews = [];
    private readonly HashSet<GridIndex> _draggedIndices = [];

    public RoadBuilderProcess(IRoadBuilderIsland island, RoadProperties roadProperties)
    {
        _island = island;
        _roadProperties = roadProperties;
        foreach (var road in island.Roads)
            CreateRoadPreview(road.Area.Index, road);
        _allRoadPreviews.ForEach(preview => preview.UpdateWithNeighbours());
    }

    public event Action<GridIndex, RoadPreview>? RoadPreviewAddedEvent;

    public event Action<GridIndex, RoadPreview>? RoadPreviewRemovedEvent;

    public event Action<bool>? IsDraggingChangedEvent;

    /// <summary>Raised whenever the player selects a type, even the same one again.</summary>
    public event Action<RoadType>? SelectedRoadTypeChangedEvent;

    public event Action? FinishedEvent;

    public IReadOnlyList<RoadPreview> AllRoadPreviews => _allRoadPreviews;

    /// <summary>The type that the player draws; None removes roads.</summary>
    public RoadType CurrentRoadType { get; private set; }

    public bool IsDragging { get; private set; }

    /// <summary>Whether the changes have been applied or cancelled.</summary>
    public bool IsFinished { get; private set; }

    public bool HasChanges => _allRoadPreviews.Exists(preview => preview.IsDirty);

    public void SetRoadType(RoadType roadType)
    {
        CurrentRoadType = roadType;
        SelectedRoadTypeChangedEvent?.Invoke(roadType);
    }

    /// <summary>Places a road of the selected type, or removes the road if the type is None.</summary>
    /// <param name="canRotate">Whether an existing one-way road of this type is turned.</param>
    /// <param name="canRemove">Whether an existing road of this type is removed.</param>
    public void PlaceRoad(GridIndex index, bool canRotate, bool canRemove)
    {
        if (CurrentRoadType == RoadType.None)
        {
            RemoveRoad(index);
            return;
        }
        var preview = GetPreview(index);
        var isNew = preview == null;
        if (isNew && !CanBuildTile(index, existingRoad: null))
            return;
        preview ??= CreateRoadPreview(index, existingRoad: null);
        preview.UpdateLayer(CurrentRoadType, canRotate, canRemove);
        if (preview is { IsDestroyPreview: true, ExistingRoad: null })
            RemoveRoadPreview(preview);
        else if (isNew)
            RoadPreviewAddedEvent?.Invoke(index, preview);
        UpdateRoadsAround(index);
        if (IsDragging)
            _draggedIndices.Add(index);
    }

    public void RemoveRoad(GridIndex index)
    {
        if (GetPreview(index) is not { } preview)
            return;
        RemoveRoadPreview(preview);
        UpdateRoadsAround(index);
    }

    /// <summary>Whether a tile has a one-way road of the selected type.</summary>
    public bool HasOneWayRoad(GridIndex index) =>
        GetPreview(index)?.RoadLayers.TryGetLayer(CurrentRoadType, out var layer) == true && layer.RoadTypeData.IsOneWay;

    /// <summary>Turns the one-way road on a tile, if it has the selected type.</summary>
    public void TryRotateRoad(GridIndex index, Direction direction)
    {
        if (direction == Direction.None || GetPreview(index) is not { } preview)
            return;
        preview.SetDirection(CurrentRoadType, direction);
        UpdateRoadsAround(index);
    }

    public void StartDragging() => SetDragging(true);

    public void StopDragging() => SetDragging(false);

    /// <summary>Whether the current drag can still change a tile. Each drag changes a tile only once.</summary>
    public bool CanUpdateIndex(GridIndex index) => CurrentRoadType == RoadType.None
        ? GetPreview(index) is not { IsDestroyPreview: true }
        : !_draggedIndices.Contains(index);

    /// <summary>Replaces the changed roads on the island.</summary>
    public void ApplyRoads()
    {
        if (IsFinished)
            return;
        var changed = new HashSet<GridIndex>();
        _island.ChangeRoads(() =>
        {
            foreach (var preview in _allRoadPreviews)
            {
                if (preview.IsDirty && TryApply(preview))
                {
                    changed.Add(preview.Area.Index);
                    preview.Area.Index.CollectIndicesAroundNonAlloc(changed);
                }
            }
        });
        _island.RoadsGrid.UpdateWalkerPaths(changed);
        Cancel();
    }

    /// <summary>Ends the process. Changes that weren't applied are lost.</summary>
    public void Cancel()
    {
        IsFinished = true;
        FinishedEvent?.Invoke();
    }

    private RoadPreview? GetPreview(GridIndex index) => (RoadPreview?)_previewRoadsGrid.GetRoad(index);

    private bool CanBuildTile(GridIndex index, Road? existingRoad) => _island.CanPlaceGridObject(
        new GridArea(index, GridSize.One), _roadProperties.SurfaceType, ignoreBuildable: false, existingRoad);

    private RoadPreview CreateRoadPreview(GridIndex index, Road? existingRoad)
    {
        var preview = new RoadPreview(_roadProperties, existingRoad, index, _previewRoadsGrid);
        _previewRoadsGrid.AddRoad(index, preview);
        _allRoadPreviews.Add(preview);
        return preview;
    }

    private void RemoveRoadPreview(RoadPreview preview)
    {
        if (preview.ExistingRoad != null)
        {
            preview.RemoveRoadLayers();
            return;
        }
        var index = preview.Area.Index;
        _allRoadPreviews.Remove(preview);
        _previewRoadsGrid.RemoveRoad(index);
        RoadPreviewRemovedEvent?.Invoke(index, preview);
    }

    private void UpdateRoadsAround(GridIndex index)
    {
        GetPreview(index)?.UpdateWithNeighbours();
        foreach (var side in DirectionExtensions.OrdinalDirections)
            _previewRoadsGrid.GetNeighbourRoad(index, side)?.UpdateWithNeighbours();
    }

    private void SetDragging(bool isDragging)
    {
        if (IsDragging == isDragging)
            return;
        IsDragging = isDragging;
        _draggedIndices.Clear();
        IsDraggingChangedEvent?.Invoke(isDragging);
    }

    /// <summary>Applies one preview, unless the island no longer allows a road there.</summary>
    private bool TryApply(RoadPreview preview)
    {
        var index = preview.Area.Index;
        if (!preview.IsDestroyPreview && !CanBuildTile(index, preview.ExistingRoad))
            return false;
        preview.ExistingRoad?.Destroy();
        if (!preview.IsDestroyPreview)
            _island.PlaceRoad(_roadProperties, index, preview.RoadLayers);
        return true;
    }
}
