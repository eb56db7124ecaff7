namespace Harborside.Game.Device;

public interface INotificationProvider
{
    /// <summary>
    /// Where a click on a notification leads. The operating system keeps it with the notification, and after a restart the game uses it to
    /// find the provider.
    /// </summary>
    string NotificationPlace => "";

    /// <summary>Called when the player leaves the game.</summary>
    IEnumerable<NotificationData> GetNotifications();

    /// <summary>Called after a click on one of the notifications, to show the player the right place.</summary>
    void ShowNotificationPlace(Game game)
    {
    }
}
