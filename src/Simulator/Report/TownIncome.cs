using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>What shops earn for somebody who looks in five times a day and stays ten minutes. Prizes in cash are measured by it.</summary>
public static class TownIncome
{
    private const double VisitsPerDay = 5;
    private const double MinutesPerDay = 50;
    private const double LargestShare = 0.75;
    private const int MinutesOfDay = 24 * 60;

    /// <summary>The cash of a whole day.</summary>
    public static double GetPerDay(IEnumerable<Island> islands) => islands
        .Where(island => island.IsActive)
        .SelectMany(island => island.GridObjectCollection.Buildings.OfType<CommercialBuilding>())
        .Sum(GetPerDay);

    /// <summary>How often he takes a profit. Nobody takes more than three quarters of them all.</summary>
    public static double GetProfitsPerDay(int durationSeconds)
    {
        var minutes = durationSeconds / 60.0;
        return Math.Min(VisitsPerDay + (MinutesPerDay / minutes), LargestShare * MinutesOfDay / minutes);
    }

    private static double GetPerDay(CommercialBuilding shop) =>
        shop.MaxEmployees == 0 || shop.BuildingProperties is not ICommercialBuildingProperties properties
            ? 0
            : shop.CurrentProfit.GetValue(CurrencyType.Cash) * GetProfitsPerDay(properties.ProfitDurationSeconds) * shop.Employees / shop.MaxEmployees;
}
