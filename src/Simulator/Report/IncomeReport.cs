using Harborside.Game.Economy;

namespace Harborside.Simulator;

/// <summary>Records where the player's cash comes from, and how many clicks it takes to collect it.</summary>
public sealed class IncomeReport(SimulatedGame game)
{
    private static readonly TimeSpan Arrival = TimeSpan.FromSeconds(15);

    private readonly SortedDictionary<int, double> _levels = [];
    private Dictionary<CurrenciesEarnedReason, long> _cash = [], _gold = [];
    private List<IncomeVisit> _visits = [];
    private Balance? _balance;
    private DateTime _lastArrival;

    /// <summary>Call it when the player returns, because the game may have been restarted.</summary>
    public void BeginVisit()
    {
        _visits.Add(new IncomeVisit());
        _lastArrival = game.Now;
        if (_balance == game.Session.Balance)
            return;
        _balance = game.Session.Balance;
        _balance.CurrenciesEarnedEvent += Count;
    }

    /// <summary>Call it in each step, before the player acts. Records the town's income per day at the beginning of each level.</summary>
    public void Look()
    {
        var level = game.Session.XPLevel.Level;
        if (!_levels.ContainsKey(level))
            _levels[level] = GetTownsDay();
    }

    public string DescribeLevels() => string.Join(", ", _levels.Select(level => $"{level.Key}: {level.Value:n0}"));

    /// <summary>Returns everything since the last call.</summary>
    public IncomeWeek EndWeek()
    {
        var week = new IncomeWeek(_cash, _gold, _visits, GetTownsDay());
        _cash = [];
        _gold = [];
        _visits = [];
        return week;
    }

    private double GetTownsDay() => TownIncome.GetPerDay(game.Session.IslandsManager.Islands);

    private void Count(Currencies earned, CurrenciesEarnedReason reason)
    {
        Add(_gold, CurrencyType.Gold);
        Add(_cash, CurrencyType.Cash);
        if (reason is not CurrenciesEarnedReason.BuildingCollect || earned.GetValue(CurrencyType.Cash) is not (> 0 and var coin))
            return;
        _visits[^1].Clicks++;
        if (game.Now <= _lastArrival + Arrival)
            _visits[^1].OnArrival.Add(coin);

        void Add(Dictionary<CurrenciesEarnedReason, long> sources, CurrencyType type)
        {
            if (earned.GetValue(type) is > 0 and var amount)
                sources[reason] = sources.GetValueOrDefault(reason) + amount;
        }
    }
}
