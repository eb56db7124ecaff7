using System.Collections;
using Harborside.Game.Ads;
using Harborside.Game.Backend;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>
/// Opens chests: the free one every few hours for a film, the others for keys, and all those that the player is given. What was in a
/// chest is decided when it is opened, and kept until he takes it.
/// </summary>
public sealed class TreasureChestManager : IGameFeature<TreasureChestManager>, INotificationProvider
{
    /// <summary>From this level on the first free chest waits for the player.</summary>
    public const int FreeWoodenChestLevel = 2;

    // Nobody is given so many at once; only a damaged save would.
    private const long MaxChests = 100;

    private const string LastWoodenChestCollectTimeKey = "LastWoodenChestCollectTime";
    private const string UnconsumedRewardsKey = "UnconsumedRewards";
    private const string VideoAdsManagerKey = "VideoAdsManager";

    private readonly StorageDictionary _storage;
    private readonly Core.Game _game;
    private readonly TreasureChestBuildingsManager _buildings;
    private readonly TimeSpan _woodenChestRefreshTime;
    private readonly IReadOnlyList<TreasureChest> _chests;
    private readonly List<TreasureChestRewards> _unconsumedRewards;
    private readonly HashSet<TreasureChestType> _openableChests = [];
    private readonly RestartableRoutine _woodenChestWait;
    private DateTime _lastWoodenChestCollectTime;
    private PopupRequest? _wayBack;

    private TreasureChestManager(StorageDictionary storage, Core.Game game)
    {
        (_storage, _game) = (storage, game);
        var (properties, buildings) = (game.Properties.Get<TreasureChestManagerProperties>(), game.Properties.BuildingPropertiesList);
        _buildings = new TreasureChestBuildingsManager(game.XPLevel, buildings);
        WoodenChestVideoAdsManager = new BaseVideoAdsManager(new AdPlacement(
            storage.GetStorageDict(VideoAdsManagerKey), properties.WoodenChestVideoAds, game.Ads.AdProviderPool, game.GameRoutineRunner, game.GameStats));
        TreasureChestGenerator = new TreasureChestGenerator(game.Balance, game.XPLevel, _buildings);
        _woodenChestRefreshTime = TimeSpan.FromHours(properties.WoodenChestRefreshTimerHours);
        _lastWoodenChestCollectTime = storage.GetPastDateTime(LastWoodenChestCollectTimeKey, AntiCheatDateTime.UtcNow);
        _unconsumedRewards = storage.GetModels(UnconsumedRewardsKey, node => new TreasureChestRewards(node, buildings));
        _chests = [.. properties.AllTreasureChestProperties.Select(chest =>
            new TreasureChest(chest, game.Balance, ChestShopProductBundle.Find(game, chest.IAPGameProductName)))];
        _woodenChestWait = new RestartableRoutine(game.GameRoutineRunner, WaitForWoodenChest);
    }

    /// <summary>Something can be opened now, or no longer; also when the free chest is due but no film is there to open it.</summary>
    public event Action<TreasureChestType>? ChestOpenableChangedEvent;

    /// <summary>The player wants to open one, but hasn't paid or watched yet.</summary>
    public event Action? ChestOpenIntentEvent;

    public event Action<TreasureChestType>? ChestPurchasedWithKeysEvent;

    public static string StorageKey => "TreasureChestManager";

    /// <summary>Those that cost keys, the smallest first.</summary>
    public static IReadOnlyList<TreasureChestType> PaidChestTypes { get; } =
        [TreasureChestType.Silver, TreasureChestType.Gold, TreasureChestType.Diamond];

    public TreasureChestGenerator TreasureChestGenerator { get; }

    /// <summary>For the film that opens the free chest. It is there before the game offers any other, and no other delays it.</summary>
    public BaseAdsManager WoodenChestVideoAdsManager { get; }

    public bool HasOpenableWoodenChest => CanOpenChest(TreasureChestType.Wooden);

    public bool HasOpenablePaidChest => PaidChestTypes.Any(CanOpenChest);

    /// <summary>Of how many kinds a chest can be opened now.</summary>
    public int OpenableChestCount => _openableChests.Count;

    public DateTime WoodenChestRefreshTime => _lastWoodenChestCollectTime + _woodenChestRefreshTime;

    /// <summary>Below 0 when it is there.</summary>
    public TimeSpan WoodenChestTimeRemaining => WoodenChestRefreshTime - AntiCheatDateTime.UtcNow;

    public bool WoodenChestTimeExpired => WoodenChestTimeRemaining <= TimeSpan.Zero;

    public static TreasureChestManager Create(StorageDictionary node, Core.Game game) => new(node, game);

