using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

public enum NotificationPermissionStatus
{
    Allowed = 0,
    Denied = 1,
    NotDetermined = 2,
    Unknown = 3,
}

/// <summary>
/// Schedules notifications of the desktop for the time while the game is minimised or closed, if the player has allowed them. They are
/// cancelled when the player returns.
/// </summary>
public sealed class LocalNotificationManager
{
    private const string PermissionKey = "NotificationPermission";

    private static readonly DebugUtility Debug = new("NotificationsManager");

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
            Debug.LogWarning("INotificationProvider implementation has already been registered");
        else
            _providers.Add(provider);
    }

    public void UnregisterNotificationProvider(INotificationProvider provider)
    {
        if (!_providers.Remove(provider))
            Debug.LogWarning("INotificationProvider implementation was not registered");
    }

    /// <summary>Allows notifications, unless the player has already decided. Desktops don't ask.</summary>
    public void RequestNotificationPermissions()
    {
        if (PermissionStatus == NotificationPermissionStatus.NotDetermined)
            PermissionStatus = NotificationPermissionStatus.Allowed;
    }

    public void ApplicationPaused(bool isPaused)
    {
        if (isPaused)
            TryScheduleNotifications();
        else
            CancelNotifications();
    }

    public void ApplicationQuit() => TryScheduleNotifications();

    /// <summary>Shows a notification after a crash. It says that the town is safe, and a click restarts the game.</summary>
    public void NotifyOfCrash()
    {
        _hasCrashed = true;
        TryScheduleNotifications();
    }

    /// <summary>Shows a place in the game as soon as the game has loaded.</summary>
    public static void ShowPlace(string place) => Application.Current.StartRoutine(ShowWhenAwake(place));

    private static void CancelNotifications() => Application.Current.Desktop.CancelNotifications();

    // The notification about a crash is also shown if the player has switched off notifications.
    private void TryScheduleNotifications()
    {
        if (PermissionStatus != NotificationPermissionStatus.Allowed)
            return;
        var isOn = _settings is { NotificationsEnabled: true };
        if (isOn || _hasCrashed)
        {
            Application.Current.Desktop.Schedule(
                [.. GetCrash(), .. (isOn ? _providers : []).SelectMany(GetDue).OrderBy(static notification => notification.Time)]);
        }
    }

    private IEnumerable<ScheduledNotification> GetCrash()
    {
        const int seconds = 3;
        if (_hasCrashed)
        {
            yield return CreateScheduled(
                new NotificationData(NotificationId.Crash, NotificationChannelId.General, seconds, Localization.Key("notification.crashed")), "crash");
        }
    }

    private static IEnumerable<ScheduledNotification> GetDue(INotificationProvider provider) =>
        provider.GetNotifications().Where(static notification => notification.Seconds >= 1)
            .Select(notification => CreateScheduled(notification, provider.NotificationPlace));

    /// <param name="place">The place to which a click leads. If no provider knows it, the click only opens the game.</param>
    private static ScheduledNotification CreateScheduled(NotificationData notification, string place) => new(
        Application.Current.Clock.DeviceUtc.AddSeconds(notification.Seconds), QVBUtilities.GameTitleLocalization.Translate(),
        notification.Description.Translate(), $"{QVBGameConstants.LinkScheme}:show?{DeepLinkingManager.PlaceKey}={place}",
        ExpiresAfterAnHour: notification.ChannelId is NotificationChannelId.Events);

    // Waits, because the game may start a new session first if the player was away for long.
    private static IEnumerator ShowWhenAwake(string place)
    {
        yield return null;
        yield return new WaitUntil(() => !Loader.IsLoading);
        if (Loader.LastSceneRequest is IModelSceneRequest { Model.Game: { } game })
            game.LocalNotificationManager._providers.Find(provider => provider.NotificationPlace == place)?.ShowNotificationPlace(game);
    }
}
