using Harborside.Game.Popups;

namespace Harborside.Game.Ads;

/// <summary>Opens the popup that plays a video.</summary>
/// <param name="onEnded">Called once with whether the player has watched the video to its end, however the popup was closed.</param>
public sealed class VideoPopupRequest(Action<bool> onEnded) : PopupRequest(PopupDismissableType.BackButton)
{
    public bool IsWatched { get; set; }

    public override void End() => onEnded(IsWatched);
}
