using Harborside.Game.Popups;

namespace Harborside.Game.Backend;

/// <summary>Lists other games.</summary>
public sealed class MoreGamesPopupRequest : PopupRequest;
