using Harborside.Game.Popups;

namespace Harborside.Game.Device;

public enum SettingsTabs
{
    None = 0,
    Settings = 1,
    Community = 2,
    MoreGames = 3,
}

/// <summary>Opens the settings.</summary>
/// <param name="tab">The tab to open; by default the one that was open last.</param>
public sealed class SettingsPopupRequest(SettingsTabs? tab = null) : PopupRequest
{
    public SettingsTabs? Tab => tab;
}