    public void OnGameStarted()
    {
        UpdatePaidOpenableChests();
        UpdateOpenableWoodenChest();
        if (!HasOpenableWoodenChest)
            _woodenChestWait.StartRoutine(restartIfPlaying: true);
        _game.LocalNotificationManager.RegisterNotificationProvider(this);
        _game.Balance.BalanceChangedEvent += (_, _, _) => UpdatePaidOpenableChests();
        _game.XPLevel.LevelUpEvent += _ => TryGiveFreeWoodenChest();
        _game.TutorialIntermediary.TutorialFinishedEvent += _ => TryGiveFreeWoodenChest();
        WoodenChestVideoAdsManager.AvailabilityChangedEvent += UpdateOpenableWoodenChest;
        foreach (var rewards in _unconsumedRewards)
            ShowPopup(rewards, isInActiveSequence: false);
        foreach (var type in Enum.GetValues<TreasureChestType>())
            _game.SpecialRewardDistributor.AddEffect(type.ToCurrencyType(), amount => EarnTreasureChest(type, amount));
    }

    public bool CanOpenChest(TreasureChestType type) => _openableChests.Contains(type);

    public TreasureChest? GetTreasureChest(TreasureChestType type) => _chests.First(chest => chest.Properties.TreasureChestType == type);

    /// <summary>All buildings that the next chest may hold, whichever it is.</summary>
    public IReadOnlySet<BuildingProperties> FindBuildingsInChests() =>
        _chests.SelectMany(chest => _buildings.FindPrizes(chest.Properties)).ToHashSet();

    /// <summary>Opens the free chest after a film. Whether one started.</summary>
    public bool OpenWoodenChest()
    {
        if (!HasOpenableWoodenChest)
        {
            Log.Error("Cannot open wooden chest with video");
            return false;
        }
        ChestOpenIntentEvent?.Invoke();
        return WoodenChestVideoAdsManager.ShowAd(
            isWatched =>
            {
                // Two films may have started, but there is one chest.
                if (!isWatched || !WoodenChestTimeExpired)
                    return;
                _lastWoodenChestCollectTime = AntiCheatDateTime.UtcNow;
                LeadBackFrom(() => OpenChest(TreasureChestType.Wooden, Currency.Invalid, isVideoWatched: true, isInActiveSequence: true));
                UpdateOpenableWoodenChest();
                _woodenChestWait.StartRoutine(restartIfPlaying: true);
            },
            VideoSource.OpenWoodenChest);
    }

    public void BuyChestWithKeysWithConfirmation(TreasureChest chest) => _game.PopupManager.RequestInActiveSequence(
        new GenericPopupRequest("buy_chest_confirm")
            .SetTexts(chest.Name, Localization.Format(Localization.Key("buy_chest_confirm"), chest.Name))
            .SetIcon(CurrencySpriteAssetCollection.GetAsset(chest.Properties.TreasureChestType.ToCurrencyType()).DefaultSprite)
            .SetLeftButton(chest.Properties.Cost, () => BuyChestWithKeys(chest))
            .SetRightCancelButton());

    public void BuyChestWithKeys(TreasureChest chest)
    {
        ChestOpenIntentEvent?.Invoke();
        var (type, cost) = (chest.Properties.TreasureChestType, chest.Properties.Cost);
        if (_game.Balance.SpendCurrencies(cost, GetSpentReason(type)) is not PurchaseResult.Paid)
            return;
        LeadBackFrom(() => OpenChest(type, cost, isVideoWatched: false, isInActiveSequence: true));
        ChestPurchasedWithKeysEvent?.Invoke(type);
    }

    /// <summary>Opens chests that the player was given.</summary>
    public void EarnTreasureChest(TreasureChestType type, long amount) => LeadBackFrom(() =>
    {
        for (var chest = 0L; chest < Math.Min(amount, MaxChests); chest++)
            OpenChest(type, Currency.Invalid, isVideoWatched: false, isInActiveSequence: chest == 0);
    });

    // Chests that the player has found somewhere close that place, and lead back there.
    private void LeadBackFrom(Action openChests)
    {
        var popups = _game.PopupManager;
        var place = popups.IsPopupRequested(_wayBack) ? _wayBack : popups.OpenedPopupRequests.LastOrDefault(opened => opened is IChestPopup);
        if (_wayBack != null && !popups.OpenedPopupRequests.Contains(_wayBack))
            popups.RemovePopupRequest(_wayBack);
        openChests();
        if (place is IChestPopup { WayBack: var wayBack } && !popups.IsPopupRequested(place))
            popups.RequestSinglePopup(_wayBack = wayBack);
    }

    /// <summary>Hands over what was in a chest, once.</summary>
    public void ConsumeRewards(TreasureChestRewards rewards)
    {
        if (!_unconsumedRewards.Remove(rewards))
            return;
        _game.RewardDistributor.AddPendingReward(
            rewards.Reward, BuildingObtainSource.Chest, GetEarnedReason(rewards.TreasureChestType),
            _game.Sales.GetXPMultiplier());
    }

    public string NotificationPlace => "chests";

