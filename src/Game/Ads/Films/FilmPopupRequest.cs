using Harborside.Game.Popups;

namespace Harborside.Game.Ads;

/// <summary>Shows a film.</summary>
/// <param name="onEnded">Told whether the player saw it to its end.</param>
public sealed class FilmPopupRequest(Action<bool> onEnded) : PopupRequest(PopupDismissableType.BackButton)
{
    public Action<bool> OnEnded => onEnded;
}
