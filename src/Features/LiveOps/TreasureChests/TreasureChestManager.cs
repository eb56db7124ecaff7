using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Ads;
using Harborside.Game.Backend;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>
/// Opens treasure chests: the free one every few hours after a video, the others for keys, and those that the player gets as a reward. The
/// content of a chest is decided when it is opened, and saved until the player takes it.
/// </summary>
public sealed partial class TreasureChestManager : IGameFeature<TreasureChestManager>
{
    // No reward contains this many chests, so a larger number comes from a damaged save.
    private const long MaxChests = 100;

    private const string UnconsumedRewardsKey = "UnconsumedRewards";

    private readonly StorageDictionary _storage;
    private readonly Game _game;
    private readonly IReadOnlyList<TreasureChest> _chests;
    private readonly List<TreasureChestRewards> _unconsumedRewards;
    private readonly HashSet<TreasureChestType> _openableChests = [];

    private TreasureChestManager(StorageDictionary storage, Game game)
    {
        (_storage, _game) = (storage, game);
        var (properties, buildings) = (game.Properties.TreasureChestManagerProperties, game.Properties.BuildingPropertiesList);
        TreasureChestGenerator = new TreasureChestGenerator(game.Balance, game.XPLevel, new TreasureChestBuildingsManager(game.XPLevel, buildings));
        _woodenChestRefreshTime = TimeSpan.FromHours(properties.WoodenChestRefreshTimerHours);
        _lastWoodenChestCollectTime = storage.GetPastDateTime(LastWoodenChestCollectTimeKey, AntiCheatDateTime.UtcNow);
        _unconsumedRewards = storage.GetModels(UnconsumedRewardsKey, node => new TreasureChestRewards(node, buildings));
        _chests = [.. properties.AllTreasureChestProperties.Select(chest => new TreasureChest(chest, game))];
        game.Get<IAPStore>().InitializedEvent += UpdateProductBundles;
        _woodenChestWait = new RestartableRoutine(game.GameRoutineRunner, WaitForWoodenChest);
    }

    /// <summary>
    /// Raised when a type of chest can be opened, or no longer. Also raised when the free chest is due but there is no video to open it.
    /// </summary>
    public event Action<TreasureChestType>? ChestOpenableChangedEvent;

    /// <summary>Raised when the player wants to open a chest, before they have paid or watched a video.</summary>
    public event Action? ChestOpenIntentEvent;

    public event Action<TreasureChestType>? ChestPurchasedWithKeysEvent;

    /// <summary>Raised when the store has other products with chests.</summary>
    public event Action? ShopProductBundlesChangedEvent;

    public static string StorageKey => "TreasureChestManager";

    /// <summary>The types that cost keys, the cheapest first.</summary>
    public static IReadOnlyList<TreasureChestType> PaidChestTypes { get; } =
        [TreasureChestType.Silver, TreasureChestType.Gold, TreasureChestType.Diamond];

    public TreasureChestGenerator TreasureChestGenerator { get; }

    public bool HasOpenablePaidChest => PaidChestTypes.Any(CanOpenChest);

    /// <summary>The number of types of which a chest can be opened now.</summary>
    public int OpenableChestCount => _openableChests.Count;

    /// <summary>The number of chests whose content the player hasn't taken yet.</summary>
    public int UnconsumedChestCount => _unconsumedRewards.Count;