    public IEnumerable<NotificationData> GetNotifications()
    {
        if (WoodenChestTimeRemaining > TimeSpan.Zero)
        {
            yield return new NotificationData(
                NotificationId.TreasureChests, NotificationChannelId.FreeRewards, (int)WoodenChestTimeRemaining.TotalSeconds,
                Localization.Key("notification_wooden_chest"));
        }
    }

    public void ShowNotificationPlace(Core.Game game) => game.PopupManager.RequestSinglePopup(new ShopPopupRequest(ShopMenuTabs.Chests));

    public StorageDictionary Serialize()
    {
        _storage.SetDateTime(LastWoodenChestCollectTimeKey, _lastWoodenChestCollectTime);
        _storage.Set(UnconsumedRewardsKey, _unconsumedRewards);
        _storage.Set(VideoAdsManagerKey, WoodenChestVideoAdsManager);
        return _storage;
    }

    private static CurrenciesSpentReason GetSpentReason(TreasureChestType type) => type switch
    {
        TreasureChestType.Silver => CurrenciesSpentReason.SilverTreasureChest,
        TreasureChestType.Gold => CurrenciesSpentReason.GoldTreasureChest,
        TreasureChestType.Diamond => CurrenciesSpentReason.DiamondTreasureChest,
        _ => CurrenciesSpentReason.Unknown,
    };

    private static CurrenciesEarnedReason GetEarnedReason(TreasureChestType type) => type switch
    {
        TreasureChestType.Wooden => CurrenciesEarnedReason.WoodenTreasureChest,
        TreasureChestType.Silver => CurrenciesEarnedReason.SilverTreasureChest,
        TreasureChestType.Gold => CurrenciesEarnedReason.GoldTreasureChest,
        _ => CurrenciesEarnedReason.DiamondTreasureChest,
    };

    private void OpenChest(TreasureChestType type, Currency cost, bool isVideoWatched, bool isInActiveSequence)
    {
        if (GetTreasureChest(type) is not { } chest)
            return;
        _game.GameStats.TreasureChestOpened(type, cost, isVideoWatched);
        var rewards = TreasureChestGenerator.GenerateTreasureChest(chest.Properties);
        _unconsumedRewards.Add(rewards);
        _game.SaveSoon();
        ShowPopup(rewards, isInActiveSequence);
    }

    private void ShowPopup(TreasureChestRewards rewards, bool isInActiveSequence)
    {
        rewards.RewardsDoubledEvent += _game.SaveSoon;
        var request = new TreasureChestPopupRequest(rewards, this);

        if (!isInActiveSequence || _game.PopupManager.OpenedPopupRequests.Any(ComesFirst))
        {
            _game.PopupManager.RequestSinglePopup(request);
            return;
        }
        _game.PopupManager.RequestInActiveSequence(request);
        _game.PopupManager.CloseAllPopupsBelow(request);
    }

    // Midnight pays the chests of finished tasks whatever the player does just then. He goes on with what he opens, pays for, watches, places or
    // draws, answers what must be answered, and takes the present of the day.
    private bool ComesFirst(PopupRequest opened) => opened
        is { ShowModalBackground: false } or MoreCashGoldPopupRequest or VideoPopupRequest or CloudStorageConflictPopupRequest
        or GenericPopupRequest { Dismissable: PopupDismissableType.None }
        || (opened is DailyProgressPopupRequest && _game.DailyProgressManager.HasPendingReward);

    private void UpdatePaidOpenableChests()
    {
        foreach (var type in PaidChestTypes)
            UpdateOpenableChest(type, GetTreasureChest(type) is { } chest && _game.Balance.CanAfford(chest.Properties.Cost));
    }

    private void UpdateOpenableWoodenChest() =>
        UpdateOpenableChest(TreasureChestType.Wooden, WoodenChestTimeExpired && WoodenChestVideoAdsManager.IsReady);

    private void UpdateOpenableChest(TreasureChestType type, bool canOpen)
    {
        if (canOpen ? _openableChests.Add(type) : _openableChests.Remove(type))
            ChestOpenableChangedEvent?.Invoke(type);
    }

    private IEnumerator WaitForWoodenChest()
    {
        yield return new WaitUntilUTCDateTime(WoodenChestRefreshTime);
        UpdateOpenableWoodenChest();

        // Whoever shows how long it takes shows something else now.
        if (!HasOpenableWoodenChest)
            ChestOpenableChangedEvent?.Invoke(TreasureChestType.Wooden);
    }

    private void TryGiveFreeWoodenChest()
    {
        if (_game.GameStats.NumberOfWoodenChestsOpened.Value > 0 || !_game.TutorialIntermediary.InitialTutorialFinished
            || _game.XPLevel.LastRewardedLevel < FreeWoodenChestLevel)
            return;
        _lastWoodenChestCollectTime = AntiCheatDateTime.UtcNow - _woodenChestRefreshTime;
        UpdateOpenableWoodenChest();
    }
}
