using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>An event that consists only of its announcements.</summary>
public sealed class AnnouncementLiveOpsEvent : LiveOpsEvent, IServerEvent
{
    public AnnouncementLiveOpsEvent(LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies)
        : base(settings, dependencies)
    {
    }

    public AnnouncementLiveOpsEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies)
    {
    }

    public static LiveOpsEventType Type => LiveOpsEventType.Announcement;

    public static string ServerName => "Announcement";

    public static LiveOpsEvent FromJson(MiniJsonDictionary json, LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies) =>
        new AnnouncementLiveOpsEvent(settings, dependencies);
}
