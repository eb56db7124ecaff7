using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>One page of the <see cref="SettingsPopup"/>. It looks after itself as long as it is seen.</summary>
public abstract class SettingsPopupContentBase(GameStage stage, SettingsTabs tab, string icon, string title) : Component
{
    public SettingsTabs Tab => tab;

    /// <summary>The picture on its tab.</summary>
    public string Icon => icon;

    /// <summary>The key of its name.</summary>
    public string Title => title;

    protected static Inset Line(string icon, UIText name, Component end) => Build.Line(Build.Icon(icon, 54), Build.Strong(name), end).High(84);

    /// <summary>Leads to a window of its own.</summary>
    protected QVBButton Way<TRequest>(UIText name)
        where TRequest : PopupRequest, new()
    {
        var button = Build.Little(name);
        button.Clicked += () =>
        {
            AudioManager.PlayClip(Clip.ButtonClick);
            stage.Game.PopupManager.RequestInActiveSequence(new TRequest());
        };
        return button;
    }
}
