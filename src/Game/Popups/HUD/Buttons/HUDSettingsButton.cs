using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>The settings button, which is visible on islands and on the map.</summary>
public sealed class HUDSettingsButton : Component, IHUDPart
{
    public HUDSettingsButton(GameStage stage)
    {
        var button = Build.RoundButton("settings", size: 68);
        button.Clicked += () => stage.Game.PopupManager.RequestSinglePopup(new SettingsPopupRequest());
        button.Object.Add(this);
    }

    public static HUDPlacement Place => new(HUDCorner.City, 100, HUDRegionType.SettingsButton);
}
