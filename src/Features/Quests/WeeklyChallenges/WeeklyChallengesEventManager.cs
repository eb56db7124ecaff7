using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>Manages the weekly challenges and their notifications.</summary>
public sealed class WeeklyChallengesEventManager
    : GameplayEventManager<WeeklyChallengesEvent, WeeklyChallengesLiveOpsEvent>, IGameFeature<WeeklyChallengesEventManager>, INotificationProvider
{
    private WeeklyChallengesEventManager(StorageDictionary storage, Game game)
        : base(storage, game, (node, liveOpsEvent) => new WeeklyChallengesEvent(node, liveOpsEvent, game)) =>
        game.LocalNotificationManager.RegisterNotificationProvider(this);

    public static string StorageKey => "WeeklyChallengesEventManager";

    public static WeeklyChallengesEventManager Create(StorageDictionary node, Game game) => new(node, game);

    public string NotificationPlace => "weeklyChallenges";

    public IEnumerable<NotificationData> GetNotifications()
    {
        if (CurrentEvent is not { Assets.Title: { } title } current)
            return [];
        var (now, localNow) = (AntiCheatDateTime.UtcNow, Application.Current.Clock.DeviceUtc.ToLocalTime());
        var noon = current.StartTime.ToLocalTime().Date.AddHours(12);
        return
        [
            .. Notify(current.StartTime - now, Localization.Key("challenges_event_start_notification")),
            .. Notify(noon - localNow, Name("challenges_event_reminder_notification")),
            .. Notify(noon.AddDays(3) - localNow, Name("challenges_event_reminder_notification")),
            .. current.ChallengeSlots.Where(slot => slot.IsOnCooldown)
                .SelectMany(slot => Notify(slot.CooldownEndTime - now, Name("challenges_event_task_ready_notification"))),
        ];

        ILocalizedString Name(string key) => Localization.Format(Localization.Key(key), title);

        IEnumerable<NotificationData> Notify(TimeSpan delay, ILocalizedString text) => delay <= TimeSpan.Zero
            ? []
            : [new(
                NotificationId.WeeklyChallengesEvent, NotificationChannelId.Events, (int)delay.TotalSeconds, text)];
    }

    public void ShowNotificationPlace(Game game) => CurrentEvent?.OpenEventPopup();
}
