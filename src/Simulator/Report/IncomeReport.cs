using Harborside.Game.Economy;

namespace Harborside.Simulator;

/// <summary>Where the cash of each week comes from, and how many taps the town asks of who takes it.</summary>
public sealed class IncomeReport(SimulatedGame game)
{
    private readonly Dictionary<CurrenciesEarnedReason, long> _sources = [];
    private readonly Dictionary<CurrenciesEarnedReason, long> _gold = [];
    private readonly List<Visit> _visits = [];
    private readonly SortedDictionary<int, double> _levels = [];
    private Balance? _balance;
    private Visit _visit = new(default);

    /// <summary>The player is back; the game may have been started anew.</summary>
    public void BeginVisit()
    {
        _visits.Add(_visit = new Visit(game.Now));
        if (_balance == game.Session.Balance)
            return;
        _balance = game.Session.Balance;
        _balance.CurrenciesEarnedEvent += Count;
    }

    /// <summary>Before the player acts. The town's day is kept as it was when a level began.</summary>
    public void Look()
    {
        var level = game.Session.XPLevel.Level;
        if (!_levels.ContainsKey(level))
            _levels[level] = TownIncome.GetPerDay(game.Session.IslandsManager.Islands);
    }

    public string DescribeLevels() => string.Join(", ", _levels.Select(level => $"{level.Key}: {level.Value:n0}"));

    /// <summary>Everything since the last call.</summary>
    public string Describe()
    {
        var sum = Math.Max(1, _sources.Values.Sum());
        var taps = _visits.Select(visit => visit.OnArrival.Count).Order().ToList();
        var all = _visits.Average(visit => visit.Taps);
        var matter = _visits.Where(visit => visit.OnArrival.Count > 0).Select(visit =>
        {
            var total = visit.OnArrival.Sum();
            long held = 0;
            return visit.OnArrival.OrderDescending().TakeWhile(coin => (held += coin) - coin < total * 0.9).Count();
        }).DefaultIfEmpty().Average();
        var top = _visits.Where(visit => visit.OnArrival.Count > 0)
            .Select(visit => visit.OnArrival.OrderDescending().Take(40).Sum() / (double)Math.Max(1, visit.OnArrival.Sum())).DefaultIfEmpty().Average();
        var coin = _visits.SelectMany(visit => visit.OnArrival).Order().ToList();
        var median = coin.Count == 0 ? 0 : coin[coin.Count / 2];
        var parts = _sources.OrderByDescending(source => source.Value).Where(source => source.Value * 200 > sum)
            .Select(source => $"{source.Key} {source.Value / (double)sum:p0}");
        var text = $"{sum,12:n0} cash: {string.Join(", ", parts)}; taps on arrival {(taps.Count == 0 ? 0 : taps[taps.Count / 2])}, "
            + $"for nine tenths of it {matter:0}, forty taps bring {top:p0}, a visit {all:0}; median coin {median:n0}";
        text += $"; gold {_gold.Values.Sum()}: " + string.Join(", ", _gold.OrderByDescending(source => source.Value).Select(source => $"{source.Key} {source.Value}"));
        text += $"; the town's day {TownIncome.GetPerDay(game.Session.IslandsManager.Islands):n0}";
        _gold.Clear();
        _sources.Clear();
        _visits.Clear();
        return text;
    }

    private void Count(Currencies earned, CurrenciesEarnedReason reason)
    {
        if (earned.GetValue(CurrencyType.Gold) is > 0 and var gold)
            _gold[reason] = _gold.GetValueOrDefault(reason) + gold;
        if (earned.GetValue(CurrencyType.Cash) is not (> 0 and var cash))
            return;
        _sources[reason] = _sources.GetValueOrDefault(reason) + cash;
        if (reason is not CurrenciesEarnedReason.BuildingCollect)
            return;
        _visit.Taps++;
        if (game.Now <= _visit.Start.AddSeconds(15))
            _visit.OnArrival.Add(cash);
    }

    private sealed record Visit(DateTime Start)
    {
        public int Taps { get; set; }

        public List<long> OnArrival { get; } = [];
    }
}
