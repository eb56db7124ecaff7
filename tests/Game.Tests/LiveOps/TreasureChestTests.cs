using Harborside.Game.Ads;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.Tests.Economy;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.World;

namespace Harborside.Game.Tests.LiveOps;

[TakesLong]
public sealed class TreasureChestTests : IDisposable
{
    private readonly TestTime _time = new();
    private Game _game = null!;
    private Model _model = null!;

    public TreasureChestTests()
    {
        Start();
        TestTutorials.SkipBeginning(_game);
    }

    private TreasureChestManager Chests => _game.TreasureChestManager;

    private IEnumerable<TreasureChestRewards> Opened =>
        _game.PopupManager.OpenedPopupRequests.OfType<TreasureChestPopupRequest>().Select(request => request.Rewards);

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Contents_of_each_chest_are_paid_once_even_after_a_restart()
    {
        Earn(Currency.SilverKeyCurrency(255));
        Assert.True(Chests.CanOpenChest(TreasureChestType.Silver));
        Chests.BuyChestWithKeys(Chests.GetTreasureChest(TreasureChestType.Silver)!);
        Earn(new Currency(CurrencyType.GoldTreasureChest, 2));
        Assert.Equal((15, false), (_game.Balance.GetValue(CurrencyType.SilverKey), Chests.CanOpenChest(TreasureChestType.Silver)));
        Restart();

        List<string> taken = [];
        while (Opened.FirstOrDefault() is { } rewards)
        {
            taken.Add($"{rewards.TreasureChestType}");
            var (gold, inChest) = (_game.Balance.GetValue(CurrencyType.Gold), rewards.Reward.Currencies.GetValue(CurrencyType.Gold));
            var buildings = _game.BuildingWarehouseManager.NewBuildings.Count;
            Chests.ConsumeRewards(rewards);
            Chests.ConsumeRewards(rewards);
            Assert.Equal(gold + inChest, _game.Balance.GetValue(CurrencyType.Gold));
            Assert.Equal(buildings + rewards.Reward.Buildings.Count, _game.BuildingWarehouseManager.NewBuildings.Count);
            Restart();
        }
        Assert.Equal(["Silver", "Gold", "Gold"], taken);
    }

    [Fact]
    public void Chests_do_not_repeat_one_building_only_because_the_player_has_few_copies_of_it()
    {
        Earn(Currency.XPCurrency(_game.XPLevel.GetXpRequiredForLevel(20)));
        var silver = Chests.GetTreasureChest(TreasureChestType.Silver)!.Properties;
        foreach (var building in Draw(300).OfType<BuildingProperties>().Distinct().ToList())
        {
            for (var copies = _game.BuildingWarehouseManager.StoredBuildings.Count == 0 ? 1 : 5; copies > 0; copies--)
                _game.BuildingWarehouseManager.SaveBuilding(building, -1, 0, isNew: true, BuildingObtainSource.ShopCash, earnSource: null);
        }
        Assert.All(Draw(100).CountBy(building => building), building => Assert.InRange(building.Value, 0, 75));

        IEnumerable<IBuildingProperties> Draw(int chests) => Enumerable.Range(0, chests)
            .SelectMany(_ => Chests.TreasureChestGenerator.GenerateTreasureChest(silver).Reward.Buildings)
            .Select(building => building.BuildingProperties);
    }

    [Fact]
    public void Several_new_chests_are_opened_one_after_the_other()
    {
        foreach (var type in TreasureChestManager.PaidChestTypes)
            Earn(new Currency(type.ToCurrencyType(), 1));
        List<TreasureChestType> opened = [];
        while (Opened.SingleOrDefault() is { } rewards)
        {
            opened.Add(rewards.TreasureChestType);
            Chests.ConsumeRewards(rewards);
            _game.PopupManager.ClosePopup(_game.PopupManager.TopPopupRequest!);
        }
        Assert.Equal(TreasureChestManager.PaidChestTypes, opened);
    }

    [Fact]
    public void Popup_of_the_daily_reward_stays_open_when_a_chest_from_yesterday_is_paid()
    {
        var level = _game.Properties.DailyProgressManagerProperties.UnlockLevel;
        Earn(Currency.XPCurrency(_game.XPLevel.GetXpRequiredForLevel(level)));
        _game.XPLevel.EarnLevelUpReward(level, () => { });

        // Offers of these levels would open before the chest.
        _game.PopupManager.CloseAllPopups();
        var dailyReward = new DailyProgressPopupRequest();
        _game.PopupManager.RequestSinglePopup(dailyReward);
        Earn(new Currency(CurrencyType.WoodenTreasureChest, 1));
        Assert.Same(dailyReward, Assert.Single(_game.PopupManager.OpenedPopupRequests));
        _game.PopupManager.ClosePopup(dailyReward);
        Assert.Equal(TreasureChestType.Wooden, Assert.Single(Opened).TreasureChestType);
    }

