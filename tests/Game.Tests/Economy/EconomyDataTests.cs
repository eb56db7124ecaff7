using Harborside.Game.Tests.Persistence;

namespace Harborside.Game.Tests.Economy;

public sealed class EconomyDataTests : IDisposable
{
    private readonly TestTime _time = new();

    public void Dispose() => _time.Dispose();

    [Theory]
    [InlineData("xpLevels.7.level = 7", "xpLevels.7.level = 8", "xpLevels.7.level: must be 7, because the table has no gaps")]
    [InlineData("xpLevels.1.xpNeeded = 0", "xpLevels.1.xpNeeded = 5", "xpLevels.1.xpNeeded: must be 0")]
    [InlineData("xpLevels.3.xpNeeded = ", "xpLevels.3.xpNeeded = -", "xpLevels.3.xpNeeded: must be more than")]
    [InlineData("xpLevels.2.reward = [Cash,", "xpLevels.2.reward = [Cahs,", "xpLevels.2.reward: names no currency: Cahs")]
    [InlineData("buildingUpgrade = [1,1|5,2|", "buildingUpgrade = [5,2|1,1|", "buildingUpgrade: is not ascending: (1, 1) follows (5, 2)")]
    [InlineData("unlockIsland = [", "unlockIsland = []#", "speedupGoldCost.unlockIsland: is empty")]
    [InlineData("Gold.conversionMultiplier = 2", "Gold.conversionMultiplier = 0", "currencyHierarchy: Gold has no conversionMultiplier")]
    [InlineData("reward2.reward = Gold,16", "reward2.reward = Gold,0", "dailyProgress.reward2.reward: must be at least 2: Gold:0")]
    [InlineData("randomStreakRewards = [", "randomStreakRewards = []#", "dailyProgress.randomStreakRewards: is empty")]
    [InlineData("stackSize = 7", "stackSize = 0", "dailyFirstAppOpenTracker.stackSize: must be at least 1")]
    public void Validator_reports_the_key_and_the_broken_rule(string good, string bad, string fault)
    {
        var data = Resources.Content.ReadText("Properties/korv2.objects.properties")!;
        Assert.Contains(good, data);
        var lines = data.Replace(good, bad).Split('\n');
        var faults = GameDataValidator.FindFaults(lines, GameDataValidator.ReadAll, GameDataValidator.AllClasses);
        Assert.Contains(faults, found => found.Contains(fault));
    }
}
