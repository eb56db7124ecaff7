using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Shows a portal with its vehicle, and balloons for what the player has to do to open the connection.</summary>
public sealed class PortalBuildingView : GridTileView, IGridTileViewTemplate<PortalBuilding>
{
    private readonly PortalBuilding _portalBuilding;
    private readonly IslandsManager _islands;

    private PortalBuildingView(PortalBuilding portalBuilding, IsometricGridView grid)
        : base(portalBuilding, grid, portalBuilding.Properties.ViewAssetName)
    {
        (_portalBuilding, _islands) = (portalBuilding, grid.Dependencies.IslandsManager);
        Icons = RendererGroup!.Object.Add(new GridTileIconManager(grid.OverlayManager));
        VehicleView = new PortalBuildingVehicleView(Object, portalBuilding, grid);

        // On a friend's island, it doesn't matter what the player unlocks at home.
        if (!_islands.IsVisiting && _islands.GetIsland(portalBuilding.UnlocksIslandId) is { } island)
        {
            Listen<Action<IslandId, IslandLockState>>(
                OnLockStateChanged, on => island.LockStateChangedEvent += on, on => island.LockStateChangedEvent -= on);
        }
        Listen(UpdateState, on => portalBuilding.ExpansionUnlockedEvent += on, on => portalBuilding.ExpansionUnlockedEvent -= on);
    }

    public GridTileIconManager Icons { get; }

    public PortalBuildingVehicleView VehicleView { get; }

    protected override Colour UnderlayColor => Colour.White.WithAlpha(0.35f);

    public static GridTileView Create(IGridObject tile, IsometricGridView grid) => new PortalBuildingView((PortalBuilding)tile, grid);

    protected override void OnCreated()
    {
        base.OnCreated();
        UpdateState();
    }

    protected internal override void OnHiddenChanged(bool hidden)
    {
        base.OnHiddenChanged(hidden);
        VehicleView.SetHidden(hidden);
    }

    private void OnLockStateChanged(IslandId islandId, IslandLockState lockState)
    {
        UpdateState();
        if (lockState is not IslandLockState.Unlocked || !_portalBuilding.IsMainBuilding)
            return;
        AudioManager.PlayClip(Clip.FogHorn);
        BuildingParticles.PlayOnce(TownEffects.NewLand, IsometricGridView.Object, _portalBuilding.Area);
    }

    private void UpdateState()
    {
        var (isMain, hasLand) = (_portalBuilding.IsMainBuilding, _portalBuilding.IsOnUnlockedExpansion);
        var island = _islands.GetIsland(_portalBuilding.UnlocksIslandId);
        var lockState = !_islands.IsVisiting ? island?.LockState ?? IslandLockState.Unavailable
            : _islands.HasVisitingIsland(_portalBuilding.UnlocksIslandId) ? IslandLockState.Unlocked
            : IslandLockState.Unavailable;
        Icons.ToggleButton(GridTileIconType.ExpansionBalloon, isMain && !hasLand && !_islands.IsVisiting, OnPressed);
        Icons.ShowProgress(isMain && lockState is IslandLockState.Unlocking ? island!.UnlockUpspeedableProcess : null, OnPressed);
        RendererGroup!.SetMaterial(hasLand ? MaterialType.Sprite_Transparent : MaterialType.Sprite_GreyScale);
        Icons.ToggleButton(GridTileIconType.UnlockPortalBalloon, isMain && hasLand && lockState is IslandLockState.Locked, OnPressed);
        VehicleView.SetState(hasLand, lockState is IslandLockState.Unlocked);
    }
}
