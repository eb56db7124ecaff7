using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

public enum NotificationPermissionStatus
{
    Allowed = 0,
    Denied = 1,
    NotDetermined = 2,
}

/// <summary>
/// Reminds the player of the game while it is minimised or closed, through the desktop's own notifications: only who allowed it, and only as
/// long as he doesn't look.
/// </summary>
public sealed class LocalNotificationManager
{
    private const string PermissionKey = "NotificationPermission";

    private readonly Settings? _settings;
    private readonly List<INotificationProvider> _providers = [];
    private bool _hasCrashed;

    public LocalNotificationManager(Settings? settings = null)
    {
        _settings = settings;
        CancelNotifications();
    }

    public NotificationPermissionStatus PermissionStatus
    {
        get => (NotificationPermissionStatus)Application.Current.Preferences.GetInt(PermissionKey, (int)NotificationPermissionStatus.NotDetermined);
        set => Application.Current.Preferences.SetInt(PermissionKey, (int)value);
    }

    public void RegisterNotificationProvider(INotificationProvider provider)
    {
        if (_providers.Contains(provider))
            Log.Warning($"{provider.GetType().Name} is already registered.");
        else
            _providers.Add(provider);
    }

    public void UnregisterNotificationProvider(INotificationProvider provider) => _providers.Remove(provider);

    public void ApplicationPaused(bool isPaused)
    {
        if (isPaused)
            TryScheduleNotifications();
        else
            CancelNotifications();
    }

    public void ApplicationQuit() => TryScheduleNotifications();

    /// <summary>The game has fallen over. The player hears that his town is safe, and a click brings it back.</summary>
    public void NotifyOfCrash()
    {
        _hasCrashed = true;
        TryScheduleNotifications();
    }

    /// <summary>Leads there as soon as the player can see it.</summary>
    public static void ShowPlace(string place) => Application.Current.StartRoutine(ShowWhenAwake(place));

    private static void CancelNotifications() => Application.Current.Desktop.CancelNotifications();

    private void TryScheduleNotifications()
    {
        if (_settings is { NotificationsEnabled: true } && PermissionStatus == NotificationPermissionStatus.Allowed)
            Application.Current.Desktop.Schedule([.. GetCrash(), .. _providers.SelectMany(GetDue).OrderBy(static notification => notification.Time)]);
    }

    private IEnumerable<ScheduledNotification> GetCrash()
    {
        const int seconds = 3;
        if (_hasCrashed)
        {
            yield return Describe(
                new NotificationData(NotificationId.Crash, NotificationChannelId.General, seconds, Localization.Key("notification.crashed")), "crash");
        }
    }

    private static IEnumerable<ScheduledNotification> GetDue(INotificationProvider provider) =>
        provider.GetNotifications().Where(static notification => notification.Seconds >= 1)
            .Select(notification => Describe(notification, provider.NotificationPlace));

    /// <param name="place">Where a click leads. Where nobody knows it, just into the game.</param>
    private static ScheduledNotification Describe(NotificationData notification, string place) => new(
        Application.Current.Clock.DeviceUtc.AddSeconds(notification.Seconds), QVBGameConstants.GameTitleLocalization.Translate(),
        notification.Description.Translate(), $"{QVBGameConstants.LinkScheme}:show?{DeepLinkingManager.PlaceKey}={place}",
        PassesSoon: notification.ChannelId is NotificationChannelId.Events);

    // The game first catches up with the time that it missed, or begins a new session when that was long.
    private static IEnumerator ShowWhenAwake(string place)
    {
        yield return null;
        yield return new WaitUntil(() => !Loader.IsLoading);
        if (Loader.LastSceneRequest is IModelSceneRequest { Model.Game: { } game })
            game.LocalNotificationManager._providers.Find(provider => provider.NotificationPlace == place)?.ShowNotificationPlace(game);
    }
}
