using Harborside.Game.Popups;

namespace Harborside.Game.Shop;

/// <summary>Opens the key deals.</summary>
public sealed class KeyDealsPopupRequest : PopupRequest;
