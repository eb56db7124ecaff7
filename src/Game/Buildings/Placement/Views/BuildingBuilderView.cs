using Harborside.Game.CityLife;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Shows what the player is placing on an island. Until it stands, fingers reach nothing else there, and a click on the ground brings it there.
/// </summary>
public sealed class BuildingBuilderView : Component, IIslandPointerHandler
{
    private const float ScrollDuration = 0.6f;

    private static readonly InputDisableRequest InputRequest = new(
        InputDisableRequestSource.BuildingBuilder, InputHandlerFlags.IslandInput | InputHandlerFlags.IslandOverlay);

    private readonly HUDRegionHideRequest _hudRequest = new(
        HUDRegionHideRequestSource.BuildingOrRoadEditMode, HUDRegionType.HUDIAPButtons);

    private BuildingBuilder? _buildingBuilder;
    private IsometricGridView _isometricGridView = null!;
    private CameraOperatorView _cameraOperatorView = null!;
    private IslandInput _islandInput = null!;
    private InputDisableRequestHandler _inputDisableRequestHandler = null!;
    private HUDRegionUpdater _hudRegionUpdater = null!;
    private BuildingPreviewView? _previewView;

    // Not with the press that lifted the building.
    private bool _isPointing;

    /// <summary>The player gave up placing; nothing was built or moved.</summary>
    public event Action<BuildingPreview>? BuilidCancelledEvent;

    public IslandPointerHandlerPriority Priority => IslandPointerHandlerPriority.BuildingBuilder;

    public bool AllowWhileBlocked => true;

    public void Initialize(
        BuildingBuilder buildingBuilder, IsometricGridView isometricGridView, CameraOperatorView cameraOperatorView,
        IslandInput islandInput, InputDisableRequestHandler inputDisableRequestHandler, HUDRegionUpdater hudRegionUpdater)
    {
        (_buildingBuilder, _isometricGridView, _cameraOperatorView) = (buildingBuilder, isometricGridView, cameraOperatorView);
        (_islandInput, _inputDisableRequestHandler, _hudRegionUpdater) = (islandInput, inputDisableRequestHandler, hudRegionUpdater);
        islandInput.RegisterPointerHandler(this);
        buildingBuilder.StartBuildingEvent += OnStartBuilding;
        buildingBuilder.StopBuildingEvent += OnStopBuilding;
        buildingBuilder.FinishBuildingEvent += OnFinishBuilding;
    }

    public bool HandlePointerDown(Pointer pointer)
    {
        _isPointing = _previewView != null && pointer.Button is PointerButton.Left;
        return _previewView != null;
    }

    public bool HandlePointerClick(Pointer pointer)
    {
        if (_isPointing)
            _previewView?.JumpTo(pointer.Current.Point);
        return _previewView != null;
    }

    public bool HandlePointerUp(Pointer pointer) => false;

    public bool HandleDrag(Pointer pointer) => false;

    protected override void OnDestroyed()
    {
        if (_buildingBuilder == null)
            return;
        _islandInput.UnregisterPointerHandler(this);
        _buildingBuilder.StartBuildingEvent -= OnStartBuilding;
        _buildingBuilder.StopBuildingEvent -= OnStopBuilding;
        _buildingBuilder.FinishBuildingEvent -= OnFinishBuilding;
        Release();
    }

    private void OnStartBuilding(BuildingPreview preview, bool moveCameraToTarget)
    {
        _inputDisableRequestHandler.RequestDisableInput(InputRequest);
        _hudRegionUpdater.RequestHide(_hudRequest, hideInstant: false);
        _previewView = BuildingPreviewViewTemplate.Template.Instantiate(_isometricGridView.Object);
        _previewView.Initialize(preview, _isometricGridView);
        if (moveCameraToTarget)
            _cameraOperatorView.ScrollTo(_previewView.Object, yOffset: 0, ScrollDuration, stopQueuedAnimations: true);
    }

    private void OnStopBuilding(BuildingPreview preview)
    {
        if (_previewView is { } previewView)
        {
            _previewView = null;
            previewView.CancelPreview();
            BuilidCancelledEvent?.Invoke(preview);
        }
        Release();
    }

    private void OnFinishBuilding(IBuilding building)
    {
        _previewView?.PlaceBuilding(building);
        _previewView = null;
        Release();
    }

    private void Release()
    {
        _inputDisableRequestHandler.RequestEnableInput(InputRequest);
        _hudRegionUpdater.RequestShow(_hudRequest, showInstant: false);
    }
}