    [Fact]
    public void Chest_that_is_earned_at_midnight_waits_until_the_player_has_finished()
    {
        var popups = _game.PopupManager;
        popups.CloseAllPopups();
        var roadBuilder = _game.IslandsManager.GetIsland(IslandId.IslandA)!.RoadBuilder;
        Action[] activities =
        [
            () => popups.RequestSinglePopup(new VideoPopupRequest(_ => { })),
            () => popups.RequestSinglePopup(new GenericPopupRequest("played_elsewhere").SetDismissable(PopupDismissableType.None)),
            () => roadBuilder.StartProcess(RoadType.Road),
        ];
        foreach (var begin in activities)
        {
            begin();
            var work = popups.TopPopupRequest!;
            Earn(new Currency(CurrencyType.WoodenTreasureChest, 1));
            Assert.Same(work, Assert.Single(popups.OpenedPopupRequests));
            popups.ClosePopup(work);
            Assert.Single(Opened);
            popups.CloseAllPopups();
        }
    }

    [Fact]
    public void Free_chest_needs_a_complete_video_and_is_available_again_after_half_a_day()
    {
        var videos = EnableVideos();
        Assert.False(Chests.HasOpenableWoodenChest);
        Earn(Currency.XPCurrency(_game.XPLevel.GetXpRequiredForLevel(2)));
        _game.XPLevel.EarnLevelUpReward(2, () => { });
        Assert.True(Chests.HasOpenableWoodenChest);

        Assert.True(Chests.OpenWoodenChest());
        videos.End(false);
        Assert.Empty(Opened);
        Assert.True(Chests.OpenWoodenChest());
        Assert.False(Chests.OpenWoodenChest());
        videos.End(true);
        var rewards = Assert.Single(Opened);
        var keys = rewards.Reward.Currencies.GetValue(CurrencyType.SilverKey);
        Assert.False(rewards.IsDoubled);
        Assert.False(Chests.HasOpenableWoodenChest);
        Assert.InRange(Assert.Single(Chests.GetNotifications()).Seconds, 12 * 3600 - 60, 12 * 3600);

        Restart();
        Assert.Equal(keys, Assert.Single(Opened).Reward.Currencies.GetValue(CurrencyType.SilverKey));
        List<TreasureChestType> changes = [];
        Chests.ChestOpenableChangedEvent += changes.Add;
        _time.Pass(12 * 3600);
        _time.Frames();
        Assert.Equal((1, false), (changes.Count, Chests.HasOpenableWoodenChest));
        EnableVideos();
        Assert.Equal((2, true), (changes.Count, Chests.HasOpenableWoodenChest));
    }

    [Fact]
    public void Waiting_times_that_began_while_the_clock_was_ahead_last_no_longer_than_usual()
    {
        StartMachine("ahead", TimeSpan.FromDays(30));
        Earn(Currency.XPCurrency(_game.XPLevel.GetXpRequiredForLevel(2)));
        _game.XPLevel.EarnLevelUpReward(2, () => { });
        var videos = EnableVideos();
        Assert.True(Chests.OpenWoodenChest());
        videos.End(true);
        _time.Pass(_game.Properties.VideoAds3Properties.UnlockSeconds);
        _game.WheelOfFortune.TryFreeSpin();
        videos.End(true);
        _game.KeyDealsManager.RefreshKeyDeals();

        StartMachine("right", TimeSpan.FromDays(-30));
        EnableVideos();
        Assert.InRange(Chests.WoodenChestTimeRemaining.TotalHours, 11, 12);
        Assert.InRange(_game.WheelOfFortune.FreeSpinCooldownSeconds / 3600, 19, 20);
        Assert.InRange((_game.KeyDealsManager.RefreshTime - AntiCheatDateTime.UtcNow).TotalHours, 47, 48);
        _time.Pass(TimeSpan.FromHours(2));
        Assert.True(_game.VideoAdsManager.IsReady);

        void StartMachine(string bootId, TimeSpan change)
        {
            _model.StorageController.Save();
            _time.Device.BootId = bootId;
            _time.Device.UtcNow += change;
            Restart();
        }
    }

