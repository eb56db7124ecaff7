using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.EventIsland;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.Tests.LiveOps;
using Harborside.Game.Tests.Quests;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.World;
using Harborside.Simulator;

namespace Harborside.Game.Tests.Economy;

/// <summary>
/// Checks that no reward is lost or paid twice. For each kind of reward, the game ends in every possible way before, while and after the
/// player collects it.
/// </summary>
public sealed class GivenRewardsTests
{
    /// <summary>
    /// How the player gets each kind of reward. Add new kinds here. If collecting one takes more than closing its popup, extend <see
    /// cref="CollectNext"/>.
    /// </summary>
    private static readonly Dictionary<string, Action<GivenRewardsTests>> Rewards = new()
    {
        ["cranes for a beginner"] = test => test._model.StorageController.Save(),
        ["server"] = test =>
        {
            test.Game.ServerGifts.AddGift(new Reward(Currency.GoldCurrency(7)));
            test.Game.ServerGifts.ReceiveUndeliveredGifts();
        },
        ["link"] = test =>
        {
            test._time.Application.OpenLink("harborside:gift?code=late-but-here");
            test._time.Frames();
        },
        ["video"] = test => test.WatchOfferedVideo(),
        ["coming back"] = test =>
        {
            test.Game.LocalNotificationManager.PermissionStatus = NotificationPermissionStatus.Allowed;
            test.Restart(TimeSpan.FromDays(6));
        },
        ["week of challenges"] = test =>
        {
            WeeklyChallengesTests.StartWeek(test.Game, "target = 20");
            test.Game.Balance.EarnCurrencies(new Currency(CurrencyType.WeeklyChallengeEventScore, 20), CurrenciesEarnedReason.UnitTest);
        },
        ["pack of gold"] = test => test.Buy(test.Game.ShopManager.GoldBundles[0].ActiveProduct),
        ["pack with a chest"] = test => test.Buy(test.Game.Get<IAPStore>().Catalog.FindProduct("chest_silver")!),
        ["pack with a level"] = test => test.Buy(test.Game.Get<IAPStore>().Catalog.FindProduct("cash_4")!),
        ["chest for keys"] = test =>
        {
            test.Game.Balance.EarnCurrencies(Currency.SilverKeyCurrency(299), CurrenciesEarnedReason.UnitTest);
            test.Chests.BuyChestWithKeys(test.Chests.GetTreasureChest(TreasureChestType.Silver)!);
            Assert.IsType<TreasureChestPopupRequest>(test.Popups.TopPopupRequest).Rewards.DoubleRewards();
        },
        ["chests in a row"] = test =>
        {
            foreach (var type in TreasureChestManager.PaidChestTypes)
                test.Game.Balance.EarnCurrencies(new Currency(type.ToCurrencyType(), 1), CurrenciesEarnedReason.UnitTest);
        },
        ["wheel"] = test =>
        {
            test.Game.Balance.EarnCurrencies(Currency.TokenCurrency(99), CurrenciesEarnedReason.UnitTest);
            test.Game.WheelOfFortune.NormalSpin();
        },
        ["level"] = test => test.Game.Balance.EarnCurrencies(
            Currency.XPCurrency(test.Game.XPLevel.GetRemainingXpUntilLevelUp()), CurrenciesEarnedReason.BuildingCollect),
        ["presents event"] = test =>
        {
            EventStarter.StartPresents(test.Game);
            test.Game.Balance.EarnCurrencies(Currency.TicketCurrency(50), CurrenciesEarnedReason.UnitTest);
        },
        ["chest on the event island"] = test => test.UnlockEventIsland().ForEach(chest => chest.EarnRewardWithPopup()),
        ["chest left on the event island"] = test =>
        {
            test.UnlockEventIsland();
            test.Restart(TimeSpan.FromDays(6));
        },
        ["pending in an older version"] = test => test.ChangeSave(game =>
        {
            var gold = new Reward(Currency.GoldCurrency(3));
            game.GetStorageDict("ServerGifts").Set("Undelivered", gold);
            game.GetStorageDict("ComeBackNotificationStorage").Set("PendingReward", gold);
            game.GetStorageDict("PreOrderRewardDistributor").Set("PendingReward", gold);
            game.GetStorageDict("FriendEmergenciesManager").Set("PendingRewards", new[] { gold });
            game.GetStorageDict("StartingCurrenciesManager").Set("PendingTemporaryCranesCount", 1L);
        }),
    };

    // The ways in which the game can end and start again.
    private static readonly Action<GivenRewardsTests>[] Endings =
    [
        test => test.Crash(),
        test => test.Restart(TimeSpan.Zero),
        test => test.BeginNewSession(),
        test => test.ChangeSave(_ => { }),
    ];

    private TestTime _time = null!;
    private Model _model = null!;
    private bool _isSaving;

    public static TheoryData<string> Names => [.. Rewards.Keys];

    private Game Game => _model.Game!;

    private PopupManager Popups => Game.PopupManager;

    private TreasureChestManager Chests => Game.TreasureChestManager;

    [Theory]
    [MemberData(nameof(Names))]
    public void Reward_is_paid_once_whenever_and_however_the_game_ends(string name)
    {
        var expected = Play(Rewards[name]);
        Assert.NotEqual(Play(_ => { }, collects: false), expected);
        Assert.Equal(expected, Play(Rewards[name], Endings));
    }

    private string Play(Action<GivenRewardsTests> getReward, Action<GivenRewardsTests>[]? endings = null, bool collects = true)
    {
        using (_time = new TestTime(new DateTime(2027, 1, 20, 8, 0, 0, DateTimeKind.Utc)))
        {
            var random = GameRandom.Shared;
            ResetRandom();
            try
            {
                Start();
                TestTutorials.SkipBeginning(Game);
                getReward(this);
                var step = 0;
                do
                {
                    foreach (var end in endings ?? [])
                        end(this);
                    Assert.InRange(++step, 1, 50);
                }
                while (collects && CollectNext());
                return Describe();
            }
            finally
            {
                GameRandom.Shared = random;
            }
        }
    }

