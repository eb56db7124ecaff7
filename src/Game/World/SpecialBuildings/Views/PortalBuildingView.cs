using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Shows a portal, what keeps the way closed, and who travels on it.</summary>
public sealed class PortalBuildingView : GridTileView, IGridTileViewTemplate<PortalBuilding>
{
    private PortalBuilding _portalBuilding = null!;
    private IslandsManager _islandsManager = null!;
    private Island? _island;

    public required GridTileIconManager GridTileIconManager { get; init; }

    public required PortalBuildingVehicleView VehicleView { get; init; }

    protected override Colour UnderlayColor => Colour.White.WithAlpha(0.35f);

    public static GridTileView Create(IGridObject tile)
    {
        var portal = (PortalBuilding)tile;
        var root = new SceneObject(portal.Properties.ViewAssetName);
        var pictures = GridObjectRendererGroup.CreateTappable(root, portal.Properties.ViewAssetName);
        var vehicle = PortalVehicle.Create(root, portal.PortalBuildingProperties.PortalBuildingType, scale: 1);
        return root.Add(new PortalBuildingView
        {
            RendererGroup = pictures,
            GridTileIconManager = pictures.Object.Add(new GridTileIconManager()),
            VehicleView = vehicle.Object.Add(new PortalBuildingVehicleView { Vehicle = vehicle }),
        });
    }

    public override void Initialize(
        IGridObject gridTile, IsometricGridView isometricGridView, OverlayManager overlayManager,
        GridTileViewDependencies gridTileViewDependencies)
    {
        (_portalBuilding, _islandsManager) = ((PortalBuilding)gridTile, gridTileViewDependencies.IslandsManager);
        _island = _islandsManager.GetIsland(_portalBuilding.UnlocksIslandId);
        base.Initialize(gridTile, isometricGridView, overlayManager, gridTileViewDependencies);
        VehicleView.Initialize(_portalBuilding, isometricGridView);
        GridTileIconManager.Initialize(overlayManager);
        if (_island != null)
            _island.LockStateChangedEvent += OnLockStateChanged;
        _portalBuilding.ExpansionUnlockedEvent += UpdateState;
        UpdateState();
    }

    protected override void OnHiddenChanged(bool hidden)
    {
        base.OnHiddenChanged(hidden);
        VehicleView.Vehicle.Body.IsEnabled = VehicleView.Vehicle.Shadow.IsEnabled = !hidden;
    }

    protected override void OnDestroyed()
    {
        if (_portalBuilding != null)
            _portalBuilding.ExpansionUnlockedEvent -= UpdateState;
        if (_island != null)
            _island.LockStateChangedEvent -= OnLockStateChanged;
        base.OnDestroyed();
    }

    private void OnLockStateChanged(IslandId islandId, IslandLockState lockState) => UpdateState();

    private void UpdateState()
    {
        var (isMain, hasLand) = (_portalBuilding.IsMainBuilding, _portalBuilding.IsOnUnlockedExpansion);
        var lockState = !_islandsManager.IsVisiting ? _island?.LockState ?? IslandLockState.Unavailable
            : _islandsManager.GetVisitingIsland(_portalBuilding.UnlocksIslandId) != null ? IslandLockState.Unlocked
            : IslandLockState.Unavailable;
        GridTileIconManager.ToggleButton(GridTileIconType.ExpansionBalloon, isMain && !hasLand && !_islandsManager.IsVisiting, OnPressed);
        GridTileIconManager.ShowProgress(isMain && lockState is IslandLockState.Unlocking ? _island!.UnlockUpspeedableProcess : null);
        RendererGroup!.SetMaterial(hasLand ? MaterialType.Sprite_Transparent : MaterialType.Sprite_GreyScale);
        GridTileIconManager.ToggleButton(
            GridTileIconType.UnlockPortalBalloon, isMain && hasLand && lockState is IslandLockState.Locked, OnPressed);
        VehicleView.SetState(hasLand, lockState is IslandLockState.Unlocked);
    }
}
