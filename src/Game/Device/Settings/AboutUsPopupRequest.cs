using Harborside.Game.Popups;

namespace Harborside.Game.Device;

/// <summary>Tells who makes the game.</summary>
public sealed class AboutUsPopupRequest : PopupRequest;
