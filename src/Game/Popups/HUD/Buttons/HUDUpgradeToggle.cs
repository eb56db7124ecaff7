using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Shows the level of every building above it.</summary>
public sealed class HUDUpgradeToggle : ToggleButton, IHUDPart
{
    public static HUDPlace Place => new(HUDCorner.Tools, 10, HUDRegionType.UpgradesButton);

    protected override bool IsToggleEnabled => BuildingView.LevelIconsActive;

    public static Component Create(GameStage stage) => Create(new HUDUpgradeToggle { Button = Build.Round("up", size: Size) }, "hud_show_upgrades");

    protected override void PerformToggle() => BuildingView.ToggleLevelIcons(!BuildingView.LevelIconsActive);

    protected override void OnCreated()
    {
        base.OnCreated();
        BuildingView.ToggleLevelIconEvent += OnLevelIconsToggled;
    }

    protected override void OnDestroyed() => BuildingView.ToggleLevelIconEvent -= OnLevelIconsToggled;

    private void OnLevelIconsToggled(bool active) => UpdateToggle();
}
