using Harborside.Game.Buildings;

namespace Harborside.Game.Popups;

/// <summary>Shows the level of every building above it.</summary>
public sealed class HUDUpgradeToggle : ToggleButton
{
    protected override bool IsToggleEnabled => BuildingView.LevelIconsActive;

    protected override void PerformToggle() => BuildingView.ToggleLevelIcons(!BuildingView.LevelIconsActive);

    protected override void OnCreated()
    {
        base.OnCreated();
        BuildingView.ToggleLevelIconEvent += OnLevelIconsToggled;
    }

    protected override void OnDestroyed() => BuildingView.ToggleLevelIconEvent -= OnLevelIconsToggled;

    private void OnLevelIconsToggled(bool active) => UpdateToggle();
}
