namespace Harborside.Game.Popups;

/// <summary>Opens the popup in which the player can choose another language.</summary>
public sealed class LanguageSelectPopupRequest : PopupRequest;
