using Harborside.Game.Economy;

namespace Harborside.Simulator;

/// <param name="Cash">The cash that was earned, by its source.</param>
/// <param name="Gold">The gold that was earned, by its source.</param>
/// <param name="IncomePerDay">What the shops earn per day, at the end of the week.</param>
public sealed record IncomeWeek(
    IReadOnlyDictionary<CurrenciesEarnedReason, long> Cash, IReadOnlyDictionary<CurrenciesEarnedReason, long> Gold,
    IReadOnlyList<IncomeVisit> Visits, double IncomePerDay)
{
    private const int FewClicks = 40;

    /// <summary>
    /// How many clicks it takes on arrival to collect nine tenths of the waiting cash, if the player begins with the richest shops.
    /// </summary>
    public double ClicksForMostCash => Arrivals.Select(coins =>
    {
        var (most, held) = (coins.Sum() * 0.9, 0L);
        return coins.TakeWhile(coin => (held += coin) - coin < most).Count();
    }).DefaultIfEmpty().Average();

    private IEnumerable<List<long>> Arrivals =>
        Visits.Where(visit => visit.OnArrival.Count > 0).Select(visit => visit.OnArrival.OrderDescending().ToList());

    public double GetShare(CurrenciesEarnedReason source) => Cash.GetValueOrDefault(source) / (double)Math.Max(1, Cash.Values.Sum());

    public override string ToString()
    {
        var few = Arrivals.Select(coins => coins.Take(FewClicks).Sum() / (double)coins.Sum()).DefaultIfEmpty().Average();
        var sources = Cash.Keys.OrderByDescending(GetShare).Where(source => GetShare(source) > 0.005)
            .Select(source => $"{source} {GetShare(source):p0}");
        var gold = Gold.OrderByDescending(source => source.Value).Select(source => $"{source.Key} {source.Value}");
        return $"{Cash.Values.Sum(),12:n0} cash: {string.Join(", ", sources)}; "
            + $"taps on arrival {Visits.Average(visit => visit.OnArrival.Count):0}, for nine tenths of it {ClicksForMostCash:0}, "
            + $"{FewClicks} taps bring {few:p0}, a visit {Visits.Average(visit => visit.Clicks):0}; "
            + $"gold {Gold.Values.Sum()}: {string.Join(", ", gold)}; the town's day {IncomePerDay:n0}";
    }
}

/// <summary>The profit that was collected during a visit.</summary>
public sealed class IncomeVisit
{
    public int Clicks { get; set; }

    /// <summary>The cash of each profit that was waiting when the player arrived.</summary>
    public List<long> OnArrival { get; } = [];
}
