using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>Opens the photo mode.</summary>
public sealed class HUDPhotoModeToggle : ToggleButton, IHUDPart
{
    private PhotoModeView? _view;

    public static HUDPlace Place => new(HUDCorner.Tools, 20, HUDRegionType.PhotoModeToggle);

    protected override bool IsToggleEnabled => _view is { IsActive: true };

    public static Component Create(GameStage stage)
    {
        var toggle = Create(new HUDPhotoModeToggle { Button = Build.Round("camera", size: Size) }, "hud_take_photo");
        toggle.Object.IsActive = stage.Game.Properties.Get<PhotoModeProperties>().IsEnabled;
        return toggle;
    }

    public void Initialize(PhotoModeView view)
    {
        _view = view;
        view.IsActiveChangedEvent += _ => UpdateToggle();
    }

    protected override void PerformToggle() => _view?.ToggleScreenshotTool();
}
