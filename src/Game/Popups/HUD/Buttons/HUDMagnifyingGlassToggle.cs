using Harborside.Game.World;

namespace Harborside.Game.Popups;

/// <summary>Hides all buildings, so that the player sees the ground.</summary>
public sealed class HUDMagnifyingGlassToggle : ToggleButton, IHUDPart
{
    public HUDMagnifyingGlassToggle()
        : base("ground", "hud_show_ground") =>
        Listen<Action<bool>>(
            _ => UpdateToggle(), on => IsometricGridView.TilesHiddenChangedEvent += on, on => IsometricGridView.TilesHiddenChangedEvent -= on);

    public static HUDPlacement Place => new(HUDCorner.Tools, 0, HUDRegionType.MagnifyingGlassButton);

    protected override bool IsToggleEnabled => IsometricGridView.TilesHidden;

    protected override void PerformToggle() => IsometricGridView.TilesHidden = !IsometricGridView.TilesHidden;
}
