using Harborside.Game.Ads;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Core;

public sealed class GameStatsTests : IDisposable
{
    private const string SavedKeys =
        """
        AppOpenAdsCanceled AppOpenAdsOpened AppOpenAdsWatched CurrenciesEarned CurrenciesEarnedCurrencyConversions
        CurrenciesEarnedExpansionChests CurrenciesEarnedUpgrades CurrenciesEarnedWalkerBalloons CurrenciesEarnedWheelOfFortune
        CurrenciesSpent CurrenciesSpentBuildSpeedups CurrenciesSpentCashBuildings CurrenciesSpentCraneHire
        CurrenciesSpentCurrencyConversions CurrenciesSpentDemolishSpeedups CurrenciesSpentDiamondChests
        CurrenciesSpentExpansions CurrenciesSpentGoldBuildings CurrenciesSpentGoldChests CurrenciesSpentInstantBuild
        CurrenciesSpentInstantUpgrades CurrenciesSpentMoreCashGoldPopup CurrenciesSpentSilverChests CurrenciesSpentSpeedups
        CurrenciesSpentUnlockIslandSpeedups CurrenciesSpentUpgradeSpeedups CurrenciesSpentWheelOfFortune
        DailyQuestsCompletedToday DaysPlayedStreak FirstDateTimePlayed GlobalBuildingsBuilt GoldVideosWatched IAPsViewed
        InterstitialsWatched LastDatePlayed NumberOfBuildingsBuiltOnBeach NumberOfBuildingsBuiltOnGrass
        NumberOfBuildingsBuiltOnMud NumberOfBuildingsBuiltOnRock NumberOfBuildingsBuiltOnSand NumberOfBuildingsBuiltOnSnow
        NumberOfBuildingsBuiltOnWater NumberOfCommercialBuildingsBuilt NumberOfCommunityBuildingsBuilt
        NumberOfCurrencyMenuWatched NumberOfDailyBonusStreaksCompleted NumberOfDaysPlayed NumberOfDecorationBuildingsBuilt NumberOfDiamondChestsOpened
        NumberOfExpansionsPurchased NumberOfExpansionsPurchasedWithCash NumberOfExpansionsPurchasedWithgold
        NumberOfFriendBuildingsBuilt NumberOfGoldBuildingsBuilt NumberOfGoldChestsOpened NumberOfGoldPackagesBought
        NumberOfIAPsConsumed NumberOfIapTabsopened NumberOfInterstitialsOpened NumberOfIslandsUnlocked NumberOfKeyDealsWithoutLandmarksPurchased
        NumberOfLandmarkBuildingsBuilt NumberOfLevel10Upgrades NumberOfResidentialBuildingsBuilt
        NumberOfRewardedInterstitialsCanceled NumberOfRewardedInterstitialsOpened NumberOfRoadsBuilt NumberOfSilverChestsOpened
        NumberOfTimesPlayed NumberOfUpgrades NumberOfVideosCanceled NumberOfVideosOpened NumberOfWoodenChestsOpened
        OneTimeOfferBuildingsPurchased OneTimeOfferTreasureChestsPurchased QuestRewardsClaimed QuestsAccepted QuestsCompleted
        RewardedInterstitialsWatched SpeedupsExecuted TimesCollected TreasureChestsPurchasedWithKeys
        TreasureChestsPurchasedWithoutKeys TutorialStepsReached TutorialsFinished TutorialsRestarted TutorialsStarted
        TutorialsStopped WalkerBalloonsTappedCount WalkerBalloonsTappedCountPerSource
        """;

    private readonly TestTime _time = new();
    private readonly AnalyticsCapture _analytics = new();

    public void Dispose()
    {
        _analytics.Dispose();
        _time.Dispose();
    }

