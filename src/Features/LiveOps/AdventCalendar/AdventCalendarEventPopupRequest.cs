using Harborside.Game.Economy;
using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

public sealed class AdventCalendarEventPopupRequest(AdventCalendarEvent adventCalendarEvent)
    : PopupRequest(hiddenHudRegions: HUDRegionFlags.All)
{
    public AdventCalendarEvent AdventCalendarEvent => adventCalendarEvent;

    public override bool IsValid => adventCalendarEvent.CurrentState is GameplayEventState.Enabled;
}

/// <summary>Explains the calendar, or announces it.</summary>
public sealed class AdventCalendarEventHelpPopupRequest(
    BaseEventHelpPopupRequest.ContentType content, AdventCalendarEvent adventCalendarEvent, Action? closeCallback)
    : BaseEventHelpPopupRequest(content, closeCallback)
{
    public AdventCalendarEvent AdventCalendarEvent => adventCalendarEvent;

    public override bool IsValid => adventCalendarEvent.HasLoadedAssets;
}
