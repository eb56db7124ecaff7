namespace Harborside.Game.Device;

public interface INotificationProvider
{
    /// <summary>Asked when the player leaves.</summary>
    IEnumerable<NotificationData> GetNotifications();
}
