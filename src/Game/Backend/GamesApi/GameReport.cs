using Harborside.Game.Economy;

namespace Harborside.Game.Backend;

/// <summary>Describes the player's progress in the fields that the older game API expects.</summary>
internal static class GameReport
{
    public static void AddTo(List<KeyValuePair<string, string>> form, Game game, Device.Device device)
    {
        var (balance, stats) = (game.Balance, game.GameStats);
        var (spent, earned) = (stats.TotalCurrenciesSpent.Value, stats.TotalCurrenciesEarned.Value);
        form.AddField("xp", balance.GetValue(CurrencyType.XP));
        form.AddField("level", game.XPLevel.Level);
        form.AddField("cash", balance.GetValue(CurrencyType.Cash));
        form.AddField("gold", balance.GetValue(CurrencyType.Gold));
        form.AddField("tokens", balance.GetValue(CurrencyType.Token));
        form.AddField("cashspent", spent, CurrencyType.Cash);
        form.AddField("goldspent", spent, CurrencyType.Gold);
        form.AddField("minutesplayed", game.GameState.TotalMinutesPlayed.Value);
        form.AddField("sessions", stats.NumberOfTimesPlayed.Value);
        form.AddField("gold_CashBuildings", stats.CurrenciesSpentCashBuildings, CurrencyType.Gold);
        form.AddField("gold_CashExchange", stats.CurrenciesSpentMoreCashGoldPopup, CurrencyType.Gold);
        form.AddField("gold_CraneHire", stats.CurrenciesSpentCraneHire, CurrencyType.Gold);
        form.AddField("gold_Expansions", stats.CurrenciesSpentExpansions, CurrencyType.Gold);
        form.AddField("gold_GoldBuildings", stats.CurrenciesSpentGoldBuildings, CurrencyType.Gold);
        form.AddField("gold_Speedups", stats.CurrenciesSpentSpeedups, CurrencyType.Gold);
        form.AddField("gold_SpeedupsUpgrade", stats.CurrenciesSpentUpgradeSpeedups, CurrencyType.Gold);
        form.AddField("gold_SpeedupsBuild", stats.CurrenciesSpentBuildSpeedups, CurrencyType.Gold);
        form.AddField("gold_SpeedupsAirship", stats.CurrenciesSpentUnlockIslandSpeedups, CurrencyType.Gold);
        form.AddField("gold_SpeedupsDemolish", stats.CurrenciesSpentDemolishSpeedups, CurrencyType.Gold);
        form.AddField("gold_ImmediateBuild", stats.CurrenciesSpentInstantBuild, CurrencyType.Gold);
        form.AddField("gold_ImmediateUpgrades", stats.CurrenciesSpentInstantUpgrades, CurrencyType.Gold);
        form.AddField("expansions_BoughtWithGold", stats.NumberOfExpansionsPurchasedWithGold);
        form.AddField("expansions_BoughtWithCash", stats.NumberOfExpansionsPurchasedWithCash);
        form.AddField("goldKeysSpent", spent, CurrencyType.GoldKey);
        form.AddField("goldKeysReceived", earned, CurrencyType.GoldKey);
        form.AddField("goldKeysReceived_Upgrades", stats.CurrenciesEarnedUpgrades, CurrencyType.GoldKey);
        form.AddField("silverKeysSpent", spent, CurrencyType.SilverKey);
        form.AddField("silverKeysReceived", earned, CurrencyType.SilverKey);
        form.AddField("silverKeysReceived_Upgrades", stats.CurrenciesEarnedUpgrades, CurrencyType.SilverKey);
        form.AddField("cashSpentCurrencyConversion", stats.CurrenciesSpentCurrencyConversions, CurrencyType.Cash);
        form.AddField("silverKeysSpentCurrencyConversion", stats.CurrenciesSpentCurrencyConversions, CurrencyType.SilverKey);
        form.AddField("goldKeysSpentCurrencyConversion", stats.CurrenciesSpentCurrencyConversions, CurrencyType.GoldKey);
        form.AddField("silverKeysEarnedCurrencyConversion", stats.CurrenciesEarnedCurrencyConversions, CurrencyType.SilverKey);
        form.AddField("goldKeysEarnedCurrencyConversion", stats.CurrenciesEarnedCurrencyConversions, CurrencyType.GoldKey);
        form.AddField("goldEarnedCurrencyConversion", stats.CurrenciesEarnedCurrencyConversions, CurrencyType.Gold);
        form.AddField("keyDealsPurchased_NoLandmarks", stats.NumberOfKeyDealsWithoutLandmarksPurchased.Value);
        form.AddField("videos_watched", stats.NumberOfVideosWatched);
        form.AddField("wooden_chests_opened", stats.NumberOfWoodenChestsOpened.Value);
        form.AddField("silver_chests_opened", stats.NumberOfSilverChestsOpened.Value);
        form.AddField("gold_chests_opened", stats.NumberOfGoldChestsOpened.Value);
        form.AddField("diamond_chests_opened", stats.NumberOfDiamondChestsOpened.Value);
        form.AddField("silver_keys_spent_on_silver_chests", stats.CurrenciesSpentSilverChests, CurrencyType.SilverKey);
        form.AddField("gold_keys_spent_on_gold_chests", stats.CurrenciesSpentGoldChests, CurrencyType.GoldKey);
        form.AddField("gold_keys_spent_on_diamond_chests", stats.CurrenciesSpentDiamondChests, CurrencyType.GoldKey);
        form.AddField("tokens_spent_on_wheel_of_fortune", stats.CurrenciesSpentWheelOfFortune, CurrencyType.Token);
        form.AddField("gold_spent_on_wheel_of_fortune", stats.CurrenciesSpentWheelOfFortune, CurrencyType.Gold);
        form.AddField("gold_earned_from_wheel_of_fortune", stats.CurrenciesEarnedWheelOfFortune, CurrencyType.Gold);
        form.AddField("goldkeys_earned_from_wheel_of_fortune", stats.CurrenciesEarnedWheelOfFortune, CurrencyType.GoldKey);
        form.AddField("islands_unlocked", game.IslandsManager.IslandsUnlocked);
        form.AddField("number_of_low_memory_warnings", device.NumberOfLowMemoryWarnings);
        form.AddField("weather_enabled", game.IslandsManager.WeatherSystemPerformanceListener.IsFeatureActive);
    }
}
