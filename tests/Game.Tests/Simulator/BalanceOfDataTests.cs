using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.World;
using Harborside.Simulator;

namespace Harborside.Game.Tests.Simulator;

/// <summary>What docs/balance.md promises. ./simulate shows more of it.</summary>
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
    public void On_the_first_levels_the_shop_is_never_sold_out() =>
        Assert.All(week.Shop.Levels.Where(level => level.Key <= 6), level => Assert.Equal(TimeSpan.Zero, level.Value.SoldOut));

    [Fact]
    public void After_that_it_comes_several_times_a_day() => Assert.DoesNotContain(week.Days, day => day.News < 5);

    [Fact]
    public void Six_weeks_long_hardly_a_day_passes_without_something_worth_telling()
    {
        var folder = Directory.CreateTempSubdirectory("harborside-test-");
        using (var game = new SimulatedGame(new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc), folder.FullName))
        {
            var quietDays = new Simulation(game, (played, diary) => new SensiblePlayer(played, diary)).Run(45)
                .Where(day => !day.Headlines.Any()).Select(day => day.Day).ToList();
            // One or two, as a rule; the dice move it by some days.
            Assert.True(quietDays.Count <= 5, $"Nothing new on the days {string.Join(", ", quietDays)}");
        }
        folder.Delete(recursive: true);
    }

    [Fact]
    public void The_second_island_opens_early_and_little_of_the_first_is_left_after_a_week()
    {
        Assert.InRange(week.Days.First(day => day.Islands > 1)!.Level, 7, 12);
        Assert.InRange(week.Days[^1].FreeLand, 0, 0.4);
        Assert.InRange(week.Days[^1].Level, 13, 22);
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

    [Fact]
    public void Who_has_wasted_everything_can_begin_again()
    {
        var folder = Directory.CreateTempSubdirectory("harborside-test-");
        using (var game = new SimulatedGame(new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc), folder.FullName))
        {
            Assert.DoesNotContain(new Simulation(game, (played, diary) => new CarelessPlayer(played, diary)).Run(2), day => day.IsDeadEnd);
            var balance = game.Session.Balance;
            foreach (var island in game.Session.IslandsManager.Islands)
            {
                island.GridObjectCollection.FindBuildings<Building>(building => building.Destructible)
                    .ForEach(building => building.StartDemolishing(instant: true));
            }
            balance.SpendCurrencies(balance.GetCurrency(CurrencyType.Cash), CurrenciesSpentReason.Unknown);
            balance.SpendCurrencies(balance.GetCurrency(CurrencyType.Gold), CurrenciesSpentReason.Unknown);

            var day = new Simulation(game, (played, diary) => new SensiblePlayer(played, diary)).Run(1).Single();
            Assert.InRange(day.City.Jobs, 50, int.MaxValue);
        }
        folder.Delete(recursive: true);
    }
}
