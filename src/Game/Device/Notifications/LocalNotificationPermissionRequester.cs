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
    private const string CooldownKey = "CooldownDateTime";
    private const string HasBeenFiredKey = "TriggerHasBeenFired";
    private const string HasBeenFiredSinceResetKey = "TriggerHasBeenFiredSinceReset";

    private static readonly (NotificationPermissionRequestSource Source, string StorageKey, string Text)[] Triggers =
    [
        (NotificationPermissionRequestSource.DailyReward, "DailyRewardTrigger", "notification_permission_request_daily_reward"),
        (NotificationPermissionRequestSource.WoodenChest, "WoodenChestTrigger", "notification_permission_request_chest"),
        (NotificationPermissionRequestSource.CurrencyConversion, "CurrencyConversionTrigger", "notification_permission_request_exchange"),
    ];

    private readonly StorageDictionary _storage;
    private readonly Game _game;
    private readonly HashSet<NotificationPermissionRequestSource> _fired = [];
    private readonly HashSet<NotificationPermissionRequestSource> _firedSinceReset = [];
    private DateTime _cooldownEnd;

    private LocalNotificationPermissionRequester(StorageDictionary storage, Game game)
    {
        (_storage, _game) = (storage, game);
        _cooldownEnd = AntiCheatDateTime.LimitEnd(
            storage.GetDateTime(CooldownKey, AntiCheatDateTime.UtcNow), TimeSpan.FromDays(7).TotalSeconds);
        foreach (var (source, key, _) in Triggers)
        {
            var node = storage.GetStorageDict(key);
            if (node.Get(HasBeenFiredKey, false))
                _fired.Add(source);
            if (node.Get(HasBeenFiredSinceResetKey, false))
                _firedSinceReset.Add(source);
        }
    }

    public static string StorageKey => "LocalNotificationPermissionRequester";

    private bool CanAsk => _game.LocalNotificationManager.PermissionStatus == NotificationPermissionStatus.NotDetermined
        && AntiCheatDateTime.UtcNow >= _cooldownEnd;

    public static LocalNotificationPermissionRequester Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted()
    {
        _game.DailyProgressManager.RewardCollectedEvent += () => Fire(NotificationPermissionRequestSource.DailyReward);
        _game.GameStats.NumberOfWoodenChestsOpened.ValueChangedEvent += (_, _) => Fire(NotificationPermissionRequestSource.WoodenChest);
        foreach (var building in _game.IslandsManager.Islands.SelectMany(island => island.GridObjectCollection.Buildings))
            Observe(building);
        _game.IslandsManager.BuildingAddedEvent += (building, _) => Observe(building);
    }

    public StorageDictionary Serialize()
    {
        _storage.SetDateTime(CooldownKey, _cooldownEnd);
        foreach (var (source, key, _) in Triggers)
        {
            var node = _storage.GetStorageDict(key);
            node.Set(HasBeenFiredKey, _fired.Contains(source));
            node.Set(HasBeenFiredSinceResetKey, _firedSinceReset.Contains(source));
        }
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
                Fire(NotificationPermissionRequestSource.CurrencyConversion, () => bank.CurrencyConversionProcess is { KeepWaiting: true });
        };
    }

    private void Fire(NotificationPermissionRequestSource source, Func<bool>? isStillTrue = null)
    {
        var hasHadDailyReward = source == NotificationPermissionRequestSource.DailyReward
            || _fired.Contains(NotificationPermissionRequestSource.DailyReward);
        if (!hasHadDailyReward || !_firedSinceReset.Add(source))
            return;
        _fired.Add(source);

        // The round also ends without a question. Otherwise the player would never be asked again.
        var isRoundOver = _firedSinceReset.Count == Triggers.Length;
        if (isRoundOver)
            _firedSinceReset.Clear();
        if (!CanAsk)
            return;
        Ask(source, isStillTrue);
        _cooldownEnd = AntiCheatDateTime.UtcNow.AddDays(isRoundOver ? 7 : 1);
    }

    private void Ask(NotificationPermissionRequestSource source, Func<bool>? isStillTrue) => _game.PopupManager.RequestSinglePopup(
        new GenericPopupRequest("notification_permission_request")
            .SetTexts(
                Localization.Key("notification_consent_request"),
                Localization.Key(Triggers.First(trigger => trigger.Source == source).Text))
            .SetCondition(isStillTrue)
            .SetIcon(Resources.Pictures["icon-bell"])
            .SetLeftButton(Localization.Key("dialog_confirm"), () => Answer(source, isAllowed: true))
            .SetRightButton(Localization.Key("dialog_cancel"), () => Answer(source, isAllowed: false)));

    private void Answer(NotificationPermissionRequestSource source, bool isAllowed)
    {
        if (isAllowed)
            _game.LocalNotificationManager.PermissionStatus = NotificationPermissionStatus.Allowed;
        Analytics.NotificationPermissionRequested(isAllowed, source);
    }
}
