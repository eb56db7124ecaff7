using Harborside.Game.Popups;

namespace Harborside.Game.Ads;

/// <summary>Shows a film.</summary>
/// <param name="onEnded">Told once whether the player saw it to its end, whoever closes it.</param>
public sealed class FilmPopupRequest(Action<bool> onEnded) : PopupRequest(PopupDismissableType.BackButton)
{
    public bool IsWatched { get; set; }

    public override void End() => onEnded(IsWatched);
}