    [Fact]
    public void Streak_counts_days_played_in_a_row()
    {
        var stats = new GameStats(new StorageDictionary());
        Assert.Equal((1, 0, false), (stats.NumberOfTimesPlayed.Value, stats.DaysPlayedStreak.Value, stats.IsFirstSessionOfDay));
        Assert.Equal(["session delta=1 abs_value=1"], _analytics.Take());

        PlayAgain(hours: 17, streak: 1, isFirstOfDay: true);
        Assert.Equal(["session delta=1 abs_value=2", "day_played", "days_played_streak value=1"], _analytics.Take());
        PlayAgain(hours: 3, streak: 1, isFirstOfDay: false);
        PlayAgain(hours: 24, streak: 2, isFirstOfDay: true);
        PlayAgain(hours: 72, streak: 0, isFirstOfDay: true);
        PlayAgain(hours: 24, streak: 1, isFirstOfDay: true);
        Assert.Equal(5, stats.TotalDaysSinceCleanGame);

        void PlayAgain(int hours, int streak, bool isFirstOfDay)
        {
            _time.Pass(TimeSpan.FromHours(hours));
            stats = new GameStats(stats.Serialize());
            Assert.Equal((streak, isFirstOfDay), (stats.DaysPlayedStreak.Value, stats.IsFirstSessionOfDay));
        }
    }

    [Fact]
    public void Days_are_counted_from_now_if_the_saved_first_day_is_in_the_future()
    {
        _time.Device.UtcNow += TimeSpan.FromDays(14);
        var saved = new GameStats(new StorageDictionary()).Serialize();
        _time.Device.UtcNow -= TimeSpan.FromDays(14);
        _time.Device.BootId = "second";
        _time.Restart(TimeSpan.FromHours(1));

        var stats = new GameStats(saved);
        Assert.Equal(0, stats.TotalDaysSinceCleanGame);
        _time.Pass(TimeSpan.FromDays(2));
        Assert.Equal(2, stats.TotalDaysSinceCleanGame);
    }

