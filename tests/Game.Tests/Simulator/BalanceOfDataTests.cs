using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.World;
using Harborside.Simulator;

namespace Harborside.Game.Tests.Simulator;

/// <summary>What docs/balance.md promises. ./simulate shows more of it.</summary>
[TakesLong]
public sealed class BalanceOfDataTests(PlayedWeek week) : IClassFixture<PlayedWeek>
{
    [Fact]
    public void In_the_first_hour_something_new_comes_every_few_minutes()
    {
        var news = week.FirstHour.Where(entry => entry.IsNew).Select(entry => entry.Time).ToList();
        Assert.InRange(news.Zip(news.Skip(1), (earlier, later) => later - earlier).Max(), TimeSpan.Zero, TimeSpan.FromMinutes(10));
        Assert.InRange((week.FirstHour.First(entry => entry.What == "level 4")!.Time - news[0]).TotalMinutes, 6, 12);
    }

    [Fact]
    public void Nobody_waits_long_in_the_first_hour_and_at_its_end_another_island_is_open()
    {
        Assert.InRange(week.LongestWaitForCrane, TimeSpan.Zero, TimeSpan.FromMinutes(2));
        Assert.Contains(week.FirstHour, entry => entry.What == "the way to IslandB");
    }

    [Fact]
    public void The_first_list_of_quests_is_done_within_the_hour_but_not_at_once()
    {
        var done = week.FirstHour.First(entry => entry.What == Player.AllQuestsOfADay)!;
        Assert.InRange((done.Time - week.FirstHour[0].Time).TotalMinutes, 20, 50);
    }

    [Fact]
    public void On_the_first_levels_the_shop_is_never_sold_out() =>
        Assert.All(week.Shop.Levels.Where(level => level.Key <= 6), level => Assert.Equal(TimeSpan.Zero, level.Value.SoldOut));

    [Fact]
    public void After_that_it_comes_several_times_a_day() => Assert.DoesNotContain(week.Days, day => day.News < 5);

    [Fact]
    public void An_upgrade_of_a_shop_pays_back_within_days()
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
    public void The_second_island_opens_early_and_little_of_the_first_is_left_after_a_week()
    {
        var levels = week.FirstHour.TakeWhile(entry => entry.What != "the way to IslandB").Count(entry => entry.What.StartsWith("level ", StringComparison.Ordinal));
        Assert.InRange(1 + levels, 6, 12);
        Assert.InRange(week.Days[^1].FreeLand, 0, 0.4);
        Assert.InRange(week.Days[^1].Level, 13, 25);
    }

    [Fact]
    public void Most_quests_of_a_day_are_done_by_the_way()
    {
        Assert.DoesNotContain(week.Days, day => day.Quests == 0);
        Assert.InRange(week.Days.Average(day => day.Quests), 2, 3);
    }

    [Fact]
    public void Nobody_needs_gold() => Assert.Equal(0, week.Days[^1].GoldSpent);

    [Fact]
    public void A_town_is_the_same_after_loading()
    {
        Assert.Empty(week.LostInSaves);
        Assert.Empty(week.Errors);
    }
}
