using Harborside.Game.Popups;

namespace Harborside.Game.Device;

/// <summary>Opens the popup about the makers of the game.</summary>
public sealed class AboutUsPopupRequest : PopupRequest;
