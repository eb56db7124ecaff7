using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Simulator;

namespace Harborside.Game.Tests.Simulator;

/// <summary>Checks the promises of docs/balance.md for players who play for weeks, or badly.</summary>
[TakesLong]
public sealed class LongGamesTests
{
    [Fact]
    public void Town_gives_cash_with_few_clicks_and_something_new_on_most_days_for_six_weeks()
    {
        var folder = Directory.CreateTempSubdirectory("harborside-test-");
        using (var game = new SimulatedGame(new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc), folder.FullName))
        {
            var simulation = new Simulation(game, (played, log) => new SensiblePlayer(played, log));
            var (quietDays, weeks) = (new List<int>(), new List<IncomeWeek>());
            foreach (var day in simulation.Run(45))
            {
                if (!day.Headlines.Any())
                    quietDays.Add(day.Day);
                if (day.Day % 7 == 0)
                    weeks.Add(simulation.Income.EndWeek());
            }
            // Usually there are three to five such days; the number depends on chance.
            Assert.True(quietDays.Count <= 6, $"Nothing new on the days {string.Join(", ", quietDays)}");
            Assert.All(weeks, income =>
            {
                Assert.InRange(income.GetShare(CurrenciesEarnedReason.BuildingCollect), 0.6, 1);
                Assert.InRange(income.GetShare(CurrenciesEarnedReason.WheelOfFortune), 0, 0.12);
                Assert.InRange(income.ClicksForMostCash, 1, 50);
            });
        }
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Player_without_cash_and_buildings_can_recover()
    {
        var folder = Directory.CreateTempSubdirectory("harborside-test-");
        using (var game = new SimulatedGame(new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc), folder.FullName))
        {
            Assert.DoesNotContain(new Simulation(game, (played, log) => new CarelessPlayer(played, log)).Run(2), day => day.IsDeadEnd);
            var balance = game.Session.Balance;
            foreach (var island in game.Session.IslandsManager.Islands)
            {
                island.GridObjectCollection.FindBuildings<Building>(building => building.Destructible)
                    .ForEach(building => building.StartDemolishing(instant: true));
            }
            balance.SpendCurrencies(balance.GetCurrency(CurrencyType.Cash), CurrenciesSpentReason.Unknown);
            balance.SpendCurrencies(balance.GetCurrency(CurrencyType.Gold), CurrenciesSpentReason.Unknown);

            var day = new Simulation(game, (played, log) => new SensiblePlayer(played, log)).Run(1).Single();
            Assert.InRange(day.City.Jobs, 50, int.MaxValue);
        }
        folder.Delete(recursive: true);
    }
}