    public static TreasureChestManager Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted()
    {
        UpdatePaidOpenableChests();
        UpdateOpenableWoodenChest();
        if (!HasOpenableWoodenChest)
            _woodenChestWait.StartRoutine(restartIfPlaying: true);
        _game.LocalNotificationManager.RegisterNotificationProvider(this);
        OpenedWoodenChestEvent += () => _game.LocalNotificationPermissionRequester.WoodenChest.TryFireTrigger();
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

    public string GetIAPGameProductNameFromChestType(TreasureChestType type) => GetTreasureChest(type)?.Properties.IAPGameProductName ?? "";

    /// <summary>Finds the sale of the first chest that is on sale.</summary>
    public bool TryGetActiveChestSale([NotNullWhen(true)] out LiveOpsEvent? sale)
    {
        sale = _chests.Select(chest => chest.ShopProductBundle?.SaleEvent).FirstOrDefault(running => running != null);
        return sale != null;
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
        _game.Balance.SpendCurrencies(
            cost, GetSpentReason(type), isPaid =>
            {
                if (!isPaid)
                    return;
                ShowPopup(GenerateRewards(type, cost, isVideoWatched: false), isInActiveSequence: true);
                ChestPurchasedWithKeysEvent?.Invoke(type);
            }, isForSale: static () => true);
    }

    /// <summary>Opens chests that the player has received as a reward.</summary>
    public void EarnTreasureChest(TreasureChestType type, long amount)
    {
        // The first popup opens at once and shows how many chests there are.
        List<TreasureChestRewards> opened = [];
        while (opened.Count < Math.Min(amount, MaxChests))
            opened.Add(GenerateRewards(type, Currency.Invalid, isVideoWatched: false));
        foreach (var (index, rewards) in opened.Index())
            ShowPopup(rewards, isInActiveSequence: index == 0);
    }

    /// <summary>Gives the content of a chest to the player, once.</summary>
    public void ConsumeRewards(TreasureChestRewards rewards)
    {
        if (!_unconsumedRewards.Remove(rewards))
            return;
        _game.RewardDistributor.AddPendingReward(
            rewards.Reward, BuildingObtainSource.Chest, GetEarnedReason(rewards.TreasureChestType),
            _game.Sales.GetXPMultiplier());
    }

    public StorageDictionary Serialize()
    {
        _storage.SetDateTime(LastWoodenChestCollectTimeKey, _lastWoodenChestCollectTime);
        _storage.Set(UnconsumedRewardsKey, _unconsumedRewards);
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

    private void UpdateProductBundles()
    {
        foreach (var chest in _chests)
            chest.UpdateProductBundle();
        ShopProductBundlesChangedEvent?.Invoke();
    }

    private TreasureChestRewards GenerateRewards(TreasureChestType type, Currency cost, bool isVideoWatched)
    {
        _game.GameStats.TreasureChestOpened(type, cost, isVideoWatched);
        var rewards = TreasureChestGenerator.GenerateTreasureChest(GetTreasureChest(type)!.Properties);
        _unconsumedRewards.Add(rewards);
        _game.SaveSoon();
        return rewards;
    }

    private void ShowPopup(TreasureChestRewards rewards, bool isInActiveSequence)
    {
        rewards.RewardsDoubledEvent += _game.SaveSoon;
        var request = new TreasureChestPopupRequest(rewards, this);

        if (!isInActiveSequence || _game.PopupManager.OpenedPopupRequests.Any(MustStayOpen))
        {
            _game.PopupManager.RequestSinglePopup(request);
            return;
        }
        _game.PopupManager.RequestInActiveSequence(request);
        _game.PopupManager.CloseAllPopupsBelow(request);
    }

    // A chest from a finished quest may open at midnight, whatever the player is doing. These popups aren't closed for it, because the
    // player is just opening, buying, watching or placing something in them, or has to answer a question.
    private bool MustStayOpen(PopupRequest opened) => opened
        is { ShowModalBackground: false } or MoreCashGoldPopupRequest or VideoPopupRequest or CloudStorageConflictPopupRequest
        or GenericPopupRequest { Dismissable: PopupDismissableType.None }
        || (opened is DailyProgressPopupRequest && _game.DailyProgressManager.HasPendingReward);

    private void UpdatePaidOpenableChests()
    {
        foreach (var type in PaidChestTypes)
            UpdateOpenableChest(type, GetTreasureChest(type) is { } chest && _game.Balance.CanAfford(chest.Properties.Cost));
    }

    private void UpdateOpenableChest(TreasureChestType type, bool canOpen)
    {
        if (canOpen ? _openableChests.Add(type) : _openableChests.Remove(type))
            ChestOpenableChangedEvent?.Invoke(type);
    }
}
