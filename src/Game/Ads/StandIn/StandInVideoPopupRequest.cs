using Harborside.Game.Popups;

namespace Harborside.Game.Ads;

/// <summary>Shows a card where a film would run.</summary>
/// <param name="onEnded">Told whether the player saw it to its end.</param>
public sealed class StandInVideoPopupRequest(VideoSource source, Action<bool> onEnded)
    : PopupRequest(PopupDismissableType.BackButton, hiddenHudRegions: HUDRegionFlags.None)
{
    public VideoSource Source => source;

    public Action<bool> OnEnded => onEnded;
}
