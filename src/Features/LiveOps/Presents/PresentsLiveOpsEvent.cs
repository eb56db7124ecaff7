using Harborside.Game.Device;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>The schedule of a presents event. It also provides the notifications about the start and the end.</summary>
public sealed class PresentsLiveOpsEvent : GameplayLiveOpsEvent<PresentsEventProperties, PresentsEventAssets>, INotificationProvider, IServerEvent
{
    public PresentsLiveOpsEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies)
    {
    }

    private PresentsLiveOpsEvent(LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies, EventContent content)
        : base(settings, dependencies, content)
    {
    }

    public static LiveOpsEventType Type => LiveOpsEventType.Presents;

    public static string ServerName => "PresentsEvent";

    public static LiveOpsEvent? FromJson(MiniJsonDictionary json, LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies) =>
        EventContent.Read(json) is { } content ? new PresentsLiveOpsEvent(settings, dependencies, content) : null;

    public string NotificationPlace => "presents";

    public IEnumerable<NotificationData> GetNotifications()
    {
        if (Assets is not { } assets || Properties is not { } properties)
            yield break;
        var (now, before) = (AntiCheatDateTime.UtcNow, TimeSpan.FromDays(properties.NotificationDaysBeforeEvent));
        if (StartDateTime > now)
        {
            yield return Notify(StartDateTime - now, assets.StartedNotificationText, EndDateTime - StartDateTime);
            if (before.Days < (StartDateTime - now).Days)
                yield return Notify(StartDateTime - before - now, assets.StartingNotificationText, before);
        }
        var left = TimeSpan.FromDays(properties.NotificationDaysBeforeEventEnd);
        if (EndDateTime - left > now)
            yield return Notify(EndDateTime - left - now, assets.EndingNotificationText, left);

        NotificationData Notify(TimeSpan delay, ILocalizedString text, TimeSpan duration) => new(
            NotificationId.PresentsEvent, NotificationChannelId.Events, (int)delay.TotalSeconds,
            Localization.Format(text, Localization.TimeSpan(duration, hideSecondPartWhenZero: true), assets.Title));
    }

    public void ShowNotificationPlace(Game game) => game.PresentsEventManager.CurrentEvent?.OpenEventPopup();

    protected override PresentsEventProperties ParseProperties(IPropertyDictionaryRoot root) => new(root, Dependencies.BuildingPropertiesList);

    protected override PresentsEventAssets ReadAssets(EventAssetReader reader) => new(reader);

    protected override bool TryGetStartAnnouncementPopupRequest(Action closeCallback, out PopupRequest? request)
    {
        request = Assets == null
            ? null
            : new PresentsEventHelpPopupRequest(BaseEventHelpPopupRequest.ContentType.Announcement, this, closeCallback);
        return true;
    }
}
