using Harborside.Game.CityLife;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Lets the player draw roads. With the mouse, a click places a road, and dragging draws. A click with the right button removes a road;
/// dragging with it moves the camera. On a touchscreen, dragging draws after a long press, and moves the camera otherwise.
/// </summary>
public sealed class RoadBuilderView : Component, IIslandPointerHandler
{
    private const float LongPressDelay = 0.35f;

    private static readonly InputDisableRequest IslandDisableRequest = new(
        InputDisableRequestSource.RoadBuilder, InputHandlerFlags.IslandInput | InputHandlerFlags.IslandOverlay);

    private static readonly InputDisableRequest CameraDisableRequest = new(
        InputDisableRequestSource.RoadBuilder, InputHandlerFlags.IslandCamera);

    private readonly List<RoadPreviewView> _previewViews = [];
    private readonly InputFilters _inputFilters;
    private readonly PopupManagerView _popupManagerView;
    private readonly IsometricGridView _isometricGridView;
    private readonly IslandInput _islandInput;
    private readonly InputDisableRequestHandler _inputDisableRequestHandler;
    private RoadBuilderProcess? _process;
    private Pointer? _pressingPointer;
    private GridIndex _longPressIndex;
    private GridIndex _previousDragIndex;
    private bool _isRemoving;

    public RoadBuilderView(
        RoadBuilder roadBuilder, InputFilters inputFilters, PopupManagerView popupManagerView, IsometricGridView isometricGridView,
        IslandInput islandInput, InputDisableRequestHandler inputDisableRequestHandler)
    {
        _inputFilters = inputFilters;
        _popupManagerView = popupManagerView;
        _isometricGridView = isometricGridView;
        _islandInput = islandInput;
        _inputDisableRequestHandler = inputDisableRequestHandler;
        islandInput.RegisterPointerHandler(this);
        Listen(OnProcessStarted, on => roadBuilder.ProcessStartedEvent += on, on => roadBuilder.ProcessStartedEvent -= on);
        Listen(OnProcessEnded, on => roadBuilder.ProcessEndedEvent += on, on => roadBuilder.ProcessEndedEvent -= on);
        KeepListening();
        if (roadBuilder.CurrentProcess is { } process)
            OnProcessStarted(process);
    }

    public IslandPointerHandlerPriority Priority => IslandPointerHandlerPriority.RoadBuilder;

    public bool AllowWhileBlocked => true;

    public bool TakesDoubleClicks => true;

    public bool HandlePointerDown(Pointer pointer)
    {
        if (GetProcess() == null)
            return false;
        _longPressIndex = _previousDragIndex = GetIndex(pointer);
        _pressingPointer = pointer;
        _isRemoving = pointer.Button is PointerButton.Right;
        if (!this.IsInvoking(OnLongPressed))
            this.Invoke(OnLongPressed, LongPressDelay);
        return true;
    }

    public bool HandlePointerUp(Pointer pointer)
    {
        // Also behind a question that has opened meanwhile. Otherwise the next drag with the right button would remove roads.
        this.CancelInvoke(OnLongPressed);
        _process?.StopDragging();
        return GetProcess() != null;
    }

    public bool HandlePointerClick(Pointer pointer)
    {
        if (GetProcess() is not { } process)
            return false;
        var index = GetIndex(pointer);

        // The second half of a double click turns a one-way road again. Everything else that the first half has done, it would reverse.
        if (!CanInteractWithIndex(index, process) || (Application.Current.Events.IsSecondHalf && !process.HasOneWayRoad(index)))
            return true;
        if (pointer.Button is PointerButton.Right)
            process.RemoveRoad(index);
        else
            process.PlaceRoad(index, canRotate: true, canRemove: true);
        return true;
    }

    public bool HandleDrag(Pointer pointer)
    {
        if (GetProcess() is not { } process)
            return false;
        if (pointer is { IsMouse: true, Button: PointerButton.Left } && this.IsInvoking(OnLongPressed))
            OnLongPressed();
        this.CancelInvoke(OnLongPressed);
        if (!process.IsDragging)
            return true;
        for (var index = GetIndex(pointer); _previousDragIndex != index;)
            DrawTo(process, _previousDragIndex.GetNeighbour(_previousDragIndex.GetSingleMoveDirection(index)));
        return true;
    }

