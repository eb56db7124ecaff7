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
/// Reminds the player of the game while it is minimised, through the desktop's own notifications: only who allowed it, and only as long as
/// he doesn't look.
/// </summary>
/// <param name="clock">Goes on while the game stands still.</param>
public sealed class LocalNotificationManager(Settings? settings = null, TimeProvider? clock = null)
{
    private const string PermissionKey = "NotificationPermission";

    private readonly List<INotificationProvider> _providers = [];
    private CancellationTokenSource _away = new();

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
        _away.Cancel();
        if (!isPaused)
            Application.Current.Desktop.CloseNotifications();
        if (!isPaused || settings is not { NotificationsEnabled: true } || PermissionStatus != NotificationPermissionStatus.Allowed)
            return;
        _away = new CancellationTokenSource();
        foreach (var notification in GetDue())
            _ = Remind(notification, _away.Token);
    }

    public void Release() => _away.Cancel();

    /// <summary>What the player will hear of, the soonest first.</summary>
    internal IEnumerable<NotificationData> GetDue() =>
        _providers.SelectMany(provider => provider.GetNotifications()).Where(notification => notification.Seconds >= 1)
            .OrderBy(notification => notification.Seconds);

    private async Task Remind(NotificationData notification, CancellationToken back)
    {
        var application = Application.Current;
        var (title, text) = (QVBGameConstants.GameTitleLocalization.Translate(), notification.Description.Translate());
        try
        {
            await Task.Delay(TimeSpan.FromSeconds(notification.Seconds), clock ?? TimeProvider.System, back).ConfigureAwait(false);
            application.Desktop.Notify(title, text, () =>
            {
                if (notification.OnClicked is { } show)
                    application.Post(() => application.StartRoutine(ShowWhenAwake(show)));
            });
        }
        catch (OperationCanceledException)
        {
            // The player is back and sees for himself.
        }
    }

    // The game first catches up with the time that it missed, or begins a new session when that was long.
    private static IEnumerator ShowWhenAwake(Action<Core.Game> show)
    {
        yield return null;
        yield return new WaitUntil(() => !Loader.IsLoading);
        if (Loader.LastSceneRequest is IModelSceneRequest { Model.Game: { } game })
            show(game);
    }
}
