using Harborside.Game.Device;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.EventIsland;

/// <summary>The schedule of an event island. It also provides the notifications about the start and the end.</summary>
public sealed class EventIslandLiveOpsEvent
    : GameplayLiveOpsEvent<EventIslandEventProperties, EventIslandEventAssets>, INotificationProvider, IServerEvent
{
    public EventIslandLiveOpsEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies)
    {
    }

    private EventIslandLiveOpsEvent(LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies, EventContent content)
        : base(settings, dependencies, content)
    {
    }

    public static LiveOpsEventType Type => LiveOpsEventType.EventIsland;

    public static string ServerName => "EventIslandV1Event";

    public static LiveOpsEvent? FromJson(MiniJsonDictionary json, LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies) =>
        EventContent.Read(json) is { } content ? new EventIslandLiveOpsEvent(settings, dependencies, content) : null;

    public string NotificationPlace => "eventIsland";

    /// <summary>Notifies the player before the start, at the start, and twice before the end.</summary>
    public IEnumerable<NotificationData> GetNotifications()
    {
        if (Assets is not { } assets || Properties is not { } properties)
            yield break;
        var now = AntiCheatDateTime.UtcNow;
        if (StartDateTime > now)
        {
            yield return NotifyAt(StartDateTime, assets.StartedNotificationTextFormat1, EmojiUtilities.Emoji.Present);
            var hours = properties.NotificationHoursBeforeEvent;
            if (StartDateTime.AddHours(-hours) is var announcement && announcement > now)
                yield return NotifyAt(announcement, assets.StartingNotificationTextFormat2, EmojiUtilities.Emoji.Calendar, Localization.Hours(hours));
        }
        if (EndDateTime.AddHours(-properties.Notification1HoursBeforeEventEnd) is var first && first > now)
            yield return NotifyAt(first, assets.EndingNotification1TextFormat1, EmojiUtilities.Emoji.Clock);
        if (EndDateTime.AddHours(-properties.Notification2HoursBeforeEventEnd) is var last && last > now)
        {
            var hours = Localization.Hours(properties.Notification2HoursBeforeEventEnd);
            yield return NotifyAt(last, assets.EndingNotification2TextFormat2, EmojiUtilities.Emoji.ChequeredFlag, hours);
        }

        NotificationData NotifyAt(DateTime time, ILocalizedString text, EmojiUtilities.Emoji emoji, params ILocalizedString[] hours) =>
            CreateNotification((time - now).TotalSeconds, Localization.Format(text, [assets.Title, .. hours]), emoji);
    }

    internal static NotificationData CreateNotification(double seconds, ILocalizedString text, EmojiUtilities.Emoji emoji) => new(
        NotificationId.EventIslandEvent, NotificationChannelId.Events, (int)seconds, LocalizationUtilities.PrependEmoji(text, emoji));

    public void ShowNotificationPlace(Game game) => game.EventIslandEventManager.CurrentEvent?.OpenEventIsland();

    protected override EventIslandEventProperties ParseProperties(IPropertyDictionaryRoot root) =>
        new(root, Dependencies.BuildingPropertiesList);

    protected override EventIslandEventAssets ReadAssets(EventAssetReader reader) => new(reader);
}
