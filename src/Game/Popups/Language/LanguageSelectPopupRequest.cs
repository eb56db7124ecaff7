namespace Harborside.Game.Popups;

/// <summary>Offers the player another language.</summary>
public sealed class LanguageSelectPopupRequest : PopupRequest;
