using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Shows the level of every building above it. It also says once what the signs before some of them mean.</summary>
public sealed class HUDUpgradeToggle : ToggleButton, IHUDPart
{
    private const string KnowsSignsKey = "KnowsUpgradeSigns";

    // He sees them first, and then wonders.
    private const float SecondsToWonder = 4;

    private readonly Core.Game _game;
    private HUDHint? _hint;
    private bool _hasSigns;

    public HUDUpgradeToggle(GameStage stage)
        : base("up", "hud_show_upgrades")
    {
        _game = stage.Game;
        Listen<Action<bool>>(
            _ => UpdateToggle(), on => BuildingView.ToggleLevelIconEvent += on, on => BuildingView.ToggleLevelIconEvent -= on);
        Listen(OnSignsAppeared, on => UpgradeSigns.AppearedEvent += on, on => UpgradeSigns.AppearedEvent -= on);
    }

    public static HUDPlace Place => new(HUDCorner.Tools, 10, HUDRegionType.UpgradesButton);

    protected override bool IsToggleEnabled => BuildingView.LevelIconsActive;

    protected override void PerformToggle() => BuildingView.ToggleLevelIcons(!BuildingView.LevelIconsActive);

    protected override void OnEnabled() => ExplainSoon();

    private void OnSignsAppeared()
    {
        _hasSigns = true;
        ExplainSoon();
    }

    private void ExplainSoon()
    {
        if (_hasSigns && Object.IsActiveInScene && Application.Current.Preferences.GetInt(KnowsSignsKey, 0) == 0 && !this.IsInvoking(Explain))
            this.Invoke(Explain, SecondsToWonder);
    }

    private void Explain()
    {
        if (_game.PopupManager.IsShowingPopup || _game.TutorialIntermediary.HasActiveTutorial || HUDHint.IsAnyOpen
            || CinematicEffect.Instance is { IsShowing: true })
        {
            this.Invoke(Explain, SecondsToWonder);
            return;
        }
        Application.Current.Preferences.SetInt(KnowsSignsKey, 1);
        HUDHint.Explain(Button, Localization.Key("upgrade_signs"), ref _hint, isPassing: true);
    }
}
