using Harborside.Game.CityLife;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Shows the building that the player is placing on an island. Meanwhile, pointers reach nothing else on the island: a click on the ground
/// moves the building there, and the right button cancels.
/// </summary>
public sealed class BuildingBuilderView : Component, IIslandPointerHandler
{
    private const float ScrollDuration = 0.6f;

    private static readonly InputDisableRequest InputRequest = new(
        InputDisableRequestSource.BuildingBuilder, InputHandlerFlags.IslandInput | InputHandlerFlags.IslandOverlay);

    private readonly HUDRegionHideRequest _hudRequest = new(
        HUDRegionHideRequestSource.BuildingOrRoadEditMode, HUDRegionType.HUDIAPButtons);

    private readonly BuildingBuilder _buildingBuilder;
    private readonly IsometricGridView _isometricGridView;
    private readonly CameraOperatorView _cameraOperatorView;
    private readonly IslandInput _islandInput;
    private readonly InputDisableRequestHandler _inputDisableRequestHandler;
    private readonly HUDRegionUpdater _hudRegionUpdater;

    // Whether the current press began while a building was being placed. The press that lifted the building must not move it.
    private bool _isPointing;

    public BuildingBuilderView(
        BuildingBuilder buildingBuilder, IsometricGridView isometricGridView, CameraOperatorView cameraOperatorView,
        IslandInput islandInput, InputDisableRequestHandler inputDisableRequestHandler, HUDRegionUpdater hudRegionUpdater)
    {
        _buildingBuilder = buildingBuilder;
        _isometricGridView = isometricGridView;
        _cameraOperatorView = cameraOperatorView;
        _islandInput = islandInput;
        _inputDisableRequestHandler = inputDisableRequestHandler;
        _hudRegionUpdater = hudRegionUpdater;
        islandInput.RegisterPointerHandler(this);
        Listen(OnStartBuilding, on => buildingBuilder.StartBuildingEvent += on, on => buildingBuilder.StartBuildingEvent -= on);
        Listen(OnStopBuilding, on => buildingBuilder.StopBuildingEvent += on, on => buildingBuilder.StopBuildingEvent -= on);
        Listen(OnFinishBuilding, on => buildingBuilder.FinishBuildingEvent += on, on => buildingBuilder.FinishBuildingEvent -= on);
    }

    /// <summary>Raised when the player has cancelled the placement, and nothing was built or moved.</summary>
    public event Action<BuildingPreview>? BuilidCancelledEvent;

    /// <summary>The view of the building that is being placed, or null.</summary>
    private BuildingPreviewView? PreviewView { get; set; }

    public IslandPointerHandlerPriority Priority => IslandPointerHandlerPriority.BuildingBuilder;

    public bool AllowWhileBlocked => true;

    public bool HandlePointerDown(Pointer pointer)
    {
        _isPointing = PreviewView != null && pointer.Button is PointerButton.Left;
        return PreviewView != null;
    }

    public bool HandlePointerClick(Pointer pointer)
    {
        if (PreviewView == null)
            return false;
        if (pointer.Button is PointerButton.Right)
            _buildingBuilder.CancelProcess();
        else if (_isPointing)
            PreviewView.JumpTo(pointer.Current.Point);
        return true;
    }

    public bool HandlePointerUp(Pointer pointer) => false;

    public bool HandleDrag(Pointer pointer) => false;

    protected override void OnDestroyed()
    {
        _islandInput.UnregisterPointerHandler(this);
        Release();
    }

    private void OnStartBuilding(BuildingPreview preview, bool moveCameraToTarget)
    {
        _inputDisableRequestHandler.RequestDisableInput(InputRequest);
        _hudRegionUpdater.RequestHide(_hudRequest, hideInstant: false);
        PreviewView = new BuildingPreviewView(preview, _isometricGridView, _buildingBuilder.CancelProcess);
        if (moveCameraToTarget)
            _cameraOperatorView.ScrollTo(PreviewView.Object, ScrollDuration);
    }

    private void OnStopBuilding(BuildingPreview preview)
    {
        if (PreviewView is { } previewView)
        {
            PreviewView = null;
            previewView.CancelPreview();
            BuilidCancelledEvent?.Invoke(preview);
        }
        Release();
    }

    private void OnFinishBuilding(IBuilding building)
    {
        PreviewView?.PlaceBuilding(building);
        PreviewView = null;
        Release();
    }

    private void Release()
    {
        _inputDisableRequestHandler.RequestEnableInput(InputRequest);
        _hudRegionUpdater.RequestShow(_hudRequest, showInstant: false);
    }
}
