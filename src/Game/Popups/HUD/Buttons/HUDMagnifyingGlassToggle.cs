using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Popups;

/// <summary>Hides the town, so that the player sees the ground.</summary>
public sealed class HUDMagnifyingGlassToggle : ToggleButton, IHUDPart
{
    public static HUDPlace Place => new(HUDCorner.Tools, 0, HUDRegionType.MagnifyingGlassButton);

    protected override bool IsToggleEnabled => IsometricGridView.TilesHidden;

    public static Component Create(GameStage stage) => Create(new HUDMagnifyingGlassToggle { Button = Build.Round("glass", size: Size) }, "hud_show_ground");

    protected override void PerformToggle() => IsometricGridView.TilesHidden = !IsometricGridView.TilesHidden;

    protected override void OnCreated()
    {
        base.OnCreated();
        IsometricGridView.TilesHiddenChangedEvent += OnTilesHiddenChanged;
    }

    protected override void OnDestroyed() => IsometricGridView.TilesHiddenChangedEvent -= OnTilesHiddenChanged;

    private void OnTilesHiddenChanged(bool areHidden) => UpdateToggle();
}
