using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>Base of the pages of the <see cref="SettingsPopup"/>. Pages update themselves when they are shown.</summary>
public abstract class SettingsPopupContentBase(GameStage stage, SettingsTabs tab, string icon, string title) : Component
{
    public SettingsTabs Tab => tab;

    /// <summary>The name of the icon on the tab.</summary>
    public string Icon => icon;

    /// <summary>The text key of the title.</summary>
    public string LocalizedTitle => title;

    protected static PaddingBox Line(string icon, UIText name, Component end) => Build.Line(Build.Icon(icon, 54), Build.Strong(name), end).High(84);

    /// <summary>Creates a button that opens another popup.</summary>
    protected QVBButton PopupButton<TRequest>(UIText name)
        where TRequest : PopupRequest, new()
    {
        var button = Build.SmallButton(name);
        button.Clicked += () =>
        {
            AudioManager.PlayClip(Clip.ButtonClick);
            stage.Game.PopupManager.RequestInActiveSequence(new TRequest());
        };
        return button;
    }
}
