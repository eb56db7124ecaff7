using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Popups;

/// <summary>
/// Explains why the town looks different while buildings are hidden or their levels are shown, with a button that ends this mode. While the
/// levels are shown, it hides the rest of the HUD, which would cover many of them.
/// </summary>
public sealed class HUDModeNote : Component
{
    private readonly QVBText _text = Build.Strong().White();
    private readonly GameStage _stage;

    // The toggles and this note stay visible, because the player needs them to end the mode.
    private readonly HUDRegionHideRequest _hideRequest = new(
        HUDRegionHideRequestSource.BuildingLevels,
        ~(HUDRegionFlags.TopRightToggles | new HUDRegionFlags(HUDRegionType.SettingsButtonFoldout, HUDRegionType.HUDBottomBar)));

    private readonly LevelBarView _levelBar;
    private bool _isHiding;

    /// <summary>Whether buildings are hidden or their levels are shown.</summary>
    public static bool IsAnyToolOn => IsometricGridView.TilesHidden || BuildingView.LevelIconsActive;

    public HUDModeNote(GameStage stage)
    {
        (_stage, _levelBar) = (stage, stage.HUD.Object.GetInChildren<HUDLevel>().First().Bar);
        var back = Build.RoundButton("close", Tone.Red, 64);
        back.Clicked += Leave;
        Build.Framed(Surfaces.Glass, Build.Row(Build.Near, _text, back), new Insets(Build.Far, 4, 6, 4)).Object.Add(this);
        Listen(Show, on => IsometricGridView.TilesHiddenChangedEvent += on, on => IsometricGridView.TilesHiddenChangedEvent -= on);
        Listen(Show, on => BuildingView.ToggleLevelIconEvent += on, on => BuildingView.ToggleLevelIconEvent -= on);
        var (popups, map) = (stage.Game.PopupManager, stage.Game.WorldMap);
        Listen<Action<PopupRequest>>(_ => HideOthers(), on => popups.CurrentPopupChangedEvent += on, on => popups.CurrentPopupChangedEvent -= on);
        Listen<Action<PopupRequest, bool>>((_, _) => HideOthers(), on => popups.PopupClosedEvent += on, on => popups.PopupClosedEvent -= on);
        Listen<Action<bool>>(_ => HideOthers(), on => map.VisibilityChangedEvent += on, on => map.VisibilityChangedEvent -= on);
        Listen<Action<bool>>(_ => HideOthers(), on => _levelBar.IsLevelingUpChangedEvent += on, on => _levelBar.IsLevelingUpChangedEvent -= on);
        Show(isOn: false);
    }

    protected override void OnDestroyed()
    {
        if (_isHiding)
            _stage.HUDRegionUpdater.RequestShow(_hideRequest, showInstant: false);
        base.OnDestroyed();
    }

    private static void Leave()
    {
        IsometricGridView.TilesHidden = false;
        BuildingView.ToggleLevelIcons(active: false);
    }

    private void Show(bool isOn)
    {
        Object.IsActive = IsAnyToolOn;
        _text.LocalizedString = Localization.Key(IsometricGridView.TilesHidden ? "hud_ground_shown" : "hud_upgrades_shown");
        HideOthers();
    }

    // An open popup determines itself which parts of the HUD are visible, such as the balance for an upgrade. The map shows no levels, and a
    // new level is only celebrated while its bar is visible.
    private void HideOthers()
    {
        var isCelebrating = _levelBar.IsLevelingUp && _stage.HUD.Object.IsActiveInScene;
        var shouldHide = BuildingView.LevelIconsActive && !isCelebrating
            && _stage.Game is { PopupManager.IsShowingPopup: false, WorldMap.IsVisible: false };
        if (shouldHide == _isHiding)
            return;
        _isHiding = shouldHide;
        if (shouldHide)
            _stage.HUDRegionUpdater.RequestHide(_hideRequest, hideInstant: false);
        else
            _stage.HUDRegionUpdater.RequestShow(_hideRequest, showInstant: false);
    }
}
