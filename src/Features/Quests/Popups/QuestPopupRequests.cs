using Harborside.Game.Popups;

namespace Harborside.Game.Quests;

/// <summary>Shows the quests of the day.</summary>
public sealed class DailyQuestsPopupRequest : PopupRequest;

/// <summary>Shows the quests that are always there.</summary>
public sealed class OngoingQuestsPopupRequest : PopupRequest;
