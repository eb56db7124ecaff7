using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>Lets a player play the first hour and then come back five times a day.</summary>
public sealed class Simulation(SimulatedGame game, Func<SimulatedGame, Diary, Player> createPlayer)
{
    private static readonly TimeSpan Step = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan FirstVisit = TimeSpan.FromHours(1);
    private static readonly TimeSpan Visit = TimeSpan.FromMinutes(10);
    private static readonly double[] Hours = [8, 12.5, 16.5, 20, 22.5];

    private readonly DateTime _start = game.Now;

    public Diary Diary { get; } = new();

    /// <summary>Plays on while the reports are read.</summary>
    public IEnumerable<DayReport> Run(int days)
    {
        var player = createPlayer(game, Diary);
        for (var day = 0; day < days; day++)
        {
            var (actions, earned) = (Diary.Entries.Count, player.CashEarned);
            foreach (var hour in Hours)
            {
                var isFirst = game.Now == _start;
                if (!isFirst)
                    game.Leave(_start.Date.AddDays(day).AddHours(hour) - game.Now);
                for (var end = game.Now + (isFirst ? FirstVisit : Visit); game.Now < end;)
                {
                    game.Pass(Step);
                    player.Act();
                }
            }
            yield return Describe(day + 1, player.CashEarned - earned, [.. Diary.Entries.Skip(actions)]);
        }
    }

    private DayReport Describe(int day, long income, IReadOnlyList<Diary.Entry> actions)
    {
        var session = game.Session;
        var (state, islands) = (session.GameState, session.IslandsManager.Islands);
        var home = islands[0].ExpansionManager.AllExpansionBlocks.Where(block => block.Unlocked).ToList();
        return new DayReport(
            day, session.XPLevel.Level, session.Balance.GetValue(CurrencyType.Cash), income,
            new IslandStats(
                state.GlobalPopulation.Value, state.GlobalHousing.Value, state.GlobalHappiness.Value, state.GlobalEmployees.Value,
                state.GlobalJobs.Value),
            session.IslandsManager.GetTotalBuildingCount(),
            islands.Sum(island => island.ExpansionManager.NumberOfUnlockedExpansions),
            1 - (home.Sum(block => block.NumberOfUsedElements) / (double)home.Sum(block => block.BuildableIndices.Count)),
            islands.SelectMany(island => island.GridObjectCollection.Buildings)
                .Select(building => building.ConstructionUpspeedableProcess ?? building.UpgradeUpspeedableProcess)
                .Max(process => TimeSpan.FromSeconds(process?.Duration ?? 0)),
            actions);
    }
}
