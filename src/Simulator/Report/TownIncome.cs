using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>Calculates what shops earn for a player who comes five times a day for ten minutes. Rewards in cash are based on it.</summary>
public static class TownIncome
{
    private const double VisitsPerDay = 5;
    private const double MinutesPerDay = 50;
    private const double MaxFraction = 0.75;
    private const int MinutesOfDay = 24 * 60;

    /// <summary>Returns the cash that shops earn in a whole day.</summary>
    public static double GetPerDay(IEnumerable<Island> islands) => islands
        .Where(island => island.IsActive)
        .SelectMany(island => island.GridObjectCollection.Buildings.OfType<CommercialBuilding>())
        .Sum(GetPerDay);

    /// <summary>
    /// Returns how often the profit of a shop is collected per day. No player collects more than three quarters of all profits.
    /// </summary>
    public static double GetProfitsPerDay(int durationSeconds)
    {
        var minutes = durationSeconds / 60.0;
        return Math.Min(VisitsPerDay + (MinutesPerDay / minutes), MaxFraction * MinutesOfDay / minutes);
    }

    private static double GetPerDay(CommercialBuilding shop) =>
        shop.MaxEmployees == 0 || shop.BuildingProperties is not ICommercialBuildingProperties properties
            ? 0
            : shop.CurrentProfit.GetValue(CurrencyType.Cash) * GetProfitsPerDay(properties.ProfitDurationSeconds) * shop.Employees / shop.MaxEmployees;
}
