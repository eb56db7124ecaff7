using Harborside.Game.Popups;

namespace Harborside.Game.Economy;

/// <summary>Shows the rewards of the coming days.</summary>
public sealed class DailyProgressPopupRequest() : PopupRequest(PopupDismissableType.None);
