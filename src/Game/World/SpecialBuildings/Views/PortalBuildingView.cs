using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Shows a portal, what keeps the way closed, and who travels on it.</summary>
public sealed class PortalBuildingView : GridTileView, IGridTileViewTemplate<PortalBuilding>
{
    private readonly PortalBuilding _portalBuilding;

    private PortalBuildingView(PortalBuilding portalBuilding)
    {
        _portalBuilding = portalBuilding;
        var root = new SceneObject(portalBuilding.Properties.ViewAssetName);
        RendererGroup = GridObjectRendererGroup.CreateTappable(root, portalBuilding.Properties.ViewAssetName);
        RendererGroup.Object.Add(Icons);
        VehicleView = new PortalBuildingVehicleView(root, portalBuilding);
        root.Add(this);
    }

    public GridTileIconManager Icons { get; } = new();

    public PortalBuildingVehicleView VehicleView { get; }

    protected override Colour UnderlayColor => Colour.White.WithAlpha(0.35f);

    public static GridTileView Create(IGridObject tile) => new PortalBuildingView((PortalBuilding)tile);

    public override void Initialize(
        IGridObject gridTile, IsometricGridView isometricGridView, OverlayManager overlayManager,
        GridTileViewDependencies gridTileViewDependencies)
    {
        base.Initialize(gridTile, isometricGridView, overlayManager, gridTileViewDependencies);
        Icons.Initialize(overlayManager);
        var islands = gridTileViewDependencies.IslandsManager;
        if (islands.GetIsland(_portalBuilding.UnlocksIslandId) is { } island)
        {
            Listen<Action<IslandId, IslandLockState>>(
                (_, _) => UpdateState(islands), on => island.LockStateChangedEvent += on, on => island.LockStateChangedEvent -= on);
        }
        Listen<Action>(
            () => UpdateState(islands), on => _portalBuilding.ExpansionUnlockedEvent += on, on => _portalBuilding.ExpansionUnlockedEvent -= on);
        UpdateState(islands);
    }

    protected override void OnHiddenChanged(bool hidden)
    {
        base.OnHiddenChanged(hidden);
        VehicleView.SetHidden(hidden);
    }

    private void UpdateState(IslandsManager islands)
    {
        var (isMain, hasLand) = (_portalBuilding.IsMainBuilding, _portalBuilding.IsOnUnlockedExpansion);
        var island = islands.GetIsland(_portalBuilding.UnlocksIslandId);
        var lockState = !islands.IsVisiting ? island?.LockState ?? IslandLockState.Unavailable
            : islands.GetVisitingIsland(_portalBuilding.UnlocksIslandId) != null ? IslandLockState.Unlocked
            : IslandLockState.Unavailable;
        Icons.ToggleButton(GridTileIconType.ExpansionBalloon, isMain && !hasLand && !islands.IsVisiting, OnPressed);
        Icons.ShowProgress(isMain && lockState is IslandLockState.Unlocking ? island!.UnlockUpspeedableProcess : null);
        RendererGroup!.SetMaterial(hasLand ? MaterialType.Sprite_Transparent : MaterialType.Sprite_GreyScale);
        Icons.ToggleButton(GridTileIconType.UnlockPortalBalloon, isMain && hasLand && lockState is IslandLockState.Locked, OnPressed);
        VehicleView.SetState(hasLand, lockState is IslandLockState.Unlocked);
    }
}
