using System.Collections;
using Harborside.Game.Core;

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

    /// <summary>Leads there as soon as the player can see it.</summary>
    public static void ShowPlace(string place) => Application.Current.StartRoutine(ShowWhenAwake(place));

    private static void CancelNotifications() => Application.Current.Desktop.CancelNotifications();

    private void TryScheduleNotifications()
    {
        if (_settings is { NotificationsEnabled: true } && PermissionStatus == NotificationPermissionStatus.Allowed)
            Application.Current.Desktop.Schedule([.. _providers.SelectMany(GetDue).OrderBy(static notification => notification.Time)]);
    }

    private static IEnumerable<ScheduledNotification> GetDue(INotificationProvider provider)
    {
        var now = Application.Current.Clock.DeviceUtc;
        return provider.GetNotifications().Where(static notification => notification.Seconds >= 1).Select(notification => new ScheduledNotification(
            now.AddSeconds(notification.Seconds), QVBGameConstants.GameTitleLocalization.Translate(), notification.Description.Translate(),
            $"{QVBGameConstants.LinkScheme}:show?{DeepLinkingManager.PlaceKey}={provider.NotificationPlace}",
            PassesSoon: notification.ChannelId is NotificationChannelId.Events));
    }

    // The game first catches up with the time that it missed, or begins a new session when that was long.
    private static IEnumerator ShowWhenAwake(string place)
    {
        yield return null;
        yield return new WaitUntil(() => !Loader.IsLoading);
        if (Loader.LastSceneRequest is IModelSceneRequest { Model.Game: { } game })
            game.LocalNotificationManager._providers.Find(provider => provider.NotificationPlace == place)?.ShowNotificationPlace(game);
    }
}
