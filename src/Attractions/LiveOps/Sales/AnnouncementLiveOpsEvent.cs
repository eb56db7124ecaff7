/*
 * Gives announcements an event type of their own, while both constructors, one for new settings
 * and one for saved storage, leave all the rest to the base class.
 */
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>An event in which nothing happens but its announcements.</summary>
public sealed class AnnouncementLiveOpsEvent : LiveOpsEvent
{
    public AnnouncementLiveOpsEvent(LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies)
        : base(settings, dependencies)
    {
    }

    public AnnouncementLiveOpsEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies)
    {
    }

    public override LiveOpsEventType LiveOpsEventType => LiveOpsEventType.Announcement;
}
