using System.Globalization;
using Harborside.Game.Economy;

namespace Harborside.Game.Backend;

/// <summary>Describes the player's progress in the fields that the older game API expects.</summary>
internal static class GameReport
{
    public static IEnumerable<KeyValuePair<string, string>> Create(Game game, Device.Device device)
    {
        var (balance, stats) = (game.Balance, game.GameStats);
        var (spent, earned) = (stats.TotalCurrenciesSpent.Value, stats.TotalCurrenciesEarned.Value);
        (string Key, long Value)[] numbers =
        [
            ("xp", balance.GetValue(CurrencyType.XP)),
            ("level", game.XPLevel.Level),
            ("cash", balance.GetValue(CurrencyType.Cash)),
            ("gold", balance.GetValue(CurrencyType.Gold)),
            ("tokens", balance.GetValue(CurrencyType.Token)),
            ("cashspent", spent.GetValue(CurrencyType.Cash)),
            ("goldspent", spent.GetValue(CurrencyType.Gold)),
            ("minutesplayed", game.GameState.TotalMinutesPlayed.Value),
            ("sessions", stats.NumberOfTimesPlayed.Value),
            ("gold_CashBuildings", stats.CurrenciesSpentCashBuildings.GetValue(CurrencyType.Gold)),
            ("gold_CashExchange", stats.CurrenciesSpentMoreCashGoldPopup.GetValue(CurrencyType.Gold)),
            ("gold_CraneHire", stats.CurrenciesSpentCraneHire.GetValue(CurrencyType.Gold)),
            ("gold_Expansions", stats.CurrenciesSpentExpansions.GetValue(CurrencyType.Gold)),
            ("gold_GoldBuildings", stats.CurrenciesSpentGoldBuildings.GetValue(CurrencyType.Gold)),
            ("gold_Speedups", stats.CurrenciesSpentSpeedups.GetValue(CurrencyType.Gold)),
            ("gold_SpeedupsUpgrade", stats.CurrenciesSpentUpgradeSpeedups.GetValue(CurrencyType.Gold)),
            ("gold_SpeedupsBuild", stats.CurrenciesSpentBuildSpeedups.GetValue(CurrencyType.Gold)),
            ("gold_SpeedupsAirship", stats.CurrenciesSpentUnlockIslandSpeedups.GetValue(CurrencyType.Gold)),
            ("gold_SpeedupsDemolish", stats.CurrenciesSpentDemolishSpeedups.GetValue(CurrencyType.Gold)),
            ("gold_ImmediateBuild", stats.CurrenciesSpentInstantBuild.GetValue(CurrencyType.Gold)),
            ("gold_ImmediateUpgrades", stats.CurrenciesSpentInstantUpgrades.GetValue(CurrencyType.Gold)),
            ("expansions_BoughtWithGold", stats.NumberOfExpansionsPurchasedWithGold),
            ("expansions_BoughtWithCash", stats.NumberOfExpansionsPurchasedWithCash),
            ("goldKeysSpent", spent.GetValue(CurrencyType.GoldKey)),
            ("goldKeysReceived", earned.GetValue(CurrencyType.GoldKey)),
            ("goldKeysReceived_Upgrades", stats.CurrenciesEarnedUpgrades.GetValue(CurrencyType.GoldKey)),
            ("silverKeysSpent", spent.GetValue(CurrencyType.SilverKey)),
            ("silverKeysReceived", earned.GetValue(CurrencyType.SilverKey)),
            ("silverKeysReceived_Upgrades", stats.CurrenciesEarnedUpgrades.GetValue(CurrencyType.SilverKey)),
            ("cashSpentCurrencyConversion", stats.CurrenciesSpentCurrencyConversions.GetValue(CurrencyType.Cash)),
            ("silverKeysSpentCurrencyConversion", stats.CurrenciesSpentCurrencyConversions.GetValue(CurrencyType.SilverKey)),
            ("goldKeysSpentCurrencyConversion", stats.CurrenciesSpentCurrencyConversions.GetValue(CurrencyType.GoldKey)),
            ("silverKeysEarnedCurrencyConversion", stats.CurrenciesEarnedCurrencyConversions.GetValue(CurrencyType.SilverKey)),
            ("goldKeysEarnedCurrencyConversion", stats.CurrenciesEarnedCurrencyConversions.GetValue(CurrencyType.GoldKey)),
            ("goldEarnedCurrencyConversion", stats.CurrenciesEarnedCurrencyConversions.GetValue(CurrencyType.Gold)),
            ("keyDealsPurchased_NoLandmarks", stats.NumberOfKeyDealsWithoutLandmarksPurchased.Value),
            ("videos_watched", stats.NumberOfVideosWatched),
            ("wooden_chests_opened", stats.NumberOfWoodenChestsOpened.Value),
            ("silver_chests_opened", stats.NumberOfSilverChestsOpened.Value),
            ("gold_chests_opened", stats.NumberOfGoldChestsOpened.Value),
            ("diamond_chests_opened", stats.NumberOfDiamondChestsOpened.Value),
            ("silver_keys_spent_on_silver_chests", stats.CurrenciesSpentSilverChests.GetValue(CurrencyType.SilverKey)),
            ("gold_keys_spent_on_gold_chests", stats.CurrenciesSpentGoldChests.GetValue(CurrencyType.GoldKey)),
            ("gold_keys_spent_on_diamond_chests", stats.CurrenciesSpentDiamondChests.GetValue(CurrencyType.GoldKey)),
            ("tokens_spent_on_wheel_of_fortune", stats.CurrenciesSpentWheelOfFortune.GetValue(CurrencyType.Token)),
            ("gold_spent_on_wheel_of_fortune", stats.CurrenciesSpentWheelOfFortune.GetValue(CurrencyType.Gold)),
            ("gold_earned_from_wheel_of_fortune", stats.CurrenciesEarnedWheelOfFortune.GetValue(CurrencyType.Gold)),
            ("goldkeys_earned_from_wheel_of_fortune", stats.CurrenciesEarnedWheelOfFortune.GetValue(CurrencyType.GoldKey)),
            ("islands_unlocked", stats.NumberOfIslandsUnlocked.Value),
            ("number_of_low_memory_warnings", device.NumberOfLowMemoryWarnings),
        ];
        return numbers.Select(number => KeyValuePair.Create(number.Key, number.Value.ToString(CultureInfo.InvariantCulture)))
            .Append(new("weather_enabled", $"{game.IslandsManager.WeatherSystemPerformanceListener.IsFeatureActive}"));
    }
}
