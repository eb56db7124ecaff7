using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Shows the level of every building above it. It also says once what the signs before some of them mean.</summary>
public sealed class HUDUpgradeToggle : ToggleButton, IHUDPart
{
    private const string KnowsSignsKey = "KnowsUpgradeSigns";

    private readonly QuietMoments _moments;
    private HUDHint? _hint;

    public HUDUpgradeToggle(GameStage stage)
        : base("up", "hud_show_upgrades")
    {
        _moments = stage.Game.Get<QuietMoments>();
        Listen<Action<bool>>(
            _ => UpdateToggle(), on => BuildingView.ToggleLevelIconEvent += on, on => BuildingView.ToggleLevelIconEvent -= on);
        Listen(ExplainSigns, on => UpgradeSigns.AppearedEvent += on, on => UpgradeSigns.AppearedEvent -= on);
    }

    public static HUDPlace Place => new(HUDCorner.Tools, 10, HUDRegionType.UpgradesButton);

    protected override bool IsToggleEnabled => BuildingView.LevelIconsActive;

    protected override void PerformToggle() => BuildingView.ToggleLevelIcons(!BuildingView.LevelIconsActive);

    protected override void OnDestroyed() => _moments.GiveUp(ExplainSigns);

    private void ExplainSigns()
    {
        var preferences = Application.Current.Preferences;
        if (preferences.GetInt(KnowsSignsKey, 0) == 1 || !_moments.TryTake(ExplainSigns))
            return;
        preferences.SetInt(KnowsSignsKey, 1);
        HUDHint.Explain(Button, Localization.Key("upgrade_signs"), ref _hint, isPassing: true);
    }
}