    [Fact]
    public void Chest_contains_buildings_up_to_its_value_and_cash_for_the_rest()
    {
        using var log = new LogCapture();
        var chest = new TreasureChestProperties(TestEconomy.ParseGroup(
            """
            Gold.type = treasureChest
            Gold.cost = GoldKey,1
            Gold.value = GoldKey,9
            Gold.BuildingRare.type = treasureChestBuildingItem
            Gold.BuildingRare.isEnabled = true
            Gold.BuildingRare.displayPriority = 1
            Gold.BuildingRare.guaranteedAmount = 0
            Gold.BuildingRare.minAmount = 1
            Gold.BuildingRare.maxAmount = 1
            Gold.BuildingRare.maxBuildingUnlockLevelOffset = 0
            Gold.BuildingRare.silverKeyToGoldKeyConversionRate = 0.2
            Gold.BuildingRare.goldKeyToSilverKeyConversionRate = 5
            Gold.Cash.type = treasureChestCurrencyItem
            Gold.Cash.isEnabled = true
            Gold.Cash.displayPriority = 2
            Gold.Cash.guaranteedAmount = 0
            Gold.Cash.maxAmount = 0
            Gold.Cash.conversionRate = 100
            Gold.Cash.isFallbackCurrency = true
            """));
        for (var draw = 0; draw < 20; draw++)
        {
            var reward = Chests.TreasureChestGenerator.GenerateTreasureChest(chest).Reward;
            var building = (BuildingProperties)Assert.Single(reward.Buildings).BuildingProperties;
            var keysLeft = 9 - building.GoldKeysConstructionCost.Value;

            // However the random draws turn out, all remaining keys become cash.
            Assert.InRange(reward.Currencies.GetValue(CurrencyType.Cash), (keysLeft * 100) - 100, (keysLeft * 100) + 1000);
        }
        Assert.Empty(log.Take());
    }

    [Theory]
    [InlineData(8)]
    [InlineData(25, IslandId.IslandB, IslandId.IslandC, IslandId.IslandD)]
    [InlineData(55, IslandId.IslandB, IslandId.IslandC, IslandId.IslandD, IslandId.IslandE)]
    public void Chests_contain_many_buildings_equally_often_on_each_level(int level, params IslandId[] islands)
    {
        foreach (var island in islands)
            _game.IslandsManager.GetIsland(island)!.StartUnlocking(Currency.Invalid, instant: true);
        _game.Balance.EarnCurrencies(Currency.XPCurrency(_game.XPLevel.GetXpRequiredForLevel(level)), CurrenciesEarnedReason.UnitTest);
        var chest = Chests.GetTreasureChest(TreasureChestType.Silver)!.Properties;
        var won = Enumerable.Range(0, 2000)
            .Select(_ => (BuildingProperties)Chests.TreasureChestGenerator.GenerateTreasureChest(chest).Reward.Buildings.Single().BuildingProperties)
            .CountBy(building => building).ToList();
        Assert.InRange(won.Count, 5, int.MaxValue);
        Assert.All(won, building =>
        {
            Assert.InRange(building.Key.UnlockLevels[0], 1, level + 10);
            Assert.InRange(building.Value, 1000 / won.Count, 3000 / won.Count);
        });
    }

    [Fact]
    public void Odds_in_the_shop_match_the_real_ones()
    {
        const int Draws = 100_000;
        _game.Balance.EarnCurrencies(Currency.XPCurrency(_game.XPLevel.GetXpRequiredForLevel(20)), CurrenciesEarnedReason.UnitTest);
        List<string> faults = [];
        foreach (var chest in _game.Properties.TreasureChestManagerProperties.AllTreasureChestProperties)
        {
            var found = new Dictionary<string, int>();
            for (var draw = 0; draw < Draws; draw++)
            {
                var reward = Chests.TreasureChestGenerator.GenerateTreasureChest(chest).Reward;
                foreach (var key in reward.Buildings.Select(GetKey).Distinct().Concat(reward.Currencies.Select(currency => currency.Name)))
                    found.Increment(key);
            }
            foreach (var item in Chests.GetTreasureChest(chest.TreasureChestType)!.GetAllRewards())
            {
                var odds = (float)found.GetValueOrDefault(item.Key) / Draws;
                if (MathF.Abs(odds - item.VisibleOdds.Odds) > 0.015f)
                    faults.Add($"{chest.TreasureChestType}.{item.Key}.visibleOdds = {odds:0.00}");
                found.Remove(item.Key);
            }
            faults.AddRange(found.Keys.Select(key => $"{chest.TreasureChestType}: nobody is told of {key}"));
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));

        static string GetKey(BuildingReward building) => building.BuildingProperties switch
        {
            LandmarkBuildingProperties => TreasureChestBuildingsManager.BuildingLandmarkKey,
            { BuildingRarity: BuildingRarity.Rare } => TreasureChestBuildingsManager.BuildingRareKey,
            _ => TreasureChestBuildingsManager.BuildingCommonKey,
        };
    }

    private void Earn(Currency currency) => _game.Balance.EarnCurrencies(currency, CurrenciesEarnedReason.UnitTest);

    /// <summary>Makes videos available, which end when the test says so.</summary>
    private ManualAdProvider EnableVideos()
    {
        var adProvider = new ManualAdProvider();
        _game.Ads.BuiltInAds.VideoPlayer = adProvider;
        return adProvider;
    }

    private void Start()
    {
        _model = new Model();
        _game = _model.StartGame();

        // Closes the popups of free gifts, which open first.
        while (_game.PopupManager.TopPopupRequest is { } gift and not TreasureChestPopupRequest)
            _game.PopupManager.ClosePopup(gift);
    }

    private void Restart()
    {
        _time.Restart(later: TimeSpan.FromSeconds(1));
        Start();
    }
}
