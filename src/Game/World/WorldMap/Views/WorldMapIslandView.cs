using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>An island on the map. Tapping it leads there, or to the popup that tells how to unlock it.</summary>
public sealed class WorldMapIslandView : WorldMapObjectView, IInputHandler
{
    private const float SelectionDuration = 0.6f;

    private IslandsManager _islandsManager = null!;
    private PopupManager _popupManager = null!;
    private InputDisableRequestHandler _inputDisableRequestHandler = null!;
    private CameraOperatorView _cameraOperatorView = null!;
    private Island _island = null!;
    private bool _isInputDisabled;

    public required IslandId IslandId { get; init; }

    public required Button Button { get; init; }

    public required WorldMapSign Sign { get; init; }

    /// <summary>Floats over the clouds that hide the island.</summary>
    public required SceneObject Marker { get; init; }

    public required IReadOnlyList<WorldMapPortalBuildingView> PortalBuildingViews { get; init; }

    public WorldMapIsland WorldMapIsland { get; private set; } = null!;

    public InputHandlerFlags Flags => InputHandlerFlags.WorldMapInput;

    public void Initialize(
        WorldMapIsland worldMapIsland, PopupManager popupManager, IslandsManager islandsManager,
        InputDisableRequestHandler inputDisableRequestHandler, CameraOperatorView cameraOperatorView)
    {
        (WorldMapIsland, _popupManager, _islandsManager) = (worldMapIsland, popupManager, islandsManager);
        (_inputDisableRequestHandler, _cameraOperatorView) = (inputDisableRequestHandler, cameraOperatorView);
        _island = islandsManager.GetIsland(IslandId)!;
        Sign.IslandName.LocalizedString = _island.IslandName;
        foreach (var portal in PortalBuildingViews)
            portal.Initialize(islandsManager, _island);
        Button.Clicked += OnIslandClicked;
        Sign.Button.Clicked += OnIslandClicked;
        inputDisableRequestHandler.RegisterInputHandler(this);
        _island.LockStateChangedEvent += OnLockStateChanged;
        SetVisible(worldMapIsland.HasBeenRevealed);
        UpdateVisuals();
    }

    public void EnableInput() => _isInputDisabled = false;

    public void DisableInput() => _isInputDisabled = true;

    public override void SetVisible(bool isVisible)
    {
        Marker.IsActive = !isVisible;
        Sign.Object.IsActive = isVisible;
        if (isVisible)
            Sign.ShowTweener.PlayFromStart();
        base.SetVisible(isVisible);
    }

    /// <summary>Shows the island and what it takes to get there.</summary>
    public void SelectIsland()
    {
        if (_islandsManager.IsVisiting)
            return;
        _cameraOperatorView.ScrollAndZoomTo(Object, null, WorldMapCameraOperatorView.SoftCenterZoom, yOffset: 0, SelectionDuration);
        _popupManager.RequestSinglePopup(new IslandPopupRequest(IslandId));
    }

    /// <summary>Shows whether the player can go there, and where he came from. During a visit the islands are those of somebody else.</summary>
    public void UpdateVisuals()
    {
        if (_islandsManager.IsVisiting)
            Sign.Show(isLocked: !_islandsManager.IsUnlocked(IslandId), isHome: false);
        else
            Sign.Show(isLocked: _island.LockState is not IslandLockState.Unlocked, isHome: _islandsManager.LastOpenedIsland == IslandId);
    }

    protected override void OnDestroyed()
    {
        if (_island == null)
            return;
        _inputDisableRequestHandler.UnregisterInputHandler(this);
        _island.LockStateChangedEvent -= OnLockStateChanged;
    }

    private void OnLockStateChanged(IslandId islandId, IslandLockState lockState) => UpdateVisuals();

    private void OnIslandClicked()
    {
        if (_isInputDisabled || !IsVisible)
            return;
        AudioManager.PlayClip(Clip.ButtonClick);
        if (_islandsManager.IsUnlocked(IslandId))
            _islandsManager.OpenIsland(IslandId);
        else
            SelectIsland();
    }
}
