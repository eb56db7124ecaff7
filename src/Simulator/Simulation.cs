using Harborside.Game.Economy;
using Harborside.Game.Quests;
using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>
/// Simulates a player who plays for an hour, then comes back four more times on that day, and five times on every other day.
/// </summary>
public sealed class Simulation(SimulatedGame game, Func<SimulatedGame, ActionLog, Player> createPlayer)
{
    private static readonly TimeSpan Step = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan FirstVisit = TimeSpan.FromHours(1);
    private static readonly TimeSpan Visit = TimeSpan.FromMinutes(10);
    private static readonly TimeSpan Night = TimeSpan.FromHours(6);
    private static readonly double[] Hours = [8, 12.5, 16.5, 20, 22.5];

    public DateTime Start { get; } = game.Now;

    public ActionLog Log { get; } = new();

    public ShopReport Shop { get; } = new();

    public IncomeReport Income { get; } = new(game);

    public FirstHourReport? FirstHour { get; private set; }

    public SimulatedAdProvider? Films { get; private set; }

    /// <summary>The daily quests that were still open in the evening.</summary>
    public List<string> UndoneQuests { get; } = [];

    public IEnumerable<string> WonAndWaiting => game.Session.BuildingWarehouseManager.NewBuildings.Select(won => won.BuildingProperties.BaseKey);

    /// <summary>Simulates day after day, and returns a report of each.</summary>
    public IEnumerable<DayReport> Run(int days)
    {
        var player = createPlayer(game, Log);
        Films = player.Viewer;
        FirstHour = new FirstHourReport(game, Log);
        for (var day = 0; day < days; day++)
        {
            var actions = Log.Entries.Count;
            var earned = player.CashEarned;
            var quests = player.DailyQuestsDone;
            foreach (var hour in Hours)
            {
                ComeBack(Start.Date.AddDays(day).AddHours(hour));
                Income.BeginVisit();
                for (var end = game.Now + (game.Now == Start ? FirstVisit : Visit); game.Now < end;)
                {
                    game.Advance(Step);
                    Shop.Look(game.Session, Step);
                    FirstHour.Look();
                    Income.Look();
                    player.Act();
                }
            }
            UndoneQuests.AddRange(game.Session.QuestsManager.DailyQuestsManager.DailyQuests
                .Where(quest => quest.State is QuestState.InProgress).Select(quest => $"{quest.QuestType}"));
            yield return Describe(day + 1, player.CashEarned - earned, player.DailyQuestsDone - quests, [.. Log.Entries.Skip(actions)]);
        }
    }

    private void ComeBack(DateTime time)
    {
        var pause = time - game.Now;
        if (pause > Night)
            game.Quit(pause);
        else if (pause > TimeSpan.Zero)
            game.Leave(pause);
    }

    private DayReport Describe(int day, long income, int quests, IReadOnlyList<ActionLog.Entry> actions)
    {
        var state = game.Session.GameState;
        var balance = game.Session.Balance;
        var islands = game.Session.IslandsManager.Islands;
        return new DayReport(
            day, game.Session.XPLevel.Level, balance.GetValue(CurrencyType.Cash), income, balance.GetTotalSpent(CurrencyType.Gold),
            new IslandStats(
                state.GlobalPopulation.Value, state.GlobalHousing.Value, state.GlobalHappiness.Value, state.GlobalEmployees.Value,
                state.GlobalJobs.Value),
            game.Session.IslandsManager.GetTotalBuildingCount(),
            islands.Sum(island => island.ExpansionManager.NumberOfUnlockedExpansions),
            new TownPlan(islands[0]).GetFreeShare(),
            islands.SelectMany(island => island.GridObjectCollection.Buildings)
                .Select(building => building.ConstructionUpspeedableProcess ?? building.UpgradeUpspeedableProcess)
                .Max(process => TimeSpan.FromSeconds(process?.Duration ?? 0)),
            game.Session.IslandsManager.IslandsUnlocked,
            game.Session.BuildingWarehouseManager.NewBuildingCount,
            quests,
            actions);
    }
}
