namespace Harborside.Game.Device;

public interface INotificationProvider
{
    /// <summary>Where a click leads. It is written down, and the next session finds its provider by it.</summary>
    string NotificationPlace => "";

    /// <summary>Asked when the player leaves.</summary>
    IEnumerable<NotificationData> GetNotifications();

    /// <summary>Leads a player there who has clicked on a reminder.</summary>
    void ShowNotificationPlace(Core.Game game)
    {
    }
}