    protected override void OnDestroyed()
    {
        Release();
        _islandInput.UnregisterPointerHandler(this);
    }

    /// <summary>Returns the current process, or null while another popup is in front, such as a question.</summary>
    private RoadBuilderProcess? GetProcess() => _popupManagerView.TopPopup is RoadSelectionPopup ? _process : null;

    private GridIndex GetIndex(Pointer pointer) => _isometricGridView.WorldPositionToGridIndex(pointer.Point);

    private bool CanInteractWithIndex(GridIndex index, RoadBuilderProcess process) =>
        _inputFilters.IsInteractionAllowed<IRoadBuilderInputFilter>(filter => filter.CanInteractWithIndex(index, process.CurrentRoadType));

    private void OnLongPressed()
    {
        if (GetProcess() is not { } process)
            return;

        // The release would count as a click, and remove the road that the long press has just placed.
        if (_pressingPointer != null)
            _pressingPointer.MayClick = false;
        if (CanInteractWithIndex(_longPressIndex, process))
            Draw(process, _longPressIndex);
        process.StartDragging();
    }

    private void DrawTo(RoadBuilderProcess process, GridIndex index)
    {
        var previous = _previousDragIndex;
        _previousDragIndex = index;
        if (!CanInteractWithIndex(index, process))
            return;
        if (!_isRemoving)
            process.TryRotateRoad(previous, previous.GetSingleMoveDirection(index));
        if (_isRemoving || process.CanUpdateIndex(index))
            Draw(process, index);
    }

    private void Draw(RoadBuilderProcess process, GridIndex index)
    {
        if (_isRemoving)
            process.RemoveRoad(index);
        else
            process.PlaceRoad(index, canRotate: false, canRemove: false);
    }

    private void OnProcessStarted(RoadBuilderProcess process)
    {
        Release();
        _process = process;
        Listen(OnRoadPreviewAdded, on => process.RoadPreviewAddedEvent += on, on => process.RoadPreviewAddedEvent -= on);
        Listen(OnRoadPreviewRemoved, on => process.RoadPreviewRemovedEvent += on, on => process.RoadPreviewRemovedEvent -= on);
        Listen(OnIsDraggingChanged, on => process.IsDraggingChangedEvent += on, on => process.IsDraggingChangedEvent -= on);
        foreach (var preview in process.AllRoadPreviews)
            CreatePreviewView(preview);
        _inputDisableRequestHandler.RequestDisableInput(IslandDisableRequest);
    }

    private void OnProcessEnded()
    {
        Release();
        foreach (var view in _previewViews)
            view.DestroyRoadPreview();
        _previewViews.Clear();
    }

    private void Release()
    {
        this.CancelInvoke(OnLongPressed);
        _inputDisableRequestHandler.RequestEnableInput(IslandDisableRequest);
        _inputDisableRequestHandler.RequestEnableInput(CameraDisableRequest);
        StopListening();
        _process = null;
    }

    private void OnIsDraggingChanged(bool isDragging) => _inputDisableRequestHandler.ToggleInput(CameraDisableRequest, isDragging);

    private void OnRoadPreviewAdded(GridIndex index, RoadPreview preview)
    {
        if (_previewViews.Exists(view => view.Index == index))
            return;
        CreatePreviewView(preview).PlayPlaceAnimation();
        AudioManager.PlayClip(Clip.PlaceRoad);
    }

    private void OnRoadPreviewRemoved(GridIndex index, RoadPreview preview)
    {
        if (_previewViews.Find(view => view.Index == index) is not { } view)
            return;
        _previewViews.Remove(view);
        view.DestroyRoadPreview();
        if (!preview.IsDestroyPreview)
            BuildingParticles.PlayOnce(TownEffects.RoadPlacement, _isometricGridView.Object, preview.Area);
        AudioManager.PlayClip(Clip.Demolish);
    }

    private RoadPreviewView CreatePreviewView(RoadPreview preview)
    {
        var view = new RoadPreviewView(preview, _isometricGridView);
        _previewViews.Add(view);
        return view;
    }
}
