using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Economy;

public sealed class EconomyAllocationTests : IDisposable
{
    private readonly TestEconomy _economy = new();

    public void Dispose() => _economy.Dispose();

    [Fact]
    public void Economy_allocates_nothing_while_nothing_changes()
    {
        var properties = new Properties(TestEconomy.GameData);
        var (runner, level) = (new RoutineRunner("Game"), _economy.CreateLevel());
        _economy.Earn(CurrencyType.XP, 400);
        level.EarnLevelUpReward(4, () => { });
        _economy.Earn(CurrencyType.SilverKey, 1000);

        _economy.CreateCranes(new StorageDictionary(), new Timing(new StorageDictionary())).AddTemporaryCranes(10, CurrencyType.Crane72h);
        _ = new CurrencyConversionManager(new StorageDictionary(), level, properties.CurrencyConversionsProperties, runner);
        _ = new DailyProgressManager(
            new StorageDictionary(), runner, _economy.Balance, level, _economy.Popups, new TestVideos(),
            new DailyFirstAppOpenTracker(new StorageDictionary(), properties.DailyFirstAppOpenTrackerProperties), new LocalNotificationManager(),
            properties.DailyProgressManagerProperties);
        _economy.Time.Frames(10);

        Assert.Equal(0, Allocations.Count(() => _economy.Time.Frames(100)));
    }
}
