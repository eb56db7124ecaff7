using Harborside.Game.Economy;
using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

/// <param name="onPopupClosed">Called when the popup has closed, or if it doesn't open.</param>
public sealed class AdventCalendarEventPopupRequest(AdventCalendarEvent adventCalendarEvent, Action? onPopupClosed = null)
    : PopupRequest(hiddenHudRegions: HUDRegionFlags.All)
{
    public AdventCalendarEvent AdventCalendarEvent => adventCalendarEvent;

    public override bool IsValid => adventCalendarEvent.CurrentState is GameplayEventState.Enabled;

    public override void End() => onPopupClosed?.Invoke();
}

/// <summary>Explains the calendar, or announces it.</summary>
public sealed class AdventCalendarEventHelpPopupRequest(
    BaseEventHelpPopupRequest.ContentType content, AdventCalendarEvent adventCalendarEvent, Action? closeCallback)
    : BaseEventHelpPopupRequest(content, closeCallback)
{
    public AdventCalendarEvent AdventCalendarEvent => adventCalendarEvent;

    public override bool IsValid => adventCalendarEvent.HasLoadedAssets;
}
