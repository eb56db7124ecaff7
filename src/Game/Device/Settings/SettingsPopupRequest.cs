using Harborside.Game.Popups;

namespace Harborside.Game.Device;

/// <summary>Opens the settings.</summary>
public sealed class SettingsPopupRequest : PopupRequest;