    /// <summary>Collects the next reward. Returns false if none is left.</summary>
    private bool CollectNext()
    {
        ResetRandom();
        if (Popups.TopPopupRequest == null && !OpenNext())
            return false;
        switch (Popups.TopPopupRequest)
        {
            case null:
                return true;
            case CollectVideoMultipliedRewardPopupRequest doubling:
                doubling.OnCollect!();
                break;
            case EndOfEventPopupRequest endOfEvent:
                endOfEvent.CloseCallback?.Invoke();

                // The game doesn't save here, because this popup may open again after a crash. In this test it would open forever.
                Game.SaveSoon();
                break;
        }
        Popups.ClosePopup(Popups.TopPopupRequest);
        return true;
    }

    // Makes the next random numbers the same, whatever has happened before.
    private static void ResetRandom() => GameRandom.Shared = new GameRandom(5);

    /// <summary>Opens a reward that doesn't wait in a popup, such as the one of the wheel. Returns false if there is none.</summary>
    private bool OpenNext()
    {
        var (level, wheel) = (Game.XPLevel, Game.WheelOfFortune);
        var milestoneToCollect = Game.PresentsEventManager.CurrentEvent?.Milestones.FirstOrDefault(milestone => milestone.CanCollect);
        if (level.LastRewardedLevel < level.Level)
            Popups.RequestSinglePopup(new LevelUpPopupRequest(level, level.GetLevelProperties(level.LastRewardedLevel + 1)!));
        else if (Game.EventIslandEventManager.CurrentEvent?.EventIsland?.UncollectedChests.FirstOrDefault() is { } chest)
            chest.EarnRewardWithPopup();
        else if (wheel.PendingReward != null)
            wheel.CollectReward(earnSource: null);
        else if (milestoneToCollect != null)
            Game.PresentsEventManager.CurrentEvent!.Collect(milestoneToCollect);
        else
            return false;
        return true;
    }

    private string Describe() => string.Join(
        "\n",
        [
            .. Enum.GetValues<CurrencyType>().Select(type => (type, Game.Balance.GetValue(type))).Where(held => held.Item2 > 0).Select(held => $"{held}"),
            $"{Game.CraneManager.PermanentCranes} + {Game.CraneManager.TemporaryCranesCount} cranes",
            .. Game.BuildingWarehouseManager.NewBuildings.Concat(Game.BuildingWarehouseManager.StoredBuildings).Select(building => building.Name).Order(),
            .. Game.EventIslandEventManager.CurrentEvent?.BuildingWarehouseManager?.NewBuildings.Select(building => building.Name).Order().ToList()
                ?? [],
        ]);

    private void WatchOfferedVideo()
    {
        var adProvider = new ManualAdProvider();
        Game.Ads.BuiltInAds.VideoPlayer = adProvider;
        Game.HUDVideoButtonManager.StartTiming();
        for (var minute = 0; minute < 60 && Game.HUDVideoButtonManager.CurrentOffer == null; minute++)
            _time.Pass(60);
        Game.HUDVideoButtonManager.CurrentOffer!.WatchVideo();
        Assert.IsType<GenericPopupRequest>(Popups.TopPopupRequest).LeftButton!.Action!();
        adProvider.End(isWatched: true);
    }

    private void Buy(KORV2StoreProduct product)
    {
        _time.Pass(TimeSpan.FromDays(30));
        Game.Get<IAPStore>().Purchase(product);
    }

    private List<ExpansionChest> UnlockEventIsland()
    {
        EventIslandSimulation.Announce(Game);
        _time.Frames(2);
        var visit = Game.EventIslandEventManager.CurrentEvent!;
        visit.OpenEventIsland();
        Game.Balance.EarnCurrencies(new Currency(CurrencyType.EventIsland_Currency1, 10_000), CurrenciesEarnedReason.Unknown);
        while (visit.EventIsland!.ExpansionManager.AllExpansionBlocks.FirstOrDefault(land => land.IsPlayerUnlockable) is { } block)
            block.TryPurchase(block.SaleCashPrice);
        _model.StorageController.Save();
        return [.. visit.EventIsland.UncollectedChests];
    }

    private void Start()
    {
        _model = new Model();
        _model.StorageController.SerializeEvent += () => _isSaving = true;
        _model.StorageController.SerializedEvent += () => _isSaving = false;
        _model.StartGame();
        _time.Root.Add(new Harborside.Game.Core.AutoSaver()).Initialize(_model.StorageController);
        _time.Frames(2);
    }

    // Doesn't save: the game itself must have requested a save for everything that mustn't be lost.
    private void Crash()
    {
        _time.Await(() => !_model.StorageController.IsSaveRequested && !_isSaving);
        _time.Crash();
        Start();
    }

    private void Restart(TimeSpan later)
    {
        _model.StorageController.Save();
        _time.Restart(later);
        Start();
    }

    private void BeginNewSession()
    {
        _model.StorageController.Save();
        _model.StartGame();
        _time.Frames(2);
    }

    // Changes the save and loads it from the server, as on another computer.
    private void ChangeSave(Action<StorageDictionary> change)
    {
        _model.StorageController.Save();
        _model.StopGame();
        var cloudSave = _model.StorageController.GetSavedCloudStorage()();
        change(cloudSave.GetStorageDict(StorageController.GameRootKey));
        _model.StorageController.LoadCloudStorage(StorageController.StorageToString(cloudSave));
        _model.StartGame();
        _time.Frames(2);
    }
}
