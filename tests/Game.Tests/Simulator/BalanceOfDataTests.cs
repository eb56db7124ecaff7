using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Simulator;

namespace Harborside.Game.Tests.Simulator;

/// <summary>
/// Checks the promises of docs/balance.md with a simulated week. The program ./simulate prints more details. The ranges hold for any luck, because each
/// change of the game can change the random numbers of this week.
/// </summary>
[TakesLong]
public sealed class BalanceOfDataTests(PlayedWeek week) : IClassFixture<PlayedWeek>
{
    [Fact]
    public void Something_new_happens_every_few_minutes_in_the_first_hour()
    {
        var times = week.FirstHour.Where(entry => entry.IsNew).Select(entry => entry.Time).ToList();
        Assert.InRange(times.Zip(times.Skip(1), (earlier, later) => later - earlier).Max(), TimeSpan.Zero, TimeSpan.FromMinutes(10));
        Assert.InRange((week.FirstHour.First(entry => entry.What == "level 4")!.Time - times[0]).TotalMinutes, 6, 12);
    }

    [Fact]
    public void First_hour_has_no_long_waits_and_unlocks_the_way_to_another_island()
    {
        Assert.InRange(week.LongestWaitForCrane, TimeSpan.Zero, TimeSpan.FromMinutes(2));
        Assert.Contains(week.FirstHour, entry => entry.What == "the way to IslandB");
    }

    [Fact]
    public void First_daily_quests_are_completed_within_the_first_hour_but_not_at_once()
    {
        var done = week.FirstHour.First(entry => entry.What == Player.AllQuestsOfADay)!;
        Assert.InRange((done.Time - week.FirstHour[0].Time).TotalMinutes, 10, 50);
    }

    [Fact]
    public void Shop_always_has_buildings_for_sale_on_the_first_levels() =>
        Assert.All(week.Shop.Levels.Where(level => level.Key <= 6), level => Assert.Equal(TimeSpan.Zero, level.Value.SoldOut));

    [Fact]
    public void Something_new_happens_several_times_on_each_day() => Assert.DoesNotContain(week.Days, day => day.News < 5);

    [Fact]
    public void Upgrade_of_a_shop_pays_for_itself_within_days()
    {
        using var time = new TestTime();
        var shops = new Model().StartGame().Properties.BuildingPropertiesList.GetBuildings(BuildingAvailability.Shop, BuildingType.Commercial)
            .OfType<CommercialBuildingProperties>().Where(shop => shop.ProfitCurrencyType is CurrencyType.Cash).ToList();
        Assert.NotEmpty(shops);
        Assert.All(shops, shop =>
        {
            for (var level = 1; level < shop.ProfitPerLevel.Count; level++)
            {
                var gain = shop.ProfitPerLevel[level].GetValue(CurrencyType.Cash) - shop.ProfitPerLevel[level - 1].GetValue(CurrencyType.Cash);
                Assert.InRange(shop.TimedUpgradeCosts[level - 1].Value / (gain * TownIncome.GetProfitsPerDay(shop.ProfitDurationSeconds)), 0, 8);
            }
        });
    }

    [Fact]
    public void Second_island_is_unlocked_early_and_little_land_of_the_first_is_free_after_a_week()
    {
        var levels = week.FirstHour.TakeWhile(entry => entry.What != "the way to IslandB")
            .Count(entry => entry.What.StartsWith("level ", StringComparison.Ordinal));
        Assert.InRange(1 + levels, 2, 12);
        Assert.InRange(week.Days[^1].FreeLand, 0, 0.4);
        Assert.InRange(week.Days[^1].Level, 13, 25);
    }

    [Fact]
    public void Most_daily_quests_are_completed_without_extra_effort()
    {
        Assert.DoesNotContain(week.Days, day => day.Quests == 0);
        Assert.InRange(week.Days.Average(day => day.Quests), 2, 3);
    }

    [Fact]
    public void Player_can_progress_without_spending_gold() => Assert.Equal(0, week.Days[^1].GoldSpent);

    [Fact]
    public void Town_is_unchanged_after_loading_its_save()
    {
        Assert.Empty(week.LostInSaves);
        Assert.Empty(week.Errors);
    }
}
