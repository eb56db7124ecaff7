using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Gets the titles of events.</summary>
public static class LiveOpsEventsUtility
{
    public static ILocalizedString GetEventTitle(LiveOpsEvent liveOpsEvent) =>
        (liveOpsEvent as ILiveOpsEventTitle)?.Title ?? Localization.Key("limited_time_offer");
}