    [Fact]
    public void All_statistics_are_saved_with_their_keys()
    {
        var saved = new GameStats(new StorageDictionary()).Serialize();
        Assert.Equal(
            SavedKeys.Split([' ', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries),
            saved.InternalDictionary.Keys.Order(StringComparer.Ordinal));
    }

    [Fact]
    public void Spent_currencies_are_counted_by_reason()
    {
        var speedups = 0;
        var stats = new GameStats(new StorageDictionary());
        stats.SpeedupExecutedEvent += () => speedups++;
        _analytics.Take();
        stats.CurrenciesSpent(Currencies.Parse("Gold,12,Invalid,3"), CurrenciesSpentReason.GoldBuildingInstant);
        stats.CurrenciesSpent(Currencies.Parse("Cash,5"), CurrenciesSpentReason.Speedup_BuildingUpgrade);
        Assert.Equal(
            [
                "spend_virtual_currency virtual_currency_name=Gold value=12 item_name=GoldBuildingInstant", "session_1_spend_gold_10",
                "session_1_speedup delta=1 abs_value=1", "speedup_1",
            ],
            _analytics.Take());

        stats = new GameStats(stats.Serialize());
        Assert.Equal("{[Gold, 12],[Cash, 5]}", $"{stats.TotalCurrenciesSpent}");
        Assert.Equal(Currencies.Parse("Gold,12"), stats.CurrenciesSpentGoldBuildings);
        Assert.Equal(Currencies.Parse("Gold,12"), stats.CurrenciesSpentInstantBuild);
        Assert.Equal(Currencies.Parse("Cash,5"), stats.CurrenciesSpentUpgradeSpeedups);
        Assert.Equal(Currencies.Parse("Cash,5"), stats.CurrenciesSpentSpeedups);
        Assert.Equal((1, 1), (speedups, stats.SpeedupsExecuted.Value));

        // Videos and the unlocking of islands don't count as paid speed-ups.
        stats.VideoWatched(VideoSource.HalfTime_BuildingUpgrade, isCompleted: true);
        stats.CurrenciesSpent(Currencies.Parse("Gold,5"), CurrenciesSpentReason.Speedup_IslandUnlock);
        Assert.Equal(1, stats.SpeedupsExecuted.Value);
        _analytics.Take();
    }

    [Fact]
    public void Wheel_of_fortune_without_a_reward_is_reported()
    {
        var stats = new GameStats(new StorageDictionary());
        _analytics.Take();
        stats.CurrenciesEarned(new Currencies(), CurrenciesEarnedReason.WheelOfFortune, new Currencies());
        Assert.Equal(["wheel_of_fortune_earned currency_type=empty currency_amount=0"], _analytics.Take());
    }

    [Fact]
    public void Purchased_expansions_are_counted_by_currency()
    {
        var stats = new GameStats(new StorageDictionary());
        _analytics.Take();
        stats.ExpansionsPurchased(Currency.CashCurrency(0));
        stats.ExpansionsPurchased(Currency.GoldCurrency(3));
        stats.ExpansionsPurchased(Currency.CashCurrency(500));
        Assert.Equal(
            (3, 1, 1),
            (stats.NumberOfExpansionsPurchased.Value, stats.NumberOfExpansionsPurchasedWithGold, stats.NumberOfExpansionsPurchasedWithCash));
        Assert.Equal(
            [
                "first_expansion_bought_in_session_1", "expansion_purchased_1", "purchase_expansion_with_gold delta=1 abs_value=1",
                "second_expansion_bought_with_gold", "purchase_expansion_with_cash delta=1 abs_value=1",
            ],
            _analytics.Take());

        stats.IslandUnlocked(IslandId.IslandB, Currency.CashCurrency(9));
        stats.IslandUnlocked(IslandId.IslandC, Currency.CashCurrency(9));
        _time.Pass(TimeSpan.FromHours(1.5));
        _analytics.Take();
        stats.IslandPurchased(IslandId.IslandC, Currency.CashCurrency(9));
        Assert.Equal(
            ["island_purchased island=IslandC virtual_currency_name=Cash value=9", "island_3_purchased_after_1_hour"], _analytics.Take());
    }

    [Fact]
    public void Opened_chests_are_counted_by_type_and_reported_with_their_payment()
    {
        var stats = new GameStats(new StorageDictionary());
        _analytics.Take();
        stats.TreasureChestOpened(TreasureChestType.Wooden, Currency.Invalid, isVideoWatched: true);
        stats.TreasureChestOpened(TreasureChestType.Silver, Currency.SilverKeyCurrency(2), isVideoWatched: false);
        stats.TreasureChestOpened(TreasureChestType.Silver, Currency.Invalid, isVideoWatched: false);
        Assert.Equal(
            [
                "purchase_treasure_chest chest_type=Wooden purchased_with=video delta=1 abs_value=1",
                "purchase_treasure_chest chest_type=Silver virtual_currency_name=SilverKey value=2 purchased_with=keys delta=1 abs_value=1",
                "purchase_treasure_chest chest_type=Silver purchased_with=iap delta=1 abs_value=1",
            ],
            _analytics.Take());
        Assert.Equal((1, 2), (stats.NumberOfWoodenChestsOpened.Value, stats.NumberOfSilverChestsOpened.Value));
        Assert.Equal("{[SilverKey, 2]}", $"{stats.CurrenciesSpentSilverChests}");
    }

    [Fact]
    public void Decorations_are_counted_apart_from_buildings()
    {
        var stats = new GameStats(new StorageDictionary());
        stats.BuildingAdded(new TestBuilding("bench", BuildingType.RareDecoration), [SurfaceType.Grass]);
        stats.BuildingAdded(new TestBuilding("pier", BuildingType.Commercial), [SurfaceType.Beach, SurfaceType.Water]);
        Assert.Equal((1, 1), (stats.TotalNumberOfDecorationBuildingsBuilt.Value, stats.TotalNumberOfCommercialBuildingsBuilt.Value));
        Assert.Equal(1, stats.TotalNumberOfBuildingsBuilt.Value);
        Assert.Equal(
            (0, 1, 1),
            (stats.TotalNumberOfBuildingsBuiltOnGrass.Value, stats.TotalNumberOfBuildingsBuiltOnBeach.Value,
                stats.TotalNumberOfBuildingsBuiltOnWater.Value));
    }

    [Fact]
    public void Clicked_balloons_are_counted_by_type_of_walker()
    {
        var stats = new GameStats(new StorageDictionary());
        stats.WalkerBalloonTapped(WalkerType.Car);
        stats.WalkerBalloonTapped(WalkerType.Boat);
        stats.WalkerBalloonTapped(WalkerType.Car);
        var saved = stats.Serialize();
        Assert.Equal(2, saved.GetStorageDict("WalkerBalloonsTappedCountPerSource").Get("1", 0));
        Assert.Equal(
            (2, 3), (new GameStats(saved).GetWalkerBalloonTapCountProperty(WalkerType.Car).Value, stats.WalkerBalloonsTappedCount.Value));
    }
}
