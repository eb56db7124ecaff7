using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Device;

public enum NotificationPermissionRequestSource
{
    DailyReward = 0,
    WoodenChest = 1,
    CurrencyConversion = 2,
}

/// <summary>
/// Asks the player to allow notifications, at a moment when they would be useful: after a daily reward, and later after opening a free
/// chest or starting a currency exchange. Each of these occasions counts once per round. There is a day between two questions, and a week
/// between two rounds.
/// </summary>
public sealed class LocalNotificationPermissionRequester : IGameFeature<LocalNotificationPermissionRequester>
{
    private const string CooldownKey = "CooldownDateTime", DailyRewardKey = "DailyRewardTrigger", WoodenChestKey = "WoodenChestTrigger";
    private const string CurrencyConversionKey = "CurrencyConversionTrigger";

    private readonly StorageDictionary _storage;
    private readonly Game _game;
    private readonly DailyProgressNotificationPermissionRequestTrigger _dailyReward;
    private readonly CurrencyConversionNotificationPermissionRequestTrigger _currencyConversion;
    private DateTime _cooldownEnd;

    private LocalNotificationPermissionRequester(StorageDictionary storage, Game game)
    {
        (_storage, _game) = (storage, game);
        _cooldownEnd = AntiCheatDateTime.LimitEnd(
            storage.GetDateTime(CooldownKey, AntiCheatDateTime.UtcNow), TimeSpan.FromDays(7).TotalSeconds);
        _dailyReward = new(storage.GetStorageDict(DailyRewardKey));
        WoodenChest = new(storage.GetStorageDict(WoodenChestKey), _dailyReward);
        _currencyConversion = new(storage.GetStorageDict(CurrencyConversionKey), _dailyReward);
        foreach (var trigger in Triggers)
            trigger.FiredEvent += OnFired;
    }

    public static string StorageKey => "LocalNotificationPermissionRequester";

    /// <summary>Asks after the free treasure chest. The manager of the chests fires it, because this project doesn't know the chests.</summary>
    public WoodenChestNotificationPermissionRequestTrigger WoodenChest { get; }

    private IEnumerable<BaseNotificationPermissionRequestTrigger> Triggers => [_dailyReward, WoodenChest, _currencyConversion];

    private bool CanAsk => _game.LocalNotificationManager.PermissionStatus == NotificationPermissionStatus.NotDetermined
        && AntiCheatDateTime.UtcNow >= _cooldownEnd;

    public static LocalNotificationPermissionRequester Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted()
    {
        _game.DailyProgressManager.RewardCollectedEvent += () => _dailyReward.TryFireTrigger();
        foreach (var building in _game.IslandsManager.Islands.SelectMany(island => island.GridObjectCollection.Buildings))
            Observe(building);
        _game.IslandsManager.BuildingAddedEvent += (building, _) => Observe(building);
    }

    public StorageDictionary Serialize()
    {
        _storage.SetDateTime(CooldownKey, _cooldownEnd);
        _storage.Set(DailyRewardKey, _dailyReward);
        _storage.Set(WoodenChestKey, WoodenChest);
        _storage.Set(CurrencyConversionKey, _currencyConversion);
        return _storage;
    }

    private void Observe(IBuilding building)
    {
        if (building is not ICurrencyConversionBuilding bank)
            return;
        bank.CurrencyConversionStateChangedEvent += isRunning =>
        {
            // If the player finishes the exchange at once, there is nothing to wait for, and the popup isn't shown.
            if (isRunning)
                _currencyConversion.TryFireTrigger(() => bank.CurrencyConversionProcess is { KeepWaiting: true });
        };
    }

    private void OnFired(BaseNotificationPermissionRequestTrigger fired, Func<bool>? isStillTrue)
    {
        // The round also ends without a question. Otherwise the player would never be asked again.
        var isRoundOver = Triggers.All(static trigger => trigger.TriggerHasBeenFiredSinceReset);
        if (isRoundOver)
        {
            foreach (var trigger in Triggers)
                trigger.Reset();
        }
        if (!CanAsk)
            return;
        Ask(fired, isStillTrue);
        _cooldownEnd = AntiCheatDateTime.UtcNow.AddDays(isRoundOver ? 7 : 1);
    }

    private void Ask(BaseNotificationPermissionRequestTrigger trigger, Func<bool>? isStillTrue) => _game.PopupManager.RequestSinglePopup(
        new GenericPopupRequest("notification_permission_request")
            .SetTexts(Localization.Key("notification_consent_request"), Localization.Key(trigger.RequestText))
            .SetCondition(isStillTrue)
            .SetIcon(Resources.Pictures["icon-bell"])
            .SetLeftButton(Localization.Key("dialog_confirm"), () => Answer(trigger.RequestSource, isAllowed: true))
            .SetRightButton(Localization.Key("dialog_cancel"), () => Answer(trigger.RequestSource, isAllowed: false)));

    private void Answer(NotificationPermissionRequestSource source, bool isAllowed)
    {
        if (isAllowed)
            _game.LocalNotificationManager.RequestNotificationPermissions();
        Analytics.NotificationPermissionRequested(isAllowed, source);
    }
}
