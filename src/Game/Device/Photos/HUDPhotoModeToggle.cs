using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.Device;

/// <summary>The button of the HUD that opens the photo mode.</summary>
public sealed class HUDPhotoModeToggle : ToggleButton, IHUDPart
{
    private PhotoModeView? _view;

    public HUDPhotoModeToggle(GameStage stage)
        : base("camera", "hud_take_photo")
    {
        if (!stage.Game.Properties.PhotoModeProperties.IsEnabled)
            stage.HUDRegionUpdater.RequestHide(new(HUDRegionHideRequestSource.PhotoMode, HUDRegionType.PhotoModeToggle), hideInstant: true);
    }

    public static HUDPlacement Place => new(HUDCorner.Tools, 20, HUDRegionType.PhotoModeToggle);

    protected override bool IsToggleEnabled => _view is { IsActive: true };

    public void Initialize(PhotoModeView view)
    {
        _view = view;
        Listen<Action<bool>>(_ => UpdateToggle(), on => view.IsActiveChangedEvent += on, on => view.IsActiveChangedEvent -= on);
    }

    protected override void PerformToggle() => _view?.ToggleScreenshotTool();
}
