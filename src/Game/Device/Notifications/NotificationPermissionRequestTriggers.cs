using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

/// <summary>
/// An occasion at which notifications would be useful, so that the player can be asked to allow them. It counts once, until <see cref="Reset"/>.
/// </summary>
/// <param name="requestText">The text key of the question.</param>
/// <param name="dependencies">Occasions that must have come before this one.</param>
public abstract class BaseNotificationPermissionRequestTrigger(
    StorageDictionary storage, NotificationPermissionRequestSource requestSource, string requestText,
    params IReadOnlyList<BaseNotificationPermissionRequestTrigger> dependencies)
    : IStorable
{
    private const string HasBeenFiredKey = "TriggerHasBeenFired", HasBeenFiredSinceResetKey = "TriggerHasBeenFiredSinceReset";

    /// <summary>Raised with a condition under which the question still makes sense; null if it always does.</summary>
    public event Action<BaseNotificationPermissionRequestTrigger, Func<bool>?>? FiredEvent;

    public NotificationPermissionRequestSource RequestSource => requestSource;

    public string RequestText => requestText;

    public bool TriggerHasBeenFired { get; private set; } = storage.Get(HasBeenFiredKey, false);

    public bool TriggerHasBeenFiredSinceReset { get; private set; } = storage.Get(HasBeenFiredSinceResetKey, false);

    public bool CanFire => !TriggerHasBeenFiredSinceReset && dependencies.All(static trigger => trigger.TriggerHasBeenFired);

    /// <param name="isStillTrue">Whether the occasion isn't over, if it can be over quickly.</param>
    public void TryFireTrigger(Func<bool>? isStillTrue = null)
    {
        if (CanFire)
            FireTrigger(isStillTrue);
    }

    /// <inheritdoc cref="TryFireTrigger"/>
    public void FireTrigger(Func<bool>? isStillTrue = null)
    {
        (TriggerHasBeenFired, TriggerHasBeenFiredSinceReset) = (true, true);
        FiredEvent?.Invoke(this, isStillTrue);
    }

    public void Reset() => TriggerHasBeenFiredSinceReset = false;

    public StorageDictionary Serialize()
    {
        storage.Set(HasBeenFiredKey, TriggerHasBeenFired);
        storage.Set(HasBeenFiredSinceResetKey, TriggerHasBeenFiredSinceReset);
        return storage;
    }
}

/// <summary>The player has collected a daily reward.</summary>
public sealed class DailyProgressNotificationPermissionRequestTrigger(StorageDictionary storage) : BaseNotificationPermissionRequestTrigger(
    storage, NotificationPermissionRequestSource.DailyReward, "notification_permission_request_daily_reward");

/// <summary>The player has opened a free chest.</summary>
public sealed class WoodenChestNotificationPermissionRequestTrigger(StorageDictionary storage, BaseNotificationPermissionRequestTrigger dependency)
    : BaseNotificationPermissionRequestTrigger(
        storage, NotificationPermissionRequestSource.WoodenChest, "notification_permission_request_chest", dependency);

/// <summary>The player has started a currency exchange.</summary>
public sealed class CurrencyConversionNotificationPermissionRequestTrigger(StorageDictionary storage, BaseNotificationPermissionRequestTrigger dependency)
    : BaseNotificationPermissionRequestTrigger(
        storage, NotificationPermissionRequestSource.CurrencyConversion, "notification_permission_request_exchange", dependency);
