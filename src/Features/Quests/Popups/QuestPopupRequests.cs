using Harborside.Game.Popups;

namespace Harborside.Game.Quests;

/// <summary>Opens the daily quests.</summary>
public sealed class DailyQuestsPopupRequest : PopupRequest;

/// <summary>Opens the ongoing quests.</summary>
public sealed class OngoingQuestsPopupRequest : PopupRequest;
