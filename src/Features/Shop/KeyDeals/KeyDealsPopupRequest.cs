using Harborside.Game.Popups;

namespace Harborside.Game.Shop;

/// <summary>Shows the buildings that can be had for keys.</summary>
public sealed class KeyDealsPopupRequest : PopupRequest;
