using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Persistence;

public sealed class OperatorMistakeTests
{
    // Lines that somebody could write into a server's settings for all players, with the reason that the log gives for ignoring them.
    private static readonly Dictionary<(string Key, string Value), string> Mistakes = new()
    {
        [("multipliers.Commercial_Profit", "1,2")] = "a comma that doesn't separate thousands",
        [("currenciesTrader.Cash.conversionMultiplier", "0,015")] = "a comma that doesn't separate thousands",
        [("mitten.unlockCostCash", "90.000")] = "not in a correct format",
        [("multipliers.LevelUpCashReward", "-1")] = "It can't be below 0",
        [("multipliers.UpspeedGoldCost", "12")] = "must be at most 10",
        [("treasureChests.woodenChestRefreshTimerHours", "2000000000")] = "It can't be above 120000",
        [("adventCalendarEventTrigger.endDate", "9999-12-31")] = "It can't be after 9000",
        [("expansionCost.costs", "[0,440,880]")] = "must be more than 0",
        [("cottage.upgradeCash", "[20,30,50,70,10]")] = "is not ascending",
        [("xpLevels.24.xpNeeded", "30000")] = "xpLevels.24.xpNeeded must be more than 38400",
        [("xpLevels.25.xpNeeded", "32000")] = "xpLevels.25.xpNeeded must be more than",
        [("xpLevels.34.xpNeeded", "1280000")] = "xpLevels.35.xpNeeded must be more than 1280000",
        [("dailyProgress.randomStreakTargetIncrement", "0")] = "must be at least 1",
        [("bakery.constructionCost", "")] = "The value is missing",
        [("cranes.hireCost", "Glod,5")] = "names no currency: Glod",
        [("avatars.portrait25.currencyCost", "Glod,5")] = "There is no currency 'Glod'",
        [("allDailyQuestsQuest.randomTargets", "[2,3]")] = "allDailyQuestsQuest.randomRewards has 1 elements, but randomTargets has 2",
        [("kettle.islandId", "IslandA")] = "can not be overridden",
        [("road.blocksX", "2")] = "can not be overridden",
        [("capBoy.walk.next", "[nosuch]")] = "There is no state 'nosuch'",
        [("gentleNurse.unlockBuildings", "[nosuch]")] = "invalid building keys: nosuch",
    };

    [Fact]
    public void Only_the_lines_with_a_mistake_are_ignored_and_the_log_says_why()
    {
        using var time = new TestTime();
        using var log = new LogCapture();
        var server = new Server(Mistakes.Keys.ToDictionary(line => line.Key, line => line.Value))
        {
            ["xpLevels.10.reward"] = "[Cash,5000]",
            ["xpLevels.33.xpNeeded"] = "118,000",
            ["multipliers.XP"] = "1.5",
        };
        var properties = Properties.Load(new PropertyOverrideProviders([server], new StorageDictionary()));
        var messages = log.Take().Where(text => text.Contains("will be ignored")).ToList();
        Assert.Equal(Mistakes.Count, messages.Count);
        Assert.All(Mistakes, mistake => Assert.Contains(
            messages, text => text.Contains($"{mistake.Key.Key} = {mistake.Key.Value}'") && text.Contains(mistake.Value)));
        Assert.Equal(118_000, properties.Get<XPLevelsProperties>().GetLevelProperties(33)!.XpNeeded);
    }

    private sealed class Server(Dictionary<string, string> lines) : Dictionary<string, string>(lines), IPropertyOverrideProvider
    {
        public IReadOnlyDictionary<string, string> GetPropertyOverrides() => this;
    }
}
