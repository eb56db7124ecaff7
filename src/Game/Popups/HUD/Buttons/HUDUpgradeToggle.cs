using Harborside.Game.Buildings;
using Harborside.Game.Core;

namespace Harborside.Game.Popups;

/// <summary>Shows or hides the levels of all buildings.</summary>
public sealed class HUDUpgradeToggle : ToggleButton, IHUDPart
{
    public HUDUpgradeToggle(GameStage stage)
        : base("up", "hud_show_upgrades") => Listen<Action<bool>>(
        _ => UpdateToggle(), on => BuildingView.ToggleLevelIconEvent += on, on => BuildingView.ToggleLevelIconEvent -= on);

    public static HUDPlacement Place => new(HUDCorner.Tools, 10, HUDRegionType.UpgradesButton);

    protected override bool IsToggleEnabled => BuildingView.LevelIconsActive;

    protected override void PerformToggle() => BuildingView.ToggleLevelIcons(!BuildingView.LevelIconsActive);
}
